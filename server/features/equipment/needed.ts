/** Which pieces of equipment the player has a use for. Everything that melts or sells them asks here. */
import { difference, groupBy, sortBy } from 'es-toolkit';
import type { Stack } from '#server/features/bag/Store';
import { bagOf } from '#server/features/bag/stores';
import { heroesOf } from '#server/features/heroes/Hero';
import { LARGEST_TEAM } from '#server/features/heroes/lineUp';
import type { Player } from '#server/game/Player';
import type { Id } from '#src/proto';
import { isBetterFor, isOutgrown } from './better';
import { scoreOf } from './pieces';

/** What a piece is good for. */
export type Purpose = 'wear' | 'compose' | 'newHero';

const partOf = ({ game }: Player, { kind }: Stack): number => game.st.getEquipItem(kind)?.parts ?? 0;

/** Returns how many heroes have yet to join the team. */
export const missingHeroes = (player: Player): number => LARGEST_TEAM - heroesOf(player).length;

/** Returns the pieces, by default the bag's, that make a hero stronger. Those with enough better ones are left out. */
export function wantedPieces(player: Player, pieces: readonly Stack[] = bagOf(player).all): ReadonlySet<Id> {
  const { game } = player;
  const heroes = heroesOf(player);
  const lowestLevel = Math.min(...heroes.map(({ level }) => level));
  const useful = pieces.flatMap((piece) => {
    const { parts: part, equip_lvl = 0 } = game.st.getEquipItem(piece.kind) ?? {};
    const wanting = part ? heroes.filter((hero) => isBetterFor(player, hero, piece)).length : 0;
    return wanting > 0 ? { id: piece.id, part, wanting, level: Math.max(lowestLevel, equip_lvl), piece } : [];
  });
  const ranked = sortBy(useful, [({ piece }) => -scoreOf(game, piece)]);
  const wanted = ranked.filter(({ part, wanting, level }, rank) => {
    const better = ranked.slice(0, rank).filter((other) => other.part === part && other.level <= level);
    return better.length < wanting;
  });
  return new Set(wanted.map(({ id }) => id));
}

/** Returns the best pieces of each part, one for each hero who has yet to join the team. */
function piecesForNewHeroes(player: Player, pieces: readonly Stack[]): Stack[] {
  const usable = pieces.filter((piece) => scoreOf(player.game, piece) > 0);
  return Object.values(groupBy(usable, (piece) => partOf(player, piece))).flatMap((same) =>
    sortBy(same, [(piece) => -scoreOf(player.game, piece)]).slice(0, missingHeroes(player)),
  );
}

/** Returns how many pieces of a kind a recipe takes whose product could make a hero stronger. */
export function neededToCompose(player: Player, kind: number): number {
  const counts = [...player.game.tables.cfg_compound.rows.values()].map(({ item_id, equipments = [] }) => {
    const slots = equipments.filter((accepted) => accepted.includes(kind)).length;
    return slots > 0 && !isOutgrown(player, item_id) ? slots : 0;
  });
  return Math.max(0, ...counts);
}

/** Returns the pieces that recipes take. Refined ones are too dear for that. */
function ingredients(player: Player, pieces: readonly Stack[]): Stack[] {
  const plain = pieces.filter(({ refined }) => !refined?.length);
  return Object.values(groupBy(plain, ({ kind }) => kind)).flatMap((same) =>
    same.slice(0, neededToCompose(player, same[0]!.kind)),
  );
}

/** Returns those of the pieces that the player needs besides the rest of the bag, by id, and what for. */
export function neededPieces(player: Player, pieces: readonly Stack[]): ReadonlyMap<Id, Purpose> {
  const ids = new Set<Id>(pieces.map(({ id }) => id));
  const parts = new Set(pieces.map((piece) => partOf(player, piece)));
  const others = bagOf(player).all.filter((piece) => !ids.has(piece.id) && parts.has(partOf(player, piece)));
  // Of equal pieces the first are chosen.
  const all = [...others, ...pieces].filter((piece) => partOf(player, piece) > 0);
  const wanted = wantedPieces(player, all);
  const left = all.filter(({ id }) => !wanted.has(id));
  const forRecipes = ingredients(player, left);
  const forNewHeroes = piecesForNewHeroes(player, difference(left, forRecipes));
  const needed: [Id, Purpose][] = [
    ...[...wanted].map((id): [Id, Purpose] => [id, 'wear']),
    ...forRecipes.map(({ id }): [Id, Purpose] => [id, 'compose']),
    ...forNewHeroes.map(({ id }): [Id, Purpose] => [id, 'newHero']),
  ];
  return new Map(needed.filter(([id]) => ids.has(id)));
}
