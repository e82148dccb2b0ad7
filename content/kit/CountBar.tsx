import { middle, outlined, size } from './type';

interface CountBarSettings {
  /** Variable names of the bar and of the text on it. */
  bar: string;
  count: string;
  color?: string;
  x: number;
  y: number;
  width: number;
}

/** A green progress bar with its count as text. */
export const CountBar = ({ bar, count, color, ...place }: CountBarSettings) => (
  <>
    <progress
      var={bar}
      skin="uiRes/common1/bar_green.png"
      backSkin="uiRes/common1/bar_back.png"
      sizeGrid="0,16,0,16,0"
      {...place}
      height={32}
    />
    <label var={count} {...place} height={32} {...middle} fontSize={size.small} bold color={color} {...outlined} />
  </>
);
