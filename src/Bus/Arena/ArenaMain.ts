/*
 * Shows the season record, the tier badge and the remaining challenges, and starts a match. The
 * page keeps no copy of the server's numbers: its refresh methods read them again from
 * `arena_m.arenaItem.challengeDatas`. A click on the match button goes through `challenge`, which
 * may first warn that too few challenges are left for a multiple fight, and then `match`, which
 * opens the matching popup, offers a purchase or shows a notice.
 */
import { Ease, Tween } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import type { FunctionRecord } from '#src/Bus/Vip/vipTypes';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { DateUtil } from '#src/framework/time/DateUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { ArenaMainUI } from '#src/ui/scenes/Arena/ArenaMainUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import { ArenaUtil } from './ArenaUtil';
import { ArenaPanel } from './arenaTypes';

declare global {
  interface Views {
    ArenaMain: ArenaMain;
  }
}

const { common2 } = ResConfig.engineUIRes.atlas;
const FLOAT = { height: 10, ms: 3000 };
/**
 * Pairs of an effect and the name of the node that carries it. Showing and hiding the page both
 * loop over this list, so an entry added here is also cleaned up.
 */
const lights = [
  [UEConst.UE_ARENA_EDDY, 'eddPos'],
  [UEConst.UE_ARENA_BEAM, 'beamPos'],
] as const;

/** The arena's main page: the season, the player's tier and the match button. */
export class ArenaMain extends UIPanel<ArenaMainUI> {
  static readonly _name = 'ArenaMain';
  static readonly ress = [...ArenaMainUI.ress, 'uiRes/imgs/battle/img_arena_bg.png', common2];
  override layerType = LayerType.UseCommonTabViewLayer;

  /** Resting y position of the badge. */
  private _orignY = 0;

  override afterInit(): void {
    this.ui = new ArenaMainUI();
    const { btn_add, btn_vip, btn_challenge, loading_icon } = this.ui;
    // Read before the first tween moves the badge; later readings could catch it in mid-float.
    this._orignY = loading_icon.y;
    EngineUtil.bindClickEvent(btn_challenge, this.challenge, this);
    EngineUtil.bindClickEvent(btn_vip, () => void m.vip.openVipFuntion(ECopy.Arena, this.onVipFunction));
    EngineUtil.bindClickEvent(btn_add, () => m.arena_m.popupBuyDialog(() => this.refreshChallengeCount()));
  }

  override onLanguage(): void {
    const { btn_challenge, btn_vip, _notice } = this.ui;
    this.setBtnTxt(btn_challenge, LanguageId.ARENA_CHALLENGE);
    this.setBtnTxt(btn_vip, LanguageId.COM_VIP_FUC);
    _notice.text = m.st.getLanguage(LanguageId.ARENA_LISTNOTICE_1);
  }

  override afterShow(): void {
    this.ui.btn_vip.visible = m.vip.hasVipFunc(ECopy.Arena);
    for (const [effect, place] of lights) m.ueMgr.show(effect, this.ui[place], { x: 0, y: 0 });
    this.float();
    this.refreshViewData();
  }

