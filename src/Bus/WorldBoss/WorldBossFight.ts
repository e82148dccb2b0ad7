/*
 * Carries the player through one fight against a world boss. Entry subscribes to the fight's
 * pushes, asks the server, and after a success replaces the camp's screens with the battle UI and
 * starts the battle. Pushes then drive the fight: they update health and rivals, offer a revival,
 * send the player back to the safe zone, or play the boss's death and show the result. The id of
 * the current copy lives in m.wboss_m, which the safe zone and the boss lists also write, while
 * the tier, the table row and the boss record are kept here.
 */
import { set } from '#engine';
import type { OwnerBonus } from '#src/Bus/BossCommon/BossRivals';
import { BossResult } from '#src/Bus/BossCommon/bossCommonTypes';
import { type BossDrops, FieldBossFight, type FieldBossRequests, hasDrops } from '#src/Bus/BossCommon/FieldBossFight';
import { showBossInfo, showFieldBossHp } from '#src/Bus/BossCommon/fieldBosses';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EventName } from '#src/framework/events/EventName';
import { MsgCenter } from '#src/framework/events/MsgCenter';
import { Listeners } from '#src/framework/network/Listeners';
import { SUCCESS } from '#src/framework/network/replies';
import type { Run } from '#src/framework/util/SingleRun';
import type { Pt_BossBaseInfo, Pt_OneBossMsg, Pt_RoleBaseInfo, Sc_10120008 } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { bossRow, type WorldBossRow } from './BossTiers';
import { WorldBossBattleUIView } from './WorldBossBattleUIView';
import { WorldBossListUIView } from './WorldBossListUIView';
import type { BossPlace, WorldBossProxy } from './WorldBossProxy';
import { WorldBossSafeZoneUIView } from './WorldBossSafeZoneUIView';

/** Runs the fight against a world boss, from the entry to the return. */
export class WorldBossFight extends FieldBossFight<BossPlace, Pt_RoleBaseInfo> {
  /** Tier of the copy entered last. */
  ser_num: number | undefined;
  BW_tabData: WorldBossRow | undefined;
  /**
   * Undefined after dataClear until setWBBoss looks the boss up again. Without it no HP bar is
   * shown and health updates are dropped.
   */
  wb_boss: Pt_OneBossMsg | undefined;
  protected readonly copy = ECopy.WorldBoss;
  protected readonly requests: FieldBossRequests<BossPlace>;
  private readonly listeners = new Listeners();

  constructor(private readonly proxy: WorldBossProxy) {
    super();
    this.requests = {
      attack: proxy.WBDoPKProto,
      inspireCount: proxy.WBInspireInfoProto,
      inspire: proxy.WBInspireProto,
      revive: proxy.WBMeSelRelifeProto,
      exit: proxy.WBExitProto,
    };
  }

  /**
   * Needs both halves, and a zero counts as missing. Copy 2 of tier 1 gives { ser_num: 1, id: 2 }.
   */
  protected get place(): BossPlace | undefined {
    const { ser_num } = this;
    const { cur_copy_id: id } = m.wboss_m;
    return ser_num && id ? { ser_num, id } : undefined;
  }

  // ── Entry ──

  readonly enteryWorldBossBattle = (): Promise<void> => this.entry.run((run) => this.enter(run));

  private async enter({ wait }: Run): Promise<void> {
    const { wboss_m, battle_m, uiMgr } = m;
    const copyId = wboss_m.cur_copy_id;
    const tier = bossRow(copyId)?.sort;
    if (!copyId || !tier) return;
    this.dataClear();
    // Subscribes before the request goes out, so that a push close to the reply isn't missed. A
    // refusal has to undo this with offListen.
    this.listenAll();
    const { res } = await wait(this.proxy.WdBEntryProto({ ser_num: tier, id: copyId }));
    ELog.d('【世界boss】进入战斗', res);
    if (res.result !== SUCCESS) {
      this.offListen();
      refuseBy(res);
      return;
    }
    // Waits for the accepted entry, because a refused player stays in the camp and still needs its
    // bosses to respond.
    wboss_m.removeEventListen();
    this.ser_num = tier;
    // Restores the id read before the request, since another selection may have changed it during
    // the wait. setWBBoss looks the boss up by this id, so it has to come afterwards.
    wboss_m.cur_copy_id = copyId;
    this.setWBBoss();
    for (const view of [WorldBossListUIView, WorldBossSafeZoneUIView]) uiMgr.hideUI(view);
    await wait(this.showBattleUI());
    await wait(battle_m.startWorldBossFight(copyId));
  }

  readonly showBattleUI = async (): Promise<void> => {
    await m.uiMgr.showUI(WorldBossBattleUIView);
    this.BW_tabData = bossRow(m.wboss_m.cur_copy_id);
    if (this.wb_boss) await showFieldBossHp(this.wb_boss, this.BW_tabData);
  };

