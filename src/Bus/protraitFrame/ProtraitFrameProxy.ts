import { timer } from '#engine';
import { ChatMsg } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import type { ProtraitFrameCache } from './ProtraitFrameCache';

/** Delay that lets the player see the activation before the item is equipped. */
const USE_AFTER_MS = 1000;

export class ProtraitFrameProxy {
  constructor(private readonly cache: ProtraitFrameCache) {}

  readonly infoReq = (done?: () => void): void =>
    m.netMgr.request2(ChatMsg.frames, { id: 0 }, (reply) => {
      this.cache.updateInfo(reply);
      done?.();
    });

  /** Activates a bubble or frame and equips it. */
  readonly activeExteriorReq = (id: number, done?: () => void): void =>
    m.netMgr.request2(ChatMsg.activateFrame, { cf_id: id }, () => {
      this.cache.updateActivedItem(id);
      showRefusal('激活成功！');
      timer.once(USE_AFTER_MS, this, this.saveUseReq, [id, done]);
    });

  /** Equips a bubble or frame. */
  readonly saveUseReq = (id: number, done?: () => void): void =>
    m.netMgr.request2(ChatMsg.useFrame, { cf_id: id }, () => {
      this.cache.updateUseItem(id);
      showRefusal('保存成功！');
      done?.();
    });
}
