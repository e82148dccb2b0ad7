/*
 * Builds the short effects of hits, cuts and deaths, and the running one of a projectile. Each
 * exported function layers several particle nodes around the origin and tints them with the
 * caller's colour. Hits and cuts share one spark burst, while the projectile emits at a steady
 * rate and sets no duration.
 */
import { burst, cloud, effect, fading, flat, inPlace, pale, shineOf, smokeOf } from './parts';

// Hit and projectile effects. Their origin is the point of impact.

const sparks = (color: number, count: number, speed: number) =>
  burst('sparks', shineOf('dot'), count, {
    shape: 'sphere',
    extent: 0.08,
    speed: [speed * 0.5, speed],
    life: [0.25, 0.5],
    size: [0.07, 0.14],
    gravity: 6,
    drag: 2,
    stretch: 0.5,
    colors: fading(pale(color), color),
    sizes: [1, 0.7, 0.2],
  });

/**
 * `size` scales the flash, glow, wave and the speed of the sparks. The number of sparks and their
 * own size stay fixed, so a large hit throws them further without making them bigger.
 */
export const impact = (color: number, size = 1) =>
  effect({
    seconds: 0.4,
    nodes: [
      sparks(color, 12, 5 * size),
      burst('flash', shineOf('star'), 2, {
        ...inPlace,
        life: [0.16, 0.24],
        size: [0.8 * size, 1.1 * size],
        turn: [0, 90],
        colors: fading(pale(color), color),
        sizes: [0.4, 1, 0.8],
      }),
      burst('glow', shineOf('dot'), 1, {
        ...inPlace,
        life: 0.3,
        size: 0.9 * size,
        colors: fading(color),
        sizes: [0.5, 1, 1.2],
      }),
      burst('wave', shineOf('ring'), 1, {
        ...inPlace,
        life: 0.35,
        size: 1.1 * size,
        colors: fading(color),
        sizes: [0.2, 0.8, 1],
      }),
    ],
  });

/**
 * Two slashes take their angles from a wide range, so repeated cuts don't look alike. The sparks
 * start at speeds between 2.5 and 5.
 */
export const cut = (color: number) =>
  effect({
    seconds: 0.35,
    nodes: [
      burst('slash', shineOf('slash'), 2, {
        ...inPlace,
        life: [0.18, 0.26],
        size: [1.5, 1.8],
        turn: [-40, 150],
        spin: -260,
        colors: fading(pale(color), color),
        sizes: [0.7, 1, 1.1],
      }),
      sparks(color, 12, 5),
    ],
  });

/**
 * The tail emits in world space, so its particles stay behind while the core moves with the
 * projectile. At 70 per second and at most 0.34 seconds of life, about 24 are alive at once, well
 * under the cap of 40. Raise the cap together with the rate or the life.
 */
export const bullet = (color: number, size: number) =>
  effect({
    nodes: [
      cloud('core', shineOf('dot'), {
        // Keep these few, or their light adds up to a white ball.
        rate: 16,
        max: 3,
        ...inPlace,
        life: 0.12,
        size: 0.34 * size,
        colors: fading(pale(color), color),
      }),
      cloud('tail', shineOf('dot'), {
        rate: 70,
        max: 40,
        shape: 'point',
        speed: 0.1,
        life: [0.18, 0.34],
        size: [0.22 * size, 0.36 * size],
        world: true,
        colors: fading(pale(color), color),
        sizes: [1, 0.7, 0.2],
      }),
    ],
  });

/**
 * Rows hold the share of the duration, the width and the opacity. For a size of 2.2 the ring grows
 * from 0.44 to 1.87 in the first quarter, then slowly to 2.42 while it fades out.
 */
const pop = (size: number): readonly (readonly [number, number, number])[] => [
  [0, size * 0.2, 0.7],
  [0.25, size * 0.85, 0.45],
  [1, size * 1.1, 0],
];

/**
 * Smoke and souls have negative gravity and rise, while the shards fall. `size` widens the ring,
 * the smoke and the area the souls start from, and lifts all three bursts to the body's middle.
 * The shards keep their size and speed for every body. The smoke stays grey whatever `color` is,
 * with its opacity peaking at 0.55.
 */
export const death = (size: number, color: number) =>
  effect({
    seconds: 0.9,
    flats: [flat('wave', shineOf('ring', color), { life: pop(2.2 * size), rest: { pos: [0, 0.06, 0] } })],
    nodes: [
      burst(
        'smoke',
        smokeOf('smoke'),
        7,
        {
          shape: 'sphere',
          extent: 0.35 * size,
          speed: [0.4, 1.4],
          life: [0.6, 1.1],
          size: [0.6 * size, 1.1 * size],
          turn: [0, 360],
          drag: 2,
          gravity: -0.8,
          colors: [
            [0.3, 0.3, 0.36, 0],
            [0.36, 0.36, 0.42, 0.55],
            [0.5, 0.5, 0.56, 0],
          ],
          sizes: [0.5, 1, 1.3],
        },
        { pos: [0, 0.7 * size, 0] },
      ),
      burst(
        'souls',
        shineOf('dot'),
        16,
        {
          shape: 'sphere',
          extent: 0.4 * size,
          speed: [0.5, 2.6],
          life: [0.5, 1],
          size: [0.08, 0.2],
          gravity: -2,
          drag: 1.5,
          colors: fading(pale(color), color),
          sizes: [1, 0.4],
        },
        { pos: [0, 0.7 * size, 0] },
      ),
      burst(
        'shards',
        smokeOf('shard'),
        10,
        {
          shape: 'sphere',
          extent: 0.2,
          speed: [2, 4.5],
          life: [0.4, 0.7],
          size: [0.1, 0.24],
          spin: [-500, 500],
          gravity: 9,
          colors: fading(0x55555f),
          sizes: [1, 0.8],
        },
        { pos: [0, 0.8 * size, 0] },
      ),
    ],
  });
