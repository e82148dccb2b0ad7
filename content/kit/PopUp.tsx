import { frame } from './frames';
import { outlined, size, text } from './type';
import { Window } from './Window';

type PopUpSettings = Parameters<typeof Window>[0] & {
  /** Name of the node that carries the popup script. */
  name?: string;
  /** Variable name of the dimmed ground, where a screen's code asks for it itself. */
  maskVar?: string;
};

/** A window over the dimmed screen. Its close button and a tap beside it run the popup script's `closeCb`. */
export function PopUp({ name = 'popView', maskVar, height, ...settings }: PopUpSettings) {
  const nodes = { closeBtn: '@closeBtn', closeMask: '@closeMask', closeTips: '@closeTips', title: '@title' };
  return (
    <box
      var={name}
      width={750}
      height={1334}
      centerX={0}
      centerY={0}
      mouseThrough
      scripts={[{ runtime: 'Bus/Common/PopUpWindowComp', props: nodes }]}
    >
      <image
        name="closeMask"
        var={maskVar}
        {...frame('mask')}
        x={-400}
        y={-400}
        width={1550}
        height={2134}
        alpha={0.72}
        mouseEnabled
      />
      <Window height={height} {...settings} />
      <label
        name="closeTips"
        text="点击空白处返回"
        fontSize={size.small}
        color={text.normal}
        {...outlined}
        centerX={0}
        y={(1334 + height) / 2 + 16}
      />
    </box>
  );
}
