/*
 * Draws the pictures for the main screen around shared rims of steel and gold. Many shapes are
 * functions of an inset: the same outline is filled again, each time smaller, so the layers
 * beneath show as rims. Round parts are put together from ring segments given by angle. The frames
 * are drawn while the module loads and handed out in a table by name; the two screen shades are
 * exported apart from it.
 */
import { Canvas, cut, type Drawing, type Point, polygon, type Stop } from './Canvas';
import { gilt, gleam, ink } from './colors';
import { icon, type Tone, tones } from './icons';
import { lettering } from './lettering';

const steelRim: readonly Stop[] = ['#f4faff', '#a9bdd2', '#53687f', '#26323f'];
const goldRim: readonly Stop[] = ['#fff8dc', '#ffd36b', '#d88a1e', '#6f3a08'];

/**
 * Angles are in degrees, with 0 to the right. As y grows downwards, they run clockwise: −90 is the
 * top, 90 the bottom.
 */
const arc = (turn: number, radius: number, [x, y]: Point): Point => [
  x + Math.cos((turn * Math.PI) / 180) * radius,
  y + Math.sin((turn * Math.PI) / 180) * radius,
];

/** A part of a ring between two angles. */
function segment(middle: Point, from: number, to: number, inner: number, outer: number): string {
  const point = (turn: number, radius: number) =>
    arc(turn, radius, middle)
      .map((value) => value.toFixed(2))
      .join(' ');
  // Goes clockwise along the outer arc, then back along the inner one, hence the sweep flags 1 and
  // 0. The large-arc flag is 0, so `to` has to lie above `from` by less than 180.
  return (
    `M${point(from, outer)}A${outer} ${outer} 0 0 1 ${point(to, outer)}` +
    `L${point(to, inner)}A${inner} ${inner} 0 0 0 ${point(from, inner)}Z`
  );
}

/** The large round buttons at both ends of the lower bar: a steel ring with golden claws around a lens. */
function medallion(tone: Tone, locked = false): Drawing {
  const size = 150;
  const canvas = new Canvas(size, size);
  const middle: Point = [size / 2, size / 2];
  const [x, y] = middle;
  // A locked button ignores its tone and takes the dark colours for lens and stones; further down,
  // steel replaces the gold as well.
  const [light, bright, color, deep] = tones[locked ? 'dark' : tone];
  canvas.circle(x, y + 1, 71, { fill: ink, filter: canvas.shadow(0, 3, 3, '#000000', 0.8) });
  canvas.circle(x, y, 69.5, { fill: canvas.linear(steelRim, 70) });
  canvas.circle(x, y, 66.5, { fill: canvas.linear(['#51667d', '#2c3a4a', '#18212c'], 70) });
  // 36 marks of 3° each, one every 10°: the first from 2° to 5°, the last from 352° to 355°.
  // Joined into one path they need a single fill.
  const teeth = Array.from({ length: 36 }, (_, i) => segment(middle, i * 10 + 2, i * 10 + 5, 60, 65)).join('');
  canvas.path(teeth, { fill: ink, opacity: 0.75 });
  canvas.circle(x, y, 58.5, { fill: ink });
  canvas.circle(x, y, 57, { fill: canvas.linear(locked ? steelRim : goldRim, 70) });
  canvas.circle(x, y, 53, { fill: ink });
  canvas.circle(x, y, 51.5, { fill: canvas.radial([color, [0.6, deep], [1, ink]], [0.5, 0.42], 0.62) });
  canvas.circle(x, y, 50, { stroke: canvas.linear([`${light}22`, `${bright}aa`]), strokeWidth: 2 });
  canvas.ellipse(x, y + 34, 34, 14, { fill: canvas.radial([`${bright}99`, `${bright}00`]), blend: 'screen' });
  // Each claw reaches 13° to both sides of its direction, over the golden ring and past the steel
  // edge at 69.5. Its stone sits at 63.5, near the middle between 53 and 73.5.
  for (const turn of [-90, 0, 90, 180]) {
    const claw = segment(middle, turn - 13, turn + 13, 53, 73.5);
    canvas.path(claw, { fill: canvas.linear(locked ? steelRim : goldRim, 70), stroke: ink, strokeWidth: 2 });
    const [px, py] = arc(turn, 63.5, middle);
    const stone = canvas.radial(['#ffffff', light, color], [0.4, 0.35], 0.7);
    canvas.circle(px, py, 5.4, { fill: ink }).circle(px, py, 4, { fill: stone });
  }
  if (locked) canvas.place(icon('padlock', 'silver', 90), 44, 42, 62);
  return canvas.drawing;
}

