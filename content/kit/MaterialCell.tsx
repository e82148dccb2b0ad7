/*
 * Layers the pictures and labels for the different states of a material in one cell, from the
 * backing at the bottom to the captions on top. `num` and `name` fill the same strip below the
 * picture, and `lock` overlaps `add_img`, so the code that fills the cell has to choose between
 * them.
 */
import { middle, outlined, size, text } from './type';

/**
 * Centred in the 126 wide cell by `x={8}`, as (126 - 110) / 2 = 8.
 */
const side = 110;

/** A material of a recipe: an item with its count, a piece of equipment that is still to be chosen, or a lock. */
export const MaterialCell = () => (
  <box width={126} height={146}>
    <image skin="uiRes/headicon/ty_quality_white.png" x={8} width={side} height={side} alpha={0.6} />
    <image name="frame" x={8} width={side} height={side} />
    <image name="skin" x={18} y={10} width={90} height={90} />
    <image name="lock" skin="uiRes/headicon/ty_icon_lock.png" x={39} y={30} width={48} height={48} alpha={0.7} />
    <image name="add_img" skin="uiRes/headicon/icon_add.png" x={39} y={10} width={48} height={48} />
    <label
      name="add"
      x={8}
      y={58}
      width={side}
      height={26}
      {...middle}
      fontSize={size.small}
      color={text.bright}
      {...outlined}
    />
    <label name="add_color" x={8} y={82} width={side} height={24} {...middle} fontSize={size.small} {...outlined} />
    <label name="num" y={114} width={126} height={30} {...middle} fontSize={size.small} bold {...outlined} />
    <label
      name="name"
      y={114}
      width={126}
      height={30}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      {...outlined}
    />
  </box>
);
