import { sleep } from '#src/battle/manager/sleep';
import { askFor } from '#src/framework/network/replies';
import { ChatMsg } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { type ProtraitFrameCache, typeOf } from './ProtraitFrameCache';

/** Delay that lets the player see the activation before the item is equipped. */
const USE_AFTER_MS = 1000;

export class ProtraitFrameProxy {
  /** What the player has asked for last, by type. */
  private readonly wanted = new Map<number, number>();

  constructor(private readonly cache: ProtraitFrameCache) {}

  readonly infoReq = async (): Promise<boolean> => {
    const reply = await askFor(ChatMsg.frames, { id: 0 });
    if (reply) this.cache.updateInfo(reply);
    return Boolean(reply);
  };

  /** Activates a bubble or frame, and equips it unless the player has chosen another one meanwhile. */
  readonly activeExteriorReq = async (id: number): Promise<boolean> => {
    this.wanted.set(typeOf(id), id);
    if (!(await askFor(ChatMsg.activateFrame, { cf_id: id }))) return false;
    this.cache.updateActivedItem(id);
    D2TweenEffectUtil.showTipsDownToUp('激活成功！', 26, true);
    await sleep(USE_AFTER_MS);
    return this.wanted.get(typeOf(id)) === id && this.saveUseReq(id);
  };

  /** Equips a bubble or frame. */
  readonly saveUseReq = async (id: number): Promise<boolean> => {
    this.wanted.set(typeOf(id), id);
    if (!(await askFor(ChatMsg.useFrame, { cf_id: id }))) return false;
    this.cache.updateUseItem(id);
    D2TweenEffectUtil.showTipsDownToUp('保存成功！', 26, true);
    return true;
  };
}
