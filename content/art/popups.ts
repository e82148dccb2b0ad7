/*
 * Draws the pictures of the popups as layered vector shapes, mostly stacks of one outline at
 * growing insets, where each later shape covers the middle of the one below and leaves a border.
 * Text goes through `write`, which lays out glyphs with `lettering` and paints them onto the
 * caller's canvas. The two tables at the end call the drawing functions while the module loads, so
 * constants that those calls read, such as `goldFace` and `skillLook`, must be initialised above
 * them. Functions that need a caller's size, colours or words are exported as well.
 */
import { Canvas, cut, type Drawing, type Point, polygon, type Stop } from './Canvas';
import { band as headBand, type Quality } from './cells';
import { gilt, gleam, ink } from './colors';
import { emblem, icon } from './icons';
import { lettering } from './lettering';

/**
 * Only `text` and `size` are required. `write` fills in the gold face, a dark brown edge, no extra
 * spacing and an outline of 130.
 */
interface Words {
  text: string;
  size: number;
  face?: readonly Stop[];
  /** Outline colour. `line` is its width in thousandths of the font size. */
  edge?: string;
  line?: number;
  spacing?: number;
}

/**
 * Face colours run from the top of the letters down. A pair carries its position, so 0.35 lies 35%
 * of the way down.
 */
export const goldFace: readonly Stop[] = ['#fffde8', [0.35, '#ffe27a'], [0.62, '#ffb02e'], '#d9690c'];
export const redFace: readonly Stop[] = ['#ffe9dc', [0.4, '#ff9a7a'], [0.65, '#e8412f'], '#8c1316'];

/** Draws outlined, shadowed text centred on `x`, with its baseline at `y`. */
export function write(canvas: Canvas, y: number, words: Words, x = canvas.width / 2): void {
  const { text, size, face = goldFace, edge = '#3a1c02', spacing = 0, line = 130 } = words;
  // The first layout starts at 0 and only measures the width; the second places the glyphs half
  // that width left of `x`. Text 60 wide centred on 45 therefore starts at 15. Both calls need the
  // same size and spacing, or the text ends up off centre.
  const { width } = lettering(text, size, 0, y, spacing);
  const { letters } = lettering(text, size, x - width / 2, y, spacing);
  // The gradient is given in the glyphs' own units, with the baseline at 0 and negative values
  // above it, so the same numbers work for any font size.
  const fill = canvas.between([0, -860], [0, 90], face);
  // Each pass finishes the whole text before the next begins. In a single loop, the wide outline
  // of one letter would cover part of the face of the letter before it.
  for (const { path, transform } of letters) {
    const shade = { fill: '#000000', stroke: '#000000', strokeWidth: line, opacity: 0.5 };
    // The shift stands in front of the glyph's transform, so it applies after the scaling and
    // counts in picture units: size 64 moves the shadow down by 3.2.
    canvas.path(path, { ...shade, transform: `translate(0 ${(size * 0.05).toFixed(1)}) ${transform}` });
  }
  for (const { path, transform } of letters) {
    canvas.path(path, { fill: edge, stroke: edge, strokeWidth: line, transform });
  }
  for (const { path, transform } of letters) canvas.path(path, { fill, transform });
}

/** Rotating rays behind a reward. */
function rays(): Drawing {
  const size = 640;
  const middle = size / 2;
  const canvas = new Canvas(size, size);
  const at = (angle: number, radius: number): Point => [
    middle + Math.cos(angle) * radius,
    middle + Math.sin(angle) * radius,
  ];
  const beam = (angle: number, spread: number, length: number, color: string): void => {
    // The colour runs along the beam's centre line, clear at both ends and strongest at 22% of the
    // length, so the tip fades out instead of ending in a hard edge.
    const fill = canvas.between(at(angle, 0), at(angle, length), [`${color}00`, [0.22, `${color}cc`], `${color}00`]);
    const shape = polygon([at(angle, 6), at(angle - spread, length), at(angle + spread, length)]);
    canvas.path(shape, { fill, filter: canvas.blur(2) });
  };
  canvas.circle(middle, middle, middle, {
    fill: canvas.radial(['#ffd27acc', [0.3, `${gleam}77`], [0.65, '#ff9a1c1c'], '#ff9a1c00']),
  });
  // Sixteen beams stand 22.5 degrees apart, alternating long and short. An even one reaches 320,
  // the picture's edge, while an odd one is narrower and ends at 249.6. A thinner, paler beam lies
  // on top of each, turned slightly.
  for (let i = 0; i < 16; i++) {
    const angle = (i / 16) * Math.PI * 2;
    const length = middle * (i % 2 ? 0.78 : 1);
    beam(angle, i % 2 ? 0.06 : 0.1, length, gleam);
    beam(angle + 0.02, 0.03, length * 0.94, '#fff3cf');
  }
  return canvas.drawing;
}

