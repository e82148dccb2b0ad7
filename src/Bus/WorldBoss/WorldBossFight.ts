import { BossRivals, type OwnerBonus } from '#src/Bus/BossCommon/BossRivals';
import { BossResult, ReviveKind } from '#src/Bus/BossCommon/bossCommonTypes';
import { showBossInfo, showFieldBossHp } from '#src/Bus/BossCommon/fieldBosses';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EventName } from '#src/framework/events/EventName';
import { MsgCenter } from '#src/framework/events/MsgCenter';
import { isFine, SUCCESS } from '#src/framework/network/answers';
import {
  type Id,
  type Pt_BossBaseInfo,
  type Pt_OneBossMsg,
  type Pt_RoleBaseInfo,
  type Sc_10120003,
  type Sc_10120008,
  type Sc_10120014,
  WorldBossMsg,
} from '#src/proto';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { bossRow, type WorldBossRow } from './BossTiers';
import { WorldBossBattleUIView } from './WorldBossBattleUIView';
import { WorldBossListUIView } from './WorldBossListUIView';
import type { BossPlace, WorldBossProxy } from './WorldBossProxy';
import { WorldBossSafeZoneUIView } from './WorldBossSafeZoneUIView';

const fightPushes = [
  WorldBossMsg.WBSufferPKOrEndProto,
  WorldBossMsg.WBWarAdProto,
  WorldBossMsg.WBDeadProto,
  WorldBossMsg.bossDied,
  WorldBossMsg.movedToSafeZone,
] as const;

/** The fight for a world boss, from the player's entry to his way back. */
export class WorldBossFight {
  /** Tier of the copy entered last. */
  ser_num: number | undefined;
  BW_tabData: WorldBossRow | undefined;
  wb_boss: Pt_OneBossMsg | undefined;
  readonly rivals = new BossRivals<Pt_RoleBaseInfo>();
  /** A second tap starts no second fight. */
  private isEntering = false;

  constructor(private readonly proxy: WorldBossProxy) {}

  // ── Entry ──

  readonly enteryWorldBossBattle = async (): Promise<void> => {
    const { wboss_m, battle_m, uiMgr } = m;
    const copyId = wboss_m.cur_copy_id;
    const tier = bossRow(copyId)?.sort;
    if (!copyId || !tier || this.isEntering) return;
    this.isEntering = true;
    this.dataClear();
    this.listenAll();
    const { res } = await this.proxy.WdBEntryProto({ ser_num: tier, id: copyId });
    this.isEntering = false;
    ELog.d('【世界boss】进入战斗', res);
    if (res.result !== SUCCESS) {
      this.offListen();
      refuseBy(res.result);
      return;
    }
    wboss_m.removeEventListen();
    this.ser_num = tier;
    wboss_m.cur_copy_id = copyId;
    this.setWBBoss();
    for (const view of [WorldBossListUIView, WorldBossSafeZoneUIView]) uiMgr.hideUI(view);
    await this.showBattleUI();
    await battle_m.startWorldBossFight(copyId);
  };

  readonly showBattleUI = async (): Promise<void> => {
    await m.uiMgr.showUI(WorldBossBattleUIView);
    this.BW_tabData = bossRow(m.wboss_m.cur_copy_id);
    if (this.wb_boss) await showFieldBossHp(this.wb_boss, this.BW_tabData);
  };

  readonly hideBattleUI = (): void => {
    m.uiMgr.hideUI(WorldBossBattleUIView);
    m.bossCommon_m.hideBossHpUI();
    m.common_popUp_m.hideBossInfoDialog();
  };

  readonly showBossDetail = (): void => showBossInfo(this.wb_boss);

  readonly setWBBoss = (): void => {
    this.wb_boss = m.wboss_m.getAllWBMapOneData(m.wboss_m.cur_copy_id);
  };

  readonly dataClear = (): void => {
    this.rivals.clear();
    this.wb_boss = undefined;
  };

  // ── What the server tells ──

  readonly listenAll = (): void => {
    this.WBSufferPKOrEnd();
    this.WBWarAd();
    this.WBDead();
    this.WBDeadListen();
    this.WBDropItemListen();
  };
  readonly offListen = (): void => {
    for (const id of fightPushes) m.netMgr.offAll(id);
  };

  readonly WBSufferPKOrEnd = (): void => this.proxy.WBSufferPKOrEndProto((pk) => this.rivals.onPk(pk));
  readonly WBWarAd = (): void => this.proxy.WBWarAdProto((second) => this.onSecond(second));
  readonly WBDead = (): void =>
    this.proxy.WBDeadProto(({ over_num, kill_name }) => {
      void m.bossCommon_m.showIfRelife(over_num, kill_name, ECopy.WorldBoss);
    });
  readonly WBDeadListen = (): void => this.proxy.WBDeadListenProto(() => void m.wboss_m.goSafeZoneData());
  readonly WBDropItemListen = (): void => this.proxy.WBDropItemListenProto((drops) => void this.onBossDead(drops));

