/*
 * Turns horizontal dragging into rotation of the camera's follow script. `open` listens for
 * pointer events; a press starts following the mouse, and the next event of another kind stops
 * that and starts the way back. `rad` tracks the turn throughout, so a new press can take over
 * halfway. `close` removes the listeners but leaves the camera as it is turned.
 */
import { NodeEvent, type NodePointerEvent, stage } from '#engine';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { POINTER_EVENT } from '#src/d3/sceneEvents';
import type { Entity } from '#src/ecs/core';

/** Radians per point of pointer movement. */
const SPEED = 0.004;
const STEP_MS = 16;

/** Rotates the camera while the player drags, and rotates it back on release. */
export class DragRotation {
  private src: CameraFollowScript | undefined;
  private maxRad = 0;
  private backTime = 0;
  private lastMouseX = 0;
  /** Current rotation in radians. */
  private rad = 0;
  private intervalId: ReturnType<typeof setInterval> | undefined;

  readonly open = (entity: Entity | undefined, maxDegrees = 35, backTime = 500): void => {
    const script = m.yd3Mgr.getCurShowScene()?.getCamera()?.getComponent(CameraFollowScript);
    // The entity only has to exist; the script decides whom the camera follows. Opening again for
    // the same script changes nothing, not even the limits.
    if (!entity || !script || script === this.src) return;
    this.close();
    this.src = script;
    this.backTime = backTime;
    this.maxRad = (maxDegrees * Math.PI) / 180;
    m.gEventMgr.on(POINTER_EVENT, this.onPointer, this);
  };

  readonly close = (): void => {
    m.gEventMgr.off(POINTER_EVENT, this.onPointer, this);
    stage.off(NodeEvent.MOVE, this, this.onMove);
    clearInterval(this.intervalId);
    this.rad = 0;
    this.src = undefined;
  };

  private onPointer({ kind }: NodePointerEvent): void {
    // Removed on a press too, so that two presses in a row do not add the listener twice.
    stage.off(NodeEvent.MOVE, this, this.onMove);
    if (kind === NodeEvent.DOWN) {
      clearInterval(this.intervalId);
      this.lastMouseX = stage.mouseX;
      stage.on(NodeEvent.MOVE, this, this.onMove);
    } else if (this.rad !== 0) {
      this.turnBack();
    }
  }

  private onMove(): void {
    const step = (stage.mouseX - this.lastMouseX) * SPEED;
    this.lastMouseX = stage.mouseX;
    const rad = this.rad + step;
    if (Math.abs(rad) < this.maxRad) this.src?.rotateAround(step);
    this.rad = Math.max(-this.maxRad, Math.min(this.maxRad, rad));
  }

  private turnBack(): void {
    clearInterval(this.intervalId);
    const from = this.rad;
    const start = performance.now();
    this.intervalId = setInterval(() => {
      const left = 1 - (performance.now() - start) / this.backTime;
      if (left > 0) {
        // `rotateAround` takes a difference, not an angle. From 0.4 radians, the target after 250
        // of 500 ms is 0.2, so a camera at 0.21 turns by -0.01.
        this.src?.rotateAround(from * left - this.rad);
        this.rad = from * left;
        return;
      }
      clearInterval(this.intervalId);
      // A step beyond the limit is counted in `rad` but not applied, so the two can differ
      // slightly; the reset ends exactly at the start.
      this.src?.resetAround();
      this.rad = 0;
    }, STEP_MS);
  }
}
