import { getObj, setObj } from '#src/framework/util/storage';

const KEY = 'lastStart';

/** What the last login on this device has needed, so that the next one finds it ready. */
export interface LastStart {
  readonly account: string;
  /** The server with the role, since an account may have one on each. */
  readonly server: number;
  /** The release that has the files. */
  readonly release: string;
  /** The map of the first scene. */
  readonly mapId: number;
  /** Paths of files, those that take longest first. Empty if they aren't known. */
  readonly files: readonly string[];
  /** Names of message classes. */
  readonly messages: readonly string[];
}

const isTexts = (value: unknown): value is readonly string[] =>
  Array.isArray(value) && value.every((text) => typeof text === 'string');

export function readLastStart(): LastStart | undefined {
  const stored = (getObj(KEY) ?? {}) as Partial<Record<keyof LastStart, unknown>>;
  const { account, server, release, mapId, files, messages } = stored;
  if (typeof account !== 'string' || typeof server !== 'number') return undefined;
  if (typeof release !== 'string' || typeof mapId !== 'number' || !isTexts(files) || !isTexts(messages))
    return undefined;
  return { account, server, release, mapId, files, messages };
}

export const writeLastStart = (start: LastStart): void => setObj(KEY, start);
