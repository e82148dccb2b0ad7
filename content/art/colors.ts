// What the interface's pictures have in common. Metals are in plates.ts, tones of icons in icons.ts, lights in effects/light.ts.

/** Lines and hollows: black with a little blue. */
export const ink = '#05080d';
/** Light on what is chosen or precious. */
export const gleam = '#ffb943';
/** Small signs that catch it, from above to below. */
export const gilt = ['#ffe9a8', '#f29a25'] as const;
