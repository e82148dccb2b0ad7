/** Compose types: the `open_id` column of `cfg_compoundAll`, and also the ids of the functions that unlock them. */
export enum ComposeType {
  DEFAULT = 380600,
  EQUIP,
  WING,
  ITEM,
  WEAPON,
  JEWELERY,
}

/** The `cfg_uiview` id of each compose type. */
export const composeViewIds: Readonly<Partial<Record<number, ViewId>>> = {
  [ComposeType.EQUIP]: 391201,
  [ComposeType.WING]: 391202,
  [ComposeType.ITEM]: 391203,
  [ComposeType.WEAPON]: 391204,
  [ComposeType.JEWELERY]: 391205,
};

/** Maximum number of materials in a recipe. */
export const SLOTS = 4;
