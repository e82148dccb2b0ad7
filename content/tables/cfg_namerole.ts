/**
 * Numbers role names from 1; exactly one space separates them.
 */
const names = '阿九 小满 十三 老K 飞廉 青禾 阿蛮 灰鸦 火柴 七弦 冬至 豆沙 铁柱 南瓜 北斗 花椒 山猫 云雀 石榴 白鹭';

export default names
  .split(' ')
  .map((role_name, index) => ({ id: index + 1, role_name })) satisfies Tables['cfg_namerole'][];
