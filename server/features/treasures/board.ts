/** The treasure board: the player chooses four prizes of a layer, then draws its cells without replacement. */
import { sortBy, sumBy, uniq } from 'es-toolkit';
import { addNeed, demandNeed } from '#server/features/bag/needs';
import { bagOf, takeItems } from '#server/features/bag/stores';
import { giveOrMail } from '#server/features/mails';
import { handle } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { candidatesOf, DRAW_ITEM, fixedPrizesOf, GRAND_SLOT, PRIZE_SLOTS } from '#src/config/treasures';
import { type Pt_location, TreasureMsg } from '#src/proto';
import { campaign, demandOpen, huntOf, type Layer } from './hunt';

const drawPrice: readonly Pair[] = [[DRAW_ITEM, 1]];

/** One key for each cell that is left, as long as the campaign lasts. */
addNeed((player, { id }) => {
  if (id !== DRAW_ITEM) return undefined;
  if (campaign.isOver(player)) return 0;
  const { tables } = player.game;
  const layers = uniq([...tables.cfg_treasurefever.rows.values()].map(({ lv }) => lv));
  // A layer has one cell for each chosen and each fixed prize. Three layers with 12 fixed prizes
  // each make 3 × (4 + 12) = 48 cells, so after 5 draws the need is 43. Layers whose prizes are
  // not chosen yet count as well.
  const cells = sumBy(layers, (layer) => PRIZE_SLOTS + fixedPrizesOf(tables, layer).length);
  return cells - sumBy([...huntOf(player).layers.values()], ({ draws }) => draws.length);
});

/**
 * A draw's `place` is a cell of the board and not a prize slot, so the two can only be matched by
 * `type_id`. This relies on the chosen prizes of a layer being different, which both handlers that
 * set prizes check.
 */
const isDrawn = ({ prizes, draws }: Layer, slot: number): boolean =>
  draws.some(({ type_id }) => type_id === prizes[slot]?.type_id);

function chosenLayer(player: Player, layer: number): Layer {
  demandOpen(player);
  return huntOf(player).layers.get(layer) ?? refuse(Code.prizesNotChosen);
}

/** The count comes from the table, whatever the request says. */
function prizeFor(player: Player, layer: number, place: number, type_id: number): Pt_location {
  // The lookup doubles as validation: an item that is not a candidate for this slot of this layer
  // is refused.
  const [, number] =
    candidatesOf(player.game.tables, layer, place).find(([item]) => item === type_id) ?? refuse(Code.badRequest);
  // One of the grand prizes is always useful, but a strong player may have enough of most others.
  if (place === GRAND_SLOT) demandNeed(player, type_id);
  return { type_id, place, number };
}

handle(TreasureMsg.choosePrizes, (player, { top_prize: { layer, location_list } }) => {
  demandOpen(player);
  const { layers } = huntOf(player);
  const below = layers.get(layer - 1);
  // Layer 1 is open from the start. Layer 3 needs the grand prize of layer 2 to be drawn, and a
  // layer below without chosen prizes blocks it too.
  if (layer > 1 && !(below && isDrawn(below, GRAND_SLOT))) refuse(Code.layerLocked);
  // Sorting makes the index of a prize equal to its slot, which `isDrawn` and `changePrize` rely
  // on.
  const prizes = sortBy(location_list, ['place']).map(({ place, type_id }) => prizeFor(player, layer, place, type_id));
  // Places 0, 1, 2, 3 pass, while 0, 1, 1, 3 fail at index 2.
  const fillsEachSlot = prizes.length === PRIZE_SLOTS && prizes.every(({ place }, slot) => place === slot);
  const areDifferent = new Set(prizes.map(({ type_id }) => type_id)).size === prizes.length;
  // A layer is chosen once; storing it again would wipe its draws. Later changes go through
  // `changePrize`, one slot at a time.
  if (layers.has(layer) || !fillsEachSlot || !areDifferent) refuse(Code.badRequest);
  layers.set(layer, { prizes, draws: [] });
  return { top_prize: { layer, location_list: prizes } };
});

handle(TreasureMsg.changePrize, (player, { layer, place, type_id }) => {
  const chosen = chosenLayer(player, layer);
  if (place >= PRIZE_SLOTS || chosen.prizes.some((prize) => prize.type_id === type_id)) refuse(Code.badRequest);
  // A drawn prize stays in its slot. Replacing it would make `isDrawn` lose the match, and for the
  // grand slot that would lock the next layer again.
  if (isDrawn(chosen, place)) refuse(Code.alreadyClaimed);
  chosen.prizes[place] = prizeFor(player, layer, place, type_id);
  return { layer, place, type_id };
});

handle(TreasureMsg.draw, (player, { layer, place }) => {
  const { tables, random } = player.game;
  const { prizes, draws } = chosenLayer(player, layer);
  const left = [...prizes.map(({ type_id, number }): Pair => [type_id, number]), ...fixedPrizesOf(tables, layer)];
  // `left` still holds the whole layer here, so its length is the number of cells. The check must
  // come before drawn prizes are removed.
  if (place >= left.length) refuse(Code.badRequest);
  if (draws.some((draw) => draw.place === place)) refuse(Code.alreadyClaimed);
  if (!bagOf(player).has(drawPrice)) refuse(Code.noDrawItem);
  // Each earlier draw removes one matching entry, so when a layer holds the same item and count
  // twice, the second copy stays available.
  for (const { type_id, number } of draws) {
    const index = left.findIndex(([item, count]) => item === type_id && count === number);
    if (index >= 0) left.splice(index, 1);
  }
  takeItems(player, drawPrice);
  // The cell does not decide the prize. With 16 prizes left, a random value of 0.5 takes index 8.
  // Something is left, because the requested cell is still undrawn and each draw removed at most
  // one prize.
  const [type_id, number] = left[Math.floor(random() * left.length)]!;
  draws.push({ type_id, place, number });
  giveOrMail(player, { items: [[type_id, number]] }, '探索物资', '探索到的物资随信寄上。');
  return { layer, type_id, place, number };
});
