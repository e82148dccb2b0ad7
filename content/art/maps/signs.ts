/*
 * Draws the markers, paths and name plates that lie on top of the maps. The helpers stack shapes
 * from the bottom up, mostly the same outline with a growing inset, so each layer leaves a rim of
 * the one below and their order matters. Icons and chest models are drawn first as pictures of
 * their own and then scaled into place. Unlike the map pictures, everything in `mapSigns` is drawn
 * as soon as the module loads.
 */
import { Canvas, type Drawing, polygon, type Stop } from '../Canvas';
import { gleam, ink } from '../colors';
import { emblem, icon, type Tone, tones } from '../icons';
import { modelPicture } from '../rendered';

/** A stage marker: a low round platform, lit once the player has reached it. */
function platform(width: number, tone: Tone | undefined, sign?: Drawing): Drawing {
  const height = Math.round(width * 0.66);
  // A sign needs room above the platform, so the canvas grows upwards: a width of 76 gives 50 for
  // the platform plus 47 for the sign. Without a sign the platform fills the canvas.
  const lift = sign ? Math.round(width * 0.62) : 0;
  const canvas = new Canvas(width, height + lift);
  const [x, y] = [width / 2, lift + height * 0.42];
  const [rx, ry] = [width * 0.44, width * 0.44 * 0.66];
  // The steel fallback only gives the destructuring something to read. Without a tone, the fixed
  // greys below are used instead.
  const [light, bright, color, deep] = tones[tone ?? 'steel'];
  const thick = width * 0.09;
  canvas.ellipse(x, y + thick + 2, rx + 2, ry + 2, { fill: ink, opacity: 0.55, filter: canvas.blur(2) });
  canvas.ellipse(x, y + thick, rx, ry, { fill: canvas.linear([ink, '#1b2735']) });
  // Joins the lower and upper ellipses at their widest points, forming the side of the disc. The
  // top is drawn afterwards and hides the straight upper edge.
  canvas.rect(x - rx, y, rx * 2, thick, {
    fill: canvas.between([x - rx, 0], [x + rx, 0], ['#8ea6be', '#33465a', '#141d28']),
  });
  canvas.ellipse(x, y, rx, ry, { fill: canvas.linear(['#e6f1fb', '#7f98b1', '#41566c']) });
  canvas.ellipse(x, y, rx - 2.5, ry - 2, { fill: canvas.linear(['#17212d', '#2e4054']) });
  const ring: readonly Stop[] = tone ? [light, bright, color] : ['#8397ab', '#566a7e'];
  canvas.ellipse(x, y, rx * 0.72, ry * 0.72, { stroke: canvas.linear(ring), strokeWidth: width * 0.055 });
  if (tone) {
    // The suffixes add an alpha value to the colour, so tones must be written with six hex digits.
    canvas.ellipse(x, y, rx * 0.66, ry * 0.66, { fill: canvas.radial([light, [0.45, color], [1, `${deep}66`]]) });
    canvas.ellipse(x, y, rx, ry, { fill: canvas.radial([`${bright}99`, `${color}00`]), blend: 'screen' });
  } else {
    canvas.ellipse(x, y, rx * 0.3, ry * 0.3, { fill: '#566a7e' });
  }
  // Margins of 0.14 on both sides centre the sign. Coming last, it covers the back of the ring and
  // seems to stand on the platform.
  if (sign) canvas.place(sign, width * 0.14, 0, width * 0.72);
  return canvas.drawing;
}

/** The stretchable path between two stages. */
function way(stops: readonly Stop[], edge: string): Drawing {
  const [width, height] = [32, 14];
  const canvas = new Canvas(width, height);
  // Each radius is half the bar's height, which rounds the ends fully. The outer bar leaves one
  // unit free above and below.
  canvas.rect(0, 1, width, 12, { fill: edge, radius: 6, opacity: 0.8 });
  canvas.rect(1.5, 3, width - 3, 8, { fill: canvas.linear(stops), radius: 4 });
  return canvas.rect(4, 4, width - 8, 2, { fill: '#ffffff', radius: 1, opacity: 0.4 }).drawing;
}

