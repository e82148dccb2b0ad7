import type { Pt_BaseGene } from '#src/proto';

/** Items as [id, count]; genes as [id, stars, level, class that may wear it]. */
export type Dropout = [items: readonly (readonly number[])[], genes: readonly (readonly number[])[]];

export const geneOf = ([base_id = 0, star_rank = 0, strg_rank = 0, limit_id = 0]: readonly number[]): Pt_BaseGene => ({
  base_id,
  star_rank,
  strg_rank,
  limit_id,
});
