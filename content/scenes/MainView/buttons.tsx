/*
 * Supplies the main screen's picture paths and its standard icon button. The button computes its
 * height, label position and dot from the icon size, so callers set sizes and need not place the
 * parts. List templates leave out picture and label, and code fills those in through the names
 * "skin" and "name".
 */
import { Dot } from '#content/kit/Dot';
import { pivoted } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';

export const art = (name: string) => `uiRes/main-view/${name}.png`;

interface MainButtonSettings {
  var?: string;
  picture?: string;
  label?: string;
  width?: number;
  /** The emblem's width and height. */
  icon?: number;
  x?: number;
  left?: number;
  bottom?: number;
  visible?: boolean;
}

/** An icon above its name. Pressing it shrinks the icon around its centre. */
export const MainButton = (settings: MainButtonSettings) => {
  // What remains in place, such as var and left, goes to the outer box. With the defaults the
  // height is 84 + 18 = 102, and the dot starts at (92 + 84) / 2 - 26 = 62.
  const { picture = 'icon_02', label, width = 92, icon = 84, ...place } = settings;
  return (
    <box {...place} width={width} height={icon + 18} mouseEnabled>
      <image name="skin" skin={art(picture)} {...pivoted} x={width / 2} y={icon / 2} width={icon} height={icon} />
      <label
        name="name"
        text={label}
        x={-3}
        y={icon - 11}
        width={width + 6}
        height={28}
        {...middle}
        {...heavy}
        fontSize={size.small}
        color={text.bright}
        overflow="shrink"
      />
      <Dot x={(width + icon) / 2 - 26} y={-2} />
    </box>
  );
};
