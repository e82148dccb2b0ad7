/*
 * Draws the pictures for the parts of windows and controls. The small functions start from a ready
 * plate or inset, or from an empty canvas, and paint layers from the shadow up, so the order of
 * the calls decides what covers what. Variants such as on and off come from a flag or a material
 * passed to the same function. The table at the end runs these functions while the module is
 * loading, so an error in one of them makes the import fail; the loading bar and the lamps are
 * functions that their users call.
 */
import { Canvas, cut, type Drawing, type Point, polygon, type Stop } from './Canvas';
import { gilt, gleam, ink } from './colors';
import { lettering } from './lettering';
import { amber, crimson, dullButton, inset, plate, steel, steelButton } from './plates';

/** Window body: a steel plate with an inner groove and reinforced corners. */
function panel(): Drawing {
  const [width, height] = [200, 200];
  // The spread copies the shared material, so switching the gloss off here leaves other steel
  // plates as they are.
  const canvas = plate({ width, height, material: { ...steel, gloss: 0 }, cuts: [26, 26, 26, 26], margin: 6 });
  const ground = cut(18, 17, width - 36, height - 36, 18);
  canvas.path(ground, {
    fill: canvas.linear(['#1b2532', '#121a24']),
    stroke: canvas.linear([ink, ink, '#4f657c']),
    strokeWidth: 2,
  });
  canvas.path(cut(20, 19, width - 40, height - 40, 17), { stroke: '#8fa9c426', strokeWidth: 1 });
  const bracket = 'M8 62V33L33 8H62L56 15H36L15 36V56Z';
  const metal = canvas.linear(['#c4d6e8', '#7790aa', '#435a71'], 60);
  for (const turn of [0, 90, 180, 270]) {
    // The bracket is drawn for the upper left corner and turned about x 100, y 99.5. Half a turn
    // moves its point 8, 62 to 192, 137.
    const transform = `rotate(${turn} ${width / 2} ${height / 2 - 0.5})`;
    canvas.path(bracket, { fill: metal, stroke: ink, strokeWidth: 1.5, transform });
  }
  for (const [x, y] of [
    [25, 24],
    [width - 25, 24],
    [25, height - 26],
    [width - 25, height - 26],
  ] as const) {
    canvas.circle(x, y, 3.4, { fill: ink }).circle(x, y, 2.2, { fill: canvas.radial(['#fff0c2', gleam, '#c26a0a']) });
  }
  return canvas.drawing;
}

/** Plate with pointed ends that carries a window's title. */
function titlePlate(): Drawing {
  const [width, height] = [300, 76];
  const canvas = new Canvas(width, height);
  // Outline of the plate, shrunk by `inset`. The tips move in by 1.4 for each unit because their
  // sides slant at about 45°; with an equal shift the rims would get thinner there. For 3.5 the
  // left tip goes from 8 to 12.9.
  const wing = (inset: number): string =>
    polygon([
      [38 + inset * 0.6, 5 + inset],
      [width - 38 - inset * 0.6, 5 + inset],
      [width - 8 - inset * 1.4, 36],
      [width - 38 - inset * 0.6, 68 - inset],
      [38 + inset * 0.6, 68 - inset],
      [8 + inset * 1.4, 36],
    ]);
  canvas.path(wing(0), { fill: ink, filter: canvas.shadow(0, 3, 2.5, '#000000', 0.75) });
  canvas.path(wing(1.5), { fill: canvas.linear(['#d5e4f3', '#6d86a0', '#33465a']) });
  canvas.path(wing(3.5), { fill: canvas.linear(['#4f6a87', '#324558', '#1f2c3a']) });
  canvas.path(wing(8), { fill: canvas.linear(['#23313f', '#2d3f52', '#36506a']), stroke: ink, strokeWidth: 1.5 });
  const glow = canvas.between([50, 0], [width - 50, 0], [`${gleam}00`, '#ffc861', `${gleam}00`]);
  canvas.rect(50, 61, width - 100, 2.4, { fill: glow });
  for (const side of [1, -1]) {
    // Mirrors the arrow for the second end: 22 stays 22 on the left and becomes 278 on the right.
    const x = (from: number) => (side > 0 ? from : width - from);
    const arrow: Point[] = [
      [x(22), 36],
      [x(36), 22],
      [x(42), 22],
      [x(30), 36],
      [x(42), 50],
      [x(36), 50],
    ];
    canvas.path(polygon(arrow), { fill: canvas.linear(gilt) });
  }
  return canvas.drawing;
}

