/*
 * Shows the experience dungeon's page, where the player sees the layers and rewards, buys
 * challenges and enters a run. The counts and the cool-down live in the model behind
 * `m.dungeons_exp_m`, and the page redraws from them after it is shown, after a purchase and when
 * the server sends new counts. `refreshChallengeCount` is the centre of this: it sets the button's
 * caption and starts the countdown, which in turn decides whether the button is grey or shows a
 * price. A click then leads to entering, to the purchase dialog or to a notice.
 */
import { challengePrice } from '#src/Bus/Common/challengeOffer';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { LayerList } from '#src/Bus/Common/LayerList';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import type { FunctionRecord } from '#src/Bus/Vip/vipTypes';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { StringUtil } from '#src/framework/util/StringUtil';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { DungeonsExpMainUI } from '#src/ui/scenes/DungeonsExp/DungeonsExpMainUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import { layerRow, layerRows, ownLayer } from './expLayers';

declare global {
  interface Views {
    DungeonsExpMain: DungeonsExpMain;
  }
}

const { common2, frame } = ResConfig.engineUIRes.atlas;

/** Lists the dungeon's layers. The heroes' levels determine the player's layer. */
export class DungeonsExpMain extends UIPanel<DungeonsExpMainUI> {
  static readonly _name = 'DungeonsExpMain';
  static readonly ress = [...DungeonsExpMainUI.ress, 'uiRes/imgs/battle/img_boss_bg.png', common2, frame];
  override layerType = LayerType.UseCommonTabViewLayer;
  override isPage = true;

  declare private layers: LayerList;

  override afterInit(): void {
    this.ui = new DungeonsExpMainUI();
    const { list, _panel, btn_challenge, btn_add, btn_vip } = this.ui;
    this.layers = new LayerList(list, _panel);
    EngineUtil.bindClickEvent(btn_challenge, this.handler_Challenge, this);
    EngineUtil.bindClickEvent(btn_add, () => m.dungeons_exp_m.popupBuyDialog(() => this.refreshChallengeCount()));
    EngineUtil.bindClickEvent(btn_vip, () => void m.vip.openVipFuntion(ECopy.DungeonsExp, this.onVipFunction));
  }

  override onLanguage(): void {
    // `open_lv` is spread into the condition text, so a row without it shows the level range 0 to
    // 0.
    this.layers.entries = layerRows().map(({ id, open_lv = [0, 0] }) => {
      const ordinal = text(LanguageId.COM_NUM_PROFIX_1, StringUtil.getCStr2(id));
      const name = text(LanguageId.DUN_EXP_TITLE) + text(LanguageId.COM_LAYER, ordinal);
      return { _id: String(id), _layer: name, _condition: text(LanguageId.DUN_LAYERDES, ...open_lv) };
    });
    this.ui._notice.text = text(LanguageId.DUN_EXP_LISTNOTICE);
    childrenOf(this.ui.btn_vip)._txt.text = text(LanguageId.COM_VIP_FUC);
  }

  override afterShow(): void {
    this.ui.btn_vip.visible = m.vip.hasVipFunc(ECopy.DungeonsExp);
    this.updateCurDungeonsExpInfoShow();
  }

  override onClickMask(): void {
    // A click outside closes the whole tab window, not just this page.
    m.common_tab.hideETabView();
  }

  /** Index of the player's own layer, or −1 if there is none. */
  get curLayer(): number {
    return this.layers.current;
  }
  set curLayer(index: number) {
    this.layers.current = index;
  }

  /** Also called when the server sends the challenge counts. */
  updateCurDungeonsExpInfoShow(): void {
    const own = ownLayer();
    // Layer ids start at 1 and list positions at 0, so layer 3 is position 2. Without a layer of
    // the player's own, the position stays as it was.
    if (own) this.curLayer = own.id - 1;
    this.refreshList();
    this.refreshChallengeCount();
  }

  private refreshList(): void {
    this.layers.refresh();
    // Turns the list position back into a layer id. If no row is found, the reward list is emptied
    // instead of keeping another layer's items.
    const { item_show = [] } = layerRow(this.curLayer + 1) ?? {};
    showRewards(
      this.ui.awardList,
      item_show.map(([item = 0, count = 0]) => [item, count] as const),
    );
  }

