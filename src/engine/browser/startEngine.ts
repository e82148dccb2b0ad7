import { EMBEDDED, loader, openAssets } from '#assets';
import { addReaders3D, Renderer3D, textures3D } from '#d3';
import { hitTest, type Stage, services, set, stage, timer } from '#engine';
import { HowlerSound } from './HowlerSound';
import { decodeImage, ImageStore } from './ImageStore';
import { listenToKeys } from './keyInput';
import { measureText } from './measureText';
import { PictureTextures } from './PictureTextures';
import { listenToPointers } from './pointerInput';
import { Screen } from './Screen';
import { SharedCanvas } from './SharedCanvas';
import { StagePainter } from './StagePainter';
import { Statistics } from './Statistics';
import { TextOverlay } from './TextOverlay';

declare global {
  /** A way into the engine for the console and for runs in a browser. */
  var engine: {
    readonly stage: Stage;
    readonly hitTest: typeof hitTest;
    readonly loader: typeof loader;
    readonly timer: typeof timer;
  };
}

export interface EngineOptions {
  /** Smooth edges of shapes and models. */
  readonly antialias?: boolean;
  /** At most this many canvas pixels for a point of the window's design. */
  readonly resolution?: number;
}

/** What the page's address asks for: "?antialias=off&resolution=0.5" draws fast without a graphics card. */
function optionsOfPage(): EngineOptions {
  const query = new URLSearchParams(location.search);
  const resolution = Number(query.get('resolution'));
  return { antialias: query.get('antialias') !== 'off', ...(resolution > 0 && { resolution }) };
}

export interface RunningEngine {
  readonly stage: Stage;
  /** One frame after so many milliseconds. The page's own frames call it; measurements may. */
  frame(milliseconds: number): void;
  showStatistics(): void;
}

/** Puts the stage on the page and keeps it going. Resolves before the first frame. */
export async function startEngine(options: EngineOptions = optionsOfPage()): Promise<RunningEngine> {
  const canvas = await SharedCanvas.create(options.antialias ?? true);
  const images = new ImageStore((url) => textures.drop(url));
  const textures = new PictureTextures((url) => images.get(url));
  const solid = new Renderer3D(canvas.solid);
  const painter = new StagePainter(stage, { canvas, textures, solid });
  const screen = new Screen(stage, canvas, () => painter.refresh(), options.resolution);
  const overlay = new TextOverlay(screen.element, stage);
  let statistics: Statistics | undefined;

  openAssets({
    text: async (url) => (url.startsWith(EMBEDDED) ? url.slice(EMBEDDED.length) : (await get(url)).text()),
    bytes: async (url) => (await get(url)).arrayBuffer(),
    image: (url) => images.load(url),
    freeImage: (url) => images.free(url),
  });
  addReaders3D(loader);
  textures3D.decode = (path) => decodeImage(loader.urlOf(path));
  set(services, {
    measure: measureText,
    input: overlay,
    sound: new HowlerSound(),
    log: console,
    now: () => performance.now(),
    openPage: (url: string) => open(url, '_blank', 'noopener,noreferrer'),
    onError: (error: unknown) => reportError(error),
  });
  globalThis.engine = { stage, hitTest, loader, timer };
  listenToPointers(screen.element, stage, () => overlay.close());
  listenToKeys(stage);
  document.addEventListener('visibilitychange', () => {
    stage.isVisible = !document.hidden;
  });

  const frame = (milliseconds: number): void => {
    stage.update(milliseconds);
    // Finds the 3D scenes that are new; their scripts may then move 2D nodes.
    painter.sync();
    solid.update(painter.shown3D(), milliseconds);
    painter.sync();
    overlay.follow();
    if (!stage.renderingEnabled) return;
    if (solid.drawsTextures) canvas.draw3D(() => solid.drawTextures());
    canvas.draw(painter.root);
    solid.end();
  };

  let last = performance.now();
  const loop = (now: number): void => {
    requestAnimationFrame(loop);
    const passed = now - last;
    // A little early is in time: frames never come exactly.
    if (passed < 1000 / stage.frameRate - 4) return;
    last = now;
    const start = performance.now();
    frame(passed);
    statistics?.count(performance.now() - start);
  };
  requestAnimationFrame(loop);

  return {
    stage,
    frame,
    showStatistics: () => {
      statistics ??= new Statistics(stage);
    },
  };
}

async function get(url: string): Promise<Response> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${url}: ${response.status}`);
  return response;
}
