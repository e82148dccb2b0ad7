/** The uses of each item, derived from the tables that charge it. "使用" on a material opens its first use. */

import { uniq } from 'es-toolkit';
import assistSlots from '#content/tables/cfg_assist_fight_unlock';
import bloodSteps from '#content/tables/cfg_bloodstrengthen';
import chatLooks from '#content/tables/cfg_chatFashion';
import colours from '#content/tables/cfg_color';
import stoneLevels from '#content/tables/cfg_energystoneStrengthen';
import stoneHoles from '#content/tables/cfg_energystoneUnlock';
import fashions from '#content/tables/cfg_fashion';
import fashionLevels from '#content/tables/cfg_fashionUpgrade';
import footprints from '#content/tables/cfg_footEffect';
import footprintLevels from '#content/tables/cfg_footLv';
import affinities from '#content/tables/cfg_geneaffinity';
import fusions from '#content/tables/cfg_genefuse';
import geneLevels from '#content/tables/cfg_genelv';
import geneUnlocks from '#content/tables/cfg_geneunlock';
import ranks from '#content/tables/cfg_heroMilitaryrank';
import copies from '#content/tables/cfg_instance';
import personalBosses from '#content/tables/cfg_instanceBossPerson';
import refinings from '#content/tables/cfg_itemequiprefine';
import equipmentLevels from '#content/tables/cfg_itemequipstrengthen';
import eliteSuits from '#content/tables/cfg_itemequipsuitintensify';
import generalSuits from '#content/tables/cfg_itemequipsuitstage';
import reagents from '#content/tables/cfg_reagent';
import mountLevels from '#content/tables/cfg_rideLv';
import refits from '#content/tables/cfg_rideRefit';
import soulMachines from '#content/tables/cfg_soulmachine';
import tactics from '#content/tables/cfg_tactics';
import drones from '#content/tables/cfg_uav';
import vipGrades from '#content/tables/cfg_viplv';
import { DRAW_ITEM } from '#src/config/treasures';
import { cells, counted, listed } from './cells';
import { workbenches } from './recipes';
import { talentItems } from './talents';

/**
 * One screen on which items are spent. An item may belong to several uses, and a view may have
 * several entries.
 */
export interface Use {
  /** Row of cfg_uiview. */
  readonly view: number;
  /** True if heroes need it to grow, in which case its costs must be obtainable by playing. */
  readonly isGrowth: boolean;
  /** True if it has a last step, after which the player can sell what is left. */
  readonly ends?: boolean;
  /**
   * Item ids without duplicates, merged from all the cost columns passed to the builder.
   */
  readonly items: readonly number[];
}

/**
 * The base of the four builders. It leaves ends unset, which reads as false, so uses built by it
 * are treated as having no last step.
 */
const growth = (view: number, ...items: number[][]): Use => ({ view, isGrowth: true, items: uniq(items.flat()) });
/**
 * Copies the result of growth and adds only the flag, so a change to how items are merged reaches
 * all four builders.
 */
const endingGrowth = (view: number, ...items: number[][]): Use => ({ ...growth(view, ...items), ends: true });
/**
 * The override must follow the spread. Placed before it, it would be overwritten by the true that
 * growth sets.
 */
const extra = (view: number, ...items: number[][]): Use => ({ ...growth(view, ...items), isGrowth: false });
/**
 * Builds on extra rather than growth, so it keeps isGrowth false while setting ends.
 */
const endingExtra = (view: number, ...items: number[][]): Use => ({ ...extra(view, ...items), ends: true });

/**
 * The order is significant, because usesOf preserves it and the first match is the one that opens.
 * The workbenches come last, so an item that is both a growth cost and a recipe ingredient leads
 * to the growth screen: one charged by equipment levels and by a recipe opens 392001. One table
 * can feed two uses with different flags, as the drones do: their activate column ends, their ores
 * column does not. Reagents are listed by their own ids instead of a cost column. The entry costs
 * of personal bosses and instance copies count as growth, so they too must be obtainable by
 * playing.
 */
export const uses: readonly Use[] = [
  growth(392001, counted(cells(equipmentLevels, 'item'))),
  growth(392002, counted(cells(generalSuits, 'suit_item')), counted(cells(eliteSuits, 'intensify_item'))),
  growth(390302, counted(cells(geneUnlocks, 'cost_item'))),
  growth(390303, counted(cells(geneLevels, 'cost_item'))),
  growth(390304, counted(cells(fusions, 'cost_item'))),
  growth(390305, counted(cells(affinities, 'item_need'))),
  growth(390403, counted(cells(refinings, 'item'))),
  endingGrowth(391301, counted(cells(ranks, 'need_item'))),
  endingGrowth(391602, counted(cells(mountLevels, 'item_cost'))),
  growth(391603, counted(cells(refits, 'item_cost'))),
  endingGrowth(392004, counted(cells(bloodSteps, 'cost'))),
  endingGrowth(392005, listed(cells(reagents, 'id'))),
  growth(392011, counted(cells(stoneLevels, 'cost')), counted(cells(stoneHoles, 'unlock_cost'))),
  endingGrowth(392501, counted(cells(drones, 'activate'))),
  growth(392502, counted(cells(drones, 'ores'))),
  endingGrowth(400401, counted(cells(tactics, 'stuff'))),
  endingGrowth(400901, counted(cells(soulMachines, 'materials'))),
  endingGrowth(401200, counted(cells(assistSlots, 'item_cost'))),
  growth(391102, counted(cells(personalBosses, 'expend'))),
  growth(391103, counted(cells(copies, 'item_cost'))),
  extra(400601, [talentItems.reset, talentItems.shortReset]),
  endingExtra(
    401301,
    counted(cells(fashions, 'activation_cost')),
    counted(cells(fashionLevels, 'upgrade_cost')),
    counted(cells(colours, 'cost')),
  ),
  endingExtra(401311, counted(cells(footprints, 'activation_cost')), counted(cells(footprintLevels, 'upgrade_cost'))),
  endingExtra(390109, counted(cells(chatLooks, 'activation'))),
  extra(390102, counted(cells(vipGrades, 'experience_item'))),
  extra(392014, [DRAW_ITEM]),
  ...workbenches.map(({ view, recipes }) =>
    growth(view, counted(cells(recipes, 'props')), listed(cells(recipes, 'equipments').flat())),
  ),
];

/**
 * Returns the uses in table order, so element 0 is the preferred one. An item that nothing charges
 * gets an empty array, which callers must expect before reading the first use.
 */
export const usesOf = (itemId: number): Use[] => uses.filter(({ items }) => items.includes(itemId));
