import { neutralBosses } from '#content/features/neutralBosses';
import { CHEST_STAGES, chapters, chestId, stageId } from '#content/maps/mainLine';

const genes = [41001, 41002];
const MOST_HEROES = 5;
const [SCOUTS_MAP, DIAMOND_CASKET] = [200141, 200122];

/** Returns the column that lists the neutral bosses that a stage unlocks. */
function bossesOpenedBy(stage: number) {
  const boss_unlock = neutralBosses.filter(({ course }) => course.stage === stage).map(({ id }) => id);
  return boss_unlock.length > 0 ? { boss_unlock } : {};
}

/** Each chapter's first chest holds items and announces a new hero. The second also holds a gene. */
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
      [order === 0 ? SCOUTS_MAP : DIAMOND_CASKET, 1],
    ] as const,
    ...(order === 0 && chapter + 2 <= MOST_HEROES && { create_new_chara: chapter + 2 }),
    ...bossesOpenedBy(stageId(chapter, stage)),
    ...(order === 1 && { gene_collection: [genes[chapter % genes.length]!] }),
  })),
) satisfies Tables['cfg_stageChest'][];
