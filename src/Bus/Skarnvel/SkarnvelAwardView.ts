/*
 * Draws the home record's remaining patrol time, the price of finishing now and the collected
 * goods, once a second while the panel is shown. Both buttons send their request and pass it to
 * collect, which closes the panel and refetches the home record on success.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { finishPrice } from '#src/config/exploration';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_Goods } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SkarnvelAwardViewUI } from '#src/ui/scenes/SkarnvelExplore/SkarnvelAwardViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { SkarnvelExploreModel } from './SkarnvelExploreModel';
import { asItemList, pairsOf } from './skarnvelTypes';

/** Shows the patrol's loot. The player claims it, or finishes the patrol immediately for diamonds. */
export class SkarnvelAwardView extends UIPanel<SkarnvelAwardViewUI> {
  static readonly _name = 'SkarnvelAwardView';
  static readonly ress = SkarnvelAwardViewUI.ress;
  override layerType = LayerType.TopUILayer;

  /**
   * The list drawn last, compared by identity.
   */
  private shownGoods: readonly Pt_Goods[] | undefined;

  override afterInit(): void {
    this.ui = new SkarnvelAwardViewUI();
    const { popView, btn_clear, btn_get, list } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(btn_clear, () => this.collect(SkarnvelExploreModel.reqQuickGet()));
    EngineUtil.bindClickEvent(btn_get, () => this.collect(SkarnvelExploreModel.reqHandAward()));
    asItemList(list);
  }

  override afterShow(): void {
    this.draw();
    this.loopWhileShown(1000, this.draw);
  }

  /**
   * Without a home record the time counts as zero, which disables the finish button.
   */
  private draw(): void {
    const { remain_time = 0, goods_list = [] } = m.skarnvel_m.home ?? {};
    const { time, use_num, btn_clear, list, no_item } = this.ui;
    time.text = FormatUtil.showHMS2(remain_time);
    use_num.text = String(finishPrice(remain_time));
    btn_clear.enabled = remain_time > 0;
    // The time and price change every second, but the goods are rebuilt only when a push or
    // refetch has put a new array into the record. Changing the old array in place would go
    // unnoticed.
    if (goods_list === this.shownGoods) return;
    this.shownGoods = goods_list;
    list.array = pairsOf(goods_list);
    no_item.visible = goods_list.length === 0;
  }

  /** Finishing early also generates the events of the remaining time, so the home record is refetched. */
  private async collect(request: Promise<unknown>): Promise<void> {
    // Taken before the wait and called only after a successful reply, so a refusal leaves the
    // panel open.
    const close = this.closer();
    if (!(await request)) return;
    close();
    await m.skarnvel_m.refreshHome();
  }
}
