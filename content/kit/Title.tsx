/*
 * Draws a caption over a stretched plate, keeping 60 points free at both ends; longer text shrinks
 * to fit.
 */
import { frame } from './frames';
import { middle, size, text } from './type';

interface TitleSettings {
  text?: string;
  /**
   * Like `name`, this goes to the label, not to the plate.
   */
  var?: string;
  name?: string;
  /** Width of the plate. */
  width?: number;
  /**
   * Top of the plate, which may be negative to overlap the parent's edge.
   */
  y?: number;
}

/** A title on a plate, centred in its parent. */
export const Title = ({ text: words, width = 420, y = 0, ...names }: TitleSettings) => (
  <>
    <image {...frame('panel_title')} width={width} centerX={0} y={y} />
    <label
      {...names}
      text={words}
      width={width - 120}
      height={70}
      centerX={0}
      y={y + 1}
      {...middle}
      overflow="shrink"
      fontSize={size.title}
      bold
      color={text.bright}
      stroke={3}
      strokeColor="#1a2432"
    />
  </>
);
