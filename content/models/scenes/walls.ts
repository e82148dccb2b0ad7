/*
 * Turns trim-sheet modules into flat faces and builds signs and whole houses from them. `tile` is
 * the base for the rest: its `right` and `up` vectors decide both how the picture lies and which
 * way the face looks. `house` covers two fronts with tiles bay by bay, closes the other sides and
 * the roof with single faces, then adds ledges, posts, balconies and coolers. One random source
 * from the seed runs through all of this, so an extra or moved draw changes everything chosen
 * after it.
 */
import { Vector3 } from 'three';
import { chance } from '../kit/chance';
import { glowing, type Paint, paint } from '../kit/Paints';
import { box, type Face, Solid } from '../kit/Solid';
import { type Module, placeOf } from '../textures/trim';

const white = paint(0xffffff);
export const shine = glowing(0xffffff);

/** A flat piece of a wall or floor that shows a part of the trim sheet. */
export function tile(
  corner: Vector3,
  right: Vector3,
  up: Vector3,
  module: Module,
  color: Paint = white,
  lift = 0,
): Face {
  const [left, bottom, far, top] = placeOf(module);
  // Corners and `uv` go round in the same order and must stay paired. The face looks along `right`
  // × `up`: +x and +y give +z. The first corner is the caller's own vector, not a copy, so don't
  // change it afterwards.
  return {
    corners: [corner, corner.clone().add(right), corner.clone().add(right).add(up), corner.clone().add(up)],
    paint: color,
    lift,
    uv: [
      [left, bottom],
      [far, bottom],
      [far, top],
      [left, top],
    ],
  };
}

/** A sign or screen centred on (x, y, z). `yaw` is measured from +z. */
export function board(
  x: number,
  y: number,
  z: number,
  yaw: number,
  width: number,
  height: number,
  module: Module,
  color: Paint = shine,
  depth = 0.14,
): Solid[] {
  // The 0.012 holds the picture just in front of the frame, whose surface lies at depth / 2; in
  // the same plane the two would flicker.
  const face = tile(
    new Vector3(-width / 2, -height / 2, depth / 2 + 0.012),
    new Vector3(width, 0, 0),
    new Vector3(0, height, 0),
    module,
    color,
  );
  // Starts at the other edge and runs towards −x, so the face looks backwards and its picture
  // isn't mirrored when seen from behind.
  const back = tile(
    new Vector3(width / 2, -height / 2, -depth / 2 - 0.012),
    new Vector3(-width, 0, 0),
    new Vector3(0, height, 0),
    module,
    color,
  );
  const frame = box(width + 0.1, height + 0.1, depth, paint(0x2c333d));
  // Turning comes before moving, so the board spins about its own centre and not about the scene's
  // origin.
  return [new Solid([face, back], 1), frame].map((solid) => solid.turn(0, yaw, 0).move(x, y, z));
}

interface Bays {
  readonly ground: readonly Module[];
  readonly walls: readonly Module[];
  readonly tint: Paint;
}

/**
 * `ground` is a fixed sequence that repeats along the street, while `walls` is drawn from at
 * random, so a repeated name there is a weight: `glass` fills three of five places for `office`,
 * or 60 percent.
 */
export const styles = {
  office: {
    ground: ['shopCool', 'glassLit', 'door', 'glassLit'],
    walls: ['glass', 'glass', 'glass', 'glassDim', 'glassLit'],
    tint: paint(0xffffff),
  },
  homes: {
    ground: ['shopWarm', 'shutter', 'door', 'shopWarm'],
    walls: ['window', 'window', 'windowDim', 'windowLit', 'wall'],
    tint: paint(0xffffff),
  },
  brick: {
    ground: ['shopWarm', 'door', 'shopCool', 'shutter'],
    walls: ['window', 'windowDim', 'windowLit', 'window'],
    tint: paint(0xe8b090),
  },
  teal: {
    ground: ['shopCool', 'door', 'shutter', 'shopWarm'],
    walls: ['window', 'window', 'windowLit', 'windowDim'],
    tint: paint(0xa5d2cf),
  },
  works: {
    ground: ['shutter', 'door', 'shutter', 'vent'],
    walls: ['steel', 'vent', 'steel', 'glassDim'],
    tint: paint(0xf0f0f4),
  },
} as const satisfies Record<string, Bays>;

