/*
 * Builds the team that a player brings to a boss and converts such teams into the form that
 * clients receive. The attributes of the fighting heroes are read once, when the team is built;
 * later changes to a hero do not reach it. Callers may then change the team's strength, damage and
 * health as the fight goes on.
 */
import { attributesOf } from '#server/features/heroes/attributes';
import { fightingHeroes, positionOf } from '#server/features/heroes/lineUp';
import { heroImage } from '#server/features/heroImage';
import { militaryRank } from '#server/features/military/rank';
import type { Player } from '#server/game/Player';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import type { Draft, Pt_RoleBaseInfo } from '#src/proto';
import type { BossTeam } from './SharedBoss';

/** Returns the player's team at full health. Its attack is the damage per second to a boss. */
export function teamOf(player: Player): BossTeam {
  const heroes = fightingHeroes(player).map((hero) => ({ hero, values: attributesOf(player, hero) }));
  // A hero without the attribute counts as 0. The attack is rounded after adding up: two heroes
  // with 10.6 give 21, not 20.
  const sum = (attribute: number) => heroes.reduce((all, { values }) => all + (values.get(attribute) ?? 0), 0);
  return {
    id: player.id,
    nickname: player.nickname,
    rank: militaryRank(player),
    heroes: heroes.map(({ hero, values }) => {
      // The level comes from the hero's position in the line-up, not from the hero.
      const { id, classId, name } = hero;
      const { level } = positionOf(player, hero);
      const maxHp = Math.floor(values.get(RoleAttrMap.hp) ?? 1);
      return { id, classId, name, level, clothes: heroImage(player, hero), maxHp, hp: maxHp };
    }),
    strength: Math.floor(sum(RoleAttrMap.attack)),
    hurt: 0,
  };
}

/** Converts a team for the per-second pushes. */
export const roleInfoOf = ({ id, nickname, rank = 1, heroes }: BossTeam): Draft<Pt_RoleBaseInfo> => ({
  play_id: id,
  nickname,
  role_init_hp: heroes.reduce((sum, { maxHp }) => sum + maxHp, 0),
  role_now_hp: heroes.reduce((sum, { hp }) => sum + hp, 0),
  military_lv: rank,
  hero_info_list: heroes.map((hero, place) => ({
    id: hero.id,
    hero_id: hero.classId,
    hero_name: hero.name,
    hero_init_hp: hero.maxHp,
    hero_now_hp: hero.hp,
    index: place + 1,
    hero_grade: hero.level,
    hero_image: hero.clothes ?? {},
  })),
});
