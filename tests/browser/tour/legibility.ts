import type { DisplayNode, TextStyle } from '#engine';
import type {} from '#src/engine/browser';
import type {} from '../clock';

/** How a text looks to the player. */
export interface SeenText {
  /** The names of the node and its parents. */
  readonly path: string;
  readonly text: string;
  /** Font size in stage points, after all scaling. */
  readonly size: number;
  readonly color: string;
  /** The colour behind the text. */
  readonly ground: string;
  /** Contrast ratio from 1 to 21 between the letters and what surrounds them: their outline, or the ground. */
  readonly contrast: number;
  /** Whether it is drawn grey or faded, as what can't be used now. */
  readonly isOff: boolean;
}

/** Contrast that weak eyes need, and the least for what can't be used now. */
const [NEEDED, NEEDED_OFF] = [4.5, 3];
/** A smaller font can't be read on a small phone. A text that shrinks to fit its field may be slightly smaller. */
const SMALLEST = 18.5;

export const isHardToRead = ({ contrast, isOff, size }: SeenText): boolean =>
  size < SMALLEST || contrast < (isOff ? NEEDED_OFF : NEEDED);

/**
 * Runs in the page, after `takeOverFrames`. Draws the screen with its texts and without them, and compares every text
 * of the topmost view with the pixels behind it.
 */
