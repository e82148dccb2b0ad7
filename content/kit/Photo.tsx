import { frame } from './frames';
import { everywhere } from './place';

interface PhotoSettings {
  skin: string;
  name?: string;
  width?: number;
  height?: number;
  x?: number;
  y?: number;
  top?: number;
  bottom?: number;
  grow?: number;
  /** Which part of a taller picture shows: 0 is its top, 1 its bottom. */
  crop?: number;
}

/** A large picture in a frame with cut corners. It can be taller than the frame, which then grows on tall screens. */
export const Photo = ({ skin, width = 680, crop = 0.5, ...place }: PhotoSettings) => (
  <box width={width} {...place}>
    <image skin={skin} crop={crop} {...everywhere} />
    <image {...frame('photo')} {...everywhere} />
  </box>
);
