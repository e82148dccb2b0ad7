/*
 * Builds a set of lookup functions on top of the table reader it is given. Many entries are the
 * reader's own functions bound to one table; the others compute a composite key, search a table's
 * values or walk through consecutive ids. The super master lookups share one row function and one
 * level function, so they agree on what level a count has. The list of soul machines is built on
 * the first call and reused afterwards.
 */
import { once } from 'es-toolkit';
import type { Key } from '../ConfigTable';
import type { Pair } from '../rows/Row';
import type { TableReader } from './reader';

/** Lookups for equipment, suits, melting, soul machines, mounts and fashions. */
export function equipmentLookups({ rows, row, need, field, all, list }: TableReader) {
  const machine = row('cfg_soulmachine');
  const superMaster = row('cfg_itemequiphigh');

  // Count 0 has level 0 without needing a row; any other count without a row gives undefined.
  const getSuperMasterRank = (key: number) => (key === 0 ? 0 : superMaster(key)?.lvl);

  return {
    getEquipItem: row('cfg_itemequip'),
    getItemEquipRefineData: row('cfg_itemequiprefine'),
    getGeneralSuitInfo: row('cfg_itemequipsuitstage'),
    getEliteSuitInfo: row('cfg_itemequipsuitintensify'),
    getAllGeneralSuitInfo: all('cfg_itemequipsuitstage'),
    getAllEliteSuitInfo: all('cfg_itemequipsuitintensify'),
    getSuitAttr: row('cfg_itemequipsuitattribute'),
    // The row key is the plain sum of both arguments, and a missing or zero argument gives
    // undefined.
    getArmorSuitByType: (type?: number, rank?: number) =>
      type && rank ? row('cfg_armorSuit')(type + rank) : undefined,

    GetMeltingData: row('cfg_melting'),
    getMeltItem: row('cfg_melting'),
    /** Returns how many levels above `start` an amount of melting experience reaches. */
    getAddRank(start: number, amount: number): number | undefined {
      const levels = rows('cfg_melting');
      let rest = amount;
      let count = 0;
      for (let level = start; level < levels.size; level++) {
        const needed = levels.get(String(level))?.melting;
        if (needed === undefined) continue;
        // If the next two levels need 100 each, 150 pays for the first and leaves 50, so the
        // second makes the rest negative and the result is 1. An amount of exactly 100 also gives
        // 1.
        rest -= needed;
        if (rest < 0) return count;
        count++;
        if (rest === 0) return count;
      }
      return undefined;
    },

    getSuperMasterItem: superMaster,
    getSuperMasterRank,
    /** Returns the first extra-attribute count above `key` that has level `lvl`, or -1. */
    getSuperMasterNextNum(key: number, lvl: number): number {
      for (let count = key + 1; count < rows('cfg_itemequiphigh').size; count++) {
        if (superMaster(count)?.lvl === lvl) return count;
      }
      return -1;
    },
    /** Returns the count at which the level of `key` starts. */
    getSuperMasterCurNum(key: number): number | undefined {
      const rank = getSuperMasterRank(key);
      // Level 0 and a count without a row both end here.
      if (!rank) return undefined;
      for (let count = key; count >= 0; count--) {
        const found = superMaster(count);
        if (!found) return key;
        // If counts 5 to 7 have level 2 and count 4 has level 1, a key of 7 walks down to 4 and
        // returns 5.
        if (found.lvl !== rank) return count + 1;
      }
      return undefined;
    },

    getSoulMachines: once(list('cfg_soulmachine')),
    getSoulMachineItem: machine,
    getSoulMachineItemMatsById: (id: Key) => machine(id)?.materials.map(([material]) => material) ?? [],
    getSoulMachineStrengItem: row('cfg_soulmachinestrengthen'),

    getAllRideItem: all('cfg_ride'),
    getRideItem: row('cfg_ride'),
    getRideMasterItem: row('cfg_rideLv'),
    getRideRefitItem: row('cfg_rideRefit'),
    // Hero 2, part 3 and level 15 give the key 1002315. Levels must stay below 100 and parts below
    // 10, or the keys of different parts and heroes would overlap.
    getRideRenewItem: (hero: number, part: number, lv: number) =>
      row('cfg_rideRefit')(1000000 + 1000 * hero + 100 * part + lv),

    /** Returns the model of a class in a fashion. A dye's model takes precedence. */
    getFashionModelId(fashion: Key, color: Key, classId: number): number | undefined {
      const modelIn = (models?: readonly Pair[]) => models?.find(([owner]) => owner === classId)?.[1];
      const dyed = color ? modelIn(need('cfg_color')(color)?.model) : undefined;
      // A dye without a model for this class falls back to the fashion's own model.
      return dyed ?? (fashion ? modelIn(need('cfg_fashion')(fashion)?.mod_id) : undefined);
    },
    getHeadFrameById: (id: Key) => (id && field('cfg_chatFashion', 'ui_path')(id)) || '',
    getEpithetUeIdByPath: (path?: string) =>
      path
        ? [...rows('cfg_title').values()].filter((title) => title.title_path === path).at(-1)?.title_ue_id
        : undefined,
  };
}
