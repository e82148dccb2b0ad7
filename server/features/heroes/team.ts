import { clearedStages } from '#server/features/stageProgress';
import { heroJoined } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Lookups } from '#src/config/lookups/lookups';
import { heroChanged } from './attributes';
import { type Hero, heroesOf } from './Hero';

export const LARGEST_TEAM = 5;

/** Refuses a class that the next hero of a team can't have. */
export function checkClass(st: Lookups, team: readonly Hero[], classId: number): void {
  const { type, create_id = [], limit_id = [] } = st.getHeroCreateItem(team.length + 1) ?? {};
  const held = team.map((hero) => hero.classId).join();
  const choices =
    type === 1 ? create_id.map(([id]) => id) : create_id[limit_id.findLastIndex((ids) => ids.join() === held)];
  if (!choices?.includes(classId) || !st.GetHeroData(classId)) refuse(Code.noSuchClass);
}

/** Refuses as long as the player hasn't come far enough for a further hero. */
export function checkNextHero(player: Player): void {
  const next = player.game.st.getRoleUnlockItem(heroesOf(player).length + 1) ?? refuse(Code.noMoreHeroes);
  if (clearedStages(player) < next.lvl_num) refuse(Code.notOpen);
}

export function addHero(player: Player, classId: number, name = nameFor(player, classId)): Hero {
  const { game } = player;
  const team = heroesOf(player);
  if (team.length >= LARGEST_TEAM) refuse(Code.noMoreHeroes);
  const hero = { id: game.nextId(), classId, index: team.length + 1, level: 1, name };
  team.push(hero);
  heroChanged(player, hero);
  heroJoined.happen({ game, player, hero });
  return hero;
}

const nameFor = ({ game }: Player, classId: number): string =>
  game.st.getRoleName() ?? game.st.getProfessionName(classId);
