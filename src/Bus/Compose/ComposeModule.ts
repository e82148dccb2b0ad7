/*
 * Runs composing for three recipe types that share one window and one view. `Workbench` supplies
 * the tabs, the selection and the crafting order, and `RecipeModel` the recipes and their use
 * counts. The methods that open a screen lead through `openPage` to `showKind`, which selects a
 * recipe and shows the page. The crafting methods all end in `make`, which takes the recipe and
 * the pieces from that selection, so something must be selected first.
 */
import { hideBag } from '#src/Bus/Bag/ItemUse';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { ComposeType, composeViewIds } from './ComposeConst';
import { ComposeFinishedUIView } from './ComposeFinishedUIView';
import { ComposeSelectedUIView } from './ComposeSelectedUIView';
import { ComposeUIView } from './ComposeUIView';
import { RecipeModel } from './RecipeModel';
import { Workbench } from './Workbench';

declare global {
  interface Modules {
    compose_m: ComposeModule;
  }
}

const { EQUIP, WING, ITEM } = ComposeType;
const WINDOW = 'ComposeUIView';
const page = (tab: string) => ({ window: WINDOW, tab, view: ComposeUIView._name }) as const;

/** Composes equipment, mechas and items from several others. */
@Injectable(moduleInjector)
export class ComposeModule extends Workbench {
  static override readonly _name = 'compose_m';

  /**
   * `true` limits the pages to recipes in the server's list. Until the first reply that list is
   * empty, so no recipe is shown and no red dot appears.
   */
  protected readonly model = new RecipeModel(true);
  /**
   * The keys are also the list of types handled here: the base class reads them to open tabs and
   * to match unlock events.
   */
  protected readonly pages = {
    [EQUIP]: page('ComposeUIView'),
    [WING]: page('ComposeWingUIView'),
    [ITEM]: page('ComposeItemUIView'),
  };
  protected readonly buttonId = MainButton.compose;
  protected readonly choiceView = ComposeSelectedUIView._name;

  override afterStart(): void {
    for (const view of [ComposeUIView, ComposeSelectedUIView, ComposeFinishedUIView]) m.uiMgr.registUI(view);
  }

  /** All tabs show the same view, which stays when the player moves between them. */
  protected override tabOf(kind: number): TabBtn {
    // The explicit `undefined` has to come after the spread to replace a handler that the base tab
    // may bring.
    return { ...super.tabOf(kind), onUnSelect: undefined };
  }

  protected override async showKind(kind: number): Promise<void> {
    await super.showKind(kind);
    // Scrolling waits until the base method has set the category index and shown the view. If the
    // type has no recipes, the view was hidden instead.
    m.uiMgr.shownUI(ComposeUIView)?.showSelected();
  }

  // ── Red dots ──

  readonly hasItemCompose = (): boolean => this.hasRedDot();
  readonly hasEquipItemCompose = (): boolean => this.hasRedDot(EQUIP);
  readonly hasWingItemCompose = (): boolean => this.hasRedDot(WING);
  readonly hasItemItemCompose = (): boolean => this.hasRedDot(ITEM);

  // ── Screens ──

  /** Opens a recipe by its category index and its index within the category. */
  readonly showComposeUIView = (category = 0, entry = 0, kind?: ComposeType) => this.openPage(category, entry, kind);

  /** Opens the recipe that an item's `compose_ui` refers to, in whichever window has it. */
  readonly showComposeUIViewByBagBtn = async ({ compose_ui }: Tables['cfg_item']): Promise<void> => {
    const { cfg_compound, cfg_compoundAll } = m.st.table;
    // If several recipes make the same item, the last row wins.
    const recipe = [...cfg_compound.rows.values()].filter(({ item_id }) => item_id === compose_ui).at(-1);
    const category = [...cfg_compoundAll.rows.values()].find(({ group_id }) => recipe && group_id?.includes(recipe.id));
    if (!recipe || !category) return;
    const kind = category.open_id;
    // A type without a view id is looked up as 0.
    if (!m.YMain.get_is_open(composeViewIds[kind] ?? 0)) {
      D2TweenEffectUtil.showTipsDownToUp(m.st.getLanguage(LanguageId.COM_NOT_FUNCTION), 30, true);
      return;
    }
    // The reply to this request replaces the list that `isShown` reads below.
    if (!(await askToOpen(recipe, this.model.reqSmallCalD()))) return;
    // Only types in `pages` are checked against this model. A weapon recipe (380604) is not among
    // them, so it skips the check and goes to `composeForge_m`.
    if (kind in this.pages && !this.model.isShown(recipe)) {
      showRefusal(`你已经用不上更多${m.st.GetItemName(recipe.item_id)}了`);
      return;
    }
    hideBag();
    if (kind in this.pages) await this.openRecipe(recipe.id, kind);
    else await m.composeForge_m.showRecipe(recipe.id, kind);
  };

  // ── Crafting ──

  /** Composes from the chosen pieces. */
  readonly compose = (): Promise<boolean> => this.make(1);
  /**
   * Field initializers run in order, so this has to stay below `compose`.
   */
  readonly wingCompose = this.compose;
  readonly itemCompose = (count = 1): Promise<boolean> => this.make(count);
}
