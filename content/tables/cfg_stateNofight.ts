/** A timed buff on a hero. */
const boost = (id: number, state_name: string, icon: string, attribute_id: number, num: number, describe: string) => ({
  id,
  state_name,
  describe,
  icon: `uiRes/headicon/item_${icon}.png`,
  attribute_id,
  num,
  duration: 1800,
});

export default [
  { id: 1, state_name: '速战训练', describe: '模拟舱里的训练，现实中只过去一眨眼。' },
  boost(101, '狂怒', 'kuangnu', 11009, 60, '攻击提升60点。'),
  boost(102, '铁壁', 'tiebi', 11012, 40, '防御提升40点。'),
  boost(103, '饱腹', 'kouliang', 11001, 500, '生命提升500点。'),
  // The tower's overlay reads the bonus from the beginning of these names.
  boost(104, '50%勤学', 'xunlianka', 13002, 5000, '挂机与变种危楼的经验提升50%。'),
  boost(105, '100%特训', 'texunka', 13002, 10_000, '挂机与变种危楼的经验提升100%。'),
] satisfies Tables['cfg_stateNofight'][];
