/*
 * Builds the arena scene: a round floor, an arc of stands with a crowd, the fittings around the
 * edge, lamps and cones of light. Nearly everything is placed by an angle and a radius around
 * `arenaMiddle` through `at`. `arena` puts solids and lamps into one `Scenery`, settles it, and
 * then packs it together with the floor faces and the light cones, which do not pass through the
 * scenery.
 */
import { Vector3 } from 'three';
import { arenaMiddle, arenaRadius } from '#content/maps/arena';
import type { NodeSource } from '#src/engine/d3/format/index';
import { chance } from '../kit/chance';
import { beam, shining } from '../kit/light';
import { glowing, type Paint, paint } from '../kit/Paints';
import { type Daylight, Scenery } from '../kit/Scenery';
import { ball, box, type Face, lathe, type Solid } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import type { Module } from '../textures/trim';
import { place } from './place';
import { flag } from './street';
import { board, tile } from './walls';

const { x: midX, z: midZ } = arenaMiddle;

/** Spotlights from above, and the crowd's own glimmer. */
const evening: Daylight = {
  sun: new Vector3(-0.35, 0.86, -0.36).normalize().toArray(),
  sunColor: [0.62, 0.6, 0.62],
  skyColor: [0.46, 0.5, 0.68],
  groundColor: [0.42, 0.36, 0.46],
};

const dark = paint(0x39424f);
const steel = paint(0x7f8c9c);
const amber = glowing(0xffb236);
const blue = glowing(0x58c8ff);
const red = glowing(0xff5a46);

/**
 * Angles are in radians, with 0 towards +z and a quarter turn towards +x, so `at(0, 3)` lies 3
 * beyond the middle in z. Callers convert the same angle to degrees for `turn`.
 */
const at = (angle: number, radius: number, y = 0): Vector3 =>
  new Vector3(midX + Math.sin(angle) * radius, y, midZ + Math.cos(angle) * radius);

/** Rings of steel plates, half of them in each side's colour. */
function floor(): Face[] {
  const faces: Face[] = [];
  const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), 'plates');
  const rings: readonly (readonly [from: number, to: number, module: Module, color: number])[] = [
    [0.02, 3, 'street', 0xe8d9b8],
    [3, 3.5, 'hazard', 0xffffff],
    [3.5, 6, 'plates', 0xffffff],
    [6, 8.5, 'plates', 0xe4e8f0],
    [8.5, 9, 'street', 0xf0c880],
    [9, 11.5, 'plates', 0xffffff],
    [11.5, 14, 'plates', 0xe4e8f0],
    [14, 16.4, 'street', 0xffffff],
    [16.4, arenaRadius + 0.2, 'hazard', 0xffffff],
  ];
  for (const [from, to, module, color] of rings) {
    // Aims at sectors about 2.2 long on the ring's middle line, in a multiple of four and never
    // fewer than 12. The ring from 6 to 8.5 is 45.6 around, which gives 20.7 and then 20 sectors;
    // the innermost ring would get 4 and is raised to 12.
    const sectors = Math.max(12, Math.round(((from + to) * Math.PI) / 2.2 / 4) * 4);
    // Every sector of a ring shows the same picture, whatever its size. Inside this loop the name
    // hides the imported `place`.
    const place = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), module).uv ?? uv!;
    for (let sector = 0; sector < sectors; sector++) {
      const [one, two] = [(sector / sectors) * Math.PI * 2, ((sector + 1) / sectors) * Math.PI * 2];
      // This corner order makes the face look up; the reverse would turn it to the ground.
      faces.push({
        corners: [at(one, from, 0.02), at(one, to, 0.02), at(two, to, 0.02), at(two, from, 0.02)],
        paint: paint(color),
        lift: 0,
        uv: place,
      });
    }
  }
  const ground = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), 'plain').uv!;
  // Shows in the gaps where rings of different corners meet.
  const under = Array.from({ length: 48 }, (_, sector) => at((sector / 48) * Math.PI * 2, arenaRadius, 0.012));
  // Lies 0.008 below the rings, so the two never fight for the same depth. All corners share one
  // texture point, which leaves a single flat colour.
  faces.push({ corners: under, paint: paint(0x6c7480), lift: 0, uv: under.map(() => ground[0]!) });
  // Matches the `area` passed to `packStage` in `arena`; change both together.
  const [left, near, size] = [midX - 34, midZ - 34, 68];
  faces.push({
    corners: [
      new Vector3(left, -0.3, near),
      new Vector3(left, -0.3, near + size),
      new Vector3(left + size, -0.3, near + size),
      new Vector3(left + size, -0.3, near),
    ],
    paint: paint(0x2a303c),
    lift: 0,
    uv: ground.map(() => ground[0]!),
  });
  return faces;
}

