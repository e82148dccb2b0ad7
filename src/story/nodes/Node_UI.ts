import { type DisplayNode, NodeEvent, timer } from '#engine';
import type { Parent } from '../graph';
import { StoryUI } from '../StoryUI';
import { Node_Base } from './Node_Base';

/** Base of the nodes that show something on the story's view. They can pause the game while the player reads. */
export class Node_UI extends Node_Base {
  private timerid: ReturnType<typeof setTimeout> | undefined;
  private isPausing = false;

  /**
   * Pauses the game and clicks the button after `seconds`. It uses a host timeout because the engine's timer is paused.
   */
  protected pauseStory(button: DisplayNode, seconds = 0): void {
    m.ecsCtrl.pauseWorld();
    timer.pause();
    this.isPausing = true;
    clearTimeout(this.timerid);
    this.timerid = setTimeout(() => button.event(NodeEvent.CLICK), seconds * 1000);
  }

  protected resumeStory(): void {
    m.ecsCtrl.resumeWorld();
    timer.resume();
    timer.delta = 0;
    this.isPausing = false;
    clearTimeout(this.timerid);
  }

  override complete(node: Parent): void {
    StoryUI.hide();
    super.complete(node);
  }

  /** The story may end in another branch while this one waits for a click. */
  override onReset(): void {
    if (this.isPausing) this.resumeStory();
    super.onReset();
  }
}
