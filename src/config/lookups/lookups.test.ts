/*
 * Runs the combined lookups against small fixture tables, with a few related lookups per case.
 * Every case builds its own lookups, so rows and results cached in one cannot reach another. The
 * error spy is shared by all cases, so a case that counts calls has to clear it first.
 */
import { describe, expect, it, vi } from 'vitest';
import { type FixtureRows, tablesOf } from '../fixture';
import { makeLookups } from './lookups';

const error = vi.fn();

/**
 * Builds the tables once per call and returns the same set at each read; the player's rank is
 * fixed at 3.
 */
function lookupsOf(rows: FixtureRows) {
  const tables = tablesOf(rows);
  return makeLookups(() => tables, { error, currentRank: () => 3 });
}

describe('lookups', () => {
  it('follow a monster to its model', () => {
    // Monster 9 leads through class 1001 to model 5, while monster 10 exists but names no class.
    const st = lookupsOf({
      cfg_monster: [{ id: 9, profession: 1001 }, { id: 10 }],
      cfg_hero: [{ id: 999 }, { id: 1000 }, { id: 1001, model_id: 5 }],
      cfg_mode: [{ id: 5, url: 'bug.lh', headicon: 'bug.png' }],
    });
    expect(st.getMonsterModelRes(9)).toBe('d3Res/d3Models/bug.lh');
    expect(st.getMonsterHeadIcon(9)).toBe('uiRes/headicon/bug.png');
    expect(st.getMonsterHeadIcon(10)).toBe('');
    // Comes from monster 10: its missing `profession` is passed on as the class id, which is why
    // the text contains "undefined".
    expect(error).toHaveBeenCalledWith('获取职业表id:undefined数据为空');
    // Checks both sides of the limit for playable classes, 999 and 1000.
    expect([...st.GetAllHeroData().keys()]).toEqual(['999']);
  });

  it("use the player's military rank when none is given", () => {
    const st = lookupsOf({ cfg_heroMilitaryrank: [{ military_rank: 3, icon: 'c.png' }] });
    // Rank 0 falls back to the player's rank 3, whereas 4 is taken as given and has no row.
    expect(st.getRankRes(0)).toBe('uiRes/advanced/c.png');
    expect(st.getRankRes(4)).toBeUndefined();
  });

  it('list what a drop holds', () => {
    // Drop 1 lists its own entries and drop 2 collects them from packages, of which 5002 has no
    // row and is skipped. Item 20 is a gift that holds drop 2.
    const st = lookupsOf({
      cfg_drop: [
        { id: 1, show_item: [[11, 2]] },
        { id: 2, package_id: [5001, 5002, 5003] },
        { id: 3, package_id: [5001] },
      ],
      cfg_dropPackage: [
        { id: 5001, type: 3, item: [[11, 1]] },
        { id: 5003, item: [[12, 4]], genome: [[41, 2, 7, 1]] },
      ],
      cfg_item: [
        { id: 11, src: 'a.png', rare: 1 },
        { id: 20, dropid: 2 },
      ],
      cfg_gene: [{ id: 41, icon: 'g.png', role_limit: 0 }],
    });
    const frame = 'uiRes/headicon/ty_quality_white.png';
    expect(st.getDetailAllItems(1)).toEqual([{ id: 11, icon: 'a.png', rareFrame: frame, num: 2 }]);
    // Item 12 has no row: it is logged and left out.
    expect(st.getDetailAllItems(2)).toHaveLength(1);
    expect(error).toHaveBeenCalledWith('找不到物品配置：id=12');
    // A gene entry is ordered id, star, level, number, so [41, 2, 7, 1] means star 2 and level 7.
    // A `role_limit` of 0 gives no portrait.
    expect(st.getDetailAllGenes(2)).toMatchObject([{ id: 41, star: 2, lv: 7, num: 1, roleLimitIcon: '' }]);
    // Drop 3 has the single package 5001 of type 3. The three ids of drop 2 are joined into a key
    // that no package has, and drop 9 does not exist, so both give 0.
    expect([st.getGiftType(3), st.getGiftType(2), st.getGiftType(9)]).toEqual([3, 0, 0]);
    // Item 20 itself disappears from the result and its contents take its place; `strg_rank` is 1
    // although the entry has level 7.
    expect(st.getDropGainDataById([{ base_id: 20, num: 1 }])).toEqual({
      items: [{ base_id: 11, num: 1 }],
      genes: [{ base_id: 41, strg_rank: 1, star_rank: 2, limit_id: 0 }],
    });
  });

  it("find a class's model in a dye, else in the fashion", () => {
    const st = lookupsOf({
      cfg_color: [{ color_id: 1, model: [[3, 31]] }, { color_id: 2 }],
      cfg_fashion: [{ id: 5, mod_id: [[3, 50]] }],
    });
    // Each call gives fashion, dye and class. Dye 1 has model 31 for class 3; dye 2 has no models,
    // so fashion 5 supplies 50; class 4 and fashion 0 find nothing.
    const calls: [number, number, number][] = [
      [5, 1, 3],
      [5, 2, 3],
      [5, 0, 4],
      [0, 0, 3],
    ];
    expect(calls.map((call) => st.getFashionModelId(...call))).toEqual([31, 50, undefined, undefined]);
    // Drops the calls of earlier cases, since the check below expects exactly one.
    error.mockClear();
    expect(st.getFashionModelId(6, 0, 3)).toBeUndefined();
    expect(error).toHaveBeenCalledExactlyOnceWith('找不到配置：cfg_fashion id=6');
  });

  it('find the level that an amount reaches', () => {
    const st = lookupsOf({
      cfg_melting: [10, 20, 30, 40].map((melting, index) => ({ lvl: index + 1, melting })),
      cfg_itemequiphigh: [0, 1, 1, 2, 2].map((lvl, count) => ({ count, lvl })),
      cfg_talentGrade: [501, 502, 503].map((id) => ({ id })),
    });
    expect([15, 30, 35, 1000].map((amount) => st.getAddRank(1, amount))).toEqual([1, 2, 2, undefined]);
    // Counts 0 to 4 have levels 0, 1, 1, 2, 2, so level 2 begins at count 3; no count has level 9,
    // hence -1.
    expect([st.getSuperMasterNextNum(1, 2), st.getSuperMasterNextNum(1, 9)]).toEqual([3, -1]);
    expect([st.getSuperMasterCurNum(4), st.getSuperMasterCurNum(0)]).toEqual([3, undefined]);
    // Rows 501 to 503 give talent 5 three levels; talent 6 has no row 601.
    expect([st.getTalentMaxLv(5), st.getTalentMaxLv(6)]).toEqual([3, 0]);
  });

  it('find rows whose key is built from several ids', () => {
    const st = lookupsOf({
      cfg_rideRefit: [{ ride_refit_lv: 1002304 }],
      cfg_geneaffinity: [{ id: 20007, affinity_need: 5 }],
      cfg_geneunlock: [120001, 120002, 120004].map((id) => ({ id })),
      cfg_armorSuit: [{ id: 1003 }],
    });
    expect(st.getRideRenewItem(2, 3, 4)).toBeDefined();
    // The second argument is the high part of the key: 10000 * 2 + 7 = 20007.
    expect(st.getGeneAffineExpLimit(7, 2)).toBe(5);
    // Row 120003 is absent, so the walk ends before 120004.
    expect(st.getAllTalentSkills(12)).toHaveLength(2);
    // Both pairs add up to 1003, yet only the first may find the suit.
    expect([st.getArmorSuitByType(1000, 3)?.id, st.getArmorSuitByType(0, 1003)]).toEqual([1003, undefined]);
  });

  it('return rows in their order and groups', () => {
    const st = lookupsOf({
      cfg_uiview: [
        { id: 1, btnId: 5, order: 2 },
        { id: 2, btnId: 5 },
        { id: 3, btnId: 5, order: 1 },
        { id: 4, btnId: 0 },
      ],
      cfg_compoundAll: [
        { id: 1, open_id: 7, sort: 2 },
        { id: 2, open_id: 7, sort: 1 },
        { id: 3, open_id: 8, sort: 1 },
      ],
      cfg_recharge: [
        { id: 1, type: 1 },
        { id: 2, type: 2 },
      ],
    });
    // View 2 has no `order` and therefore comes last.
    expect(st.getViewCfgByBtnId(5)?.map(({ id }) => id)).toEqual([3, 1, 2]);
    expect(st.getViewCfgByBtnId(6)).toBeUndefined();
    // Groups follow the table, and the rows within a group follow `sort`.
    expect(st.getComposeAllDataSortByType().map((group) => group.map(({ id }) => id))).toEqual([[2, 1], [3]]);
    // Type 0 means all products, and a type without products gives undefined rather than an empty
    // list.
    expect([0, 2, 3].map((type) => st.getAllRechargeData(type)?.length)).toEqual([2, 1, undefined]);
    expect(st.getTimeLimlitedGiftMid()).toBe(406);
  });
});
