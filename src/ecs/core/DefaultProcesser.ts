import { Processer } from './Processer';
import { port } from './port';

/** Runs on the animation frames of the host page: one tick a frame, as long as the frame. */
export class DefaultProcesser extends Processer {
  private handle = 0;

  override onStop(): void {
    super.onStop();
    this.unlisten();
  }

  protected listen(): void {
    this.handle = port.requestFrame(this.onFrame);
  }

  protected unlisten(): void {
    port.cancelFrame(this.handle);
  }

  private readonly onFrame = (ms: number): void => {
    if (!this.isRunning) return;
    this.destroyInvalidEntities();
    this.clock.update(ms);
    this.world.tick(this.clock.lastFrameDelta);
    this.world.frame(this.clock.lastFrameDelta);
    // A listener may have paused the world, or paused and resumed it, which has asked for its own frame.
    port.cancelFrame(this.handle);
    if (this.isRunning) this.listen();
  };
}
