/** Booster armour: parts in the heroes' slots, their suits, and composing them. */
import { giveItems } from '#server/features/bag/index';
import { isFunctionOpen } from '#server/features/functions';
import { addCommand, within } from '#server/features/gm/commands';
import { addToDeveloped } from '#server/features/gm/developed';
import { addAttributes, addSkills, heroChanged } from '#server/features/heroes/attributes';
import { heroesOf, heroOf } from '#server/features/heroes/Hero';
import { handle } from '#server/game/handlers';
import { Deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { ArmorMsg } from '#src/proto';
import { compose, composeAll, demandRoom, neededFor, partInBag, partRow, partsInBag, putInBag } from './partBag';
import { install, installBest, isSlotOpen, slotsMessage, slotsOf, suitLevelsOf, wears, wornRows } from './slots';

/** Row of cfg_functionopen. */
const FUNCTION = 401501;

function demandOpen(player: Player): void {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
}

const allSlots = (player: Player) => ({ hero_pos_list: heroesOf(player).map((hero) => slotsMessage(player, hero)) });
const wholeBag = (player: Player) => ({ armor_list: partsInBag(player) });

// Both the single parts and the suit levels they reach give attributes, while skills come from the
// suit levels alone. The values are worked out from the slots, so each change to a slot has to be
// followed by `heroChanged`.
addAttributes((hero, player) =>
  [...wornRows(player, hero), ...suitLevelsOf(player, hero)].flatMap(({ attribute = [] }) => attribute),
);
addSkills((hero, player) =>
  suitLevelsOf(player, hero).flatMap(({ skill_id = [] }) =>
    skill_id.map(([cfg_skill_id, lvl]) => ({ cfg_skill_id, lvl })),
  ),
);

login.on((player) => player.push(ArmorMsg.ON_NEW_PART_GOT, wholeBag(player)));

handle(ArmorMsg.REQ_ALL_ARMOR_INFO, allSlots);
handle(ArmorMsg.REQ_ARMOR_BAG_INFO, wholeBag);

handle(ArmorMsg.REQ_INSTALL_ARMOR_PART, (player, { hero_id, index_id, armor_id }) => {
  demandOpen(player);
  const hero = heroOf(player, hero_id);
  if (!isSlotOpen(player, hero, index_id)) refuse(Code.partSlotClosed);
  const part = partInBag(player, armor_id);
  // A hero can't wear two parts of the same config. The slot to be filled counts too, so a part
  // can't be replaced by its equal.
  if (wears(hero, part.config_id)) refuse(Code.partWorn);
  const replaced = install(player, hero, index_id, part);
  // `install` has already put the replaced part back in the bag; this only tells the client. No
  // room check is needed, because the new part leaves the bag first.
  if (replaced) player.push(ArmorMsg.ON_NEW_PART_GOT, { armor_list: [replaced] });
  heroChanged(player, hero);
  did(player, Deed.armorPart);
});

handle(ArmorMsg.REQ_ARMOR_TAKE_OFF, (player, { hero_id, index_id }) => {
  const hero = heroOf(player, hero_id);
  const part = slotsOf(hero).get(index_id) ?? refuse(Code.partSlotEmpty);
  // The check comes before the part leaves its slot, so with a full bag the hero keeps wearing it.
  demandRoom(player);
  slotsOf(hero).delete(index_id);
  heroChanged(player, hero);
  return putInBag(player, part);
});

handle(ArmorMsg.REQ_ARMOR_COMPOSE, (player, { armor_id }) => {
  demandOpen(player);
  // Repeated ids collapse here, so one part can't count as several.
  const parts = [...new Set(armor_id)].map((id) => partInBag(player, id));
  const { config_id } = parts[0] ?? refuse(Code.badRequest);
  const needed = neededFor(player, config_id) ?? refuse(Code.highestLevel);
  // Both lengths matter. If 3 parts are needed, the ids 5, 5, 6 give only 2 parts, and 5, 5, 6, 7
  // give 3 parts from 4 ids; both are refused.
  const isExact = parts.length === needed && armor_id.length === needed;
  if (!isExact || parts.some((part) => part.config_id !== config_id)) refuse(Code.badRequest);
  return compose(player, parts);
});

handle(ArmorMsg.REQ_ONEKEY_INSTALL, (player) => {
  demandOpen(player);
  // `filter` calls `installBest` for its effect as well as its result: it moves the parts, and the
  // set keeps the heroes that changed.
  const changed = new Set(heroesOf(player).filter((hero) => installBest(player, hero)));
  if (changed.size === 0) refuse(Code.noPartToInsert);
  // A part that a later hero has put back may suit an earlier one.
  for (const hero of heroesOf(player)) if (installBest(player, hero)) changed.add(hero);
  // The set holds each hero once, even if both passes changed it.
  heroChanged(player, ...changed);
  did(player, Deed.armorPart);
  return { ...allSlots(player), ...wholeBag(player) };
});

handle(ArmorMsg.REQ_ONEKEY_COMPOSE, (player) => {
  demandOpen(player);
  const add_list = composeAll(player);
  if (add_list.length === 0) refuse(Code.noPartsToCompose);
  return { add_list, ...wholeBag(player) };
});

// A missing or zero `num` counts as 1.
addCommand('add_armor_equip', (player, { id, num }) => {
  if (!partRow(player, id)) refuse(Code.noSuchItem);
  giveItems(player, [[id, within(num || 1, 1, 999)]]);
});

addToDeveloped((player) => {
  // Only parts in the bag count here, not those that heroes wear.
  if (partsInBag(player).length > 0) return;
  const rows = [...player.game.tables.cfg_armorEquip.rows.values()];
  // Armour parts use their item id as the row id of cfg_armorEquip, so the table's ids can be
  // given as items.
  giveItems(
    player,
    rows.filter(({ rank }) => rank === 1).map(({ id }) => [id, 4]),
  );
});
