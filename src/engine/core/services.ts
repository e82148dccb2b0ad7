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
  /** A picture that is loaded. */
  get(path: string): Picture | undefined;
  /** Answers with nothing when it can't be had. */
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
}

/** Takes the player's typing for one field at a time and fires the field's INPUT, ENTER and BLUR. */
export interface InputOverlay {
  readonly field: EditableText | null;
  open(field: EditableText): void;
  close(): void;
}

export interface Channel {
  volume: number;
  readonly stopped: boolean;
  stop(): void;
}

/** 0 loops play without end. */
export interface Sound {
  muted: boolean;
  musicVolume: number;
  effectVolume: number;
  playMusic(path: string, loops?: number, done?: () => void): Channel | null;
  playSound(path: string, loops?: number, done?: () => void): Channel | null;
  stopAll(): void;
  stopSound(path: string): void;
  stopMusic(): void;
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
  /** Shows a web page beside the game, which it can't reach. */
  openPage(url: string): void;
  /** Takes what a timer, script or tween throws, so that the frame goes on. */
  onError(error: unknown): void;
}

const isWide = (character: string): boolean => character.codePointAt(0)! >= 0x2e80;

/** Without a page: a full-width character is as wide as its font size, any other 0.55 of it. */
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
  preload: () => {},
};

/** What the engine needs of the world around it. The page replaces these when it starts; they serve without one. */
export const services: Services = {
  measure: measureByRule,
  pictures: { get: () => undefined, load: (_path, done) => done(), atlas: () => undefined },
  sceneFiles: { get: () => undefined },
  input: { field: null, open: () => {}, close: () => {} },
  sound: silence,
  log: { warn: () => {}, error: () => {} },
  now: () => 0,
  openPage: () => {},
  onError: (error) => {
    throw error;
  },
};

/** Runs one of many steps of a frame: its error is reported and the others still run. */
export function guarded(step: () => void): void {
  try {
    step();
  } catch (error) {
    services.onError(error);
  }
}
