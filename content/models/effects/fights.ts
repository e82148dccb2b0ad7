import { Color } from 'three';
import { turning } from '../kit/clips';
import { beam, shining } from '../kit/light';
import { burst, cloud, effect, fading, flat, shineOf, smokeOf } from './parts';

// What blows, spells and their victims show. Made around the struck point, or around the feet.

/** White hot in the middle would hide the colour on a bright ground. */
const pale = (color: number): number => new Color(color).lerp(new Color(0xffffff), 0.3).getHex();

const pop = (size: number): readonly (readonly [number, number, number])[] => [
  [0, size * 0.2, 1],
  [0.25, size * 0.85, 1],
  [1, size * 1.1, 0],
];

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

const impact = (color: number, size = 1) =>
  effect({
    seconds: 0.4,
    nodes: [
      sparks(color, 18, 6 * size),
      burst('flash', shineOf('star'), 2, {
        shape: 'point',
        speed: 0,
        life: [0.16, 0.24],
        size: [1.1 * size, 1.6 * size],
        turn: [0, 90],
        colors: fading(pale(color), color),
        sizes: [0.4, 1, 0.8],
      }),
      burst('glow', shineOf('dot'), 1, {
        shape: 'point',
        speed: 0,
        life: 0.3,
        size: 1.8 * size,
        colors: fading(color),
        sizes: [0.5, 1, 1.2],
      }),
      burst('wave', shineOf('ring'), 1, {
        shape: 'point',
        speed: 0,
        life: 0.35,
        size: 1.7 * size,
        colors: fading(color),
        sizes: [0.2, 0.8, 1],
      }),
    ],
  });

const cut = (color: number) =>
  effect({
    seconds: 0.35,
    nodes: [
      burst('slash', shineOf('slash'), 2, {
        shape: 'point',
        speed: 0,
        life: [0.18, 0.26],
        size: [1.8, 2.3],
        turn: [-40, 150],
        spin: -260,
        colors: fading(pale(color), color),
        sizes: [0.7, 1, 1.1],
      }),
      sparks(color, 12, 5),
    ],
  });

