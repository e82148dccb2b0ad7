import { type Parent, type StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';

export interface StoryTimer {
  readonly timerid: number;
  /** Milliseconds. */
  elapsed: number;
  readonly duration: number;
  /** The node to complete, or the callback to call, at the end. */
  readonly data: Parent | (() => void);
  /** Called every frame. */
  loop?: (timer: StoryTimer) => void;
}

/** Waits in real time, unaffected by the engine's pause or slow motion. */
export class Node_Time extends Node_Base {
  private timerMap: StoryTimer[] = [];
  private lastTimerId = 0;

  override onBindEvent(): void {
    m.rtMgr.add(this);
  }

  override unBindEvent(): void {
    m.rtMgr.remove(this);
  }

  createTimer(seconds: number, data: StoryTimer['data']): StoryTimer {
    const timer: StoryTimer = { timerid: ++this.lastTimerId, elapsed: 0, duration: seconds * 1000, data };
    this.timerMap.push(timer);
    return timer;
  }

  destroyTimer(timerid: number): void {
    this.timerMap = this.timerMap.filter((timer) => timer.timerid !== timerid);
  }

  override execute(node: StoryNode): void {
    if (node.type === StoryNodeID.TIME) this.createTimer(node.props.time, node);
  }

  /** Updates the newest timer first. Timers created during the loop wait for the next frame. */
  onLoop(delta: number): void {
    for (const timer of [...this.timerMap].reverse()) {
      if (!this.timerMap.includes(timer)) continue;
      timer.elapsed += delta;
      timer.loop?.(timer);
      if (timer.elapsed < timer.duration) continue;
      this.destroyTimer(timer.timerid);
      if (typeof timer.data === 'function') timer.data();
      else this.complete(timer.data);
    }
  }

  override onDestroy(): void {
    super.onDestroy();
    this.timerMap = [];
    this.lastTimerId = 0;
  }
}
