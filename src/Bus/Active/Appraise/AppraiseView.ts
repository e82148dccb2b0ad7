import { isEqual, sample } from 'es-toolkit';
import { timer } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { dealPrice } from '#src/config/appraise';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Deadline } from '#src/framework/time/Deadline';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { AppraiseViewUI } from '#src/ui/scenes/Appraise/AppraiseViewUI';
import { RichTextAlignType, RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { BoxShelf } from './BoxShelf';

const LOTTERY_SECONDS = 30;
const HINT_MS = 2000;

/** The appraise lottery: a deal lays out sixteen boxes, which hint at their contents until the player opens one. */
export class AppraiseView extends UIPanel<AppraiseViewUI> {
  static readonly _name = 'AppraiseView';
  static readonly ress = [...AppraiseViewUI.ress, 'uiRes/imgs/img_showroom_bg.png'];
  /** Remaining deals and the end time of the campaign. */
  static data: { times: number; readonly deadline: Deadline } | undefined;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;
  override isPage = true;

  declare private shelf: BoxShelf;
  /** The boxes that lie on the shelf. */
  private boxIds: readonly number[] = [];
  private secondsLeft = 0;

  override afterInit(): void {
    this.ui = new AppraiseViewUI();
    const { box_area, btn_start, btn_help } = this.ui;
    this.shelf = new BoxShelf(box_area, (id) => this.open(id));
    EngineUtil.bindClickEvent(btn_start, () => void m.active_m.reqDeal());
    EngineUtil.bindClickEvent(btn_help, () => showRules(LanguageId.APPRAISE_RULE, LanguageId.APPRAISE_RULE_DES_1));
  }

  override onLanguage(): void {
    const { txt_timeTitle, btn_help, btn_start, txt_price } = this.ui;
    txt_timeTitle.text = text(LanguageId.APPRAISE_TIME_TITLE);
    btn_help.label = text(LanguageId.DUN_RULE);
    btn_start.label = text(LanguageId.APPRAISE_START_TITLE);
    const [currency, amount] = dealPrice(m.st);
    const word = text(currency === TopCoinType.diamond ? LanguageId.COM_DIAMOND : LanguageId.COM_GOLD);
    RichTextUtil.setStyle(txt_price, {
      width: txt_price.width,
      fontSize: 20,
      color: '#ffffff',
      align: RichTextAlignType.center,
    });
    txt_price.innerHTML = RichTextUtil.convertColor(text(LanguageId.APPRAISE_TITLE, amount, word, LOTTERY_SECONDS));
  }

  override afterShow(): void {
    this.initView();
    this.showDeal();
    this.loopWhileShown(1000, this.showCounts);
  }

  override afterHide(): void {
    this.shelf.clear();
    this.claimAny();
  }

  /** Resets the view to its start button. */
  initView(): void {
    this.boxIds = [];
    this.shelf.clear();
    this.stopLottery();
    this.showDealt(false);
  }

  private showDealt(isDealt: boolean): void {
    this.ui.box_idle.visible = !isDealt;
    this.ui.box_area.visible = isDealt;
    this.showCounts();
  }

  private showCounts(): void {
    const { times = 0, deadline } = AppraiseView.data ?? {};
    this.ui.txt_times.text = text(LanguageId.APPRAISE_NUM_TITLE) + times;
    this.ui.txt_time.text = DateUtil.format_1((deadline?.secondsLeft ?? 0) * 1000);
  }

  /** Shows the boxes of the open deal, if there is one. Those that are already on the shelf stay as they are. */
  showDeal(): void {
    const { boxIds } = m.active_m;
    if (isEqual(boxIds, this.boxIds)) return;
    this.initView();
    if (boxIds.length === 0) return;
    this.boxIds = boxIds;
    this.showDealt(true);
    this.shelf.deal(boxIds, () => {
      this.secondsLeft = LOTTERY_SECONDS;
      this.ui.txt_seconds.visible = true;
      this.count();
      this.loopWhileShown(1000, this.count);
      this.loopWhileShown(HINT_MS, this.hint);
    });
  }

  private count(): void {
    if (this.secondsLeft < 0) this.stopLottery();
    else this.ui.txt_seconds.text = String(this.secondsLeft--);
  }

  private hint(): void {
    this.shelf.hint();
  }

  private stopLottery(): void {
    this.ui.txt_seconds.visible = false;
    timer.clear(this, this.count);
    timer.clear(this, this.hint);
  }

  private open(boxId: number): void {
    timer.clear(this, this.hint);
    void m.active_m.reqGetAward(boxId);
  }

  /** The deal is already paid for, so leaving opens a random box. Without a connection the boxes stay for the next visit. */
  private claimAny(): void {
    if (this.boxIds.length > 0 && m.netMgr.isConnected) void m.active_m.reqGetAward(sample(this.boxIds));
  }
}
