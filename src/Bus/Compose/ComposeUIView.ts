/*
 * Draws the page of the selected recipe type: a list of categories, and a window for the recipe
 * that the player opens. The selection and the chosen pieces live in `compose_m`, which triggers
 * `onUpdateUI` after a change, so the page reads them anew whenever it draws. A click in the list
 * runs `openRecipe`, which selects the recipe before drawing it, and `closeRecipe` undoes this and
 * drops the chosen pieces. The page itself keeps just the batch count and the id of the previewed
 * item.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { ComposeViewUI } from '#src/ui/scenes/Compose/ComposeViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { BatchCount } from './BatchCount';
import { CategoryList } from './CategoryList';
import { ComposeType } from './ComposeConst';
import { materialsIn } from './materialCells';
import { Preview } from './Preview';
import { drawPrice, drawRecipe } from './recipeLook';

declare global {
  interface Views {
    ComposeUIView: ComposeUIView;
  }
}

const { common2 } = ResConfig.engineUIRes.atlas;
const { EQUIP, WING, ITEM } = ComposeType;

/** Title and hint of a recipe's window. */
const words: Readonly<Record<number, readonly [title: number, hint: number]>> = {
  [EQUIP]: [LanguageId.COMPOSE_EQUIP_RULE, LanguageId.COMPOSE_EQUIP_OUT_RULE],
  [WING]: [LanguageId.COMPOSE_WING_RULE, LanguageId.COMPOSE_WING_OUT_RULE],
  [ITEM]: [LanguageId.COMPOSE_ITEM_RULE, LanguageId.COMPOSE_ITEM_OUT_RULE],
};
/** X position of the compose button, beside the piece selection button and alone. */
const composeX = { beside: 326, alone: 191 };

/** Lists the recipes of one type. Each opens in its own window, where the materials are chosen. */
export class ComposeUIView extends UIPanel<ComposeViewUI> {
  static readonly _name = 'ComposeUIView';
  static readonly ress = [...ComposeViewUI.ress, common2];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  declare private categories: CategoryList;
  declare private batch: BatchCount;
  declare private preview: Preview;
  /** Id of the item in the preview. */
  private previewed = 0;

  override afterInit(): void {
    this.ui = new ComposeViewUI();
    const { parentList, longPopWindow, iconBg, costList, composeBtn, autoSelectBtn, helpBox } = this.ui;
    this.categories = new CategoryList(parentList, (category, entry) => this.openRecipe(category, entry));
    this.batch = new BatchCount(
      this.ui,
      () => m.compose_m.selectedObject,
      () => this.drawCosts(),
    );
    this.preview = new Preview(this.ui);
    materialsIn(
      costList,
      () => m.compose_m,
      () => this.times,
    );
    popUpOf(longPopWindow, () => this.closeRecipe());
    EngineUtil.bindClickEvent(iconBg, () => {
      const recipe = m.compose_m.selectedObject;
      if (recipe) void GameUtil.openItemsTip(recipe.item_id);
    });
    EngineUtil.bindClickEvent(composeBtn, () => void this.compose());
    EngineUtil.bindClickEvent(autoSelectBtn, () => m.compose_m.autoSelect());
    EngineUtil.bindClickEvent(helpBox, () => this.showRules());
    this.batch.set(1);
  }

  /**
   * Runs on each redraw that the bench requests, for example after a piece was chosen or the bag
   * changed. There is no entry when the selected recipe is no longer listed (both indexes are −1),
   * and its window then closes. `closeRecipe` requests no redraw itself, so this does not loop.
   */
  override onUpdateUI(): void {
    const { categories, entry } = m.compose_m;
    this.categories.show(categories, entry);
    if (!entry) this.closeRecipe();
    else if (this.ui.equipView.visible) this.drawRecipe();
  }

  /**
   * `openRecipe` moves the recipe's window to another layer, so hiding the page has to close it
   * separately.
   */
  override afterHide(): void {
    this.closeRecipe();
  }

  /** Scrolls to the category of the selected recipe. */
  showSelected(): void {
    this.ui.parentPanel.scrollTo(0, this.categories.reveal(m.compose_m.curBigSelectIndex));
  }

