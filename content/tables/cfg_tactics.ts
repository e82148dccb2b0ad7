/*
 * Expands each tactic into one row per level, with ids such as 2007 for type 2 at level 7. Every
 * row states the full bonuses of its level, not the gain over the level before.
 */
import { positionSkills, tacticItems, tactics } from '#content/features/tactics';

/** Levels between breakthroughs. Each one unlocks the tactic's skill or raises its level. */
const STEP = 5;
/**
 * A multiple of `STEP`, so the last level is a breakthrough and the tactic's skill ends at level
 * 3.
 */
const LEVELS = 15;
/** The levels at which position skills unlock or improve. */
const lessons = [3, 8, 13];
/**
 * The handbook is part of the cost at every level; the order is added at breakthroughs only, as
 * many as the skill level reached.
 */
const { handbook, order } = tacticItems;

/**
 * The attribute bonuses grow in a straight line: a value of 20 gives 20 at level 1 and 300 at
 * level 15.
 */
export default tactics.flatMap(({ type, name, art: [picture], adds, price, skill }) =>
  Array.from({ length: LEVELS }, (_, index) => {
    const lv = index + 1;
    const isBreak = lv % STEP === 0;
    // Rounding down keeps the skill level between breakthroughs: 0 up to level 4, 1 from 5 to 9, 2
    // from 10 to 14.
    const skillLevel = Math.floor(lv / STEP);
    // Counts the lessons already reached, which is also the level of the position skills: level 7
    // gives 1, level 8 gives 2.
    const lesson = lessons.filter((first) => lv >= first).length;
    // Level 1 has a price of its own. Later levels follow the formula, so type 3 at level 4 takes
    // 3 + 8 = 11 handbooks.
    const books = [handbook, lv === 1 ? price : type + 2 * lv] as const;
    return {
      id: 1000 * type + lv,
      name,
      type,
      lv,
      break: Number(isBreak),
      icon: `uiRes/tactics/${picture}.png`,
      stuff: isBreak ? [books, [order, skillLevel] as const] : [books],
      attribute_all: adds.map(([id, value]) => [id, value * lv] as const),
      ...(skillLevel > 0 && { all_skill: [skill.id], all_skill_lv: skillLevel }),
      ...(lesson > 0 && {
        skill_add: positionSkills.map((_, place) => {
          // Shifts the skills by one place per type, wrapping at the end: type 1 gives the first
          // place the first skill, type 2 gives it the second.
          const { id } = positionSkills[(place + type - 1) % positionSkills.length]!;
          return [place + 1, id] as const;
        }),
        skill_add_lv: lesson,
      }),
    };
  }),
) satisfies Tables['cfg_tactics'][];
