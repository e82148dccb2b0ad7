/** Chests and the places that hold them, for the treasures and the appraise lottery. */
import { glowing, paint } from '#content/models/kit/Paints';
import { box, plate, Solid } from '#content/models/kit/Solid';
import { Canvas, cut, type Drawing, type Point, polygon } from './Canvas';
import { ink } from './colors';
import { randomOf } from './random';
import { solidPicture } from './solidPicture';

/**
 * Colours of a chest. The numbers go to the 3D materials; `glow` goes to the canvas and must be a
 * six-digit hex colour, because two alpha digits are appended to it. Without it there is no halo.
 */
export interface ChestLook {
  readonly body: number;
  readonly bands: number;
  readonly lock: number;
  readonly glow?: string;
}

export const chestLooks = {
  plain: { body: 0x8a5a34, bands: 0x7f93a8, lock: 0xffc861 },
  silver: { body: 0x5fa8dc, bands: 0xeaf4ff, lock: 0xb8fbff, glow: '#d8f3ff' },
  gold: { body: 0xc8402c, bands: 0xe8a428, lock: 0xfff6c8, glow: '#ffc93c' },
} satisfies Record<string, ChestLook>;

/**
 * Builds the chest one unit wide from five slices side by side, alternately metal band and wood,
 * adds the clasp in front, and renders it over the optional halo as a square picture of `side`.
 */
export function chest({ body, bands, lock, glow }: ChestLook, side: number): Drawing {
  const [wood, metal] = [paint(body), paint(bands, { metal: 0.7 })];
  const arch = (radius: number) =>
    Array.from({ length: 9 }, (_, i) => {
      const angle = (Math.PI * i) / 8;
      return [radius * Math.cos(angle), 0.8 * radius * Math.sin(angle)] as const;
    });
  // The picture sorts whole faces by depth, so the chest is cut into slices that do not overlap.
  const widths = [0.12, 0.26, 0.24, 0.26, 0.12];
  // The widths add up to 1, and x is the middle of each slice: for index 1 it is 0.12 + 0.13 - 0.5
  // = -0.25. Even slices are the bands and stand out by 0.03.
  const slices = widths.flatMap((width, index) => {
    const x = widths.slice(0, index).reduce((sum, each) => sum + each, width / 2 - 0.5);
    const [material, grown] = index % 2 === 0 ? [metal, 0.03] : [wood, 0];
    const lid = plate(arch(0.32 + grown), width, material, 0.008).turn(0, 90, 0);
    return [
      box(width, 0.1, 0.7, metal, 0.012).move(x, 0.05, 0),
      box(width, 0.3, 0.64 + 2 * grown, material, 0.008).move(x, 0.25, 0),
      box(width, 0.07, 0.7, metal, 0.012).move(x, 0.435, 0),
      lid.move(x, 0.485, 0),
    ];
  });
  const clasp = [
    box(0.2, 0.22, 0.04, paint(0x1a222e), 0.015).move(0, 0.42, 0.42),
    box(0.1, 0.12, 0.03, glowing(lock), 0.012).move(0, 0.42, 0.5),
  ];
  const canvas = new Canvas(side, side);
  if (glow)
    canvas.circle(side / 2, side / 2, side / 2, { fill: canvas.radial([glow, [0.6, `${glow}cc`], `${glow}00`]) });
  // 92% of the side with margins of 4% centres the chest; it is painted after the halo and so lies
  // in front.
  const picture = solidPicture(Solid.join(...slices, ...clasp), [side * 0.92, side * 0.92], -22);
  return canvas.place(picture, side * 0.04, side * 0.04).drawing;
}

/** A heap of coins whose foot is centred on a point. */
function coins(canvas: Canvas, [x, y]: Point, radius: number, seed: number): void {
  const random = randomOf(seed);
  const fill = canvas.linear(['#ffe9a0', '#f2b02e']);
  // Coins pile highest in the middle: at `across` 0 they reach up to half the radius, at 0.5 a
  // quarter, at either end nothing. A radius of 100 gives 160 coins.
  const heap = Array.from({ length: Math.round(radius * 1.6) }, (): Point => {
    const across = random(-1, 1);
    return [x + across * radius, y - random(0, 1) * (1 - Math.abs(across)) * radius * 0.5];
  });
  // Upper coins are painted first, so that lower, nearer ones overlap them.
  for (const [left, top] of heap.sort((a, b) => a[1] - b[1])) {
    canvas.ellipse(left, top + 2.5, 9, 4.5, { fill: '#7a4408' });
    canvas.ellipse(left, top, 9, 4.5, { fill, stroke: '#a8640e', strokeWidth: 0.8 });
  }
}

