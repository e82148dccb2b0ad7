import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Id, Pt_HeroMsg } from '#src/proto';

export interface Hero {
  readonly id: number;
  /** Row of cfg_hero. */
  readonly classId: number;
  /** Position in the team, from 1 for the leader. Spare heroes continue from 6. */
  readonly index: number;
  level: number;
  name: string;
}

/** The line-up, in team order: the up to five heroes who grow. `fightingHeroes` returns those who fight. */
export const heroesOf = keptState('heroes.heroes', (_: Player): Hero[] => []);

export const heroOf = (player: Player, id: Id): Hero =>
  heroesOf(player).find((hero) => hero.id === id) ?? refuse(Code.noSuchRole);

export const highestLevel = (player: Player): number => Math.max(1, ...heroesOf(player).map(({ level }) => level));

/** Whether at least `count` heroes have reached the level. */
export const hasLevels = (player: Player, [count, level]: readonly [number, number]): boolean =>
  heroesOf(player).filter((hero) => hero.level >= level).length >= count;

/** Refuses unless at least `count` heroes have reached the level. */
export function requireLevels(player: Player, [count, level]: readonly [number, number]): void {
  if (hasLevels(player, [count, level])) return;
  if (count > 1) refuse(Code.heroesTooLow, count, level);
  refuse(Code.levelTooLow, level);
}

export const heroMessage = ({ id, classId, index, level, name }: Hero): Pt_HeroMsg => ({
  id,
  hero_id: classId,
  index_id: index,
  grade: level,
  hero_name: name,
});
