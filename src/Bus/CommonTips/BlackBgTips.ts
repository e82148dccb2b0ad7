/*
 * Builds one text on a dark box from a prefab and refits it each time it is taken from the pool.
 * The same node serves many tips, so onGet sets the look again, clears tweens and rotation left
 * from the last use, and onFree only takes the node off its parent.
 */
import { buildNode, type DisplayNode, type Label, type SceneFile, set } from '#engine';
import { childrenOf } from '#src/ui/children';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';
import type { Prefabs } from '#src/ui/scenes/shapes';
import { TweenUtil } from '#src/ui/tween/TweenUtil';

export const BLACK_BG_TIPS = 'prefab/blackBgTips.prefab';

/** How much larger the box is than its text. */
const MARGIN = { width: 16, height: 6 };

/** A text on a dark box. Instances are pooled per prefab. */
export class BlackBgTips implements IPoolObj {
  declare poolSign?: string;
  declare isInPool?: boolean;
  readonly node: DisplayNode;
  private readonly label: Label;

  constructor(prefab: SceneFile) {
    const node = buildNode(prefab) as Prefabs['blackBgTips'];
    this.node = node;
    this.label = childrenOf(node).tips;
  }

  get background(): DisplayNode | undefined {
    return this.node.getChildAt(0);
  }

  onGet(text: string, fontSize = 20, color = '#62E643', font = 'Microsoft YaHei'): void {
    const { label, node } = this;
    set(label, { fontSize, color, font, text });
    // The label needs its new text and font first, since the box is measured from it: a text of
    // 100 by 20 gives 116 by 26.
    node.size(label.textWidth + MARGIN.width, label.textHeight + MARGIN.height);
    TweenUtil.clearTween(node);
    node.pivotY = node.height / 2;
    node.rotation = 0;
  }

  onFree(): void {
    this.node.removeSelf();
  }

  onKill(): void {}
}
