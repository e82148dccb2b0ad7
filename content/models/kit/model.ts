import { type NodeSource, packPrefab } from '#src/engine/d3/format/index';
import type { Mover } from './clips';
import type { Point } from './Solid';
import { softSpot } from './softSpot';

export interface ModelParts {
  readonly name: string;
  readonly mover: Mover;
  readonly meshes: readonly NodeSource[];
  readonly clips: NonNullable<NodeSource['animator']>['clips'];
  /** The model's height, which positions the anchors for names, bars and effects. */
  readonly height: number;
  readonly gun?: Point;
  /** Scale of the animated node. Heights are measured after scaling. */
  readonly size?: number;
  /** Length scale relative to `size`. */
  readonly long?: number;
  /** True if another model wears it, so that it gets no shadow of its own. */
  readonly isWorn?: boolean;
}

/** Packs a model in the layout that the game expects: an animated "d3Model" node, a ground shadow and anchor points. */
export function packModel({
  name,
  mover,
  meshes,
  clips,
  height,
  gun = [-0.2, height * 0.62, 0.55],
  size = 1,
  long = 1,
  isWorn = false,
}: ModelParts): string {
  const points: Record<string, Point> = {
    origin: [0, 0, 0],
    head: [0, height, 0],
    top: [0, height * 1.12, 0],
    mid: [0, height * 0.55, 0],
    front: [0, height * 0.55, height * 0.3],
    gun,
    arrow: [0, height * 1.3, 0],
  };
  return packPrefab({
    name,
    children: [
      {
        name: 'd3Model',
        ...(size !== 1 && { scale: [size, size, size * long] as const }),
        animator: { bones: mover.rig.data(), clips },
        children: meshes,
      },
      ...(isWorn ? [] : [softSpot('ground', size * 1.1, 0.5, size * long * 1.1)]),
      { name: 'helpers', children: Object.entries(points).map(([point, pos]) => ({ name: point, pos })) },
    ],
  });
}
