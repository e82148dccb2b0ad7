import { geneClasses, STAGES } from '#content/features/genes';
import { stageSkills } from '#content/skills/genes';
import { geneUnlockKey } from '#src/config/genes';
import heroes from './cfg_hero';

const shards = 200103;
/** The level that a hero needs for the stage after this one. */
const levels = [3, 8, 15, 25, 40, 60];

/** Returns a class's innate passive skills. */
const innate = (classId: number): readonly number[] => {
  const hero: Tables['cfg_hero'] | undefined = heroes.find(({ id }) => id === classId);
  return hero?.skill_passive ?? [];
};

/** Each stage gives a slot, attributes, and sometimes a skill. */
export default geneClasses.flatMap((classId) =>
  Array.from({ length: STAGES }, (_, index) => {
    const lv = index + 1;
    const skill = lv === 1 ? innate(classId) : stageSkills[lv] ? [stageSkills[lv]] : undefined;
    return {
      id: geneUnlockKey(classId, lv),
      hero_id: classId,
      lv,
      talent_name: `${lv}阶天赋`,
      wear_unlock: 1,
      icon: `uiRes/gene/stage_${lv}.png`,
      attribute: [
        [11001, 80 * index],
        [11009, 6 * index],
        [11012, 4 * index],
      ] as const,
      ...(skill && { skill }),
      ...(lv < STAGES && { need_lv: levels[index], cost_item: [[shards, 10 * lv]] as const }),
    };
  }),
) satisfies Tables['cfg_geneunlock'][];
