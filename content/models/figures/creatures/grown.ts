import type { File3D } from '#src/engine/d3/format/index';

/** Wraps a model builder so that it scales the model by `size`. Used for bosses. */
export const grown =
  (make: (name: string) => string, size: number) =>
  (name: string): string => {
    const file = JSON.parse(make(name)) as File3D;
    const { root } = file;
    const children = root.children?.map((child) => {
      const [x, y, z] = child.scale ?? [1, 1, 1];
      return { ...child, scale: [x * size, y * size, z * size] };
    });
    return JSON.stringify({ ...file, root: { ...root, children } });
  };