/**
 * Steps between empty and full. There is one picture more than steps, from `liquid_0` to
 * `liquid_20`, so code that picks one by name has to round to the same number.
 */
const LEVELS = 20;

/** The experience pool: a glass ball filled to `share` of its height. */
function liquid(share: number): Drawing {
  const size = 104;
  const canvas = new Canvas(size, size);
  const [light, bright, color, deep] = tones.green;
  const radius = 50;
  // Height of the surface, measured from the top: 102 at a share of 0, 77 at 0.25 and 2 at 1.
  const level = size / 2 + radius - 2 * radius * share;
  // One wave across the width: `Q` bends the left half up for a positive swing, `T` mirrors it in
  // the right half, and the rest closes the area down to the bottom. The curve reaches half the
  // swing, so 6 gives 3 pixels.
  const wave = (y: number, swing: number): string =>
    `M0 ${y}Q${size / 4} ${y - swing} ${size / 2} ${y}T${size} ${y}V${size}H0Z`;
  const disc = `M2 52a50 50 0 1 0 100 0a50 50 0 1 0 -100 0Z`;
  canvas.circle(52, 52, radius, { fill: canvas.radial(['#16321f', '#07130c'], [0.5, 0.4], 0.6) });
  // The waves are as wide as the square canvas and bubbles may lie below the ball, so the clip
  // cuts them to the disc. The disc repeats centre 52 and radius 50 as plain numbers and has to
  // change along with them.
  canvas.group({ clip: canvas.clip(disc) }, () => {
    // At 0 the surface would be at 102 but the rear wave at 99, and a sliver of it would show in
    // the ball.
    if (share > 0) {
      canvas.path(wave(level - 3, -6), { fill: bright, opacity: 0.55 });
      canvas.path(wave(level, 6), { fill: canvas.between([0, level], [0, size], [bright, [0.3, color], deep]) });
      canvas.path(wave(level, 6), { stroke: light, strokeWidth: 1.6, opacity: 0.8 });
      for (const [x, depth, bubble] of [
        [34, 20, 3],
        [66, 34, 4],
        [50, 52, 2.4],
        [74, 14, 2],
      ] as const) {
        canvas.circle(x, level + depth, bubble, { fill: '#ffffff', opacity: 0.28 });
      }
    }
    canvas.ellipse(52, 98, 36, 16, { fill: canvas.radial([`${light}88`, `${light}00`]) });
  });
  canvas.ellipse(52, 24, 33, 17, { fill: canvas.linear(['#ffffff77', '#ffffff05']) });
  return canvas.drawing;
}

const liquids = Object.fromEntries(
  Array.from({ length: LEVELS + 1 }, (_, level) => [`liquid_${level}`, liquid(level / LEVELS)]),
);

/** The bar between the two medallions, which holds the labels of the round buttons. */
function menuBar(): Drawing {
  const [width, height] = [750, 132];
  const canvas = new Canvas(width, height);
  const top = 14;
  // Upper edge of the bar: it runs at 40 at both ends, climbs between x 96 and 124 and stays at 14
  // in the middle, with the right side as the mirror of the left. The bottom and the ends don't
  // move with `inset`, so the rims show along the top alone.
  const edge = (inset: number) =>
    `M0 ${top + 26 + inset}H96L${124 + inset * 0.4} ${top + inset}H${626 - inset * 0.4}L654 ${top + 26 + inset}H750V${height}H0Z`;
  canvas.path(edge(0), { fill: ink, filter: canvas.shadow(0, -3, 4, '#000000', 0.75) });
  canvas.path(edge(1.5), { fill: canvas.between([0, 8], [0, 60], ['#f4faff', '#8ea6be', '#3a4b5d']) });
  canvas.path(edge(4.5), { fill: canvas.linear(['#3d5168', '#223040', '#111923', ink]) });
  const glow = canvas.between(
    [140, 0],
    [610, 0],
    [`${gleam}00`, [0.2, `${gleam}cc`], [0.5, '#fff2c6'], [0.8, `${gleam}cc`], `${gleam}00`],
  );
  canvas.rect(140, top + 5, 470, 2.4, { fill: glow });
  // Stripes 3 pixels wide, one every 32, slanting from the bottom up to y 60. They start at −20
  // and go on past 750, so the pattern runs over both ends of the bar.
  const hatch = Array.from(
    { length: 26 },
    (_, i) => `M${-20 + i * 32} ${height}L${20 + i * 32} 60H${23 + i * 32}L${-17 + i * 32} ${height}Z`,
  );
  canvas.path(hatch.join(''), { fill: '#ffffff', opacity: 0.025 });
  return canvas.drawing;
}

