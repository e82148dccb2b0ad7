/** Builds the fighters of reports from the tables and the players' heroes. */

import { derived, warHero, warHeroes } from '#server/features/heroes/attributes';
import type { Hero } from '#server/features/heroes/Hero';
import type { Game } from '#server/game/Game';
import type { Player } from '#server/game/Player';
import type { FighterData } from '#src/battle/rules/FighterConfig';
import { getMonsterData } from '#src/battle/rules/monsterData';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { type Draft, type Pt_AttList, type Pt_WarHeroAtt, skarnvel_pt } from '#src/proto';
import { withRulesOf } from './withRulesOf';

/** Returns the player's fighting team, with its leader last. */
export function playerFighters(player: Player, camp = 1): Pt_WarHeroAtt[] {
  return warHeroes(player).map((hero) => complete({ ...hero, camp_type: camp }));
}

/** One hero of the player, whether or not it is among those who fight. */
export const heroFighter = (player: Player, hero: Hero): Pt_WarHeroAtt => complete(warHero(player, hero));

/** Returns the ids of the monsters in entries of [id, count], each as often as it is there. */
export const oneByOne = (entries: readonly (readonly number[])[]): number[] =>
  entries.flatMap(([id = 0, count = 1]) => Array<number>(count).fill(id));

/** Returns one fighter for each id of the monster table. */
export function monsterFighters(game: Game, monsterIds: readonly number[], camp = 2): Pt_WarHeroAtt[] {
  return withRulesOf(game, () =>
    monsterIds.flatMap((id, index) => {
      const { baseData } = getMonsterData(id) ?? {};
      if (!baseData) return [];
      return complete({
        heroatt: { hid: index + 1, hero_id: id, index_id: index + 1, att_list: attributeList(baseData) },
        camp_type: camp,
        hero_lvl: baseData.lvl ?? 1,
        fightPower: 0,
        rank_grade: 1,
        skill_items: skills(baseData.skillIds),
        p_skill_items: skills(baseData.skill_passive),
      });
    }),
  );
}

/**
 * Returns the fighter with bonuses of [attribute, value] for one fight. A rate is raised together with the value that
 * follows from it, because the rules work that value out again whenever a state changes the rate.
 */
export function withBonuses(fighter: Pt_WarHeroAtt, bonuses: readonly Pair[]): Pt_WarHeroAtt {
  const values = new Map(fighter.heroatt.att_list.map(({ att_id, att_value }) => [att_id, Number(att_value)]));
  const amountOf = (id: number): number => values.get(id) ?? 0;
  for (const [id, bonus] of bonuses) {
    values.set(id, amountOf(id) + bonus);
    const [result, base = 0, growth = 0] = derived.find(([, , , rate]) => rate === id) ?? [];
    const unraised = amountOf(base) + amountOf(growth) * fighter.hero_lvl;
    if (result) values.set(result, amountOf(result) + (unraised * bonus) / WHOLE);
  }
  const att_list = Array.from(values, ([att_id, value]) => ({ att_id, att_value: Math.floor(value) }));
  return { ...fighter, heroatt: { ...fighter.heroatt, att_list } };
}

/** Returns the fighter with further passive skills of level 1 for one fight. */
export const withPassives = (fighter: Pt_WarHeroAtt, skillIds: readonly number[] = []): Pt_WarHeroAtt =>
  complete({ ...fighter, p_skill_items: [...fighter.p_skill_items, ...skills(skillIds)] });

/** Fills in all default fields, as the receiver's decoder would. */
const complete = (hero: Draft<Pt_WarHeroAtt>): Pt_WarHeroAtt =>
  skarnvel_pt.Pt_WarHeroAtt.decode(skarnvel_pt.Pt_WarHeroAtt.encode(hero));

/** The protocol only carries integers. */
export function attributeList(data: FighterData): Pt_AttList[] {
  return Object.entries(data).flatMap(([name, value]) => {
    const att_id = RoleAttrMap[name as keyof typeof RoleAttrMap] as number | undefined;
    return att_id && typeof value === 'number' ? { att_id, att_value: Math.floor(value) } : [];
  });
}

const skills = (ids: readonly number[] = []) => ids.map((cfg_skill_id) => ({ cfg_skill_id, lvl: 1 }));
