/** Kinds of composing: column `open_id` of `cfg_compoundAll`, and the functions that open them. */
export enum ComposeType {
  DEFAULT = 380600,
  EQUIP,
  WING,
  ITEM,
  WEAPON,
  JEWELERY,
}

/** The function of each kind in `cfg_uiview`. */
export const composeViewIds: Readonly<Partial<Record<number, number>>> = {
  [ComposeType.EQUIP]: 391201,
  [ComposeType.WING]: 391202,
  [ComposeType.ITEM]: 391203,
  [ComposeType.WEAPON]: 391204,
  [ComposeType.JEWELERY]: 391205,
};

/** A recipe has no more materials than that. */
export const SLOTS = 4;
