/*
 * Lists experience cards with the count held, the efficiency they give and a button that uses a
 * held card or buys a missing one. Both actions end in a redraw: using a card through the bag's
 * change signal, buying also directly after the purchase. `use` reports success only when the
 * count has really fallen, and both paths call `catchSecondTap` where the same button is about to
 * change its meaning. A team that is fully grown sees a hint instead of the cards.
 */
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { ExpPoolUpgradeViewUI } from '#src/ui/scenes/exppool/ExpPoolUpgradeViewUI';
import { showDone } from '#src/ui/tips/showDone';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { BagWait } from './BagWait';
import { isTeamGrownUp } from './poolRows';
import { buy, type Offer, offerOf, priceLook } from './shopOffer';

type CardBox = CellOf<ExpPoolUpgradeViewUI['list']>;

const VIEW: ViewId = 390603;
/** Row of `cfg_general`. */
const CARDS = 30;
const { headicon } = ResConfig.engineUIRes.atlas;

/** The efficiency that a card gives, in percent. */
function efficiencyOf(itemId: number): string {
  // The second entry of `state_id` names the state, whose `num` counts hundredths of a percent on
  // top of the normal 100. A `num` of 5000 gives 100 + 50, shown as "150%"; an item without a
  // state gives "100%".
  const [, state = 0] = m.st.GetItemData(itemId)?.state_id ?? [];
  return `${100 + Number(m.st.getStateFight(state)?.num ?? 0) / 100}%`;
}

const cellOf = (offer: Offer) => {
  const item = m.st.GetItemData(offer.itemId);
  return {
    offer,
    frame: rareFrameSrc[item?.rare ?? 1] ?? '',
    icon: item?.src ?? '',
    name: item?.name ?? '',
    item_num: String(offer.held),
    up_num: efficiencyOf(offer.itemId),
    hbox: priceLook(offer),
  };
};
type Cell = ReturnType<typeof cellOf>;

/** Offers cards that increase idle experience. */
export class ExpPoolExpCardView extends UIPanel<ExpPoolUpgradeViewUI> {
  static readonly _name = 'ExpPoolExpCardView';
  static readonly ress = [...ExpPoolUpgradeViewUI.ress, headicon];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private readonly wait = new BagWait(() => this.isShow());

  override afterInit(): void {
    this.ui = new ExpPoolUpgradeViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    this.ui.title.text = m.st.getUIViewItem(VIEW)?.name ?? '';
    cellsOf(this.ui.list, {
      draw: (cell, card: Cell) => this.drawCard(cell, card),
      buttons: {
        // The choice follows the count held when the cell was drawn, the same value that decides
        // the button's label.
        btn_use: ({ offer }) => (offer.held > 0 ? this.use(offer) : this.buy(offer)),
        icon: ({ offer }) => m.bag_m.setCurBagPopData(null, offer.itemId, BagPopType.datailsPop),
      },
    });
  }

  override afterShow(): void {
    this.drawList();
    this.whileShown(m.bag_m.item_num_change, this.drawList);
  }

  private drawList(): void {
    // With nobody left to level up, the list is emptied even if the bag still holds cards.
    const isNeedless = isTeamGrownUp();
    this.ui.none_tips.visible = isNeedless;
    const rows = isNeedless ? [] : (m.st.generalCfgItem(CARDS)?.value2 ?? []);
    // Only the first number of each row is used, and entries that are not arrays are dropped. The
    // filter below then keeps an offer that can be bought or is already in the bag.
    const offers = rows.flatMap((row) => (Array.isArray(row) ? offerOf(Number(row[0])) : []));
    showRecords(
      this.ui.list,
      ['frame', 'icon', 'name', 'item_num', 'up_num', 'hbox'],
      offers.filter(({ goodsId, held }) => goodsId || held > 0).map(cellOf),
    );
  }

  private drawCard(cell: CardBox, { offer }: Cell): void {
    const isHeld = offer.held > 0;
    cell.hbox.visible = !isHeld;
    cell.btn_use.skin = `uiRes/common2/ty_btn_${isHeld ? 'blue' : 'yellow'}_small.png`;
    cell.btn_use.label = isHeld ? '使  用' : '购  买';
  }

  /**
   * The count is taken and the wait registered before the request goes out, so that the reply is
   * compared with the state before it. With 1 card held, a drop to 0 reports success, while a rise
   * to 2 reports nothing.
   */
  private use({ itemId }: Offer): void {
    const card = m.bag_m.getBagItemByItemId(itemId);
    if (!card) return;
    const held = m.bag_m.getBagNumByItemId(itemId);
    this.wait.until(itemId, () => {
      // The second tap of a double tap would buy the next card.
      if (m.bag_m.getBagNumByItemId(itemId) === 0) catchSecondTap();
      // Compare the counts: a refused card is still in the bag, and another may have been bought since.
      if (m.bag_m.getBagNumByItemId(itemId) < held) showDone('使用成功');
    });
    m.bag_m.useBagItem(0, card);
  }

  private async buy(offer: Offer): Promise<void> {
    // The bare name is the imported function, not this method. A purchase that fails leaves the
    // button and the list untouched.
    if (!(await buy(offer))) return;
    // The second tap of a double tap would use the card up.
    catchSecondTap();
    // Turns the button from buying to using as soon as the purchase is done.
    this.drawList();
  }
}
