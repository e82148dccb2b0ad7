import { stage, timer } from '#engine';
import { loader } from './Loader';

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 30_000;

/** Files of pictures that could not be loaded. The one that was tried last is at the end. */
const missing = new Set<string>();
let isWatching = false;

/**
 * Call it when the file of a shown picture could not be loaded. Such files are tried one at a time, with growing pauses.
 * The first answer tells that the line is back, and the stage then loads all that it lacks.
 */
export function awaitLine(file: string): void {
  if (loader.isRefused(file)) return;
  missing.add(file);
  if (!isWatching) void watch();
}

async function watch(): Promise<void> {
  isWatching = true;
  let isBack = false;
  for (let pause = FIRST_PAUSE_MS; !isBack; pause = Math.min(2 * pause, LONGEST_PAUSE_MS)) {
    await new Promise<void>((done) => timer.once(pause, missing, done));
    isBack = await tryNext();
  }
  isWatching = false;
  missing.clear();
  stage.loadMissingPictures();
}

async function tryNext(): Promise<boolean> {
  const file = [...missing][0]!;
  missing.delete(file);
  missing.add(file);
  return loader.need(file).then(
    () => true,
    () => loader.isRefused(file),
  );
}
