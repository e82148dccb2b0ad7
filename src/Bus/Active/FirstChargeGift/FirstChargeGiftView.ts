/*
 * Sells the first recharge through four price buttons and, after the payment, hands out one gift a
 * day. onUpdateUI() passes the days to the pages, whose callback showDay() fills the lists and
 * calls showButtons(). That method decides between price buttons and claim button and sets the
 * start time, which both the countdown and claim() rely on. A claim sends the day to the server,
 * stores the returned mask and redraws; when the mask is full, the window closes and its main
 * button is locked.
 */
import { timer } from '#engine';
import { BaseItemUI } from '#src/Bus/Bag/UI/BaseItemUI';
import { geneFrame, showStars } from '#src/Bus/Common/geneLook';
import { text } from '#src/Bus/Common/text';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { Deadline } from '#src/framework/time/Deadline';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { FirstChargeGiftRewardItemUI } from '#src/ui/scenes/FirstCharge/FirstChargeGiftRewardItemUI';
import { FirstChargeGiftViewUI } from '#src/ui/scenes/FirstCharge/FirstChargeGiftViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GiftPages } from '../GiftPages';
import { FirstChargeGiftPageItem } from './FirstChargeGiftPageItem';

/**
 * Adds the class to the global Views interface; this affects types only.
 */
declare global {
  interface Views {
    FirstChargeGiftView: FirstChargeGiftView;
  }
}

type GeneCell = CellOf<FirstChargeGiftViewUI['list_genes']>;

type Row = Tables['cfg_first_recharge'];

const { UE_FIRSTCHARGE_FLUSH } = UEConst;
/** All three days claimed, with a bit for each. */
const ALL_DAYS = 0b111;
const MOST_ITEMS = 4;
const ITEM_PITCH = 122;

/** Offers the first recharge and, once it is made, the daily gifts. */
export class FirstChargeGiftView extends UIPanel<FirstChargeGiftViewUI> {
  static readonly _name = 'FirstChargeGiftView';
  static readonly ress = [...FirstChargeGiftViewUI.ress, ...FirstChargeGiftRewardItemUI.ress, ...BaseItemUI.ress];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private pages: GiftPages<number>;
  /** When the selected day can be claimed. */
  private start = new Deadline(0);

  override afterInit(): void {
    this.ui = new FirstChargeGiftViewUI();
    const { ui } = this;
    // The second argument narrows a list cell to the day cell and gives undefined for anything
    // else. The third runs for a chosen day.
    this.pages = new GiftPages(
      ui.list_days,
      (cell) => (cell instanceof FirstChargeGiftPageItem ? cell : undefined),
      (day, index) => this.showDay(day, index),
    );
    cellsOf(ui.list_items, { draw: ({ node }, item: Pair) => node.updateByArr(item) });
    cellsOf(ui.list_genes, { draw: drawGene });
    RichTextUtil.setStyle(ui.txt_desc, { width: 620, fontSize: 24, align: 'center' });
    for (const node of [ui.img_mask, ui.btn_close]) EngineUtil.bindClickEvent(node, this.close, this);
    EngineUtil.bindClickEvent(ui.btn_claim, this.claim, this);
    for (const [index, button] of this.tiers.entries()) {
      EngineUtil.bindClickEvent(button, () => {
        // The product is looked up at the tap, not when the button is bound, so it follows the
        // current day. An empty or zero entry does nothing.
        const product = this.offer?.add_diamond[index];
        if (product) m.recharge.proxy.reqRecharge(product);
      });
    }
  }

  override afterShow(): void {
    const { box_win, txt_title, txt_subtitle, mark_effect } = this.ui;
    this.describe(LanguageId.FIRST_CHARGE_DES);
    D2TweenEffectUtil.showBoxTweemScale(box_win, 0, 1, 300, () => {
      m.ueMgr.hide(UE_FIRSTCHARGE_FLUSH, mark_effect);
      m.ueMgr.show(UE_FIRSTCHARGE_FLUSH, mark_effect, { x: 65, y: 65 });
    });
    txt_title.text = text(LanguageId.FIRST_CHARGE_TITLE);
    txt_subtitle.text = text(LanguageId.FIRST_CHARGE_SUB_TITLE);
    this.showTiers();
  }

