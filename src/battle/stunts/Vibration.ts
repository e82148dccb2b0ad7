import type { Camera3D, Vector3 } from '#d3';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { ECSWorld } from '#src/ecs/core';

/** Shakes the camera back and forth along its view direction. */
export class Vibration {
  private camera: Camera3D | undefined;
  /** The camera's position without the shake. */
  private src: Vector3 | undefined;
  /** The offset at full amplitude. */
  private way: Vector3 | undefined;
  private elapsed = 0;
  private interval = 0;
  private timeout: ReturnType<typeof setTimeout> | undefined;

  readonly start = (duration: number, amplitude = 1, interval = 100): void => {
    const camera = m.yd3Mgr.getCurShowScene()?.getCamera();
    if (!camera || duration <= 0) return;
    this.end();
    this.camera = camera;
    this.src = camera.transform.position;
    this.way = camera.transform.getForward().normalize().scale(amplitude);
    this.elapsed = 0;
    this.interval = interval;
    // This runs after the camera has followed its target in the same frame.
    ECSWorld.onFrameUpdate.add(this.move, this);
    this.timeout = setTimeout(() => this.end(), duration);
  };

  private move(seconds: number): void {
    const { camera, interval } = this;
    if (!camera || camera.destroyed) return;
    if (camera.getComponent(CameraFollowScript)?.isFollow) this.src = camera.transform.position;
    this.elapsed += 1000 * seconds;
    const legs = this.elapsed / interval;
    const share = Math.floor(legs) % 2 ? 1 - (legs % 1) : legs % 1;
    camera.transform.position = this.way!.clone().scale(share).add(this.src!);
  }

  private end(): void {
    clearTimeout(this.timeout);
    ECSWorld.onFrameUpdate.remove(this.move, this);
    if (this.camera && !this.camera.destroyed) this.camera.transform.position = this.src!;
    this.camera = undefined;
  }
}
