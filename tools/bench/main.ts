/** Runs in the page: script time of a frame on the engine and with the drawing libraries alone, in turn. */
import { type Atlas, loader } from '#assets';
import { stage } from '#engine';
import { startEngine } from '../../src/engine/browser';
import { HEIGHT, type Side, WIDTH } from './crowd';
import { directSide } from './directSide';
import { engineSide } from './engineSide';

declare global {
  /** Milliseconds of a frame that nothing else disturbs. */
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
  for (const name of i % 2 ? (['engine', 'direct'] as const) : (['direct', 'engine'] as const)) {
    const time = measure(sides[name]);
    if (i >= WARM_UP) times[name].push(time);
  }
  // Lets the page breathe, so that what frames leave behind is cleared away as in a game.
  if (i % 20 === 0) await new Promise(requestAnimationFrame);
}
globalThis.frameTimes = { engine: undisturbed(times.engine), direct: undisturbed(times.direct) };

function measure({ frame, context }: Side): number {
  const start = performance.now();
  frame(FRAME_MS);
  const time = performance.now() - start;
  // The drawing itself is done elsewhere; wait for it, so that it doesn't hold up the next frame.
  context.readPixels(0, 0, 1, 1, context.RGBA, context.UNSIGNED_BYTE, new Uint8Array(4));
  return time;
}

/** The mean of the quicker half: single times are too coarse. */
function undisturbed(values: number[]): number {
  const quick = values.sort((a, b) => a - b).slice(0, values.length / 2);
  return quick.reduce((sum, time) => sum + time, 0) / quick.length;
}
