/** Bots that give a lone player opponents, and somebody to overtake on the boards. */
import { memoize, range, sortBy } from 'es-toolkit';
import { addAttributes, totalPower } from '#server/features/heroes/attributes';
import { heroesOf, highestLevel } from '#server/features/heroes/Hero';
import { addHero } from '#server/features/heroes/team';
import { careerOf } from '#server/features/military/rank';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';

const HOW_MANY = 60;
/**
 * The halves of the bots' names. They are none of those that players are offered, or every few newcomers would be told
 * that their name is taken.
 */
const PLACES = ['北风', '铁桥', '红砖', '灯塔', '孤岛', '雨巷', '沙丘', '冷泉'];
const TRADES = ['老兵', '猎人', '信差', '车手', '医生', '哨兵', '木匠', '歌手'];
const CLASSES = 8;
const HIGHEST_LEVEL = 100;
/** A bot gains another hero at each of these levels. */
const GROWTH = [3, 12, 21, 32];
/** The most that equipment and genes add, in ten-thousandths. */
const BEST_GEAR = 20_000;
/** At this level a player's skills count as much as all the power that a bot of the same level has. */
const SKILLED_LEVEL = 150;

/** The quality of a bot's gear. */
const gearOf = keptState('duels.gear', (_: Player): { rate?: number } => ({}));

addAttributes((_, player) => {
  const gear = isRival(player) ? gearOf(player).rate : undefined;
  return gear === undefined ? [] : [att.hp_add_rate, att.attack_add_rate, att.defense_add_rate].map((id) => [id, gear]);
});

export const isRival = (player: Player): boolean => player.bot === 'rival';

/** Whether the player can be fought and ranked. */
export const isContender = (player: Player): boolean =>
  (!player.isBot || isRival(player)) && heroesOf(player).length > 0;

/** The world's rival bots, weakest first. */
export const rivalsOf = keptState('duels.rivals', (world: World): Player[] => {
  const { game } = world;
  const rivals = range(HOW_MANY).map((place) => {
    // Most bots have a low level, as most players do.
    const level = Math.ceil(HIGHEST_LEVEL * ((place + 1) / HOW_MANY) ** 1.7);
    return addRival(world, place, Math.min(level, game.tables.cfg_herolvl.rows.size));
  });
  // The power is expensive to compute, and sorting needs it for every comparison.
  return sortBy(rivals, [memoize(totalPower)]);
});

/** Returns a different name for each place, and neighbours share no half of it. */
function nameOf(place: number): string {
  const trade = (place + Math.floor(place / PLACES.length)) % TRADES.length;
  return `${PLACES[place % PLACES.length]}${TRADES[trade]}`;
}

function addRival(world: World, place: number, level: number): Player {
  const { game } = world;
  const name = nameOf(place);
  const first = Math.floor(game.random() * CLASSES);
  const classes = range(1 + GROWTH.filter((from) => level >= from).length)
    .map((index) => 1 + ((first + 3 * index) % CLASSES))
    .filter((id) => game.st.GetHeroData(id));
  const nickname = world.playerByName(name) ? `游侠${place + 1}` : name;
  const player = world.add({ bot: 'rival', nickname, headIcon: classes[0] ?? 1 });
  const ranks = game.tables.cfg_heroMilitaryrank.rows.size;
  careerOf(player).rank = Math.max(1, Math.ceil((ranks * level) / HIGHEST_LEVEL));
  gearOf(player).rate = Math.floor(game.random() * BEST_GEAR);
  for (const [index, id] of (classes.length > 0 ? classes : [1]).entries()) {
    addHero(player, id, index === 0 ? nickname : undefined).level = level;
  }
  return player;
}

/** Returns all possible opponents: rival bots and other players, online or not. */
export const opponentsOf = (player: Player): Player[] => {
  rivalsOf(player.world);
  return player.world.players.filter((other) => other !== player && isContender(other));
};

/**
 * A bot's heroes have no genes or talents, which decide more in a fight than the power tells, and more so at higher
 * levels. Measured with the simulated player, who won against most bots of the same power.
 */
export const strengthOf = (player: Player): number =>
  isRival(player) ? totalPower(player) / (1 + highestLevel(player) / SKILLED_LEVEL) : totalPower(player);

/**
 * Returns the `count` candidates whose strength is closest to the player's. A caller with many questions at once may
 * remember the strengths, which are expensive to compute.
 */
export function closestTo(
  player: Player,
  others: readonly Player[],
  count: number,
  strength: typeof strengthOf = strengthOf,
): Player[] {
  const own = strength(player);
  const distance = memoize((other: Player) => Math.abs(Math.log(strength(other) / own)));
  return sortBy(others, [distance]).slice(0, count);
}
