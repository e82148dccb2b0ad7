/** Bots that give a lone player opponents, and somebody to overtake on the boards. */
import { clamp, memoize, range, sortBy } from 'es-toolkit';
import { addAttributes, totalPower } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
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
const GROWTH = [3, 12, 21, 28];
/** What gear adds to a bot's attributes, in ten-thousandths, and the level at which a player's gear is complete. */
const gear = { least: 10_000, most: 18_000, completeAt: 18 };
/**
 * Bots lack the skills of genes, talents and tactics, which decide more in a fight than the power tells. Instead each
 * level adds this rate, in ten-thousandths, to the damage that they deal to players, and takes it from what they suffer.
 * Measured with the simulated player.
 */
const SKILL = 66;

/** The quality of a bot's gear. */
const gearOf = keptState('duels.gear', (_: Player): { rate?: number } => ({}));

addAttributes(({ level }, player) => {
  const { rate } = isRival(player) ? gearOf(player) : {};
  if (rate === undefined) return [];
  const skill = SKILL * level;
  return [
    ...[att.hp_add_rate, att.attack_add_rate, att.defense_add_rate].map((id) => [id, rate] as const),
    ...[att.role_hurt_add_rate, att.bear_role_hurt_drop_rate].map((id) => [id, skill] as const),
  ];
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
  const nickname = world.isTaken(name) ? `游侠${place + 1}` : name;
  const player = world.add({ bot: 'rival', nickname, headIcon: classes[0] ?? 1 });
  const ranks = game.tables.cfg_heroMilitaryrank.rows.size;
  careerOf(player).rank = Math.max(1, Math.ceil((ranks * level) / HIGHEST_LEVEL));
  const finest = gear.least + (gear.most - gear.least) * game.random();
  gearOf(player).rate = Math.floor(finest * Math.min(1, level / gear.completeAt));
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

/** How much better a player fights than the power tells, judged by the results of matches. */
const formOf = keptState('duels.form', (_: Player) => ({ factor: 1 }));
/** Factors of the form for a won and a lost match. They balance at 58 wins in 100 matches. */
const change = { won: 1.03, lost: 0.96 };
/** A player who beats even the strongest must not have to lose for weeks once there are stronger ones. */
const [WORST, BEST] = [0.5, 2];

/** Call it after a match against an opponent from `closestTo`, so that the next one suits the player better. */
export function noteMatch(player: Player, isWon: boolean): void {
  const form = formOf(player);
  form.factor = clamp(form.factor * (isWon ? change.won : change.lost), WORST, BEST);
}

export const strengthOf = (player: Player): number => totalPower(player) * formOf(player).factor;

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
