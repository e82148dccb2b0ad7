/** Putting on and taking off equipment. */

import { uniq } from 'es-toolkit';
import { bagOf } from '#server/features/bag/index';
import type { Stack } from '#server/features/bag/Store';
import { heroChanged } from '#server/features/heroes/attributes';
import { type Hero, heroesOf, heroOf } from '#server/features/heroes/Hero';
import { standing } from '#server/features/tasks/standing';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { bestFor } from './better';
import { panelOf, scoresOf } from './panel';
import { isOver } from './pieces';
import { wornBy } from './worn';
import './melting';
import './pets';
import { EquipMsg, HeroMsg } from '#src/proto';

handle(HeroMsg.RoleEquipProto, (player, { hid }) => panelOf(player, heroOf(player, hid)));
handle(HeroMsg.RolesScoreProto, (player) => ({
  hero_equip_score: heroesOf(player).map((hero) => scoresOf(player, hero)),
}));

// Counts what is worn now, so the number falls when a piece is taken off.
standing.set(Deed.wear, (player) => heroesOf(player).reduce((sum, hero) => sum + wornBy(player, hero).size, 0));

const rowOf = ({ game }: Player, { kind }: Stack) => game.st.getEquipItem(kind);

/** The replaced piece goes into the bag slot that the new piece frees. */
function putOn(player: Player, hero: Hero, piece: Stack): void {
  // A missing row, a low level and an expired piece are refused before the bag or the hero
  // changes.
  const row = rowOf(player, piece) ?? refuse(Code.badRequest);
  if (hero.level < (row.equip_lvl ?? 0)) refuse(Code.levelTooLow, row.equip_lvl ?? 0);
  if (isOver(player.game, piece)) refuse(Code.expired);
  const bag = bagOf(player);
  const worn = wornBy(player, hero);
  const before = worn.get(row.parts);
  // Has to come before `put`: in a full bag the old piece would otherwise find no place.
  bag.remove(piece.id);
  if (before) bag.put(before);
  worn.set(row.parts, piece);
}

/** Pushes the hero's new attributes and reports the deed to tasks. */
function dressed(player: Player, hero: Hero): void {
  heroChanged(player, hero);
  did(player, Deed.wear);
}

handle(EquipMsg.WearEquipProto, (player, { hid, eid }) => {
  const hero = heroOf(player, hid);
  putOn(player, hero, bagOf(player).get(eid));
  dressed(player, hero);
  return { hid };
});

handle(EquipMsg.UnWearEquipProto, (player, { hid, pos }) => {
  const hero = heroOf(player, hid);
  const worn = wornBy(player, hero);
  const piece = worn.get(pos) ?? refuse(Code.noSuchItem);
  // The piece goes into the bag before it leaves the hero, so if the bag refuses it, it stays
  // worn.
  bagOf(player).put(piece);
  worn.delete(pos);
  // Not `dressed`, as taking a piece off must not count as the deed of wearing one.
  heroChanged(player, hero);
  return { hid, eid: piece.id };
});

/** Puts the piece into each slot with which the hero is strongest. */
handle(EquipMsg.WearAllEquipsProto, (player, { hid }) => {
  const hero = heroOf(player, hid);
  // Only slots for which the bag has a piece can change; goods that are no equipment have no row
  // and drop out.
  const parts = uniq(bagOf(player).all.flatMap((piece) => rowOf(player, piece)?.parts ?? []));
  const changed = parts.filter((part) => {
    // Judges with the pieces already put on for earlier slots, since the fight power is that of
    // the whole hero. What it returns has passed `canWear`, so `putOn` doesn't refuse it for its
    // level or time.
    const best = bestFor(player, hero, part);
    if (best) putOn(player, hero, best);
    return best;
  });
  if (changed.length === 0) refuse(Code.nothingBetter);
  // One update and one deed for the whole set, however many slots changed.
  dressed(player, hero);
  return { hid };
});
