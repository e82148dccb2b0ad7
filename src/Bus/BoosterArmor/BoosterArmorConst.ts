/*
 * Holds the fixed ids and names of the armor feature, the row types of its tables, and short
 * lookups into them.
 */
import { MainButton } from '#src/config/buttonIds';

export const BOOSTER_ARMOR_CONST = {
  /** Rows of `cfg_uiview`. */
  viewId: 401501 as ViewId,
  bagViewId: 401503 as ViewId,
  btnId: MainButton.boosterArmor,
  /** Type of the tabbed window. */
  type: 'boosterArmor',
  str: { showName: '装甲零件', viewTitle: '装甲零件' },
} as const;

/** The modes of the popup. */
export const PopupType = { skill: 2, compose: 3 } as const;
export type PopupType = (typeof PopupType)[keyof typeof PopupType];

export type PartRow = Tables['cfg_armorEquip'];
export type SuitRow = Tables['cfg_armorSuit'];

/**
 * Undefined for an id without a row, so callers must check.
 */
export const partRow = (configId: number): PartRow | undefined => m.st.table.cfg_armorEquip.row(configId);
export const suitRow = (id: number): SuitRow | undefined => m.st.table.cfg_armorSuit.row(id);
/**
 * Builds a new array on each call, so callers may sort or change it.
 */
export const suitRows = (): SuitRow[] => [...m.st.table.cfg_armorSuit.rows.values()];
