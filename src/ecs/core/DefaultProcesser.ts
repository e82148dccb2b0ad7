/*
 * Drives the world from host frame callbacks, each of which requests the next.
 */
import { Processer } from './Processer';
import { port } from './port';

/** Runs one tick per host frame, with the frame's duration. */
export class DefaultProcesser extends Processer {
  override onStop(): void {
    super.onStop();
    this.unlisten();
  }

  protected listen(): void {
    port.requestFrame(this.onFrame);
  }

  protected unlisten(): void {
    port.cancelFrame(this.onFrame);
  }

  private readonly onFrame = (): void => {
    if (!this.isRunning) return;
    this.destroyInvalidEntities();
    this.clock.update(this.clock.now);
    this.world.tick(this.clock.lastFrameDelta);
    this.world.frame(this.clock.lastFrameDelta);
    // A listener may have stopped the processer during this frame, and then no further callback
    // may be requested.
    if (this.isRunning) this.listen();
  };
}
