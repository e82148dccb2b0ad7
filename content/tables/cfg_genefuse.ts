export default [1, 2, 3, 4, 5].map((lv) => ({
  lv,
  name: `${lv}星`,
  attribute: [[12001, 100 * lv]] as const,
  cost_self_gene: [lv - 1, 1] as const,
  cost_other_gene: [lv - 1, lv] as const,
})) satisfies Tables['cfg_genefuse'][];
