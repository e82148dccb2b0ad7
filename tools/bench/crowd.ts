/** The scene that both sides of the comparison render. */
export const SPRITES = 400;
export const TEXTS = 60;
export const FIGURES = 20;
export const WIDTH = 750;
export const HEIGHT = 1334;

export interface Side {
  /** Moves everything and draws it. */
  frame(milliseconds: number): void;
  /** Used to wait until the canvas is drawn. */
  readonly context: WebGL2RenderingContext;
}

/** Returns the position of sprite `i` after a number of frames. */
export const spritePlace = (i: number, frames: number): [x: number, y: number, degrees: number] => [
  ((i * 37 + frames * (1 + (i % 3))) % WIDTH) + 0.5,
  ((i * 61 + frames * (1 + (i % 2))) % HEIGHT) + 0.5,
  (i * 9 + frames * 2) % 360,
];

export const textOf = (i: number): string => `战斗力 ${i * 1234}`;
export const textPlace = (i: number): [x: number, y: number] => [(i % 4) * 180 + 10, Math.floor(i / 4) * 80 + 10];
export const figurePlace = (i: number): [x: number, y: number, z: number] => [
  ((i % 5) - 2) * 1.4,
  Math.floor(i / 5) * 2.6 - 5,
  0,
];
export const CAMERA_DISTANCE = 14;
