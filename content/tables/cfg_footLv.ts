/*
 * Expands each footprint into its level rows, paid in dust, renaming level to foot_lv.
 */
import { footprints, levelRows, wardrobeItems } from '#content/features/wardrobe';

export default footprints.flatMap((footprint) =>
  levelRows(footprint, wardrobeItems.dust).map(({ level, ...row }) => ({
    ...row,
    foot_id: footprint.id,
    foot_lv: level,
  })),
) satisfies Tables['cfg_footLv'][];
