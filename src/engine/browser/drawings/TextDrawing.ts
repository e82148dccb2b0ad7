import { Container, Sprite, Texture } from 'pixi.js';
import { set, type TextPiece } from '#engine';
import { cssFont, measureText } from '../measureText';
import { UploadSource } from '../UploadSource';
import type { ContentOf, Drawing, Tools } from './Drawing';

type Run = Extract<TextPiece, { text: string }>;
type Inline = Extract<TextPiece, { picture: unknown }>;

interface Box {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Sizes are rounded up to a multiple of this many pixels, so that a changing counter can reuse its texture. */
const STEP = 16;

/** Every text is drawn here when it goes to the graphics card, so that a hidden text needs no memory. */
const canvas = document.createElement('canvas');
const context = canvas.getContext('2d', { willReadFrequently: true })!;

/** Draws all text runs on one texture, and inline pictures as separate sprites. */
export class TextDrawing implements Drawing {
  readonly display = new Container();
  private readonly words = new Sprite({ roundPixels: true });
  private readonly inlines: Sprite[] = [];
  private runs: readonly Run[] = [];
  /** The runs' bounding box. */
  private box: Box = { x: 0, y: 0, width: 0, height: 0 };

  constructor(private readonly tools: Tools) {
    this.display.addChild(this.words);
  }

  show({ pieces }: ContentOf<'text'>): void {
    this.showWords(pieces.filter((piece): piece is Run => 'text' in piece && piece.text.trim() !== ''));
    this.showInlines(pieces.filter((piece): piece is Inline => 'picture' in piece));
  }

  destroy(): void {
    this.dropTexture();
    this.display.destroy({ children: true });
  }

  private showWords(runs: readonly Run[]): void {
    this.words.visible = runs.length > 0;
    if (runs.length === 0) return;
    const { resolution } = this.tools.canvas;
    const box = boxAround(runs);
    const width = Math.ceil((box.width * resolution) / STEP) * STEP;
    const height = Math.ceil((box.height * resolution) / STEP) * STEP;
    this.runs = runs;
    this.box = box;
    const { source } = this.words.texture;
    if (source.pixelWidth === width && source.pixelHeight === height && source.resolution === resolution) {
      source.update();
    } else {
      this.dropTexture();
      const make = (): HTMLCanvasElement => this.draw(width, height, resolution);
      this.words.texture = new Texture({ source: new UploadSource({ width, height, resolution, make }) });
    }
    this.words.position.set(box.x, box.y);
  }

  private showInlines(inlines: readonly Inline[]): void {
    for (let i = inlines.length; i < this.inlines.length; i++) this.inlines[i]!.visible = false;
    inlines.forEach(({ picture, x, y, width, height }, i) => {
      this.inlines[i] ??= this.display.addChild(new Sprite());
      const sprite = this.inlines[i]!;
      sprite.visible = true;
      sprite.texture = this.tools.textures.of(picture);
      sprite.position.set(x, y);
      sprite.setSize(width, height);
    });
  }

  /** Draws the runs on the shared canvas, in the size of this text. */
  private draw(width: number, height: number, resolution: number): HTMLCanvasElement {
    const { x, y } = this.box;
    set(canvas, { width, height });
    context.setTransform(resolution, 0, 0, resolution, -x * resolution, -y * resolution);
    for (const run of this.runs) drawRun(context, run);
    return canvas;
  }

  private dropTexture(): void {
    const { texture } = this.words;
    this.words.texture = Texture.EMPTY;
    if (texture !== Texture.EMPTY) texture.destroy(true);
  }
}

const widthOf = ({ text, style }: Run): number =>
  measureText(text, style).width + style.letterSpacing * [...text].length;

/** Returns the bounding box, padded for outlines and for glyphs that extend beyond their line. */
function boxAround(runs: readonly Run[]): Box {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const run of runs) {
    const { fontSize, stroke } = run.style;
    const room = stroke + fontSize * 0.15;
    left = Math.min(left, run.x - room);
    top = Math.min(top, run.y - room);
    right = Math.max(right, run.x + widthOf(run) + room);
    bottom = Math.max(bottom, run.y + fontSize * 1.1 + room);
  }
  const x = Math.floor(left);
  const y = Math.floor(top);
  return { x, y, width: right - x, height: bottom - y };
}

function drawRun(context: CanvasRenderingContext2D, run: Run): void {
  const { text, x, style } = run;
  const baseline = run.y + measureText(text, style).ascent;
  context.font = cssFont(style);
  context.fillStyle = style.color;
  if (style.stroke > 0) {
    context.strokeStyle = style.strokeColor;
    context.lineWidth = style.stroke * 2;
    context.lineJoin = 'round';
    spread(run, (part, at) => context.strokeText(part, at, baseline));
  }
  spread(run, (part, at) => context.fillText(part, at, baseline));
  if (style.underline) {
    const thickness = Math.max(1, Math.round(style.fontSize / 16));
    context.fillRect(x, baseline + style.fontSize * 0.14, widthOf(run), thickness);
  }
}

/** Draws spaced text letter by letter, since not every browser supports letter spacing on a canvas. */
function spread({ text, x, style }: Run, draw: (part: string, x: number) => void): void {
  if (!style.letterSpacing) {
    draw(text, x);
    return;
  }
  let at = x;
  for (const letter of text) {
    draw(letter, at);
    at += measureText(letter, style).width + style.letterSpacing;
  }
}
