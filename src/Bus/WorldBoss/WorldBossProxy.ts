import type { ReviveKind } from '#src/Bus/BossCommon/bossCommonTypes';
import { ask } from '#src/framework/network/answers';
import type { PushId } from '#src/framework/network/RequestRecord';
import type { Id, Replies } from '#src/proto';

/** How the server knows a fight: by tier and copy. */
export interface BossPlace {
  readonly ser_num: number;
  readonly id: number;
}

/** Takes the place of an earlier listener. */
const listener =
  <Key extends PushId>(id: Key) =>
  (take: (message: Replies[Key]) => void): void => {
    m.netMgr.offAll(id);
    m.netMgr.on(id, ({ data }) => take(data));
  };

/** The messages of the fights for world bosses. */
export class WorldBossProxy {
  readonly WdBEntryProto = (place: BossPlace) => ask(10120005, place);
  readonly WBExitProto = (place: BossPlace) => ask(10120009, place);
  readonly WBExitSafeZoneProto = (id: number) => ask(10120012, { id });
  readonly WBInspireInfoProto = (place: BossPlace) => ask(10120003, place);
  readonly WBInspireProto = (place: BossPlace) => ask(10120004, place);
  readonly WBDoPKProto = (place: BossPlace, pk_play_id: Id) => ask(10120006, { ...place, pk_play_id });
  readonly WBMeSelRelifeProto = ({ ser_num, id }: BossPlace, relife_type: ReviveKind) =>
    ask(10120015, { ser_num, fuben_id: id, relife_type });

  readonly WBSufferPKOrEndProto = listener(10120007);
  readonly WBWarAdProto = listener(10120008);
  readonly WBDeadProto = listener(10120010);
  readonly WBDeadListenProto = listener(10120011);
  readonly WBRelifeListenProto = listener(10120013);
  readonly WBDropItemListenProto = listener(10120014);
}
