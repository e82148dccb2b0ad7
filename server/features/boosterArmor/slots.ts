import { maxBy } from 'es-toolkit';
import type { Hero } from '#server/features/heroes/Hero';
import { hasWonStage } from '#server/features/stageProgress';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { familyOf, isUpgradeOf, rankOf, reachedLevels } from '#src/config/boosterArmor';
import { type Part, partBagOf, partRow, partsInBag, putInBag } from './partBag';

const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8, 9];

/** The parts that a hero wears, by slot number. */
export const slotsOf = keptState('boosterArmor.slots', (_: Hero) => new Map<number, Part>());

export function isSlotOpen(player: Player, hero: Hero, slot: number): boolean {
  const row = player.game.tables.cfg_armorSuitUnlock.row(slot);
  if (!row) return false;
  return hero.level >= (row.lv_unlock ?? 0) && (!row.instance_unlock || hasWonStage(player, row.instance_unlock));
}

export const slotsMessage = (player: Player, hero: Hero) => ({
  hero_id: hero.id,
  pos_list: SLOTS.map((index_id) => ({
    index_id,
    flag: isSlotOpen(player, hero, index_id),
    ...slotsOf(hero).get(index_id),
  })),
});

const wornConfigs = (hero: Hero): number[] => Array.from(slotsOf(hero).values(), ({ config_id }) => config_id);

export const wears = (hero: Hero, configId: number): boolean => wornConfigs(hero).includes(configId);

export const wornRows = (player: Player, hero: Hero) => wornConfigs(hero).flatMap((id) => partRow(player, id) ?? []);

export const suitLevelsOf = (player: Player, hero: Hero) =>
  slotsOf(hero).size > 0 ? reachedLevels(wornRows(player, hero), player.game.tables.cfg_armorSuit.rows.values()) : [];

/** Moves a part from the bag into a slot. Returns the part that it replaces, which is in the bag now. */
export function install(player: Player, hero: Hero, slot: number, part: Part): Part | undefined {
  const replaced = slotsOf(hero).get(slot);
  partBagOf(player).delete(part.armor_id);
  slotsOf(hero).set(slot, part);
  return replaced && putInBag(player, replaced);
}

/** Swaps in higher ranks of the worn families, then fills the empty slots. Returns whether anything changed. */
export function installBest(player: Player, hero: Hero): boolean {
  const slots = slotsOf(hero);
  const isNewFamily = (configId: number) => wornConfigs(hero).every((worn) => familyOf(worn) !== familyOf(configId));
  // Among equal ranks a family that the hero lacks goes first.
  const worth = ({ config_id }: Part): number => 2 * rankOf(config_id) + Number(isNewFamily(config_id));
  const empty = SLOTS.filter((slot) => !slots.has(slot) && isSlotOpen(player, hero, slot));
  let hasChanged = false;
  for (const slot of [...slots.keys(), ...empty]) {
    const worn = slots.get(slot)?.config_id;
    const fitting = partsInBag(player).filter(
      ({ config_id }) => !wears(hero, config_id) && (!worn || isUpgradeOf(config_id, worn)),
    );
    const best = maxBy(fitting, worth);
    if (!best) continue;
    install(player, hero, slot, best);
    hasChanged = true;
  }
  return hasChanged;
}
