import { isEqual } from 'es-toolkit';
import {
  type Callback,
  type DisplayNode,
  List,
  NodeEvent,
  type NodePointerEvent,
  Panel,
  runCallback,
  Script,
  stage,
  timer,
} from '#engine';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { keepPlace } from './keepPlace';

const SCALE_TIME = 100;

/**
 * Shrinks a button while it is held, and repeats its action, faster after a while. In a list that scrolls, the first run
 * waits until the finger is lifted or has rested on the button, and a scroll ends the hold.
 */
export class ButtonLongPress extends Script {
  toScale = 0.8;
  fromScale = 1;
  /** Milliseconds between the first, slow repeats, and the number of those repeats. */
  delayTime = 500;
  longPressTimes = 3;
  /** Milliseconds between all later repeats. */
  speedTime = 300;
  /** Called on the initial press and on each repeat. */
  longPressHandler: Callback;

  private choice: () => unknown = () => undefined;
  /** What was chosen when the button was pressed. */
  private heldFor: unknown;
  private isDown = false;
  private touchId = 0;
  private isInScrollingList = false;
  private runs = 0;

  /**
   * Sets the action. `choice` returns what the player has chosen for it, such as a hero and his slot: a hold ends when
   * that changes.
   */
  holdTo(action: () => unknown, choice: () => unknown): void {
    this.longPressHandler = () => void action();
    this.choice = choice;
  }

  override onAwake(): void {
    const { owner } = this;
    keepPlace(owner, () => {
      owner.anchorX ||= 0.5;
      owner.anchorY ||= 0.5;
    });
  }

  override onEnable(): void {
    this.owner.scale(this.fromScale);
    this.owner.off(NodeEvent.DOWN, this, this.press).on(NodeEvent.DOWN, this, this.press);
  }

  /** The button may be removed while it is held. */
  override onDisable(): void {
    this.buttonUp();
    TweenUtil.clearTween(this.owner);
    this.owner.scale(this.fromScale);
  }

  onPointerMove(): void {
    if (this.isInScrollingList && !stage.pointer.isTapping(this.touchId)) this.buttonUp();
  }

  onPointerEnd(): void {
    const isTap = this.isInScrollingList && this.runs === 0 && stage.pointer.isTapping(this.touchId);
    this.buttonUp();
    if (isTap) runCallback(this.longPressHandler);
  }

  /** Ends the hold from code. */
  buttonUp(): void {
    stage.pointer.removeFollower(this);
    timer.clearAll(this);
    if (!this.isDown) return;
    this.isDown = false;
    this.scaleTo(this.fromScale);
  }

  private press({ touchId }: NodePointerEvent): void {
    this.isDown = true;
    this.touchId = touchId;
    stage.pointer.addFollower(this, touchId);
    this.scaleTo(this.toScale);
    if (!this.longPressHandler) return;
    this.runs = 0;
    this.heldFor = this.choice();
    this.isInScrollingList = scrolls(this.owner.parent);
    timer.loop(this.delayTime, this, this.repeat);
    if (!this.isInScrollingList) runCallback(this.longPressHandler);
  }

  private repeat(): void {
    // A button that is hidden while held stays on the stage, so check that it is still drawn.
    if (!this.owner.wasDrawn || !isEqual(this.choice(), this.heldFor)) {
      this.buttonUp();
      return;
    }
    this.runs++;
    if (this.runs === this.longPressTimes) timer.loop(this.speedTime, this, this.repeat);
    runCallback(this.longPressHandler);
  }

  private scaleTo(scale: number): void {
    TweenUtil.to(this.owner, { scaleX: scale, scaleY: scale }, SCALE_TIME, this, null, null, 0, true);
  }
}

/** Whether a finger on the node can scroll it. */
function scrolls(node: DisplayNode | null): boolean {
  if (!node) return false;
  const bars =
    node instanceof List ? [node.scrollBar] : node instanceof Panel ? [node.hScrollBar, node.vScrollBar] : [];
  return bars.some((bar) => bar && bar.max > bar.min) || scrolls(node.parent);
}
