import { genes } from '#content/features/genes';
import { scoutsMap } from '#content/features/goods';
import { neutralBosses } from '#content/features/neutralBosses';
import { CHEST_STAGES, chapters, chestId, stageId } from '#content/maps/mainLine';

const MOST_HEROES = 5;
const DIAMOND_CASKET = 200122;

/** Returns the column that lists the neutral bosses that a stage unlocks. */
function bossesOpenedBy(stage: number) {
  const boss_unlock = neutralBosses.filter(({ course }) => course.stage === stage).map(({ id }) => id);
  return boss_unlock.length > 0 ? { boss_unlock } : {};
}

const checkpoints = chapters.flatMap((_, chapter) => CHEST_STAGES.map((stage) => stageId(chapter, stage)));

/** Returns the column that lists the genes that the gene book and the gene shop have opened since the last chest. */
function genesOpenedBy(checkpoint: number) {
  const last = checkpoints.findLast((earlier) => earlier < checkpoint) ?? 0;
  const gene_collection = genes.filter(({ stage = 0 }) => stage > last && stage <= checkpoint).map(({ id }) => id);
  return gene_collection.length > 0 ? { gene_collection } : {};
}

/** Each chapter's first chest announces a new hero. */
export default chapters.flatMap((_, chapter) =>
  CHEST_STAGES.map((stage, order) => ({
    id: chestId(chapter, stage),
    chapter: chapter + 1,
    progress: `第${stage + 1}关`,
    checkpoint: stageId(chapter, stage),
    awards: [
      [200102, 10 * (chapter + 1)],
      [200103, 5 * (chapter + 1)],
      [200104, 2 + chapter],
      [order === 0 ? scoutsMap.item : DIAMOND_CASKET, 1],
    ] as const,
    ...(order === 0 && chapter + 2 <= MOST_HEROES && { create_new_chara: chapter + 2 }),
    ...bossesOpenedBy(stageId(chapter, stage)),
    ...genesOpenedBy(stageId(chapter, stage)),
  })),
) satisfies Tables['cfg_stageChest'][];
