import { copyFileSync, existsSync, readdirSync, readFileSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import type { Game } from '#server/game/Game';
import { applyChange, type Nodes, readBeginning, restore, timeOf } from './snapshot';

const PART = /^game-(\d+)\.jsonl$/;
/** The game of older versions, and its copy. A kill while one replaced the other left only the copy. */
const OLD_FILES = ['game.json', 'game.previous.json'];

/** Returns the numbers of the files in a folder, in the order in which they were begun. */
export const partsIn = (folder: string): number[] =>
  readdirSync(folder)
    .flatMap((name) => PART.exec(name)?.[1] ?? [])
    .map(Number)
    .sort((a, b) => a - b);

export const partPath = (folder: string, part: number): string => join(folder, `game-${part}.jsonl`);

/** Keeps the files of older versions under other names, so that none of those goes on from there after an update. */
export function retireOldFiles(folder: string): void {
  for (const path of OLD_FILES.map((name) => join(folder, name))) {
    if (existsSync(path)) renameSync(path, `${path}.old`);
  }
}

/** After an update was taken back, an older version has gone on with its own file. Only the user knows which one counts. */
class PlayedOn extends Error {
  constructor(old: string, path: string) {
    super(
      `An older version of the server has played on in ${old} after ${path} was written. ` +
        'Move away the one that you give up, and start again.',
    );
  }
}

/** Loads a folder's game, if it has one. */
export function load(folder: string, game: Game): void {
  const paths = partsIn(folder).map((part) => partPath(folder, part));
  let path = '';
  try {
    let nodes: Nodes | undefined;
    for (path of paths) nodes = readPart(path, nodes, path === paths.at(-1) ? game.log : undefined);
    const old = OLD_FILES.map((name) => join(folder, name)).find((one) => existsSync(one));
    if (old) {
      const latest = path;
      path = old;
      const older = readBeginning(JSON.parse(readFileSync(old, 'utf8')));
      if (nodes && timeOf(older) > timeOf(nodes)) throw new PlayedOn(old, latest);
      nodes ??= older;
    }
    // Such as a backup that did not fit on the disk. A new game would replace it.
    if (!nodes && path) throw new Error('it breaks off at the beginning');
    if (nodes) restore(game, nodes);
  } catch (cause) {
    if (cause instanceof PlayedOn) throw cause;
    throw new Error(
      `The saved game ${path} cannot be loaded: ${(cause as Error).message}. It is unchanged; move it away to start anew.`,
      { cause },
    );
  }
}

/** Applies a file to what the earlier ones hold. `log` is for the last file, whose end a power cut may have spoilt. */
function readPart(path: string, before: Nodes | undefined, log: Game['log'] | undefined): Nodes | undefined {
  let nodes = before;
  // What follows the last line break was not written whole, and nobody was told of it.
  const lines = readFileSync(path, 'utf8').split('\n').slice(0, -1);
  for (const [index, line] of lines.entries()) {
    try {
      const change: unknown = JSON.parse(line);
      if (Array.isArray(change)) applyChange(nodes!, change);
      else nodes = readBeginning(change, nodes);
    } catch (error) {
      if (index === 0 || !log) throw error;
      copyFileSync(path, `${path}.damaged`);
      log(`the last ${lines.length - index} changes in ${path} are damaged and left out; a copy is kept beside it`);
      break;
    }
  }
  return nodes;
}
