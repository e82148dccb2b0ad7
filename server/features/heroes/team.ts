import { addNeed } from '#server/features/bag/needs';
import { clearedStages } from '#server/features/stageProgress';
import { heroJoined } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Lookups } from '#src/config/lookups/lookups';
import { heroChanged } from './attributes';
import { type Hero, heroesOf } from './Hero';
import { LARGEST_TEAM, ownedHeroes, sparesOf } from './lineUp';

/** The line-up and one hero for each assist slot. */
const MOST_HEROES = LARGEST_TEAM + 30;

addNeed((player, { get_heroid }) => (get_heroid ? MOST_HEROES - ownedHeroes(player).length : undefined));

/** Refuses a class that the next hero of a team can't have. */
export function checkClass(st: Lookups, team: readonly Hero[], classId: number): void {
  const { type, create_id = [], limit_id = [] } = st.getHeroCreateItem(team.length + 1) ?? {};
  const held = team.map((hero) => hero.classId).join();
  const choices =
    type === 1 ? create_id.map(([id]) => id) : create_id[limit_id.findLastIndex((ids) => ids.join() === held)];
  if (!choices?.includes(classId) || !st.GetHeroData(classId)) refuse(Code.noSuchClass);
}

/** Refuses until the player has unlocked the next hero. */
export function checkNextHero(player: Player): void {
  if (heroesOf(player).length >= LARGEST_TEAM) refuse(Code.noMoreHeroes);
  const next = player.game.st.getRoleUnlockItem(heroesOf(player).length + 1) ?? refuse(Code.noMoreHeroes);
  if (clearedStages(player) < next.lvl_num) refuse(Code.notOpen);
}

/** Adds a hero to the line-up, or to the spare heroes once that is full. */
export function addHero(player: Player, classId: number, name = nameFor(player, classId)): Hero {
  const { game } = player;
  const index = ownedHeroes(player).length + 1;
  if (index > MOST_HEROES) refuse(Code.noMoreHeroes);
  const hero = { id: game.nextId(), classId, index, level: 1, name };
  if (index > LARGEST_TEAM) {
    sparesOf(player).push(hero);
    return hero;
  }
  heroesOf(player).push(hero);
  heroChanged(player, hero);
  heroJoined.happen({ game, player, hero });
  return hero;
}

function nameFor(player: Player, classId: number): string {
  const { st } = player.game;
  const taken = ownedHeroes(player).map(({ name }) => name);
  return st.getRoleName(taken) ?? st.getProfessionName(classId);
}
