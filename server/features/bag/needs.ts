import { sum, sumBy } from 'es-toolkit';
import { itemsChanged, needsChanged } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import { ItemType } from '#src/config/itemKinds';
import type { Pair } from '#src/config/rows/Row';
import { storesOf } from './stores';

/** Returns how many pieces of an item the player can still put to use, or undefined if the feature doesn't use it. */
type Need = (player: Player, item: Tables['cfg_item']) => number | undefined;

/** A step of something that ends, such as a bloodline's next rank, and whether the player has taken it. */
export interface Step {
  readonly cost: readonly Pair[] | undefined;
  readonly isDone: boolean;
}

const needs: Need[] = [];
/** Those of `needs` that come from `addSteps`. */
const stepNeeds: Need[] = [];
/** Return the costs of the steps that the player could take next, at least of those that take this kind of item. */
const nextCosts: ((player: Player, kind: number) => readonly (readonly Pair[] | undefined)[])[] = [];

/** Registers a use of items of which a player needs only so many, such as a mount's card. */
export const addNeed = (need: Need): void => void needs.push(need);

/** Registers what a growth takes next, if it needs ordinary items of which nobody can have too many. */
export const addNextCosts = (costsOf: (typeof nextCosts)[number]): void => void nextCosts.push(costsOf);

/** Registers items that only pay for steps: once all are done, nobody needs them any more. */
export function addSteps(stepsOf: (player: Player) => readonly Step[]): void {
  // Most questions are about other items, and the steps can be many.
  const materialsOf = stateOf(
    (player: Player) => new Set(stepsOf(player).flatMap(({ cost = [] }) => cost.map(([kind]) => kind))),
  );
  const need: Need = (player, { id }) => {
    if (!materialsOf(player).has(id)) return undefined;
    const left = stepsOf(player).flatMap(({ cost = [], isDone }) => (isDone ? [] : cost));
    return sumBy(left, ([kind, count]) => (kind === id ? count : 0));
  };
  addNeed(need);
  stepNeeds.push(need);
}

/** Returns what each feature that needs the item needs of it. */
function neededBy(features: readonly Need[], player: Player, kind: number): number[] {
  const item = player.game.st.GetItemData(kind);
  return item ? features.flatMap((need) => need(player, item) ?? []) : [];
}

/** Returns how many pieces the player can use in total, or infinity for ordinary items. */
function usefulInAll(player: Player, kind: number): number {
  const counts = neededBy(needs, player, kind);
  return counts.length > 0 ? sum(counts) : Number.POSITIVE_INFINITY;
}

function held(player: Player, kind: number): number {
  const { bag, storage } = storesOf(player);
  return bag.count(kind) + storage.count(kind);
}

/** Returns how many more pieces are useful besides those that the player has. Every offer of an item asks this. */
export function stillNeeded(player: Player, kind: number): number {
  return Math.max(0, usefulInAll(player, kind) - held(player, kind));
}

/** The items that a list of offers has asked about, and whether the player needed them when that was last checked. */
const offeredOf = stateOf((_: Player) => new Map<number, boolean>());

/** Whether to offer an item to the player. When that changes, `needsChanged` happens. */
export function isWorthOffering(player: Player, kind: number): boolean {
  const offered = offeredOf(player);
  const isNeeded = stillNeeded(player, kind) > 0;
  if (!offered.has(kind)) offered.set(kind, isNeeded);
  return isNeeded;
}

itemsChanged.on(({ player, kinds }) => {
  const offered = offeredOf(player);
  const changed = [...offered].filter(([kind, was]) => kinds.has(kind) && stillNeeded(player, kind) > 0 !== was);
  for (const [kind, was] of changed) offered.set(kind, !was);
  if (changed.length > 0) needsChanged.happen(player);
});

/** Returns how many pieces any next step takes at most. */
function neededNext(player: Player, kind: number): number {
  // Hundreds of pieces may be melted at once, and none of these costs is one.
  if (player.game.st.GetItemData(kind)?.type === ItemType.Equipment) return 0;
  const costs = nextCosts.flatMap((costsOf) => costsOf(player, kind));
  return Math.max(0, ...costs.flatMap((cost = []) => cost.flatMap(([item, count]) => (item === kind ? count : []))));
}

/** Whether the player has a use for the item, be it limited or not. */
export function isUseful(player: Player, kind: number): boolean {
  const left = stillNeeded(player, kind);
  return Number.isFinite(left) ? left > 0 : neededNext(player, kind) > 0;
}

/**
 * Whether the player can give away pieces of an item and won't miss them. He keeps all that he needs of it, and of what
 * he needs without end, enough for any next step.
 */
export function isSpare(player: Player, kind: number, count: number): boolean {
  const limited = neededBy(needs, player, kind).filter(Number.isFinite);
  return held(player, kind) - count >= sum(limited) + neededNext(player, kind);
}

/** Whether the player can use up pieces of an item and still has enough for all steps that take this very item. */
export const isSpareForSteps = (player: Player, kind: number, count: number): boolean =>
  held(player, kind) - count >= sum(neededBy(stepNeeds, player, kind));

/** Refuses to use up an item that does nothing for the player any more. */
export function demandUse(player: Player, kind: number): void {
  if (usefulInAll(player, kind) === 0) refuse(Code.notNeeded);
}

/** Refuses to sell the player more of an item than he can use. Of the last pack, one piece must be useful. */
export function demandNeed(player: Player, kind: number, count = 1, pack = 1): void {
  const most = stillNeeded(player, kind);
  if (most === 0) refuse(Code.notNeeded);
  if (count - pack >= most) refuse(Code.moreThanNeeded, most);
}
