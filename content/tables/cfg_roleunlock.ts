import { CHEST_STAGES, stageId } from '#content/maps/mainLine';

/** Each chapter's first chest announces the next hero. */
export default [2, 3, 4, 5].map((id, chapter) => ({
  id,
  lvl_num: stageId(chapter, CHEST_STAGES[0]!) - stageId(0, 0) + 1,
})) satisfies Tables['cfg_roleunlock'][];
