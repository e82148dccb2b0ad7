import { orderBy } from 'es-toolkit';
import { shortageTextId } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { refetchLater } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { isFine, showFailure } from '#src/framework/network/replies';
import { EquipMsg, type Id } from '#src/proto';
import { pageOf } from '#src/ui/tab/addPage';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import { showRefusal } from '#src/ui/tips/refusals';
import { composeViewIds } from './ComposeConst';
import { isWorn, itemIdOf, type Piece, type SynSelectObj, scoreOf } from './pieces';
import type { CategoryEntry, RecipeEntry, RecipeModel } from './RecipeModel';
import { canPay } from './recipeRules';

/** The page that shows the recipes of one type. */
export interface RecipePage {
  /** The tabbed window, and the page's key in it. */
  readonly window: string;
  readonly tab: string;
  readonly view: ViewName;
}

const GENERAL_CAPACITY = 1;

const refuseBy = (id: number): void => showRefusal(m.st.getLanguage(id));

/** Base manager for crafting by recipes. It holds the selection that the pages display. */
export abstract class Workbench extends Module {
  protected abstract readonly model: RecipeModel;
  protected abstract readonly pages: Readonly<Record<number, RecipePage>>;
  /** Id of the main screen button. */
  protected abstract readonly buttonId: number;
  /** The view that offers pieces for a slot. */
  protected abstract readonly choiceView: ViewName;

  curType = 0;
  curBigSelectIndex = 0;
  curSmallSelectIndex = 0;
  /** The slot that is being filled. */
  selectedIndex = 0;

  // Bag ids and item id of the last crafted result.
  synfinishItemBagId: readonly Id[] = [];
  synfinishItemId = 0;
  composed_num = 0;

  private readonly openKinds = new Set<number>();
  private follows = false;
  /** The initial selection for the page that is about to open. */
  private goal: { readonly kind: number; readonly big: number; readonly small: number } | undefined;

  // ── Start ──

  initModule(): void {
    onPush(EquipMsg.REQ_SMALLCALD, ({ compound_list }) => {
      if (this.model.setShowList(compound_list)) this.clearData();
      this.updateCostAndRefreshRedDot();
    });
    m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
    for (const kind of this.kinds) if (m.YMain.get_is_open(composeViewIds[kind]!)) this.open(kind);
  }

  onFuncOpen({ view_id }: { readonly view_id: ViewId }): void {
    const kind = this.kinds.find((one) => composeViewIds[one] === view_id);
    if (kind) this.open(kind);
  }

  private get kinds(): readonly number[] {
    return Object.keys(this.pages).map(Number);
  }

  private open(kind: number): void {
    if (this.openKinds.has(kind)) return;
    this.openKinds.add(kind);
    m.common_tab.registETabBtn(this.tabOf(kind));
    void this.follow();
  }

  protected tabOf(kind: number): TabBtn {
    const { view, window, tab } = this.pages[kind]!;
    return pageOf(view, composeViewIds[kind]!, {
      window,
      uiKey: tab,
      dot: () => this.hasRedDot(kind),
      onSelect: () => this.showKind(kind),
    });
  }

  private async follow(): Promise<void> {
    const kindCount = this.openKinds.size;
    // The login unlocks several types at once, and one reply serves them all.
    await Promise.resolve();
    if (kindCount !== this.openKinds.size || !(await this.model.reqSmallCalD())) return;
    if (!this.follows) {
      this.follows = true;
      refetchLater(this.follow, this);
      m.bag_m.item_num_change.add(this.updateCostAndRefreshRedDot, this);
      m.YMain.coinItemChange.add(this.updateCostAndRefreshRedDot, this);
      m.equip_m.equip_change.add(this.updateCostAndRefreshRedDot, this);
    }
    this.updateCostAndRefreshRedDot();
  }

  // ── Red dots ──

  updateCostAndRefreshRedDot(): void {
    const before = this.hasRedDot();
    this.model.updateAllComposeCost([...this.openKinds]);
    if (this.hasRedDot() !== before) m.main_m.updateBtnById(this.buttonId);
    m.common_tab.refreshETabViewBtns();
    this.redraw();
  }

  /** Returns whether something of this type, or of any type if omitted, can be made. */
  protected hasRedDot(kind?: number): boolean {
    return kind ? this.model.groupRedDot.has(kind) : this.model.groupRedDot.size > 0;
  }

