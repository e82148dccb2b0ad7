/** Renders display nodes as SVG. */
import sharp from 'sharp';
import type { Content, DisplayNode, Picture, TextPiece } from '#engine';

interface Part {
  x: number;
  y: number;
  width: number;
  height: number;
}

/**
 * Data URLs of parts already cut out, by url and rectangle. A picture that is shown often is thus
 * cut and encoded once and then reused.
 */
const images = new Map<string, string>();
const wholeOf = ({ width, height }: Picture): Part => ({ x: 0, y: 0, width, height });

async function imageOf({ url, sheet, frame }: Picture, { x, y, width, height }: Part): Promise<string> {
  const key = [url, x, y, width, height].join();
  const known = images.get(key);
  if (known) return known;
  // The part is relative to the picture, and the frame is where the picture lies in its sheet:
  // with a frame at 100, an x of 10 is cut at 110. Sharp accepts whole pixels and no empty areas,
  // hence the rounding and the minimum of 1.
  const part = {
    left: Math.round((frame?.x ?? 0) + x),
    top: Math.round((frame?.y ?? 0) + y),
    width: Math.max(1, Math.round(width)),
    height: Math.max(1, Math.round(height)),
  };
  const image = await sharp(`public/${sheet}`).extract(part).png().toBuffer();
  const data = `data:image/png;base64,${image.toString('base64')}`;
  images.set(key, data);
  return data;
}

async function piece(picture: Picture, from: Part, to: Part): Promise<string> {
  // Empty cells are normal, for instance when a grid has a border of 0. They must not reach
  // imageOf, which would widen them to a pixel.
  if (to.width <= 0 || to.height <= 0 || from.width <= 0 || from.height <= 0) return '';
  const box = `x="${to.x}" y="${to.y}" width="${to.width}" height="${to.height}"`;
  return `<image ${box} preserveAspectRatio="none" xlink:href="${await imageOf(picture, from)}"/>`;
}

/**
 * Without a grid the part is stretched over the whole size. With one, the corners keep their size
 * while the edges and the middle stretch. A picture 100 wide with borders of 20 and 30 is cut at
 * 0, 20, 70 and 100; drawn 200 wide, these go to 0, 20, 170 and 200, so its middle grows from 50
 * to 150.
 */
async function drawPicture(content: Extract<Content, { kind: 'picture' }>): Promise<string> {
  const { picture, width, height, grid, part = wholeOf(picture) } = content;
  if (!grid) return piece(picture, part, { x: 0, y: 0, width, height });
  const [top, right, bottom, left] = grid;
  const columns = [0, left, picture.width - right, picture.width];
  const rows = [0, top, picture.height - bottom, picture.height];
  const toColumns = [0, left, width - right, width];
  const toRows = [0, top, height - bottom, height];
  // One of the nine cells, between two neighbouring cuts in each direction. It serves both for the
  // source and for the target.
  const cell = (x: number[], y: number[], column: number, row: number): Part => ({
    x: x[column]!,
    y: y[row]!,
    width: x[column + 1]! - x[column]!,
    height: y[row + 1]! - y[row]!,
  });
  let svg = '';
  for (let row = 0; row < 3; row++) {
    for (let column = 0; column < 3; column++) {
      svg += await piece(picture, cell(columns, rows, column, row), cell(toColumns, toRows, column, row));
    }
  }
  return svg;
}

async function drawText(item: TextPiece): Promise<string> {
  // A picture within a text has its own place and size, so the item itself is the target.
  if ('picture' in item) return piece(item.picture, wholeOf(item.picture), item);
  const { text, x, y, style } = item;
  const font = `font-family="Noto Sans CJK SC" font-size="${style.fontSize}" font-weight="${style.bold ? 700 : 400}"`;
  // SVG places text by its baseline, while y is the top of the piece. The baseline is put at 0.9
  // of the font size: size 20 at y 10 gives 28.
  const at = `x="${x}" y="${y + style.fontSize * 0.9}"${style.underline ? ' text-decoration="underline"' : ''}`;
  // SVG centres a stroke on the outline of the letters. Twice the width leaves the wanted width
  // outside, and the filled text drawn over it covers the inner half.
  const line = `stroke="${style.strokeColor}" stroke-width="${style.stroke * 2}" stroke-linejoin="round"`;
  // The ampersand has to be first, or it would escape the one in "&lt;" again.
  const words = text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');
  const outline = style.stroke ? `<text ${font} ${at} fill="none" ${line}>${words}</text>` : '';
  return `${outline}<text ${font} ${at} fill="${style.color}">${words}</text>`;
}

async function drawContent(content: Content | null): Promise<string> {
  if (content?.kind === 'picture') return drawPicture(content);
  if (content?.kind === 'text') return (await Promise.all(content.pieces.map(drawText))).join('');
  if (content?.kind !== 'shapes') return '';
  const shapes = content.commands.map((shape) => {
    // Shapes other than rectangles are left out of the picture.
    if (shape.kind !== 'rect') return '';
    const { x, y, width, height, fill = 'none', line = 'none' } = shape;
    return `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}" stroke="${line}"/>`;
  });
  return shapes.join('');
}

export async function draw(node: DisplayNode): Promise<string> {
  // Leaves out the whole branch, children included.
  if (!node.visible || node.alpha === 0) return '';
  const { scrollRect } = node;
  let inner = await drawContent(node.content);
  // One after the other, because later SVG elements cover earlier ones: children lie over the
  // content of their parent, and later children over earlier ones.
  for (const child of node.children) inner += await draw(child);
  if (scrollRect) {
    const { x, y, width, height } = scrollRect;
    // A nested svg clips to its size, and its viewBox does the scrolling: with y at 100, what lies
    // at 100 appears at the top.
    inner = `<svg width="${width}" height="${height}" viewBox="${x} ${y} ${width} ${height}">${inner}</svg>`;
  }
  const turn = node.rotation ? ` rotate(${node.rotation})` : '';
  // SVG applies these from right to left: pivot to the origin, scale, turn, then move into place.
  // With pivot 50, scale 2 and x 100, a point at 60 goes to 10, 20 and finally 120.
  const place = `translate(${node.x} ${node.y})${turn} scale(${node.scaleX} ${node.scaleY}) translate(${-node.pivotX} ${-node.pivotY})`;
  const faded = node.alpha < 1 ? ` opacity="${node.alpha}"` : '';
  return `<g transform="${place}"${faded}>${inner}</g>`;
}
