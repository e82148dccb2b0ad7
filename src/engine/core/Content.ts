import type { Point, Rect } from './geometry';
import type { TextPiece } from './text/TextStyle';

/** An image file or a region of an atlas. `width` and `height` are the untrimmed size. */
export interface Picture {
  /** The path that the game uses for the picture. */
  readonly url: string;
  readonly width: number;
  readonly height: number;
  /** Url of the image file that holds its pixels. */
  readonly sheet: string;
  /** Region within the sheet. If undefined, the picture is the whole sheet. */
  readonly frame?: Rect;
  /** Margins trimmed off the left and top edges. */
  readonly offset?: Point;
}

/** Margins of a nine-slice picture. `repeat` is 1 if the middle is tiled instead of stretched. */
export type SizeGrid = readonly [top: number, right: number, bottom: number, left: number, repeat: number];

/** Opaque handle that the d3 package creates and the browser package draws. They tell its kinds apart by class. */
export type View3D = object;

interface ShapeStyle {
  readonly fill?: string;
  readonly line?: string;
  readonly lineWidth?: number;
}

export type Shape =
  | ({ readonly kind: 'rect' } & Rect & ShapeStyle)
  | ({ readonly kind: 'circle'; readonly x: number; readonly y: number; readonly radius: number } & ShapeStyle)
  | ({ readonly kind: 'line'; readonly from: Point; readonly to: Point } & ShapeStyle)
  | ({ readonly kind: 'picture'; readonly path: string } & Rect);

/** A node's own visual content, drawn below its children. */
export type Content =
  | {
      readonly kind: 'picture';
      readonly picture: Picture;
      readonly width: number;
      readonly height: number;
      readonly grid?: SizeGrid;
      readonly tint?: number;
      /** Draws only this part, given in the picture's coordinates. */
      readonly part?: Rect;
    }
  | { readonly kind: 'text'; readonly pieces: readonly TextPiece[] }
  | { readonly kind: 'shapes'; readonly commands: readonly Shape[] }
  | { readonly kind: 'scene3d'; readonly draw: View3D }
  | { readonly kind: 'texture3d'; readonly draw: View3D; readonly width: number; readonly height: number };