/** The lightning icon for team power. */
function spark(): Drawing {
  const canvas = new Canvas(56, 56);
  const bolt = 'M33 3L11 31H24L18 53L46 23H31L40 3Z';
  canvas.circle(28, 28, 27, { fill: canvas.radial([`${gleam}99`, `${gleam}00`]) });
  canvas.path(bolt, { fill: '#3d1a02', stroke: '#3d1a02', strokeWidth: 6 });
  canvas.path(bolt, { fill: canvas.linear(['#fffde8', '#ffe27a', '#ffb02e', '#f07a10']) });
  return canvas.path('M33 3L11 31H17L37 6Z', { fill: '#ffffff', opacity: 0.55 }).drawing;
}

/** Two trails of light that run around a button. */
function highlight(): Drawing {
  const size = 116;
  const canvas = new Canvas(size, size);
  const middle: Point = [size / 2, size / 2];
  for (const turn of [0, 180]) {
    // Sixteen pieces set 8° apart make a trail of 128°. Each is 8.6° long, so that neighbours
    // overlap and no gap shows between them.
    for (let step = 0; step < 16; step++) {
      // Grows from 1/16 to 1 towards the head and sets both width and opacity: at 0.5 the trail is
      // 3.4 pixels thick and its opacity is 0.85 × 0.33 = 0.28.
      const share = (step + 1) / 16;
      const from = turn + step * 8;
      const width = 3.4 * share;
      const trail = segment(middle, from, from + 8.6, 48 - width, 48 + width);
      canvas.path(trail, { fill: '#ffc24a', opacity: 0.85 * share ** 1.6 });
    }
    // The bright head sits where the last piece ends. Its radius of 9 reaches 57 from the centre,
    // just within the 58 there are.
    const [x, y] = arc(turn + 128, 48, middle);
    canvas.circle(x, y, 9, { fill: canvas.radial(['#ffffff', [0.35, '#ffe08a'], `${gleam}00`]) });
  }
  return canvas.drawing;
}

/** Background of the player's name and power, behind the leader's portrait. */
function playerPlate(): Drawing {
  const [width, height] = [400, 104];
  const canvas = new Canvas(width, height);
  // The left side stays at 30 whatever the inset, as the portrait lies over it; the corners on the
  // right move in by different amounts to follow their slants.
  const shape = (inset: number) =>
    polygon([
      [30, 6 + inset],
      [width - 8 - inset * 1.6, 6 + inset],
      [width - 46 - inset, 52],
      [width - 66 - inset, 88 - inset],
      [30, 88 - inset],
    ]);
  const fade = canvas.between([0, 0], [width, 0], ['#101925f2', [0.6, '#101925d9'], '#10192588']);
  canvas.path(shape(0), { fill: fade });
  canvas.path(shape(1), {
    stroke: canvas.between([60, 0], [width, 0], ['#6d849c', '#c9dcef', '#8ea6be55']),
    strokeWidth: 1.6,
  });
  canvas.path(`M60 7.5H${width - 12}L${width - 22} 18H60Z`, { fill: '#ffffff', opacity: 0.07 });
  canvas.rect(60, 46, width - 122, 1.5, {
    fill: canvas.between([60, 0], [width - 60, 0], ['#8ea6be00', '#8ea6be88', '#8ea6be00']),
  });
  return canvas.drawing;
}

/** Frame of a hero's portrait, with a transparent middle. */
function headEdge(size: number, rim: readonly Stop[], ground?: string): Drawing {
  const canvas = new Canvas(size, size);
  // The corner cut shrinks by half the inset, which keeps the slants about parallel: at size 64 it
  // is 10.9 at the edge and 9.4 at the inset of 3 used here.
  const shape = (inset: number) => cut(inset, inset, size - 2 * inset, size - 2 * inset, size * 0.17 - inset * 0.5);
  if (ground) canvas.path(shape(3), { fill: ground });
  // Two strokes on one path: the rim of 3.4 covers the middle of the dark 6 and leaves 1.3 on each
  // side. With the path 3 pixels in, the dark stroke ends exactly at the picture's edge.
  canvas.path(shape(3), { stroke: ink, strokeWidth: 6 });
  canvas.path(shape(3), { stroke: canvas.linear(rim, 60), strokeWidth: 3.4 });
  return canvas.drawing;
}