/**
 * `x` and `z` give the centre of the footprint, not a corner.
 */
export interface House {
  readonly x: number;
  readonly z: number;
  readonly width: number;
  readonly depth: number;
  readonly floors: number;
  readonly style: keyof typeof styles;
  /**
   * Use a whole number from 0 up, since it also serves as an index into the ground modules.
   */
  readonly seed: number;
  /** Far houses are drawn with large bays and without ornaments. */
  readonly far?: boolean;
  readonly base?: number;
}

const stone = paint(0xb9b2a4);
const steel = paint(0x717d8c);
const dark = paint(0x3a424e);
const lamp = glowing(0xffd48c);
const FLOOR = 3.1;

/** A house whose fronts face −x and −z, towards the camera. */
export function house({ x, z, width, depth, floors, style, seed, far = false, base = 0 }: House): Solid[] {
  const random = chance(seed);
  const { ground, walls, tint } = styles[style];
  // Storeys of far houses are 4.96 high, so the same `floors` makes a far house 1.6 times as tall.
  const floor = far ? FLOOR * 1.6 : FLOOR;
  const high = floors * floor;
  const solids: Solid[] = [];
  const wall = (corner: Vector3, right: Vector3, length: number): void => {
    // Rounds to whole bays and stretches them to fill the length: 10 units make 3 bays of 3.33.
    // The minimum of 1 prevents a division by zero on very short walls.
    const bays = Math.max(1, Math.round(length / (far ? 4.6 : 2.9)));
    const each = right.clone().multiplyScalar(length / bays);
    const faces: Face[] = [];
    for (let level = 0; level < floors; level++) {
      for (let bay = 0; bay < bays; bay++) {
        const from = corner.clone().addScaledVector(each, bay);
        from.y = base + level * floor;
        const list: readonly Module[] = level === 0 && !far ? ground : walls;
        // Ground modules follow in order from a start set by the seed and take no random draw:
        // seed 5 begins a list of four at index 1.
        const module =
          level === 0 && !far ? list[(bay + seed) % list.length]! : list[Math.floor(random() * list.length)]!;
        faces.push(tile(from, each, new Vector3(0, floor, 0), module, tint));
      }
    }
    solids.push(new Solid(faces, 10));
  };
  const [left, back] = [x - width / 2, z - depth / 2];
  // Runs from high x to low x so that the tiles look towards −z; the other direction would turn
  // them inwards.
  wall(new Vector3(x + width / 2, 0, back), new Vector3(-1, 0, 0), width);
  wall(new Vector3(left, 0, back), new Vector3(0, 0, 1), depth);
  const plainSide = (corner: Vector3, right: Vector3): Face =>
    tile(corner.setY(base), right, new Vector3(0, high, 0), 'steel', tint);
  solids.push(
    new Solid(
      [
        plainSide(new Vector3(left, 0, z + depth / 2), new Vector3(width, 0, 0)),
        plainSide(new Vector3(x + width / 2, 0, z + depth / 2), new Vector3(0, 0, -depth)),
        tile(
          new Vector3(left, base + high, z + depth / 2),
          new Vector3(width, 0, 0),
          new Vector3(0, 0, -depth),
          'roof',
        ),
      ],
      10,
    ),
  );
  // `out` is shared by both sides, so 0.36 overhangs by 0.18 on each.
  const ledge = (y: number, out: number, thick: number, color: Paint): Solid =>
    box(width + out, thick, depth + out, color, 0.05).move(x, base + y, z);
  solids.push(ledge(high + 0.18, 0.36, 0.42, style === 'office' || style === 'works' ? steel : stone));
  if (far) {
    solids.push(
      box(width * 0.5, 3, depth * 0.5, steel, 0.1).move(x, base + high + 1.6, z),
      box(0.3, 7, 0.3, steel).move(x + width * 0.2, base + high + 4, z),
    );
    return solids;
  }
  solids.push(
    ledge(floor + 0.06, 0.3, 0.22, stone),
    box(width + 0.34, 0.07, depth + 0.34, lamp).move(x, floor - 0.1, z),
  );
  const airy = style === 'homes' || style === 'teal';
  // Posts between the bays give the walls depth.
  const bays = Math.max(1, Math.round(width / 2.9));
  // Same rounding as in `wall` for near houses, so the posts cover the seams between tiles. Change
  // the 2.9 in all three places.
  const bays2 = Math.max(1, Math.round(depth / 2.9));
  const post = (px: number, pz: number): Solid =>
    box(0.26, high, 0.26, style === 'office' ? dark : stone, 0.05).move(px, base + high / 2, pz);
  for (let bay = 0; bay <= bays; bay++) solids.push(post(left + (width * bay) / bays, back - 0.02));
  // Starts at 1 because the loop above has already set the post at the shared corner.
  for (let bay = 1; bay <= bays2; bay++) solids.push(post(left - 0.02, back + (depth * bay) / bays2));
  // Balconies and coolers begin above the ground floor. An airy bay that gets no balcony still has
  // a 22 percent chance of a cooler, about 13 percent overall; `office` gets neither.
  for (let level = 1; level < floors; level++) {
    for (let bay = 0; bay < bays; bay++) {
      const middle = left + (width * (bay + 0.5)) / bays;
      if (airy && random() < 0.4) solids.push(...balcony(middle, base + level * floor, back, width / bays, 0, random));
      else if (style !== 'office' && random() < 0.22)
        solids.push(cooler(middle, base + level * floor + 0.5, back - 0.3, 0));
    }
    for (let bay = 0; bay < bays2; bay++) {
      const middle = back + (depth * (bay + 0.5)) / bays2;
      if (airy && random() < 0.4)
        solids.push(...balcony(left, base + level * floor, middle, depth / bays2, 90, random));
      else if (style !== 'office' && random() < 0.22)
        solids.push(cooler(left - 0.3, base + level * floor + 0.5, middle, 90));
    }
  }
  // Roof fixtures.
  solids.push(
    box(1.6, 1.1, 1.2, steel, 0.06).move(x - width * 0.2, base + high + 0.9, z),
    box(1.1, 1.6, 1.1, stone, 0.06).move(x + width * 0.22, base + high + 1.1, z + depth * 0.1),
  );
  solids.push(
    box(0.07, 3.4, 0.07, dark).move(x + width * 0.3, base + high + 2, back + 0.6),
    box(0.5, 0.05, 0.05, dark).move(x + width * 0.3, base + high + 3.2, back + 0.6),
  );
  return solids;
}

