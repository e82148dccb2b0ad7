/*
 * Builds the title picture by painting the same letters many times, so that rims and depth come
 * from what each layer leaves uncovered of the one below. Text is measured first and laid out
 * again at the centred position. The order of the layers carries the effect: glow, depth,
 * outlines, face, then the flash across the break, and at the end the small second line with its
 * side strokes.
 */
import { Canvas, type Drawing } from './Canvas';
import { lettering } from './lettering';

/** The game's name in cut steel with a helix through it. */
export function logo(): Drawing {
  const [width, height] = [640, 280];
  const canvas = new Canvas(width, height);
  const size = 178;
  const title = lettering('破晓序列', size);
  const { letters } = lettering('破晓序列', size, (width - title.width) / 2 - 8, 186);
  const glow = canvas.blur(16);
  // `strokeWidth` is in pixels and is divided by the glyph scale, as the letters are scaled by
  // their transforms: 22 / 0.178 is about 124 units. Filter and opacity go on the group, so that
  // overlapping strokes of neighbouring letters fade as one shape.
  const layer = (
    paint: { fill?: string; stroke?: string; strokeWidth?: number; filter?: string; opacity?: number },
    down = 0,
  ) => {
    const scaled = { ...paint, strokeWidth: paint.strokeWidth && paint.strokeWidth / (size / 1000) };
    canvas.group({ filter: paint.filter, opacity: paint.opacity, transform: `translate(0 ${down})` }, () => {
      for (const { path, transform } of letters)
        canvas.path(path, { ...scaled, filter: undefined, opacity: undefined, transform });
    });
  };
  layer({ fill: '#29b6ff', stroke: '#29b6ff', strokeWidth: 22, filter: glow, opacity: 0.7 });
  // Six copies, from 9 pixels lower up to 1.5, the deepest first, merge into a solid side.
  for (let down = 9; down > 0; down -= 1.5) layer({ fill: '#050b14', stroke: '#050b14', strokeWidth: 15 }, down);
  layer({ fill: '#0a1524', stroke: '#0a1524', strokeWidth: 15 });
  const rim = canvas.between([0, -860], [0, 120], ['#fff3c9', [0.45, '#ffb43c'], [0.55, '#8a4a08'], '#ffd27a']);
  layer({ fill: rim, stroke: rim, strokeWidth: 8.5 });
  layer({ fill: '#0b1a2c', stroke: '#0b1a2c', strokeWidth: 4 });
  // The stops at 0.5 and 0.515 almost meet, which gives a hard edge in the gradient. It lies near
  // −370 units, about y 120 in the picture, where the flash crosses.
  const face = canvas.between(
    [0, -860],
    [0, 120],
    ['#ffffff', [0.34, '#d4ecff'], [0.5, '#8fc4ea'], [0.515, '#2d6c9e'], [0.7, '#7fc0ee'], '#f2fbff'],
  );
  layer({ fill: face });
  strike(canvas, width);
  const subtitle = lettering('DAWN SEQUENCE', 34, 0, 0, 11);
  const small = lettering('DAWN SEQUENCE', 34, (width - subtitle.width) / 2, 250, 11);
  const gold = canvas.between([0, -760], [0, 0], ['#fff6d8', '#ffbf52']);
  for (const { path, transform } of small.letters) {
    canvas
      .path(path, { fill: gold, stroke: '#0a1018', strokeWidth: 90, transform })
      .path(path, { fill: gold, transform });
  }
  for (const side of [-1, 1]) {
    const [from, to] = [width / 2 + side * (subtitle.width / 2 + 18), width / 2 + side * (width / 2 - 30)];
    canvas.path(`M${from} 238H${to}`, {
      stroke: canvas.between([from, 0], [to, 0], ['#ffcf70', '#ffcf7000']),
      strokeWidth: 2.5,
    });
  }
  return canvas.drawing;
}

/** A flash of light along the break of the steel. */
function strike(canvas: Canvas, width: number): void {
  const y = 116;
  const beam = canvas.between(
    [0, 0],
    [width, 0],
    ['#7fdcff00', [0.3, '#7fdcff'], [0.5, '#ffffff'], [0.7, '#7fdcff'], '#7fdcff00'],
  );
  canvas.path(`M10 ${y + 10}L${width - 10} ${y - 10}`, {
    stroke: beam,
    strokeWidth: 7,
    filter: canvas.blur(5),
    blend: 'screen',
  });
  canvas.path(`M10 ${y + 10}L${width - 10} ${y - 10}`, { stroke: beam, strokeWidth: 1.4, opacity: 0.9 });
  const star = canvas.radial(['#ffffff', [0.2, '#bfeaff'], [1, '#5fc8ff00']]);
  // The beam climbs from 126 to 106, so at x 470 it passes at about 111; the star at 112 sits on
  // it.
  canvas.ellipse(470, y - 4, 46, 46, { fill: star, opacity: 0.55, blend: 'screen' });
  canvas.ellipse(470, y - 4, 90, 3, { fill: star }).ellipse(470, y - 4, 2.4, 44, { fill: star });
}