/** A strip that fades to the right, for texts over the city. */
function fadingPlate(): Drawing {
  const [width, height] = [240, 60];
  const canvas = new Canvas(width, height);
  const ends: [Point, Point] = [
    [0, 0],
    [width, 0],
  ];
  canvas.rect(0, 1, width, height - 2, {
    fill: canvas.between(...ends, [`${ink}ee`, [0.85, '#0d1622e6'], '#0d162200']),
  });
  const light = canvas.between(...ends, ['#c9dcef', [0.5, '#8ea6be88'], '#8ea6be00']);
  canvas.rect(0, 0.5, width, 1.5, { fill: light }).rect(0, height - 2, width, 1.5, { fill: light });
  canvas.rect(0, 0.5, 4, height - 1, { fill: canvas.linear(gilt) });
  return canvas.drawing;
}

/** Background of the chat preview above the bottom bar. */
function chatPlate(): Drawing {
  const [width, height] = [120, 88];
  const canvas = new Canvas(width, height);
  const shape = cut(1.5, 1.5, width - 3, height - 3, 14, 4, 14, 4);
  canvas.path(shape, {
    fill: canvas.linear([`${ink}d9`, '#111b28c4']),
    stroke: canvas.linear(['#8ea6becc', '#4d627966']),
    strokeWidth: 1.6,
  });
  canvas.path(cut(1.5, 1.5, 6, height - 3, 5, 0, 0, 4), { fill: canvas.linear(gilt) });
  return canvas.drawing;
}

/** A small steel button, with an optional icon path. */
function knob(size: number, sign?: string): Drawing {
  const canvas = new Canvas(size, size);
  // x starts at 2 and y at 1, so a button of 48 covers 2 to 46 across but 1 to 45 down. The spare
  // rows below are for the shadow.
  const shape = (inset: number) =>
    cut(inset + 2, inset + 1, size - 2 * inset - 4, size - 2 * inset - 4, size * 0.24 - inset * 0.55);
  canvas.path(shape(0), { fill: ink, filter: canvas.shadow(0, 1.5, 1.5, '#000000', 0.7) });
  canvas.path(shape(1.3), { fill: canvas.linear(steelRim) });
  canvas.path(shape(3.6), { fill: canvas.linear(['#4d6680', '#2b3b4d', '#1b2633']) });
  // The sign isn't scaled: its path has to be drawn for the size that the caller passes.
  if (sign)
    canvas.path(sign, { fill: canvas.linear(['#fff6d6', '#ffc861', '#f29a25']), stroke: ink, strokeWidth: 1.4 });
  return canvas.drawing;
}

/** The button that collapses a side list. It points left when not rotated. */
const foldButton = (): Drawing => knob(48, 'M28 12L16 22.5L28 33L31.5 29.5L23.5 22.5L31.5 15.5Z');

/** Background of the "more" button. The cross on it rotates. */
function moreGround(): Drawing {
  const size = 92;
  const canvas = new Canvas(size, size);
  const [x, y] = [size / 2, size / 2];
  canvas.circle(x, y, 43, { fill: ink, filter: canvas.shadow(0, 2, 2, '#000000', 0.7) });
  canvas.circle(x, y, 41.5, { fill: canvas.linear(steelRim, 70) });
  canvas.circle(x, y, 38, { fill: ink });
  canvas.circle(x, y, 36.8, { fill: canvas.radial(['#4f6a88', [0.7, '#24344a'], '#121b28'], [0.5, 0.4], 0.62) });
  canvas.ellipse(x, y - 17, 27, 14, { fill: canvas.linear(['#ffffff44', '#ffffff00']) });
  return canvas.drawing;
}

function moreCross(): Drawing {
  const canvas = new Canvas(52, 52);
  // The cross is symmetrical about 26, 26, the centre of the picture, so it can turn in place
  // without wobbling.
  const cross = 'M21 6H31V21H46V31H31V46H21V31H6V21H21Z';
  canvas.path(cross, { fill: ink, stroke: ink, strokeWidth: 5, filter: canvas.shadow(0, 1.5, 1.5, '#000000', 0.7) });
  canvas.path(cross, { fill: canvas.linear(['#fffbe6', '#ffd36b', '#ee9420']) });
  return canvas.drawing;
}