/** A cave with a hoard, lit from its far end. `floor` is where its ground begins. */
export function cave(height: number, floor: number): Drawing {
  const width = 680;
  const canvas = new Canvas(width, height);
  const random = randomOf(23);
  const shape = cut(1, 1, width - 2, height - 2, 18);
  canvas.group({ clip: canvas.clip(shape) }, () => {
    canvas.rect(0, 0, width, height, { fill: canvas.radial(['#e2a050', '#6b4030', '#241a26'], [0.5, 0.55], 0.6) });
    // Walls go from far to near, each darker and with a larger opening, so the farther ones stay
    // visible through it. The half width grows from 170 to 356, past the picture's own 340.
    for (const [depth, fill] of ['#5a382e', '#3d2829', '#271c24', '#15111a'].entries()) {
      const [across, up] = [170 + depth * 62, floor * (0.56 + depth * 0.13)];
      const mouth = Array.from({ length: 31 }, (_, i): Point => {
        const angle = (Math.PI * i) / 30;
        // Odd points from 7 to 23 dip 6 to 20% towards the floor as hanging rock; the others only
        // roughen the edge.
        const hanging = i % 2 && i > 5 && i < 25 ? random(0.06, 0.2) : random(0, 0.05);
        return [
          width / 2 + across * Math.cos(angle) * (1 + random(-0.05, 0.05)),
          floor - up * Math.sin(angle) * (1 - hanging),
        ];
      });
      // Goes around the outside from left to right, then back along the mouth from right to left,
      // which leaves the opening free; a reversed mouth would make the outline cross itself.
      const wall = polygon([[-9, floor], [-9, -9], [width + 9, -9], [width + 9, floor], ...mouth]);
      canvas.path(wall, {
        fill,
        stroke: '#e2a05044',
        strokeWidth: 2,
        filter: canvas.shadow(0, 0, 10, '#000000', 0.55),
      });
    }
    canvas.rect(0, floor - 2, width, height, { fill: canvas.between([0, floor], [0, height], ['#4a3029', '#15111a']) });
    canvas.ellipse(width / 2, (floor + height) / 2, 300, (height - floor) / 2, {
      fill: canvas.radial(['#ffb94366', '#ffb94300']),
    });
    canvas.place(chest(chestLooks.gold, 130), 26, floor - 96).place(chest(chestLooks.plain, 110), 548, floor - 78);
    // Painted after the chests, so the coins bury their feet. Seeds of their own keep the heaps
    // independent of the cave's sequence.
    coins(canvas, [110, floor + 40], 100, 3);
    coins(canvas, [580, floor + 36], 90, 5);
    for (let i = 0; i < 40; i++) {
      canvas.circle(random(60, 620), random(30, floor), random(0.8, 2.2), {
        fill: '#ffe2a0',
        opacity: random(0.2, 0.8),
      });
    }
  });
  // Stroked outside the clipped group, which would cut off the outer half of the line.
  return canvas.path(shape, { stroke: canvas.linear(['#ffffff77', '#b87a3a', '#1a2432']), strokeWidth: 2 }).drawing;
}

/** The appraiser's showroom: velvet curtains under a spotlight. */
export function showroom(): Drawing {
  const [width, height] = [704, 1066];
  const canvas = new Canvas(width, height);
  canvas.group({ clip: canvas.clip(cut(0, 0, width, height, 18)) }, () => {
    const fold = canvas.linear(['#1a1030', '#3a2260', '#261644', '#140c26'], 0);
    // Folds are 65 wide at a step of 64; the overlap of 1 hides hairline gaps.
    for (let x = 0; x < width; x += 64) canvas.rect(x, 0, 65, height, { fill: fold });
    const beam = polygon([
      [250, 0],
      [454, 0],
      [740, height],
      [-36, height],
    ]);
    canvas.path(beam, { fill: canvas.linear(['#ffe2a055', '#ffe2a000']), filter: canvas.blur(18) });
    canvas.rect(0, 0, width, height, { fill: canvas.linear([`${ink}00`, [0.75, `${ink}33`], `${ink}ee`]) });
    // Eight drapes centred on the top edge, so only their lower halves show; with a radius of 52
    // at a step of 88 they overlap.
    for (let x = 44; x < width; x += 88) {
      canvas.ellipse(x, 0, 52, 34, { fill: canvas.linear(['#2a1448', '#5c2f8e']), stroke: '#e8b04a', strokeWidth: 3 });
    }
  });
  return canvas.drawing;
}

