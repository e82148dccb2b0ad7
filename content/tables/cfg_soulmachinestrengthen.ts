import { soulMachines } from '#content/features/soulMachines';

const LEVELS = 20;
/** The first skill rises at the third level, the other one two levels later, and both again every five levels. */
const STEP = 5;
const first = [3, 5];

export default soulMachines.flatMap(({ id, adds, skills }) =>
  Array.from({ length: LEVELS + 1 }, (_, level) => {
    const taught = first.findIndex((from) => level >= from && (level - from) % STEP === 0);
    return {
      id: 1000 * id + level,
      soulmachine_id: id,
      level,
      exp: level < LEVELS ? 20 * (level + 1) : 0,
      attributes: adds.map(([attribute, value]) => [attribute, value * level] as const),
      ...(taught >= 0 && { skill_lv: [[skills[taught]!.id, (level - first[taught]!) / STEP + 1] as const] }),
    };
  }),
) satisfies Tables['cfg_soulmachinestrengthen'][];