/** The winged heading of a reward popup. */
export function gainBanner(words: string): Drawing {
  const [width, height] = [640, 170];
  const middle = width / 2;
  const canvas = new Canvas(width, height);
  const metal = canvas.linear(['#fff6cf', '#ffcf5e', '#c97612']);
  // The factor -1 or 1 mirrors a feather around the middle. Feathers go from the longest at the
  // top to the shortest at the bottom. At the root each is 20 high but the step is 17, so a
  // feather overlaps the one above by 3 and no gap opens.
  for (const side of [-1, 1]) {
    for (const [i, length] of [306, 268, 232, 200].entries()) {
      const y = 52 + i * 17;
      const feather: Point[] = [
        [middle + side * 110, y],
        [middle + side * length, y - 26 + i * 5],
        [middle + side * (length - 40), y + 8],
        [middle + side * 110, y + 20],
      ];
      canvas.path(polygon(feather), { fill: '#000000', opacity: 0.5, transform: 'translate(0 4)' });
      canvas.path(polygon(feather), { fill: metal, stroke: '#3b1a04', strokeWidth: 2.5 });
    }
  }
  // Six-sided plate whose corners move inwards as `inset` grows. Inset 9 brings the top edge from
  // 32 to 41, the bottom edge from 140 to 131 and the side tips in by 11.7.
  const wing = (inset: number): string =>
    polygon([
      [middle - 182 + inset * 1.3, 86],
      [middle - 146 + inset * 0.5, 32 + inset],
      [middle + 146 - inset * 0.5, 32 + inset],
      [middle + 182 - inset * 1.3, 86],
      [middle + 146 - inset * 0.5, 140 - inset],
      [middle - 146 + inset * 0.5, 140 - inset],
    ]);
  canvas.path(wing(0), { fill: '#1c0d02', filter: canvas.shadow(0, 5, 5, '#000000', 0.7) });
  canvas.path(wing(2), { fill: metal });
  canvas.path(wing(7), { fill: '#2c1403' });
  canvas.path(wing(9), { fill: canvas.linear(['#a34b10', '#6e2b0a', '#8c3c0c']) });
  canvas.path(wing(9), { fill: canvas.radial(['#ffc04b88', `${gleam}00`], [0.5, 0.1], 0.6) });
  write(canvas, 108, { text: words, size: 64, spacing: 2 });
  return canvas.drawing;
}

/** One half of a large digit, cut along its middle. */
function halfDigit(digit: number, lower: boolean): Drawing {
  const [width, height] = [90, 84];
  const canvas = new Canvas(width, height);
  canvas.group({ clip: canvas.clip(`M0 0H${width}V${height}H0Z`) }, () => {
    // Both halves draw the whole digit and the clip keeps one part. The upper baseline lies at 66
    // + 84 = 150, below the picture; the lower picture starts 84 further down, so its baseline is
    // 66. Changing one value without the other would break the digit at the seam.
    write(canvas, lower ? 66 : 66 + height, { text: String(digit), size: 168, line: 60 });
  });
  return canvas.drawing;
}

