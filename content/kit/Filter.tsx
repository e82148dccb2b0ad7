import { frame } from './frames';
import { everywhere, pivoted } from './place';
import { middle, size, text } from './type';

/** Height of one line of a menu. */
const line = 62;

interface FilterSettings {
  name: string;
  width: number;
  x?: number;
  y?: number;
  right?: number;
}

/** Shows the current choice. A tap opens the menu. */
export const FilterButton = ({ name, width, ...place }: FilterSettings) => (
  <box var={name} width={width} height={48} mouseEnabled {...place}>
    <image {...frame('input')} width={width} height={48} />
    <label
      name="label"
      x={16}
      width={width - 60}
      height={48}
      valign="middle"
      overflow="shrink"
      fontSize={size.small}
      color={text.bright}
    />
    <image skin="uiRes/common1/arrow.png" {...pivoted} x={width - 26} y={24} />
  </box>
);

/** The choices of a filter. Code moves and sizes it, so a tall page must not stretch it. */
export const FilterMenu = ({ width }: { width: number }) => (
  <box var="sort_box" width={width} height={7 * line + 16} sink={0} zOrder={1} visible={false} mouseEnabled>
    <image {...frame('tip')} {...everywhere} />
    <list
      var="sort_list"
      x={8}
      y={8}
      width={width - 16}
      height={7 * line}
      repeatX={1}
      itemRender={
        <box width={width - 16} height={line}>
          <label name="label" width={width - 16} height={line} {...middle} fontSize={size.small} color={text.bright} />
          <image skin="uiRes/common1/line.png" y={line - 2} width={width - 16} alpha={0.5} />
        </box>
      }
    />
  </box>
);
