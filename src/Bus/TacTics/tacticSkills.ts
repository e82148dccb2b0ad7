type Tactic = Tables['cfg_tactics'];

interface Skill {
  readonly id: number;
  readonly level: number;
}

/** Finds the skill that a row grants. */
export type SkillOf = (row: Tactic) => Skill | undefined;

const LONGEST_WALK = 9999;
const NONE: Skill = { id: 0, level: 0 };

export const tacticSkill: SkillOf = ({ all_skill: [id] = [], all_skill_lv: level = 0 }) =>
  id ? { id, level } : undefined;

export const positionSkill =
  (position: number): SkillOf =>
  ({ skill_add = [], skill_add_lv: level = 0 }) => {
    const [, id] = skill_add.find(([place]) => place === position) ?? [];
    return id ? { id, level } : undefined;
  };

/** Returns the next row that grants another skill or a higher level of it. */
export function nextChange(row: Tactic, skillOf: SkillOf): Tactic | undefined {
  const now = skillOf(row) ?? NONE;
  for (let step = 1; step <= LONGEST_WALK; step++) {
    const later = m.st.getTacticsByLv(row.type, row.lv + step);
    if (!later) return undefined;
    const skill = skillOf(later);
    if (skill && (skill.id !== now.id || skill.level !== now.level)) return later;
  }
  return undefined;
}

/** Returns the row itself if it grants such a skill, otherwise the next one that does. */
export const showingRow = (row: Tactic | undefined, skillOf: SkillOf): Tactic | undefined =>
  row && (skillOf(row) ? row : nextChange(row, skillOf));
