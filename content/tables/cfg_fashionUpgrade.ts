/*
 * Expands each fashion into its level rows, paid in fibre, renaming level to fasion_lv.
 */
import { fashions, levelRows, wardrobeItems } from '#content/features/wardrobe';

export default fashions.flatMap((fashion) =>
  levelRows(fashion, wardrobeItems.fibre).map(({ level, ...row }) => ({
    ...row,
    fasion_id: fashion.id,
    fasion_lv: level,
  })),
) satisfies Tables['cfg_fashionUpgrade'][];
