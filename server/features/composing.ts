/** Makes equipment and items by recipes. */

import { sortBy, sum, uniq } from 'es-toolkit';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, needsChanged } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { ItemType } from '#src/config/itemKinds';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { EquipMsg, type Id } from '#src/proto';
import { demand, pay } from './assets';
import {
  addNeed,
  addNextCosts,
  bagOf,
  Delivery,
  demandNeed,
  isUseful,
  isWorthOffering,
  stillNeeded,
  takeItems,
} from './bag';
import type { Stack } from './bag/Store';
import { canWear, isOutgrown } from './equipment/better';
import { scoreOf } from './equipment/pieces';
import { wearerOf, wornBy, wornPiece } from './equipment/worn';
import { isFunctionOpen } from './functions';
import { heroChanged } from './heroes/attributes';
import type { Hero } from './heroes/Hero';
import { composeLosses, demandConsent } from './losses';

type Recipe = Tables['cfg_compound'];

/**
 * Caps one request in a category that allows batches; elsewhere a request makes exactly one.
 */
const MOST = 99;

/** The deed of each category, by the row of cfg_functionopen that unlocks it. */
const deeds: Readonly<Record<number, number>> = {
  380601: Deed.composeEquipment,
  380602: Deed.composeMecha,
  380603: Deed.composeItem,
  380604: Deed.forgeWeapon,
  380605: Deed.forgeJewellery,
};

/** How often the player has used each recipe. */
const usesOf = keptState('composing.uses', (_: Player) => new Map<number, number>());

const categoriesOf = ({ game }: Player) => [...game.tables.cfg_compoundAll.rows.values()];

/**
 * Yields nothing for an id without a row, so callers check the result before using it.
 */
const recipeOf = ({ game }: Player, id: number) => game.tables.cfg_compound.row(id);

/** Returns how often the player can still use the recipe. */
const usesLeft = (player: Player, { id, max }: Recipe): number =>
  max ? max - (usesOf(player).get(id) ?? 0) : Number.POSITIVE_INFINITY;

/**
 * Ingredients are as useful as what they make, except for the shards of something that can be composed only so often.
 */
addNeed((player, { id, type }) => {
  // A recipe without this ingredient drops out, which also avoids multiplying 0 by infinity. One
  // whose product is no longer needed stays in as 0, so a shard with no purpose left ends up with
  // a need of 0 instead of undefined.
  const counts = [...player.game.tables.cfg_compound.rows.values()].flatMap((recipe) => {
    const [, count = 0] = recipe.props?.find(([item]) => item === id) ?? [];
    if (count === 0) return [];
    if (stillNeeded(player, recipe.item_id) === 0) return 0;
    return count * usesLeft(player, recipe);
  });
  // Ten shards per use, with a limit of 3 and one use spent, make a need of 10 * 2 = 20. Other
  // ingredients get a number only if a recipe without a limit still wants them, and then the sum
  // is infinite.
  const isLimited = type === ItemType.Chip && counts.length > 0;
  return isLimited || counts.includes(Number.POSITIVE_INFINITY) ? sum(counts) : undefined;
});

/** Whether it makes sense to compose the item. */
function isWanted(player: Player, product: number): boolean {
  // Equipment counts until the player has outgrown it, and gifts count regardless of what the
  // player owns.
  const type = player.game.st.GetItemData(product)?.type;
  if (type === ItemType.Equipment) return !isOutgrown(player, product);
  return type === ItemType.Gift || isUseful(player, product);
}

// Offers the full ingredient list of a recipe as one cost, not just the amount of this kind,
// because the product takes all of them together.
addNextCosts((player, kind) => {
  const isShard = player.game.st.GetItemData(kind)?.type === ItemType.Chip;
  return [...player.game.tables.cfg_compound.rows.values()].flatMap((recipe) => {
    const { item_id, max, props = [] } = recipe;
    // All that such shards can make is among the limited needs already.
    if ((isShard && max) || usesLeft(player, recipe) === 0) return [];
    return props.some(([item]) => item === kind) && isWanted(player, item_id) ? [props] : [];
  });
});

/** Leaves out the recipes whose product the player has no more use for. */
const listMessage = (player: Player) => ({
  compound_list: categoriesOf(player)
    .flatMap(({ group_id }) => group_id)
    .filter((id) => isWorthOffering(player, recipeOf(player, id)?.item_id ?? 0))
    .map((small_card_id) => ({ small_card_id, compound_times: usesOf(player).get(small_card_id) ?? 0 })),
});

handle(EquipMsg.REQ_SMALLCALD, listMessage);
// The list is filtered by what the player still needs, so it has to be sent again when the needs
// change.
needsChanged.on((player) => player.push(EquipMsg.REQ_SMALLCALD, listMessage(player)));

/** Returns the weakest pieces of these kinds. */
function weakest(player: Player, kinds: readonly number[]): Stack[] {
  // Pieces with fewer refinements go first, whatever their score; the score only decides between
  // equals. The sorted array is a copy, so taking pieces out of it leaves the bag alone.
  const left = sortBy(bagOf(player).all, [
    ({ refined = [] }) => refined.length,
    (piece) => scoreOf(player.game, piece),
  ]);
  return kinds.flatMap((kind) => {
    const place = left.findIndex((piece) => piece.kind === kind);
    // Taking the piece out keeps it from being found twice when a kind is repeated. A kind that is
    // lacking makes the result shorter, which piecesFor then refuses.
    return place < 0 ? [] : left.splice(place, 1);
  });
}

