/*
 * Gives access to the tables for tasks, main line stages, instances, bosses and the guild, almost
 * entirely through functions made by the reader's factories. Tables are read when a lookup is
 * called, not when this object is built, so it can be created before the data is loaded.
 */
import { once } from 'es-toolkit';
import type { Key } from '../ConfigTable';
import type { TableReader } from './reader';

/** Lookups for tasks, the main line, copies, bosses and the guild. */
export function missionLookups({ row, field, all, list, find }: TableReader) {
  // getMainline_arr keeps its first array and hands the same one to every caller, so it must not
  // be changed or requested before the table is loaded. getAdvanceNotice takes the first match in
  // table order, which is the next feature only if rows ascend by `instanceplot`: with 10, 20 and
  // 30, stage 20 gives 30.
  return {
    getMissonItem: row('cfg_mission'),
    getMissionData: row('cfg_mission'),
    getDailyTaskData: row('cfg_missionDaily'),
    getDailyActive: all('cfg_missionDailyactive'),

    getBattleItem: row('cfg_instanceplot'),
    getMainline_arr: once(list('cfg_instanceplot')),
    getBattleSection: field('cfg_instanceplot', 'section'),
    getBattleChapterId: field('cfg_instanceplot', 'chapter'),
    getBattlePos: field('cfg_instanceplot', 'pos'),
    /** Returns the next feature that the main line unlocks after the given stage. */
    getAdvanceNotice: (battle: number) => find('cfg_advanceNotice', ({ instanceplot }) => instanceplot > battle),

    getCopyData: all('cfg_instance'),
    getCopyOneData: row('cfg_instance'),
    getCopyTiredLimit: field('cfg_instance', 'tired_limit'),
    getCopyChangeNum: field('cfg_instance', 'challenge_num'),
    getCopyRadLimit: field('cfg_instance', 'radiation_limit'),
    // Takes the first number of the last entry: [[1, 5], [3, 9]] gives 3. A missing or empty list
    // gives undefined.
    getCopyMaxRebornNum: (type: Key) => row('cfg_instance')(type)?.reborn_time?.at(-1)?.[0],
    getInspireData: row('cfg_inspire'),
    getBossWorldData: all('cfg_instanceBossWorld'),
    getBossWorldOneData: row('cfg_instanceBossWorld'),
    getBossWorldSer_num: field('cfg_instanceBossWorld', 'sort'),
    getNeutralCopyItem: row('cfg_instanceBossDps'),
    /** The table has only one row, so the level is ignored. */
    getQuickBattleData: (_lv?: Key) => row('cfg_quickbattle')(1),

    getGuildLvInfo: row('cfg_sect'),
    getGuildTechnology: row('cfg_sectTechnology'),
    getGuildTechnologyAttr: row('cfg_sectTechnologyAtt'),
    getGuildShopItemById: row('cfg_sectShopItem'),
    getGuildShop: row('cfg_sectShop'),
    getGuildBoxAward: row('cfg_sectBoxAward'),
    getGuildBox: all('cfg_sectBox'),
    getGuildMission: row('cfg_sectRewardMission'),
    getGuildReward: row('cfg_sectReward'),
    getGuildBoss: row('cfg_instanceBossSect'),
  };
}
