/*
 * Lets the window grow from its centre whenever it is enabled, while the hint below fades in. The
 * pivot moves at once, but the tween waits for a deferred call; disabling cancels that call and
 * restores pivot, scale and alpha, so the next opening starts from a normal state.
 */
import { type DisplayNode, Ease, type Label, type Script, set, timer } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { keepPlace } from './keepPlace';
import { PopUpFrame } from './PopUpFrame';

const SCALE_TIME = 300;
/** Gap between the window and the hint below it. */
const HINT_GAP = 16;

/** A popup frame whose "contentBg" springs open. */
export class PopUpWindowComp extends PopUpFrame {
  title: Label | null = null;
  isScaleTween = true;
  protected override readonly bind = EngineUtil.bindClickEvent;

  override onEnable(): void {
    super.onEnable();
    const { content } = this;
    if (!content) return;
    this.setPivot(content, content.width / 2, content.height / 2);
    timer.callLater(this, this.scaleIn);
  }

  override onDisable(): void {
    // A window that closes before the deferred call runs would otherwise start its tween while
    // disabled.
    timer.clear(this, this.scaleIn);
    if (this.content) this.setPivot(this.content, 0, 0);
    TweenUtil.clearTween(this.closeTips);
    if (this.closeTips) this.closeTips.alpha = 1;
  }

  updateTitle(text: string): void {
    if (this.title) this.title.text = text;
  }

  /** Resizes the window and moves the hint below it accordingly. */
  setHeight(height: number): void {
    const { owner, closeTips } = this;
    const window = owner.getChildByName('contentBg');
    if (window) window.height = height;
    // This takes the window as centred in its owner: with heights of 1000 and 600 its lower edge
    // is at 800, and the hint goes to 816.
    if (closeTips) closeTips.y = (owner.height + height) / 2 + HINT_GAP;
  }

  /** Returns the scripts of a class on the node and its direct children. */
  getComponentsInChildren<T extends Script>(node: DisplayNode, type: abstract new (...args: never[]) => T): T[] {
    const scripts = [node, ...node.children].flatMap(({ components }) => components);
    return scripts.filter((script): script is T => script instanceof type);
  }

  /**
   * Null switches off the whole opening effect, the hint's fade included.
   */
  private get content(): DisplayNode | null {
    return this.isScaleTween ? this.owner.getChildByName('contentBg') : null;
  }

  private setPivot(content: DisplayNode, x: number, y: number): void {
    // A running tween would go on writing scale and alpha, so it is stopped before both are reset.
    TweenUtil.clearTween(content);
    content.scale(1).alpha = 1;
    keepPlace(content, () => set(content, { pivotX: x, pivotY: y }));
  }

  private scaleIn(): void {
    const { closeTips, content } = this;
    if (content) TweenUtil.from(content, { scaleX: 0, scaleY: 0, alpha: 0.3 }, SCALE_TIME, this, Ease.backOut);
    if (content && closeTips) TweenUtil.from(closeTips, { alpha: 0 }, SCALE_TIME);
  }
}
