/*
 * Draws the parts of the hero screens, from portrait frames and team slots to the lights around a
 * hero. Each exported function paints back to front on a fresh `Canvas` and keeps nothing between
 * calls. The team slot pictures share the size in `place` and the outline from `placeShape`, so
 * they line up when one replaces another, and `placeEdge` puts the same kind of rim on cards and
 * locked slots. Class symbols come from `outline` and are scaled down from a 512 unit square.
 */
import { Canvas, cut, type Drawing, type Point } from './Canvas';
import { gilt, ink } from './colors';
import { icon, outline, type Tone, tones } from './icons';
import { lettering } from './lettering';

/** Frame of a class portrait, with a transparent middle. */
export function classFrame(): Drawing {
  const size = 120;
  const canvas = new Canvas(size, size);
  const ring = (inset: number) => cut(inset, inset, size - 2 * inset, size - 2 * inset, 20 - inset * 0.5);
  // A stroke lies half on either side of its path. Along the straight sides the dark band covers
  // 0.5 to 11.5 from the border and the metal 2.5 to 7.5, so ink remains visible on both sides of
  // the metal.
  canvas.path(ring(6), { stroke: ink, strokeWidth: 11 });
  canvas.path(ring(5), { stroke: canvas.linear(['#f4faff', '#8ea6be', '#33455a'], 60), strokeWidth: 5 });
  canvas.path(ring(9.5), { stroke: ink, strokeWidth: 2 });
  for (const [x, y, turn] of [
    [size - 16, 16, 0],
    [16, size - 16, 180],
  ]) {
    canvas.path('M-11 -9.5L9.5 11V-1L1 -9.5Z', {
      fill: canvas.linear(gilt),
      transform: `translate(${x} ${y}) rotate(${turn})`,
    });
  }
  return canvas.drawing;
}

/** Name plate of the selected class. */
export function chosenName(): Drawing {
  const [width, height] = [140, 44];
  const canvas = new Canvas(width, height);
  const shape = cut(3, 4, width - 6, height - 9, 10, 3, 10, 3);
  canvas.path(shape, { fill: '#ff9f2e', filter: canvas.blur(3), opacity: 0.8 });
  canvas.path(shape, {
    fill: canvas.linear(['#ffd678', '#f6a62f', '#c76a12']),
    stroke: canvas.linear(['#fffbe0', '#8a4708']),
    strokeWidth: 2,
  });
  return canvas.path(cut(8, 7, width - 16, 11, 5, 1, 0, 0), { fill: '#ffffff', opacity: 0.28 }).drawing;
}

/** Soft light behind a hero, with the class emblem in it. Drawn at a third of its display size. */
export function classLight(sign: string, tone: Tone): Drawing {
  const size = 280;
  const canvas = new Canvas(size, size);
  const [light, bright, color, deep] = tones[tone];
  const middle = size / 2;
  canvas.circle(middle, middle, middle, {
    fill: canvas.radial([`${bright}b0`, [0.34, `${color}82`], [0.62, `${deep}66`], `${deep}00`]),
  });
  const rays = Array.from({ length: 18 }, (_, i) => {
    // Rays stand 20 degrees apart, and the remainders of 3 and 4 vary angle and width without
    // chance, so the picture stays the same. Ray 5 is turned by a further 0.16 radians and has a
    // half width of 0.049.
    const turn = (Math.PI / 9) * i + (i % 3) * 0.08;
    const spread = 0.035 + (i % 4) * 0.014;
    const point = (angle: number): Point => [middle + Math.cos(angle) * middle, middle + Math.sin(angle) * middle];
    return `M${middle} ${middle}L${point(turn - spread).join(' ')}L${point(turn + spread).join(' ')}Z`;
  });
  canvas.path(rays.join(''), { fill: canvas.radial([`${light}00`, [0.35, `${light}4d`], `${light}00`]) });
  // Scales the symbol to 176 wide and centres it horizontally, with its middle 16 above the
  // picture's. The blurred copy and the clear one use the same transform so that the glow stays
  // behind the symbol.
  const transform = `translate(${middle - 88} ${middle - 104}) scale(${176 / 512})`;
  canvas.path(outline(sign), { fill: color, opacity: 0.55, filter: canvas.blur(11), transform });
  canvas.path(outline(sign), { fill: canvas.between([0, 0], [0, 512], [`${light}70`, `${bright}20`]), transform });
  return canvas.drawing;
}

/** Flares up around a hero who steps out of the gate. */
export function arrivalLight(): Drawing {
  const [width, height] = [160, 320];
  const canvas = new Canvas(width, height);
  canvas.ellipse(width / 2, height / 2, 78, 158, {
    fill: canvas.radial(['#ffffff', [0.3, '#e3f8ffdd'], [0.6, '#7fd4ff77'], '#3fa9f500'], [0.5, 0.6]),
  });
  canvas.rect(width / 2 - 26, 0, 52, height, {
    fill: canvas.linear(['#ffffff00', [0.4, '#ffffffaa'], [0.85, '#ffffff'], '#ffffff00']),
    filter: canvas.blur(9),
  });
  return canvas.drawing;
}

