import { buildNode, type DisplayNode, type Label, type SceneFile, set } from '#engine';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';
import { TweenUtil } from '#src/ui/tween/TweenUtil';

export const BLACK_BG_TIPS = 'prefab/blackBgTips.prefab';

/** How much larger than its text a box is. */
const MARGIN = { width: 16, height: 6 };

/** A text on a dark box. It waits in the pool of its prefab. */
export class BlackBgTips implements IPoolObj {
  declare poolSign?: string;
  declare isInPool?: boolean;
  readonly node: DisplayNode;
  private readonly label: Label;

  constructor(prefab: SceneFile) {
    this.node = buildNode(prefab);
    this.label = this.node.getChildByName('tips') as Label;
  }

  get background(): DisplayNode | undefined {
    return this.node.getChildAt(0);
  }

  onGet(text: string, fontSize = 20, color = '#62E643', font = 'Microsoft YaHei'): void {
    const { label, node } = this;
    set(label, { fontSize, color, font, text });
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