  // ── The page ──

  /** Opens the window at a recipe of the given type, or at its first page if no type is given. */
  protected async openPage(big: number, small: number, kind?: number): Promise<void> {
    const page = this.pages[kind ?? this.kinds[0]!]!;
    this.goal = kind ? { kind, big, small } : undefined;
    await m.common_tab.showETabViewByType(page.window, kind ? page.tab : undefined);
    if (!m.common_tab.isShowETabViewByType(page.window)) this.goal = undefined;
    // The window was already on this page, so it did not select it again.
    if (this.goal) await this.showKind(this.goal.kind);
  }

  /** Called when a tab is selected. */
  protected async showKind(kind: number): Promise<void> {
    const { big, small } = this.goal?.kind === kind ? this.goal : { big: 0, small: 0 };
    this.goal = undefined;
    this.curType = kind;
    this.model.setcomposeIems(kind);
    this.setSelectItem(big, small);
    const { view } = this.pages[kind]!;
    if (this.categories.length === 0) {
      refuseBy(LanguageId.COMPOSE_SYSTEM_NOT_OPEN);
      m.uiMgr.hideUI(view);
      return;
    }
    await m.uiMgr.showUI(view);
    this.redraw();
  }

  redraw(): void {
    const view = this.pages[this.curType]?.view;
    if (view && m.uiMgr.isShowing(view)) m.uiMgr.updateUI(view);
  }

  /** Opens the window at a recipe that it lists. */
  protected async openRecipe(recipeId: number, kind: number): Promise<void> {
    const [big, small] = placeOf(recipeId, this.model.getAllComposeItemsByType(kind));
    if (big >= 0) await this.openPage(big, small, kind);
  }

  // ── The selection ──

  get categories(): readonly CategoryEntry[] {
    return this.model.composeIems;
  }
  get category(): CategoryEntry | undefined {
    return this.categories[this.curBigSelectIndex];
  }
  get entry(): RecipeEntry | undefined {
    return this.category?.composeSmallItems[this.curSmallSelectIndex];
  }
  get selectedObject(): Tables['cfg_compound'] | undefined {
    return this.entry?.composeCfg;
  }
  get selectedConditions(): readonly SynSelectObj[] {
    return this.entry?.costItems ?? [];
  }

  /** Selects a recipe and clears the chosen pieces. */
  setSelectItem(big: number, small: number): void {
    this.clearItemData();
    this.curBigSelectIndex = big;
    this.curSmallSelectIndex = small;
    this.redraw();
  }

  clearItemData(): void {
    for (const slot of this.selectedConditions) slot.selected_data = undefined;
  }

  /**
   * Rebuilds the recipe list after a recipe was used or the server lists others. The selected recipe keeps its pieces.
   * Nothing is selected if it is no longer listed.
   */
  clearData(): void {
    const { selectedObject, selectedConditions } = this;
    this.model.setcomposeIems(this.curType);
    [this.curBigSelectIndex, this.curSmallSelectIndex] = placeOf(selectedObject?.id ?? 0, this.categories);
    for (const [index, slot] of this.selectedConditions.entries())
      slot.selected_data = selectedConditions[index]?.selected_data;
    this.redraw();
  }

  // ── Pieces ──

  /** Offers pieces for a slot that takes equipment. */
  showSelectedUI(slot: number): void {
    if (!this.selectedConditions[slot]?.compound_id) return;
    this.selectedIndex = slot;
    void m.uiMgr.showUI(this.choiceView);
  }

  /** Candidates for the slot being filled: for each item, the worn pieces first, then those in the bag. */
  get offers(): Piece[] {
    const accepted = this.selectedConditions[this.selectedIndex]?.compound_id ?? [];
    const groups = accepted.flatMap((id): readonly (readonly Piece[])[] => [
      this.selectedObject?.choose_wear ? m.role_m.getRoleIsEquip(id) : [],
      m.bag_m.getItemGroupByItemGroup(id) ?? [],
    ]);
    return groups.flatMap((group) => this.notChosen(group).sort((a, b) => scoreOf(b) - scoreOf(a)));
  }