/** The pin above the player's current stage. */
function marker(): Drawing {
  const [width, height] = [101, 116];
  const canvas = new Canvas(width, height);
  // Outlines a round head around (50.5, 48) with a point below. The factors 0.74 and 0.67 are the
  // sides of a right triangle with a hypotenuse of about 1, so the arc starts and ends on that
  // circle, and the large-arc flag takes it over the top. The tip moves in by 1.6 times the inset
  // because the sides meet there at an angle.
  const shape = (inset: number): string => {
    const radius = 45 - inset;
    const spread = radius * 0.74;
    return `M${50.5 - spread} ${48 + radius * 0.67}A${radius} ${radius} 0 1 1 ${50.5 + spread} ${48 + radius * 0.67}L50.5 ${113 - inset * 1.6}Z`;
  };
  canvas.path(shape(0), { fill: ink, filter: canvas.shadow(0, 2, 2, '#000000', 0.7) });
  canvas.path(shape(2), { fill: canvas.linear(['#fff6cf', '#ffc04b', '#b8600c']) });
  canvas.path(shape(6), { fill: canvas.linear(['#f27a62', '#b62c26', '#5e1212']) });
  canvas.circle(50.5, 48, 33, { fill: canvas.linear(['#1b2735', '#33475c']), stroke: '#ffd67a', strokeWidth: 2 });
  // A width of 55 from 23 puts the icon's middle at 50.5, the centre of the head.
  return canvas.place(icon('crossed-swords', 'gold', 80), 23, 20, 55).drawing;
}

/** Name plate of the current stage. */
function stagePlate(): Drawing {
  const [width, height] = [176, 40];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 2, width, height - 4, { fill: canvas.fading('#0b1422', 0.16, 'f2') });
  // Uses the same 0.16 as the plate's fill, so the lines fade along with it.
  const edge = canvas.fading('#ffc861', 0.16);
  return canvas.rect(0, 2, width, 1.5, { fill: edge }).rect(0, height - 3.5, width, 1.5, { fill: edge }).drawing;
}

/** A chapter's name plate on the world map. An icon goes at its left end. */
function chapterPlate(): Drawing {
  const [width, height] = [245, 47];
  const canvas = new Canvas(width, height);
  // The side tips move in by 1.3 times the inset: the slanted edges need about that much
  // horizontally to keep the rim as wide as on the straight edges.
  const shape = (inset: number): string =>
    polygon([
      [22 + inset, 3 + inset],
      [width - 18 - inset, 3 + inset],
      [width - 3 - inset * 1.3, 23],
      [width - 18 - inset, 42 - inset],
      [22 + inset, 42 - inset],
      [5 + inset * 1.3, 23],
    ]);
  canvas.path(shape(0), { fill: ink, filter: canvas.shadow(0, 2, 1.6, '#000000', 0.8) });
  canvas.path(shape(1.5), { fill: canvas.linear(['#d5e4f3', '#6d86a0', '#33465a']) });
  canvas.path(shape(3.5), { fill: canvas.linear(['#3b5067f2', '#1c2835f2']) });
  // Both ends are the gleam colour at zero alpha, so the line has no hard ends.
  const glow = canvas.between([60, 0], [width - 20, 0], [`${gleam}00`, '#ffc861', `${gleam}00`]);
  return canvas.rect(60, 39.5, width - 80, 1.8, { fill: glow }).drawing;
}

/** The round icon at the end of a chapter's plate. */
function seal(size: number, sign: string, tone: Tone): Drawing {
  const canvas = new Canvas(size, size);
  const [light, , color, deep] = tones[tone];
  const middle = size / 2;
  // The insets are fixed, so the dark rim is 1.5 wide and the coloured ring 2.5 at both 43 and 59.
  canvas.circle(middle, middle, middle - 2, { fill: ink });
  canvas.circle(middle, middle, middle - 3.5, { fill: canvas.linear([light, color, deep]) });
  canvas.circle(middle, middle, middle - 6, { fill: canvas.linear(['#2d3f52', '#121b26']) });
  return canvas.place(icon(sign, tone, 80), size * 0.17, size * 0.16, size * 0.66).drawing;
}

/**
 * `platform` shrinks this picture to 0.72 of its own width, about 58 for the 80 wide markers.
 */
const chest = (name: string): Drawing => modelPicture(name, [80, 80], { yaw: -24 });

/** Markers for the main line's maps (uiRes/battle). */
export const mapSigns = {
  btn_checkpoint_small: platform(52, undefined),
  btn_checkpoint_small2: platform(52, 'gold'),
  btn_checkpoint_big: platform(76, undefined, icon('crossed-swords', 'dark', 80)),
  btn_checkpoint_big2: platform(76, 'orange', icon('crossed-swords', 'gold', 80)),
  btn_checkpoint_big_boss: platform(98, 'red', icon('horned-skull', 'red', 100)),
  icon_box_small_1: platform(80, 'blue', chest('redChest')),
  icon_box_small_2: platform(80, 'gold', chest('openEmptyChest')),
  img_map_line_01: way(['#fff3c4', '#ffc04b', '#e8891c'], '#4a2105'),
  img_map_line_02: way(['#8ea2b6', '#5b6f84', '#3d4f62'], ink),
  img_checkpoint_battle: marker(),
  lab_map_01: stagePlate(),
  btn_world: emblem('world', 'cyan', 108),
  lab_word_01: chapterPlate(),
  img_word_lock_01: seal(43, 'padlock', 'silver'),
  img_word_pass: seal(59, 'laurel-crown', 'gold'),
};
