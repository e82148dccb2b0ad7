import { Vector4 } from '#d3';

/** Files give directions for a world whose x axis points the other way. */
export const mirrored = { store: ({ x, y, z, w }: Vector4): Vector4 => new Vector4(-x, y, z, w) };