  private notChosen<Kind extends Piece>(pieces: readonly Kind[]): Kind[] {
    const chosen = this.selectedConditions.map(({ selected_data }) => selected_data?.id);
    return pieces.filter(({ id }) => !chosen.includes(id));
  }

  selectOneItem(piece: Piece, slot = this.selectedIndex): void {
    const place = this.selectedConditions[slot];
    if (place) place.selected_data = piece;
    this.redraw();
  }

  /**
   * Fills every slot with the best pieces in the bag that no hero would rather wear, then with the others, and then with
   * the weakest that heroes wear, if the recipe takes those. Calling it again picks different ones.
   */
  autoSelect(): void {
    let isLacking = false;
    const taken: number[] = [];
    for (const [index, { compound_id }] of this.selectedConditions.entries()) {
      if (!compound_id) continue;
      const used = (id: number): number => taken.filter((one) => one === id).length;
      const id = compound_id.filter((one) => m.bag_m.getNumByTabId(one) > used(one)).at(-1);
      const [best] = orderBy(
        this.notChosen((id && m.bag_m.getItemGroupByItemGroup(id)) || []),
        [m.equip_m.isWanted, 'score'],
        ['asc', 'desc'],
      );
      const piece = id ? best : this.weakestWorn(compound_id);
      isLacking ||= !id && !piece;
      if (!piece) continue;
      taken.push(itemIdOf(piece));
      this.selectOneItem(piece, index);
    }
    if (isLacking) refuseBy(LanguageId.COM_LACKMATERIAL);
  }

  private weakestWorn(accepted: readonly number[]): Piece | undefined {
    if (!this.selectedObject?.choose_wear) return undefined;
    return this.notChosen(accepted.flatMap((id) => m.role_m.getRoleIsEquip(id))).sort(
      (a, b) => scoreOf(a) - scoreOf(b),
    )[0];
  }

  // ── Crafting ──

  /** Returns whether it succeeded. Only recipes without equipment can be made several times at once. */
  protected async make(count?: number): Promise<boolean> {
    const { entry } = this;
    const refusal = entry ? reasonAgainst(entry, count) : LanguageId.COMPOSE_SELECT_EQUIP;
    if (!entry || refusal) {
      refuseBy(refusal || LanguageId.COMPOSE_SELECT_EQUIP);
      return false;
    }
    const pieces = piecesOf(entry);
    const reply = await this.model.reqCompose({ recipeId: entry.composeCfg.id, pieces, count });
    if (isFine(reply)) {
      if (pieces.some(isWorn)) m.equip_m.refetchWorn();
      this.synfinishItemBagId = reply.equip_id;
      this.synfinishItemId = reply.base_id;
      this.composed_num = reply.compose_num;
    } else {
      showFailure(reply);
    }
    // The player may have chosen other pieces meanwhile.
    const used = pieces.map(({ id }) => id);
    for (const slot of this.selectedConditions)
      if (slot.selected_data && used.includes(slot.selected_data.id)) slot.selected_data = undefined;
    this.clearData();
    // The bag change arrived before the recipe's use count was updated.
    this.updateCostAndRefreshRedDot();
    return isFine(reply);
  }
}

/** Returns the recipe's category index and its index within the category, or −1 for both. */
function placeOf(recipeId: number, categories: readonly CategoryEntry[]): [big: number, small: number] {
  const recipes = categories.map(({ composeSmallItems }) => composeSmallItems.map(({ composeCfg }) => composeCfg.id));
  const big = recipes.findIndex((ids) => ids.includes(recipeId));
  return [big, recipes[big]?.indexOf(recipeId) ?? -1];
}

const piecesOf = ({ costItems }: RecipeEntry): Piece[] => costItems.flatMap(({ selected_data }) => selected_data ?? []);

function reasonAgainst(entry: RecipeEntry, count?: number): number | undefined {
  const { composeCfg: recipe, costItems } = entry;
  const hasPieces = costItems.every(({ compound_id, selected_data }) => !compound_id || selected_data);
  if (!hasPieces) return LanguageId.COM_LACKMATERIAL;
  if (!canPay(recipe, count)) return shortageTextId(recipe.cost?.[0] ?? 0);
  const isFull = m.bag_m.getAllBagGoodsId().length >= (m.st.generalCfg(GENERAL_CAPACITY) ?? 0);
  return isFull ? LanguageId.COM_OVER_BAG : undefined;
}
