/*
 * Builds a scene node with one hover car per lane and a looping clip that flies them along. The
 * clip finds a car by its name, `car` plus the lane's index, so tracks and children must come from
 * the same array in the same order.
 */
import type { NodeSource } from '#src/engine/d3/format/index';
import { Scenery, trimMaterial } from '../kit/Scenery';
import { morning } from './cityLight';
import { hoverCar } from './machines';

/**
 * Indexed by lane in `traffic`, so it needs at least as many colours as there are lanes.
 */
export const carColors = [0xe2553f, 0x3f8fb5, 0xf0b23c, 0xe8e4da];

/** Cars that pass high over the streets. */
export function traffic(): NodeSource {
  const lanes = [
    { from: [14, 13, -40], to: [14, 13, 110], yaw: 180, seconds: 15 },
    { from: [-100, 16, 70], to: [60, 16, 70], yaw: 270, seconds: 17 },
    { from: [-90, 10, 64.5], to: [50, 10, 64.5], yaw: 270, seconds: 21 },
    { from: [9, 9, 110], to: [9, 9, -40], yaw: 0, seconds: 19 },
  ] as const;
  // A lane gets as many whole passes as fit into the 60 seconds: 17 seconds gives 3, with keys at
  // 0.01, 17, 17.01, 34, 34.01 and 51. The 0.01 keeps the times rising while the car jumps back to
  // its start.
  return {
    name: 'traffic',
    animator: {
      clips: [
        {
          name: 'fly',
          duration: 60,
          looping: true,
          tracks: lanes.map(({ from, to, seconds }, lane) => ({
            node: `car${lane}`,
            property: 'position',
            curve: 'linear' as const,
            keys: Array.from({ length: Math.floor(60 / seconds) }, (_, round) => [
              [round * seconds + 0.01, ...from] as const,
              [(round + 1) * seconds, ...to] as const,
            ]).flat(),
          })),
        },
      ],
    },
    children: lanes.map(({ from, yaw }, lane) => {
      const scenery = new Scenery(morning);
      scenery.add(...hoverCar(carColors[lane]!));
      return {
        name: `car${lane}`,
        pos: from,
        rot: [0, yaw, 0] as const,
        geometry: scenery.whole(),
        material: trimMaterial,
      };
    }),
  };
}
