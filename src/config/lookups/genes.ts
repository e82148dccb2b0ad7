/*
 * Serves rows and single fields of the gene, talent and tactic tables by key, and computes what no
 * single key gives. Some lookups build a numeric key from several ids, others scan a table or walk
 * consecutive keys until one is absent. Talents per class and tactics found by level are kept for
 * the life of the returned object; the rest reads through the reader at each call.
 */
import { memoize } from 'es-toolkit';
import type { Key } from '../ConfigTable';
import type { TableReader } from './reader';

/** Lookups for genes, talents and tactics. */
export function geneLookups({ rows, row, field, all, find }: TableReader) {
  const gene = row('cfg_gene');
  const resolveItem = field('cfg_gene', 'resolve_item');
  // Holds hits only, so a level that was not found is searched for again on the next call.
  const tacticsByLevel = new Map<number, Tables['cfg_tactics']>();

  // Compares with undefined because 0 is a valid part of the key: a = 7 and b = 2 read row 20007.
  const getGeneAffineItem = (a?: number, b?: number) =>
    a === undefined || b === undefined ? undefined : row('cfg_geneaffinity')(10000 * b + a);

  return {
    GetGeneItemData: gene,
    GetGeneOneResolveItem: () => find('cfg_gene', () => true)?.resolve_item,
    GetGeneResolveItem: resolveItem,
    GetGeneResolveGain: resolveItem,
    GetGeneResolveNeed: field('cfg_gene', 'resolve_needs'),
    GetGeneSort: field('cfg_gene', 'sort'),
    GetGeneStrgNeeds: field('cfg_gene', 'evolve__needs'),
    GetGeneStarNeeds: field('cfg_gene', 'fuse_needs'),
    GetGeneGroup: field('cfg_gene', 'good_partners'),
    GetGeneSkill: (id: Key, index = 0) => gene(id)?.skill_id?.[index],
    getGeneResolveItem: row('cfg_geneBreak'),
    getAllGeneResolve: all('cfg_geneBreak'),
    getGeneLvItem: row('cfg_genelv'),
    // Row maps are keyed by strings, so a plain number would never match.
    ifHadGeneLvItem: (lv: Key) => rows('cfg_genelv').has(String(lv)),
    getGeneWearGrade: field('cfg_genelv', 'hero_lv'),
    getGeneAffineItem,
    getGeneAffineExpLimit: (a?: number, b?: number) => getGeneAffineItem(a, b)?.affinity_need,
    getGeneFuseItem: row('cfg_genefuse'),
    getGeneFuseCostSelfGene: field('cfg_genefuse', 'cost_self_gene'),
    getGeneFuseCostOtherGene: field('cfg_genefuse', 'cost_other_gene'),
    getAllTalentSkills(hero: number) {
      const skills: Tables['cfg_geneunlock'][] = [];
      // Stops at the first gap, so the keys of a hero must be consecutive: with rows 120001,
      // 120002 and 120004, hero 12 gets two skills.
      for (let key = 10000 * hero + 1; ; key++) {
        const found = row('cfg_geneunlock')(key);
        if (!found) return skills;
        skills.push(found);
      }
    },

    getAllNatures: all('cfg_talent'),
    /** Returns the talents of a class plus the shared ones, by talent id. */
    getNatureByCareer: memoize((career: number) => {
      // The result is kept per class, even an empty one, so the table must be loaded before the
      // first call. A talent without a `career_id`, or with 0, counts as shared.
      const talents = [...rows('cfg_talent').values()];
      return new Map(
        talents
          .filter(({ career_id }) => !career_id || career_id === career)
          .map((talent) => [talent.talent_id, talent]),
      );
    }),
    getTalentMaxLv(id: number): number {
      for (let lv = 0; lv < 1000; lv++) {
        // Talent 5 with rows 501 to 503 fails at 504, when `lv` is 3; a talent without a first row
        // returns 0 here.
        if (!rows('cfg_talentGrade').has(String(100 * id + lv + 1))) return lv;
      }
      return 0;
    },
    /** Returns the suit that a talent stone belongs to. */
    getTalentSuit: (stone: number) => find('cfg_stoneSuit', (suit) => suit.suit_stones?.includes(stone)),

    getAllTactics: all('cfg_tactics'),
    getTacticsItem: row('cfg_tactics'),
    getTacticsByLv(type: number, lv: number) {
      // Type 2 at level 3 becomes 20003; levels must stay below 10000 to keep types apart.
      const key = 10000 * type + lv;
      const known = tacticsByLevel.get(key);
      if (known) return known;
      const found = find('cfg_tactics', (tactic) => tactic.type === type && tactic.lv === lv);
      if (found) tacticsByLevel.set(key, found);
      return found;
    },
  };
}
