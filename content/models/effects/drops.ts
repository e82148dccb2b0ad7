/*
 * Builds what lies on the ground as loot, the dimming sheet of big skills and the scenery of the
 * gene screens. Most exports are functions that take a name and return a packed prefab or model as
 * a string, while the experience orb and the gene light are finished effects. Pickups and the gene
 * strand share one tiny rig whose `item` bone carries the motion. The solids of the pickups are
 * built as the module loads, so their paints and the rig must be declared above them.
 */
import { type NodeSource, packPrefab } from '#src/engine/d3/format/index';
import { turning } from '../kit/clips';
import { beam, shining } from '../kit/light';
import { packModel } from '../kit/model';
import { glowing, type Paint, paint } from '../kit/Paints';
import { Rig } from '../kit/Rig';
import { box, lathe, type Solid, tube } from '../kit/Solid';
import { skinned } from '../kit/skinned';
import { strand } from '../kit/strand';
import { cloud, effect, fading, flat, inPlace, shineOf, smokeOf } from './parts';

// Loot effects, and the lights of the gene screens.

/** Quality colours by the names that the client uses. */
const qualities = {
  baoxiang_pinzhi_green: 0x58e070,
  baoxiang_pinzhi_white: 0xdfe8f2,
  baoxiang_pinzhi_blue: 0x4aa4ff,
  baoxiang_pinzhi_purpel: 0xb466ff,
  baoxiang_pinzhi_golden: 0xffb62e,
  baoxiang_pinzhi_red: 0xff4a3c,
};

/**
 * Contains one light per quality. The played state shows one of them, and the drop's model is attached as a sibling.
 */
export function dropLight(name: string): string {
  // Nodes and clips both come from this one list, so a new quality gets its light and its state
  // together.
  const lights = Object.entries(qualities);
  // The lights all stand in the same place, so only one may be active at a time.
  const nodes: NodeSource[] = lights.map(([quality, color]) => ({
    name: `light_${quality}`,
    children: [
      {
        name: 'beam',
        geometry: beam(
          [
            [0.26, 0, 0.7],
            [0.22, 1, 0.4],
            [0.1, 2.6, 0],
          ],
          color,
          14,
        ),
        material: shining(),
      },
      { name: 'spot', pos: [0, 0.05, 0], scale: [1.5, 1, 1.5], geometry: spot, material: shineOf('dot', color) },
      cloud('stars', shineOf('star'), {
        rate: 9,
        max: 12,
        shape: 'ring',
        extent: 0.3,
        speed: 0,
        gravity: -1.2,
        life: [0.6, 1.1],
        size: [0.1, 0.22],
        colors: fading(0xffffff, color),
      }),
    ],
  }));
  // Each clip sets all six lights, not just its own. Playing the blue state turns
  // `light_baoxiang_pinzhi_blue` on and the other five off, so nothing remains from the state
  // before.
  const clips = lights.map(([quality]) => ({
    name: quality,
    duration: 1,
    looping: true,
    tracks: lights.map(([other]) => ({
      node: `light_${other}`,
      property: 'active',
      keys: [[0, other === quality ? 1 : 0] as const],
    })),
  }));
  // The animator sits on the parent of the lights, and its tracks find them by node name.
  return packPrefab({ name, children: [{ name: 'b', animator: { clips }, children: nodes }] });
}

/**
 * Both rings lie at height 0, which gives a flat four-sided patch instead of a column. It can
 * stand below `dropLight` because it is read only when that function is called.
 */
const spot = beam(
  [
    [0, 0, 0.001],
    [0.5, 0, 0.001],
  ],
  0xffffff,
  4,
).rotateX(0);

/** Experience, as a ball of light. */
export const expOrb = effect({
  nodes: [
    cloud(
      'core',
      shineOf('dot'),
      { rate: 14, max: 8, ...inPlace, life: 0.4, size: 0.62, colors: fading(0xd8ffd0, 0x58ff6a) },
      { pos: [0, 0.25, 0] },
    ),
    cloud(
      'stars',
      shineOf('star'),
      {
        rate: 12,
        max: 12,
        shape: 'sphere',
        extent: 0.26,
        speed: 0.2,
        life: [0.4, 0.8],
        size: [0.12, 0.24],
        colors: fading(0xffffff, 0x6cff7a),
      },
      { pos: [0, 0.25, 0] },
    ),
  ],
});

