import { frame } from '#content/kit/frames';
import { middle, size, text } from '#content/kit/type';

export const width = 680;

/** A label in a row of so much height. */
export const inRow = (height: number) => ({ height, valign: 'middle', fontSize: size.normal }) as const;

/** Head, name and ground of somebody on a list. */
export const Rival = ({ height, nameWidth }: { height: number; nameWidth: number }) => (
  <>
    <image name="img_bg" {...frame('row')} width={660} height={height} mouseEnabled />
    <label name="rank" x={10} width={100} height={height} {...middle} fontSize={size.large} bold color={text.bright} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={124} y={(height - 72) / 2} width={72} height={72} />
    <image name="head" x={130} y={(height - 60) / 2} width={60} height={60} />
    <label name="name" x={212} width={nameWidth} {...inRow(height)} overflow="shrink" color={text.bright} />
  </>
);