  /**
   * Cancels the entry first, so that one still under way doesn't go on to show what is hidden
   * here.
   */
  readonly hideBattleUI = (): void => {
    this.entry.cancel();
    m.uiMgr.hideUI(WorldBossBattleUIView);
    m.bossCommon_m.hideBossHpUI();
    m.common_popUp_m.hideBossInfoDialog();
  };

  readonly showBossDetail = (): void => showBossInfo(this.wb_boss);

  readonly setWBBoss = (): void => {
    this.wb_boss = m.wboss_m.getAllWBMapOneData(m.wboss_m.cur_copy_id);
  };

  /** Buys the inspires that the player has set for every fight, minus those bought before a lost connection. */
  readonly inspireAsOrdered = async ({ wait }: Run): Promise<void> => {
    const { autoInspire } = m.wboss_m;
    const { place } = this;
    if (!autoInspire?.isAutoAction || !place) return;
    let { inspire } = await wait(this.requests.inspireCount(place));
    // Counts up from the inspires that the server still holds: with 1 held and a setting of 4,
    // three are bought. The first result other than SUCCESS ends the loop, so a refused purchase
    // isn't repeated.
    while (inspire < autoInspire.percent && (await wait(this.inspire())) === SUCCESS) inspire++;
  };

  readonly dataClear = (): void => {
    this.rivals.clear();
    this.wb_boss = undefined;
  };

  // ── Server messages ──

  readonly listenAll = (): void => {
    this.listeners.set(
      this.WBSufferPKOrEnd(),
      this.WBWarAd(),
      this.WBDead(),
      this.WBDeadListen(),
      this.WBDropItemListen(),
    );
  };
  readonly offListen = (): void => this.listeners.stop();

  /**
   * Each of these subscribes when called and returns the function that ends the subscription.
   * listenAll therefore calls them anew for each entry and hands the results to listeners, which
   * offListen stops together.
   */
  readonly WBSufferPKOrEnd = () => this.proxy.WBSufferPKOrEndProto((pk) => this.rivals.onPk(pk));
  readonly WBWarAd = () => this.proxy.WBWarAdProto((second) => this.onSecond(second));
  readonly WBDead = () => this.proxy.WBDeadProto((death) => this.offerRevival(death));
  readonly WBDeadListen = () => this.proxy.WBDeadListenProto(() => void m.wboss_m.goSafeZoneData());
  readonly WBDropItemListen = () => this.proxy.WBDropItemListenProto((drops) => void this.onBossDead(drops));

  /**
   * The boss's part may be absent from a push, but the players are updated either way. The view is
   * refreshed last so that it draws the new state.
   */
  private onSecond({ boss_info, bel_role_info, com_role_info }: Sc_10120008): void {
    if (boss_info) this.updateBossHp(boss_info);
    this.setAllPlyer(bel_role_info, com_role_info);
    m.uiMgr.updateUI(WorldBossBattleUIView);
  }

  readonly updateBossHp = (info: Pt_BossBaseInfo): void => {
    const { wb_boss } = this;
    // Also drops updates that arrive after dataClear, since an undefined id doesn't match the
    // pushed one.
    if (wb_boss?.boss_id !== info.boss_id) return;
    const { init_hp: initHp, now_hp: curHp } = info;
    set(wb_boss, { boss_init_hp: initHp, boss_now_hp: curHp });
    m.bossCommon_m.updateBossHpBar({ curHp, initHp });
    m.ecsCtrl.updateBossHp(info);
  };

  readonly setAllPlyer = (owner: Pt_RoleBaseInfo | null | undefined, players: readonly Pt_RoleBaseInfo[]): void => {
    this.rivals.update(owner, players);
  };

  /** Plays the boss's death before showing the drops. */
  private async onBossDead(drops: BossDrops): Promise<void> {
    // Empties the bar at once, without waiting for a health update, and before the wait for the
    // death scene.
    m.bossCommon_m.emptyBossHpBar();
    await m.battle_m.onMutiPlayerBossDead();
    // Inspiring and reviving are pointless once the boss is dead.
    for (const popup of ['InspireUIView', 'IfRelifeUIView'] as const) m.uiMgr.hideUI(popup);
    if (!hasDrops(drops)) void m.wboss_m.refreshMainButton();
    // The exit request is sent from the callback of the result screen, not on the boss's death. A
    // death without drops is passed on as won too, but ends up as BossResult.lost, as the test of
    // the whole fight shows.
    await this.showResult(drops, BossResult.won, () => void this.exit());
  }

  // ── Players in the fight ──

  readonly getOwnerHPAdd = (): OwnerBonus | undefined => this.rivals.bonusOf(this.BW_tabData?.attribute);
  readonly ifIAmOwer = (): boolean => this.rivals.owner?.play_id === m.YMain.plyId;
  readonly getRivalsLen = (): number => this.rivals.rivals.size;

  // ── Leaving ──

  protected override onRevivedInPlace(): void {
    MsgCenter.sendMsg(EventName.WORLD_BOSS_AUTON_RELIFE);
  }

  protected goToSafeZone(): Promise<void> {
    return m.wboss_m.goSafeZoneData();
  }
}
