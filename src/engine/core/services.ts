import type { Picture } from './Content';
import type { Label } from './controls/Label';
import type { SceneFile } from './scene';
import type { TextStyle } from './text/TextStyle';

export interface TextMeasure {
  readonly width: number;
  readonly ascent: number;
  readonly descent: number;
}

export interface Pictures {
  /** Returns a picture if it is loaded. */
  get(path: string): Picture | undefined;
  /** Calls `done` with undefined if loading fails. */
  load(path: string, done: (picture?: Picture) => void): void;
  /** All pictures of a loaded atlas. */
  atlas(path: string): readonly Picture[] | undefined;
}

/** A text field that can be edited through the overlay. */
export interface EditableText extends Label {
  readonly maxChars: number;
  readonly restrict: string;
  readonly type: string;
  readonly multiline: boolean;
  readonly editable: boolean;
}

/** Handles typing for one field at a time and emits the field's INPUT, ENTER and BLUR. */
export interface InputOverlay {
  readonly field: EditableText | null;
  open(field: EditableText): void;
  /** Called when code has changed the text of the open field. */
  update(): void;
  close(): void;
}

export interface Channel {
  volume: number;
  readonly stopped: boolean;
  stop(): void;
}

/** A `loops` value of 0 repeats forever. */
export interface Sound {
  muted: boolean;
  musicVolume: number;
  effectVolume: number;
  playMusic(path: string, loops?: number, done?: () => void): Channel | null;
  playSound(path: string, loops?: number, done?: () => void): Channel | null;
  stopAll(): void;
  stopSound(path: string): void;
  stopMusic(): void;
  /** Silences everything until `resume`, which continues each sound where it was. */
  pause(): void;
  resume(): void;
  preload(paths: readonly string[]): void;
}

export interface Log {
  warn(...words: unknown[]): void;
  error(...words: unknown[]): void;
}

export interface Services {
  measure(text: string, style: TextStyle): TextMeasure;
  pictures: Pictures;
  sceneFiles: { get(path: string): SceneFile | undefined };
  input: InputOverlay;
  sound: Sound;
  log: Log;
  /** Monotonic milliseconds. */
  now(): number;
  /** Opens a web page in another tab, without access to the game's window. */
  openPage(url: string): void;
  /** Receives errors thrown by timers, scripts and tweens, so that the frame can continue. */
  onError(error: unknown): void;
}

const isWide = (character: string): boolean => character.codePointAt(0)! >= 0x2e80;

/** Estimates a text's size without a DOM: a full-width character is as wide as the font size, any other 0.55 of it. */
export function measureByRule(text: string, { fontSize }: Pick<TextStyle, 'fontSize'>): TextMeasure {
  let width = 0;
  for (const character of text) width += isWide(character) ? fontSize : fontSize * 0.55;
  return { width, ascent: fontSize * 0.9, descent: fontSize * 0.2 };
}

const silence: Sound = {
  muted: false,
  musicVolume: 1,
  effectVolume: 1,
  playMusic: () => null,
  playSound: () => null,
  stopAll: () => {},
  stopSound: () => {},
  stopMusic: () => {},
  pause: () => {},
  resume: () => {},
  preload: () => {},
};

/** Platform services that the engine needs. These defaults work without a DOM; the page replaces them at start-up. */
export const services: Services = {
  measure: measureByRule,
  pictures: { get: () => undefined, load: (_path, done) => done(), atlas: () => undefined },
  sceneFiles: { get: () => undefined },
  input: { field: null, open: () => {}, update: () => {}, close: () => {} },
  sound: silence,
  log: { warn: () => {}, error: () => {} },
  now: () => 0,
  openPage: () => {},
  onError: (error) => {
    throw error;
  },
};

/** Runs one step of a frame and reports its error instead of throwing, so that the other steps still run. */
export function guarded(step: () => void): void {
  try {
    step();
  } catch (error) {
    services.onError(error);
  }
}
