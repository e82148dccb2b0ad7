import { keepApart } from '#server/features/bag/index';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { PART_BAG_CAPACITY } from '#src/config/boosterArmor';
import { ArmorMsg, type Id } from '#src/proto';

export interface Part {
  readonly armor_id: number;
  /** Row of cfg_armorEquip. */
  readonly config_id: number;
}

/** Column `type` of cfg_item. */
const ARMOR_PART = 16;

/** The parts that no hero wears, by armor id. */
export const partBagOf = keptState('boosterArmor.bag', (_: Player) => new Map<Id, Part>());

export const partsInBag = (player: Player): Part[] => [...partBagOf(player).values()];
export const partInBag = (player: Player, id: Id): Part => partBagOf(player).get(id) ?? refuse(Code.noSuchItem);
export const partRow = ({ game }: Player, configId: number) => game.tables.cfg_armorEquip.row(configId);

export function putInBag(player: Player, part: Part): Part {
  partBagOf(player).set(part.armor_id, part);
  return part;
}

const makePart = (player: Player, config_id: number): Part =>
  putInBag(player, { armor_id: player.game.nextId(), config_id });

const room = (player: Player): number => (player.game.st.generalCfg(PART_BAG_CAPACITY) ?? 0) - partBagOf(player).size;

export function demandRoom(player: Player): void {
  if (room(player) < 1) refuse(Code.partBagFull);
}

/** Returns how many parts of a config make one of the next rank, or undefined at the top rank. */
export const neededFor = (player: Player, configId: number): number | undefined =>
  partRow(player, configId + 1) && partRow(player, configId)?.need_num;

/** Replaces equal parts by one of the next rank. */
export function compose(player: Player, parts: readonly Part[]): Part {
  for (const { armor_id } of parts) partBagOf(player).delete(armor_id);
  return makePart(player, parts[0]!.config_id + 1);
}

/** Composes until nothing is left to compose. Returns the new parts that were not used up again. */
export function composeAll(player: Player): Part[] {
  const before = new Set(partsInBag(player));
  // The iterator also visits the parts made on the way.
  for (const { config_id } of partBagOf(player).values()) {
    const needed = neededFor(player, config_id);
    const equal = partsInBag(player).filter((part) => part.config_id === config_id);
    if (needed && equal.length >= needed) compose(player, equal.slice(0, needed));
  }
  return partsInBag(player).filter((part) => !before.has(part));
}

keepApart(ARMOR_PART, {
  room,
  full: Code.partBagFull,
  add(player, items) {
    const armor_list = items.flatMap(([id, count]) => Array.from({ length: count }, () => makePart(player, id)));
    player.push(ArmorMsg.ON_NEW_PART_GOT, { armor_list });
  },
});
