/*
 * Shows a time-limited pet with the price of renewing it, and sends the renewal when the cost
 * button is tapped. The opener passes a Renewal through `onUpdateUI`, which keeps it for the tap
 * handlers and fills the panel from the item and shop tables. Whether the pet has expired comes
 * later, from the server. After a successful renewal, the equipment and bag pages are refreshed if
 * they are showing.
 */
import { set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { TopCoinSkin } from '#src/config/currency';
import type { Pair } from '#src/config/rows/Row';
import type { Id } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EquipGuardTipUI } from '#src/ui/scenes/equip/EquipGuardTipUI';
import { ON_AMBER } from '#src/ui/text/textColors';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BAG_PAGE } from './bagTypes';
import { frameOf } from './goodsLook';

declare global {
  interface Views {
    EquipGuardTipUIView: EquipGuardTip;
  }
}

const EQUIP_PAGE = 'EquipUIView';
const CAPTION = '续费';

/**
 * The pair holds the currency first and then the amount, so [c, 50] gives the caption, the icon of
 * currency c and 50.
 */
const costText = ([currency, amount]: Pair): string =>
  `${CAPTION}　<img src='${TopCoinSkin[currency]}' width='30' height='30'> ${amount}`;

interface Renewal {
  readonly uid: Id;
  readonly itemID: number;
  /** 0 for an item in the bag. */
  readonly heroUid: Id;
  readonly part: number;
}

/** Renews a time-limited pet. */
export class EquipGuardTip extends UIPanel<EquipGuardTipUI> {
  static readonly _name = 'EquipGuardTipUIView';
  static readonly ress = EquipGuardTipUI.ress;
  override layerType = LayerType.TipsUILayer;

  /**
   * Undefined until the first update. The handlers are bound once and read it at the time of the
   * tap, so they act on the latest pet.
   */
  private renewal: Renewal | undefined;

  override afterInit(): void {
    this.ui = new EquipGuardTipUI();
    const { btn_cost, btn_htmls, lab_shop, popView } = this.ui;
    popUpOf(popView, () => this.onHide());
    set(btn_htmls.style, { align: 'center', fontSize: 26, color: ON_AMBER, bold: true });
    EngineUtil.bindClickEvent(btn_cost, this.renew, this);
    EngineUtil.bindClickEvent(lab_shop, () => m.shop.showPropShopView(this.renewal?.itemID));
  }

  override async onUpdateUI(renewal: Renewal): Promise<void> {
    this.renewal = renewal;
    const { uid, itemID } = renewal;
    const { img_icon, box_equip, g_name, lab_bg, btn_htmls } = this.ui;
    const item = m.st.GetItemData(itemID);
    img_icon.skin = item?.src ?? '';
    g_name.text = item?.name ?? '';
    childrenOf(box_equip).frame.skin = frameOf(item?.rare);
    // `||` makes a `delay` of 0 fall back to the item's own id, as a missing one does.
    const shopRow = m.equip_m.findCionCostByItemId(item?.delay || itemID);
    // Without a shop row or a discount entry there is no price, and the button shows the caption
    // alone.
    const price = m.st.getMakertGenensData(shopRow ?? 0)?.discount?.[0];
    btn_htmls.innerHTML = price ? costText(price) : CAPTION;
    const state = await m.equip_m.model.getEquipsPetProto(uid);
    // The object itself is compared, so an answer for an earlier update is dropped, even if both
    // were for the same pet.
    if (state && this.renewal === renewal) lab_bg.visible = state.time === 0;
  }

  private renew(): void {
    if (!this.renewal) return;
    const { uid, itemID, heroUid, part } = this.renewal;
    m.equip_m.renewPetGoods(uid, itemID, heroUid, part, (isRenewed) => {
      // Runs before the result is tested, so the panel closes on failure too.
      this.onHide();
      // Who cannot pay may go on to the recharge page, which then takes the place of this one.
      if (!isRenewed) return;
      for (const page of [EQUIP_PAGE, BAG_PAGE] as const) if (m.uiMgr.isShowing(page)) m.uiMgr.updateUI(page);
    });
  }
}
