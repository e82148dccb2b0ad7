/*
 * Checks how server hero data becomes fighter configs, both for the player's team and for a side
 * described by a report. The managers are replaced by small stubs whose return values can be
 * recognised in the expected configs.
 */
import { expect, test } from 'vitest';
import { useTables } from '#src/ecs/testTables';
import { plainFeatures, setManagers } from '#src/framework/testManagers';
import type { Pt_WarHeroAtt } from '#src/proto';
import { getFighterCfgs, warHeroAtt2FighterCfg } from './fighterConfigs';

const hero = (hid: number, hero_lvl = 3): Pt_WarHeroAtt => ({
  heroatt: { hid, hero_id: 1, index_id: 1, att_list: [{ att_id: 11023, att_value: 5 }] },
  camp_type: 1,
  hero_lvl,
  fightPower: 10,
  rank_grade: 2,
  skill_items: [],
  p_skill_items: [],
});

test('the last hero of the list is the leader and shows the title', () => {
  useTables({ cfg_title: [{ id: 7, title_path: 'title/7.png' }] });
  const role_m = {
    getRoleById: (hid: number) => (hid === 3 ? { h_name: '阿三', grade: 8 } : undefined),
    // Position 7 alone is equipped, whichever hero is asked for, so the expected '701' shows that
    // the wing is read from there.
    getEquipingIdByPos: (_hid: number, pos: number) => (pos === 7 ? 701 : undefined),
  };
  setManagers({ ...plainFeatures(), role_m, YMain: { plyId: 9 }, epithet: { wear: { displayid: 7 } } });
  const heroes = [hero(1), hero(2), hero(3)];
  expect(warHeroAtt2FighterCfg(heroes)).toMatchObject([
    { heroId: 3, isLeader: true, title: 'title/7.png', heroName: '阿三', lvl: 3, wingId: '701', move_speed: 5 },
    { heroId: 2, isLeader: false, title: '', heroName: '1', lvl: 3 },
    { heroId: 1, isLeader: false, title: '' },
  ]);
  // The reversal has to work on a copy, or the caller's list would change its order.
  expect(heroes.map(({ heroatt }) => heroatt.hid)).toEqual([1, 2, 3]);
});

test('only heroes whose genes are known show their effect', () => {
  // Joining both arguments lets the expected '1/4' prove that class 1 and level 4 arrive in this
  // order.
  const getGeneUnlockID = (classId: number, level: number) => `${classId}/${level}`;
  setManagers({ ...plainFeatures(), gene_m: { getGeneInjectionEffectID: () => '', getGeneUnlockID } });
  const heroMap = new Map([[2, { name: '乙', geneUnlockLv: 4 }]]);
  const side = { playerInfo: {}, campType: 2, heroMap };
  // Hero 1 is missing from heroMap, so it is named after its place in the reversed list, 1, and
  // gets no gene id. The side's campType 2 wins over the heroes' own camp_type 1.
  expect(getFighterCfgs([hero(1), hero(2)], side)).toMatchObject([
    { heroId: 2, heroName: '乙', geneUnlockId: '1/4', campType: 2, lvl: 3 },
    { heroId: 1, heroName: '1', geneUnlockId: undefined, campType: 2 },
  ]);
});
