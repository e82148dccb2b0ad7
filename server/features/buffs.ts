/** Timed item buffs, and the world level's experience bonus. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { World } from '#server/game/World';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { BagMsg } from '#src/proto';
import { demandUse } from './bag/needs';
import { bagOf } from './bag/stores';
import { addAttributes, heroChanged } from './heroes/attributes';
import { type Hero, heroesOf, heroOf, highestLevel } from './heroes/Hero';

/** First value of an item's `state_id`: it acts on the whole team. */
const TEAM = 0;
/** In ten-thousandths: the extra experience for each level that a player is behind, and its cap. */
const [HELP, MOST_HELP] = [500, WHOLE];
/** Players this close to the world level get no bonus. */
const CLOSE = 5;

/** End times, by hero and then by item. */
const effectsOf = keptState('buffs.effects', (_: Player) => new Map<number, Map<number, number>>());

/** Returns the effects that run at `time`. One that has just ended may not have been removed yet. */
export const effectsOn = (
  player: Player,
  { id }: Hero,
  time = player.game.seconds,
): readonly (readonly [item: number, until: number])[] =>
  [...(effectsOf(player).get(id) ?? [])].filter(([, until]) => until > time);

const stateRow = ({ game }: Player, item: number) => {
  const [, state] = game.st.GetItemData(item)?.state_id ?? [];
  return state === undefined ? undefined : game.st.getStateFight(state);
};

export const effectAttributes = (player: Player, hero: Hero, time?: number): Pair[] =>
  effectsOn(player, hero, time).flatMap(([item]) => {
    const { attribute_id, num } = stateRow(player, item) ?? {};
    return attribute_id && typeof num === 'number' ? [[attribute_id, num] as const] : [];
  });
addAttributes((hero, player) => effectAttributes(player, hero));

handle(BagMsg.CS_USE_BUFF_ITEM, (player, { id, hero_id }) => {
  const bag = bagOf(player);
  const { kind } = bag.get(id);
  const duration = stateRow(player, kind)?.duration ?? refuse(Code.badRequest);
  demandUse(player, kind);
  const isForAll = player.game.st.GetItemData(kind)?.state_id?.[0] === TEAM;
  const heroes = isForAll ? heroesOf(player) : [heroOf(player, hero_id ?? 0)];
  bag.take(id, 1);
  const effects = effectsOf(player);
  for (const hero of heroes) {
    const own = effects.get(hero.id) ?? new Map<number, number>();
    own.set(kind, Math.max(own.get(kind) ?? 0, player.game.seconds) + duration);
    effects.set(hero.id, own);
    heroChanged(player, hero);
  }
});

/** The world level bonus comes last and has no duration. */
handle(BagMsg.CS_GET_BUFF_LIST, (player) => ({
  buff_list: heroesOf(player).map((hero) => ({
    hero_id: hero.id,
    fight_list: [
      ...effectsOn(player, hero).map(([buff_id, until]) => ({
        buff_id,
        left_time: until - player.game.seconds,
        flag: true,
      })),
      { buff_id: 0, left_time: 0, flag: false },
    ],
  })),
}));

/** The highest level that a player of the world has reached. It doesn't fall when that player leaves. */
const reachedOf = keptState('buffs.worldLevel', ({ players }: World) => ({
  level: best(players.filter(({ isBot }) => !isBot)),
}));

const best = (players: readonly Player[]): number => Math.max(1, ...players.map(highestLevel));

function noteLevels(world: World): void {
  const reached = reachedOf(world);
  reached.level = Math.max(reached.level, best(world.online));
}

function worldHelp(player: Player) {
  const world_level = Math.max(reachedOf(player.world).level, highestLevel(player));
  const max_level = Math.max(1, world_level - CLOSE);
  const behind = Math.max(0, max_level - highestLevel(player));
  return { world_level, max_level, ratio: WHOLE + Math.min(MOST_HELP, behind * HELP) };
}

/** Returns the multiplier of kill experience for a player behind the world level, and 1 for everybody else. */
export const killExperienceRatio = (player: Player): number => worldHelp(player).ratio / WHOLE;

handle(BagMsg.CS_GET_WORD_LIST, worldHelp);

login.on(({ world }) => noteLevels(world));
second.on((world) => {
  noteLevels(world);
  for (const player of world.online) {
    for (const hero of heroesOf(player)) {
      const effects = effectsOf(player).get(hero.id);
      const over = [...(effects ?? [])].filter(([, until]) => until <= player.game.seconds);
      for (const [item] of over) effects?.delete(item);
      if (over.length > 0) heroChanged(player, hero);
    }
  }
});
