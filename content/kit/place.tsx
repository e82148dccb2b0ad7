/** The smallest screen; others are taller or wider. Also the size of the part in the middle that all of them show. */
export const screen = { width: 750, height: 1334 };

/** Covers what lies below on any screen: the game keeps upright, so none is wider than high. */
export const cover = { width: screen.height, height: screen.height };

/** As large as the parent, whatever size it gets. */
export const everywhere = { left: 0, right: 0, top: 0, bottom: 0 };

/** `x` and `y` are the node's middle, about which it turns and grows. */
export const pivoted = { anchorX: 0.5, anchorY: 0.5 };
