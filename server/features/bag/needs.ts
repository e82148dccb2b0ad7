import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { storesOf } from './stores';

/** Returns how many pieces of an item the player can still put to use, or undefined if the feature sets no limit. */
type Need = (player: Player, item: Tables['cfg_item']) => number | undefined;

const needs: Need[] = [];

/** Registers a limit for items of which a player needs only so many, such as a mount's card. */
export const addNeed = (need: Need): void => void needs.push(need);

/** Returns how many pieces the player can use in total, or infinity for ordinary items. */
function usefulInAll(player: Player, kind: number): number {
  const item = player.game.st.GetItemData(kind);
  return Math.min(...needs.map((need) => (item && need(player, item)) ?? Number.POSITIVE_INFINITY));
}

function held(player: Player, kind: number): number {
  const { bag, storage } = storesOf(player);
  return bag.count(kind) + storage.count(kind);
}

/** Returns how many more pieces are useful besides those that the player has. Every offer of an item asks this. */
export function stillNeeded(player: Player, kind: number): number {
  return Math.max(0, usefulInAll(player, kind) - held(player, kind));
}

/** Whether the player can give away pieces of an item and still has all that are useful. */
export function isSpare(player: Player, kind: number, count: number): boolean {
  const most = usefulInAll(player, kind);
  return most === Number.POSITIVE_INFINITY || held(player, kind) - count >= most;
}

/** Refuses to sell the player more of an item than he can use. */
export function demandNeed(player: Player, kind: number, count = 1): void {
  const most = stillNeeded(player, kind);
  if (most < count) refuse(most === 0 ? Code.notNeeded : Code.moreThanNeeded, most);
}
