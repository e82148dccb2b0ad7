/** The panel lets a tester leave out a parameter with this description. */
const optional = '随机数字';

/** The commands of server/features/gm. */
const commands: readonly (readonly [name: string, gm: string, first: string, second: string])[] = [
  ['一键养成', 'develop', optional, optional],
  ['获得物品', 'get_item', '物品id', '数量'],
  ['获得基因', 'get_gene', '基因id,星级,等级', '数量'],
  ['获得装甲零件', 'add_armor_equip', '零件id', '数量'],
  ['全队升级', 'set_level', '目标等级', optional],
  ['增加经验', 'add_exp', '经验值', optional],
  ['增加英雄', 'add_hero', '职业(1-8)', optional],
  ['通关主线', 'pass_stage', '通关总数', optional],
  ['完成当前任务', 'finish_task', optional, optional],
  ['开启功能', 'open_function', '功能id', optional],
  ['增加贵宾经验', 'add_vip_exp', '经验值', optional],
  ['开通周卡月卡(需刷新)', 'add_card', '1周卡，2月卡', optional],
  ['全服快进(需刷新)', 'pass_time', '天数', optional],
];

/**
 * The rest pattern gathers what follows the name and the command, so the two parameter
 * descriptions become one list: the second entry gets id 2 and the descriptions 物品id and 数量. Ids
 * follow the position, so inserting a command renumbers those after it.
 */
export default commands.map(([name, gm, ...desofparams], index) => ({
  id: index + 1,
  name,
  gm,
  desofparams,
})) satisfies Tables['cfg_gms'][];