export function measureTexts(): SeenText[] {
  type Node = DisplayNode & { readonly skin?: unknown };
  type Color = readonly [red: number, green: number, blue: number];
  interface Piece {
    readonly node: Node;
    readonly text: string;
    readonly style: TextStyle;
    readonly scale: number;
    readonly left: number;
    readonly top: number;
    readonly right: number;
    readonly bottom: number;
  }
  const MASK = /\/mask\./;
  /** Sum of the differences in red, green and blue. */
  const VISIBLE_CHANGE = 24;
  /** Share of its rectangle that even a thin text fills. Of a text that something covers, nothing is seen. */
  const LEAST_INK = 0.03;
  const FEWEST_PIXELS = 20;
  const { stage } = engine;
  const { width, height } = stage;
  const canvas = document.querySelector('canvas')!;
  const copy = document.createElement('canvas');
  Object.assign(copy, { width: Math.round(width), height: Math.round(height) });
  const context = copy.getContext('2d', { willReadFrequently: true })!;

  const draw = (): Uint8ClampedArray => {
    skipsDrawing = false;
    void runFrame(20, true);
    skipsDrawing = true;
    context.drawImage(canvas, 0, 0, copy.width, copy.height);
    return context.getImageData(0, 0, copy.width, copy.height).data;
  };
  const drawn = (node: Node, all: Node[] = []): Node[] => {
    if (!node.wasDrawn || !node.visible || node.alpha === 0) return all;
    all.push(node);
    for (const child of node.children) drawn(child, all);
    return all;
  };
  const linear = (value: number): number => {
    const share = value / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  };
  const lightOf = ([red, green, blue]: Color): number =>
    0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
  const contrastOf = (one: Color, other: Color): number => {
    const [dark = 0, light = 0] = [lightOf(one), lightOf(other)].sort((a, b) => a - b);
    return (light + 0.05) / (dark + 0.05);
  };
  const parse = (color: string): Color => {
    context.clearRect(0, 0, 1, 1);
    context.fillStyle = color;
    context.fillRect(0, 0, 1, 1);
    const [red = 0, green = 0, blue = 0] = context.getImageData(0, 0, 1, 1).data;
    return [red, green, blue];
  };
  const lineOf = (node: Node): Node[] => (node.parent ? [...lineOf(node.parent), node] : [node]);
  const name = (color: Color) => `#${color.map((value) => Math.round(value).toString(16).padStart(2, '0')).join('')}`;

  const nodes = drawn(stage);
  const top = nodes.findLastIndex((node) => node.hidesBelow || (MASK.test(String(node.skin)) && node.height >= 1000));
  const shown = nodes.slice(Math.max(0, top)).filter((node) => node.content?.kind === 'text');
  const pieces = shown.flatMap((node): Piece[] => {
    if (node.content?.kind !== 'text') return [];
    return node.content.pieces.flatMap((piece) => {
      if (!('text' in piece) || !piece.text.trim()) return [];
      const { style, text } = piece;
      context.font = `${style.bold ? 'bold ' : ''}${style.fontSize}px ${style.font}`;
      const wide = context.measureText(text).width + style.letterSpacing * text.length;
      const from = node.localToGlobal({ x: piece.x, y: piece.y + style.fontSize * 0.1 });
      const to = node.localToGlobal({ x: piece.x + wide, y: piece.y + style.fontSize });
      const unit = node.localToGlobal({ x: piece.x, y: piece.y + style.fontSize * 0.1 + 1 });
      const scale = Math.hypot(unit.x - from.x, unit.y - from.y);
      return [{ node, text, style, scale, left: from.x, top: from.y, right: to.x, bottom: to.y }];
    });
  });

  const withTexts = draw();
  type Painted = { readonly drawing?: { readonly display: { renderable: boolean } } } | null;
  const displays = shown.flatMap((node) => (node.painter as Painted)?.drawing?.display ?? []);
  for (const display of displays) display.renderable = false;
  const without = draw();
  for (const display of displays) display.renderable = true;

  return pieces.flatMap((piece): SeenText[] => {
    const { node, style } = piece;
    const parents = lineOf(node);
    let [left, right, upper, lower] = [piece.left, piece.right, piece.top, piece.bottom];
    for (const parent of [stage, ...parents]) {
      const rect = parent === stage ? { x: 0, y: 0, width, height } : parent.scrollRect;
      if (!rect) continue;
      const start = parent.localToGlobal({ x: rect.x, y: rect.y });
      const end = parent.localToGlobal({ x: rect.x + rect.width, y: rect.y + rect.height });
      [left, right] = [Math.max(left, start.x), Math.min(right, end.x)];
      [upper, lower] = [Math.max(upper, start.y), Math.min(lower, end.y)];
    }
    const grounds: Color[] = [];
    let changed = 0;
    for (let y = Math.ceil(upper); y < lower; y++) {
      for (let x = Math.ceil(left); x < right; x++) {
        const at = (y * copy.width + x) * 4;
        const ground: Color = [without[at]!, without[at + 1]!, without[at + 2]!];
        grounds.push(ground);
        const difference = ground.reduce((sum, value, i) => sum + Math.abs(value - withTexts[at + i]!), 0);
        if (difference > VISIBLE_CHANGE) changed++;
      }
    }
    const isCovered = changed < grounds.length * LEAST_INK;
    if (isCovered || grounds.length < FEWEST_PIXELS) return [];
    grounds.sort((a, b) => lightOf(a) - lightOf(b));
    const ground = grounds[grounds.length >> 1]!;
    const alpha = parents.reduce((product, { alpha }) => product * alpha, 1);
    const isGray = parents.some(({ gray }) => gray);
    const ink = (color: string): Color => {
      const [red, green, blue] = parse(color);
      const gray = 0.299 * red + 0.587 * green + 0.114 * blue;
      const mix = (value: number, i: number) => (isGray ? gray : value) * alpha + ground[i]! * (1 - alpha);
      return [mix(red, 0), mix(green, 1), mix(blue, 2)];
    };
    const fill = ink(style.color);
    const contrasts = [contrastOf(fill, ground)];
    if (style.stroke >= 2) contrasts.push(contrastOf(fill, ink(style.strokeColor)));
    return [
      {
        path: parents.flatMap(({ name }) => name || []).join('/'),
        text: piece.text,
        size: Math.round(style.fontSize * piece.scale * 10) / 10,
        color: name(fill),
        ground: name(ground),
        contrast: Math.round(Math.max(...contrasts) * 10) / 10,
        isOff: isGray || alpha < 1,
      },
    ];
  });
}
