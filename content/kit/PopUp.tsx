import { CloseTip } from './CloseTip';
import { Mask } from './Mask';
import { screen } from './place';
import { Window } from './Window';

type PopUpSettings = Parameters<typeof Window>[0] & {
  /** Name of the node that carries the popup script. */
  name?: string;
  /** One of several popups in a scene: the name is no member of it. */
  isPart?: boolean;
  /** Variable name of the dimmed ground, where a screen's code asks for it itself. */
  maskVar?: string;
};

/** A window over the dimmed screen. Its close button and a tap beside it run the popup script's `closeCb`. */
export function PopUp({ name = 'popView', isPart, maskVar, height, ...settings }: PopUpSettings) {
  const nodes = { closeBtn: '@closeBtn', closeMask: '@closeMask', closeTips: '@closeTips', title: '@title' };
  return (
    <box
      {...(isPart ? { name } : { var: name })}
      {...screen}
      centerX={0}
      centerY={0}
      mouseThrough
      scripts={[{ runtime: 'Bus/Common/PopUpWindowComp', props: nodes }]}
    >
      <Mask name="closeMask" var={maskVar} beyond />
      <Window height={height} {...settings} />
      <CloseTip y={(screen.height + height) / 2 + 16} />
    </box>
  );
}
