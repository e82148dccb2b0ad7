/*
 * Draws the parts of a talent tree: sockets, a halo, conduits with their joints, and a button,
 * plus a sign for each talent in the feature's data. Sockets are stacks of shrinking octagons,
 * where every layer covers the middle of the last and leaves a border. Conduits and joints share
 * their colours so that they look like one line when put together.
 */
import { pictureOf, talents } from '#content/features/talents';
import { Canvas, type Drawing, type Point, polygon } from '../Canvas';
import { ink } from '../colors';
import { icon, type Tone, tones } from '../icons';

const side = 124;
const middle = side / 2;

const octagon = (radius: number): string =>
  polygon(
    Array.from({ length: 8 }, (_, i): Point => {
      // The half step puts the first corner at 22.5 degrees, so the octagon has flat sides at the
      // top, bottom, left and right instead of points.
      const angle = (Math.PI / 4) * (i + 0.5);
      return [middle + Math.cos(angle) * radius, middle + Math.sin(angle) * radius];
    }),
  );

/** A talent's socket. The rarest talents get a double border. */
function socket(tone: Tone, isDouble = false): Drawing {
  const [light, bright, color, deep] = tones[tone];
  const canvas = new Canvas(side, side);
  canvas.path(octagon(61), { fill: ink, filter: canvas.shadow(0, 2, 3, '#000000', 0.7) });
  canvas.path(octagon(59), { fill: canvas.linear([light, color, deep], 60) });
  canvas.path(octagon(54), { fill: ink });
  if (isDouble) {
    canvas.path(octagon(52.5), { fill: canvas.linear([deep, bright, deep], 120) });
    canvas.path(octagon(50), { fill: ink });
  }
  // Must be smaller than the ink beneath it, so that a dark line remains: 1 inside the double
  // border's 50, or 1.5 inside the plain 54.
  const ground = isDouble ? 49 : 52.5;
  canvas.path(octagon(ground), {
    fill: canvas.radial([`${color}cc`, [0.65, `${deep}aa`], '#0a1019'], [0.5, 0.6], 0.7),
  });
  return canvas.ellipse(middle, 36, 34, 16, { fill: canvas.linear(['#ffffff3a', '#ffffff00']) }).drawing;
}

/** Light behind the talents that matter most. */
function halo(): Drawing {
  const size = 216;
  const canvas = new Canvas(size, size);
  const center = size / 2;
  canvas.circle(center, center, 106, { fill: canvas.radial(['#4fd8ff99', [0.6, '#2a7fff44'], '#2a7fff00']) });
  const rays = Array.from({ length: 16 }, (_, i) => {
    // Gives a point on a circle about the centre as text for a path.
    const at = (angle: number, radius: number) =>
      `${center + Math.cos(angle) * radius} ${center + Math.sin(angle) * radius}`;
    const angle = (Math.PI / 8) * i;
    // A narrow triangle whose base lies at radius 58. Even rays reach 102 and odd ones 84, so long
    // and short alternate every 22.5 degrees.
    return `M${at(angle - 0.05, 58)}L${at(angle, i % 2 ? 84 : 102)}L${at(angle + 0.05, 58)}Z`;
  });
  return canvas.path(rays.join(''), { fill: '#a8ecff', opacity: 0.45 }).drawing;
}

const thickness = 16;

/** A conduit between talents, to be stretched along its length. */
function conduit(isUpright: boolean): Drawing {
  const length = 40;
  const [width, height] = isUpright ? [thickness, length] : [length, thickness];
  const canvas = new Canvas(width, height);
  // Turns the gradients across the conduit: 0 runs from left to right, 90 downwards. The colours
  // don't vary along the length, so stretching leaves them unchanged.
  const across = isUpright ? 0 : 90;
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#4fd8ff00', '#4fd8ff88', '#4fd8ff00'], across) });
  // Insets just the long sides. The bar still reaches both ends, so neighbouring pieces meet
  // without a gap.
  const bar = (inset: number, fill: string) =>
    isUpright
      ? canvas.rect(inset, 0, width - 2 * inset, height, { fill })
      : canvas.rect(0, inset, width, height - 2 * inset, { fill });
  bar(4, '#0b2233');
  return bar(5.5, canvas.linear(['#4fd8ff', '#dffaff', '#4fd8ff'], across)).drawing;
}

/** The joint where a conduit continues or turns. */
function joint(): Drawing {
  const canvas = new Canvas(26, 26);
  canvas.circle(13, 13, 12, { fill: canvas.radial(['#4fd8ffcc', '#4fd8ff00']) });
  // At 14 across, this covers the ends of the dark bars, which are 8 thick.
  canvas.circle(13, 13, 7, { fill: '#0b2233' });
  return canvas.circle(13, 13, 5.5, { fill: canvas.radial(['#ffffff', '#4fd8ff']) }).drawing;
}

/** The minus button. */
function minus(): Drawing {
  const [light, , color, deep] = tones.red;
  const canvas = new Canvas(42, 42);
  canvas.circle(21, 21, 18, { fill: ink, filter: canvas.shadow(0, 1, 1.5, '#000000', 0.7) });
  canvas.circle(21, 21, 16.5, { fill: canvas.linear([light, color, deep]) });
  // Centred on the disc: 12 + 18 / 2 and 18 + 6 / 2 are both 21.
  return canvas.rect(12, 18, 18, 6, { fill: '#ffffff', radius: 2 }).drawing;
}

export default {
  img_talent_05: socket('blue'),
  lab_genes_b1: socket('purple', true),
  img_talent_a1: socket('gold', true),
  halo: halo(),
  line_x: conduit(false),
  line_y: conduit(true),
  joint: joint(),
  minus: minus(),
  ...Object.fromEntries(talents.map((talent) => [pictureOf(talent), icon(...talent.sign, 84)])),
};
