import { sumById } from '#src/config/sumById';
import type { Id, Pt_Fashion } from '#src/proto';
import { type AttributeEntry, type AttributeStep, attributeEntries, isEnough, NO_ATTRIBUTE, rowsFrom } from './Outfits';

export const dyesOf = (fashion: number): readonly Tables['cfg_color'][] =>
  rowsFrom(`${fashion}0`, (key) => m.st.table.cfg_color.row(key));

const fashionsOf = (hid: Id): readonly Pt_Fashion[] => m.fashion_m.getCurFashionDataByHid(hid)?.fashion_msg ?? [];

export const canUnlock = ({ cost }: Tables['cfg_color']): boolean => Boolean(cost?.every(isEnough));

/** Returns whether any of the hero's fashions has a dye that can be unlocked. */
export const hasDyeRedDot = (hid: Id): boolean =>
  fashionsOf(hid).some(({ fid, dye_ids }) =>
    dyesOf(fid).some((dye) => !dye_ids.includes(dye.color_id) && canUnlock(dye)),
  );

/** Returns the total attributes of all unlocked dyes. */
function dyeSums(hid: Id): ReadonlyMap<number, number> {
  const rows = fashionsOf(hid).flatMap(({ dye_ids }) => dye_ids.map((id) => m.st.table.cfg_color.row(id)));
  return sumById(rows.flatMap((row) => row?.attributes ?? []));
}
export const dyeAttributes = (hid: Id): AttributeEntry[] => attributeEntries(dyeSums(hid));

/** Returns the dye totals before and after unlocking one more dye. */
export function dyeSteps(hid: Id, dye: Tables['cfg_color'] | undefined): AttributeStep[] {
  const sums = dyeSums(hid);
  return (dye?.attributes ?? []).map(([att_id, value]) => {
    const sum = sums.get(att_id);
    if (sum === undefined) return { curAttr: NO_ATTRIBUTE, nextAttr: NO_ATTRIBUTE };
    return { curAttr: { att_id, att_value: sum }, nextAttr: { att_id, att_value: sum + value } };
  });
}
