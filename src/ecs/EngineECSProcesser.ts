import { timer } from '#engine';
import { Processer } from './core';

/** Runs the world on the engine's frames. Slow motion does not affect it, because ticks follow real time. */
export class EngineECSProcesser extends Processer {
  protected listen(): void {
    timer.frameLoop(1, this, this.runFrame);
  }

  protected unlisten(): void {
    timer.clearAll(this);
  }
}
