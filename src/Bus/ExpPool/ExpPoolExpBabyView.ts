/*
 * Lists the heroes at the front of the line-up that wear no pet, each with a button that equips
 * the pet on offer or buys it first. A tap tries the bag, and if the pet is missing it registers a
 * `BagWait` and sends the purchase; the bag's change signal then equips the pet. The list is
 * redrawn when the bag or the heroes change and after a successful equip, which also updates the
 * experience pool page behind it.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import { EquipPart } from '#src/config/itemKinds';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf, showRecords } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { ExpPoolBabyViewUI } from '#src/ui/scenes/exppool/ExpPoolBabyViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { BagWait } from './BagWait';
import { buy, type Offer, offerOf, priceLook } from './shopOffer';

const VIEW: ViewId = 390604;
/** Row of `cfg_general`: the pet on offer. */
const PET = 29;
/**
 * Compared with the hero's `index`, so places 0 to 4 are listed.
 */
const SHOWN_HEROES = 5;
const { common2, headicon } = ResConfig.engineUIRes.atlas;

/**
 * The keys apart from `hero` and `offer` are names of children in the cell. Those two are carried
 * along for the draw function and the button.
 */
const cellOf = (hero: RoleRecord, offer: Offer) => ({
  hero,
  offer,
  icon: m.st.GetHeroHeadRes(hero.role_id) ?? '',
  rank_bg: m.st.getRankRes(m.military.cache.rank || hero.rank) ?? '',
  lv: String(hero.grade),
  item_name: `使用${m.st.GetItemName(offer.itemId)}`,
  up_num: '经验效率增加50%',
  btn_use: offer.held > 0 ? '穿  戴' : '购买并穿戴',
  hbox: { ...priceLook(offer), price: String(offer.price?.[1] ?? '') },
});
type Cell = ReturnType<typeof cellOf>;

/** Offers heroes without a pet the one that increases idle experience. */
export class ExpPoolExpBabyView extends UIPanel<ExpPoolBabyViewUI> {
  static readonly _name = 'ExpPoolExpBabyView';
  static readonly ress = [...ExpPoolBabyViewUI.ress, common2, headicon];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * One wait serves the whole list, so a tap on a second hero before the pet arrives redirects it
   * to that hero.
   */
  private readonly wait = new BagWait(() => this.isShow());

  override afterInit(): void {
    this.ui = new ExpPoolBabyViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    this.ui.title.text = m.st.getUIViewItem(VIEW)?.name ?? '';
    cellsOf(this.ui.list, {
      draw: ({ hbox, up_num }, { offer }: Cell) => {
        hbox.visible = offer.held === 0;
        up_num.style.color = '#A1AFCC';
      },
      buttons: { btn_use: ({ hero, offer }) => this.give(hero, offer) },
    });
  }

  override afterShow(): void {
    this.drawList();
    this.whileShown(m.bag_m.item_num_change, this.drawList);
    this.whileShown(m.role_m.roleDataChange, this.drawList);
  }

  private drawList(): void {
    const offer = offerOf(m.st.generalCfg(PET) ?? 0);
    // Heroes who already have a pet drop out, so the list shrinks with each one equipped, and the
    // hint for an empty list appears after the last.
    const heroes = m.role_m
      .getLineUp()
      .filter(({ h_id, index }) => index < SHOWN_HEROES && !m.equip_m.isWearByPart(h_id, EquipPart.Pet));
    showRecords(
      this.ui.list,
      ['icon', 'rank_bg', 'lv', 'item_name', 'up_num', 'btn_use', 'hbox'],
      heroes.map((hero) => cellOf(hero, offer)),
    );
    this.ui.none_tips.visible = heroes.length === 0;
  }

  /**
   * The wait is registered before the purchase is sent, because the bag may report the pet before
   * `buy` resolves. A pet already in the bag is equipped at once and nothing is bought.
   */
  private async give(hero: RoleRecord, offer: Offer): Promise<void> {
    const { itemId } = offer;
    if (this.wear(hero, itemId)) return;
    this.wait.until(itemId, () => this.wear(hero, itemId));
    // Otherwise a pet obtained elsewhere would be equipped on this hero.
    if (!(await buy(offer))) this.wait.stop();
  }

  /** Equips the pet from the bag. Returns false if there is none. */
  private wear({ h_id }: RoleRecord, itemId: number): boolean {
    const pet = m.bag_m.getBagItemByItemId(itemId);
    if (!pet) return false;
    void this.redrawAfter(m.equip_m.wear(pet.id, h_id));
    return true;
  }

  /**
   * A refused request leaves the list as it is. After a success the pool page is told too, because
   * it hides its pet entry once the whole line-up has one.
   */
  private async redrawAfter(wearing: Promise<boolean>): Promise<void> {
    if (!(await wearing)) return;
    this.drawList();
    m.uiMgr.updateUI('ExpPoolUIView');
  }
}
