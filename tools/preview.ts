/** Draws a built scene without a browser: `npx tsx --tsconfig tsconfig.tools.json tools/preview.ts login/LoginView out.png [height]`. */
import { readFileSync, writeFileSync } from 'node:fs';
import { Resvg } from '@resvg/resvg-js';
import sharp from 'sharp';
import { Atlas } from '../src/engine/assets/Atlas';
import type { Content, DisplayNode, Picture, TextPiece } from '../src/engine/core';
import { List, services, stage, View } from '../src/engine/core';
import { filesBelow } from './content/output';

const [scene = '', output = 'scene.png', height = '1334', ...states] = process.argv.slice(2);
const pictures = new Map<string, Picture>();
const images = new Map<string, string>();

for (const file of filesBelow('public').filter((path) => path.endsWith('.atlas'))) {
  const sheet = file.replace('.atlas', '.png');
  const { width = 0, height: tall = 0 } = await sharp(`public/${sheet}`).metadata();
  const atlas = new Atlas(JSON.parse(readFileSync(`public/${file}`, 'utf8')), {
    url: sheet,
    width,
    height: tall,
    sheet,
  });
  for (const [path, picture] of atlas.pictures) pictures.set(path, picture);
}
for (const file of filesBelow('public/uiRes').filter((path) => /\.(png|jpg)$/.test(path))) {
  const url = `uiRes/${file}`;
  const { width = 0, height: tall = 0 } = await sharp(`public/${url}`).metadata();
  if (!pictures.has(url)) pictures.set(url, { url, width, height: tall, sheet: url });
}
services.pictures = {
  get: (path) => pictures.get(path),
  load: (path, done) => done(pictures.get(path)),
  atlas: () => [],
};
services.sceneFiles = { get: (path) => JSON.parse(readFileSync(`public/${path}.scene`, 'utf8')) };

class Preview extends View {
  protected override createChildren(): void {
    this.loadScene(`Scenes/${scene}`);
  }
}