/** The VIP level plate. The digits go after the word. */
function vipPlate(): Drawing {
  const [width, height] = [92, 38];
  const canvas = new Canvas(width, height);
  const shape = (inset: number) =>
    polygon([
      [10 + inset, 3 + inset],
      [width - 10 - inset, 3 + inset],
      [width - 3 - inset * 1.3, 18],
      [width - 10 - inset, 33 - inset],
      [10 + inset, 33 - inset],
      [3 + inset * 1.3, 18],
    ]);
  canvas.path(shape(0), { fill: '#2a0d02', filter: canvas.shadow(0, 1.5, 1.5, '#000000', 0.7) });
  canvas.path(shape(1.4), { fill: canvas.linear(goldRim) });
  canvas.path(shape(3.6), { fill: canvas.linear(['#e3483a', '#a81e1e', '#6d0f14']) });
  canvas.path(`M14 8H${width - 14}L${width - 10} 17H10Z`, { fill: '#ffffff', opacity: 0.16 });
  const { letters } = lettering('VIP', 25, 12, 26.5);
  for (const { path, transform } of letters) {
    canvas.path(path, { fill: '#3d0a06', stroke: '#3d0a06', strokeWidth: 110, transform });
    canvas.path(path, { fill: canvas.between([0, -760], [0, 40], ['#fffbe6', '#ffd36b', '#f0a52c']), transform });
  }
  return canvas.drawing;
}

/** The "task completed" banner. */
function banner(): Drawing {
  const [width, height] = [420, 96];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 14, width, 68, { fill: canvas.fading('#3a1c05', 0.28, 'e6') });
  canvas.ellipse(width / 2, 48, 170, 46, { fill: canvas.radial([`${gleam}99`, `${gleam}00`]) });
  const edge = canvas.fading('#ffe3a0', 0.28);
  canvas.rect(0, 13, width, 2.4, { fill: edge }).rect(0, 81, width, 2.4, { fill: edge });
  return canvas.drawing;
}

/** Darkens the top edge of the screen, or the bottom edge with an angle of −90. */
function shade(angle = 90): Drawing {
  const canvas = new Canvas(16, 200);
  // The alpha falls from cc to 66 over the first 45%, which is 90 of the 200 pixels, and then to
  // 0. The picture is the same across its width, so it can be stretched sideways.
  const fill = canvas.linear(['#03060ccc', [0.45, '#03060c66'], '#03060c00'], angle);
  return canvas.rect(0, 0, 16, 200, { fill }).drawing;
}

/** Kept out of the main screen's atlas, whose coarse alpha in a release would show as bands. */
export const screenShades = { shade_top: shade(), shade_low: shade(-90) };

/** The large challenge button. */
function challenge(): Drawing {
  const [width, height] = [168, 92];
  const canvas = new Canvas(width, height);
  const shape = (inset: number) =>
    polygon([
      [22 + inset * 0.7, 5 + inset],
      [width - 6 - inset * 1.5, 5 + inset],
      [width - 22 - inset * 0.7, 82 - inset],
      [6 + inset * 1.5, 82 - inset],
    ]);
  canvas.path(shape(0), { fill: '#2a0604', filter: canvas.shadow(0, 3, 3, '#000000', 0.75) });
  canvas.path(shape(1.6), { fill: canvas.linear(goldRim) });
  canvas.path(shape(4.6), { fill: '#3d0b06' });
  canvas.path(shape(5.8), { fill: canvas.linear(['#ff9a5c', '#f0492e', '#b81f1a', '#7d1214']) });
  // The clip keeps gloss and glow within the red face. Without it the gloss, which starts at y 0,
  // and the ellipse, which reaches down to 110, would run over the golden rim.
  canvas.group({ clip: canvas.clip(shape(5.8)) }, () => {
    canvas.rect(0, 0, width, 40, { fill: canvas.linear(['#ffffff66', '#ffffff11']) });
    canvas.ellipse(width / 2, 84, 70, 26, { fill: canvas.radial(['#ffd98099', '#ffd98000']) });
  });
  return canvas.drawing;
}

/**
 * The levels are spread in first, so a frame listed below with the same name would replace one of
 * them. Each entry is a finished drawing, made once at load.
 */
export const mainFrames: Record<string, Drawing> = {
  ...liquids,
  btn_maincity_leftdown: medallion('cyan'),
  'btn_maincity_leftdown_lock-': medallion('cyan', true),
  btn_maincity_rightdown: medallion('green'),
  'btn_maincity_rightdown_lock-': medallion('green', true),
  menu_bar: menuBar(),
  player_plate: playerPlate(),
  head_edge: headEdge(64, steelRim),
  head_empty: headEdge(64, steelRim, '#142030e0'),
  plate_left: fadingPlate(),
  chat_plate: chatPlate(),
  btn_fold: foldButton(),
  more_ground: moreGround(),
  more_cross: moreCross(),
  vip_plate: vipPlate(),
  banner: banner(),
  btn_challenge: challenge(),
  icon_power: spark(),
  highlight: highlight(),
  icon_fatigue: icon('id-card', 'cyan', 64),
  icon_add_hero: icon('health-normal', 'gold', 56),
};
