/*
 * Offers the bag's parts for the slot in the module's selection, best first, and marks those that
 * would improve on the worn one. Picking a part opens its tip, from which it can be equipped. If
 * the bag is empty, links to other views take the place of the list.
 */
import { sortBy } from 'es-toolkit';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { rankOf } from '#src/config/boosterArmor';
import type { Pt_ArmorEquip } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { BoosterPartSelectTipUI } from '#src/ui/scenes/BoosterArmor/BoosterPartSelectTipUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { PartPages } from './PartPages';

declare global {
  interface Views {
    BoosterPartSelectTip: BoosterPartSelectTip;
  }
}

/** Row of `cfg_general`: the views where parts can be obtained. */
const WAYS = 107;

/**
 * Both conditions must hold: the module allows the swap, and the rank is strictly higher. A part
 * of the same rank as the selected one gets no dot.
 */
const isBetter = (part: Pt_ArmorEquip): boolean =>
  m.boosterArmor_m.hasCanReplaceByPartSelect(part) &&
  rankOf(part.config_id) > rankOf(m.boosterArmor_m.getCurSelectConfigId());

/** Lets the player choose a part from the bag for the selected slot. */
export class BoosterPartSelectTip extends UIPanel<BoosterPartSelectTipUI> {
  static readonly _name = 'BoosterPartSelectTip';
  static readonly ress = BoosterPartSelectTipUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private pages: PartPages;

  override afterInit(): void {
    this.ui = new BoosterPartSelectTipUI();
    popUpOf(this.ui.popView, () => this.onHide());
    this.pages = new PartPages(this.ui, {
      hasDot: isBetter,
      onChosen: () => {
        // showPartTip pauses at its first await, so this tip is told to hide before the buttons
        // are chosen. That order matters, because partActions returns none while this tip is
        // showing.
        void m.boosterArmor_m.showPartTip(true);
        this.onHide();
      },
    });
    cellsOf(this.ui.html_box, {
      draw: ({ link }, { name }: Tables['cfg_uiview']) => {
        link.label = `前往${name}`;
      },
      buttons: {
        link: ({ id }) =>
          m.main_m.openViewById(id, () => {
            // Runs as the callback of openViewById, closing this tip and then the tab page behind
            // it.
            this.onHide();
            m.common_tab.hideETabView();
          }),
      },
    });
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override onUpdateUI(): void {
    const { box_gain, list_panel, page_radio, html_box } = this.ui;
    const parts = m.boosterArmor_m.getBagParts();
    // Tests the whole bag. The list and its page buttons are the exact opposite of the gain box,
    // so the two are not shown together.
    box_gain.visible = parts.length === 0;
    list_panel.visible = !box_gain.visible;
    page_radio.visible = !box_gain.visible;
    // Takes the first entry of the row's value2, which has to be a list of view ids. Anything else
    // gives no links, and ids without a view row are skipped.
    const [ways] = m.st.generalCfgItem(WAYS)?.value2 ?? [];
    html_box.array = Array.isArray(ways) ? ways.flatMap((id) => m.st.getUIViewItem(id) ?? []) : [];
    // Negating the rank puts high ranks first: 5 and 3 become -5 and -3. Within a rank, better
    // parts get 0 and come before the others with 1, and the config id settles the rest.
    this.pages.fill(
      sortBy(parts, [({ config_id }) => -rankOf(config_id), (part) => Number(!isBetter(part)), 'config_id']),
    );
  }
}
