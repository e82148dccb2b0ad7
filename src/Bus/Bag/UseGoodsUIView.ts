/*
 * Lets the player set a count with a slider or the minus and plus buttons, then uses or sells that
 * many of the current item. The item and the mode come from m.bag_m, which has to hold them before
 * the view is shown. Changes of the slider run showCount(), which moves the number along with the
 * knob and updates the cost. confirm() stores the count in m.bag_m and picks the action by mode
 * and item type.
 */
import { set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { TopCoinSkin } from '#src/config/currency';
import { ItemType } from '#src/config/itemKinds';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { UseGoodsViewUI } from '#src/ui/scenes/Bag/UseGoodsViewUI';
import { TextColor } from '#src/ui/text/textColors';
import { showRefusal } from '#src/ui/tips/refusals';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BagItemType } from './bagTypes';
import { CountMode } from './CurrentItem';
import { frameOf } from './goodsLook';

/** Item types that add attempts for a copy. */
const TICKETS: readonly number[] = [BagItemType.challenge, ItemType.NeutralTicket];

declare global {
  interface Views {
    UseGoodsUIView: UseGoodsUIView;
  }
}

const { headicon } = ResConfig.engineUIRes.atlas;
/** Width of the slider's knob. */
const KNOB = 44;
/** Distance from the knob's left edge to the count. */
const COUNT_X = 50;

/** Asks how many of the current item to use or sell. */
export class UseGoodsUIView extends UIPanel<UseGoodsViewUI> {
  static readonly _name = 'UseGoodsUIView';
  static readonly ress = [...UseGoodsViewUI.ress, headicon];
  override layerType = LayerType.PopUpUILayer;

  /** What using one item costs, if anything. */
  private price: Pair | undefined;

  override afterInit(): void {
    this.ui = new UseGoodsViewUI();
    const { num_sel, num_cut, num_add, btn_sure, btn_cancel, popView } = this.ui;
    popUpOf(popView, () => this.onHide());
    num_sel.changeHandler = () => this.showCount();
    EngineUtil.bindClickEvent(num_cut, () => this.step(-1));
    EngineUtil.bindClickEvent(num_add, () => this.step(1));
    EngineUtil.bindClickEvent(btn_sure, this.confirm, this);
    EngineUtil.bindClickEvent(btn_cancel, this.onHide, this);
  }

  override afterShow(): void {
    const { btn_sure, g_frame, g_skin, g_name, g_num, num_sel, box_price, img_coin } = this.ui;
    btn_sure.label = m.bag_m.selectType === CountMode.sell ? '出 售' : '使 用';
    const { id, tab_id } = m.bag_m.getCurGoodId();
    // Without a current item there is nothing to ask about, so the view closes again.
    if (!id || !tab_id) {
      this.onHide();
      return;
    }
    const item = m.st.GetItemData(tab_id);
    g_frame.skin = frameOf(item?.rare);
    g_skin.skin = item?.src ?? '';
    g_name.text = item?.name ?? '';
    // The cost applies to using alone. When selling, the price is undefined, which hides its box
    // and makes showCount() skip showPrice().
    this.price = m.bag_m.selectType === CountMode.use ? item?.buy_price : undefined;
    box_price.visible = this.price !== undefined;
    img_coin.skin = TopCoinSkin[this.price?.[0] ?? 0] ?? '';
    const count = m.bag_m.getBagItemNumById(id);
    if (count === 0) return;
    g_num.text = String(count);
    // The count starts at the whole stack. showCount() is also called directly below, so the texts
    // do not depend on the slider reporting a change.
    num_sel.min = 1;
    num_sel.max = count;
    num_sel.value = count;
    this.showCount();
  }

  private step(by: number): void {
    this.ui.num_sel.value += by;
  }

  /** Positions the count to the right of the slider's knob. */
  private showCount(): void {
    const { num_sel, g_selnum } = this.ui;
    const { x, width, min, max, value } = num_sel;
    // Share of the way that the knob has moved. A stack of one has max equal to min, which would
    // divide zero by zero, so the knob counts as being at the right end.
    const share = max > min ? (value - min) / (max - min) : 1;
    g_selnum.text = String(value);
    // The knob's left edge travels over the width minus the knob. With a width of 244 and value 3
    // of 1 to 5, the share is 0.5 and the text is at x + 100 + 50.
    g_selnum.x = x + share * (width - KNOB) + COUNT_X;
    if (this.price) this.showPrice(this.price, value);
  }

  /**
   * The total is yellow if the player can pay it and red if not: 4 items at 30 cost 120, so 119 in
   * hand shows red.
   */
  private showPrice([currency, each]: Pair, count: number): void {
    const total = each * count;
    const isEnough = m.YMain.getMoney(currency) >= total;
    set(this.ui.txt_price, { text: String(total), color: isEnough ? TextColor.YELLOW : TextColor.RED });
  }

  private confirm(): void {
    const { tab_id, id } = m.bag_m.getCurGoodId();
    const count = this.ui.num_sel.value;
    const item = m.st.GetItemData(tab_id ?? 0);
    // The count is stored before an action is chosen, because saleCurGoods(), useGift() and
    // useCurGoods() do not receive it. NSelOneGoodsUIView also reads it, to multiply what a choice
    // gives.
    m.bag_m.setCur_num(count);
    // Selling is checked before the item types, so a gift or ticket in sell mode is sold and not
    // used. Tickets are used by stack id with the count passed directly.
    if (!item) showRefusal('使用失败！');
    else if (m.bag_m.selectType === CountMode.sell) m.bag_m.saleCurGoods();
    else if (item.type === BagItemType.gifts) m.bag_m.useGift(item);
    else if (TICKETS.includes(item.type) && id) void m.bag_m.model.usePropProto(id, count);
    else m.bag_m.useCurGoods();
    this.onHide();
  }
}
