/** A place in the tree of talents, and the middle of the picture in it. */
export const cell = { width: 222, height: 212 };
export const center = { x: 111, y: 76 };