  /**
   * Batch crafting is set for a whole category, not for a single recipe.
   */
  private get isBatch(): boolean {
    return m.compose_m.category?.composeAllCfg.batch === 1;
  }
  /**
   * Outside batch categories the counter is ignored, so a leftover value cannot multiply the
   * price.
   */
  private get times(): number {
    return this.isBatch ? this.batch.value : 1;
  }

  // ── The window of a recipe ──

  private openRecipe(category: number, entry: number): void {
    // Clears the pieces of the previous selection before the indexes change. The redraw it
    // requests skips the recipe while the window is still hidden, hence the `drawRecipe` call at
    // the end.
    m.compose_m.setSelectItem(category, entry);
    const { equipView, longPopWindow, helpDesc, helpBtn } = this.ui;
    const { curType } = m.compose_m;
    // Each type in `pages` of `compose_m` needs an entry in `words`, or this destructuring throws.
    const [title, hint] = words[curType]!;
    popUpOf(longPopWindow, () => this.closeRecipe()).updateTitle(m.st.getLanguage(title));
    helpDesc.text = m.st.getLanguage(hint);
    helpBtn.visible = curType === EQUIP;
    equipView.visible = true;
    // Move it to the top layer, or the window's frame would cover it.
    m.gLayerMgr.addNodeToLayer(equipView, LayerType.TopUILayer);
    this.drawRecipe();
  }

  /**
   * Can be called repeatedly: the close button, a vanished recipe and the hiding of the page all
   * lead here, and the check below ends the repeated calls early.
   */
  private closeRecipe(): void {
    const { equipView } = this.ui;
    if (!equipView.visible) return;
    equipView.visible = false;
    equipView.removeSelf();
    this.preview.hide();
    // The preview was just hidden. Without this reset, reopening the same recipe would skip `show`
    // and leave it hidden.
    this.previewed = 0;
    this.batch.set(1);
    m.compose_m.clearItemData();
  }

  private drawRecipe(): void {
    const recipe = m.compose_m.selectedObject;
    if (!recipe) return;
    const { contentNormal, contentSpecial, resultName, costList, numBatchBox, autoSelectBtn, composeBtn } = this.ui;
    const hasPreview = recipe.show_appearance === 1;
    // Recipes that consume equipment need a piece selection button, and the compose button moves
    // aside for it.
    const takesPieces = Boolean(recipe.equipments?.length);
    contentNormal.visible = !hasPreview;
    contentSpecial.visible = hasPreview;
    // Redraws are frequent, so the preview is built again only when the item changes. Choosing a
    // piece for the same recipe leaves the model alone.
    if (hasPreview && this.previewed !== recipe.item_id) {
      this.previewed = recipe.item_id;
      this.preview.show(recipe.item_id, m.compose_m.curType);
    }
    drawRecipe(this.ui, resultName, recipe);
    costList.array = m.compose_m.selectedConditions;
    this.drawCosts();
    numBatchBox.visible = this.isBatch;
    autoSelectBtn.visible = takesPieces;
    composeBtn.x = takesPieces ? composeX.beside : composeX.alone;
  }

  /** The materials and the price depend on how many are made. */
  private drawCosts(): void {
    // Also called when the batch count changes. With a count of 5 in a batch category, the price
    // is drawn for 5, and the refreshed material cells read the same number through `times`.
    const recipe = m.compose_m.selectedObject;
    if (recipe) drawPrice(this.ui, recipe, this.times);
    this.ui.costList.refresh();
  }

  private async compose(): Promise<void> {
    // Prepared before the request is sent. The returned function runs only on success, so a
    // refused order leaves the count as the player set it.
    const reset = this.batch.resetLater();
    if (await (this.isBatch ? m.compose_m.itemCompose(this.batch.value) : m.compose_m.compose())) reset();
  }

  private showRules(): void {
    // The rules text exists for equipment only, in line with the visibility of the help button.
    if (m.compose_m.curType !== EQUIP) return;
    const texts = [LanguageId.COMPOSE_EQUIP_RULE, LanguageId.COMPOSE_EQUIP_RULE_DES_1];
    showRules(...texts);
  }
}
