/** Bonuses to idle experience from pets, cards and guilds. */

import type { Player } from '#server/game/Player';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { effectAttributes } from './buffs';
import { attributesOfPiece } from './equipment/pieces';
import { wornBy } from './equipment/worn';
import { guildOf } from './guild/Guild';
import { heroesOf } from './heroes/Hero';

/** Row of cfg_attribute. Its values are in ten-thousandths. */
const EXPERIENCE = 13002;

const sum = (attributes: readonly Pair[]): number =>
  attributes.reduce((total, [id, value]) => total + (id === EXPERIENCE ? value : 0), 0);

/** Returns the bonus from experience cards, such as 0.5 for +50%. A card counts once for the whole team. */
export const potionBonus = (player: Player): number =>
  Math.max(0, ...heroesOf(player).map((hero) => sum(effectAttributes(player, hero)))) / WHOLE;

/**
 * Returns the experience multiplier, 1 without bonuses. Every pet counts, a team card counts once, and so does the
 * guild's level.
 */
export function experienceRate(player: Player): number {
  const { game } = player;
  const heroes = heroesOf(player);
  const pieces = heroes.flatMap((hero) => [...wornBy(player, hero).values()]);
  const lasting = pieces.filter(({ until = Number.POSITIVE_INFINITY }) => until > game.seconds);
  const pets = sum(lasting.flatMap((piece) => attributesOfPiece(game.st, piece)));
  const guild = guildOf(player)?.row.hangup_add_exp ?? 0;
  return 1 + potionBonus(player) + (pets + guild) / WHOLE;
}