/**
 * Modelled with its grille towards −z; a yaw of 90 turns that to −x for the side front.
 */
const cooler = (x: number, y: number, z: number, yaw: number): Solid =>
  Solid.join(box(0.9, 0.62, 0.42, paint(0xcfd4d8), 0.04), box(0.46, 0.46, 0.06, paint(0x5b6570)).move(-0.14, 0, -0.21))
    .turn(0, yaw, 0)
    .move(x, y, z);

/**
 * Modelled reaching out from the wall towards −z, with the slab going 0.025 into the wall so no
 * gap shows. It takes two random draws without plants and three with them.
 */
function balcony(x: number, y: number, z: number, width: number, yaw: number, random: () => number): Solid[] {
  const wide = width - 0.5;
  const plants =
    random() < 0.6
      ? [box(wide * 0.7, 0.34, 0.3, paint(random() < 0.5 ? 0x6f9c4e : 0x86ad55), 0.1).move(0, 0.86, -0.78)]
      : [];
  return [
    box(wide, 0.14, 0.95, stone, 0.04).move(0, 0, -0.45),
    box(wide, 0.62, 0.06, random() < 0.5 ? paint(0x6d93a8) : steel).move(0, 0.42, -0.9),
    box(wide + 0.06, 0.07, 0.12, dark).move(0, 0.77, -0.9),
    ...plants,
  ].map((solid) => solid.turn(0, yaw, 0).move(x, y, z));
}
