import { getObj, setObj } from '#src/framework/util/storage';

const KEY = 'lastStart';

/** What the last login on this device has needed, so that the next one finds it ready. */
export interface LastStart {
  readonly account: string;
  /** The release that has the files. */
  readonly release: string;
  /** The map of the first scene. */
  readonly mapId: number;
  /** Paths of files, in the order in which they were loaded. */
  readonly files: readonly string[];
  /** Names of message classes. */
  readonly messages: readonly string[];
}

const isTexts = (value: unknown): value is readonly string[] =>
  Array.isArray(value) && value.every((text) => typeof text === 'string');

export function readLastStart(): LastStart | undefined {
  const { account, release, mapId, files, messages } = (getObj(KEY) ?? {}) as Partial<Record<keyof LastStart, unknown>>;
  const isValid = typeof account === 'string' && typeof release === 'string' && typeof mapId === 'number';
  return isValid && isTexts(files) && isTexts(messages) ? { account, release, mapId, files, messages } : undefined;
}

export const writeLastStart = (start: LastStart): void => setObj(KEY, start);
