import { isEqual } from 'es-toolkit';
import { spend } from '#src/Bus/Common/spend';
import { ask, isFine } from '#src/framework/network/replies';
import { EquipMsg, type Pt_Compound_Time, type Sc_10060006 } from '#src/proto';
import { itemIdOf, type Piece, type SynSelectObj } from './pieces';
import { getCostItemGroup, hasMaterials } from './recipeRules';

type Recipe = Tables['cfg_compound'];

/** A recipe as the pages show it. */
export interface RecipeEntry {
  readonly composeCfg: Recipe;
  /** The recipe's material slots. */
  readonly costItems: readonly SynSelectObj[];
  /** True if the player can compose it now. */
  isItemCompose: boolean;
  /** True until the player reaches the recipe's use limit. */
  readonly composeSuccess: boolean;
}

export interface CategoryEntry {
  readonly composeAllCfg: Tables['cfg_compoundAll'];
  readonly composeSmallItems: readonly RecipeEntry[];
  isItemCompose: boolean;
}

export interface ComposeOrder {
  readonly recipeId: number;
  /** The pieces that are consumed, from the bag or worn. */
  readonly pieces: readonly Piece[];
  readonly count?: number;
}

/** The recipes, and how often the player has used each. */
export class RecipeModel {
  /** The categories of one kind, as the page shows them. */
  composeIems: readonly CategoryEntry[] = [];
  /** Compose types in which something can be made. */
  readonly groupRedDot = new Set<number>();
  /** Use counts by recipe id. The server lists the recipes that the player may see. */
  private times: ReadonlyMap<number, number> = new Map();

  /** With `onlyNamed`, only the recipes listed by the server are shown. */
  constructor(private readonly onlyNamed: boolean) {}

  // ── Use counts ──

  readonly reqSmallCalD = async (): Promise<boolean> => {
    const reply = await ask(EquipMsg.REQ_SMALLCALD, { id: 1 });
    const { result } = reply.res;
    if (isFine(reply)) this.setShowList(reply.compound_list);
    else ELog.i(`code:${result},msg:${m.netMgr.getErrByCode(result)}`);
    return isFine(reply);
  };

  /** Returns whether the pages now show other recipes. */
  setShowList(list: readonly Pt_Compound_Time[]): boolean {
    const before = [...this.times.keys()];
    this.times = new Map(list.map(({ small_card_id, compound_times }) => [small_card_id, compound_times]));
    return this.onlyNamed && !isEqual(before, [...this.times.keys()]);
  }

  /** Whether the pages list the recipe. */
  isShown({ id }: Recipe): boolean {
    return !this.onlyNamed || this.times.has(id);
  }
  private isLeft({ id, max }: Recipe): boolean {
    return !max || (this.times.get(id) ?? 0) < max;
  }
  private isPossible(recipe: Recipe): boolean {
    return this.isShown(recipe) && this.isLeft(recipe) && hasMaterials(recipe);
  }

  // ── Categories ──

  setcomposeIems(kind: number): void {
    this.composeIems = this.getAllComposeItemsByType(kind);
  }

  getAllComposeItemsByType(kind: number): CategoryEntry[] {
    const categories = m.st.getComposeAllDataByTypeId(kind).map((row): CategoryEntry => {
      const composeSmallItems = this.recipesOf(row).map((recipe) => this.entryOf(recipe));
      return {
        composeAllCfg: row,
        composeSmallItems,
        isItemCompose: composeSmallItems.some(({ isItemCompose }) => isItemCompose),
      };
    });
    return categories.filter(({ composeSmallItems }) => composeSmallItems.length > 0);
  }

  private recipesOf({ group_id = [] }: Tables['cfg_compoundAll']): Recipe[] {
    return group_id.flatMap((id) => m.st.table.cfg_compound.row(id) ?? []).filter((recipe) => this.isShown(recipe));
  }

  private entryOf(recipe: Recipe): RecipeEntry {
    return {
      composeCfg: recipe,
      costItems: getCostItemGroup(recipe),
      isItemCompose: this.isPossible(recipe),
      composeSuccess: this.isLeft(recipe),
    };
  }

  // ── Available recipes ──

  updateAllComposeCost(kinds: readonly number[]): void {
    this.groupRedDot.clear();
    for (const kind of kinds) {
      const recipes = m.st.getComposeAllDataByTypeId(kind).flatMap((row) => this.recipesOf(row));
      if (recipes.some((recipe) => this.isPossible(recipe))) this.groupRedDot.add(kind);
    }
    for (const category of this.composeIems) {
      for (const entry of category.composeSmallItems) entry.isItemCompose = this.isPossible(entry.composeCfg);
      category.isItemCompose = category.composeSmallItems.some(({ isItemCompose }) => isItemCompose);
    }
  }

  readonly reqCompose = async ({ recipeId, pieces, count }: ComposeOrder): Promise<Sc_10060006> => {
    const piece_id_list = pieces.map(({ id }) => id);
    const reply = await spend(EquipMsg.SyntheticEquip, {
      tar_item_id: recipeId,
      item_id_list: pieces.map(itemIdOf),
      goods_id: (piece_id_list.length === 1 && piece_id_list[0]) || 0,
      piece_id_list,
      ...(count && { compose_num: count }),
    });
    const { tar_item_id, current_compound_time } = reply;
    if (isFine(reply) && current_compound_time && this.times.has(tar_item_id)) {
      this.times = new Map(this.times).set(tar_item_id, current_compound_time);
    }
    return reply;
  };
}
