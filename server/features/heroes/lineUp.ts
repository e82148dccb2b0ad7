/** Who fights. Growth belongs to the five heroes of `heroesOf`; a spare hero borrows that of the position it assists. */
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Id } from '#src/proto';
import { type Hero, heroesOf } from './Hero';

export const LARGEST_TEAM = 5;

/** The heroes from the sixth on. */
export const sparesOf = keptState('heroes.spares', (_: Player): Hero[] => []);

export const assistantsOf = keptState('heroes.assistants', (_: Player) => ({
  /** The hero id in each unlocked slot, 0 in an empty one. Slot `i` belongs to position `i % 5`. */
  slots: [] as number[],
  /** By position: the id of the assistant who fights there, 0 for the position's own hero. */
  active: Array.from({ length: LARGEST_TEAM }, () => 0),
}));

export const ownedHeroes = (player: Player): Hero[] => [...heroesOf(player), ...sparesOf(player)];

export const ownsClass = (player: Player, classId: number): boolean =>
  ownedHeroes(player).some((hero) => hero.classId === classId);

export const ownedHero = (player: Player, id: Id): Hero =>
  ownedHeroes(player).find((hero) => hero.id === id) ?? refuse(Code.noSuchRole);

/** Returns the line-up hero whose level, gear and looks a hero uses: itself, unless it is in an assist slot. */
export function positionOf(player: Player, hero: Hero): Hero {
  if (hero.index <= LARGEST_TEAM) return hero;
  return heroesOf(player)[assistantsOf(player).slots.indexOf(hero.id) % LARGEST_TEAM] ?? hero;
}

/** The heroes who fight, by position. The first one is the leader. */
export function fightingHeroes(player: Player): Hero[] {
  const { active } = assistantsOf(player);
  return heroesOf(player).map((own, position) => (active[position] ? ownedHero(player, active[position]) : own));
}
