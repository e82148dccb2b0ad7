import type { PushId, ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import {
  AssistMsg,
  type Replies,
  type Requests,
  type Sc_10610023,
  type Sc_10610031,
  type Sc_10610032,
} from '#src/proto';
import type { BarrierCache } from './BarrierCache';

type Done = (() => void) | undefined;

/** Sends the barrier's requests. On success the cache is updated before the callback runs. */
export class BarrierProxy {
  constructor(private readonly cache: BarrierCache) {}

  infoReq(done?: Done): void {
    this.send(AssistMsg.barrierSeason, { id: 0 }, (info) => this.cache.updateInfo(info), done);
  }

  saveHeroReq(done?: Done): void {
    this.send(
      AssistMsg.chooseBarrierHeroes,
      { hid: [...this.cache.hids] },
      ({ hero_blood }) => this.cache.updateHero(hero_blood),
      done,
    );
  }

  battleReq(done?: Done): void {
    const { copyId: instance_id, battleHid: hid } = this.cache;
    const take = ({ war_command }: Sc_10610023) => this.cache.updateBattleCmd(war_command, instance_id);
    this.send(AssistMsg.fightBarrier, { instance_id, hid }, take, done);
  }

  battleQuitReq(done?: Done): void {
    this.send(AssistMsg.leaveBarrier, { id: 0 }, undefined, done);
  }

  rankReq(done?: Done): void {
    this.send(AssistMsg.barrierRanking, { id: 0 }, ({ rank_list }) => this.cache.updateRank(rank_list), done);
  }

  shopReq(done?: Done): void {
    this.send(AssistMsg.barrierShop, { id: 0 }, ({ shop_list }) => this.cache.updateShop(shop_list), done);
  }

  shopBuyReq(id: number, done?: Done): void {
    this.send(AssistMsg.buyBarrierGoods, { id }, () => this.cache.removeShop(id), done);
  }

  buffItemReq(done?: Done): void {
    this.send(AssistMsg.barrierBuffs, { id: 0 }, ({ item_list }) => this.cache.updateBuffItem(item_list), done);
  }

  buffItemUseReq(id: number, done?: Done): void {
    const take = ({ hero_blood }: Sc_10610031) => {
      this.cache.updateBuffItemCount(id, -1);
      this.cache.updateHero(hero_blood);
    };
    this.send(AssistMsg.useBarrierBuff, { id }, take, done);
  }

  /** `failed` is called instead of `done` if the server refuses. */
  rewardReq(done?: Done, failed?: Done): void {
    const take = ({ award_config_id }: Sc_10610032) => this.cache.updateReward(award_config_id);
    this.send(AssistMsg.barrierResult, { id: 0 }, take, done, failed);
  }

  /** Listens for a fight pushed by the server. */
  listenerBattle(handler: () => void): void {
    this.listen(AssistMsg.barrierBattle, ({ war_command, instance_id }) => {
      this.cache.updateBattleCmd(war_command, instance_id);
      handler();
    });
  }

  listenerMopup(handler: () => void): void {
    this.listen(AssistMsg.barrierSwept, ({ id, award_config_id }) => {
      this.cache.updateMopupReward(id, award_config_id);
      handler();
    });
  }

  private send<Key extends RequestId>(
    id: Key,
    body: Requests[Key],
    take: ((reply: ReplyTo<Key>) => void) | undefined,
    done: Done,
    failed?: Done,
  ): void {
    const succeed = (reply: ReplyTo<Key>): void => {
      take?.(reply);
      done?.();
    };
    m.netMgr.request2(id, body, succeed, failed);
  }

  /** Replaces any earlier listener, so reconnecting does not add duplicates. */
  private listen<Key extends PushId>(id: Key, take: (push: Replies[Key]) => void): void {
    m.netMgr.offAll(id);
    m.netMgr.tagLogOn(id, (isFine, push, code) => {
      if (isFine) take(push);
      else m.netMgr.showNetError(code);
    });
  }
}
