const view = {
  expPool: 390601,
  newHero: 390801,
  equipment: 390401,
  genes: 390301,
  team: 390105,
  suits: 392002,
  reagents: 392005,
  strengthening: 392001,
  training: 391401,
};

/** Ways to get stronger, the most useful one last: that one is listed first. */
const ways: readonly (readonly [viewId: number, detail: string, isAlwaysThere?: boolean])[] = [
  [view.team, '完成战队任务，提升战队等级'],
  [view.suits, '集齐套装部件，激活套装属性'],
  [view.reagents, '服用试剂，永久提升全体英雄'],
  [view.training, '速战训练，立即获得两小时收益'],
  [view.strengthening, '强化装备部位，更换装备也不会丢失', true],
  [view.genes, '吸收更强的基因，获得新的技能', true],
  [view.newHero, '招募新的英雄，人多力量大'],
  [view.equipment, '穿上背包里更好的装备', true],
  [view.expPool, '用经验池里的经验提升英雄等级'],
];

export default ways.map(([view_id, function_detail, isAlwaysThere], index) => ({
  id: index + 1,
  function_id: index + 1,
  view_id,
  function_detail,
  ...(isAlwaysThere && { stay: 1 }),
})) satisfies Tables['cfg_strengthen'][];
