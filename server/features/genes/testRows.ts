/*
 * Supplies small configuration tables for genes, so that tests can work with a few known rows.
 * Rows that follow a pattern are computed from their level: level 2 gets quality 2 and attribute
 * amount 200, while hero_lv stays 1 until level 3 raises it to 9. The genes share one skill list
 * but differ in their optional columns, so they are not interchangeable in a test.
 */
import type { FixtureRows } from '#src/config/fixture';

/** One skill per star. */
const skill = [1, 2, 3].map((level) => [900, level] as const);
const shards = 200102;
/**
 * Levelling, fusing, unlocking and affinity rows all name this item, so changing the id changes
 * their costs together.
 */
const catalyst = 200104;

/** A few genes for a team of the test server; new players begin with the first three. */
export const geneRows: FixtureRows = {
  cfg_gene: [
    { id: 41002, name: '豹', skill_id: skill, resolve_needs: 0, resolve_item: [shards, 2], instanceplot: 5, icon: 'b' },
    { id: 41003, name: '蝎', skill_id: skill, resolve_needs: 0, resolve_item: [shards, 3], icon: 'x' },
    { id: 41004, name: '岩', skill_id: skill, role_limit: 2, resolve_item: [shards, 4], icon: 'y' },
  ],
  cfg_genelv: [1, 2, 3].map((lv) => ({
    lv,
    hero_lv: lv === 3 ? 9 : 1,
    quality: lv,
    attribute: [[11001, 100 * lv]],
    cost_item: [[catalyst, 1]],
    cost_gold: [[2, 100]],
  })),
  cfg_genefuse: [
    { lv: 1, cost_self_gene: [0, 1], cost_other_gene: [0, 1], cost_item: [[catalyst, 1]] },
    { lv: 2, attribute: [[11001, 1000]] },
  ],
  cfg_geneunlock: [
    { id: 100101, lv: 1, need_lv: 1, cost_item: [[catalyst, 1]] },
    { id: 100102, lv: 2 },
  ],
  cfg_geneaffinity: [
    { id: 1001000, lv: 0, affinity_need: 10, item_need: [[catalyst, 25]] },
    { id: 1001001, lv: 1, affinity_need: 20, skill: 500_000, attribute: [[11001, 7]] },
  ],
  cfg_genestarlvl: [
    { id: 1, need: 11, show: 1 },
    { id: 2, need: 21, show: 2 },
  ],
  cfg_geneinjection: [{ id: 100102, hero_id: 1, name: '甲-乙', wear_unlock: 1 }],
  cfg_general: [
    { id: 1, value: 10 },
    { id: 3, value: 6 },
    { id: 33, value2: [[5, 10]] },
    { id: 93, value: 10 },
  ],
};
