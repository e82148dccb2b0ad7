/** Pets, cards and guilds that let a team earn more experience while it fights by itself. */

import type { Player } from '#server/game/Player';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { effectAttributes } from './buffs';
import { attributesOfPiece } from './equipment/pieces';
import { wornBy } from './equipment/worn';
import { guildOf } from './guild/Guild';
import { heroesOf } from './heroes/Hero';

/** Of cfg_attribute, in ten-thousandths. */
const EXPERIENCE = 13002;

const sum = (attributes: readonly Pair[]): number =>
  attributes.reduce((total, [id, value]) => total + (id === EXPERIENCE ? value : 0), 0);

/** What the team's experience cards add: 0.5 for half as much again. A card counts once for the whole team. */
export const potionBonus = (player: Player): number =>
  Math.max(0, ...heroesOf(player).map((hero) => sum(effectAttributes(player, hero)))) / WHOLE;

/** 1 without any. Every pet counts, a card for the whole team but once, and the guild's level. */
export function experienceRate(player: Player): number {
  const { game } = player;
  const heroes = heroesOf(player);
  const pieces = heroes.flatMap((hero) => [...wornBy(player, hero).values()]);
  const lasting = pieces.filter(({ until = Number.POSITIVE_INFINITY }) => until > game.seconds);
  const pets = sum(lasting.flatMap((piece) => attributesOfPiece(game.st, piece)));
  const guild = guildOf(player)?.row.hangup_add_exp ?? 0;
  return 1 + potionBonus(player) + (pets + guild) / WHOLE;
}
