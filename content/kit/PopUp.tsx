import { CloseTip } from './CloseTip';
import { Mask } from './Mask';
import { screen } from './place';
import { Window } from './Window';

type PopUpSettings = Parameters<typeof Window>[0] & {
  /** Name of the node that carries the popup script. */
  name?: string;
  /** Prefix for the node ids, for scenes with several popups. */
  part?: string;
  /** Variable name of the mask, if the screen's code needs it. */
  maskVar?: string;
};

/** A window over the dimmed screen. Its close button and a tap outside call the popup script's `closeCb`. */
export function PopUp({ name = 'popView', part, maskVar, height, ...settings }: PopUpSettings) {
  const idOf = (node: string): string => (part ? `${part}_${node}` : node);
  const nodes = Object.fromEntries(
    ['closeBtn', 'closeMask', 'closeTips', 'title'].map((node) => [node, `@${idOf(node)}`]),
  );
  const members = part && { closeVar: idOf('closeBtn'), titleVar: idOf('title') };
  return (
    <box
      {...(part ? { name } : { var: name })}
      {...screen}
      centerX={0}
      centerY={0}
      mouseThrough
      scripts={[{ runtime: 'Bus/Common/PopUpWindowComp', props: nodes }]}
    >
      <Mask name={idOf('closeMask')} var={maskVar} beyond />
      <CloseTip name={idOf('closeTips')} y={(screen.height + height) / 2 + 16} />
      <Window height={height} {...members} {...settings} />
    </box>
  );
}
