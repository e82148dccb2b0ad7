/*
 * Counts frames and adds up their script time, and about twice a second shows the averages in a
 * fixed `pre` element. The scene tree is walked only at that moment, so counting the nodes costs
 * nothing on the other frames.
 */
import type { DisplayNode, Stage } from '#engine';

const EVERY_MS = 500;

/** A small performance panel in the corner of the page. */
export class Statistics {
  private readonly panel = document.createElement('pre');
  private frames = 0;
  private busy = 0;
  private since = performance.now();

  constructor(private readonly stage: Stage) {
    this.panel.style.cssText =
      'position:fixed;left:0;top:0;margin:0;padding:6px 8px;background:#000a;color:#9f9;font:12px/1.4 monospace;pointer-events:none';
    document.body.append(this.panel);
  }

  /** Call after each frame with its script time. */
  count(milliseconds: number): void {
    this.frames++;
    this.busy += milliseconds;
    const passed = performance.now() - this.since;
    if (passed < EVERY_MS) return;
    // Divides by the time that really passed, since the last frame overshoots the interval: 31
    // frames in 516 ms give 60.
    const perSecond = Math.round((this.frames * 1000) / passed);
    const script = (this.busy / this.frames).toFixed(1);
    this.panel.textContent = `${perSecond} fps\n${script} ms\n${countNodes(this.stage)} nodes`;
    this.frames = 0;
    this.busy = 0;
    this.since = performance.now();
  }
}

/**
 * The sum starts at 1 for the node itself, so a stage without children counts as 1.
 */
const countNodes = (node: DisplayNode): number => node.children.reduce((sum, child) => sum + countNodes(child), 1);
