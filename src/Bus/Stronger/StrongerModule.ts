import { ON_Hangout_BATTLE_END } from '#src/Bus/Hangouts/lairStages';
import { BtnLocalType } from '#src/Bus/MainView/mainTypes';
import { BattleEvent } from '#src/battle/battleTypes';
import { EXP_POOL_VIEW_ID } from '#src/config/viewIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { removeItem } from '#src/framework/util/storage';
import type { Pt_guide_strengthen } from '#src/proto';
import { StrongerCache } from './StrongerCache';
import { StrongerGuideTip } from './StrongerGuideTip';
import { lastResultKey, StrongerProxy } from './StrongerProxy';

declare global {
  interface Modules {
    stronger: StrongerModule;
  }
}

/** Row of `cfg_general`: the hero count and level above which the guide is no longer shown. */
const GROWN_UP = 113;
const GUIDE = 17;
const NEW_HERO_VIEW: ViewId = 390801;

/** Custom checks of whether to recommend a view. Other views are recommended while they have a red dot. */
const isUseful: Partial<Record<number, () => boolean>> = {
  [EXP_POOL_VIEW_ID]: () => {
    const needs = m.role_m.getLineUp().map(({ grade }) => m.st.GetRoleRankExp(grade) ?? 0);
    return needs.some((exp) => exp > 0 && exp <= m.YMain.expPool);
  },
  [NEW_HERO_VIEW]: () => m.role_m.canCreateNextRole,
};

/** Shows the player where the heroes can still grow after a defeat. */
@Injectable(moduleInjector)
export class StrongerModule extends Module {
  static override readonly _name = 'stronger';

  readonly cache = new StrongerCache();
  readonly proxy = new StrongerProxy((ways) => this.takeAdvice(ways));

  /** The server's last advice. */
  private ways: readonly Pt_guide_strengthen[] = [];

  override afterStart(): void {
    m.gEventMgr.on(BattleEvent.ON_MAIN_BATTLE_END, this.onBattleEnd, this);
    m.gEventMgr.on(ON_Hangout_BATTLE_END, this.onBattleEnd, this);
    m.gEventMgr.on(LOGIN_END_EVENT, this.onLoginEnd, this);
  }

  override beforeLogin(): void {
    this.proxy.listen();
  }

  // ── The button of the main screen ──

  showStongerBtn(): void {
    this.cache.isShowStongerBtn = true;
    this.setDot(true);
  }

  hideStongerBtn(): void {
    this.cache.isShowStongerBtn = false;
    this.redrawButton();
  }

  readonly showStongerDot = (): boolean => this.cache.isShowStongerDot;

  setDot(isShown: boolean): void {
    this.cache.isShowStongerDot = isShown;
    this.redrawButton();
  }

  // ── The tip ──

  async openStongerGuideTip(): Promise<void> {
    this.setDot(false);
    await m.uiMgr.showUI(StrongerGuideTip);
  }

  updateStrongerTips(): void {
    m.uiMgr.shownUI(StrongerGuideTip)?.onUpdateUI();
  }

  private takeAdvice(ways: readonly Pt_guide_strengthen[]): void {
    this.ways = ways;
    this.chooseWays();
  }

  /** Lists what is useful now. Some red dots only fetch their data when the tip asks for them. */
  chooseWays(): void {
    const ids = this.ways.map(({ function_id }) => function_id).sort((a, b) => b - a);
    this.cache.strongIds = ids.filter((id) => {
      const row = m.st.table.cfg_strengthen.row(id);
      if (!row) return false;
      const { view_id, stay } = row;
      return isUseful[view_id]?.() ?? (stay === 1 || Boolean(m.main_m.getViewRedDotById(view_id)));
    });
    this.updateStrongerTips();
  }

  // ── Defeats ──

  private onBattleEnd(isWon: boolean): void {
    if (isWon) {
      this.hideStongerBtn();
      return;
    }
    this.showStongerBtn();
    const [pair] = m.st.generalCfgItem(GROWN_UP)?.value2 ?? [];
    if (!Array.isArray(pair)) return;
    const [count, level] = pair.map(Number);
    if (!m.role_m.check(count!, level!)) void m.nGuide.runTasksByIds([GUIDE]);
  }

  /** Shows the button again if the last session ended after a defeat. */
  private onLoginEnd(): void {
    if (CommonUtil.getItem(lastResultKey()) !== 'true') return;
    removeItem(lastResultKey());
    this.showStongerBtn();
  }

  private redrawButton(): void {
    m.main_m.updateBtnByLocal(BtnLocalType.stongerBtn);
  }
}
