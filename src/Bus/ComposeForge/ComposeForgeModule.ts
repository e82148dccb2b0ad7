import { ComposeType } from '#src/Bus/Compose/ComposeConst';
import { RecipeModel } from '#src/Bus/Compose/RecipeModel';
import { Workbench } from '#src/Bus/Compose/Workbench';
import { TAB_FORGE_NAME } from '#src/Bus/Forge/ForgeConst';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { ComposeForgeEquipUIView } from './ComposeForgeEquipUIView';
import { ComposeForgeFinishedUIView } from './ComposeForgeFinishedUIView';
import { ComposeForgeJeweleryUIView } from './ComposeForgeJeweleryUIView';
import { ComposeForgeSelectedUIView } from './ComposeForgeSelectedUIView';

declare global {
  interface Modules {
    composeForge_m: ComposeForgeModule;
  }
}

const { WEAPON, JEWELERY } = ComposeType;
type Kind = ComposeType.WEAPON | ComposeType.JEWELERY;
const views = { [WEAPON]: ComposeForgeEquipUIView, [JEWELERY]: ComposeForgeJeweleryUIView };
const page = ({ _name: view }: (typeof views)[Kind]) => ({ window: TAB_FORGE_NAME, tab: view, view }) as const;

/** Forges weapons and jewellery from lesser ones. Its pages are tabs of the forge window. */
@Injectable(moduleInjector)
export class ComposeForgeModule extends Workbench {
  static override readonly _name = 'composeForge_m';

  protected readonly model = new RecipeModel(false);
  protected readonly pages = { [WEAPON]: page(views[WEAPON]), [JEWELERY]: page(views[JEWELERY]) };
  protected readonly buttonId = MainButton.forge;
  protected readonly choiceView = ComposeForgeSelectedUIView._name;

  override afterStart(): void {
    const popUps = [ComposeForgeSelectedUIView, ComposeForgeFinishedUIView];
    for (const view of [...Object.values(views), ...popUps]) m.uiMgr.registUI(view);
  }

  readonly hasItemComposeForge = (): boolean => this.hasRedDot();
  readonly hasWeaponItemComposeForge = (): boolean => this.hasRedDot(WEAPON);
  readonly hasJeweleryItemComposeForge = (): boolean => this.hasRedDot(JEWELERY);

  /** Opens a recipe by its category index and its index within the category. */
  readonly showComposeForgeEquipUIView = (category = 0, entry = 0, kind?: ComposeType) =>
    this.openPage(category, entry, kind);
  readonly showRecipe = (recipeId: number, kind: ComposeType) => this.openRecipe(recipeId, kind);

  /**
   * Forges and shows the result, then moves on to the next recipe if that can be made too. A player who has chosen another
   * recipe or new pieces meanwhile keeps them.
   */
  readonly wingComposeForge = async (): Promise<void> => {
    const made = this.selectedObject;
    if (!(await this.make())) return;
    void m.uiMgr.showUI(ComposeForgeFinishedUIView);
    if (this.selectedObject !== made) return;
    m.uiMgr.getUI(this.pages[this.curType as Kind].view)?.playComposeEff();
    if (this.selectedConditions.some(({ selected_data }) => selected_data)) return;
    const next = this.curSmallSelectIndex + 1;
    if (this.category?.composeSmallItems[next]?.isItemCompose) this.setSelectItem(this.curBigSelectIndex, next);
  };
}
