import type { Point } from '#engine';
import { showOrGoOn } from '#src/Bus/Common/showOrGoOn';
import { LanguageId } from '#src/config/LanguageId';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import type { Id } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import { ActivePops } from './ActivePops';
import { AssetsAwardView } from './AssetsAwardView';
import { BattleOverlays } from './BattleOverlays';
import { GainGoodsUIView } from './GainGoodsUIView';
import { GainLinkUIView } from './GainLinkUIView';
import { InfoPopUps } from './InfoPopUps';
import { OperatView } from './OperatView';
import { PlayerOpt } from './PlayerOpt';
import { PlayerOptMenu } from './PlayerOptMenu';
import { PrayGetAwardTip } from './PrayGetAwardTip';
import type { Gains, Operation, PlayerAction } from './popUpTypes';
import { UA_OnGetGoods } from './UA_OnGetGoods';

declare global {
  interface Modules {
    common_popUp_m: CommonPopUpModule;
  }
}

/** Opens the popups that features share. */
@Injectable(moduleInjector)
export class CommonPopUpModule extends Module {
  static override readonly _name = 'common_popUp_m';

  private readonly info = new InfoPopUps();
  private readonly unlocks = new ActivePops();
  private readonly overlays = new BattleOverlays();

  /** Registers the views that the currency and bag code open by name. */
  override start(): void {
    m.uiMgr.registUI(AssetsAwardView);
    m.uiMgr.registUI(UA_OnGetGoods);
  }

  override beforeLogin(): void {
    PlayerOpt.init();
  }

  // ── Gains ──

  /** Shows the items and genes that the player has gained. `closeCb` runs once, when the popup closes or doesn't open. */
  async showGainGoodsV2(
    goodsList?: Gains['goodsList'],
    geneList?: Gains['geneList'],
    closeCb?: Gains['closeCb'],
  ): Promise<void> {
    if (goodsList?.length || geneList?.length) {
      await showOrGoOn(PrayGetAwardTip, closeCb, { goodsList, geneList, closeCb });
    }
  }

  async showGainGoods(
    goodsList?: Gains['goodsList'],
    geneList?: Gains['geneList'],
    closeCb?: Gains['closeCb'],
  ): Promise<void> {
    if (goodsList?.length || geneList?.length) {
      await showOrGoOn(GainGoodsUIView, closeCb, { goodsList, geneList, closeCb });
    }
  }

  // ── Item sources ──

  readonly showCommonGetWay = this.info.showCommonGetWay;

  /**
   * Shows small links to the screens where something, such as an item, can be obtained. `closeCb` runs just before one of
   * them opens.
   */
  async showGainLinkUI(
    viewIds?: readonly ViewId[] | null,
    closeCb?: (() => void) | null,
    itemId?: number,
  ): Promise<void> {
    if (viewIds?.length) await m.uiMgr.showAndUpdateUI(GainLinkUIView, { links: viewIds, closeCb, itemId });
  }

  // ── Bosses, skills, prices ──

  readonly showBossInfoDialog = this.info.showBossInfoDialog;
  readonly showSkillInfoDialog = this.info.showSkillInfoDialog;
  readonly hideBossInfoDialog = this.info.hideBossInfoDialog;
  readonly showRoleSkill = this.info.showRoleSkill;
  readonly showDiamondBuyTip = this.info.showDiamondBuyTip;

  // ── Other players ──

  /** Shows the action menu for another player, at a stage point or at the last touch. */
  async showPlayerOpt(
    roleId: Id,
    opts?: readonly PlayerAction[] | null,
    selfTip = true,
    point?: Point | null,
  ): Promise<void> {
    if (roleId !== m.YMain.plyId) {
      await m.uiMgr.showAndUpdateUI(PlayerOptMenu, { roleId, opts, point });
    } else if (selfTip) {
      showRefusal(m.st.getLanguage(LanguageId.ARENA_SEASON_SELF));
    }
  }

  async showOperatList(operations: readonly Operation[]): Promise<void> {
    await m.uiMgr.showAndUpdateUI(OperatView, operations);
  }

  // ── Things unlocked for the first time ──

  readonly showCommonActivePop = this.unlocks.showCommonActivePop;
  readonly pushActivePop = this.unlocks.pushActivePop;
  readonly checkPops = this.unlocks.checkPops;
  readonly popActivePop = this.unlocks.popActivePop;

  // ── Around fights ──

  readonly startTweenCountDownTime = this.overlays.startTweenCountDownTime;
  readonly startTweenBigSkillTime = this.overlays.startTweenBigSkillTime;
  readonly showTransmitDoor = this.overlays.showTransmitDoor;
  readonly holdTransmitDoor = this.overlays.holdTransmitDoor;
  readonly startTweenTest = this.overlays.startTweenTest;
  readonly skillNameTest = this.overlays.skillNameTest;
}
