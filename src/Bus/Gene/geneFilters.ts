import type { Pt_GeneMsg } from '#src/proto';

/** Matches genes below a level (-1 means below every absorbed gene), or all but the best few of each kind. */
export type DecomposeRule = { readonly strg_rank: number } | { readonly base_id: number };

/** The filter options of the gene lists. */
export const filterRule = {
  star: [0, 1, 2, 3, 4],
  level: [0, 10, 50, 100, 500, 1000],
  decompose: [{ strg_rank: 100 }, { strg_rank: -1 }, { base_id: 1 }, { base_id: 2 }, { base_id: 3 }] as DecomposeRule[],
} as const;

function hasStars(gene: Pt_GeneMsg, choice: number): boolean {
  const { star } = filterRule;
  return choice < star.length ? gene.star_rank === star[choice] : gene.star_rank > star.at(-1)!;
}

/** Each option covers the range from its value to the next. The last one is open-ended. */
function hasLevel({ strg_rank }: Pt_GeneMsg, choice: number): boolean {
  const { level } = filterRule;
  const [above = level.at(-1)!, to = Number.POSITIVE_INFINITY] = level.slice(choice, choice + 2);
  return strg_rank > above && strg_rank <= to;
}

/** The filters are menu indices; -1 matches all. */
export function filterGenes(star: number, level: number, genes: Pt_GeneMsg[]): Pt_GeneMsg[] {
  const byStar = star < 0 ? genes : genes.filter((gene) => hasStars(gene, star));
  return level < 0 ? byStar : byStar.filter((gene) => hasLevel(gene, level));
}

export const decomposable = ({ base_id, star_rank }: Pt_GeneMsg): boolean =>
  star_rank <= (m.st.GetGeneResolveNeed(base_id) ?? -1);

/** `absorbed` holds the levels of the heroes' absorbed genes. */
export function decomposeBy(
  rule: DecomposeRule | undefined,
  candidates: readonly Pt_GeneMsg[],
  absorbed: readonly number[],
): Pt_GeneMsg[] {
  if (!rule) return [];
  if ('strg_rank' in rule) {
    const limit = rule.strg_rank < 0 ? Math.min(...absorbed) : rule.strg_rank;
    return Number.isFinite(limit) ? candidates.filter(({ strg_rank }) => strg_rank < limit) : [];
  }
  const kept = new Map<number, number>();
  return candidates.filter(({ base_id }) => {
    const count = kept.get(base_id) ?? 0;
    kept.set(base_id, count + 1);
    return count >= rule.base_id;
  });
}