  override afterHide(): void {
    const { list_items, list_genes, mark_effect } = this.ui;
    // The pages and lists are emptied, so the next showing starts from what onUpdateUI() supplies.
    this.pages.clear();
    list_items.array = [];
    list_genes.array = [];
    m.ueMgr.hide(UE_FIRSTCHARGE_FLUSH, mark_effect);
    m.active_m.popTimeLimlitedId();
  }

  override onUpdateUI(days: readonly number[]): void {
    // Without days there is nothing to select, and the window stays as it is.
    if (days.length === 0) return;
    this.pages.show(days, todayIndex());
    // After the last day nothing is selected and nothing is on offer.
    if (this.pages.selected === undefined) this.showButtons(this.pages.selectedIndex);
  }

  /** Call it when a payment arrives: the player may have looked at a day that he can't claim yet. */
  selectToday(): void {
    this.pages.select(todayIndex());
  }

  getSelectedItem(): number | undefined {
    return this.pages.selected;
  }

  /** Whether the window still sells the first recharge. */
  get isOffering(): boolean {
    // showButtons() shows and hides the four price buttons together, so the first one stands for
    // all.
    return this.ui.btn_tier1.visible;
  }

  /**
   * The order matters: a button's position is the index of its product in add_diamond, so
   * btn_tier3 sells entry 2.
   */
  private get tiers(): readonly FirstChargeGiftViewUI['btn_tier1'][] {
    const { btn_tier1, btn_tier2, btn_tier3, btn_tier4 } = this.ui;
    return [btn_tier1, btn_tier2, btn_tier3, btn_tier4];
  }

  /** The row that lists the products which count as a first recharge. */
  private get offer(): Row | undefined {
    return m.st.getFirstChargeGift(m.active_m.curDay + 1);
  }

  private showTiers(): void {
    const products = this.offer?.add_diamond ?? [];
    // Unless each button has a product, the captions are left alone.
    if (products.filter(Boolean).length < this.tiers.length) return;
    for (const [index, button] of this.tiers.entries()) {
      const product = m.st.getRechargeData(products[index]!);
      const { charge_count, first = 0, gain = 0 } = product ?? {};
      // The price is stored in hundredths: 600 gives "6元". A product without a table row gets
      // empty captions.
      childrenOf(button).price.text = charge_count ? `${Math.round(charge_count / 100)}元` : '';
      childrenOf(button).gain.text = product ? text(LanguageId.FIRST_CHARGE_GET_DIAMOND, first + gain) : '';
    }
  }

  private describe(id: number): void {
    this.ui.txt_desc.innerHTML = RichTextUtil.parseBBCode(text(id));
  }

  private showDay(day: number, index: number): void {
    const row = m.st.getFirstChargeGift(day);
    if (!row) return;
    const { list_items, list_genes, txt_title, txt_subtitle } = this.ui;
    // The width follows the number of rewards, with the limit and the cell pitch from the
    // constants above.
    EngineUtil.resetListWidth(row.award.length, list_items, MOST_ITEMS, ITEM_PITCH);
    list_items.array = row.award;
    list_genes.array = row.gene_award ?? [];
    // Must come before the countdown, because it sets the start time that countDown() reads.
    this.showButtons(index);
    // The loop starts before the direct call, because countDown() removes it at once when no
    // waiting time is left.
    this.loopWhileShown(1000, this.countDown);
    this.countDown();
    // A row without its own title or subtitle keeps the text that is already shown.
    if (row.title) txt_title.text = row.title;
    if (row.ad_string) txt_subtitle.text = row.ad_string;
  }

