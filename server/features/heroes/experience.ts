import { addNeed } from '#server/features/bag/needs';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { HeroMsg } from '#src/proto';
import { heroChanged } from './attributes';
import { type Hero, heroesOf, highestLevel, requireLevels } from './Hero';
import { LARGEST_TEAM } from './lineUp';

const poolOf = keptState('heroes.pool', (_: Player) => ({ exp: 0 }));

export const experienceOf = (player: Player): number => poolOf(player).exp;

/** At the highest level the pool has no limit. */
const limitOf = (player: Player): number =>
  player.game.st.GetRoleRankLimit(highestLevel(player)) ?? Number.POSITIVE_INFINITY;

/** While the pool is full, idle income and training have to wait. */
export const isPoolFull = (player: Player): boolean => experienceOf(player) >= limitOf(player);

/** Adds experience to the pool. What the player has earned is kept in full, even beyond the pool's limit. */
export function giveExperience(player: Player, exp: number): void {
  if (exp === 0) return;
  const pool = poolOf(player);
  pool.exp += exp;
  player.push(HeroMsg.ExpPoolProto, { exper_pool: pool.exp });
}

/** Raises a hero by one level with experience from the pool. */
export function buyLevel(player: Player, hero: Hero): void {
  const { exp, lv_limit } = levelAbove(player, hero, 0);
  levelAbove(player, hero, 1);
  if (lv_limit) requireLevels(player, lv_limit);
  const pool = poolOf(player);
  if (pool.exp < exp) refuse(Code.notEnoughExp);
  raiseLevel(player, hero, 1);
  pool.exp -= exp;
  player.push(HeroMsg.ExpPoolProto, { exper_pool: pool.exp });
}

export function raiseLevel(player: Player, hero: Hero, levels: number): void {
  levelAbove(player, hero, levels);
  hero.level += levels;
  player.levelledUpAt = player.game.seconds;
  heroChanged(player, hero);
  did(player, Deed.levelUp, levels);
}

/** Whether no hero can ever rise any more. */
export const isFullyGrown = (player: Player): boolean => {
  const heroes = heroesOf(player);
  return heroes.length === LARGEST_TEAM && heroes.every(({ level }) => !player.game.st.GetRoleLvData(level + 1));
};

/** More than anybody can hold. */
const PLENTY = 1_000_000;

/** What only helps heroes to rise is useless once all of them have reached the highest level. */
addNeed((player, { id, add_exp, add_lv, state_id: [, state = 0] = [] }) => {
  const { st } = player.game;
  const raises = [
    ...(st.getEquipItem(id)?.base_attribute ?? []).map(([attribute]) => attribute),
    st.getStateFight(state)?.attribute_id,
  ];
  if (!add_exp && !add_lv && !raises.includes(att.kill_monster_exper_add_rate)) return undefined;
  return isFullyGrown(player) ? 0 : PLENTY;
});

const levelAbove = ({ game }: Player, { level }: Hero, levels: number) =>
  game.st.GetRoleLvData(level + levels) ?? refuse(Code.highestLevel);