  override afterHide(): void {
    for (const [effect, place] of lights) m.ueMgr.hide(effect, this.ui[place]);
    ArenaUtil.hideIconEff(this.ui.loading_icon);
    // The floating tween restarts itself without end, so it has to be stopped when the page goes.
    Tween.clearAll(this.ui.loading_icon);
    // The popup may still be loading for a match; cancelling the load keeps it from opening after
    // the player has left the page.
    if (m.arena_m.popupType === ArenaPanel.matching) m.uiMgr.cancelLoad('ArenaPopup');
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  // ── Server state ──

  updateCurArenaInfoShow(): void {
    this.refreshChallengeCount();
    this.refreshViewData();
  }

  refreshViewData(): void {
    const { ui } = this;
    const { race_data, arena_data } = m.arena_m.arenaItem.challengeDatas;
    const [begin, end] = [m.arena_m.openDate, m.arena_m.closeDate].map((date) =>
      DateUtil.getTimeStampDate1(date, DateUtil.STYLE_7),
    );
    const season = text(LanguageId.ARENA_RANK_DATE, begin!, end!);
    // The dates come with the first reply.
    ui.rateDate.text = m.arena_m.openDate ? season : '';
    ui.rateNum.text = String(race_data.race_time);
    ui.rateVicNum.text = String(race_data.race_vic_time);
    ArenaUtil.showBadge(ui.loading_icon, arena_data.rank);
    this.showCount();
    const tier = m.st.table.cfg_arenamatching.row(arena_data.rank);
    // The record, the badge and the count are set by now. A rank without a table row leaves only
    // the tier name and the progress as they were.
    if (!tier) return;
    const [, highest] = tier.ranking;
    ArenaUtil.showRich(ui.loading_tip, tier.name);
    // The bar is capped but the text is not: a score of 1300 with an upper bound of 1000 fills the
    // bar completely and reads 1300/1000.
    ui.loading_img.fill = Math.min(1, arena_data.rank_score / highest);
    ui.loading_progress.text = `${arena_data.rank_score}/${highest}`;
  }

  refreshChallengeCount(): void {
    const { challenge_num } = m.arena_m.arenaItem.challengeDatas;
    const { btn_challenge, getRedDot } = this.ui;
    // The button stays usable while challenges can still be bought, but the dot needs one in hand.
    // With 0 left and purchases open, the button is active and has no dot.
    btn_challenge.gray = challenge_num < 1 && !this.canBuy;
    getRedDot.visible = challenge_num >= 1;
    this.showCount();
    m.main_m.updateBtnById(MainButton.arena);
  }

  private showCount(): void {
    const { challenge_num, challenge_total } = m.arena_m.arenaItem.challengeDatas;
    this.ui._surplus.text = `${challenge_num}/${challenge_total}`;
    const times = m.vip.getTimesChallengeStatus(ECopy.Arena);
    const { DUN_EXP_DOUBLE_CHALLENGE, ARENA_CHALLENGE } = LanguageId;
    // A count of 2 puts that number into the caption for multiple challenges; 1 or less gives the
    // plain caption.
    this.setBtnTxt(this.ui.btn_challenge, times > 1 ? text(DUN_EXP_DOUBLE_CHALLENGE, times) : ARENA_CHALLENGE);
  }

  private get canBuy(): boolean {
    const { buy_num, buy_total } = m.arena_m.arenaItem.challengeDatas;
    return buy_num < buy_total;
  }

  // ── The match ──

  private challenge(): void {
    const { isBattleing, getIsDoubleChallange, arenaItem } = m.arena_m;
    if (isBattleing || isHeldByCopy()) return;
    const { challenge_num } = arenaItem.challengeDatas;
    // Short means that some challenges are left, but fewer than one multiple fight uses: 1 left
    // with 2 needed. Having 0 left is not short, since `match` deals with that case by itself.
    const isShort = challenge_num > 0 && challenge_num < m.vip.getCurTimesChallenge(ECopy.Arena);
    if (!getIsDoubleChallange() || !isShort) {
      this.match();
      return;
    }
    void m.common_tips.showTipsDialog({
      content: m.st.getLanguage(LanguageId.COM_LACKDOUBLENUM),
      sureBtn: { btnName: m.st.getLanguage(LanguageId.COM_CONFIRM), cb: () => this.match() },
      cancelBtn: {},
    });
  }

  /**
   * The purchase dialog receives `open` as its callback, so the match can go on from there. Once
   * the purchase limit is reached as well, only a notice appears.
   */
  private match(): void {
    const open = (): void => void m.arena_m.showPopup(ArenaPanel.matching);
    if (m.arena_m.arenaItem.challengeDatas.challenge_num >= 1) open();
    else if (this.canBuy) m.arena_m.popupBuyDialog(open, true);
    else D2TweenEffectUtil.showTipsDownToUp(m.st.getLanguage(LanguageId.COM_LACKCHALLENGE), 35, true);
  }

  /** Called when the player toggles the option to use several challenges at once. */
  private readonly onVipFunction = (copy: ECopy, { type, isAutoAction }: FunctionRecord): void => {
    // Records for other copies or other functions are ignored, since only the multiple-challenge
    // option changes this page's caption.
    if (copy !== ECopy.Arena || type !== EVipFunction.TIMES_CHANGE) return;
    m.arena_m.setIsDoubleChallange(isAutoAction);
    this.showCount();
  };

  /** Makes the badge bob up and down. */
  private float(): void {
    const { loading_icon } = this.ui;
    Tween.clearAll(loading_icon);
    // The badge may have been stopped anywhere on its path, so it returns to its resting place
    // before floating again.
    loading_icon.y = this._orignY;
    // Each leg starts the next one with the opposite sign. With a resting y of 200, the badge goes
    // to 190 at alpha 0.9, then to 210 at alpha 1, then back to 190. The first leg covers 10
    // pixels, the later ones 20.
    const drift = (sign: 1 | -1): void => {
      const goal = { y: this._orignY - sign * FLOAT.height, alpha: sign > 0 ? 0.9 : 1 };
      Tween.to(loading_icon, goal, FLOAT.ms, Ease.circInOut, () => drift(sign > 0 ? -1 : 1));
    };
    drift(1);
  }
}
