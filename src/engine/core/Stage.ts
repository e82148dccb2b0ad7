import { DisplayNode } from './DisplayNode';
import type { Rect } from './geometry';
import { NodeEvent } from './NodeEvent';
import { changed } from './Placement';
import { PointerRouter } from './PointerRouter';
import { Script } from './Script';
import { timer } from './Timer';
import { Tween } from './Tween';

/** The canvas's rectangle in the window, in window points. `scale` is window points per stage point. */
export interface CanvasPlace {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly scale: number;
  /** Whether the stage is rotated 90° clockwise, because its orientation differs from the window's. */
  readonly turned: boolean;
}

const share = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 } as const;

/** The root of the display tree. The browser package feeds it sizes, pointer input and frames. */
export class Stage extends DisplayNode {
  designWidth = 750;
  designHeight = 1334;
  /**
   * 'showall' keeps the design size. 'fixedauto' extends one side to fill the window, except for a portrait game in a
   * landscape window.
   */
  scaleMode: 'showall' | 'fixedauto' = 'showall';
  alignH: 'left' | 'center' | 'right' = 'center';
  alignV: 'top' | 'middle' | 'bottom' = 'middle';
  /** 'horizontal' rotates the stage in a portrait window. A portrait stage is never rotated. */
  screenMode: 'none' | 'horizontal' | 'vertical' = 'none';
  frameRate = 60;
  /** Off while the page is hidden: frames still run, but nothing is drawn. */
  renderingEnabled = true;
  /** Last known pointer position. */
  mouseX = 0;
  mouseY = 0;
  canvas: CanvasPlace = { x: 0, y: 0, width: 750, height: 1334, scale: 1, turned: false };
  /** Number of the current frame, and the real milliseconds since the one before. */
  frame = 0;
  frameTime = 0;
  lastDrawnFrame = -1;
  readonly pointer = new PointerRouter(this);
  readonly changed = changed;

  private isShown = true;
  private window: Rect = { x: 0, y: 0, width: 750, height: 1334 };

  constructor() {
    super();
    this.name = 'stage';
    this.size(this.designWidth, this.designHeight);
    this.mouseEnabled = true;
    this.becomeRoot(this);
  }

  /** Whether the page is visible. */
  get isVisible(): boolean {
    return this.isShown;
  }
  set isVisible(visible: boolean) {
    if (visible === this.isShown) return;
    this.isShown = visible;
    this.renderingEnabled = visible;
    this.event(NodeEvent.VISIBILITY, visible);
  }

  /** Fits the stage into the usable part of the window and emits RESIZE. */
  resizeTo(width: number, height: number, left = 0, top = 0): void {
    const window = { x: left, y: top, width, height };
    this.window = window;
    this.fit(window);
  }

  /** Call after changing a mode or an alignment. */
  refresh(): void {
    this.fit(this.window);
  }

  private fit(window: Rect): void {
    const turned = this.screenMode === 'horizontal' && window.height > window.width;
    const room = turned ? { width: window.height, height: window.width } : window;
    const { designWidth, designHeight } = this;
    const scale = Math.min(room.width / designWidth, room.height / designHeight) || 1;
    const isAcross = designWidth < designHeight !== room.width < room.height;
    const grows = this.scaleMode === 'fixedauto' && !isAcross;
    const width = grows ? Math.max(designWidth, Math.round(room.width / scale)) : designWidth;
    const height = grows ? Math.max(designHeight, Math.round(room.height / scale)) : designHeight;
    const across = (turned ? height : width) * scale;
    const down = (turned ? width : height) * scale;
    this.canvas = {
      x: window.x + (window.width - across) * share[this.alignH],
      y: window.y + (window.height - down) * share[this.alignV],
      width: across,
      height: down,
      scale,
      turned,
    };
    if (width === this.width && height === this.height) this.event(NodeEvent.RESIZE);
    else this.size(width, height);
  }

  /** Converts a point from window to stage coordinates. */
  fromWindow(x: number, y: number): { x: number; y: number } {
    const { canvas } = this;
    const right = (x - canvas.x) / canvas.scale;
    const down = (y - canvas.y) / canvas.scale;
    return canvas.turned ? { x: down, y: canvas.width / canvas.scale - right } : { x: right, y: down };
  }

  /** Runs one frame of `ms` real milliseconds: timers, scripts, tweens, late calls. The browser draws afterwards. */
  update(ms: number): void {
    this.frame++;
    this.frameTime = ms;
    timer.update(ms);
    Script.updateAll();
    if (!timer.paused) Tween.update(ms);
    Script.lateUpdateAll();
    timer.runLaters();
    if (!this.renderingEnabled) return;
    this.markDrawn(this.frame);
    this.lastDrawnFrame = this.frame;
  }
}

export const stage = new Stage();
