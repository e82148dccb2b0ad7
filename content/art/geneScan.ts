/*
 * Draws the pieces of a scanner screen, each on its own canvas: a glowing line, three rings, a
 * fingerprint pad, and a cover of plates with a striped seam. No piece depends on another. The
 * record at the end runs the functions while the module loads, so importing it does all the
 * drawing at once and later uses share the results.
 */
import { Canvas, cut, type Drawing } from './Canvas';
import { gleam, ink } from './colors';
import { outline } from './icons';

const cyan = '#5fe3ff';

/** The scan line that moves over the body. */
function scanLine(): Drawing {
  const [width, height] = [650, 90];
  const canvas = new Canvas(width, height);
  canvas.rect(10, 0, width - 20, 76, { fill: canvas.linear([`${cyan}00`, `${cyan}44`]) });
  // Runs from left to right and is transparent at both ends, so the line has no hard ends. The
  // glow and the sharp line share it.
  const along = canvas.between(
    [0, 0],
    [width, 0],
    [`${cyan}00`, [0.12, cyan], [0.5, '#f2fcff'], [0.88, cyan], `${cyan}00`],
  );
  canvas.rect(0, 70, width, 12, { fill: along, opacity: 0.5, filter: canvas.blur('0 3') });
  return canvas.rect(0, 74, width, 4, { fill: along }).drawing;
}

/** A ring of dashes and marks around the scanned hero. */
function ring(size: number, dashes: number, opacity: number): Drawing {
  const canvas = new Canvas(size, size);
  const middle = size / 2;
  // The margin of 10 holds the outer arcs: they lie at radius + 5 with half a stroke of 2.5, so
  // 2.5 remain free.
  const radius = middle - 10;
  const at = (turn: number, distance: number) =>
    `${(middle + Math.cos(turn) * distance).toFixed(1)} ${(middle + Math.sin(turn) * distance).toFixed(1)}`;
  canvas.circle(middle, middle, radius, { stroke: cyan, strokeWidth: 1.5, opacity: opacity * 0.6 });
  const step = (Math.PI * 2) / dashes;
  for (let i = 0; i < dashes; i++) {
    // Long marks are evenly spaced only if `dashes` is a multiple of 4, as 96, 72 and 60 are.
    const isLong = i % 4 === 0;
    const from = at(i * step, radius - (isLong ? 14 : 7));
    canvas.path(`M${from}L${at(i * step, radius)}`, { stroke: cyan, strokeWidth: isLong ? 3 : 1.5, opacity });
  }
  for (const start of [0.2, 2.3, 4.4]) {
    // An arc of 0.9 radians is less than half a turn, hence the large-arc flag 0; the sweep flag 1
    // follows growing angles, since y points down.
    const arc = `M${at(start, radius + 5)}A${radius + 5} ${radius + 5} 0 0 1 ${at(start + 0.9, radius + 5)}`;
    canvas.path(arc, { stroke: cyan, strokeWidth: 5, opacity });
  }
  return canvas.drawing;
}

/** The fingerprint pad. */
function pad(): Drawing {
  const size = 200;
  const canvas = new Canvas(size, size);
  canvas.circle(100, 100, 96, { fill: ink, filter: canvas.shadow(0, 3, 3, '#000000', 0.8) });
  canvas.circle(100, 100, 93, { fill: canvas.linear(['#e6f1fb', '#7790aa', '#2c3a4a'], 70) });
  canvas.circle(100, 100, 84, { fill: ink });
  canvas.circle(100, 100, 81, { fill: canvas.radial(['#1d5a72', '#0d2c3d', '#06131d'], [0.5, 0.42], 0.6) });
  canvas.circle(100, 100, 78, { stroke: cyan, strokeWidth: 2, opacity: 0.6 });
  const transform = 'translate(40 40) scale(0.234)';
  const lines = outline('finger-print');
  canvas.path(lines, { fill: cyan, opacity: 0.6, filter: canvas.blur(16), transform });
  return canvas.path(lines, { fill: canvas.linear(['#e8fbff', cyan, '#2596c4']), transform }).drawing;
}

/** The edge at which the two halves of the cover meet. */
function seam(): Drawing {
  const [width, height] = [96, 44];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#4a6078', '#2b3a4b', '#121a24']) });
  // Stripes repeat every 48 and the width is two periods, so when tiled the stripe cut at the
  // right edge continues in the one cut at the left.
  for (const x of [-24, 24, 72]) canvas.path(`M${x + 24} 8H${x + 48}L${x + 24} 36H${x}Z`, { fill: gleam });
  canvas.rect(0, 0, width, 3, { fill: '#c4d6e8' });
  return canvas.rect(0, height - 4, width, 4, { fill: ink }).drawing;
}

/** Two rows of armour plates for the cover. Tiles horizontally. */
function armour(): Drawing {
  const [width, height] = [420, 240];
  const canvas = new Canvas(width, height * 2);
  canvas.rect(0, 0, width, height * 2, { fill: ink });
  // The second row is shifted by half a plate: its two plates are cut at the left and right edges,
  // and their halves meet when the picture repeats.
  for (const [x, y] of [
    [0, 0],
    [-width / 2, height],
    [width / 2, height],
  ] as const) {
    canvas.path(cut(x + 2, y + 2, width - 4, height - 4, 16), {
      fill: canvas.linear(['#26333f', '#1b2531', '#18212c']),
      stroke: canvas.linear(['#6d86a066', '#2b3a4b55', ink]),
      strokeWidth: 1.6,
    });
    canvas.path(cut(x + 22, y + 20, width - 44, height - 40, 12), { stroke: `${ink}88`, strokeWidth: 2 });
  }
  return canvas.drawing;
}

export const geneScanPictures = {
  img_armour: armour(),
  img_detection_line: scanLine(),
  img_ring0: ring(600, 96, 0.7),
  img_ring1: ring(500, 72, 0.9),
  img_ring2: ring(400, 60, 0.6),
  img_finger: pad(),
  img_seam: seam(),
};