/**
 * Takes the material first and returns the function that draws, hence the double call in the table
 * below. The material's `rim` must have six-digit hex colours at index 0 and 2, since an alpha is
 * appended to them.
 */
const button = (material: typeof amber) => (): Drawing => {
  const [width, height] = [160, 80];
  const canvas = plate({ width, height, material, cuts: [16, 6, 16, 6] });
  const line = canvas.linear([`${material.rim[0]}55`, `${material.rim[0]}11`, `${material.rim[2]}55`]);
  canvas.path(cut(11, 10, width - 22, height - 22, 11, 3, 11, 3), { stroke: line, strokeWidth: 1.5 });
  return canvas.drawing;
};

/** A square icon button. `sign` is an SVG path in a 24 × 24 box. */
function signButton(size: number, material: typeof amber, sign: string): Drawing {
  const canvas = plate({ width: size, height: size, material, cuts: [size * 0.2] });
  // The sign takes 42% of the button. At size 72 the 24 units become 30.24 pixels, a zoom of 1.26,
  // starting 20.88 from the left and 19.8 from the top: centred across and about a pixel high.
  const zoom = (size * 0.42) / 24;
  const transform = `translate(${size * 0.29} ${size * 0.275}) scale(${zoom})`;
  // The shift comes before the scaling in the transform, so the shadow lies 2 pixels lower on a
  // button of any size.
  canvas.path(sign, { fill: '#00000066', transform: `translate(0 2) ${transform}` });
  canvas.path(sign, { fill: canvas.linear(['#ffffff', '#dfe9f4']), transform });
  return canvas.drawing;
}

const cross = 'M3 0L12 8.4L21 0L24 3L15.6 12L24 21L21 24L12 15.6L3 24L0 21L8.4 12L0 3Z';
const question =
  'M5 7.5C5 2.6 8.2 0 12 0S19 2.8 19 7C19 11.6 14.4 12 14.4 16H9.6C9.6 10.6 14 10.4 14 7.2C14 5.4 13 4.6 12 4.6S10 5.6 10 7.5ZM9.4 19H14.6V24H9.4Z';
const plus = 'M9 0H15V9H24V15H15V24H9V15H0V9H9Z';
const back = 'M11 1V7.4H23V16.6H11V23L0 12Z';
/**
 * The mirror image of `back`: each x is 24 minus the one there, so a change to one arrow has to be
 * repeated in the other.
 */
const next = 'M13 1V7.4H1V16.6H13V23L24 12Z';

/** The strip along the upper edge of a full-size window. Its lower edge glows. */
function topBar(): Drawing {
  const [width, height] = [96, 92];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, 80, {
    fill: canvas.linear(['#2c3b4c', '#1d2835', '#141c27']),
    filter: canvas.shadow(0, 4, 3, '#000000', 0.7),
  });
  canvas.rect(0, 0, width, 26, { fill: canvas.linear(['#ffffff1c', '#ffffff00']) });
  canvas.rect(0, 74, width, 6, { fill: canvas.linear([ink, '#3e5268']) });
  canvas.rect(0, 79, width, 2, { fill: gleam }).rect(0, 81, width, 1, { fill: '#5c3205' });
  return canvas.drawing;
}

