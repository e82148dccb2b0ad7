import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { HeroMsg } from '#src/proto';
import { heroChanged } from './attributes';
import { type Hero, highestLevel, requireLevels } from './Hero';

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
  for (let i = 0; i < levels; i++) did(player, Deed.levelUp);
}

const levelAbove = ({ game }: Player, { level }: Hero, levels: number) =>
  game.st.GetRoleLvData(level + levels) ?? refuse(Code.highestLevel);
