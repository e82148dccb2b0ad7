// Colours shared by the interface's pictures. Metals are in plates.ts, icon tones in icons.ts and glows in
// effects/light.ts.

/** Blue-black for outlines and recesses. */
export const ink = '#05080d';
/** Highlight colour for selected or valuable things. */
export const gleam = '#ffb943';
/** Gold gradient for small emblems, top to bottom. */
export const gilt = ['#ffe9a8', '#f29a25'] as const;