/** The title plate at the left end of the top bar. */
function titleTab(): Drawing {
  const [width, height] = [200, 100];
  const canvas = new Canvas(width, height);
  // Only the right and lower sides move with `inset`. The others stay at −4, outside the canvas,
  // so no rim shows along the top and the left.
  const shape = (inset: number): string =>
    polygon([
      [-4, -4],
      [width - 8 - inset * 1.2, -4],
      [width - 44 - inset * 1.2, 90 - inset],
      [-4, 90 - inset],
    ]);
  canvas.path(shape(0), { fill: ink, filter: canvas.shadow(2, 3, 3, '#000000', 0.8) });
  canvas.path(shape(1.5), { fill: canvas.linear(['#ffe9ad', gleam, '#a85a0a']) });
  canvas.path(shape(4), { fill: canvas.linear(['#4a6078', '#2d3d4f', '#1c2735']) });
  const stripe = `M${width - 17} 4L${width - 51} 84H${width - 57}L${width - 23} 4Z`;
  return canvas.path(stripe, { fill: canvas.linear(['#ffd98044', `${gleam}aa`]) }).drawing;
}

/** The strip along the lower edge that holds a window's tabs. */
function tabBar(): Drawing {
  const [width, height] = [96, 128];
  const canvas = new Canvas(width, height);
  // The shadow falls upwards here, into the 10 free rows above the bar.
  canvas.rect(0, 10, width, 118, {
    fill: canvas.linear(['#2a394a', '#18222e', '#0e151e']),
    filter: canvas.shadow(0, -4, 4, '#000000', 0.7),
  });
  canvas.rect(0, 10, width, 2, { fill: '#b7cde3' }).rect(0, 12, width, 1.5, { fill: '#4c6279' });
  canvas.rect(0, 14, width, 30, { fill: canvas.linear(['#ffffff18', '#ffffff00']) });
  return canvas.drawing;
}

/** Glow behind the selected tab. */
function tabLight(): Drawing {
  const [width, height] = [150, 116];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, 3.5, {
    fill: canvas.between([0, 0], [width, 0], ['#ffe3a000', [0.5, '#fff4d0'], '#ffe3a000']),
  });
  // The ellipse is centred on the upper edge, so just its lower half lands on the canvas and the
  // light seems to fall from the line above.
  canvas.group({ opacity: 0.5 }, () => canvas.ellipse(75, 0, 74, 104, { fill: canvas.radial([gleam, `${gleam}00`]) }));
  return canvas.rect(0, 3, width, 1.5, { fill: canvas.fading(gleam, 0.5) }).drawing;
}

/** Background of an amount. The currency icon covers its left end. */
function amountPlate(): Drawing {
  const canvas = new Canvas(100, 40);
  const shape = cut(1, 1, 98, 38, 4, 12, 4, 12);
  canvas.path(shape, {
    fill: canvas.linear([`${ink}ee`, '#0f1824ee']),
    stroke: canvas.linear(['#2c3a49', '#7e97b0']),
    strokeWidth: 1.4,
  });
  return canvas.drawing;
}

/** A thin frame over a picture. It covers the picture's corners in the colour of a page. */
function photoFrame(): Drawing {
  const size = 64;
  const canvas = new Canvas(size, size);
  const shape = cut(1, 1, size - 2, size - 2, 18);
  // The square runs anticlockwise. Under SVG's default fill rule the shape is a hole in it as long
  // as `cut` runs clockwise; with equal directions the fill would cover the whole picture.
  canvas.path(`M0 0V${size}H${size}V0Z${shape}`, { fill: '#17202b' });
  return canvas.path(shape, { stroke: canvas.linear(['#ffffff88', '#33465a']), strokeWidth: 2 }).drawing;
}

/** A list row. The selected one glows amber. */
function row(chosen: boolean): Drawing {
  const [width, height] = [120, 64];
  const canvas = new Canvas(width, height);
  // The body of an unselected row carries an alpha, so what lies behind it shows through; the
  // selected one is opaque.
  const body: Stop[] = chosen ? ['#8a5a1c', '#5d3a12', '#6d4413'] : ['#33445799', '#26344599', '#1f2b3999'];
  const rim: Stop[] = chosen ? ['#fff0bd', '#ffbe4d', '#d9851f'] : ['#8ea6be', '#4d6279', '#33445766'];
  canvas.path(cut(2, 2, width - 4, height - 4, 12, 2, 12, 2), {
    fill: canvas.linear(body),
    stroke: canvas.linear(rim),
    strokeWidth: chosen ? 2 : 1.2,
  });
  canvas.path(cut(2, 2, 6, height - 4, 5, 0, 0, 0), { fill: chosen ? '#ffd678' : '#7f9ab5' });
  return canvas.drawing;
}