/** Changes from the command line: "loginPanel.visible=true", or "list.array=3" for as many empty items. */
function apply(view: DisplayNode, change: string): void {
  const [, name = '', field = '', value = ''] = /^(\w*)\.(\w+)=(.*)$/s.exec(change) ?? [];
  const node = name ? (view.findDeep(name) ?? view) : view;
  const parsed: unknown = /^(true|false|-?\d+(\.\d+)?|[[{"].*)$/s.test(value) ? JSON.parse(value) : value;
  const items =
    node instanceof List && typeof parsed === 'number' ? Array.from({ length: parsed }, () => ({})) : parsed;
  Object.assign(node, { [field]: node instanceof List && field === 'array' ? items : parsed });
}

const view = new Preview();
stage.size(750, Number(height));
stage.addChild(view);
view.size(750, Number(height));
for (const [name, edges] of Object.entries({
  bg: { top: 0, bottom: 0, centerX: 0, scaleX: Number(height) / 1334, scaleY: Number(height) / 1334 },
  main_box: { centerX: 0, centerY: 0 },
  UImask: { top: 0, bottom: 0, left: 0, right: 0 },
})) {
  const child = view.getChildByName(name);
  if (child) Object.assign(child, edges);
}
for (const change of states) apply(view, change);
for (let frame = 0; frame < 3; frame++) stage.update(16);

async function imageOf({ url, sheet, frame }: Picture): Promise<string> {
  const known = images.get(url);
  if (known) return known;
  const whole = sharp(`public/${sheet}`);
  const part = frame ? whole.extract({ left: frame.x, top: frame.y, width: frame.width, height: frame.height }) : whole;
  const data = `data:image/png;base64,${(await part.png().toBuffer()).toString('base64')}`;
  images.set(url, data);
  return data;
}

interface Part {
  x: number;
  y: number;
  width: number;
  height: number;
}

async function piece(picture: Picture, from: Part, to: Part): Promise<string> {
  if (to.width <= 0 || to.height <= 0 || from.width <= 0 || from.height <= 0) return '';
  const box = `x="${to.x}" y="${to.y}" width="${to.width}" height="${to.height}"`;
  const view = `viewBox="${from.x} ${from.y} ${from.width} ${from.height}" preserveAspectRatio="none"`;
  const image = `<image width="${picture.width}" height="${picture.height}" xlink:href="${await imageOf(picture)}"/>`;
  return `<svg ${box} ${view}>${image}</svg>`;
}

async function drawPicture(content: Extract<Content, { kind: 'picture' }>): Promise<string> {
  const { picture, width, height, grid, part } = content;
  const whole = part ?? { x: 0, y: 0, width: picture.width, height: picture.height };
  if (!grid) return piece(picture, whole, { x: 0, y: 0, width, height });
  const [top, right, bottom, left] = grid;
  const cutsX = [0, left, picture.width - right, picture.width];
  const cutsY = [0, top, picture.height - bottom, picture.height];
  const toX = [0, left, width - right, width];
  const toY = [0, top, height - bottom, height];
  let svg = '';
  for (let row = 0; row < 3; row++) {
    for (let column = 0; column < 3; column++) {
      const span = (cuts: number[], at: number) => [cuts[at]!, cuts[at + 1]! - cuts[at]!] as const;
      const [[x, w], [y, h]] = [span(cutsX, column), span(cutsY, row)];
      const [[x2, w2], [y2, h2]] = [span(toX, column), span(toY, row)];
      svg += await piece(picture, { x, y, width: w, height: h }, { x: x2, y: y2, width: w2, height: h2 });
    }
  }
  return svg;
}

const escaped = (text: string): string => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

async function drawText(item: TextPiece): Promise<string> {
  if ('picture' in item) {
    const { picture, x, y, width, height } = item;
    return piece(picture, { x: 0, y: 0, width: picture.width, height: picture.height }, { x, y, width, height });
  }
  const { text, x, y, style } = item;
  const font = `font-family="Noto Sans CJK SC" font-size="${style.fontSize}" font-weight="${style.bold ? 700 : 400}"`;
  const at = `x="${x}" y="${y + style.fontSize * 0.9}"${style.underline ? ' text-decoration="underline"' : ''}`;
  const line = `stroke="${style.strokeColor}" stroke-width="${style.stroke * 2}" stroke-linejoin="round"`;
  const words = escaped(text);
  const outline = style.stroke ? `<text ${font} ${at} fill="none" ${line}>${words}</text>` : '';
  return `${outline}<text ${font} ${at} fill="${style.color}">${words}</text>`;
}

async function draw(node: DisplayNode): Promise<string> {
  if (!node.visible || node.alpha === 0) return '';
  const { content, scrollRect } = node;
  let inner = '';
  if (content?.kind === 'picture') inner += await drawPicture(content);
  if (content?.kind === 'text') for (const item of content.pieces) inner += await drawText(item);
  if (content?.kind === 'shapes') {
    for (const shape of content.commands) {
      if (shape.kind !== 'rect') continue;
      const { x, y, width, height, fill = 'none', line = 'none' } = shape;
      inner += `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}" stroke="${line}"/>`;
    }
  }
  const children = [...node.children].sort((a, b) => a.zOrder - b.zOrder);
  for (const child of children) inner += await draw(child);
  const turn = node.rotation ? ` rotate(${node.rotation})` : '';
  const place = `translate(${node.x} ${node.y})${turn} scale(${node.scaleX} ${node.scaleY}) translate(${-node.pivotX} ${-node.pivotY})`;
  const faded = node.alpha < 1 ? ` opacity="${node.alpha}"` : '';
  if (!scrollRect) return `<g transform="${place}"${faded}>${inner}</g>`;
  const { x, y, width, height } = scrollRect;
  const clip = `<svg width="${width}" height="${height}" viewBox="${x} ${y} ${width} ${height}">${inner}</svg>`;
  return `<g transform="${place}"${faded}>${clip}</g>`;
}

const names = 'xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"';
const svg = `<svg ${names} width="750" height="${height}"><rect width="750" height="${height}" fill="#18222e"/>${await draw(view)}</svg>`;
writeFileSync(output, new Resvg(svg, { font: { loadSystemFonts: true } }).render().asPng());
process.exit(0);