export function shelf(): Drawing {
  const canvas = new Canvas(700, 64);
  canvas.rect(14, 40, 672, 14, { fill: '#000000', opacity: 0.6, filter: canvas.blur('0 3') });
  canvas.path(
    polygon([
      [26, 0],
      [674, 0],
      [700, 28],
      [0, 28],
    ]),
    { fill: canvas.linear(['#3a2030', '#8a4438']) },
  );
  canvas.rect(0, 28, 700, 14, { fill: canvas.linear(['#ffe9a8', '#d8962e', '#6a3c0c']) });
  return canvas.drawing;
}

/** An old map of an island, with the trail to its treasure. */
export function treasureMap(width: number, height: number): Drawing {
  // Only sea and coast follow the given size. Mountains, trees, trail and compass have fixed
  // coordinates that reach x 599 and y 395, so a smaller picture cuts them off.
  const canvas = new Canvas(width, height);
  const random = randomOf(11);
  const brown = '#5c3a18';
  canvas.rect(0, 0, width, height, { fill: canvas.radial(['#7fb2b0', '#4a7f8c'], [0.5, 0.5], 0.7) });
  const coast = Array.from({ length: 56 }, (_, i): Point => {
    const angle = (2 * Math.PI * i) / 56;
    // Whole multiples of the angle make the waves meet where the outline closes.
    const reach = 0.86 + 0.08 * Math.sin(3 * angle + 1) + 0.05 * Math.sin(7 * angle) + random(-0.025, 0.025);
    return [(width / 2) * (1 + reach * Math.cos(angle)), (height / 2) * (1 + reach * Math.sin(angle))];
  });
  // The wide line straddles the coast and the island then covers its inner half, leaving a rim of
  // surf 11 wide.
  canvas.path(polygon(coast), { stroke: '#d8eee266', strokeWidth: 22 });
  canvas.path(polygon(coast), { fill: canvas.radial(['#f2dca6', '#cfa862']), stroke: brown, strokeWidth: 3 });
  for (let i = 0; i < 14; i++) {
    const [x, y] = [random(210, 400), 95 + i * 5];
    canvas.path(
      polygon([
        [x - 26, y + 20],
        [x, y - 22],
        [x + 26, y + 20],
      ]),
      { fill: '#c49a5c', stroke: brown, strokeWidth: 2 },
    );
    canvas.path(
      polygon([
        [x + 4, y + 20],
        [x, y - 22],
        [x + 26, y + 20],
      ]),
      { fill: '#8a6232' },
    );
  }
  for (let i = 0; i < 34; i++) {
    // Odd steps plant the left wood, even ones the right; y grows with i, so nearer trees overlap
    // farther ones.
    const [x, y] = [i % 2 ? random(100, 190) : random(330, 460), i % 2 ? 130 + i * 2.4 : 270 + i * 1.6];
    canvas.path(
      polygon([
        [x - 9, y + 9],
        [x, y - 13],
        [x + 9, y + 9],
      ]),
      { fill: '#6f8a44', stroke: '#3c5224', strokeWidth: 1.5 },
    );
  }
  for (let step = 0; step < 30; step++) {
    // The last dot lands near (446, 162), just short of the cross centred on (462, 154).
    canvas.circle(110 + step * 11.6, 290 - step * 4.2 + 26 * Math.sin(step / 3), 3.6, { fill: '#a8261c' });
  }
  canvas.path('M444 136l36 36m0-36l-36 36', { stroke: '#c4201a', strokeWidth: 10 });
  canvas.circle(561, 357, 24, { stroke: '#f6e8c0', strokeWidth: 2 });
  const rose = 'M561 319l7 31l31 7l-31 7l-7 31l-7-31l-31-7l31-7Z';
  return canvas.path(rose, { fill: '#f6e8c0', stroke: brown, strokeWidth: 1.5 }).drawing;
}
