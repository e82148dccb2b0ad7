/*
 * Draws the workshop background, a glowing armour figure inside a dial, and three small pieces
 * that go with it: the stamp of an inactive part, the banner for a new tier and the ground for a
 * line of text. The background is layered from the honeycomb up to the figure, and the dark
 * corners go on last so that they dim what lies beneath. Each exported function makes its own
 * canvas; the shared size and centre serve only the background.
 */
import { Canvas, type Drawing, polygon } from './Canvas';
import { ink } from './colors';
import { outline } from './icons';
import { lettering } from './lettering';

/** Drawn at half its display size. */
const [width, height] = [480, 853];
const [x, y] = [240, 400];
const light = '#58c8ff';

/** A workshop's projection of the armour that suits are made for. */
export function suitHall(): Drawing {
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#050a12', '#0d1d2e', '#123049', '#0a1827', '#04080e']) });
  cells(canvas);
  canvas.circle(x, y, 215, { fill: canvas.radial([`${light}55`, [0.5, `${light}22`], `${light}00`]) });
  for (const [radius, strokeWidth, opacity] of [
    [178, 1, 0.35],
    [166, 4, 0.16],
    [132, 1, 0.45],
  ] as const) {
    canvas.circle(x, y, radius, { stroke: light, strokeWidth, opacity });
  }
  for (let i = 0; i < 72; i++) {
    const angle = (i / 72) * Math.PI * 2;
    // Ticks stand 5 degrees apart, and every sixth one is longer and amber, which makes twelve of
    // those.
    const far = i % 6 ? 172 : 178;
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    canvas.path(`M${x + dx * 166} ${y + dy * 166}L${x + dx * far} ${y + dy * far}`, {
      stroke: i % 6 ? light : '#ffc35c',
      strokeWidth: i % 6 ? 0.8 : 2.4,
      opacity: 0.7,
    });
  }
  figure(canvas);
  canvas.ellipse(x, 566, 120, 22, { fill: canvas.radial([`${light}88`, `${light}00`]) });
  const corners = canvas.radial([[0.4, '#00000000'], '#000000bb'], [0.5, 0.46], 0.72);
  return canvas.rect(0, 0, width, height, { fill: corners }).drawing;
}

function cells(canvas: Canvas): void {
  const side = 26;
  const shapes: string[] = [];
  for (let row = 0; row * side * 1.5 < height + side; row++) {
    for (let column = 0; column * side * 1.74 < width + side; column++) {
      // Hexagons of radius 26 with a point at the top are about 45 wide, so columns step by 1.74
      // radii and rows by 1.5, and odd rows shift by half a column to interlock.
      const [cx, cy] = [(column + (row % 2) / 2) * side * 1.74, row * side * 1.5];
      shapes.push(
        polygon(
          Array.from({ length: 6 }, (_, i) => {
            const angle = (Math.PI / 3) * i - Math.PI / 2;
            return [cx + Math.cos(angle) * side, cy + Math.sin(angle) * side] as const;
          }),
        ),
      );
    }
  }
  canvas.path(shapes.join(''), { stroke: light, strokeWidth: 0.8, opacity: 0.1 });
}

/** The armour hologram and its projector beam. */
function figure(canvas: Canvas): void {
  const path = outline('battle-mech');
  const scale = 0.62;
  // Puts the icon's point (256, 262) on the dial's centre. Paths drawn with this transform count
  // in icon units, so the gradient runs from 0 to 512 and the stroke width is divided by the scale
  // to stay 1.6 on the canvas.
  const transform = `translate(${x - 256 * scale} ${y - 262 * scale}) scale(${scale})`;
  canvas.path(path, { fill: light, opacity: 0.4, filter: canvas.blur(12), transform });
  canvas.path(path, { fill: canvas.between([0, 0], [0, 512], [`${light}77`, `${light}2a`]), transform });
  canvas.path(path, { stroke: '#c9f0ff', strokeWidth: 1.6 / scale, opacity: 0.75, transform });
  const lines = Array.from({ length: 70 }, (_, i) => `M90 ${250 + i * 4.5}h300v1.4h-300Z`).join('');
  canvas.path(lines, { fill: ink, opacity: 0.22 });
}

/** The faint icon of a part that is not activated. */
export function partStamp(sign: string): Drawing {
  const canvas = new Canvas(80, 80);
  const transform = 'translate(4 4) scale(0.14)';
  // The outer shift applies after the scaling, so the pale copy shows 1.4 below the dark one, like
  // a lit lower edge.
  canvas.path(outline(sign), { fill: '#b9d4ee', opacity: 0.3, transform: `translate(0 1.4) ${transform}` });
  return canvas.path(outline(sign), { fill: '#0b1017', opacity: 0.85, transform }).drawing;
}

/** Floats over the screen when a part has reached its next tier. */
export function tierBanner(text: string): Drawing {
  const [wide, high] = [560, 130];
  const canvas = new Canvas(wide, high);
  canvas.rect(0, 20, wide, 90, { fill: canvas.fading('#2a1602', 0.3, 'ee') });
  for (const at of [20, 108]) canvas.rect(0, at, wide, 2.5, { fill: canvas.fading('#ffc35c', 0.35) });
  // The first call only measures the text and the second places it in the middle: a width of 300
  // would start at 130.
  const long = lettering(text, 72, 0, 0, 14).width;
  const { letters } = lettering(text, 72, (wide - long) / 2, 92, 14);
  for (const { path, transform } of letters) {
    canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 130, transform });
    canvas.path(path, { fill: canvas.linear(['#fff6cf', '#ffd25e', '#f0901e']), transform });
  }
  return canvas.drawing;
}

/** Background for a line of text. */
export function lineGround(): Drawing {
  const [wide, high] = [560, 64];
  const canvas = new Canvas(wide, high);
  return canvas.rect(0, 0, wide, high, { fill: canvas.fading(ink, 0.25, 'cc') }).drawing;
}
