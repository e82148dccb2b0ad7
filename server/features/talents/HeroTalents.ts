import type { Hero } from '#server/features/heroes/Hero';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import type { Draft, Pt_SkillItem, pt_talentData } from '#src/proto';
import { stoneRow, type TalentStone } from './StoneBag';

/** A hero's progress and choices in one talent. */
interface Learned {
  level: number;
  stone?: TalentStone;
  /** The chosen condition, counted from 1. */
  condition?: number;
  /** The skill chosen as effect. */
  effect?: number;
}

/** The hero's talents by talent id. */
export const talentsOf = keptState('talents.talents', (_: Hero) => new Map<number, Learned>());

export const learned = (hero: Hero, talentId: number): Learned => talentsOf(hero).get(talentId) ?? refuse(Code.notOpen);

/** Returns a talent's row, and refuses one that the hero's class can't learn. */
export const talentRow = ({ game }: Player, hero: Hero, talentId: number): Tables['cfg_talent'] =>
  game.st.getNatureByCareer(hero.classId).get(talentId) ?? refuse(Code.badRequest);

export const gradeRow = ({ game }: Player, talentId: number, level: number) =>
  game.tables.cfg_talentGrade.row(100 * talentId + level);

export function spentPoints(player: Player, hero: Hero): number {
  let sum = 0;
  for (const [id, { level }] of talentsOf(hero)) {
    for (let step = 1; step <= level; step++) sum += gradeRow(player, id, step)?.cost ?? 0;
  }
  return sum;
}

/** Each hero level gives one point. */
export const freePoints = (player: Player, hero: Hero): number => hero.level - spentPoints(player, hero);

export const wornStones = (hero: Hero): TalentStone[] =>
  [...talentsOf(hero).values()].flatMap(({ stone }) => stone ?? []);

export const talentMessage = (player: Player, hero: Hero): Draft<pt_talentData> => ({
  hero_id: hero.id,
  talent_point: freePoints(player, hero),
  talent_tree_info: Array.from(talentsOf(hero), ([talent_id, { level, stone, condition, effect }]) => ({
    talent_id,
    talent_lv: level,
    ...(stone && { gemstone_id: stone.id, base_id: stone.kind }),
    ...(condition && { trigger_type: condition }),
    ...(effect && { trigger_effect: effect }),
  })),
});

/** Returns the attributes from talents, their stones and the stones' suits. */
export function talentAttributes(player: Player, hero: Hero): Pair[] {
  const stones = wornStones(hero).map(({ kind }) => kind);
  const rows = stones.length > 0 ? [...player.game.tables.cfg_stoneSuit.rows.values()] : [];
  const suits = rows.flatMap((suit) => {
    const count = suit.suit_stones.filter((kind) => stones.includes(kind)).length;
    return ([2, 4, 6, 8] as const).flatMap((size) => (count >= size ? (suit[`attributes_${size}pieces`] ?? []) : []));
  });
  return [
    ...Array.from(talentsOf(hero), ([id, { level }]) => gradeRow(player, id, level)?.attributes ?? []).flat(),
    ...stones.flatMap((kind) => stoneRow(player, kind).attributes ?? []),
    ...suits,
  ];
}

/**
 * Returns the skills of the chosen effects. A skill's id is the effect's id plus the offset of the chosen condition. An
 * effect without a condition is inactive.
 */
export function talentSkills(player: Player, hero: Hero): Draft<Pt_SkillItem>[] {
  const talents = talentsOf(hero);
  const rows = [...player.game.st.getNatureByCareer(hero.classId).values()];
  return Array.from(talents, ([id, { effect, level }]) => {
    const source = rows.find(({ strike_talents }) => strike_talents?.includes(id))?.talent_id ?? 0;
    const { condition = 0, level: sourceLevel = 0 } = talents.get(source) ?? {};
    const offset = Number(gradeRow(player, source, sourceLevel)?.trigger_types?.[condition - 1] ?? 0);
    return effect && offset ? [{ cfg_skill_id: effect + offset, lvl: level }] : [];
  }).flat();
}
