/** Runs in the page: the same crowd on the engine and with the drawing libraries alone. */
import { type Atlas, loader } from '#assets';
import { stage } from '#engine';
import { startEngine } from '#src/engine/browser';
import { HEIGHT, WIDTH } from './crowd';
import { directSide } from './directSide';
import { engineSide } from './engineSide';

declare global {
  /**
   * Runs `count` frames of the crowd, on the engine or with the drawing libraries alone. Defined once loading is done.
   */
  var runFrames: ((side: 'engine' | 'direct', count: number) => void) | undefined;
}

const RESOLUTION = 0.25;
const FRAME_MS = 1000 / 60;

drawLittle();
const engine = await startEngine({ antialias: false, resolution: RESOLUTION });
// From here on the frames are stepped manually.
stage.frameRate = Number.MIN_VALUE;
stage.resizeTo(WIDTH, HEIGHT);
loader.baseUrl = '/';
const atlas = (await loader.need('res/atlas/uiRes/loginPre.atlas')) as Atlas;
const pictures = [...atlas.pictures.values()].filter(({ width }) => width <= 80);

const sides = { engine: await engineSide(engine, pictures), direct: await directSide(pictures, RESOLUTION) };
globalThis.runFrames = (side, count) => {
  const { frame, context } = sides[side];
  const pixel = new Uint8Array(4);
  // Only callbacks that the browser invokes count as script time, so the frame is measured and the waiting is not.
  const clock = new EventTarget();
  clock.addEventListener('frame', () => frame(FRAME_MS));
  for (let i = 0; i < count; i++) {
    clock.dispatchEvent(new Event('frame'));
    // Rendering is asynchronous. Wait for it, so that it doesn't pile up.
    context.readPixels(0, 0, 1, 1, context.RGBA, context.UNSIGNED_BYTE, pixel);
  }
};

/**
 * Only the draw calls are measured. Full rendering would take thirty times as long without a graphics card, so each
 * call draws one triangle.
 */
function drawLittle(): void {
  const { prototype } = WebGL2RenderingContext;
  const { drawElements } = prototype;
  prototype.drawElements = function (mode, _count, type, offset) {
    drawElements.call(this, mode, 3, type, offset);
  };
}