const shirts = [0xd9523c, 0x2f8fa8, 0xe4a12c, 0x5c9a58, 0xe8e2d4, 0x8a5fb8].map((color) => paint(color));
const skins = [0xf0c4a0, 0xd79f74, 0xa86e4a].map((color) => paint(color));

/** Seats that rise away from the floor, only where the camera looks. */
function stands(): Solid[] {
  // One generator serves all the draws, so an added or moved call changes every spectator after
  // it.
  const random = chance(12);
  const solids: Solid[] = [];
  const sectors = 22;
  for (let sector = 0; sector < sectors; sector++) {
    // The arc runs from −0.62 to about 2 in steps of 0.125. Its middle points towards +x and +z,
    // opposite the camera.
    const angle = -0.62 + (sector / sectors) * 2.75;
    const turn = (angle * 180) / Math.PI;
    for (let row = 0; row < 5; row++) {
      const radius = arenaRadius + 3.2 + row * 1.5;
      // The arc length of one sector, an eighth of the radius. The outer edge of a row lies 0.75
      // further out and needs 0.09 more, which the extra 0.12 covers without gaps.
      const wide = (radius * 2.75) / sectors + 0.12;
      const place = at(angle, radius);
      solids.push(
        box(wide, 1 + row * 0.95, 1.5, row % 2 ? dark : paint(0x4a5564))
          .turn(0, turn, 0)
          .move(place.x, (1 + row * 0.95) / 2, place.z),
      );
      for (let seat = 0; seat < 2; seat++) {
        if (random() < 0.18) continue;
        const side = (seat - 0.5) * wide * 0.5 + (random() - 0.5) * 0.3;
        const high = 1 + row * 0.95;
        const arms = random() < 0.35;
        // The 6 here and the 3 for skins are the lengths of the lists above. A longer list needs a
        // larger factor, or its new colours are never picked.
        const shirt: Paint = shirts[Math.floor(random() * 6)]!;
        const person = [
          box(0.46, 0.62, 0.3, shirt).move(0, 0.36, 0),
          ball(0.17, skins[Math.floor(random() * 3)]!, 6).move(0, 0.86, 0),
          ...(arms
            ? [-1, 1].map((x) =>
                box(0.11, 0.5, 0.11, shirt)
                  .turn(0, 0, x * -16)
                  .move(x * 0.3, 0.86, 0),
              )
            : []),
        ];
        // The order matters: the person is first seated in the row's own axes, then turned with
        // the row, and only then carried out to its place.
        solids.push(...person.map((solid) => solid.move(side, high, 0.1).turn(0, turn, 0).move(place.x, 0, place.z)));
      }
    }
  }
  return solids;
}

