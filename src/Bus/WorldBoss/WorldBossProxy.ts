/*
 * Maps the actions of a world boss fight to requests, and the server's pushes to subscriptions. A
 * request method returns what ask returns. A listener method takes a callback and returns the
 * function that ends the subscription, which the caller has to keep.
 */
import type { ReviveKind } from '#src/Bus/BossCommon/bossCommonTypes';
import { onPush } from '#src/framework/network/onPush';
import type { PushId } from '#src/framework/network/RequestRecord';
import { ask } from '#src/framework/network/replies';
import { type Id, type Replies, WorldBossMsg } from '#src/proto';

/** Identifies a fight on the server by tier and copy. */
export interface BossPlace {
  readonly ser_num: number;
  readonly id: number;
}

/** Returns `onPush` for one push. */
const listener =
  <Id extends PushId>(id: Id) =>
  (take: (push: Replies[Id]) => void): (() => void) =>
    onPush(id, take);

/** The messages of the fights for world bosses. */
export class WorldBossProxy {
  readonly WdBEntryProto = (place: BossPlace) => ask(WorldBossMsg.WdBEntryProto, place);
  readonly WBExitProto = (place: BossPlace) => ask(WorldBossMsg.WBExitProto, place);
  /**
   * Leaving the safe zone takes only the copy, unlike WBExitProto, which leaves a fight and needs
   * the tier as well.
   */
  readonly WBExitSafeZoneProto = (id: number) => ask(WorldBossMsg.leave, { id });
  readonly WBInspireInfoProto = (place: BossPlace) => ask(WorldBossMsg.WBInspireInfoProto, place);
  readonly WBInspireProto = (place: BossPlace) => ask(WorldBossMsg.WBInspireProto, place);
  readonly WBDoPKProto = (place: BossPlace, pk_play_id: Id) => ask(WorldBossMsg.WBDoPKProto, { ...place, pk_play_id });
  /**
   * This message calls the copy fuben_id, so the place can't be passed on as it is.
   */
  readonly WBMeSelRelifeProto = ({ ser_num, id }: BossPlace, relife_type: ReviveKind) =>
    ask(WorldBossMsg.revive, { ser_num, fuben_id: id, relife_type });

  /**
   * Creating the proxy subscribes to nothing. That happens when one of these functions is called
   * with a callback.
   */
  readonly WBSufferPKOrEndProto = listener(WorldBossMsg.WBSufferPKOrEndProto);
  readonly WBWarAdProto = listener(WorldBossMsg.WBWarAdProto);
  readonly WBDeadProto = listener(WorldBossMsg.WBDeadProto);
  readonly WBDeadListenProto = listener(WorldBossMsg.movedToSafeZone);
  readonly WBRelifeListenProto = listener(WorldBossMsg.bossRevived);
  readonly WBDropItemListenProto = listener(WorldBossMsg.bossDied);
}
