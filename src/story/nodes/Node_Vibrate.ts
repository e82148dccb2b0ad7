import type { Camera3D } from '#d3';
import { timer } from '#engine';
import { type Parent, type StoryNode, StoryNodeID } from '../graph';
import { Node_Time } from './Node_Time';

interface Point {
  readonly x: number;
  readonly y: number;
}

/** Fraction of the distance to a shake point that is covered per millisecond. */
const SPEED = 0.01;

/** Shakes the camera around its current position. */
export class Node_Vibrate extends Node_Time {
  private camera: Camera3D | undefined;
  private pos_origin: Point = { x: 0, y: 0 };
  /** Shake offsets, used in turn, one per frame. */
  private points: readonly Point[] = [];
  private posIndex = 0;

  override execute(node: StoryNode<StoryNodeID.VIBRATE>): void {
    const camera = m.story_m.getNode(StoryNodeID.CAMERA).myCamera;
    if (!camera) {
      ELog.e('没有找到摄像机节点: ', node.type, node.props);
      this.complete(node);
      return;
    }
    const { strength, lastTime } = node.props;
    // A shake that starts during another one keeps the same origin.
    if (!this.camera) {
      const { x, y } = camera.transform.position;
      this.pos_origin = { x, y };
    }
    this.camera = camera;
    this.points = [
      { x: strength, y: 0 },
      { x: 0, y: strength },
      { x: 0, y: -strength },
      { x: -strength, y: 0 },
    ];
    this.posIndex = 0;
    this.createTimer(lastTime, node);
  }

  override onLoop(delta: number): void {
    super.onLoop(delta);
    const by = Math.min(1, timer.delta * SPEED);
    const { x, y } = this.points[this.posIndex] ?? { x: 0, y: 0 };
    this.place(x * by, y * by);
    this.posIndex = (this.posIndex + 1) % 4;
  }

  override complete(node: Parent): void {
    this.still();
    super.complete(node);
  }

  override onDestroy(): void {
    this.still();
    super.onDestroy();
  }

  private still(): void {
    this.place(0, 0);
    this.camera = undefined;
  }

  private place(x: number, y: number): void {
    const { camera, pos_origin } = this;
    if (!camera || camera.destroyed) return;
    camera.transform.setPosition(pos_origin.x + x, pos_origin.y + y, camera.transform.position.z);
  }
}
