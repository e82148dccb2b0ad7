/*
 * Lists the bag's parts in pages, narrowed by a suit menu, with buttons to compose or insert
 * everything at once. Each update reads the bag again, filters it by the chosen suit, sorts it and
 * fills the pages. Choosing a part opens its tip, whose buttons depend on this screen still
 * showing.
 */
import { sortBy } from 'es-toolkit';
import { Ease, Tween } from '#engine';
import { ChoiceMenu } from '#src/Bus/Common/ChoiceMenu';
import { rankOf } from '#src/config/boosterArmor';
import { AudioEffectType } from '#src/framework/audio/AudioType';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BoosterBagViewUI } from '#src/ui/scenes/BoosterArmor/BoosterBagViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { PartFilter } from './PartFilter';
import { PartPages } from './PartPages';
import { suitMenu } from './partFilters';

declare global {
  interface Views {
    BoosterBagView: BoosterBagView;
  }
}

/** The grid's slide-in animation. */
const RISE = { distance: 176, ms: 500 };

/** The parts that no hero wears. */
export class BoosterBagView extends UIPanel<BoosterBagViewUI> {
  static readonly _name = 'BoosterBagView';
  static readonly ress = BoosterBagViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  declare private pages: PartPages;
  declare private menu: ChoiceMenu;
  declare private suit: PartFilter;

  override afterInit(): void {
    this.ui = new BoosterBagViewUI();
    const armor = m.boosterArmor_m;
    const { ui } = this;
    this.pages = new PartPages(ui, {
      onChosen: () => void armor.showPartTip(),
      arrows: [ui.l_arrow, ui.r_arrow],
    });
    // The menu must exist before the filter, which takes it as an argument. A newly chosen suit
    // redraws the whole screen through onUpdateUI.
    this.menu = new ChoiceMenu(ui.sort_box, ui.sort_list);
    this.suit = new PartFilter(ui.btn_sort_star, this.menu, suitMenu(), () => this.onUpdateUI());
    EngineUtil.bindClickEvent(ui.btn_getWay, () => armor.showArmorGetWay());
    EngineUtil.bindClickEvent(ui.composeAllBtn, () => armor.reqOneKeyCompose());
    EngineUtil.bindClickEvent(ui.insertAllBtn, () => armor.reqOneKeyInsert());
  }

  override afterShow(): void {
    const { list_panel, goodsList } = this.ui;
    this.onUpdateUI();
    // Stops a slide still running from the last opening, which would otherwise move the panel
    // along with the new one. The panel then starts 176 below the grid's place and ends exactly on
    // it.
    Tween.clearAll(list_panel);
    list_panel.y = goodsList.y + RISE.distance;
    Tween.to(list_panel, { y: goodsList.y }, RISE.ms, Ease.backOut);
    SoundPlayer.ins().playEffect(AudioEffectType.CHECK_BAG);
  }

  override afterHide(): void {
    // Closes the suit menu, so that it is not still open when the screen is shown again.
    this.menu.close();
  }

  override onUpdateUI(): void {
    const armor = m.boosterArmor_m;
    const { cur_good_num, insertAllBtn, composeAllBtn } = this.ui;
    const parts = armor.getBagParts();
    // Counts the whole bag, not the filtered list, because the capacity applies to all parts
    // together.
    cur_good_num.text = `${parts.length}/${this.pages.capacity}`;
    // Sorts by rank from low to high, then by config id, so equal parts lie side by side. The
    // select tip puts high ranks first instead.
    this.pages.fill(
      sortBy(armor.part_bag(this.suit.index, parts), [({ config_id }) => rankOf(config_id), 'config_id']),
    );
    childrenOf(insertAllBtn).getRedDot.visible = armor.hasCanInsertBoosterArmor();
    childrenOf(composeAllBtn).getRedDot.visible = armor.hasCanOneKeyComposeBoosterArmorBag();
  }
}
