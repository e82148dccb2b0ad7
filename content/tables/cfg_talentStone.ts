/*
 * Turns the talent stones into table rows.
 */
import { decomposed, stones } from '#content/features/talents';

/**
 * The class limit is left out for stones without a class; the yield of taking a stone apart is
 * computed by `decomposed`.
 */
export default stones.map((stone) => ({
  id: stone.id,
  stone_name: stone.name,
  stone_type: stone.type,
  quality: stone.rare,
  stone_detail: stone.story,
  ...(stone.classId && { career_limit: stone.classId }),
  attributes: stone.adds,
  decompose: decomposed(stone),
})) satisfies Tables['cfg_talentStone'][];
