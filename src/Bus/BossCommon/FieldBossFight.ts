import { expectReply } from '#src/Bus/Common/askToOpen';
import type { ECopy } from '#src/Bus/Main/playerTypes';
import type { PlayerRecord } from '#src/battle/boss/playerFighter';
import { isFine } from '#src/framework/network/replies';
import { SingleRun } from '#src/framework/util/SingleRun';
import type { Id, ResData, Sc_10120014 } from '#src/proto';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { BossRivals } from './BossRivals';
import { BossResult, ReviveKind } from './bossCommonTypes';

interface Reply {
  readonly res: ResData;
}

interface InspireReply extends Reply {
  readonly inspire: number;
}

export type BossDrops = Pick<Sc_10120014, 'base_goods_list' | 'base_gene_list'>;

/** The requests of a boss mode. `Place` identifies a fight to the server. */
export interface FieldBossRequests<Place> {
  attack(place: Place, playerId: Id): Promise<Reply>;
  inspireCount(place: Place): Promise<InspireReply>;
  inspire(place: Place): Promise<InspireReply>;
  revive(place: Place, kind: ReviveKind): Promise<Reply>;
  exit(place: Place): Promise<Reply>;
}

/**
 * Base class for fights against a field boss that has a safe zone and an owner. Handles duels, inspires, revival, drops
 * and leaving.
 */
export abstract class FieldBossFight<Place, Player extends PlayerRecord> {
  readonly rivals = new BossRivals<Player>();
  /** Runs from the enter request until the fight starts. Leaving cancels it. */
  readonly entry = new SingleRun();

  protected abstract readonly copy: ECopy;
  protected abstract readonly requests: FieldBossRequests<Place>;
  /** Undefined outside a fight. */
  protected abstract get place(): Place | undefined;
  protected abstract goToSafeZone(): Promise<void>;

  /** Returns the result code. */
  readonly attack = async (playerId: Id, nickname: string): Promise<number | undefined> => {
    const reply = await this.send('参数不足', (place) => this.requests.attack(place, playerId));
    if (reply && isFine(reply)) this.rivals.attack(playerId, nickname);
    return reply?.res.result;
  };

  readonly showInspire = async (): Promise<InspireReply | undefined> => {
    const isAwaited = expectReply();
    const reply = await this.send('缺少参数', (place) => this.requests.inspireCount(place));
    if (reply && isFine(reply) && isAwaited()) await m.bossCommon_m.showInspire(reply.inspire, this.copy);
    return reply;
  };

  /** Returns the result code. */
  readonly inspire = async (): Promise<number | undefined> => {
    const isAwaited = expectReply();
    const reply = await this.send('缺少参数', (place) => this.requests.inspire(place));
    // An open popup shows the next price, whatever the player has tapped meanwhile.
    if (reply && isFine(reply) && (isAwaited() || m.uiMgr.isShowing('InspireUIView')))
      await m.bossCommon_m.showInspire(reply.inspire, this.copy);
    return reply?.res.result;
  };

  readonly revive = async (kind: ReviveKind): Promise<void> => {
    const reply = await this.send('参数不足', (place) => this.requests.revive(place, kind));
    if (!reply || !isFine(reply)) return;
    if (kind === ReviveKind.safeZone) await this.goToSafeZone();
    else this.onRevivedInPlace?.();
    m.uiMgr.hideUI('IfRelifeUIView');
  };

  readonly exit = async (): Promise<void> => {
    const reply = await this.send('参数不足', (place) => this.requests.exit(place));
    if (reply && isFine(reply)) await this.goToSafeZone();
  };

  protected onRevivedInPlace?(): void;

  protected offerRevival({ over_num, kill_name }: { readonly over_num: number; readonly kill_name: string }): void {
    void m.bossCommon_m.showIfRelife(over_num, kill_name, this.copy);
  }

  /** Shows the drops as a result of the kind `won`, or a defeat if there are none. */
  protected async showResult(drops: BossDrops, won: BossResult, leave: () => void): Promise<void> {
    const { WarResult_m } = m;
    WarResult_m.war_res = hasDrops(drops) ? won : BossResult.lost;
    if (hasDrops(drops)) await WarResult_m.setGainGoods(drops.base_goods_list, drops.base_gene_list, leave);
    else await WarResult_m.showBossResult_lose(leave);
  }

  /** Sends a request and shows any refusal. Outside a fight it shows `complaint` instead. */
  private async send<R extends Reply>(
    complaint: string,
    request: (place: Place) => Promise<R>,
  ): Promise<R | undefined> {
    const { place } = this;
    if (place === undefined) {
      showRefusal(complaint);
      return undefined;
    }
    const reply = await request(place);
    if (!isFine(reply)) refuseBy(reply.res);
    return reply;
  }
}

export const hasDrops = ({ base_goods_list, base_gene_list }: BossDrops): boolean =>
  base_goods_list.length + base_gene_list.length > 0;
