import { frame } from '#content/kit/frames';
import { middle, size, text } from '#content/kit/type';

export const width = 680;

/** Label settings for a row of the given height. */
export const inRow = (height: number) => ({ height, valign: 'middle', fontSize: size.normal }) as const;

/** A player's portrait, name and background in a list. */
export const Rival = ({ height, nameWidth }: { height: number; nameWidth: number }) => (
  <>
    <image name="img_bg" {...frame('row')} width={660} height={height} mouseEnabled />
    <label name="rank" x={10} width={100} height={height} {...middle} fontSize={size.large} bold color={text.bright} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={124} y={(height - 72) / 2} width={72} height={72} />
    <image name="head" x={130} y={(height - 60) / 2} width={60} height={60} />
    <label name="name" x={212} width={nameWidth} {...inRow(height)} overflow="shrink" color={text.bright} />
  </>
);
