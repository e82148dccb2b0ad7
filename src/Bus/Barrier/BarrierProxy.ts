/*
 * Turns barrier actions into server requests and stores the replies in the cache that the views
 * read. The request methods go through send, which applies the reply before the promise resolves,
 * so a caller that gets true can redraw from the cache at once. Pushed messages take the same
 * route: cache first, then the handler.
 */
import { onPush } from '#src/framework/network/onPush';
import type { ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import { askFor } from '#src/framework/network/replies';
import { AssistMsg, type Requests } from '#src/proto';
import type { BarrierCache } from './BarrierCache';

/** Sends the barrier's requests. Each updates the cache and resolves with whether it succeeded. */
export class BarrierProxy {
  constructor(private readonly cache: BarrierCache) {}

  infoReq(): Promise<boolean> {
    return send(AssistMsg.barrierSeason, { id: 0 }, (info) => this.cache.updateInfo(info));
  }

  saveHeroReq(): Promise<boolean> {
    // Copying the ids keeps the body unaffected by later changes to the cached team.
    const body = { hid: [...this.cache.hids] };
    return send(AssistMsg.chooseBarrierHeroes, body, ({ hero_blood }) => this.cache.updateHero(hero_blood));
  }

  battleReq(): Promise<boolean> {
    // The layer is read before the request goes out, so the report is stored under the layer that
    // was fought even if copyId changes while waiting.
    const { copyId: instance_id, battleHid: hid } = this.cache;
    return send(AssistMsg.fightBarrier, { instance_id, hid }, ({ war_command }) =>
      this.cache.updateBattleCmd(war_command, instance_id),
    );
  }

  battleQuitReq(): Promise<boolean> {
    return send(AssistMsg.leaveBarrier, { id: 0 });
  }

  rankReq(): Promise<boolean> {
    return send(AssistMsg.barrierRanking, { id: 0 }, ({ rank_list }) => this.cache.updateRank(rank_list));
  }

  shopReq(): Promise<boolean> {
    return send(AssistMsg.barrierShop, { id: 0 }, ({ shop_list }) => this.cache.updateShop(shop_list));
  }

  shopBuyReq(id: number): Promise<boolean> {
    return send(AssistMsg.buyBarrierGoods, { id }, () => this.cache.removeShop(id));
  }

  buffItemReq(): Promise<boolean> {
    return send(AssistMsg.barrierBuffs, { id: 0 }, ({ item_list }) => this.cache.updateBuffItem(item_list));
  }

  buffItemUseReq(id: number): Promise<boolean> {
    return send(AssistMsg.useBarrierBuff, { id }, ({ hero_blood }) => {
      // The reply carries no item count, so the cache is adjusted by hand: with 2 left, one use
      // leaves 1.
      this.cache.updateBuffItemCount(id, -1);
      this.cache.updateHero(hero_blood);
    });
  }

  rewardReq(): Promise<boolean> {
    return send(AssistMsg.barrierResult, { id: 0 }, ({ award_config_id }) => this.cache.updateReward(award_config_id));
  }

  /** Listens for a fight pushed by the server. */
  listenerBattle(handler: () => void): void {
    onPush(AssistMsg.barrierBattle, ({ war_command, instance_id }) => {
      // The report has to be stored first, because the handler takes no arguments and can learn of
      // the fight only from the cache.
      this.cache.updateBattleCmd(war_command, instance_id);
      handler();
    });
  }

  listenerMopup(handler: () => void): void {
    onPush(AssistMsg.barrierSwept, ({ id, award_config_id }) => {
      this.cache.updateMopupReward(id, award_config_id);
      handler();
    });
  }
}

async function send<Id extends RequestId>(
  id: Id,
  body: Requests[Id],
  take?: (reply: ReplyTo<Id>) => void,
): Promise<boolean> {
  const reply = await askFor(id, body);
  // Without a reply the cache stays as it was and the caller gets false. A request that has
  // nothing to store, such as battleQuitReq, leaves out take.
  if (reply) take?.(reply);
  return Boolean(reply);
}
