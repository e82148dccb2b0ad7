import type { Point, Rect } from './geometry';
import type { TextPiece } from './text/TextStyle';

/** A picture file, or the part of an atlas that stands for one. `width` and `height` are those of the untrimmed picture. */
export interface Picture {
  /** The path by which the game knows it. */
  readonly url: string;
  readonly width: number;
  readonly height: number;
  /** Url of the image file that holds its pixels. */
  readonly sheet: string;
  /** Where it lies in the sheet; without it the sheet is the picture. */
  readonly frame?: Rect;
  /** How much was trimmed off its left and upper edge. */
  readonly offset?: Point;
}

/** Margins of a nine-slice picture, with 1 at the end where its middle repeats in place of being stretched. */
export type SizeGrid = readonly [top: number, right: number, bottom: number, left: number, repeat: number];

/** Made by the 3D room and drawn by the browser's: those two tell its kinds apart by class. */
export type View3D = object;

interface ShapeStyle {
  readonly fill?: string;
  readonly line?: string;
  readonly lineWidth?: number;
}

export type Shape =
  | ({ readonly kind: 'rect'; readonly radius?: number } & Rect & ShapeStyle)
  | ({ readonly kind: 'circle'; readonly x: number; readonly y: number; readonly radius: number } & ShapeStyle)
  /** A line or, with `closed`, a filled outline through the points x0, y0, x1, y1 … */
  | ({ readonly kind: 'poly'; readonly points: readonly number[]; readonly closed: boolean } & ShapeStyle)
  | ({ readonly kind: 'picture'; readonly path: string } & Rect);

/** What a node itself draws, below its children. */
export type Content =
  | {
      readonly kind: 'picture';
      readonly picture: Picture;
      readonly width: number;
      readonly height: number;
      readonly grid?: SizeGrid;
      readonly tint?: number;
      /** The only part that is drawn, in the picture's own points. */
      readonly part?: Rect;
    }
  | { readonly kind: 'text'; readonly pieces: readonly TextPiece[] }
  | { readonly kind: 'shapes'; readonly commands: readonly Shape[] }
  | { readonly kind: 'scene3d'; readonly draw: View3D }
  | { readonly kind: 'texture3d'; readonly draw: View3D; readonly width: number; readonly height: number };