/** A strip that fades out on both sides, for one line of text over a picture. */
function strip(): Drawing {
  const [width, height] = [240, 76];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 2, width, height - 4, { fill: canvas.fading(ink, 0.25, 'd9') });
  const edge = canvas.fading('#a9c3dd', 0.25);
  canvas.rect(0, 2, width, 1.5, { fill: edge }).rect(0, height - 3.5, width, 1.5, { fill: edge });
  return canvas.drawing;
}

function tip(): Drawing {
  const canvas = plate({
    width: 64,
    height: 64,
    material: { ...steel, body: ['#243140', '#161f2a'], gloss: 0 },
    cuts: [10],
  });
  return canvas.drawing;
}

function tab(chosen: boolean): Drawing {
  const material = chosen ? amber : { ...steel, gloss: 0.08 };
  return plate({ width: 120, height: 64, material, cuts: [14, 14, 0, 0] }).drawing;
}

function barBack(): Drawing {
  return inset(64, 24, [7]);
}

/** The filled part of a bar; light runs along its upper third. */
function bar(stops: readonly Stop[], width = 64, height = 16): Drawing {
  const canvas = new Canvas(width, height);
  // Cut and light strip follow the height, so a bar of another size keeps its look: at 64 × 16 the
  // cut is 4 and the strip runs from x 4 to 60, between y 2.24 and 5.76.
  const shape = cut(0, 0, width, height, height / 4);
  canvas.path(shape, { fill: canvas.linear(stops) });
  canvas.rect(height / 4, height * 0.14, width - height / 2, height * 0.22, { fill: '#ffffff', opacity: 0.45 });
  return canvas.drawing;
}

/** The loading bar, which fills from the left. */
export const loadingBar = (): Drawing => bar(['#fff4c4', '#ffbe45', '#f08a1c'], 600, 18);

function plain(color: string): Drawing {
  return new Canvas(8, 8).rect(0, 0, 8, 8, { fill: color }).drawing;
}

function line(): Drawing {
  const canvas = new Canvas(240, 6);
  const glow = canvas.between([0, 0], [240, 0], ['#9db8d300', [0.5, '#c4d8ec'], '#9db8d300']);
  return canvas.rect(0, 2, 240, 1.6, { fill: glow }).rect(0, 3.8, 240, 1.4, { fill: '#000000', opacity: 0.35 }).drawing;
}

/** Two slanted strokes before a heading. */
function mark(): Drawing {
  const canvas = new Canvas(20, 24);
  const fill = canvas.linear(gilt);
  return canvas.path('M6 2H12L7 22H1Z', { fill }).path('M15 2H18L13 22H10Z', { fill, opacity: 0.6 }).drawing;
}

function redDot(): Drawing {
  const canvas = new Canvas(32, 32);
  // Radii of 11, 10 and 8.2 leave a dark line of 1 pixel and a lit rim of 1.8 around the ball.
  canvas.circle(16, 16, 11, { fill: '#2c0505', filter: canvas.shadow(0, 1.5, 1.5, '#000000', 0.7) });
  canvas.circle(16, 16, 10, { fill: canvas.linear(['#ffd9cf', '#ff6a55', '#8e1410']) });
  canvas.circle(16, 16, 8.2, { fill: canvas.radial(['#ff8a72', '#f03a2c', '#c4201a'], [0.4, 0.3], 0.7) });
  canvas.ellipse(14.5, 12, 4.6, 2.8, { fill: '#ffffff', opacity: 0.6 });
  return canvas.drawing;
}

