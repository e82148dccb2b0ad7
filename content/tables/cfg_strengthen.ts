import { view } from '#content/features/tasks/ids';

/**
 * Ways to get stronger. The list is shown in reverse, so the most useful one comes last here. The server omits locked
 * entries, and the client omits those without a red dot unless `isAlwaysThere` is set, which is only for places where
 * every player can do something at any time.
 */
const ways: readonly (readonly [viewId: number, detail: string, isAlwaysThere?: boolean])[] = [
  [view.field, '清剿野外的怪物，积攒经验与装备', true],
  [view.teamLevel, '完成战队任务，提升战队等级'],
  [view.personalBoss, '击败宿敌，夺取基因碎片与材料'],
  [view.boosterArmor, '镶嵌更好的零件，凑齐套装'],
  [view.drones, '激活并改装无人机，让它助阵'],
  [view.soulMachines, '解析科研匣，提升全体英雄'],
  [view.energyStones, '吸收并强化能量石'],
  [view.mecha, '精炼外骨骼装甲'],
  [view.tactics, '研习战术，提升全体英雄'],
  [view.bloodlines, '唤醒血脉，提升全体英雄'],
  [view.talents, '用掉剩余的天赋点'],
  [view.military, '晋升军阶，获得属性与技能'],
  [view.suits, '集齐套装部件，激活套装属性'],
  [view.reagents, '服用试剂，永久提升全体英雄'],
  [view.tower, '攀登变种危楼，每关都有经验'],
  [view.expDungeon, '抵挡虫潮，获得大量经验'],
  [view.training, '立即获得半小时以上的挂机收益'],
  [view.strengthening, '强化部位，换装备也不丢失'],
  [view.genes, '吸收更强的基因，获得新的技能'],
  [view.recruit, '招募新的英雄，人多力量大'],
  [view.equipment, '穿上背包里更好的装备'],
  [view.expPool, '用经验池里的经验提升英雄等级'],
];

export default ways.map(([view_id, function_detail, isAlwaysThere], index) => ({
  id: index + 1,
  function_id: index + 1,
  view_id,
  function_detail,
  ...(isAlwaysThere && { stay: 1 }),
})) satisfies Tables['cfg_strengthen'][];
