/*
 * Sets the engine's time scale for a number of seconds and puts it back to 1 at the end.
 */
import { timer } from '#engine';
import type { Parent, StoryNode, StoryNodeID } from '../graph';
import { Node_Time } from './Node_Time';

/** Slow or fast motion for a while. */
export class Node_TimeScale extends Node_Time {
  override execute(node: StoryNode<StoryNodeID.TIMESCALE>): void {
    const { timeScale, lastTime } = node.props;
    // This timer counts real time, so 2 seconds at scale 0.5 still last 2 seconds.
    this.createTimer(lastTime, node);
    timer.scale = timeScale;
  }

  override complete(node: Parent): void {
    timer.scale = 1;
    super.complete(node);
  }

  override onDestroy(): void {
    timer.scale = 1;
    super.onDestroy();
  }
}