  private onSecond({ boss_info, bel_role_info, com_role_info }: Sc_10120008): void {
    if (boss_info) this.updateBossHp(boss_info);
    this.setAllPlyer(bel_role_info, com_role_info);
    m.uiMgr.updateUI(WorldBossBattleUIView);
  }

  readonly updateBossHp = (info: Pt_BossBaseInfo): void => {
    const { wb_boss } = this;
    if (wb_boss?.boss_id !== info.boss_id) return;
    const { init_hp: initHp, now_hp: curHp } = info;
    Object.assign(wb_boss, { boss_init_hp: initHp, boss_now_hp: curHp });
    m.bossCommon_m.updateBossHpBar({ curHp, initHp });
    m.ecsCtrl.updateBossHp(info);
  };

  readonly setAllPlyer = (owner: Pt_RoleBaseInfo | null | undefined, players: readonly Pt_RoleBaseInfo[]): void => {
    this.rivals.update(owner, players);
  };

  /** Players see the boss fall before they see what they get. */
  private async onBossDead({ base_goods_list, base_gene_list }: Sc_10120014): Promise<void> {
    await m.battle_m.onMutiPlayerBossDead();
    // The dead have nothing to come back for.
    for (const popup of ['InspireUIView', 'IfRelifeUIView']) m.uiMgr.hideUI(popup);
    const { WarResult_m, wboss_m } = m;
    const leave = (): void => void this.WBExit();
    if (base_goods_list.length + base_gene_list.length > 0) {
      WarResult_m.war_res = BossResult.won;
      await WarResult_m.setGainGoods(base_goods_list, base_gene_list, leave);
    } else {
      WarResult_m.war_res = BossResult.lost;
      void wboss_m.refreshMainButton();
      await WarResult_m.showBossResult_lose(leave);
    }
  }

  // ── The players there ──

  readonly getOwnerHPAdd = (): OwnerBonus | undefined => this.rivals.bonusOf(this.BW_tabData?.attribute);
  readonly ifIAmOwer = (): boolean => this.rivals.owner?.play_id === m.YMain.plyId;
  readonly getRivalsLen = (): number => this.rivals.rivals.size;

  readonly WBDoPK = async (pk_play_id: Id, nickname: string): Promise<number | undefined> => {
    const place = this.placeOr('参数不足');
    if (!place) return undefined;
    const { res } = await this.proxy.WBDoPKProto(place, pk_play_id);
    if (res.result === SUCCESS) this.rivals.attack(pk_play_id, nickname);
    else refuseBy(res.result);
    return res.result;
  };

  // ── Inspire ──

  readonly WBInspireInfo = async (): Promise<Sc_10120003 | undefined> => {
    const place = this.placeOr('缺少参数');
    if (!place) return undefined;
    const reply = await this.proxy.WBInspireInfoProto(place);
    if (isFine(reply)) await m.bossCommon_m.showInspire(reply.inspire, ECopy.WorldBoss);
    else refuseBy(reply.res.result);
    return reply;
  };

  readonly WBInspire = async (): Promise<number | undefined> => {
    const place = this.placeOr('缺少参数');
    if (!place) return undefined;
    const { res, inspire } = await this.proxy.WBInspireProto(place);
    if (res.result === SUCCESS) await m.bossCommon_m.updateInspire(inspire, ECopy.WorldBoss);
    else refuseBy(res.result);
    return res.result;
  };

  // ── Ways out ──

  readonly WBMeSelRelife = async (kind: ReviveKind): Promise<void> => {
    const place = this.placeOr('参数不足');
    if (!place) return;
    const { res } = await this.proxy.WBMeSelRelifeProto(place, kind);
    if (res.result !== SUCCESS) {
      refuseBy(res.result);
      return;
    }
    if (kind === ReviveKind.safeZone) await m.wboss_m.goSafeZoneData();
    else MsgCenter.sendMsg(EventName.WORLD_BOSS_AUTON_RELIFE);
    m.uiMgr.hideUI('IfRelifeUIView');
  };

  readonly WBExit = async (): Promise<void> => {
    const place = this.placeOr('参数不足');
    if (!place) return;
    const { res } = await this.proxy.WBExitProto(place);
    if (res.result === SUCCESS) await m.wboss_m.goSafeZoneData();
    else refuseBy(res.result);
  };

  /** How the server knows this fight. */
  private placeOr(complaint: string): BossPlace | undefined {
    const { ser_num } = this;
    const { cur_copy_id: id } = m.wboss_m;
    if (ser_num && id) return { ser_num, id };
    showRefusal(complaint);
    return undefined;
  }
}