/** A dark sheet in front of the camera that dims the world during a hero's big skill. */
export const blackGround = (name: string): string =>
  packPrefab({
    name,
    children: [{ name: 'black', scale: [14, 14, 1], geometry: sheet, material: smokeOf('plain', 0x05070d, 0.78) }],
  });

/**
 * A four-sided tube serves as the sheet. With a radius of 0.72 each side is 0.72 * √2, about 1.02
 * wide, and it is 1 high, so the scale of 14 gives roughly 14 by 14 units.
 */
const sheet = ((): NonNullable<NodeSource['geometry']> => {
  const geometry = beam(
    [
      [0.72, -0.5, 0],
      [0.72, 0.5, 0],
    ],
    0xffffff,
    4,
  );
  // An eighth of a turn brings a flat side to the front instead of an edge. It changes the
  // geometry in place.
  geometry.rotateY(Math.PI / 4);
  return geometry;
})();

/**
 * `root` stays put while `item` turns and bobs. The clips and the skinned meshes refer to `item`
 * by name, so renaming it means changing them too.
 */
const still = new Rig([
  ['root', null, [0, 0, 0]],
  ['item', 'root', [0, 0, 0]],
]);

/** A pickup that rotates slowly. */
function treasure(solids: readonly Solid[], height: number): (name: string) => string {
  // The solids are fixed here, but the model is packed only when the returned function gets its
  // name. The bone turns once in four seconds and bobs twice between 0.08 and 0.15. The first and
  // last position keys are equal, so the loop doesn't jump.
  return (name) =>
    packModel({
      name,
      height,
      mover: { rig: still, legs: [] },
      meshes: [
        skinned(
          'body',
          solids.map((solid) => ({ solid, bones: 'item' })),
          { height: 0.3 },
        ),
      ],
      clips: [
        {
          name: 'idle',
          duration: 4,
          looping: true,
          tracks: [
            turning('item', 4),
            {
              node: 'item',
              property: 'position',
              keys: [
                [0, 0, 0.08, 0],
                [1, 0, 0.15, 0],
                [2, 0, 0.08, 0],
                [3, 0, 0.15, 0],
                [4, 0, 0.08, 0],
              ],
            },
          ],
        },
      ],
    });
}

/**
 * Chests, coins and the vial share these paints, so changing the gold alters all of them.
 */
const gold = paint(0xffc23a, { metal: 0.9, rough: 0.2 });
const silver = paint(0xc4d2e0, { metal: 0.9, rough: 0.25 });
const wood = paint(0x9a6638);
const iron = paint(0x6a7480, { metal: 0.8, rough: 0.35 });

/**
 * Returns a closed chest that stands on the ground, with its front and lock towards +z.
 */
const chest = (body: Paint, band: Paint, lock: Paint): Solid[] => {
  // The lid is a tube lying along x. Corners below its axis are raised to 0, which makes the
  // underside flat, and the rest is lowered to 80%, so the top is at 0.19 * 0.8 = 0.152. This must
  // happen before the lid is moved up, because the cut is at y = 0.
  const lid = tube(
    [
      [-0.26, 0, 0],
      [0.26, 0, 0],
    ],
    [0.19],
    body,
    { sides: 12, up: [0, 1, 0] },
  ).map((corner) => corner.setY(Math.max(corner.y, 0) * 0.8));
  // The body ends at 0.25, exactly where the lid's flat underside is placed. The bands use a
  // radius of 0.2 against the lid's 0.19 and get the same flattening, so they stay just above its
  // surface.
  return [
    box(0.52, 0.24, 0.36, body, 0.02).move(0, 0.13, 0),
    lid.move(0, 0.25, 0),
    ...[-0.2, 0.2].flatMap((x) => [
      box(0.06, 0.25, 0.38, band, 0.01).move(x, 0.13, 0),
      tube(
        [
          [x - 0.03, 0, 0],
          [x + 0.03, 0, 0],
        ],
        [0.2],
        band,
        { sides: 12, up: [0, 1, 0] },
      )
        .map((corner) => corner.setY(Math.max(corner.y, 0) * 0.8))
        .move(0, 0.25, 0),
    ]),
    box(0.53, 0.035, 0.37, band, 0.008).move(0, 0.245, 0),
    box(0.09, 0.11, 0.04, lock, 0.014).move(0, 0.22, 0.19),
  ];
};

/**
 * Piles the coins in a fixed spiral, so the heap looks the same on every build.
 */
