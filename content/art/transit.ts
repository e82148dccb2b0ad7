/*
 * Draws two parts of a heavy door: a wing covered in bolted plates, and the round lock. Both are
 * painted from back to front on one canvas, so later shapes cover earlier ones and the order of
 * the calls is part of the picture.
 */
import { Canvas, cut, type Drawing } from './Canvas';
import { ink } from './colors';
import { amber, plate, steel, steelButton } from './plates';
import { randomOf } from './random';

/** The left half of a heavy door. It closes along its right edge. */
export function doorWing(): Drawing {
  const [width, height] = [420, 1700];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#1a2531', '#2b3b4c', '#16202b', '#2b3b4c', '#1a2531']) });
  const pick = randomOf(8);
  for (let row = 0; row < 10; row++) {
    const y = 14 + row * 170;
    // The joint moves from row to row, but the right plate takes whatever the left one leaves.
    // With a split of 200 the plates span 12 to 212 and 224 to 376, so each row ends 8 before the
    // closing edge at 384.
    const split = pick(120, 260);
    for (const [x, room] of [
      [12, split],
      [24 + split, width - 68 - split],
    ] as const) {
      const panel = plate({ width: Math.round(room), height: 158, material: steel, cuts: [18, 6, 18, 6] }).drawing;
      canvas.place(panel, x, y);
      for (const [boltX, boltY] of [
        [x + 22, y + 24],
        [x + room - 24, y + 132],
      ] as const) {
        canvas.circle(boltX, boltY, 5, { fill: ink }).circle(boltX, boltY - 0.6, 3.4, { fill: '#8ba3bb' });
      }
    }
  }
  // The edge where the two halves meet.
  canvas.rect(width - 36, 0, 36, height, {
    fill: canvas.between([width - 36, 0], [width, 0], [ink, '#4d647c', '#1b2733']),
  });
  // Starting above the door and running past its bottom keeps the stripes regular at both ends:
  // the first one's upper corner lies at -2, and the last, at 1660, reaches down to 1726.
  for (let y = -20; y < height; y += 56) {
    canvas.path(`M${width - 30} ${y + 40}L${width - 8} ${y + 18}V${y + 44}L${width - 30} ${y + 66}Z`, {
      fill: '#e9a02a',
    });
  }
  return canvas.rect(width - 3, 0, 3, height, { fill: ink }).drawing;
}

/** The locking wheel. It looks the same after half a turn. */
export function doorLock(): Drawing {
  const size = 360;
  const middle = size / 2;
  const canvas = new Canvas(size, size);
  // Rings are full discs, so each one has to be smaller than the one before it, or it would hide
  // it. A slightly larger disc in ink leaves a dark outline.
  const ring = (radius: number, fill: string) => canvas.circle(middle, middle, radius, { fill });
  canvas.circle(middle, middle + 4, 170, { fill: '#000000', opacity: 0.6, filter: canvas.blur(5) });
  ring(168, ink);
  ring(164, canvas.linear(['#d3e4f5', '#6d86a0', '#26364a']));
  ring(156, canvas.linear(['#3b4f64', '#1c2835']));
  for (let i = 0; i < 12; i++) {
    // The same tooth at the top is turned about the centre in steps of 30 degrees, so twelve of
    // them close the circle.
    const tooth = cut(middle - 16, 10, 32, 30, 8, 8, 2, 2);
    canvas.path(tooth, {
      fill: canvas.linear(steelButton.body),
      stroke: ink,
      strokeWidth: 2,
      transform: `rotate(${i * 30} ${middle} ${middle})`,
    });
  }
  ring(118, ink);
  ring(114, canvas.linear(amber.rim));
  ring(107, canvas.linear(['#243242', '#101922']));
  for (const turn of [0, 180]) {
    const arm = cut(middle - 26, 48, 52, 130, 20, 20, 4, 4);
    canvas.path(arm, {
      fill: canvas.linear(amber.body),
      stroke: amber.line,
      strokeWidth: 3,
      transform: `rotate(${turn} ${middle} ${middle})`,
    });
  }
  // The hub comes after the arms because it hides their inner ends, which reach down to 178, just
  // short of the centre at 180.
  ring(46, ink);
  ring(42, canvas.linear(['#d3e4f5', '#5d7188', '#26364a']));
  return canvas.circle(middle, middle, 26, { fill: canvas.radial(['#fffdf0', '#ffd67a', '#d97a10']) }).drawing;
}
