/*
 * Models the city's fountain, its exit gate and the hologram above the fountain. The first two
 * return solids around the origin, for the caller to place, while the hologram is a finished node
 * that takes its position from the plaza and brings its own animation. The glowing cyan paint is
 * exported for use elsewhere.
 */
import { plaza } from '#content/maps/mainCity';
import type { NodeSource } from '#src/engine/d3/format/index';
import { turning } from '../kit/clips';
import { beam, shining } from '../kit/light';
import { glowing, paint } from '../kit/Paints';
import { Scenery, trimMaterial } from '../kit/Scenery';
import { box, lathe, Solid } from '../kit/Solid';
import { strand } from '../kit/strand';
import { morning } from './cityLight';
import { board } from './walls';

const pale = paint(0xd9d2c2);

const dark = paint(0x3b4450);

const water = paint(0x4fb3c6);

const ripple = paint(0xa9e6ec);

export const cyan = glowing(0x8cf4ff);

const amber = glowing(0xffb640);

export function fountain(): Solid[] {
  // The water rises by only 0.004 from its edge to the middle. Its edge at 3.9 is hidden in the
  // basin's wall at 3.85, and its inner end at 1.2 under the pedestal of radius 1.5, so no gap
  // opens at either end.
  return [
    lathe(
      [
        [3.9, 0.4],
        [3.2, 0.402],
        [3.1, 0.402],
        [2.5, 0.403],
        [2.35, 0.403],
        [1.2, 0.404],
      ],
      [water, ripple, water, ripple, water],
      32,
      { caps: 'none' },
    ),
    lathe(
      [
        [4.4, 0],
        [4.4, 0.5],
        [4.3, 0.62],
        [3.95, 0.62],
        [3.85, 0.5],
        [3.85, 0.3],
      ],
      [pale, pale, pale, pale, paint(0x4a90a4)],
      32,
      { caps: 'none', crease: 40 },
    ),
    lathe(
      [
        [4.44, 0.12],
        [4.46, 0.2],
      ],
      cyan,
      32,
      { caps: 'none' },
    ),
    lathe(
      [
        [1.5, 0.2],
        [1.5, 0.75],
        [1.35, 0.86],
        [1.1, 0.86],
        [1, 1.15],
        [0.85, 1.22],
      ],
      [dark, pale, pale, dark, dark],
      16,
      { crease: 40 },
    ),
    lathe(
      [
        [0.86, 1.225],
        [0.1, 1.235],
      ],
      cyan,
      16,
    ),
    ...[0, 90, 180, 270].flatMap((yaw) =>
      [box(0.5, 0.5, 0.9, dark, 0.08).move(0, 0.55, -1.9), box(0.3, 0.08, 0.5, cyan).move(0, 0.82, -1.9)].map((solid) =>
        solid.turn(0, yaw + 45, 0),
      ),
    ),
  ];
}

/** The city's exit: a ring of light between two pylons. */
export function gate(): Solid[] {
  // Nine blocks span 1.32 radians to each side of the top. Index 4 has the angle 0 and sits at a
  // height of 5.4; the outer two end near x = 3.2 and y = 2.9, where they meet the legs, which are
  // 3 high.
  const arc = Array.from({ length: 9 }, (_, index) => {
    const angle = ((index - 4) / 4) * 1.32;
    const [x, y] = [Math.sin(angle) * 3.3, 2.1 + Math.cos(angle) * 3.3];
    // The light strip is joined to its block first, so that one turn tilts both along the arc. The
    // tilt has to come before the move, or the block would swing around the origin.
    return Solid.join(box(1.12, 0.62, 1.1, index % 2 ? pale : dark, 0.1), box(1.0, 0.12, 1.14, amber).move(0, -0.26, 0))
      .turn(0, 0, (-angle * 180) / Math.PI)
      .move(x, y, 0);
  });
  // The strip's middle at -0.83 lies just outside the leg's face at -0.8, so it stands out on that
  // side.
  const legs = [-1, 1].flatMap((x) => [
    box(1.5, 3, 1.6, pale, 0.14).move(x * 3.55, 1.5, 0),
    box(1.8, 0.5, 2, dark, 0.1).move(x * 3.55, 0.25, 0),
    box(0.3, 2, 0.1, amber, 0.03).move(x * 3.55, 1.6, -0.83),
  ]);
  return [
    ...legs,
    ...arc,
    box(5.6, 0.14, 2.4, dark, 0.04).move(0, 0.07, 0),
    ...board(0, 6.5, -0.2, 180, 4.4, 1.5, 'signDawn'),
  ];
}

/** The DNA hologram that rotates over the fountain. */
export function hologram(): NodeSource {
  // This separate Scenery serves to turn the strand into a single geometry; it never becomes part
  // of the city's own.
  const helix = new Scenery(morning);
  helix.add(
    strand({
      steps: 26,
      twist: 0.42,
      rise: 0.2,
      radius: 0.95,
      ball: 0.13,
      paints: [glowing(0x6fe0ff), glowing(0xff9ad4), glowing(0xd4f6ff)],
    }),
  );
  const material = shining();
  // The clip reaches the child by the name helix, so both names must agree. The duration of 16 is
  // given twice and has to match, or the loop would jump. The beam is a sibling of the helix and
  // stays still.
  return {
    name: 'hologram',
    pos: [plaza.x, 1.3, plaza.z],
    animator: {
      clips: [{ name: 'turn', duration: 16, looping: true, tracks: [turning('helix', 16)] }],
    },
    children: [
      { name: 'helix', pos: [0, 0.5, 0], geometry: helix.whole(), material: trimMaterial },
      {
        name: 'beam',
        geometry: beam(
          [
            [0.85, 0, 0.2],
            [1.5, 2.6, 0.1],
            [2.2, 6, 0],
          ],
          0x4fdcff,
        ),
        material,
      },
    ],
  };
}
