import { isFunctionOpen } from '#server/features/functions';
import type { Player } from '#server/game/Player';
import { TopCoinType } from '#src/config/currency';
import { ItemType } from '#src/config/itemKinds';

/** The functions without which items of a type are useless. Rows of cfg_functionopen. */
const functionOfType: Readonly<Record<number, FuncId>> = {
  [ItemType.MountCard]: 381501,
  [ItemType.EnergyStone]: 382011,
  [ItemType.TowerTicket]: 381802,
  [ItemType.Reagent]: 382005,
  [ItemType.TalentStone]: 383601,
  [ItemType.ArmourPart]: 401501,
};
/** The shops that take the rarer currencies. */
const shopOfCurrency: Readonly<Record<number, FuncId>> = {
  [TopCoinType.nature]: 380906,
  [TopCoinType.pureWater]: 380907,
};

const isIngredient = (player: Player, kind: number): boolean => {
  const { cfg_compound, cfg_compoundAll } = player.game.tables;
  const uses = (id: number) => cfg_compound.row(id)?.props?.some(([material]) => material === kind);
  return [...cfg_compoundAll.rows.values()].some(
    ({ open_id, group_id }) => isFunctionOpen(player, open_id) && group_id.some(uses),
  );
};

/** Whether a function is open in which the player can use an item. For a box, one of its contents is enough. */
export function isUsable(player: Player, kind: number): boolean {
  const { tables, st } = player.game;
  const { type = 0, open_ui = 0, dropid = 0 } = st.GetItemData(kind) ?? {};
  const contents = tables.cfg_drop.row(dropid)?.show_item ?? [];
  if (contents.length > 0) return contents.some(([id]) => isUsable(player, id));
  const needed = shopOfCurrency[kind] ?? functionOfType[type] ?? tables.cfg_uiview.row(open_ui)?.func_id;
  return !needed || isFunctionOpen(player, needed) || isIngredient(player, kind);
}