const coins = Array.from({ length: 16 }, (_, index) => {
  // 2.4 radians is about 137.5 degrees, the golden angle, which keeps the coins from lining up in
  // rows.
  const angle = index * 2.4;
  // The square root spreads the coins evenly over the area. Coin 4 lies 0.1125 out at a height of
  // 0.08, and the last one about 0.22 out, near the ground.
  const out = 0.045 * Math.sqrt(index) * 1.25;
  // Each coin is tilted before it is moved, so it leans about its own centre. The tilts run from
  // -14 to 14 and from -9 to 9 degrees.
  return lathe(
    [
      [0.075, 0],
      [0.08, 0.006],
      [0.08, 0.018],
      [0.074, 0.024],
    ],
    gold,
    10,
  )
    .turn((index % 5) * 7 - 14, 0, (index % 3) * 9 - 9)
    .move(Math.sin(angle) * out, 0.17 - out * 0.8, Math.cos(angle) * out);
});

const light = glowing(0x6cf0ff);
/**
 * The rods reach from 0.05 to 0.47 and so end inside the foot and the cap. They stand 0.095 from
 * the axis, clear of the strand, whose balls reach 0.078.
 */
const vial: Solid[] = [
  lathe(
    [
      [0.1, 0],
      [0.11, 0.02],
      [0.11, 0.05],
      [0.085, 0.06],
    ],
    gold,
    12,
  ),
  lathe(
    [
      [0.085, 0.46],
      [0.11, 0.47],
      [0.11, 0.5],
      [0.1, 0.52],
    ],
    gold,
    12,
  ),
  strand({ steps: 13, twist: 0.6, rise: 0.03, radius: 0.06, ball: 0.018, paints: [light, gold, light] }).move(
    0,
    0.08,
    0,
  ),
  ...[0, 120, 240].map((angle) => box(0.012, 0.42, 0.012, gold).move(0, 0.26, 0.095).turn(0, angle, 0)),
];

/**
 * The keys are the names under which a model is looked up, and each value still needs the name to
 * pack it with. Both chests share one shape and differ only in their paints.
 */
export const treasures: Readonly<Record<string, (name: string) => string>> = {
  gold_dna_01: treasure(vial, 0.6),
  gold_jinbidui_01: treasure(coins, 0.3),
  gold_mubaoxiang_01: treasure(chest(wood, iron, gold), 0.5),
  gold_yinsebaoxiang_01: treasure(chest(silver, gold, gold), 0.5),
};

/** Enough glow to be visible in the dark without losing its shading. */
const lit = { glow: 0.4 };

/** The DNA strand on the gene screens, as tall as a character. */
export const geneStrand = (name: string): string =>
  packPrefab({
    name,
    children: [
      {
        name: 'root',
        animator: {
          bones: still.data(),
          clips: [
            {
              name: 'idle',
              duration: 9,
              looping: true,
              tracks: [turning('item', 9)],
            },
          ],
        },
        children: [
          skinned(
            'strand',
            [
              {
                solid: strand({
                  steps: 34,
                  twist: 0.36,
                  rise: 0.082,
                  radius: 0.42,
                  ball: 0.062,
                  facets: 14,
                  paints: [paint(0x2fb4ee, lit), paint(0xf0589a, lit), paint(0x8fc4dc, lit)],
                }).move(0, 0.12, 0),
                bones: 'item',
              },
            ],
            { height: 0.1 },
          ),
        ],
      },
      cloud('motes', shineOf('dot'), {
        rate: 22,
        max: 40,
        shape: 'ring',
        extent: 0.7,
        speed: 0,
        gravity: -0.9,
        life: [1, 2],
        size: [0.04, 0.1],
        colors: fading(0xffffff, 0x6ce0ff),
      }),
    ],
  });

/**
 * Dial and glow swell and shrink once in eight seconds. Their first and last rows match and the
 * dial makes full turns, so the loop has no visible seam. The glow lies 0.2 further back than the
 * dial.
 */
export const geneLight = effect({
  seconds: 8,
  looping: true,
  flats: [
    flat('dial', shineOf('dial', 0x3aa8ff), {
      upright: true,
      turn: 360,
      life: [
        [0, 3.6, 0.12],
        [0.5, 3.8, 0.2],
        [1, 3.6, 0.12],
      ],
      rest: { pos: [0, 1.1, -1.2] },
    }),
    flat('glow', shineOf('dot', 0x1f6ad0), {
      upright: true,
      life: [
        [0, 5, 0.35],
        [0.5, 5.6, 0.5],
        [1, 5, 0.35],
      ],
      rest: { pos: [0, 1.1, -1.4] },
    }),
  ],
});
