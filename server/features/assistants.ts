/** Assist slots: spare heroes wait in them, and each can fight in place of the line-up hero of its column. */

import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { AssistMsg, type Id } from '#src/proto';
import { demand, pay } from './assets';
import { addSteps, bagOf, giveItems, takeItems } from './bag';
import { isInBarrier } from './barrier/Run';
import { isFunctionOpen } from './functions';
import { addToDeveloped } from './gm/developed';
import { heroChanged } from './heroes/attributes';
import { heroOf, requireLevels } from './heroes/Hero';
import { assistantsOf, ownedHero, positionOf, sparesOf } from './heroes/lineUp';
import { demandConsent, type Loss } from './losses';
import { looksChanged } from './scene';

/** Row of cfg_functionopen. */
const FUNCTION = 401200;

/** Returns the hero id in a slot, by its number from 1. */
const heldIn = (player: Player, index: number): number =>
  assistantsOf(player).slots[index - 1] ?? refuse(Code.assistSlotLocked);

/**
 * Starting and ending a substitution both come through here: an `assistantId` of 0 means that the
 * hero fights himself again. `active` goes by the hero's `index`, which counts from 1, so index 3
 * writes entry 2.
 */
function setFighter(player: Player, ownId: Id, assistantId: number): void {
  const own = heroOf(player, ownId);
  assistantsOf(player).active[own.index - 1] = assistantId;
  heroChanged(player, own);
  looksChanged(player);
}

// A 0 in `slots` is an open but empty slot, and the array's length is the number of open slots.
handle(AssistMsg.slots, (player) => {
  const { slots, active } = assistantsOf(player);
  return { hid: slots, active_hid: active };
});

// Slots open in the order of their row ids. With two open, rows 1 and 2 are done and row 3 is not.
addSteps((player) =>
  [...player.game.tables.cfg_assist_fight_unlock.rows.values()].map(({ id, item_cost }) => ({
    cost: item_cost,
    isDone: id <= assistantsOf(player).slots.length,
  })),
);

handle(AssistMsg.unlockSlot, (player, { index }) => {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
  const { slots } = assistantsOf(player);
  const row = player.game.tables.cfg_assist_fight_unlock.row(index);
  // With two slots open only index 3 passes, so a repeated request is refused before it costs
  // anything.
  if (!row || index !== slots.length + 1) refuse(Code.badRequest);
  const [count, above] = row.lv;
  // The row's level is exclusive: `[5, 100]` is passed on as 5 and 101.
  requireLevels(player, [count, above + 1]);
  // Only the first currency of the row is charged. Without one the price is empty, and `pay` then
  // does nothing.
  const price = row.money_cost?.slice(0, 1) ?? [];
  // Checked ahead of `takeItems`, so that a lack of currency refuses while the player still has
  // the items.
  demand(player, price);
  takeItems(player, row.item_cost ?? []);
  pay(player, price);
  slots.push(0);
  did(player, Deed.assistSlot);
  return { index };
});

handle(AssistMsg.fillSlot, (player, { index, hid }) => {
  const { slots } = assistantsOf(player);
  // A locked slot is refused within `heldIn`, and an empty one yields 0 and passes.
  if (heldIn(player, index)) refuse(Code.assistSlotTaken);
  const { id } = sparesOf(player).find((hero) => hero.id === hid) ?? refuse(Code.noSuchRole);
  // Keeps a hero from filling two slots.
  if (slots.includes(id)) refuse(Code.heroAssists);
  slots[index - 1] = id;
  return { index, hid };
});

/** Outside its slot a hero is back at its own level, also in this week's barrier. */
function levelLoss(player: Player, id: number): Loss[] {
  const { classId } = ownedHero(player, id);
  const name = player.game.st.GetHeroData(classId)?.name ?? '';
  return isInBarrier(player, id) ? [[name, ['本周突破屏障中的等级']]] : [];
}

handle(AssistMsg.emptySlot, (player, { index, agreed }) => {
  const { slots, active } = assistantsOf(player);
  // `||` also catches the 0 of an empty slot, which `??` would let through.
  const id = heldIn(player, index) || refuse(Code.noSuchRole);
  // The substitution has to end first, or `active` would go on naming a hero that no slot holds.
  if (active.includes(id)) refuse(Code.heroFights);
  demandConsent(agreed, levelLoss(player, id));
  slots[index - 1] = 0;
  return { index };
});

handle(AssistMsg.substitute, (player, { hid, active_hid }) => {
  const assistant = ownedHero(player, active_hid);
  // A hero can't stand in for himself, and `hid` must be the hero at whose position the assistant
  // stands.
  if (assistant.id === hid || positionOf(player, assistant).id !== hid) refuse(Code.badRequest);
  setFighter(player, hid, assistant.id);
});

handle(AssistMsg.endSubstitution, (player, { hid }) => setFighter(player, hid, 0));

addToDeveloped((player) => {
  const cards = [...player.game.tables.cfg_item.rows.values()].filter(({ get_heroid }) => get_heroid);
  // `giveItems` hands over all the missing cards or none. Cards already in the bag are left out,
  // so a second run doesn't double them.
  giveItems(
    player,
    cards.filter(({ id }) => bagOf(player).count(id) === 0).map(({ id }) => [id, 1]),
  );
});
