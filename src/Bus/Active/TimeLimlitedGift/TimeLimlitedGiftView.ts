/*
 * Shows the packs of one type as pages, with the contents, price and remaining time of the
 * selected one. `onUpdateUI` hands the ids to `GiftPages`, which keeps the selection and calls
 * `showPack`; taps on cells and arrows reach it through `select`. Hiding the window clears it and
 * asks for the next queued type, so that new packs appear one after another.
 */
import { timer } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { productOfPack } from '#src/config/limitedGifts';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TimeLimlitedGiftViewUI } from '#src/ui/scenes/Active/TimeLimlitedGiftViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GiftPages } from '../GiftPages';
import { TimeLimlitedGiftPageItem } from './TimeLimlitedGiftPageItem';

/** Value of the `show` column that displays a model beside the items. */
const WITH_MODEL = 1;
const [PAGE_WIDTH, MOST_PAGES] = [75, 6];
const [REWARD_WIDTH, MOST_REWARDS] = [102, 5];

/** Gift packs that are on sale for a short time. */
export class TimeLimlitedGiftView extends UIPanel<TimeLimlitedGiftViewUI> {
  static readonly _name = 'TimeLimlitedGiftView';
  static readonly ress = [...TimeLimlitedGiftViewUI.ress, ResConfig.engineUIRes.atlas.headicon];
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;
  declare private pages: GiftPages<number>;

  override afterInit(): void {
    this.ui = new TimeLimlitedGiftViewUI();
    const { ui } = this;
    this.pages = new GiftPages(
      ui.list_packs,
      (cell) => (cell instanceof TimeLimlitedGiftPageItem ? cell : undefined),
      (id, index) => this.showPack(id, index),
    );
    cellsOf(ui.list_items, { draw: ({ node }, item: Pair) => node.setData(item) });
    for (const node of [ui.img_mask, ui.btn_close]) EngineUtil.bindClickEvent(node, this.close, this);
    // No bounds check is needed: `select` ignores an index without an entry, such as −1 from the
    // first page.
    EngineUtil.bindClickEvent(ui.btn_left, () => this.pages.select(this.pages.selectedIndex - 1));
    EngineUtil.bindClickEvent(ui.btn_right, () => this.pages.select(this.pages.selectedIndex + 1));
    EngineUtil.bindClickEvent(ui.btn_buy, () => {
      const pack = this.getSelectedItem();
      if (pack) m.recharge.proxy.reqRecharge(productOfPack(pack));
    });
  }

  override afterShow(): void {
    D2TweenEffectUtil.showBoxTweemScale(this.ui.box_win, 0, 1, 300);
  }

  override afterHide(): void {
    // Forgets the selection, so that the next opening starts at its first pack instead of an old
    // one.
    this.pages.clear();
    this.ui.list_items.array = [];
    this.model?.hide();
    // Must come last, since it may open this same window for another type, and the clearing above
    // would then wipe the new contents.
    m.active_m.popTimeLimlitedId();
  }

  override onUpdateUI(packIds: readonly number[]): void {
    if (packIds.length === 0) return;
    const { list_packs, box_win } = this.ui;
    EngineUtil.resetListWidth(packIds.length, list_packs, MOST_PAGES, PAGE_WIDTH, box_win);
    // Index 0 matters only when no earlier selection can be kept.
    this.pages.show(packIds, 0);
  }

  getSelectedItem(): number | undefined {
    return this.pages.selected;
  }

  private get model(): UID3ModelShowComp | undefined {
    return this.ui.img_model.getComponent(UID3ModelShowComp);
  }

  private showPack(id: number, index: number): void {
    const { btn_left, btn_right, box_style1, box_style2, list_items, btn_buy, txt_name, img_model, box_win } = this.ui;
    // Of three packs, the first shows only the right arrow and the last only the left one. This
    // comes before the row check, so the arrows are correct even for a pack without a row.
    btn_left.visible = index > 0;
    btn_right.visible = index < this.pages.count - 1;
    const row = m.st.getTimeLimlitedGift(id);
    if (!row) return;
    const { name, show = 0, show_id, gift_content, cost = 0 } = row;
    txt_name.text = name;
    // A missing `show` counts as 0 and uses the first layout. Every positive value uses the
    // second, but only `WITH_MODEL` together with a `show_id` brings up a model.
    box_style1.visible = show === 0;
    box_style2.visible = show > 0;
    EngineUtil.resetListWidth(gift_content.length, list_items, MOST_REWARDS, REWARD_WIDTH, box_win);
    list_items.array = gift_content;
    btn_buy.label = `￥${cost}`;
    img_model.visible = show === WITH_MODEL;
    if (show === WITH_MODEL && show_id) {
      this.model?.show();
      this.model?.showMonsterModel(show_id);
    } else {
      this.model?.hide();
    }
    // The loop starts before the direct call, which fills in the text without a second's delay and
    // can stop the loop if the pack has already expired.
    this.loopWhileShown(1000, this.showTime);
    this.showTime();
  }

  private showTime(): void {
    const left = m.active_m.getActiveEndTime(this.getSelectedItem() ?? 0);
    this.ui.txt_time.text = `剩余购买时间:${FormatUtil.showHMS2(left)}`;
    // Stops after the text has been written for the last time; selecting another pack starts the
    // loop again.
    if (left <= 0) timer.clear(this, this.showTime);
  }

  private close(): void {
    m.uiMgr.hideUI(TimeLimlitedGiftView);
  }
}
