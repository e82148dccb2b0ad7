/** Fighters as reports name them, made of the tables and of the players' heroes. */
import type { FighterData } from '../../src/battle/rules/FighterConfig';
import { getMonsterData } from '../../src/battle/rules/monsterData';
import { RoleAttrMap } from '../../src/battle/rules/RoleAttrMap';
import type { Pt_AttList, Pt_SkillItem, Pt_WarHeroAtt } from '../../src/proto';
import { warHeroes } from '../features/heroes/attributes';
import type { Game } from '../game/Game';
import type { Player } from '../game/Player';
import { withRulesOf } from './withRulesOf';

/** The player's team as it fights. Its leader comes last. */
export function playerFighters(player: Player, camp = 1): Pt_WarHeroAtt[] {
  return warHeroes(player).map((hero) => ({ ...hero, camp_type: camp }) as Pt_WarHeroAtt);
}

/** Rows of the monster table; one id for each monster. */
export function monsterFighters(game: Game, monsterIds: readonly number[], camp = 2): Pt_WarHeroAtt[] {
  return withRulesOf(game, () =>
    monsterIds.flatMap((id, index) => {
      const data = getMonsterData(id);
      if (!data?.baseData) return [];
      const { baseData } = data;
      return {
        heroatt: { hid: index + 1, hero_id: id, index_id: index + 1, att_list: attributeList(baseData) },
        camp_type: camp,
        hero_lvl: baseData.lvl ?? 1,
        fightPower: 0,
        rank_grade: 1,
        skill_items: skills(baseData.skillIds),
        p_skill_items: skills(baseData.skill_passive),
      };
    }),
  );
}

/** The wire has whole numbers only. */
function attributeList(data: FighterData): Pt_AttList[] {
  return Object.entries(data).flatMap(([name, value]) => {
    const att_id = RoleAttrMap[name as keyof typeof RoleAttrMap] as number | undefined;
    return att_id && typeof value === 'number' ? { att_id, att_value: Math.floor(value) } : [];
  });
}

const skills = (ids: readonly number[] = []): Pt_SkillItem[] =>
  ids.map((cfg_skill_id) => ({ cfg_skill_id, lvl: 1 }) as Pt_SkillItem);
