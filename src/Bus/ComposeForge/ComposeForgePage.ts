/*
 * Draws a tab of forge recipes from the state held in `composeForge_m` and turns taps into calls
 * on that module. A subclass creates its layout and then calls `bind`, which connects the lists,
 * buttons and arrows. Taps on a category or recipe change the selection in the module, and
 * `onUpdateUI` copies the module's current categories, recipes and materials into the lists. The
 * page stores no selection itself, so the highlights come from comparing each cell's data with the
 * module's selected objects.
 */
import { findLastIndex, NodeEvent, type View } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { materialsIn } from '#src/Bus/Compose/materialCells';
import type { CategoryEntry, RecipeEntry } from '#src/Bus/Compose/RecipeModel';
import { drawRecipe } from '#src/Bus/Compose/recipeLook';
import { forgePictures } from '#src/Bus/Forge/ForgeConst';
import { LanguageId } from '#src/config/LanguageId';
import { rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import type { ComposeForgeEquipViewUI } from '#src/ui/scenes/ComposeForge/ComposeForgeEquipViewUI';
import { skinWithCaption } from '#src/ui/text/skinWithCaption';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

type CategoryCell = CellOf<ComposeForgeEquipViewUI['parentList']>;
type RecipeCell = CellOf<ComposeForgeEquipViewUI['childBoxList']>;

const { common1, common2, headicon } = ResConfig.engineUIRes.atlas;
export const forgePageFiles = [...forgePictures, common1, common2, headicon];

const [CAN_GO, AT_END] = ['uiRes/common2/ty_btn_arrow_01.png', 'uiRes/common2/ty_btn_arrow_02.png'];
const [CHOSEN, OTHER] = ['uiRes/common2/ty_btn_paging.png', 'uiRes/common2/ty_btn_paging2.png'];
/** Number of recipes that an arrow scrolls by. */
const STEP = 5;
/** Position of the effect, relative to the result's name label. */
const EFFECT = { x: 210, y: -144 };

/**
 * Accepts any view that has the same controls as the weapon layout, so that the jewellery layout
 * can share this class without inheriting from the weapon one.
 */
type ForgePageUI = View & Omit<ComposeForgeEquipViewUI, keyof View>;

/** Shows the weapon or jewellery recipes and the materials of the selected one. */
export abstract class ComposeForgePage<UI extends ForgePageUI> extends UIPanel<UI> {
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  protected bind(rules: number): void {
    const { parentList, childBoxList, costList, iconBg, syntheticBtn, autoSelectBtn, helpBtn } = this.ui;
    cellsOf(parentList, {
      draw: (cell, category: CategoryEntry) => drawCategory(cell, category),
      tap: (category, index) => this.chooseCategory(category, index),
    });
    cellsOf(childBoxList, {
      draw: (cell, entry: RecipeEntry) => drawEntry(cell, entry),
      tap: (_, index) => m.composeForge_m.setSelectItem(m.composeForge_m.curBigSelectIndex, index),
    });
    materialsIn(costList, () => m.composeForge_m);
    EngineUtil.bindClickEvent(iconBg, () => {
      // Looked up at the time of the tap, since the handler is bound once but the selection keeps
      // changing.
      const recipe = m.composeForge_m.selectedObject;
      if (recipe) void GameUtil.openItemsTip(recipe.item_id);
    });
    EngineUtil.bindClickEvent(syntheticBtn, () => void m.composeForge_m.wingComposeForge());
    EngineUtil.bindClickEvent(autoSelectBtn, () => m.composeForge_m.autoSelect());
    EngineUtil.bindClickEvent(helpBtn, () => showRules(LanguageId.FORGE_RULE, rules));
    this.bindArrows();
  }

  /**
   * Fills both lists even without a selected recipe, so the player can still pick one. Only the
   * detail area is hidden then, and the early return keeps the code below from reading a missing
   * entry.
   */
  override onUpdateUI(): void {
    const { categories, category, entry } = m.composeForge_m;
    const { parentList, childBoxList, costList, selectNameLabel, equipView } = this.ui;
    parentList.array = categories;
    childBoxList.array = category?.composeSmallItems ?? [];
    this.drawArrows();
    equipView.visible = Boolean(entry);
    if (!entry) return;
    drawRecipe(this.ui, selectNameLabel, entry.composeCfg);
    costList.array = entry.costItems;
    const { syntheticBtn, autoSelectBtn, maxLabel } = this.ui;
    // The two buttons and the label exclude each other: `composeSuccess` shows the buttons, and
    // without it only `maxLabel` remains.
    syntheticBtn.visible = entry.composeSuccess;
    autoSelectBtn.visible = entry.composeSuccess;
    maxLabel.visible = !entry.composeSuccess;
  }

  override afterHide(): void {
    // Drops the module's selection state along with the page, and the effect is hidden so that it
    // does not outlast the visit.
    m.composeForge_m.clearItemData();
    m.ueMgr.hide(UEConst.UE_COMPOSE_ITEM, this.ui.selectNameLabel);
  }

  /** Plays the success effect. */
  playComposeEff(): void {
    const { selectNameLabel } = this.ui;
    // Hiding first lets the effect start afresh when two forgings follow each other quickly.
    m.ueMgr.hide(UEConst.UE_COMPOSE_ITEM, selectNameLabel);
    m.ueMgr.show(UEConst.UE_COMPOSE_ITEM, selectNameLabel, EFFECT);
  }

  /** Selects a category, starting at its last recipe that can be made. */
  private chooseCategory({ composeSmallItems }: CategoryEntry, index: number): void {
    // The recipe already selected is skipped, so tapping its category again moves to another one.
    // With possible recipes at 1 and 3, the first tap selects 3 and the next one selects 1. If
    // nothing matches, the search gives -1, which is raised to 0 below.
    const possible = findLastIndex(
      composeSmallItems,
      (entry) => entry.isItemCompose && entry !== m.composeForge_m.entry,
    );
    m.composeForge_m.setSelectItem(index, Math.max(0, possible));
    this.ui.childBoxList.scrollTo(0);
  }

  // ── Arrows ──

  private bindArrows(): void {
    const { leftArrow, rightArrow, childBoxList } = this.ui;
    EngineUtil.bindClickEvent(leftArrow, () => this.scroll(-1));
    EngineUtil.bindClickEvent(rightArrow, () => this.scroll(1));
    // Dragging the list moves it without the arrows, so they are redrawn on the bar's own change
    // event too.
    childBoxList.scrollBar?.on(NodeEvent.CHANGE, this, this.drawArrows);
  }

  private scroll(way: 1 | -1): void {
    const { scrollBar, cellWidth } = this.ui.childBoxList;
    // Keeps the target between 0 and the end of the bar. With cells 100 wide a step is 500: from
    // 300 a step left gives -200 and becomes 0, and from 800 with a maximum of 1000 a step right
    // stops at 1000.
    if (scrollBar) scrollBar.value = Math.max(0, Math.min(scrollBar.value + way * STEP * cellWidth, scrollBar.max));
  }

  private drawArrows(): void {
    const { leftArrow, rightArrow, childBoxList } = this.ui;
    // A list without a scroll bar counts as 0 of 0, which draws both arrows as being at their end.
    const { value = 0, max = 0 } = childBoxList.scrollBar ?? {};
    leftArrow.skin = value > 0 ? CAN_GO : AT_END;
    rightArrow.skin = value < max ? CAN_GO : AT_END;
  }
}

function drawCategory(cell: CategoryCell, category: CategoryEntry): void {
  // Compares object identity, so the module has to hand out the same category object here as in
  // the list.
  const isChosen = category === m.composeForge_m.category;
  skinWithCaption(cell.titleBg, cell.title, isChosen ? CHOSEN : OTHER, isChosen);
  cell.title.text = category.composeAllCfg.name;
  cell.smallRedDot.visible = category.isItemCompose;
}

function drawEntry(cell: RecipeCell, entry: RecipeEntry): void {
  const item = m.st.GetItemData(entry.composeCfg.item_id);
  // An item without data falls back to rarity 0 and an empty icon, which also replaces the picture
  // left in a reused cell.
  cell.itemQuality.skin = rareFrameSrc[item?.rare ?? 0] ?? '';
  cell.itemIcon.skin = item?.src ?? '';
  cell.itemRedDot.visible = entry.isItemCompose;
  cell.hasForgeImg.visible = !entry.composeSuccess;
  cell.selectFrame.visible = entry === m.composeForge_m.entry;
}
