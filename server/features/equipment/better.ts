/**
 * Which pieces make a hero stronger. Everything that chooses pieces for the player asks here: the fight power decides,
 * and a piece's score only tells where to look.
 */
import { maxBy } from 'es-toolkit';
import type { Stack } from '#server/features/bag/Store';
import { bagOf } from '#server/features/bag/stores';
import { heroPower } from '#server/features/heroes/attributes';
import { isFullyGrown } from '#server/features/heroes/experience';
import { type Hero, heroesOf } from '#server/features/heroes/Hero';
import type { Player } from '#server/game/Player';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { attributesOfPiece, highestScore, isOver, scoreOf } from './pieces';
import { wornBy } from './worn';

/** A piece with less than this share of the worn one's score is weaker for every hero. */
const CLOSE = 0.7;
/** Above the scores of all other pieces. */
const KEPT_SCORE = 99_999;

const rowOf = ({ game }: Player, { kind }: Stack) => game.st.getEquipItem(kind);

export const canWear = (player: Player, hero: Hero, piece: Stack): boolean =>
  hero.level >= (rowOf(player, piece)?.equip_lvl ?? 0) && !isOver(player.game, piece);

/** Returns the hero's fight power with the piece in its slot. */
function powerWith(player: Player, hero: Hero, piece: Stack): number {
  const worn = wornBy(player, hero);
  const { parts = 0 } = rowOf(player, piece) ?? {};
  const before = worn.get(parts);
  worn.set(parts, piece);
  const power = heroPower(player, hero);
  if (before) worn.set(parts, before);
  else worn.delete(parts);
  return power;
}

/** Whether the piece would make the hero stronger. The hero's level doesn't matter. */
export function isBetterFor(player: Player, hero: Hero, piece: Stack): boolean {
  const { game } = player;
  const worn = wornBy(player, hero).get(rowOf(player, piece)?.parts ?? 0);
  const score = scoreOf(game, piece);
  if (score === 0 || score < CLOSE * (worn ? scoreOf(game, worn) : 0)) return false;
  return powerWith(player, hero, piece) > heroPower(player, hero);
}

/** Whether a worn piece is there for the experience it brings. Then no stronger one replaces it by itself. */
const isKept = (player: Player, worn: Stack | undefined): boolean =>
  worn !== undefined &&
  !isFullyGrown(player) &&
  !isOver(player.game, worn) &&
  attributesOfPiece(player.game.st, worn).some(([id]) => id === att.kill_monster_exper_add_rate);

/** Returns the bag's piece with which the hero is strongest, if it beats the worn one. */
export function bestFor(player: Player, hero: Hero, part: number): Stack | undefined {
  if (isKept(player, wornBy(player, hero).get(part))) return undefined;
  const better = bagOf(player).all.filter(
    (piece) => rowOf(player, piece)?.parts === part && canWear(player, hero, piece) && isBetterFor(player, hero, piece),
  );
  return better.length > 1 ? maxBy(better, (piece) => powerWith(player, hero, piece)) : better[0];
}

/** Whether every hero wears something better than any piece of the kind can be. */
export function isOutgrown(player: Player, kind: number): boolean {
  const { game } = player;
  const best = highestScore(game, kind);
  return heroesOf(player).every((hero) => {
    const worn = wornBy(player, hero).get(game.st.getEquipItem(kind)?.parts ?? 0);
    return worn && (isKept(player, worn) || scoreOf(game, worn) >= best);
  });
}

/**
 * Returns the score of a worn piece for the client, which takes every piece with a higher one for better. So it is raised
 * to that of pieces that would only seem better.
 */
export function wornScore(player: Player, hero: Hero, part: number, worn: Stack): number {
  const { game } = player;
  if (isKept(player, worn)) return KEPT_SCORE;
  const score = scoreOf(game, worn);
  const seeming = bagOf(player).all.filter(
    (piece) =>
      rowOf(player, piece)?.parts === part &&
      scoreOf(game, piece) > score &&
      canWear(player, hero, piece) &&
      !isBetterFor(player, hero, piece),
  );
  return Math.max(score, ...seeming.map((piece) => scoreOf(game, piece)));
}
