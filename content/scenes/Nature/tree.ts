/** Size of a cell in the talent tree, and the centre of its picture. */
export const cell = { width: 222, height: 212 };
export const center = { x: 111, y: 76 };
