/*
 * Draws the four pieces of a dialogue screen: the panel, the name plate, the shade at the bottom
 * edge and a small arrow pointing down. Apart from the shade, which is a single gradient, each
 * piece stacks several shapes on its own canvas, so later calls cover earlier ones. All four are
 * drawn once, when the module loads.
 */
import { Canvas, cut, type Drawing, polygon } from './Canvas';
import { gilt, gleam, ink } from './colors';

/** Dialogue background: dark glass in a thin steel frame with amber corners. */
function panel(): Drawing {
  const [width, height] = [200, 140];
  const canvas = new Canvas(width, height);
  canvas.path(cut(4, 4, width - 8, height - 8, 22), {
    fill: canvas.linear(['#1c2836f2', '#111925f2', `${ink}f5`]),
    filter: canvas.shadow(0, 3, 3, '#000000', 0.6),
  });
  canvas.path(cut(5, 5, width - 10, height - 10, 22), {
    stroke: canvas.linear(['#c4d6e8', '#5d7690', '#2c3d4f']),
    strokeWidth: 2,
  });
  canvas.path(cut(11, 11, width - 22, height - 22, 18), { stroke: '#8fa9c430', strokeWidth: 1 });
  const corner = 'M5 44V26L26 5H44L40 11H29L11 29V40Z';
  const metal = canvas.linear(['#ffe9ad', gleam, '#a85a0a'], 60);
  canvas.path(corner, { fill: metal });
  // Half a turn about the panel's middle sends the top left bracket to the bottom right: (5, 44)
  // lands on (195, 96).
  canvas.path(corner, { fill: metal, transform: `rotate(180 ${width / 2} ${height / 2})` });
  return canvas.drawing;
}

/** The speaker's name plate, which fades out to the right. */
function namePlate(): Drawing {
  const [width, height] = [220, 60];
  const canvas = new Canvas(width, height);
  // Gives nested copies of one outline: the gold at inset 1 shows as a rim 2 wide around the steel
  // at inset 3. The factor 1.6 allows for the slanted right side.
  const shape = (inset: number): string =>
    polygon([
      [4 + inset, 4 + inset],
      [width - 26 - inset, 4 + inset],
      [width - 4 - inset * 1.6, height - 8 - inset],
      [4 + inset, height - 8 - inset],
    ]);
  canvas.path(shape(0), { fill: ink, filter: canvas.shadow(0, 3, 2.5, '#000000', 0.8) });
  canvas.path(shape(1), { fill: canvas.linear(['#ffe9ad', gleam, '#a85a0a']) });
  canvas.path(shape(3), { fill: canvas.linear(['#3e5268', '#27374a', '#1a2534']) });
  canvas.rect(10, 10, 5, height - 24, { fill: canvas.linear(gilt) });
  return canvas.drawing;
}

/** Dark gradient at the bottom edge, where the characters stand. */
function shade(): Drawing {
  // The colour changes only from top to bottom, so a narrow strip can be stretched sideways
  // without loss.
  const [width, height] = [16, 260];
  const canvas = new Canvas(width, height);
  return canvas.rect(0, 0, width, height, { fill: canvas.linear([`${ink}00`, `${ink}cc`, `${ink}f2`]) }).drawing;
}

function next(): Drawing {
  const canvas = new Canvas(28, 28);
  canvas.path('M3 6H25L14 23Z', { fill: ink, filter: canvas.shadow(0, 2, 1.5, '#000000', 0.8) });
  return canvas.path('M5 7H23L14 21Z', { fill: canvas.linear(['#ffe9a8', gleam, '#e07d12']) }).drawing;
}

export const talkPictures = { talk_panel: panel(), talk_name: namePlate(), talk_shade: shade(), talk_next: next() };
