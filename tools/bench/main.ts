/** Runs in the page: script time of a frame on the engine and with the drawing libraries alone, in turn. */
import { type Atlas, loader } from '#assets';
import { stage } from '#engine';
import { startEngine } from '../../src/engine/browser';
import { HEIGHT, type Side, WIDTH } from './crowd';
import { directSide } from './directSide';
import { engineSide } from './engineSide';

declare global {
  /** Median milliseconds. */
  var frameTimes: { readonly engine: number; readonly direct: number } | undefined;
}

const WARM_UP = 40;
const FRAMES = 240;
const RESOLUTION = 0.25;
const FRAME_MS = 1000 / 60;

const engine = await startEngine({ antialias: false, resolution: RESOLUTION });
// From here on the frames are run by hand.
stage.frameRate = Number.MIN_VALUE;
stage.resizeTo(WIDTH, HEIGHT);
loader.baseUrl = '/';
const atlas = (await loader.need('res/atlas/uiRes/loginPre.atlas')) as Atlas;
const pictures = [...atlas.pictures.values()].filter(({ width }) => width <= 80);

const sides = { engine: await engineSide(engine, pictures), direct: await directSide(pictures, RESOLUTION) };
const times = { engine: [] as number[], direct: [] as number[] };
for (let i = 0; i < WARM_UP + FRAMES; i++) {
  for (const name of ['engine', 'direct'] as const) {
    const time = measure(sides[name]);
    if (i >= WARM_UP) times[name].push(time);
  }
  // Lets the page breathe, so that what frames leave behind is cleared away as in a game.
  if (i % 20 === 0) await new Promise(requestAnimationFrame);
}
globalThis.frameTimes = { engine: median(times.engine), direct: median(times.direct) };

function measure({ frame, context }: Side): number {
  const start = performance.now();
  frame(FRAME_MS);
  const time = performance.now() - start;
  // The drawing itself is done elsewhere; wait for it, so that it doesn't hold up the next frame.
  context.readPixels(0, 0, 1, 1, context.RGBA, context.UNSIGNED_BYTE, new Uint8Array(4));
  return time;
}

function median(values: number[]): number {
  return values.sort((a, b) => a - b)[values.length >> 1]!;
}
