import type { JSX } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { everywhere } from './place';

type MaskSettings = JSX.IntrinsicElements['image'] & {
  /** Its parent is the part that all screens show: it reaches beyond, to the edges of any screen. */
  beyond?: boolean;
};

/** Darkens what lies behind it and takes its taps. */
export const Mask = ({ beyond, ...settings }: MaskSettings) => (
  <image
    {...frame('mask')}
    {...(beyond ? { x: -400, y: -400, width: 1550, height: 2134 } : everywhere)}
    alpha={0.88}
    mouseEnabled
    ignoresSecondTap
    {...settings}
  />
);
