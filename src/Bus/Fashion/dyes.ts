import { sumAttributes } from '../../config/attributeSums';
import type { ColorRow } from '../../config/rows/color';
import type { Id, Pt_Fashion } from '../../proto';
import { type AttributeEntry, type AttributeStep, attributeEntries, isEnough, NO_ATTRIBUTE, rowsFrom } from './Outfits';

export const dyesOf = (fashion: number): readonly ColorRow[] =>
  rowsFrom(`${fashion}0`, (key) => m.st.table.cfg_color?.row(key));

const fashionsOf = (hid: Id): readonly Pt_Fashion[] => m.fashion_m.getCurFashionDataByHid(hid)?.fashion_msg ?? [];

export const canUnlock = ({ cost }: ColorRow): boolean => Boolean(cost?.every(isEnough));

/** A fashion of the hero has a dye that can be unlocked. */
export const hasDyeNews = (hid: Id): boolean =>
  fashionsOf(hid).some(({ fid, dye_ids }) =>
    dyesOf(fid).some((dye) => !dye_ids.includes(dye.color_id) && canUnlock(dye)),
  );

/** What all unlocked dyes give. */
export function dyeAttributes(hid: Id): AttributeEntry[] {
  const rows = fashionsOf(hid).flatMap(({ dye_ids }) => dye_ids.map((id) => m.st.table.cfg_color?.row(id)));
  return attributeEntries(sumAttributes(rows.flatMap((row) => row?.attributes ?? [])));
}

/** What one more dye adds to all others. */
export function dyeSteps(hid: Id, dye: ColorRow | undefined): AttributeStep[] {
  const sums = dyeAttributes(hid);
  return (dye?.attributes ?? []).map(([att_id, value], i) => {
    const curAttr = sums[i];
    if (!curAttr) return { curAttr: NO_ATTRIBUTE, nextAttr: NO_ATTRIBUTE };
    return { curAttr, nextAttr: { att_id, att_value: value + curAttr.att_value } };
  });
}
