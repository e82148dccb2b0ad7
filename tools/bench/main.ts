/** Runs in the page: script time of a frame on the engine and with the drawing libraries alone, in turn. */
import { type Atlas, loader } from '#assets';
import { stage } from '#engine';
import { startEngine } from '../../src/engine/browser';
import { HEIGHT, type Side, WIDTH } from './crowd';
import { directSide } from './directSide';
import { engineSide } from './engineSide';

declare global {
  /** Milliseconds of a frame on the engine, and how many times as long as the other's it takes. */
  var frameTimes: { readonly engine: number; readonly ratio: number } | undefined;
}

const WARM_UP = 4;
const ROUNDS = 40;
/** On each side in a round: single frames are too short for the page's clock. */
const FRAMES = 15;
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
for (let round = 0; round < WARM_UP + ROUNDS; round++) {
  const [engine, direct] = [measure(sides.engine), measure(sides.direct)];
  if (round < WARM_UP) continue;
  times.engine.push(engine);
  times.direct.push(direct);
  // Lets the page breathe, so that what frames leave behind is cleared away as in a game.
  await new Promise(requestAnimationFrame);
}
const ratios = times.engine.map((time, round) => time / times.direct[round]!);
globalThis.frameTimes = { engine: median(times.engine), ratio: median(ratios) };

/** Milliseconds of script for a frame. */
function measure({ frame, context }: Side): number {
  let time = 0;
  for (let i = 0; i < FRAMES; i++) {
    const start = performance.now();
    frame(FRAME_MS);
    time += performance.now() - start;
    // The drawing itself is done elsewhere; wait for it, so that it doesn't hold up the next frame.
    context.readPixels(0, 0, 1, 1, context.RGBA, context.UNSIGNED_BYTE, new Uint8Array(4));
  }
  return time / FRAMES;
}

function median(values: readonly number[]): number {
  return [...values].sort((a, b) => a - b)[values.length >> 1]!;
}