const quake = (color: number, glow: number) =>
  effect({
    seconds: 1.2,
    flats: [
      flat('crack', shineOf('crack', glow), {
        life: [
          [0, 1.4, 0],
          [0.06, 4.6, 1],
          [0.5, 5, 0.9],
          [1, 5, 0],
        ],
        rest: { pos: [0, 0.04, 0] },
      }),
      flat('wave', shineOf('ring', glow), {
        life: [
          [0, 0.5, 1],
          [0.35, 6.4, 0.7],
          [0.6, 7.4, 0],
          [1, 7.4, 0],
        ],
        rest: { pos: [0, 0.07, 0] },
      }),
    ],
    nodes: [
      burst('stones', smokeOf('shard'), 22, {
        shape: 'ring',
        extent: 1.1,
        speed: [1, 4],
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
        14,
        {
          shape: 'ring',
          extent: 1.2,
          speed: [1, 2.6],
          life: [0.7, 1.2],
          size: [1.1, 1.9],
          turn: [0, 360],
          drag: 2,
          colors: [
            [0.7, 0.62, 0.52, 0],
            [0.7, 0.62, 0.52, 0.6],
            [0.7, 0.64, 0.56, 0],
          ],
          sizes: [0.6, 1, 1.4],
        },
        { pos: [0, 0.3, 0] },
      ),
    ],
  });

const storm = effect({
  seconds: 1.3,
  flats: [
    flat('rune', shineOf('rune', 0x4fd0ff), {
      life: [
        [0, 1, 0],
        [0.12, 5, 0.9],
        [0.8, 5.2, 0.8],
        [1, 5.6, 0],
      ],
      turn: 120,
      rest: { pos: [0, 0.05, 0] },
    }),
    flat('light', shineOf('dot', 0x2a8cff), {
      life: [
        [0, 5, 0],
        [0.2, 7, 0.8],
        [0.8, 7, 0.6],
        [1, 7, 0],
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
        duration: 0.9,
        rate: 16,
        max: 12,
        shape: 'box',
        extent: [2, 0.1, 2],
        speed: 0,
        life: [0.1, 0.2],
        size: [3.2, 4.4],
        colors: fading(0xffffff, 0x8fe4ff),
        sizes: [1, 1],
      },
      { pos: [0, 1.8, 0] },
    ),
    cloud('sparks', shineOf('dot'), {
      looping: false,
      duration: 1,
      rate: 50,
      max: 50,
      shape: 'box',
      extent: [2, 0.1, 2],
      speed: [1, 3],
      life: [0.3, 0.6],
      size: [0.08, 0.16],
      colors: fading(0x8fe4ff),
      sizes: [1, 0.3],
    }),
  ],
});

const heal = effect({
  seconds: 1.2,
  flats: [
    flat('ring', shineOf('rune', 0x52ffb0), {
      life: [
        [0, 0.6, 0],
        [0.2, 2, 0.9],
        [0.8, 2.1, 0.7],
        [1, 2.4, 0],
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
        rate: 40,
        max: 40,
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
          [0.62, 0, 0.28],
          [0.7, 1, 0.16],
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

const levelUp = effect({
  seconds: 1.8,
  flats: [
    flat('rune', shineOf('rune', 0xffd45a), {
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

const bullet = (color: number, size: number) =>
  effect({
    nodes: [
      cloud('core', shineOf('dot'), {
        rate: 30,
        max: 8,
        shape: 'point',
        speed: 0,
        life: 0.12,
        size: 0.42 * size,
        colors: [
          [1, 1, 1, 1],
          [1, 1, 1, 0.6],
        ],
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

const death = (size: number, color: number) =>
  effect({
    seconds: 0.9,
    flats: [flat('wave', shineOf('ring', color), { life: pop(3.4 * size), rest: { pos: [0, 0.06, 0] } })],
    nodes: [
      burst(
        'smoke',
        smokeOf('smoke'),
        12,
        {
          shape: 'sphere',
          extent: 0.35 * size,
          speed: [0.4, 1.4],
          life: [0.6, 1.1],
          size: [0.8 * size, 1.5 * size],
          turn: [0, 360],
          drag: 2,
          gravity: -0.8,
          colors: [
            [0.3, 0.3, 0.36, 0],
            [0.36, 0.36, 0.42, 0.8],
            [0.5, 0.5, 0.56, 0],
          ],
          sizes: [0.5, 1, 1.3],
        },
        { pos: [0, 0.7 * size, 0] },
      ),
      burst(
        'souls',
        shineOf('dot'),
        26,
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

const aura = (color: number, light: 'swirl' | 'rune' | 'ring') =>
  effect({
    seconds: 2.4,
    looping: true,
    flats: [
      flat('sign', shineOf(light, color), {
        life: [
          [0, 1.7, 0.7],
          [0.5, 1.9, 1],
          [1, 1.7, 0.7],
        ],
        turn: 360,
        rest: { pos: [0, 0.05, 0] },
      }),
    ],
    nodes: [
      cloud('motes', shineOf('dot'), {
        rate: 12,
        max: 16,
        shape: 'ring',
        extent: 0.6,
        speed: 0,
        gravity: -1,
        life: [0.8, 1.3],
        size: [0.07, 0.13],
        colors: fading(pale(color), color),
        sizes: [1, 0.4],
      }),
    ],
  });

const step = (light: 'foot' | 'leaf' | 'flame' | 'star' | 'bolt', color: number) =>
  effect({
    seconds: 1.1,
    flats: [
      flat('print', shineOf(light === 'bolt' || light === 'flame' ? 'ring' : light, color), {
        life: [
          [0, 0.2, 0],
          [0.12, 0.5, 1],
          [0.6, 0.5, 0.8],
          [1, 0.56, 0],
        ],
        rest: { pos: [0, 0.05, 0], rot: [0, 180, 0] },
      }),
    ],
    nodes: [
      burst(
        'rise',
        shineOf(light === 'foot' ? 'dot' : light),
        7,
        {
          shape: 'ring',
          extent: 0.16,
          speed: [0.1, 0.4],
          gravity: -0.8,
          life: [0.5, 0.9],
          size: [0.1, 0.24],
          turn: [-30, 30],
          colors: fading(pale(color), color),
          sizes: [0.5, 1, 0.4],
        },
        { pos: [0, 0.08, 0] },
      ),
    ],
  });

export const fights: Readonly<Record<string, (name: string) => string>> = {
  fx_hit: impact(0xffb24a),
  fx_hit_blue: impact(0x58c8ff),
  fx_hit_green: impact(0x7dff6a),
  fx_hit_big: impact(0xff7a2e, 1.7),
  fx_slash: cut(0xffd9a0),
  fx_slash_purple: cut(0xff62dc),
  fx_quake: quake(0x8a7f74, 0xff8c34),
  fx_roots: quake(0x4f7a3a, 0x6fe06a),
  fx_tentacles: quake(0x7a3f6e, 0x4fe8dc),
  fx_thunder: storm,
  fx_heal: heal,
  fx_levelup: levelUp,
  fx_bullet: bullet(0xffa634, 1),
  fx_bullet_blue: bullet(0x48b8ff, 1.3),
  fx_bullet_green: bullet(0x5fffae, 1.1),
  fx_bullet_bee: bullet(0xffd23c, 1.2),
  fx_muzzle: impact(0xffd060, 0.5),
  fx_dead: death(1, 0x9fd0ff),
  fx_dead_elite: death(1.4, 0xffa850),
  fx_dead_boss: death(2.1, 0xff5a4a),
  fx_buff_attack: aura(0xff7a3c, 'swirl'),
  fx_buff_shield: aura(0x5ac8ff, 'rune'),
  fx_buff_heal: aura(0x5affa4, 'ring'),
  fx_debuff: aura(0xb45aff, 'swirl'),
  fx_stun: effect({
    seconds: 1.4,
    looping: true,
    nodes: [
      {
        name: 'stars',
        pos: [0, 0.12, 0],
        children: [0, 1, 2, 3].map((index) =>
          cloud(
            `star${index}`,
            shineOf('star'),
            { rate: 8, max: 4, shape: 'point', speed: 0, life: 0.3, size: 0.3, colors: fading(0xfff2a0, 0xffc83c) },
            { pos: [Math.sin(index * 1.57) * 0.34, 0, Math.cos(index * 1.57) * 0.34] },
          ),
        ),
      },
    ],
    tracks: [turning('stars', 1.4, 8)],
  }),
  fx_step: step('foot', 0xffc46a),
  fx_step_leaf: step('leaf', 0x7dff7a),
  fx_step_flame: step('flame', 0xff7a34),
  fx_step_star: step('star', 0x8fdcff),
  fx_step_thunder: step('bolt', 0x9a7aff),
};
