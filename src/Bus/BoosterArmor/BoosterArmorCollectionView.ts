/*
 * Shows a popup with the parts that match two filters, one for the suit and one for the level.
 * Both filters share one menu, and a change in either runs onUpdateUI, which asks the module for
 * the matching parts and refills the list. Tapping a part opens its tip through the module.
 */
import { ChoiceMenu } from '#src/Bus/Common/ChoiceMenu';
import { drawBooster } from '#src/Bus/Common/drawBooster';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { BoosterArmorCollectionViewUI } from '#src/ui/scenes/BoosterArmor/BoosterArmorCollectionViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { PartRow } from './BoosterArmorConst';
import { PartFilter } from './PartFilter';
import { levelMenu, suitMenu } from './partFilters';

declare global {
  interface Views {
    BoosterArmorCollectionView: BoosterArmorCollectionView;
  }
}

/** Lists every part in the game, by suit and rank. */
export class BoosterArmorCollectionView extends UIPanel<BoosterArmorCollectionViewUI> {
  static readonly _name = 'BoosterArmorCollectionView';
  static readonly ress = BoosterArmorCollectionViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private menu: ChoiceMenu;
  declare private suit: PartFilter;
  declare private level: PartFilter;

  override afterInit(): void {
    this.ui = new BoosterArmorCollectionViewUI();
    const { ui } = this;
    popUpOf(ui.main_box, () => this.onHide());
    // Created before the filters, since both receive it.
    this.menu = new ChoiceMenu(ui.sort_box, ui.sort_list);
    this.suit = new PartFilter(ui.btn_sort_star, this.menu, suitMenu(), () => this.onUpdateUI());
    this.level = new PartFilter(ui.btn_sort_level, this.menu, levelMenu(), () => this.onUpdateUI());
    cellsOf(ui.partList, {
      draw: (cell, part: PartRow) => drawBooster(cell, part),
      tap: ({ id }) => {
        // Comes first because showPartTip takes no argument and depends on the selection made
        // here.
        m.boosterArmor_m.setCurSelectConfigId(id);
        void m.boosterArmor_m.showPartTip();
      },
    });
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override afterHide(): void {
    // Otherwise a menu left open would still be open at the next showing.
    this.menu.close();
  }

  override onUpdateUI(): void {
    const parts = m.boosterArmor_m.part_repository(this.suit.index, this.level.index);
    this.ui.partList.array = parts;
    // Back to the top, since the new result may be shorter than the position scrolled to before.
    this.ui.partList.scrollTo(0);
    this.ui.txt_none.visible = parts.length === 0;
  }
}