  // ── Challenges ──

  private get times(): number {
    // The VIP setting may combine several challenges into one run, but never more than are left. A
    // setting of 2 with one challenge left gives 1, and a setting of 0 counts as 1. With no
    // challenge left the result is 0, and the caption falls back to the plain one.
    return Math.min(m.vip.getTimesChallengeStatus(ECopy.DungeonsExp) || 1, m.dungeons_exp_m.challenge.challenge_num);
  }

  refreshChallengeCount(): void {
    const { challenge, coolSeconds } = m.dungeons_exp_m;
    const { challenge_num, challenge_total } = challenge;
    const { times } = this;
    this.ui._surplus.text = `${challenge_num}/${challenge_total}`;
    const { DUN_EXP_DOUBLE_CHALLENGE, DUN_EXP_CHALLENGE } = LanguageId;
    childrenOf(this.ui.btn_challenge)._txt.text =
      times > 1 ? text(DUN_EXP_DOUBLE_CHALLENGE, times) : text(DUN_EXP_CHALLENGE);
    // The callback ignores the countdown's own number and asks the model again, so the display
    // follows the server time and an `enter_time` that changes meanwhile.
    this.countDownWhileShown(coolSeconds, () => this.showCoolTime(m.dungeons_exp_m.coolSeconds));
    m.main_m.updateBtnById(MainButton.expDungeon);
  }

  private showCoolTime(left: number): void {
    const { _enterTime, btn_challenge } = this.ui;
    const isCooling = left > 0;
    // Written back to the model, where the red dot and `send_EnterBattle` check the same flag.
    m.dungeons_exp_m.isCoolTime = isCooling;
    _enterTime.visible = isCooling;
    _enterTime.text = text(LanguageId.DUN_EXP_ENTERTIME, FormatUtil.getMSShowBySecond(left));
    btn_challenge.gray = isCooling;
    this.showPrice(!isCooling);
  }

  /** When no challenge is left, the button shows the price of the next one. */
  private showPrice(isReady: boolean): void {
    const { challenge_num, buy_num, buy_total } = m.dungeons_exp_m.challenge;
    // The price needs all three: no cool-down, no challenge left and a purchase still allowed
    // today or otherwise by `buy_total`.
    const isShown = isReady && challenge_num < 1 && buy_num < buy_total;
    const { btn_challenge } = this.ui;
    childrenOf(btn_challenge)._txt2.visible = isShown;
    const price = childrenOf(btn_challenge)._txt2;
    childrenOf(price).price.text = String(challengePrice(ECopy.DungeonsExp, buy_num));
    const caption = childrenOf(btn_challenge)._txt;
    caption.y = isShown ? -14 : 0;
  }

  private handler_Challenge(): void {
    if (isHeldByCopy()) return;
    // `popupBuyDialog` can be taken off the module like this because it is an arrow function and
    // keeps its own `this`. An ordinary method would lose it.
    const { challenge, isCoolTime, popupBuyDialog } = m.dungeons_exp_m;
    // During the cool-down the entry says so, and a challenge would be bought for nothing.
    if (isCoolTime || challenge.challenge_num >= 1) void this.enter();
    else if (challenge.buy_num < challenge.buy_total) popupBuyDialog(() => this.enter(), true);
    else D2TweenEffectUtil.showTipsDownToUp(text(LanguageId.COM_LACKCHALLENGE), 35, true);
  }

  private async enter(): Promise<void> {
    // `times` is read at this moment, so a challenge bought just before is included. The window
    // closes only once the server has accepted, and a refusal leaves the page open.
    if (!(await m.dungeons_exp_m.send_EnterBattle(this.curLayer + 1, this.times))) return;
    m.common_tab.hideETabView();
    await m.uiMgr.showUI('DungeonsExpBattle');
  }

  /**
   * Handed over as a bare callback, hence the arrow function. The automatic inspire setting is
   * stored for the next run. Other settings can change how many challenges a run uses, so the
   * caption is redrawn.
   */
  private readonly onVipFunction = (copy: ECopy, record: FunctionRecord): void => {
    if (copy !== ECopy.DungeonsExp) return;
    if (record.type === EVipFunction.AUTON_INSPIRE) m.dungeons_exp_m.autoInspire = record;
    else this.refreshChallengeCount();
  };
}