function checkBox(checked: boolean): Drawing {
  const canvas = new Canvas(48, 48);
  canvas.place(inset(40, 40, [8]), 4, 4);
  canvas.path(cut(5, 5, 38, 38, 8), { stroke: canvas.linear(['#c4d8ec', '#5d7188']), strokeWidth: 2 });
  if (checked) {
    const mark = 'M12 25L17.5 19.5L22.5 25L33.5 12L39 17L22.8 36Z';
    canvas.path(mark, { fill: canvas.linear(gilt), stroke: '#3b1a04', strokeWidth: 1.5 });
  }
  return canvas.drawing;
}

function radio(chosen: boolean): Drawing {
  const canvas = new Canvas(48, 48);
  canvas.circle(24, 24, 20, { fill: canvas.linear(['#c4d8ec', '#5d7188']) }).circle(24, 24, 18, { fill: ink });
  if (!chosen) return canvas.drawing;
  canvas.circle(24, 24, 14, { fill: gleam, opacity: 0.35, filter: canvas.blur(3) });
  return canvas.circle(24, 24, 10, { fill: canvas.radial(['#fff4d0', '#ffc04b', '#d97a10'], [0.4, 0.3], 0.7) }).drawing;
}

/** The down arrow of a dropdown. */
function arrow(): Drawing {
  const canvas = new Canvas(32, 24);
  const tip = 'M4 5H28L16 19Z';
  canvas.path(tip, { fill: '#00000088', transform: 'translate(0 2)' });
  return canvas.path(tip, { fill: canvas.linear(['#ffe9ad', gleam, '#d9851f']) }).drawing;
}

/** A toggle switch. The knob is on the right when it is on. */
function toggle(on: boolean): Drawing {
  const [width, height] = [96, 48];
  const canvas = new Canvas(width, height);
  const track = cut(2, 2, width - 4, height - 4, 14);
  canvas.path(track, {
    fill: canvas.linear(on ? ['#1f5a1c', '#3f9a30'] : [ink, '#161f2a']),
    stroke: canvas.linear(on ? ['#0d2a0b', '#9be86a'] : [ink, '#5d7188']),
    strokeWidth: 2,
  });
  const knob = plate({ width: 44, height: 44, material: on ? amber : steelButton, cuts: [12] }).drawing;
  // The knob is 44 wide and keeps 2 pixels to the edge on either side: from 2 to 46 when off, from
  // 50 to 94 when on.
  return canvas.place(knob, on ? width - 46 : 2, 2).drawing;
}

/** A vertical or horizontal scrollbar thumb. */
function thumb(width: number, height: number): Drawing {
  const canvas = new Canvas(width, height);
  // The gradient runs across the shorter side: from 0 to 8 along x for 8 × 32, along y for 32 × 8.
  // A square counts as horizontal.
  const fill = canvas.between([0, 0], width < height ? [width, 0] : [0, height], ['#b7cde3cc', '#6c859fcc']);
  return canvas.rect(1, 1, width - 2, height - 2, { radius: 3, fill }).drawing;
}

/** A strip of the ten digits, for rolling numbers. */
function digits(): Drawing {
  const [cell, height] = [34, 48];
  const canvas = new Canvas(cell * 10, height);
  // Given in glyph units, because the paths are scaled down from 1000 units an em. The baseline is
  // 0 and y grows downwards, so the light colour at −760 is the upper end.
  const face = canvas.between([0, -760], [0, 20], ['#fffde8', '#ffd65e', '#f08a1c']);
  for (let digit = 0; digit < 10; digit++) {
    // This call is there for the width alone. With it the next one can centre the digit in its
    // cell of 34: a 7 that is 20 wide would start at 7 × 34 + 7 = 245.
    const { width } = lettering(String(digit), 46);
    const { letters } = lettering(String(digit), 46, digit * cell + (cell - width) / 2, 40);
    for (const { path, transform } of letters) {
      // The outline goes under the face. Its stroke of 120 units is 120 × 0.046 = 5.5 pixels, of
      // which the face hides the inner half.
      canvas
        .path(path, { fill: '#3f2503', stroke: '#3f2503', strokeWidth: 120, transform })
        .path(path, { fill: face, transform });
    }
  }
  return canvas.drawing;
}

