/** Groups without a view sort first, followed by views that are open from the start. */
const ALWAYS = 0;
const FROM_THE_START = 1;

/**
 * Sorts resource group names by the level that unlocks their view. The number in "bag_390501" is a row of `cfg_uiview`.
 */
export function sortFreeGoup(names: string[]): string[] {
  const order = new Map(names.map((name) => [name, openLevelOf(name)]));
  return names.sort((a, b) => order.get(a)! - order.get(b)!);
}

function openLevelOf(name: string): number {
  const viewId = name.split('_')[1];
  if (!viewId) return ALWAYS;
  const funcId = m.st.getUIViewItem(viewId)?.func_id;
  const [heroes, level] = m.st.table.cfg_functionopen.row(funcId)?.lvl_num ?? [];
  return heroes === undefined || level === undefined ? FROM_THE_START : 10_000 * heroes + level;
}
