import { type DisplayNode, Ease, type EaseFn, stage, timer } from '#engine';
import { TweenUtil } from '../tween/TweenUtil';

type Done = (() => void) | null;

function leaveStage(box: DisplayNode): void {
  if (box.parent === stage) box.removeSelf();
}

/** Show and hide animations for a view's boxes. The caller owns the node. */
export const boxTweens = {
  /** The box stays at its end position with alpha 0; the callback should hide or recycle it. */
  showTipsBoxDownToUp(box: DisplayNode, done?: Done, riseTime = 800, fadeTime = 500, distance = 100): void {
    box.visible = true;
    box.alpha = 0;
    const fade = () => TweenUtil.to(box, { alpha: 0 }, fadeTime, null, null, done);
    TweenUtil.to(box, { y: box.y - distance, alpha: 1 }, riseTime, null, Ease.backOut, fade);
  },

  showBoxTweemScale(
    node: DisplayNode,
    from = 0.5,
    to = 1,
    ms = 500,
    done?: Done,
    ease: EaseFn | null = Ease.backOut,
  ): void {
    node.scale(from);
    node.visible = true;
    TweenUtil.to(node, { scaleX: to, scaleY: to }, ms, null, ease, done);
  },

  showBoxBigToSmall(node: DisplayNode, ms: number): void {
    TweenUtil.to(node, { scaleX: 1.5, scaleY: 1.5, alpha: 1 }, ms);
    const shrink = () =>
      TweenUtil.to(node, { scaleX: 1, scaleY: 1, alpha: 0 }, 500, null, null, () => leaveStage(node));
    timer.once(ms, node, shrink);
  },

  showBoxBottomToTop(node: DisplayNode, ms: number): void {
    TweenUtil.to(node, { alpha: 1, y: -30 }, ms);
    const fade = () => TweenUtil.to(node, { alpha: 0 }, 500, null, null, () => leaveStage(node));
    timer.once(ms, node, fade);
  },

  /** Animates one letter of a wave. The container is hidden after the last letter has landed. */
  showBoxFontImg(
    node: DisplayNode,
    index: number,
    ms: number,
    stepDelay: number,
    distance: number,
    container: DisplayNode,
  ): void {
    const hide = () => {
      container.visible = false;
    };
    const land = () => {
      if (index === container.numChildren - 1) timer.once(200, container, hide);
    };
    const fall = () => TweenUtil.to(node, { y: node.y + distance }, ms, null, null, land);
    TweenUtil.to(node, { y: node.y - distance }, ms, null, null, fall, stepDelay * index);
  },
};