/**
 * Frames of the lamp beside a server's name: red, yellow, green, grey. Each has a shape of its own, for players who can't
 * tell the colours apart.
 */
export function lamps(): Drawing {
  const canvas = new Canvas(128, 32);
  // A single arc can't end where it starts, so the circle consists of two halves, beginning at its
  // leftmost point. For x 80 and radius 8 that is from 72 to 88 and back.
  const disc = (x: number, radius: number) =>
    `M${x - radius} 16a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0Z`;
  // The order here is the order of the frames, so a new state has to go at the end to keep the
  // others in place.
  const lights = [
    { colors: ['#ffb0a0', '#ff4431', '#9c120c'], shape: (x: number) => `M${x - 7} 9h14v14h-14Z` },
    { colors: ['#fff3b0', '#ffc52e', '#b06c00'], shape: (x: number) => `M${x} 6.5L${x + 9} 23H${x - 9}Z` },
    { colors: ['#d2ffc0', '#4fe045', '#128a1c'], shape: (x: number) => disc(x, 8) },
    { colors: ['#dfe5ec', '#8c98a6', '#4b5663'], shape: (x: number) => disc(x, 8), isOut: true },
  ] as const;
  lights.forEach(({ colors, shape, ...light }, i) => {
    // Frames are 32 wide with the lamp in the middle: 16, 48, 80 and 112. A fifth light would need
    // a canvas wider than 128.
    const x = 16 + i * 32;
    canvas.circle(x, 16, 14, { fill: canvas.radial([`${colors[1]}aa`, `${colors[1]}00`]) });
    canvas.path(shape(x), { fill: canvas.radial(colors, [0.4, 0.32], 0.7), stroke: ink, strokeWidth: 1.5 });
    // Green and grey share the disc; the dark hole turns the grey one into a ring. `in` is needed
    // because the other entries don't have the property.
    if ('isOut' in light) canvas.circle(x, 16, 4, { fill: ink });
  });
  return canvas.drawing;
}

/** Pictures for the kit's components, by file name. */
export const kitPictures = {
  panel: panel(),
  panel_title: titlePlate(),
  inset: inset(64, 64),
  photo: photoFrame(),
  input: inset(64, 60, [10]),
  row: row(false),
  row_on: row(true),
  plate: strip(),
  tip: tip(),
  btn_amber: button(amber)(),
  btn_steel: button(steelButton)(),
  btn_red: button(crimson)(),
  btn_gray: button(dullButton)(),
  btn_close: signButton(72, crimson, cross),
  btn_back: signButton(80, steelButton, back),
  btn_next: signButton(80, steelButton, next),
  top_bar: topBar(),
  title_tab: titleTab(),
  tab_bar: tabBar(),
  tab_light: tabLight(),
  amount: amountPlate(),
  btn_help: signButton(48, steelButton, question),
  btn_plus: signButton(36, amber, plus),
  tab: tab(false),
  tab_on: tab(true),
  bar_back: barBack(),
  bar_amber: bar(['#fff0b8', '#ffb637', '#d97a10']),
  bar_green: bar(['#d6ffb8', '#5fd645', '#258c1e']),
  bar_red: bar(['#ffc2b0', '#f0493a', '#9c1a16']),
  bar_blue: bar(['#c8efff', '#3fb2f2', '#1869b8']),
  mask: plain(ink),
  pressed: plain('#c8812a'),
  line: line(),
  dot: redDot(),
  mark: mark(),
  check: checkBox(false),
  check_on: checkBox(true),
  radio: radio(false),
  radio_on: radio(true),
  thumb: thumb(8, 32),
  thumb_across: thumb(32, 8),
  arrow: arrow(),
  switch: toggle(false),
  switch_on: toggle(true),
  knob: plate({ width: 44, height: 44, material: amber, cuts: [12] }).drawing,
  digits: digits(),
};
