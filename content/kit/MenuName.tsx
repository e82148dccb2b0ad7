import { frame } from './frames';
import { everywhere } from './place';
import { middle, size, text } from './type';

const height = 44;

/** Names the player whom an action menu is for, above the menu. */
export const MenuName = ({ width }: { width: number }) => (
  <box y={-height + 4} width={width} height={height}>
    <image {...frame('tip')} {...everywhere} mouseEnabled />
    <label
      var="txt_player"
      x={8}
      width={width - 16}
      height={height}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      bold
      color={text.amber}
    />
  </box>
);
