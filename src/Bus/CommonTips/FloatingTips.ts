/*
 * Floats short texts over a parent node or the stage. Both show functions take a pooled box, place
 * it relative to the middle of the target, animate it and give it back to the pool when the
 * animation ends. They share the same boxes, so each one has to set the background, scale and
 * position that the other may have changed. If the prefab is not loaded, the error is logged and
 * nothing is shown.
 */
import { type DisplayNode, Ease, NodeEvent, type SceneFile, set, stage, TimeLine } from '#engine';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { makeRoom } from '#src/ui/tips/makeRoom';
import { BLACK_BG_TIPS, BlackBgTips } from './BlackBgTips';

/** Gap between tips, needed because each background is larger than its box. */
const GAP = 20;

/** Short texts that float up and fade, each on its own box. */
export class FloatingTips {
  /**
   * An arrow function, because CommonTipsModule copies it into a field of its own. A plain method
   * would then run with the module as its `this`.
   */
  readonly showBlackBgTips = (
    text: string,
    parent: DisplayNode | null = stage,
    rise = 50,
    fontSize?: number,
    color?: string,
    riseTime = 800,
    fadeTime = 500,
  ): void => {
    const box = this.take(text, fontSize, color);
    if (!box) return;
    const { node, background } = box;
    // The box may come from showNoBgTips, which hides the background and leaves another scale.
    if (background) background.visible = true;
    const target = parent ?? stage;
    target.addChild(node.pos(target.width / 2, target.height / 2).scale(1));
    makeRoom(target, node, GAP);
    D2TweenEffectUtil.showTipsBoxDownToUp(node, () => m.gPoolMgr.free(box), riseTime, fadeTime, rise);
  };

  /**
   * The text moves and grows, shrinks, holds, then moves on and fades. Distances are relative to its start position.
   */
  readonly showNoBgTips = (
    offsetX: number,
    offsetY: number,
    startScaleX: number,
    startScaleY: number,
    moveX: number,
    moveY: number,
    moveTime: number,
    scaleX1: number,
    scaleY1: number,
    scaleTime1: number,
    scaleX2: number,
    scaleY2: number,
    scaleTime2: number,
    holdTime: number,
    endMoveX: number,
    endMoveY: number,
    fadeTime: number,
    text: string,
    parent: DisplayNode | null = stage,
    fontSize?: number,
    color?: string,
    font?: string,
  ): void => {
    const box = this.take(text, fontSize, color, font);
    if (!box) return;
    const { node, background } = box;
    if (background) background.visible = false;
    const target = parent ?? stage;
    const x = target.width / 2 + offsetX;
    const y = target.height / 2 + offsetY;
    target.addChild(node.pos(x, y).scale(startScaleX, startScaleY));
    // The last use may have ended with the fade below, which leaves alpha at 0.
    set(node, { alpha: 1, visible: true });

    const line = new TimeLine();
    line.to(node, { x: x + moveX, y: y + moveY }, moveTime, Ease.elasticOut);
    // The negative offset starts the first scaling together with the move instead of after it.
    line.to(node, { scaleX: scaleX1, scaleY: scaleY1 }, scaleTime1, null, -moveTime);
    line.to(node, { scaleX: scaleX2, scaleY: scaleY2 }, scaleTime2);
    // Counted from the start, not from where the move ended: with moveY -100 and endMoveY -90 the
    // text sinks by 10 while it fades.
    line.to(node, { x: x + endMoveX, y: y + endMoveY, alpha: 0 }, fadeTime, null, holdTime);
    line.once(NodeEvent.COMPLETE, this, () => {
      line.destroy();
      m.gPoolMgr.free(box);
    });
    line.play();
  };

  private take(...look: [text: string, fontSize?: number, color?: string, font?: string]): BlackBgTips | undefined {
    const prefab = m.resMgr.getRes<SceneFile>(BLACK_BG_TIPS);
    if (!prefab) {
      ELog.e(`【公共提示模块】资源未加载:${BLACK_BG_TIPS}`);
      return undefined;
    }
    m.gPoolMgr.createByFunc(BLACK_BG_TIPS, () => new BlackBgTips(prefab));
    return m.gPoolMgr.get<BlackBgTips>(BLACK_BG_TIPS, ...look);
  }
}