/** Plate behind one half of the word that begins a fight. */
function startPlate(right: boolean): Drawing {
  const [width, height] = [207, 150];
  const canvas = new Canvas(width, height);
  // Where the two plates face each other, both edges lean by this same amount over the same
  // height, so they run parallel. The outer edges lean by 26 only.
  const slope = 34;
  const shape = (inset: number): string =>
    polygon(
      right
        ? [
            [slope + inset, 12 + inset],
            [width - 4 - inset, 12 + inset],
            [width - 30 - inset, height - 14 - inset],
            [inset, height - 14 - inset],
          ]
        : [
            [30 + inset, 12 + inset],
            [width - inset, 12 + inset],
            [width - slope - inset, height - 14 - inset],
            [4 + inset, height - 14 - inset],
          ],
    );
  canvas.path(shape(0), { fill: ink, filter: canvas.shadow(0, 4, 4, '#000000', 0.7) });
  canvas.path(shape(2), { fill: canvas.linear(['#fff0bd', gleam, '#a85a0a']) });
  canvas.path(shape(6), { fill: canvas.linear(['#2d3d4f', '#18222e', '#2a3a4b']) });
  return canvas.drawing;
}

/**
 * Draws the text without a plate; `startPlate` supplies that as a separate, wider picture.
 */
function startWord(word: string): Drawing {
  const canvas = new Canvas(135, 150);
  write(canvas, 122, { text: word, size: 126, line: 80 });
  return canvas.drawing;
}

/** Title of a gain in fight power. */
function powerWords(): Drawing {
  const canvas = new Canvas(250, 76);
  write(canvas, 56, { text: '战力提升', size: 54, spacing: 2 });
  return canvas.drawing;
}

/** Digits side by side, for numbers that roll. */
function rollingDigits(): Drawing {
  const [cell, height] = [46, 76];
  const canvas = new Canvas(cell * 10, height);
  for (let digit = 0; digit < 10; digit++) {
    // Each digit is centred in its own cell of 46, so moving the picture by one cell changes the
    // number by one. Digit 3 is centred at 3.5 * 46 = 161.
    write(canvas, 63, { text: String(digit), size: 72, line: 110 }, (digit + 0.5) * cell);
  }
  return canvas.drawing;
}

/** Strip of light behind the power's digits. */
function powerStrip(): Drawing {
  const [width, height] = [440, 84];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 4, width, height - 8, { fill: canvas.fading('#0b0703', 0.12) });
  canvas.ellipse(width / 2, height / 2, 200, 38, {
    fill: canvas.radial([`${gleam}66`, [0.5, '#ff8a1c33'], '#ff8a1c00']),
  });
  for (const y of [3, height - 6]) canvas.rect(0, y, width, 3, { fill: canvas.fading(gleam, 0.2) });
  return canvas.drawing;
}

/** Background of one attribute gain, with an up arrow before the text. */
export function gainPlate(): Drawing {
  const canvas = new Canvas(236, 34);
  canvas.path(cut(30, 1, 205, 32, 8, 2, 8, 2), { fill: '#0a111b', stroke: '#8a6a34', strokeWidth: 1.2 });
  return canvas.path('M51 7L61 18H55V27H47V18H41Z', { fill: canvas.linear(['#d6ffb8', '#3fb82c']) }).drawing;
}

/** Dark strip with a golden edge behind rewards. It stretches vertically. */
function band(): Drawing {
  const [width, height] = [750, 90];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 8, width, height - 16, { fill: canvas.fading('#1a0f06', 0.2, 'e6') });
  // Lines lie at 7 and 80, across the upper and lower ends of the dark strip. The blurred glow is
  // painted first, so the sharp line stays on top of it.
  for (const y of [7, height - 10]) {
    canvas.rect(60, y - 2, width - 120, 7, { fill: canvas.fading(gleam, 0.2, '77'), filter: canvas.blur(2.5) });
    canvas.rect(0, y, width, 2.5, { fill: canvas.fading('#ffcf70', 0.2) });
  }
  return canvas.drawing;
}

/** A shadow that darkens towards the right. */
function shade(): Drawing {
  const canvas = new Canvas(240, 64);
  const fill = canvas.between([0, 0], [240, 0], [`${ink}00`, [0.22, `${ink}33`], [0.42, `${ink}b8`], `${ink}d8`]);
  return canvas.rect(0, 0, 240, 64, { fill }).drawing;
}

