import { EMBEDDED, loader, openAssets } from '#assets';
import { addReaders3D, Renderer3D, reading, textures3D, variants } from '#d3';
import { hitTest, type Stage, services, set, stage, timer } from '#engine';
import { download } from './download';
import { HowlerSound } from './HowlerSound';
import { decodeImage, ImageStore } from './ImageStore';
import { listenToKeys } from './keyInput';
import { measureText } from './measureText';
import { PictureTextures } from './PictureTextures';
import { listenToPointers } from './pointerInput';
import { restBetween } from './restBetween';
import { Screen } from './Screen';
import { SharedCanvas } from './SharedCanvas';
import { StagePainter } from './StagePainter';
import { Statistics } from './Statistics';
import { TextOverlay } from './TextOverlay';

declare global {
  /** Access to the engine for the console and for browser tests. */
  var engine: {
    readonly stage: Stage;
    readonly hitTest: typeof hitTest;
    readonly loader: typeof loader;
    readonly timer: typeof timer;
  };
}

export interface EngineOptions {
  /** Smooths the edges of shapes and models. */
  readonly antialias?: boolean;
  /** Upper limit for the canvas's pixel ratio. */
  readonly resolution?: number;
}

/** The longest time for which reading a file may hold up the frames. */
const WORK_MS = 20;

/** Reads options from the page's url. "?antialias=off&resolution=0.5" renders fast without a GPU. */
function optionsOfPage(): EngineOptions {
  const query = new URLSearchParams(location.search);
  const resolution = Number(query.get('resolution'));
  return { antialias: query.get('antialias') !== 'off', ...(resolution > 0 && { resolution }) };
}

/** Some phones never give a lost canvas back. */
const LOST_FOR_GOOD_MS = 8000;
/** The first frame after a while in another app has taken all that time. */
const LONGEST_FRAME_MS = 500;

export interface RunningEngine {
  readonly stage: Stage;
  /** Called if the player has been looking at a lost canvas for a while. Only a new page can draw again then. */
  onLostForGood?: () => void;
  /** Runs one frame with the given elapsed time. Called by the animation loop and by benchmarks. */
  frame(milliseconds: number): void;
  showStatistics(): void;
}

/** Adds the stage to the page and starts the frame loop. Resolves before the first frame. */
export async function startEngine(options: EngineOptions = optionsOfPage()): Promise<RunningEngine> {
  const canvas = await SharedCanvas.create(options.antialias ?? true);
  const images = new ImageStore(
    (url) => textures.prepare(url),
    (url) => textures.drop(url),
  );
  const textures = new PictureTextures(
    (url) => images.get(url),
    (source) => canvas.flat.texture.initSource(source),
  );
  canvas.onRestored(() => textures.forget());
  const solid = new Renderer3D(canvas.solid);
  variants.upload = (pass) => canvas.draw3D(() => solid.upload(pass));
  const painter = new StagePainter(stage, { canvas, textures, solid });
  const screen = new Screen(stage, canvas, () => painter.refresh(), options.resolution);
  const overlay = new TextOverlay(screen.element, stage);
  let statistics: Statistics | undefined;

  openAssets({
    text: async (url) => (url.startsWith(EMBEDDED) ? url.slice(EMBEDDED.length) : download(url, 'text')),
    bytes: (url) => download(url, 'arraybuffer'),
    image: (url) => images.load(url),
    freeImage: (url) => images.free(url),
    restoreImage: (url) => textures.restore(url),
  });
  addReaders3D(loader);
  reading.rest = restBetween(WORK_MS);
  textures3D.decode = (path) => decodeImage(loader.urlOf(path));
  set(services, {
    measure: measureText,
    input: overlay,
    sound: new HowlerSound(),
    log: console,
    now: () => performance.now(),
    openPage: (url: string) => open(url, '_blank', 'noopener,noreferrer'),
    onError: (error: unknown) =>
      queueMicrotask(() => {
        throw error;
      }),
  });
  globalThis.engine = { stage, hitTest, loader, timer };
  listenToPointers(screen.element, stage, () => {
    stage.pointer.endsTyping = overlay.field !== null;
    overlay.close();
  });
  listenToKeys(stage);
  document.addEventListener('visibilitychange', () => {
    stage.isVisible = !document.hidden;
  });

  let lostMs = 0;
  const watchCanvas = (milliseconds: number): void => {
    const before = lostMs;
    lostMs = canvas.isLost ? before + Math.min(milliseconds, LONGEST_FRAME_MS) : 0;
    if (before < LOST_FOR_GOOD_MS && lostMs >= LOST_FOR_GOOD_MS) running.onLostForGood?.();
  };

  const frame = (milliseconds: number): void => {
    stage.update(milliseconds);
    // This sync finds new 3D scenes, whose scripts may then move 2D nodes.
    painter.sync();
    solid.update(painter.shown3D(), milliseconds);
    painter.sync();
    overlay.follow();
    watchCanvas(milliseconds);
    if (!stage.renderingEnabled || canvas.isLost) return;
    if (solid.drawsTextures) canvas.draw3D(() => solid.drawTextures());
    painter.skipCovered();
    canvas.draw(painter.root);
    solid.end();
  };

  let last = performance.now();
  const loop = (now: number): void => {
    requestAnimationFrame(loop);
    const passed = now - last;
    // Accept a slightly early frame, since frame times jitter.
    if (passed < 1000 / stage.frameRate - 4) return;
    last = now;
    const start = performance.now();
    frame(passed);
    statistics?.count(performance.now() - start);
  };
  requestAnimationFrame(loop);

  const running: RunningEngine = {
    stage,
    frame,
    showStatistics: () => {
      statistics ??= new Statistics(stage);
    },
  };
  return running;
}
