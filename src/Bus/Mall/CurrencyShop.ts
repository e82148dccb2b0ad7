/*
 * Runs a shop page whose goods and refresh price come from the mall model, with a countdown to the
 * daily renewal. Subclasses supply the UI, the help ids and the shop id. Taps on the refresh
 * button go to the model, which stores the reply and has the mall module call `updateShopList` and
 * `updateFresh` on the page while it is shown. The countdown starts with each showing and restarts
 * itself after reaching zero.
 */
import { type DisplayNode, type Image, type Label, type List, timer } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { TopCoinSkin } from '#src/config/currency';
import { ResConfig } from '#src/config/ResConfig';
import { DateUtil } from '#src/framework/time/DateUtil';
import { Deadline } from '#src/framework/time/Deadline';
import type { Pt_ItemList } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { Cells } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { MysteryPage } from './MalModule';
import { offerSlot } from './slots';

interface Page extends DisplayNode {
  readonly shopList: Cells<SlotCell> & List;
  readonly btn_fresh: { label: string } & DisplayNode;
  readonly box_help: DisplayNode;
  readonly txt_time: Label;
  readonly img_gold: Image;
  readonly txt_freshCost: Label;
  readonly box_cost: DisplayNode;
}

/** A cell that draws its own shop slot. */
interface SlotCell extends DisplayNode {
  show(slot: Pt_ItemList): void;
}

/** The hour at which goods and free refreshes are renewed. */
const RENEWAL = 5;
/**
 * Milliseconds that the countdown rests at zero before it starts again, so that the next deadline
 * is worked out after the renewal hour has passed.
 */
const REST = 2000;

export const shopFiles = [ResConfig.engineUIRes.atlas.shop, ResConfig.engineUIRes.atlas.common2];

/** Base class of the mystery shops that sell for one rare currency. */
export abstract class CurrencyShop<UI extends Page> extends UIPanel<UI> implements MysteryPage {
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  protected abstract makeUi(): UI;
  /** Language ids of the help's title and text. */
  protected abstract readonly help: readonly [title: number, text: number];
  protected abstract shopId(): number;

  private renewal = new Deadline(0);

  override afterInit(): void {
    this.ui = this.makeUi();
    const { shopList, btn_fresh, box_help } = this.ui;
    cellsOf(shopList, { draw: ({ node }, slot: Pt_ItemList) => node.show(slot), tap: offerSlot });
    // The shop id is read at the tap, not when the handler is bound, because the server's shop
    // list may set it later.
    EngineUtil.bindClickEvent(btn_fresh, () => m.Mall_m.model.requestRefreshMallGoods(this.shopId()));
    EngineUtil.bindClickEvent(box_help, () => showRules(...this.help));
  }

  override afterShow(): void {
    this.startCountDown();
    this.whileShown(m.YMain.coinItemChange, this.updateFresh);
    void m.common_tab.showETabViewByType(TabViewType.Shop, this.name);
  }

  updateShopList(): void {
    this.ui.shopList.array = m.Mall_m.model.shopList.get(this.shopId()) ?? [];
  }

  updateOneItem(): void {
    this.updateShopList();
  }

  /** Shows the price of the next refresh. The first one is free. */
  updateFresh(): void {
    const { btn_fresh, box_cost, img_gold, txt_freshCost } = this.ui;
    const prices = m.st.getMallItem(this.shopId())?.currency_cost ?? [];
    // The refresh count is the index into the price list, and counts past its end use the last
    // price. With amounts 0, 50 and 100, count 1 costs 50 and count 5 costs 100. Without any
    // prices the amount is 0, which shows as free.
    const [currency = 0, amount = 0] = prices[m.Mall_m.model.freshNum.get(this.shopId()) ?? 0] ?? prices.at(-1) ?? [];
    img_gold.skin = TopCoinSkin[currency] ?? '';
    txt_freshCost.text = String(amount);
    box_cost.visible = amount > 0;
    btn_fresh.label = amount > 0 ? '' : '免费刷新';
  }

  private startCountDown(): void {
    // Deadline gets whole seconds, while the time to the renewal is in milliseconds.
    this.renewal = new Deadline(Math.floor(DateUtil.getTimeTo(RENEWAL) / 1000));
    this.loopWhileShown(1000, this.showTime);
    // Fills in the text at once instead of leaving the old one until the first tick of the loop.
    this.showTime();
  }

  private showTime(): void {
    const { secondsLeft } = this.renewal;
    this.ui.txt_time.text = `免费次数重置时间：${DateUtil.format_1(secondsLeft * 1000)}`;
    if (secondsLeft > 0) return;
    // Ends the loop at zero; otherwise each further tick would schedule another restart during the
    // rest.
    timer.clear(this, this.showTime);
    this.delayWhileShown(REST, this.startCountDown);
  }
}
