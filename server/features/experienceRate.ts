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

/** 1 without any. Every pet counts, a card for the whole team but once, and the guild's level. */
export function experienceRate(player: Player): number {
  const { game } = player;
  const heroes = heroesOf(player);
  const pieces = heroes.flatMap((hero) => [...wornBy(player, hero).values()]);
  const lasting = pieces.filter(({ until = Number.POSITIVE_INFINITY }) => until > game.seconds);
  const pets = sum(lasting.flatMap((piece) => attributesOfPiece(game.st, piece)));
  const cards = Math.max(0, ...heroes.map((hero) => sum(effectAttributes(player, hero))));
  const guild = guildOf(player)?.row.hangup_add_exp ?? 0;
  return 1 + (pets + cards + guild) / WHOLE;
}
