import type { JSX } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { everywhere } from './place';

type MaskSettings = JSX.IntrinsicElements['image'] & {
  /** Extends past the parent to the edges of any screen. Use it when the parent has only the design size. */
  beyond?: boolean;
};

/** Dims the screen behind it and blocks taps. */
export const Mask = ({ beyond, ...settings }: MaskSettings) => (
  <image
    {...frame('mask')}
    {...(beyond ? { x: -400, y: -900, width: 1550, height: 2634 } : everywhere)}
    alpha={0.88}
    mouseEnabled
    ignoresSecondTap
    {...settings}
  />
);