/** Background of a heading in a detail tooltip. */
function headingStrip(): Drawing {
  const [width, height] = [390, 42];
  const canvas = new Canvas(width, height);
  canvas.path(cut(0, 1, width, height - 2, 0, 0, 12, 0), {
    fill: canvas.between([0, 0], [width, 0], ['#4a6785cc', [0.6, '#33485e66'], '#33485e00']),
  });
  canvas.path(
    polygon([
      [0, 1],
      [12, 1],
      [6, height - 1],
      [0, height - 1],
    ]),
    {
      fill: canvas.linear(gilt),
    },
  );
  return canvas.drawing;
}

/** Six-sided frame in the colour of a quality. */
export function hexFrame({ rim, glow, ground }: Pick<Quality, 'rim' | 'glow' | 'ground'>): Drawing {
  const [width, height] = [92, 110];
  const canvas = new Canvas(width, height);
  // The factors 0.87 and 0.5 are close to the cosine and sine of 30 degrees, so a side corner
  // moves by about `inset` along a slanted line towards the centre, and the borders stay even.
  // Inset 6.5 takes the upper right corner from (89, 29) to about (83.3, 32.3).
  const shape = (inset: number): string =>
    polygon([
      [width / 2, 2 + inset],
      [width - 3 - inset * 0.87, 29 + inset * 0.5],
      [width - 3 - inset * 0.87, height - 29 - inset * 0.5],
      [width / 2, height - 2 - inset],
      [3 + inset * 0.87, height - 29 - inset * 0.5],
      [3 + inset * 0.87, 29 + inset * 0.5],
    ]);
  canvas.path(shape(0), { fill: ink });
  canvas.path(shape(1.5), { fill: canvas.linear(rim, 60) });
  canvas.path(shape(5), { fill: ink });
  canvas.path(shape(6.5), { fill: canvas.radial([glow, ground, ink], [0.5, 0.6], 0.75) });
  return canvas.drawing;
}

/** Corner brackets around the selected hero. */
export function selection(side: number): Drawing {
  const canvas = new Canvas(side, side);
  // The outline keeps 4 units from the border because a stroke lies half outside its path: the
  // glow's width of 7 needs 3.5 there, before its blur.
  const ring = cut(4, 4, side - 8, side - 8, 14);
  canvas.path(ring, { stroke: gleam, strokeWidth: 7, opacity: 0.55, filter: canvas.blur(3) });
  canvas.path(ring, { stroke: canvas.linear(['#fff6cf', gleam, '#d9851f']), strokeWidth: 4 });
  return canvas.drawing;
}

const skillLook: Quality = { rim: ['#d8f6ff', '#58b8d8', '#1d4c66'], glow: '#2f86a8', ground: '#0d2531', gems: 0 };

/**
 * Gives name and picture pairs for `Object.fromEntries`, two per digit, such as `1_top` and
 * `1_bottom`.
 */
const digits = [1, 2, 3].flatMap((digit): [string, Drawing][] => [
  [`${digit}_top`, halfDigit(digit, false)],
  [`${digit}_bottom`, halfDigit(digit, true)],
]);

/** Pictures that the popups' code asks for by name, for the atlas "common2". */
export const common2Popups: Record<string, Drawing> = {
  ...Object.fromEntries(digits),
  start_1: startWord('开'),
  start_2: startWord('始'),
  start_1_bg: startPlate(false),
  start_2_bg: startPlate(true),
  lab_prop_fontbg: headingStrip(),
  lab_genes_01: hexFrame(skillLook),
  lab_genes_01_bg: headBand(skillLook),
};

/** Larger pictures that only their own popups load. */
export const popupPictures = {
  gain: gainBanner('恭喜获得'),
  rays: rays(),
  power: powerWords(),
  band: band(),
  shade: shade(),
  chip: icon('jigsaw-piece', 'gold', 40),
  way: emblem('compass', 'steel'),
  power_bg: powerStrip(),
  digits: rollingDigits(),
  select: selection(110),
};
