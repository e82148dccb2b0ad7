import { timer } from '#engine';
import { ChatMsg } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import type { ProtraitFrameCache } from './ProtraitFrameCache';

/** The player sees what was activated before it is put into use. */
const USE_AFTER_MS = 1000;

export class ProtraitFrameProxy {
  constructor(private readonly cache: ProtraitFrameCache) {}

  readonly infoReq = (done?: () => void): void =>
    m.netMgr.request2(ChatMsg.frames, { id: 0 }, (reply) => {
      this.cache.updateInfo(reply);
      done?.();
    });

  /** Activates a bubble or frame and puts it into use. */
  readonly activeExteriorReq = (id: number, done?: () => void): void =>
    m.netMgr.request2(ChatMsg.activateFrame, { cf_id: id }, () => {
      this.cache.updateActivedItem(id);
      showRefusal('激活成功！');
      timer.once(USE_AFTER_MS, this, this.saveUseReq, [id, done]);
    });

  /** Puts a bubble or frame into use. */
  readonly saveUseReq = (id: number, done?: () => void): void =>
    m.netMgr.request2(ChatMsg.useFrame, { cf_id: id }, () => {
      this.cache.updateUseItem(id);
      showRefusal('保存成功！');
      done?.();
    });
}
