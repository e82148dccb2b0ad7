/*
 * Builds the particle, sprite and light-beam effects for skills, healing, summoning and gaining a
 * level. `quake` takes two colours and returns a prefab maker, while the others are finished
 * makers that wait only for the prefab's name. In each, ground sprites share one non-looping clip,
 * and their `life` keys are fractions of `seconds`, so they stretch with it. Particle clouds keep
 * their own durations and can outlast that clip. Beams have no `life`, so their `tracks` shape
 * them over time, with keys in plain seconds that must be edited by hand when `seconds` changes.
 */
import { beam, shining } from '../kit/light';
import { burst, cloud, effect, fading, flat, shineOf, smokeOf } from './parts';

// Big skill effects, centred on a character's feet. An area skill plays one on every target, so each stays about as
// wide as a fighter.

export const quake = (color: number, glow: number) =>
  effect({
    seconds: 1.2,
    flats: [
      flat('crack', shineOf('crack', glow), {
        life: [
          [0, 0.8, 0],
          [0.06, 2.2, 0.9],
          [0.4, 2.4, 0.7],
          [1, 2.4, 0],
        ],
        rest: { pos: [0, 0.04, 0] },
      }),
      flat('wave', shineOf('ring', glow), {
        life: [
          [0, 0.5, 0.8],
          [0.25, 2.8, 0.4],
          [0.45, 3.3, 0],
          [1, 3.3, 0],
        ],
        rest: { pos: [0, 0.07, 0] },
      }),
    ],
    nodes: [
      burst('stones', smokeOf('shard'), 10, {
        shape: 'ring',
        extent: 0.6,
        speed: [0.6, 2],
        life: [0.5, 0.9],
        size: [0.16, 0.4],
        turn: [0, 360],
        spin: [-400, 400],
        gravity: -1,
        colors: fading(color),
        sizes: [1, 1, 0.5],
      }),
      burst(
        'dust',
        smokeOf('smoke'),
        6,
        {
          shape: 'ring',
          extent: 0.7,
          speed: [0.6, 1.4],
          life: [0.5, 0.8],
          size: [0.7, 1.1],
          turn: [0, 360],
          drag: 2,
          colors: [
            [0.7, 0.62, 0.52, 0],
            [0.7, 0.62, 0.52, 0.4],
            [0.7, 0.64, 0.56, 0],
          ],
          sizes: [0.6, 1, 1.4],
        },
        { pos: [0, 0.3, 0] },
      ),
    ],
  });

/**
 * Both ground sprites start and end with alpha 0, so they neither pop in nor stay visible after
 * the clip. With 1.3 seconds, the dial's key at 0.12 falls at about 0.16 s and the one at 0.7 at
 * 0.91 s; its turn of 120 degrees becomes five keys, 30 degrees and 0.325 s apart. Bolts spawn for
 * 0.6 s and live at most 0.2 s, so the last is gone by 0.8 s, before the dial begins its final
 * fade. Sparks spawn for 1 s and live up to 0.6 s, so some can outlast the clip.
 */
export const storm = effect({
  seconds: 1.3,
  flats: [
    flat('dial', shineOf('dial', 0x4fd0ff), {
      life: [
        [0, 1, 0],
        [0.12, 2, 0.8],
        [0.7, 2.1, 0.6],
        [1, 2.3, 0],
      ],
      turn: 120,
      rest: { pos: [0, 0.05, 0] },
    }),
    flat('light', shineOf('dot', 0x2a8cff), {
      life: [
        [0, 2, 0],
        [0.2, 3, 0.6],
        [0.7, 3, 0.4],
        [1, 3, 0],
      ],
      rest: { pos: [0, 0.08, 0] },
    }),
  ],
  nodes: [
    cloud(
      'bolts',
      shineOf('bolt'),
      {
        looping: false,
        duration: 0.6,
        rate: 10,
        max: 4,
        shape: 'box',
        extent: [0.5, 0.1, 0.5],
        speed: 0,
        life: [0.1, 0.2],
        size: [2.6, 3.4],
        colors: fading(0xffffff, 0x8fe4ff),
        sizes: [1, 1],
      },
      { pos: [0, 1.8, 0] },
    ),
    cloud('sparks', shineOf('dot'), {
      looping: false,
      duration: 1,
      rate: 20,
      max: 14,
      shape: 'box',
      extent: [0.5, 0.1, 0.5],
      speed: [1, 3],
      life: [0.3, 0.6],
      size: [0.08, 0.16],
      colors: fading(0x8fe4ff),
      sizes: [1, 0.3],
    }),
  ],
});

/**
 * The sprite's keys are fractions, but those of the `light` track are seconds: its last key, 1.2,
 * equals `seconds` and must move with it. The track finds the beam by the node name `light`, so
 * rename both together. The beam has no alpha track; it leaves by narrowing to 0.05 of its width
 * at 1.15 s while stretching to 1.3 times its height, and then shrinks to nothing. Crosses and
 * motes have speed 0, so gravity alone moves them. Crosses spawn for 0.8 s and live up to 1.1 s,
 * so the last can remain until 1.9 s.
 */
