import type { Children } from '#content/jsx/jsx-runtime';

interface CentredSettings {
  name?: string;
  var?: string;
  x?: number;
  y?: number;
  width: number;
  height: number;
  /** Gap between two children. */
  space?: number;
  children: Children;
}

/** Keeps a row in the middle of an area as its texts change, such as a price on a button. */
export const Centred = ({ space = 8, children, height, ...area }: CentredSettings) => (
  <box {...area} height={height} mouseThrough>
    <hbox centerX={0} height={height} align="middle" space={space}>
      {children}
    </hbox>
  </box>
);
