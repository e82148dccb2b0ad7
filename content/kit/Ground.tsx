import { everywhere } from './place';

interface GroundSettings {
  skin: string;
  /** Vertical offset from the centre of the screen. */
  centerY?: number;
}

/**
 * The picture behind a whole page, of which a phone shows the middle. A tablet is wider than the picture, and stretches
 * it.
 */
export const Ground = ({ skin, centerY = 0 }: GroundSettings) => (
  <image skin={skin} minWidth={960} minHeight={1706} {...everywhere} centerX={0} centerY={centerY} mouseEnabled />
);
