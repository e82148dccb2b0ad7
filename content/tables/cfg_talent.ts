/*
 * Turns the talent nodes into table rows, deriving picture, frame and position text from each
 * node.
 */
import { pictureOf, talents } from '#content/features/talents';

/** Returns a node's background by quality. */
const frameOf = (quality: number): number => (quality < 4 ? 1 : quality < 5 ? 2 : 3);

/**
 * Columns for class, predecessor and triggered talents appear only where the node has them. The
 * halo starts at quality 4, the same point at which the frame changes from 1 to 2.
 */
export default talents.map((talent) => ({
  talent_id: talent.id,
  talent_name: talent.name,
  talent_type: talent.type,
  quality: talent.quality,
  ...(talent.classId && { career_id: talent.classId }),
  talent_detail: talent.story,
  talent_pos: talent.place.join(),
  ...(talent.after && { pre_pos: talent.after }),
  icon: `uiRes/Nature/${pictureOf(talent)}.png`,
  frame: frameOf(talent.quality),
  inlaid: talent.opens,
  ...(talent.triggers && { strike_talents: talent.triggers }),
  ...(talent.quality > 3 && { bg_path: 'halo.png' }),
})) satisfies Tables['cfg_talent'][];
