/**
 * Draws a built scene without a browser:
 * `npx tsx --tsconfig tsconfig.tools.json tools/preview.ts login/LoginView out.png [height] [changes…]`.
 * A change is "loginPanel.visible=true", or "list.array=3" for as many empty items.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { Resvg } from '@resvg/resvg-js';
import sharp from 'sharp';
import { type DisplayNode, List, type Picture, services, stage, View } from '#engine';
import { Atlas } from '#src/engine/assets/Atlas';
import { filesBelow } from './content/output';
import { draw } from './preview/draw';

const [scene = '', output = 'scene.png', tall = '1334', ...changes] = process.argv.slice(2);
const [width, height] = [750, Number(tall)];

/**
 * Reads just the size. The file is its own sheet here, and has no frame within it.
 */
async function loadPicture(url: string): Promise<Picture> {
  const size = await sharp(`public/${url}`).metadata();
  return { url, width: size.width ?? 0, height: size.height ?? 0, sheet: url };
}

/** Loads all images of the pack by path. */
async function loadPictures(): Promise<ReadonlyMap<string, Picture>> {
  const files = filesBelow('public');
  const atlases = files.filter((file) => file.endsWith('.atlas'));
  const single = files.filter((file) => /^(uiRes|hero_pics)\/.*\.(png|jpg)$/.test(file));
  // The sheet of an atlas is the .png of the same name beside it, and each picture packed in it
  // gets an entry of its own.
  const packed = atlases.map(async (file) => {
    const sheet = await loadPicture(file.replace('.atlas', '.png'));
    return [...new Atlas(JSON.parse(readFileSync(`public/${file}`, 'utf8')), sheet).pictures.values()];
  });
  const pictures = await Promise.all([...single.map(loadPicture), ...packed]);
  // Atlas pictures come after the single files, so they win if both have the same url.
  return new Map(pictures.flat().map((picture) => [picture.url, picture]));
}

class Preview extends View {
  protected override createChildren(): void {
    this.loadScene(`Scenes/${scene}`);
  }
}

/**
 * Sets one field of a node. An empty name, as in ".alpha=0.5", means the view itself, and so does
 * a name that isn't found.
 */
function apply(view: DisplayNode, change: string): void {
  const [, name = '', field = '', text = ''] = /^(\w*)\.(\w+)=(.*)$/s.exec(change) ?? [];
  const node = name ? (view.findDeep(name) ?? view) : view;
  // Text that looks like JSON is parsed, so "true" becomes a boolean and "12" a number, while "12
  // coins" stays text.
  const isJson = /^(true|false|-?\d+(\.\d+)?|[[{"].*)$/s.test(text);
  const value: unknown = isJson ? JSON.parse(text) : text;
  // A number given for the array of a list stands for that many empty items: 3 becomes [{}, {},
  // {}]. For any other node or field it stays a number.
  const isCount = node instanceof List && field === 'array' && typeof value === 'number';
  Object.assign(node, { [field]: isCount ? Array.from({ length: value }, () => ({})) : value });
}

const pictures = await loadPictures();
// Every picture has been loaded by now, so `load` can call back at once, before it returns. A path
// that isn't in the pack gives undefined.
services.pictures = {
  get: (path) => pictures.get(path),
  load: (path, done) => done(pictures.get(path)),
  atlas: () => [],
};
services.sceneFiles = { get: (path) => JSON.parse(readFileSync(`public/${path}.scene`, 'utf8')) };

const view = new Preview();
stage.size(width, height);
stage.addChild(view);
view.size(width, height);
// Applies the same layout that the game gives its views.
for (const [name, place] of Object.entries({
  bg: { top: 0, bottom: 0, centerX: 0, scaleX: height / 1334, scaleY: height / 1334 },
  main_box: { centerX: 0, centerY: 0 },
  UImask: { top: 0, bottom: 0, left: 0, right: 0 },
})) {
  const child = view.getChildByName(name);
  if (child) Object.assign(child, place);
}
// Changes come after the layout, so they can override it, and before the updates, so that these
// already work with them.
for (const change of changes) apply(view, change);
for (let frame = 0; frame < 3; frame++) stage.update(16);

const names = 'xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"';
const ground = `<rect width="${width}" height="${height}" fill="#18222e"/>`;
const svg = `<svg ${names} width="${width}" height="${height}">${ground}${await draw(view)}</svg>`;
// Texts are drawn with the fonts of this computer, so the result depends on what is installed.
writeFileSync(output, new Resvg(svg, { font: { loadSystemFonts: true } }).render().asPng());
process.exit(0);
