import { HIGHEST_STAR } from '#content/features/genes';

const shards = 200103;

/** Each star, with the cost of the next: identical genes, other genes and shards. */
export default Array.from({ length: HIGHEST_STAR }, (_, index) => {
  const lv = index + 1;
  return {
    lv,
    name: `${lv}星`,
    attribute: [
      [12001, 300 * lv],
      [12003, 200 * lv],
    ] as const,
    ...(lv < HIGHEST_STAR && {
      cost_self_gene: [lv < 4 ? 0 : 1, 1 + Math.floor(lv / 3)] as const,
      cost_other_gene: [lv < 3 ? 0 : 1, Math.ceil(lv / 2)] as const,
      cost_item: [[shards, 10 * lv]] as const,
    }),
  };
}) satisfies Tables['cfg_genefuse'][];
