import { type Button, type DisplayNode, Ease, NodeEvent, Tween } from '#engine';
import { TweenUtil } from '../tween/TweenUtil';

/** The buttons that `TopCurBtn` chooses from, with their original skins. */
let topButtons: { readonly btn: Button; readonly normalSkin: string }[] = [];
/** Scales of buttons before their first press effect. */
const scales = new WeakMap<DisplayNode, { readonly x: number; readonly y: number }>();

/** Centres the pivot without moving the node. */
function centerPivot(node: DisplayNode, { always }: { always: boolean }): void {
  const [x, y] = [Math.floor(node.width / 2), Math.floor(node.height / 2)];
  if (always || node.pivotX === 0) {
    node.pivotX = x;
    node.x += x;
  }
  if (always || node.pivotY === 0) {
    node.pivotY = y;
    node.y += y;
  }
  // A node that is placed by its parent's edges has already followed its new pivot, and must not move twice.
  node.place();
}

function listenToPresses(node: DisplayNode): void {
  node.on(NodeEvent.DOWN, node, buttonFeedback.BtnMouseDownAni, [node]);
  for (const kind of [NodeEvent.UP, NodeEvent.OUT, NodeEvent.DRAG_END]) {
    node.on(kind, node, buttonFeedback.BtnMouseUpAni, [node]);
  }
}

/** Press effects for buttons. */
export const buttonFeedback = {
  AllBtnControl(...buttons: (DisplayNode | readonly DisplayNode[])[]): void {
    for (const button of buttons.flat()) {
      centerPivot(button, { always: false });
      listenToPresses(button);
    }
  },

  /** Like `AllBtnControl`, for a group of buttons in which `TopCurBtn` marks the current one. */
  TopBtnControl(...buttons: (Button | readonly Button[])[]): void {
    topButtons = topButtons.filter(({ btn }) => !btn.destroyed);
    for (const btn of buttons.flat()) {
      centerPivot(btn, { always: true });
      listenToPresses(btn);
      topButtons.push({ btn, normalSkin: btn.skin });
    }
  },

  /** Gives `current` the skin and restores the original skins of the other buttons. */
  TopCurBtn(current: Button, skin: string): void {
    topButtons = topButtons.filter(({ btn }) => !btn.destroyed);
    for (const { btn, normalSkin } of topButtons) {
      const wanted = btn === current ? skin : normalSkin;
      if (btn.skin === wanted) continue;
      btn.skin = wanted;
      btn.mouseEnabled = btn !== current;
    }
  },

  BtnMouseDownAni(node: DisplayNode): void {
    TweenUtil.to(node, { scaleX: 0.9, scaleY: 0.9 }, 100);
  },

  BtnMouseUpAni(node: DisplayNode): void {
    TweenUtil.to(node, { scaleX: 1, scaleY: 1 }, 100, null, Ease.elasticOut);
  },

  /** Scales the node to `scale` and back. Calls during the animation are ignored. */
  BtnScaleTween(node: DisplayNode & { inScaleTween?: boolean }, scale: number, ms = 100): void {
    if (node.inScaleTween && Tween.isTweening(node)) return;
    node.inScaleTween = true;
    const own = scales.get(node) ?? { x: node.scaleX, y: node.scaleY };
    scales.set(node, own);
    node.scale(own.x, own.y);
    const half = (ms || 100) / 2;
    const end = () => {
      node.inScaleTween = false;
    };
    const back = () => TweenUtil.to(node, { scaleX: own.x, scaleY: own.y }, half, null, null, end, 0, true);
    TweenUtil.to(node, { scaleX: scale, scaleY: scale }, half, null, null, back, 0, true);
  },
};