export const heal = effect({
  seconds: 1.2,
  flats: [
    flat('ring', shineOf('dial', 0x52ffb0), {
      life: [
        [0, 0.6, 0],
        [0.2, 1.6, 0.7],
        [0.8, 1.7, 0.5],
        [1, 1.9, 0],
      ],
      turn: 90,
      rest: { pos: [0, 0.05, 0] },
    }),
  ],
  nodes: [
    cloud(
      'crosses',
      shineOf('cross'),
      {
        looping: false,
        duration: 0.8,
        rate: 16,
        max: 16,
        shape: 'ring',
        extent: 0.55,
        speed: 0,
        gravity: -2.4,
        life: [0.7, 1.1],
        size: [0.16, 0.3],
        colors: fading(0xbaffde, 0x3ff0a0),
        sizes: [0.4, 1, 0.7],
      },
      { pos: [0, 0.3, 0] },
    ),
    cloud(
      'motes',
      shineOf('dot'),
      {
        looping: false,
        duration: 0.9,
        rate: 20,
        max: 20,
        shape: 'ring',
        extent: 0.6,
        speed: 0,
        gravity: -3.2,
        life: [0.5, 1],
        size: [0.06, 0.12],
        colors: fading(0xffffff, 0x4fffb4),
        sizes: [1, 0.3],
      },
      { pos: [0, 0.1, 0] },
    ),
    {
      name: 'light',
      geometry: beam(
        [
          [0.62, 0, 0.16],
          [0.7, 1, 0.07],
          [0.74, 2.2, 0],
        ],
        0x2fd890,
      ),
      material: shining(),
    },
  ],
  tracks: [
    {
      node: 'light',
      property: 'scale',
      keys: [
        [0, 0.4, 0.1, 0.4],
        [0.25, 1, 1, 1],
        [0.85, 1, 1.1, 1],
        [1.15, 0.05, 1.3, 0.05],
        [1.2, 0, 0, 0],
      ],
    },
  ],
});

/** Plays when a machine is summoned. */
export const summon = effect({
  seconds: 0.9,
  flats: [
    flat('dial', shineOf('dial', 0xffc83c), {
      life: [
        [0, 2.4, 0],
        [0.25, 1.7, 0.9],
        [0.7, 1.6, 0.7],
        [1, 1.5, 0],
      ],
      turn: 180,
      rest: { pos: [0, 0.05, 0] },
    }),
  ],
  nodes: [
    burst('sparks', shineOf('dot'), 14, {
      shape: 'ring',
      extent: 0.7,
      speed: 0,
      gravity: -6,
      life: [0.4, 0.8],
      size: [0.08, 0.14],
      stretch: 0.5,
      colors: fading(0xffffff, 0xffc83c),
    }),
  ],
});

/**
 * One generator makes the scale tracks of both beams, so the strings in its list must match the
 * node names `pillar` and `core`. The index only shifts the start of the collapse: the pillar
 * holds until 1.3 s and the core until 1.2 s, so the inner beam begins to narrow first, and both
 * reach zero at 1.8 s, the clip's end. The wave is invisible from 0.45 of the clip, 0.81 s; its
 * last key repeats the size and alpha to hold it there.
 */
export const levelUp = effect({
  seconds: 1.8,
  flats: [
    flat('dial', shineOf('dial', 0xffd45a), {
      life: [
        [0, 0.4, 0],
        [0.12, 2.6, 1],
        [0.75, 2.8, 0.9],
        [1, 3.4, 0],
      ],
      turn: 200,
      rest: { pos: [0, 0.05, 0] },
    }),
    flat('wave', shineOf('ring', 0xffe6a0), {
      life: [
        [0, 0.4, 1],
        [0.3, 4.2, 0.5],
        [0.45, 4.6, 0],
        [1, 4.6, 0],
      ],
      rest: { pos: [0, 0.09, 0] },
    }),
  ],
  nodes: [
    {
      name: 'pillar',
      geometry: beam(
        [
          [0.7, 0, 0.42],
          [0.78, 1.5, 0.26],
          [0.84, 4.5, 0],
        ],
        0xffa820,
      ),
      material: shining(),
    },
    {
      name: 'core',
      geometry: beam(
        [
          [0.36, 0, 0.3],
          [0.4, 2, 0.22],
          [0.3, 5.5, 0],
        ],
        0xffe9a8,
      ),
      material: shining(),
    },
    cloud(
      'stars',
      shineOf('star'),
      {
        looping: false,
        duration: 1.2,
        rate: 34,
        max: 44,
        shape: 'ring',
        extent: 0.75,
        speed: 0,
        gravity: -4.5,
        life: [0.6, 1.1],
        size: [0.14, 0.34],
        spin: [-90, 90],
        colors: fading(0xffffff, 0xffc23c),
        sizes: [0.5, 1, 0.3],
      },
      { pos: [0, 0.1, 0] },
    ),
  ],
  tracks: ['pillar', 'core'].map((node, index) => ({
    node,
    property: 'scale',
    keys: [
      [0, 0.2, 0, 0.2],
      [0.2, 1.15, 1, 1.15],
      [0.35, 1, 1, 1],
      [1.3 - index * 0.1, 1, 1.1, 1],
      [1.7, 0.02, 1.3, 0.02],
      [1.8, 0, 0, 0],
    ],
  })),
});
