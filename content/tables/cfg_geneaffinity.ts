import { geneClasses } from '#content/features/genes';
import { geneAffinityKey } from '#src/config/genes';

const HIGHEST = 10;
/** Affinity reagents as [item, experience]. */
const food = [
  [200154, 10],
  [200155, 50],
] as const;

/** The higher a slot's affinity, the more the gene in it gives. */
export default geneClasses.flatMap((classId) =>
  Array.from({ length: HIGHEST + 1 }, (_, lv) => ({
    id: geneAffinityKey(classId, lv),
    hero_id: classId,
    lv,
    affinity_need: 50 * (lv + 1),
    skill: 50_000 * lv,
    attribute: [[11001, 40 * lv]] as const,
    ...(lv < HIGHEST && { item_need: food }),
  })),
) satisfies Tables['cfg_geneaffinity'][];