  /**
   * Redraws what depends on payment, day and claims. Before the payment only the price buttons
   * show; afterwards the claim button shows if a day is selected, with either a waiting time or a
   * red dot.
   */
  private showButtons(index: number): void {
    const { hasCharged, curDay, getHasGot, getActRestTime } = m.active_m;
    const { btn_claim, txt_time, img_dot } = this.ui;
    for (const button of this.tiers) button.visible = !hasCharged;
    btn_claim.visible = hasCharged && this.pages.selected !== undefined;
    txt_time.visible = false;
    img_dot.visible = false;
    if (hasCharged) this.describe(LanguageId.FIRST_CHARGE_GET_DES);
    if (!btn_claim.visible) return;
    const isClaimed = getHasGot(index);
    btn_claim.label = text(isClaimed ? LanguageId.FIRST_CHARGE_HAS_GET : LanguageId.PRAY_GET);
    // The first index that still has to wait: on day 1 it is 1, on day 2 it is 2, and on day 3
    // none is ahead.
    const firstAhead = { 2: 2, 3: Number.POSITIVE_INFINITY }[curDay] ?? 1;
    // If the next morning is 9 hours away on day 1, index 1 waits 32400 seconds and index 2 a day
    // longer, 118800. An index that is not ahead gets 0 and can be claimed now.
    this.start = new Deadline(index >= firstAhead ? getActRestTime(index) : 0);
    txt_time.visible = this.start.secondsLeft > 0 && !isClaimed;
    img_dot.visible = !txt_time.visible && !isClaimed;
    // The dot shows exactly when the gift can be claimed, so it also decides whether the button is
    // gray. A gray button still reacts to a tap, and claim() then tells the reason.
    btn_claim.gray = !img_dot.visible;
  }

  private countDown(): void {
    const { secondsLeft } = this.start;
    this.ui.txt_time.text = text(LanguageId.FIRST_CHARGE_TIME, FormatUtil.showHMS2(secondsLeft));
    if (secondsLeft > 0) return;
    // At zero the loop has done its work; the main button is updated because a gift may now be
    // ready.
    timer.clear(this, this.countDown);
    m.main_m.updateBtnById(MainButton.firstCharge);
  }

  private async claim(): Promise<void> {
    const { selectedIndex: index } = this.pages;
    const isClaimed = m.active_m.getHasGot(index);
    // Reads the start time that showButtons() set for the selected day. When a day is both early
    // and claimed, the early warning wins.
    const isEarly = this.start.secondsLeft > 0;
    if (isEarly || isClaimed) {
      Toast.showWarn(isEarly ? '未达到领取时间！' : '已经领取了大兄弟！');
      return;
    }
    // The server counts days from 1, the pages from 0.
    const reply = await m.recharge.proxy.requestGetReward(index + 1);
    if (!reply) return;
    // Despite its name, left_num is the mask of claimed days: 0b011 means that days 1 and 2 are
    // taken.
    m.active_m.setHasGotNum(reply.left_num);
    // The selection is read again, since the player may have changed the day during the request.
    this.showButtons(this.pages.selectedIndex);
    m.main_m.updateBtnById(MainButton.firstCharge);
    // Only a full mask, 0b111, goes on to close the window and lock its button.
    if (reply.left_num !== ALL_DAYS) return;
    this.close();
    m.main_m.lockBtnById(MainButton.firstCharge);
  }

  private close(): void {
    m.uiMgr.hideUI(FirstChargeGiftView);
  }
}

/**
 * Turns the day, counted from 1, into an index; a curDay of 0 also gives index 0.
 */
const todayIndex = (): number => Math.max(0, m.active_m.curDay - 1);

/**
 * Draws one entry of gene_award. The count is added to the name only above 1, as in "x3", and an
 * unknown gene gets an empty icon and name.
 */
function drawGene(cell: GeneCell, [gene, star, level, count]: GeneEntry): void {
  const row = m.st.GetGeneItemData(gene);
  cell.frame.skin = geneFrame(level);
  cell.skin.skin = row?.icon ?? '';
  showStars(cell.stars, star);
  cell.name.text = `${row?.name ?? ''}${count > 1 ? `x${count}` : ''}`;
}
