/** Bonuses to idle experience from pets, cards, guilds and the world level. */

import { sortBy, uniq } from 'es-toolkit';
import type { Player } from '#server/game/Player';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { effectAttributes, effectsOn, killExperienceRatio } from './buffs';
import { attributesOfPiece } from './equipment/pieces';
import { wornBy } from './equipment/worn';
import { guildOf } from './guild/Guild';
import { heroesOf } from './heroes/Hero';
import { earningsOf } from './stageProgress';

/** Row of cfg_attribute. Its values are in ten-thousandths. */
const EXPERIENCE = 13002;

const sum = (attributes: readonly Pair[]): number =>
  attributes.reduce((total, [id, value]) => total + (id === EXPERIENCE ? value : 0), 0);

/** Returns the bonus from experience cards, such as 0.5 for +50%. A card counts once for the whole team. */
export const potionBonus = (player: Player, time?: number): number =>
  Math.max(0, ...heroesOf(player).map((hero) => sum(effectAttributes(player, hero, time)))) / WHOLE;

const wornPieces = (player: Player) => heroesOf(player).flatMap((hero) => [...wornBy(player, hero).values()]);

/**
 * Returns the experience multiplier, 1 without bonuses. Every pet counts, a team card counts once, and so does the
 * guild's level. The help for players behind the world level multiplies all of it.
 */
export function experienceRate(player: Player, time = player.game.seconds): number {
  const lasting = wornPieces(player).filter(({ until = Number.POSITIVE_INFINITY }) => until > time);
  const pets = sum(lasting.flatMap((piece) => attributesOfPiece(player.game.st, piece)));
  const guild = guildOf(player)?.row.hangup_add_exp ?? 0;
  return (1 + potionBonus(player, time) + (pets + guild) / WHOLE) * killExperienceRatio(player);
}

/** Returns what the player earns now in some time in the field, with all bonuses. */
export function idleIncome(player: Player, seconds: number): { exp: number; gold: number } {
  const { exp, gold } = earningsOf(player, seconds);
  return { exp: Math.floor(exp * experienceRate(player)), gold };
}

/** Returns when the running bonuses will end, each with the multiplier from then on. */
export function comingRates(player: Player): Pair[] {
  const effects = heroesOf(player).flatMap((hero) => effectsOn(player, hero).map(([, until]) => until));
  const pieces = wornPieces(player).flatMap(({ until = 0 }) => (until > player.game.seconds ? until : []));
  return sortBy(uniq([...effects, ...pieces]), [Number]).map((end) => [end, experienceRate(player, end)]);
}
