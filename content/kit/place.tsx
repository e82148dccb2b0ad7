/** The design size. Real screens are taller or wider, and all show this area in their centre. */
export const screen = { width: 750, height: 1334 };

/** A size that covers any screen. The game is always upright, so no screen is wider than it is high. */
export const cover = { width: screen.height, height: screen.height };

/** Fills the parent at any size. */
export const everywhere = { left: 0, right: 0, top: 0, bottom: 0 };

/** Makes `x` and `y` the node's centre, around which it rotates and scales. */
export const pivoted = { anchorX: 0.5, anchorY: 0.5 };
