import type { Sprite3D } from '#d3';
import type { SpriteCtrlClass } from '../D3Mgr';
import type { AnimModelCtrl } from './AnimModelCtrl';
import type { D3SpriteCtrl } from './D3SpriteCtrl';
import { SpriteUse } from './SpriteUse';
import { takeSprite } from './takeSprite';

export interface Attachment {
  readonly point: string;
  readonly url: string;
  readonly type: SpriteCtrlClass;
  /** If true, it follows the point. Otherwise it is placed there once and then moves with the whole model. */
  readonly isBNode: boolean;
  readonly spriteName?: string;
  readonly key?: string;
  readonly onAdded?: (added: D3SpriteCtrl, key: string) => void;
}

/** A model's attachments by key. A key can be reused after its attachment is removed. */
export class Attachments {
  readonly map = new Map<string, D3SpriteCtrl | null>();
  /** Attachments whose files are still loading. */
  private readonly awaited = new Set<{ readonly key: string }>();

  constructor(private readonly model: AnimModelCtrl) {}

  /** Returns the key immediately. The object is attached once its prefab has loaded. */
  add(attachment: Attachment): string {
    const { point, url, type, spriteName } = attachment;
    const key = attachment.key || `${[point, url, ...(spriteName ? [spriteName] : [])].join()}${this.model.efId}`;
    const use = new SpriteUse(this.model);
    const order = { key };
    this.awaited.add(order);
    takeSprite(
      url,
      type,
      (added) => {
        this.awaited.delete(order);
        this.attach(attachment, key, added);
      },
      () => this.awaited.delete(order) && !use.isOver,
    );
    return key;
  }

  /** Also cancels an attachment that is still loading. */
  remove(key: string): void {
    for (const order of this.awaited) if (order.key === key) this.awaited.delete(order);
    this.map.get(key)?.remove();
    this.map.delete(key);
  }

  clear(): void {
    this.awaited.clear();
    for (const [key, attached] of this.map) {
      attached?.remove();
      this.map.set(key, null);
    }
  }

  private attach({ point, url, isBNode, spriteName, onAdded }: Attachment, key: string, added?: D3SpriteCtrl): void {
    const { model } = this;
    if (!added) {
      ELog.e(isBNode ? `添加到绑点：${point}，资源为空${url}` : `没有预加载添加:${url}到辅助点:${point}失败`);
      return;
    }
    if (isBNode && !model.linkAvatarNode(point)) {
      ELog.w(`绑点链接失败,模型:${model.poolSign},不存在绑点:${point}`);
      added.remove();
      return;
    }
    if (this.map.get(key)) {
      ELog.w(isBNode ? `重复添加，${key}` : `!!!!重复!!!!添加:${url}到辅助点:${point}失败`);
      added.remove();
      return;
    }
    this.map.set(key, added);
    if (spriteName) added.sp.name = spriteName;
    if (isBNode) this.hang(added, model.getBindNodeSp(point)!);
    else this.place(added, point);
    if ('playAnim' in added) (added as AnimModelCtrl).playAnim('idle');
    onAdded?.(added, key);
  }

  private hang(added: D3SpriteCtrl, point: Sprite3D): void {
    added.setLocalPos(0, 0, 0);
    added.sp.transform.setLocalEuler(0, 0, 0);
    added.add(point);
  }

  private place(added: D3SpriteCtrl, point: string): void {
    const { x, y, z } = this.model.getHelperPos(point);
    added.add(this.model.sp);
    added.setPos(x, y, z);
  }
}
