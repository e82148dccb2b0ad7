/*
 * Keeps what each hero wears and turns it into the hero's attributes and skills. The other
 * functions reach the kept state through wornBy, which hands out the live map of a hero. A piece
 * whose rent has run out stays in its slot, but piecesInUse leaves it out, so it gives neither
 * attributes of its own nor skills. Both contributions are registered when the module is loaded.
 */
import type { Stack } from '#server/features/bag/Store';
import { addAttributes, addSkills } from '#server/features/heroes/attributes';
import { type Hero, heroesOf } from '#server/features/heroes/Hero';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import type { Pair } from '#src/config/rows/Row';
import type { Id } from '#src/proto';
import { attributesOfPiece, isOver, superiorOf } from './pieces';

/** Worn pieces by hero, then by slot. */
const clothesOf = keptState('equipment.clothes', (_: Player) => new Map<number, Map<number, Stack>>());

/** Returns a hero's worn pieces by slot. */
export function wornBy(player: Player, { id }: Hero): Map<number, Stack> {
  const clothes = clothesOf(player);
  const worn = clothes.get(id) ?? new Map<number, Stack>();
  // A new map is stored at once, because callers change the returned map directly. Without this,
  // the first piece put on a hero would be lost.
  clothes.set(id, worn);
  return worn;
}

/** Returns the hero who wears a piece. */
export const wearerOf = (player: Player, id: Id): Hero | undefined =>
  heroesOf(player).find((hero) => [...wornBy(player, hero).values()].some((piece) => piece.id === id));

/**
 * Gives undefined for a piece that no hero wears, which lets a caller go on to search the bag.
 */
export const wornPiece = (player: Player, id: Id): Stack | undefined =>
  heroesOf(player)
    .flatMap((hero) => [...wornBy(player, hero).values()])
    .find((piece) => piece.id === id);

export const superiorCount = (player: Player, hero: Hero): number =>
  [...wornBy(player, hero).values()].reduce((sum, piece) => sum + superiorOf(player.game.st, piece).length, 0);

/** Returns the worn pieces whose rent has not run out. */
const piecesInUse = (player: Player, hero: Hero): Stack[] =>
  [...wornBy(player, hero).values()].filter((piece) => !isOver(player.game, piece));

addSkills((hero, player) =>
  piecesInUse(player, hero)
    .flatMap(({ kind }) => player.game.st.getEquipItem(kind)?.equip_skill ?? [])
    .map((cfg_skill_id) => ({ cfg_skill_id, lvl: 1 })),
);

addAttributes((hero, player): Pair[] => {
  const { st } = player.game;
  const pieces = piecesInUse(player, hero).flatMap((piece) => attributesOfPiece(st, piece));
  // The bonus goes by the total over all slots: pieces with 2 and 3 superior attributes look up 5.
  // Without a row for that total there is no bonus.
  const { attribute_high = [] } = st.getSuperMasterItem(superiorCount(player, hero)) ?? {};
  return [...pieces, ...attribute_high];
});