function furniture(): Solid[] {
  const solids: Solid[] = [];
  // Four profile points make three bands, one for each paint in the list.
  const edge = lathe(
    [
      [arenaRadius + 0.1, -0.3],
      [arenaRadius + 0.1, 0.1],
      [arenaRadius + 0.5, 0.16],
      [arenaRadius + 0.7, -0.3],
    ],
    [steel, steel, dark],
    48,
    { caps: 'none', crease: 30 },
  );
  solids.push(edge.move(midX, 0, midZ));
  // A glowing strip just above the sloping lip: at 0.3 beyond the radius the lip is 0.13 high and
  // the strip 0.14. Reversing the corners flips the side its faces show.
  solids.push(
    lathe(
      [
        [arenaRadius + 0.14, 0.11],
        [arenaRadius + 0.3, 0.14],
      ],
      blue,
      48,
      { caps: 'none' },
    )
      .with((face) => ({ ...face, corners: face.corners.toReversed() }))
      .move(midX, 0, midZ),
  );
  // Dividing by 11 puts the first and last of the 12 posts exactly on the ends of the arc, −0.7
  // and 2.25.
  for (let post = 0; post < 12; post++) {
    const angle = -0.7 + (post / 11) * 2.95;
    const { x, z } = at(angle, arenaRadius + 1.5);
    const turn = (angle * 180) / Math.PI;
    solids.push(
      ...[
        box(0.7, 1.5, 0.5, dark, 0.08).move(0, 0.75, 0),
        box(0.5, 0.9, 0.08, post % 2 ? red : blue, 0.02).move(0, 0.85, -0.26),
        box(0.8, 0.14, 0.6, steel, 0.04).move(0, 1.54, 0),
      ].map((solid) => solid.turn(0, turn, 0).move(x, 0, z)),
    );
  }
  for (const [angle, seed] of [
    [-0.35, 1],
    [0.35, 2],
    [1.2, 1],
    [1.95, 2],
  ] as const) {
    const { x, z } = at(angle, arenaRadius + 2.3);
    solids.push(...place(flag(seed === 1 ? 0xb93a34 : 0x2b6f96), x, z, (angle * 180) / Math.PI, 1.3));
  }
  const screens: readonly (readonly [number, Module])[] = [
    [0.2, 'signFist'],
    [0.79, 'signStar'],
    [1.38, 'signHawk'],
  ];
  // The boards stand behind the last row, whose back is at 9.95 beyond the arena's radius.
  for (const [angle, module] of screens) {
    const { x, z } = at(angle, arenaRadius + 11.5);
    solids.push(
      ...board(
        x,
        8.4,
        z,
        (angle * 180) / Math.PI + 180,
        module === 'signStar' ? 3 : 7,
        module === 'signStar' ? 6 : 3.4,
        module,
      ),
    );
    solids.push(box(0.5, 9, 0.5, dark).move(x, 4.4, z + 0.3));
  }
  // Covers the small hole that the innermost ring leaves at the centre.
  solids.push(box(0.4, 0.06, 0.4, amber).move(midX, 0.03, midZ));
  return solids;
}

/** Cones of light from the masts. */
const spotlights = (): NodeSource[] =>
  [-0.5, 0.3, 1.3, 2.1].map((angle, index) => {
    // The cone hangs down its own y axis and fades to nothing at 16. Tilted by 52 degrees it drops
    // about 9.9 from its height of 11, so its axis ends just above the floor.
    const { x, z } = at(angle, arenaRadius + 3);
    return {
      name: `spot${index}`,
      pos: [x, 11, z],
      rot: [52, (angle * 180) / Math.PI + 180, 0],
      geometry: beam(
        [
          [0.35, 0, 0.16],
          [1.6, -7, 0.07],
          [3, -16, 0],
        ],
        index % 2 ? 0xffd9a0 : 0xa8dcff,
        16,
      ),
      material: shining(),
    };
  });

export function arena(): SceneFiles {
  const scenery = new Scenery(evening);
  scenery.add(...stands(), ...furniture());
  // Uses the same angles and the same alternation of blue and red as the posts in `furniture`, but
  // 0.6 nearer to the middle, so each lamp lights the floor before its panel.
  for (let lamp = 0; lamp < 12; lamp++) {
    const { x, z } = at(-0.7 + (lamp / 11) * 2.95, arenaRadius + 0.9);
    scenery.lamps.push({ at: [x, 1.2, z], color: lamp % 2 ? 0xff6a50 : 0x58c0ff, reach: 5.5, strength: 0.7 });
  }
  scenery.settle();
  return packStage({
    name: 'arena',
    scenery,
    floor: floor(),
    area: { x: midX - 34, z: midZ - 34, size: 68 },
    ground: [
      [midX - 34, midZ - 34],
      [midX + 34, midZ + 34],
    ],
    camera: { pos: [midX - 12.9, 14.3, midZ - 11.6], rot: [-36, 228, 0], fieldOfView: 40 },
    fog: { start: 40, range: 90, color: [0.2, 0.22, 0.34] },
    sky: { horizon: 0x4a4a72, middle: 0x2a3058, zenith: 0x141a38, glow: 0xc87a6a, at: [midX, -8, midZ] },
    more: spotlights(),
  });
}
