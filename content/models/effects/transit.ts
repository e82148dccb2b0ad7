/*
 * Packs a prefab of three planes, two mirrored door halves and a lock in front of them, with one
 * clip that spins the lock, one that closes the door and one that opens it. Positions and sizes
 * are in points, which the root's scale turns into scene units. Closing ends with the halves at
 * `wing` and the lock at size 1, exactly where opening begins, so changing one of these keys means
 * changing its partner.
 */
import { PlaneGeometry } from 'three';
import { type NodeSource, packPrefab } from '#src/engine/d3/format/index';
import { unit } from './motes';

export const wingPath = 'd3Res/d3Textures/ue_transit_wing.png';
export const lockPath = 'd3Res/d3Textures/ue_transit_lock.png';

/**
 * Each half is `2 * wing` wide, so with its centre 210 from the middle its inner edge lies at 0
 * and the halves meet. At `away` that edge is 470 points out.
 */
const [wing, away] = [210, 680];

const picture = (path: string) => ({ type: 'AlphaBlendEffect', values: { _MainTex: { path } } });

/**
 * The negative x scale mirrors the right half, so both halves can use one picture.
 */
const side = (name: string, direction: 1 | -1): NodeSource => ({
  name,
  pos: [direction * wing, 0, 0],
  scale: [-direction, 1, 1],
  geometry: new PlaneGeometry(2 * wing, 1700),
  material: picture(wingPath),
});

/** Slides both door halves between their off-screen positions and the centre. */
const slide = (keys: readonly (readonly [seconds: number, from: number])[]) =>
  ([-1, 1] as const).map((direction) => ({
    node: direction < 0 ? 'left' : 'right',
    property: 'position',
    keys: keys.map(([seconds, from]) => [seconds, direction * from, 0, 0] as const),
  }));

/**
 * Size 0 hides the lock; two equal keys in a row hold it, as from 0 to 0.42 s while the door
 * closes.
 */
const scaleLock = (...keys: (readonly [seconds: number, size: number])[]) => ({
  node: 'lock',
  property: 'scale',
  keys: keys.map(([seconds, size]) => [seconds, size, size, 1] as const),
});

/** The scene transition: a door closes over the screen, locks and opens again. */
export function transit(): string {
  return packPrefab({
    name: 'transit',
    // The interface's camera looks along z, so this shows the front.
    rot: [0, 180, 0],
    scale: [unit, unit, unit],
    animator: {
      clips: [
        {
          name: 'jiqimen_xuanzhuan',
          duration: 0.8,
          tracks: [
            {
              node: 'lock',
              property: 'rotation',
              keys: [
                [0, 0, 0, 0],
                [0.15, 0, 0, 14],
                [0.65, 0, 0, -188],
                [0.8, 0, 0, -180],
              ],
            },
          ],
        },
        {
          name: 'jiqimen_guangbi',
          duration: 0.7,
          tracks: [
            ...slide([
              [0, away],
              [0.35, wing],
              [0.42, wing + 14],
              [0.5, wing],
            ]),
            scaleLock([0, 0], [0.42, 0], [0.62, 1.12], [0.7, 1]),
          ],
        },
        {
          name: 'jiqimen_kaiqi',
          duration: 0.7,
          tracks: [
            scaleLock([0, 1], [0.08, 1.1], [0.24, 0], [0.7, 0]),
            ...slide([
              [0, wing],
              [0.2, wing],
              [0.7, away],
            ]),
          ],
        },
      ],
    },
    children: [
      side('left', -1),
      side('right', 1),
      { name: 'lock', pos: [0, 0, 20], geometry: new PlaneGeometry(360, 360), material: picture(lockPath) },
    ],
  });
}
