import { Vector4 } from '#d3';

/** Directions in files assume a mirrored x axis. */
export const mirrored = { store: ({ x, y, z, w }: Vector4): Vector4 => new Vector4(-x, y, z, w) };