/** A thin dial that turns behind the hero. */
export function dial(): Drawing {
  const size = 480;
  const canvas = new Canvas(size, size);
  const middle = size / 2;
  // Draws a broken circle as separate arcs. `dashes` holds the drawn and the empty part in
  // degrees: `52 8` makes 360 / 60 = 6 arcs, and `0.7 4.3` makes 72 short ticks.
  const ring = (radius: number, width: number, dashes: string, opacity: number) => {
    const steps = dashes.split(' ').map(Number);
    const [on = 1, off = 1] = steps;
    const count = Math.round(360 / (on + off));
    const at = (turn: number) => {
      const angle = (turn * Math.PI) / 180;
      return `${(middle + Math.cos(angle) * radius).toFixed(1)} ${(middle + Math.sin(angle) * radius).toFixed(1)}`;
    };
    const arcs = Array.from({ length: count }, (_, i) => {
      // Steps divide the full circle by the rounded count, so a sum that does not divide 360
      // changes the gaps and leaves no odd one at the end.
      const from = (360 / count) * i;
      // The first flag after the rotation asks for the shorter arc, so the drawn part must stay
      // below 180 degrees.
      return `M${at(from)}A${radius} ${radius} 0 0 1 ${at(from + on)}`;
    });
    canvas.path(arcs.join(''), { stroke: '#c9f1ff', strokeWidth: width, opacity });
  };
  ring(234, 1.6, '52 8', 0.55);
  ring(225, 7, '0.7 4.3', 0.5);
  ring(212, 1.2, '110 10', 0.4);
  return canvas.drawing;
}

/** An up arrow that shows that the list continues. */
export function chevron(): Drawing {
  const canvas = new Canvas(56, 30);
  const shape = 'M28 3L53 21V27L28 13L3 27V21Z';
  canvas.path(shape, { fill: ink, stroke: ink, strokeWidth: 4 });
  return canvas.path(shape, { fill: canvas.linear(gilt) }).drawing;
}

const place = { width: 124, height: 248 };
const placeShape = (inset: number) =>
  cut(inset, inset, place.width - 2 * inset, place.height - 2 * inset, 16 - inset * 0.5);

/**
 * Call this after the slot's content. The strokes are centred on the outline at inset 5, the same
 * one that clips a card, and so cover its cut edge.
 */
function placeEdge(canvas: Canvas, rim: readonly string[]): void {
  canvas.path(placeShape(5), { stroke: ink, strokeWidth: 7 });
  canvas.path(placeShape(5), { stroke: canvas.linear(rim, 60), strokeWidth: 3.5 });
}

/** Background of a team slot. The two shades alternate. */
export function placeGround(light: boolean): Drawing {
  const { width, height } = place;
  const canvas = new Canvas(width, height);
  canvas.path(placeShape(5), { fill: canvas.linear(light ? ['#3a5068', '#182330'] : ['#2a3b4d', '#101822']) });
  // Four slanted stripes, 6 wide and 30 apart, each leaning 10 to the right on the way up.
  const stripes = [0, 1, 2, 3].map((i) => `M${14 + i * 30} 238L${24 + i * 30} 10h6L${20 + i * 30} 238Z`).join('');
  return canvas.path(stripes, { fill: '#ffffff', opacity: 0.035 }).drawing;
}

/** A hero's card in a team slot. */
export function bodyCard(bust: Drawing, tone: Tone, sign: string): Drawing {
  const { width, height } = place;
  const canvas = new Canvas(width, height);
  const [light, , color, deep] = tones[tone];
  canvas.group({ clip: canvas.clip(placeShape(5)) }, () => {
    canvas.rect(0, 0, width, height, { fill: canvas.linear(['#2a3848', deep, ink]) });
    canvas.rect(0, 0, width, height, { fill: canvas.radial([`${color}cc`, `${deep}00`], [0.5, 0.42], 0.7) });
    const transform = `translate(-38 24) scale(${200 / 512})`;
    canvas.path(outline(sign), { fill: light, opacity: 0.13, transform });
    // Centres the bust and stands it on the lower border. One wider than the slot gets a negative
    // offset, such as -18 for a width of 160, and the clip trims both sides.
    canvas.place(bust, (width - bust.width) / 2, height - bust.height);
    // Painted after the bust so that the card's foot darkens over the figure.
    canvas.rect(0, 190, width, 58, { fill: canvas.linear([`${ink}00`, `${ink}ee`]) });
  });
  placeEdge(canvas, [light, color, deep]);
  return canvas.drawing;
}

/** An empty team slot. The next one to unlock is lit. */
export function lockedPlace(isNext: boolean): Drawing {
  const { width, height } = place;
  const canvas = new Canvas(width, height);
  // The glow goes below the rim, which would otherwise be blurred over.
  if (isNext) canvas.path(placeShape(5), { stroke: '#ffb03a', strokeWidth: 7, filter: canvas.blur(3) });
  placeEdge(canvas, isNext ? ['#fff8dc', '#ffc65c', '#d27d18'] : ['#a9bdd2', '#53687f', '#2b3b4c']);
  return canvas.place(icon('padlock', isNext ? 'gold' : 'steel', 64), 30, 92).drawing;
}

/** The number of the next hero. */
export function placeNumber(number: number): Drawing {
  const [width, height] = [120, 120];
  const canvas = new Canvas(width, height);
  // One layout from 0 is enough here, because the transform below adds half the spare width:
  // digits 60 wide move right by 30.
  const { letters, width: wide } = lettering(String(number), 104, 0, 96);
  const face = canvas.between([0, -860], [0, 60], tones.gold);
  // The outer loop runs over the paints, so the outlines of a number such as 12 are complete
  // before the first face is filled.
  for (const paint of [{ fill: ink, stroke: ink, strokeWidth: 110 }, { fill: face }]) {
    for (const { path, transform } of letters) {
      canvas.path(path, { ...paint, transform: `translate(${(width - wide) / 2} 0) ${transform}` });
    }
  }
  return canvas.drawing;
}
