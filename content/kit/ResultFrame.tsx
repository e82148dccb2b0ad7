import type { Children } from '#content/jsx/jsx-runtime';
import { captions, PrimaryButton, SecondaryButton } from './buttons';
import { CloseTip } from './CloseTip';
import { Mask } from './Mask';
import { ResultPlate } from './ResultPlate';

interface ResultFrameSettings {
  /** Variable name of the frame, whose script sets its look, its buttons and what they do. */
  name: string;
  /** Height of the frame below the banner. */
  height: number;
  /** The button that confirms. It is the golden one on the right. */
  main?: 'Submit' | 'Cancel';
  children?: Children;
}

const plate = { x: 45, y: 180, width: 660 };
const caption = { name: '_txt', width: 220, height: 74 };

/** The battle result window: banner, content and two buttons. It is 750 points wide, with 612 for the content. */
export function ResultFrame({ name, height, main = 'Submit', children }: ResultFrameSettings) {
  const nodes = {
    closeMask: `@${name}Mask`,
    closeTips: `@${name}Tips`,
    submitBtn: `@${name}Submit`,
    cancelBtn: `@${name}Cancel`,
    bg: `@${name}Bg`,
    contentBg: `@${name}Content`,
  };
  const button = { y: height - 112, width: 220, height: 76 };
  return (
    <>
      <Mask name={`${name}Mask`} beyond />
      <ResultPlate name={`${name}Bg`} height={height} />
      <box
        var={name}
        width={750}
        height={plate.y + height + 60}
        mouseThrough
        scripts={[{ runtime: 'Bus/Common/VictoryPopWinComp', props: nodes }]}
      >
        <box name={`${name}Content`} x={plate.x} y={plate.y} width={plate.width} height={height} mouseEnabled>
          <box x={24} y={130} width={612} height={height - 250} mouseThrough>
            {children}
          </box>
          <SecondaryButton name={`${name}${main === 'Submit' ? 'Cancel' : 'Submit'}`} x={72} {...button}>
            <label {...caption} {...captions.secondary} />
          </SecondaryButton>
          <PrimaryButton name={`${name}${main}`} x={368} {...button}>
            <label {...caption} {...captions.primary} />
          </PrimaryButton>
        </box>
        <CloseTip name={`${name}Tips`} y={plate.y + height + 16} />
      </box>
    </>
  );
}
