import type { Image } from '#engine';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import type { Id, Pt_BaseGoods } from '#src/proto';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { BossHpUIView } from './BossHpUIView';
import { type BossHpData, BossUI, bossCopyType, type HpUpdate, type OwnerRecord } from './bossCommonTypes';
import { IfRelifeUIView } from './IfRelifeUIView';
import { IfSureUIView } from './IfSureUIView';
import { InspireUIView } from './InspireUIView';
import { RevivedBosses } from './RevivedBosses';
import { ReWardUIView } from './ReWardUIView';
import { WorldBossLogUIView } from './WorldBossLogUIView';

declare global {
  interface Modules {
    bossCommon_m: BossCommonModule;
  }
}

/** The pages of the boss window are opened by its tabs. */
const openedByTabs: readonly BossUI[] = [BossUI.WorldBossUIView, BossUI.RadiationJungleUIView];

const nothing = (): void => {};

/** Shared UI of all boss copies: the boss HP bar and the popups around a fight. */
@Injectable(moduleInjector)
export class BossCommonModule extends Module {
  static override readonly _name = 'bossCommon_m';

  /** Entries of the owner log, newest first. */
  role_info_list: readonly OwnerRecord[] = [];
  sureFunc: () => void = nothing;
  private copyType = 0;
  private inspireType = 0;
  private gains: readonly Pt_BaseGoods[] = [];
  private readonly revived = new RevivedBosses();

  override afterStart(): void {
    m.uiMgr.registUI(WorldBossLogUIView);
    m.common_tab.registETabView({ type: bossCopyType, isShowTabBar: true, tabBtns: [] });
  }

  async showBossUI(screen: BossUI): Promise<void> {
    if (!openedByTabs.includes(screen)) await m.uiMgr.showUI(viewNamed(BossUI[screen]!), LoadingUIViewV2);
  }

  // ── The boss's HP ──

  async showBossHpUI(initData: BossHpData): Promise<void> {
    await m.uiMgr.showAndUpdateUI(BossHpUIView, { initData });
  }

  /** An update that arrives before the bar is shown is dropped; the next one follows soon. */
  updateBossHpBar({ curHp, initHp }: HpUpdate): void {
    if (m.uiMgr.isShowing(BossHpUIView)) m.uiMgr.updateUI(BossHpUIView, { curHp, initHp });
    else void m.uiMgr.showUI(BossHpUIView);
  }

  /** Called when a shared boss dies, because the server reports its drops but no final HP. */
  emptyBossHpBar(): void {
    if (m.uiMgr.isShowing(BossHpUIView)) this.updateBossHpBar({ curHp: 0, initHp: 1 });
  }

  hideBossHpUI(): void {
    m.uiMgr.hideUI(BossHpUIView);
  }

  /** Sets the filled width of a small HP bar. */
  plyHPUI(initHp: number, curHp: number, bar: Image | null | undefined, fullWidth: number): void {
    if (!bar) return;
    const share = initHp > 0 ? Math.min(1, Number((curHp / initHp).toFixed(2))) : 0;
    bar.width = share * fullWidth;
  }

  // ── Deaths ──

  readonly addOneBossRelifeUI = this.revived.addOneBossRelifeUI;
  readonly freeBossRelifeUI = this.revived.freeBossRelifeUI;

  /** Type of the copy in which the player last died. */
  get copy_type(): number {
    return this.copyType;
  }

  /** Shows the revival popup. `deaths` is how many times the player has died. */
  async showIfRelife(deaths?: number, killer?: string, copyType?: number): Promise<void> {
    if (!deaths || !killer || !copyType) return;
    this.copyType = copyType;
    await m.uiMgr.showAndUpdateUI(IfRelifeUIView, { over_num: deaths, pk_plyer_name: killer });
  }

  // ── Inspire ──

  /** The `cfg_inspire` row of the last inspire popup. */
  get inspire_type(): number {
    return this.inspireType;
  }

  async showInspire(byDiamonds: number | undefined, copyType: number, byGold = 0): Promise<void> {
    if (byDiamonds === undefined) return;
    this.inspireType = m.vip.copyIdToInspireIdMap.get(copyType) ?? 0;
    await this.updateInspire(byDiamonds, copyType, byGold);
  }

  /** Updates the inspire popup after a purchase. */
  async updateInspire(byDiamonds: number | undefined, copyType: number, byGold = 0): Promise<void> {
    if (byDiamonds === undefined) return;
    const counts = { diamonSpireNum: byDiamonds, coinSpireNum: byGold, copyType };
    await m.uiMgr.showAndUpdateUI(InspireUIView, counts);
  }

  // ── Popups ──

  /** Shows the details of a radiation jungle boss. */
  async showBossDetail(id: number, bossId: Id, skin: string, name: string, rad_num: number | string): Promise<void> {
    const view = await m.uiMgr.showUI('BossDetailPopUIView');
    view?.onUpdateUI({ id, bossId, skin, name, rad_num });
  }

  async showIfSure(title?: string, desc?: string, onSure: () => void = nothing): Promise<void> {
    this.sureFunc = onSure;
    await m.uiMgr.showAndUpdateUI(IfSureUIView, { title, desc });
  }

  async setGainGoods(goods: readonly Pt_BaseGoods[]): Promise<void> {
    this.gains = goods;
    await m.uiMgr.showUI(ReWardUIView);
  }
  getGainGood(): readonly Pt_BaseGoods[] {
    return this.gains;
  }
}
