/*
 * Runs a chain of animation frames: each frame measures the time passed, calls the registered
 * objects and requests the next frame. A change of visibility cancels the pending frame, and a new
 * one is requested only if the stage renders.
 */
import { guarded, NodeEvent, stage } from '#engine';
import { Module } from '../app/Module';

declare global {
  interface Modules {
    rtMgr: RuntimeMgr;
  }
}

export interface Looping {
  /** Receives the milliseconds since the last frame, capped at 1000. */
  onLoop?(delta: number): void;
}

const MOST_DELTA = 1000;

/** Calls the registered objects once per animation frame. */
export class RuntimeMgr extends Module {
  static override readonly _name = 'rtMgr';

  private timerid = 0;
  private runtime = 0;
  private detla = 0;
  private readonly timerMap = new Set<Looping>();

  /** Duration of the last frame in milliseconds. */
  get detlatime(): number {
    return this.detla;
  }

  override start(): void {
    this.runtime = performance.now();
    this.request();
  }

  override afterStart(): void {
    stage.on(NodeEvent.VISIBILITY, this, this.onVisibility);
  }

  override stop(): void {
    cancelAnimationFrame(this.timerid);
  }

  add(object: Looping): void {
    this.timerMap.add(object);
  }

  remove(object: Looping): void {
    this.timerMap.delete(object);
  }

  private request(): void {
    this.timerid = requestAnimationFrame(() => this.loop());
  }

  private loop(): void {
    this.detla = Math.min(MOST_DELTA, performance.now() - this.runtime);
    // Goes through a copy, so an object added by a callback waits for the next frame, and one
    // removed still gets this one.
    for (const object of [...this.timerMap]) guarded(() => object.onLoop?.(this.detla));
    this.runtime = performance.now();
    this.request();
  }

  private onVisibility(): void {
    // Cancelling first keeps a single chain; a frame still pending would otherwise start a second.
    this.stop();
    if (stage.renderingEnabled) this.request();
  }
}
