import type { File3D } from '#src/engine/d3/format/index';

type Node3D = File3D['root'];

/** Anchors that stay above everything a figure wears. */
const UPPER = ['head', 'top', 'arrow'];

/** Wraps a model builder so that it scales the model by `size`. Used for bosses, whose horns and crowns end at `top`. */
export const grown =
  (make: (name: string) => string, size: number, top = 0) =>
  (name: string): string => {
    const file = JSON.parse(make(name)) as File3D;
    const { root } = file;
    const children = root.children?.map((child) => {
      const [x, y, z] = child.scale ?? [1, 1, 1];
      const scaled = { ...child, scale: [x * size, y * size, z * size] as const };
      return child.name === 'helpers' ? raised(scaled, top) : scaled;
    });
    return JSON.stringify({ ...file, root: { ...root, children } });
  };

function raised(helpers: Node3D, top: number): Node3D {
  const head = helpers.children?.find(({ name }) => name === 'head')?.pos?.[1] ?? top;
  const lift = Math.max(0, top - head);
  const children = helpers.children?.map((point) => {
    const [x = 0, y = 0, z = 0] = point.pos ?? [];
    return UPPER.includes(point.name ?? '') ? { ...point, pos: [x, y + lift, z] as const } : point;
  });
  return { ...helpers, ...(children && { children }) };
}