/** Returns the pieces that a recipe consumes. Clients that choose none of a kind lose the weakest. */
function piecesFor(player: Player, recipe: Recipe, kinds: readonly number[], chosen: readonly Id[]): Stack[] {
  const { equipments = [] } = recipe;
  if (kinds.length !== equipments.length) refuse(Code.notEnoughMaterial);
  // The kinds are matched by position: the first must be among those that the first slot accepts,
  // and so on.
  if (!equipments.every((accepted, slot) => accepted.includes(kinds[slot]!))) refuse(Code.badRequest);
  // Without the set, one piece named twice could fill two slots. Worn pieces are looked up only if
  // the recipe lets the player choose them.
  const named = [...new Set(chosen)].map(
    (id) => (recipe.choose_wear && wornPiece(player, id)) || bagOf(player).get(id),
  );
  const pieces = named.length > 0 ? named : weakest(player, kinds);
  // The order counts here too: the right pieces named in another order than their kinds are
  // refused.
  const isExact = pieces.length === kinds.length && pieces.every(({ kind }, slot) => kind === kinds[slot]);
  return isExact ? pieces : refuse(Code.notEnoughMaterial);
}

/** Uses the pieces up. Returns the heroes' slots that are empty now. */
function useUp(player: Player, pieces: readonly Stack[]): [Hero, number][] {
  // A piece lies either in the bag or in a hero's slot, and is removed from where it is. Only the
  // worn ones yield a pair of hero and slot, which fillSlot needs later.
  return pieces.flatMap(({ id }) => {
    const wearer = wearerOf(player, id);
    if (!wearer) bagOf(player).remove(id);
    const worn = wearer ? wornBy(player, wearer) : new Map<number, Stack>();
    const place = [...worn].find(([, piece]) => piece.id === id)?.[0];
    if (!wearer || !place) return [];
    worn.delete(place);
    return [[wearer, place]];
  });
}

/** The new piece takes the slot of a worn one that went into it, if the hero may wear it. */
function fillSlot(player: Player, slots: readonly [Hero, number][], made: Stack | undefined): void {
  if (slots.length === 0) return;
  const part = player.game.st.getEquipItem(made?.kind ?? 0)?.parts;
  // Of several freed slots, the first that matches the new piece's part and whose hero may wear it
  // wins.
  const [heir] = slots.find(([hero, place]) => made && place === part && canWear(player, hero, made)) ?? [];
  // Removing the piece from the bag hands it over to the slot, so it is not in both places.
  if (heir && made && part) wornBy(player, heir).set(part, bagOf(player).remove(made.id));
  // Heroes who gave a piece have changed even if nothing replaced it. One who gave two is reported
  // once.
  heroChanged(player, ...uniq(slots.map(([hero]) => hero)));
}

// Everything that can be checked comes before the first item is taken. After that only the roll
// can stop the composing, and the remaining steps rely on their order.
handle(EquipMsg.SyntheticEquip, (player, body) => {
  const { tar_item_id, item_id_list = [], goods_id = 0, compose_num, piece_id_list = [], agreed } = body;
  const { game } = player;
  // A missing number and 0 both mean one.
  const count = compose_num || 1;
  const recipe = recipeOf(player, tar_item_id);
  const category = categoriesOf(player).find(({ group_id }) => group_id.includes(tar_item_id));
  if (!recipe || !category || count < 1 || count > (category.batch ? MOST : 1)) {
    return refuse(Code.badRequest);
  }
  if (!isFunctionOpen(player, category.open_id)) refuse(Code.notOpen);
  // Includes this request: with a limit of 5 and 3 uses spent, composing 3 more gives 6 and is
  // refused.
  const uses = (usesOf(player).get(recipe.id) ?? 0) + count;
  if (recipe.max && uses > recipe.max) refuse(Code.composeLimit);
  demandNeed(player, recipe.item_id, count);

  const times = ([id, amount]: Pair): Pair => [id, amount * count];
  const price = recipe.cost ? [times(recipe.cost)] : [];
  const items = (recipe.props ?? []).map(times);
  // The single id counts only if the list is empty. With neither, the weakest pieces are used.
  const chosen = piece_id_list.length > 0 || !goods_id ? piece_id_list : [goods_id];
  const pieces = piecesFor(player, recipe, item_id_list, chosen);
  demand(player, price);
  // Room is judged before anything is taken, so the slots about to be emptied are added. Worn
  // pieces occupy none in the bag and are left out.
  const freed = bagOf(player).slotsLeftBy(items) + pieces.filter(({ id }) => !wearerOf(player, id)).length;
  const delivery = new Delivery(player, { items: [[recipe.item_id, count]] }, freed).demandRoom();
  demandConsent(agreed, composeLosses(player, recipe.item_id, pieces, items));
  takeItems(player, items);
  pay(player, price);
  // Failure comes after items and price are taken, but before the pieces are used up and the use
  // is counted. A recipe without a probability has the full chance.
  if (game.random() * WHOLE >= (recipe.probability ?? WHOLE)) refuse(Code.composeFailed);
  const slots = useUp(player, pieces);
  // Noted after the old pieces are gone and before the delivery, so that ids not in this set
  // belong to what was just made.
  const before = new Set(bagOf(player).all.map(({ id }) => id));
  delivery.give();
  const made = bagOf(player).all.filter(({ id, kind }) => kind === recipe.item_id && !before.has(id));
  fillSlot(player, slots, made[0]);
  usesOf(player).set(recipe.id, uses);
  // Categories missing from the table count only as the general deed.
  const own = deeds[category.open_id];
  for (const kind of [Deed.compose, ...(own ? [own] : [])]) did(player, kind, count);
  return {
    equip_id: made.map(({ id }) => id),
    base_id: recipe.item_id,
    tar_item_id,
    current_compound_time: uses,
    compose_num: count,
  };
});
