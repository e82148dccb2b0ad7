/*
 * Writes the benefit texts shown for each VIP level, reading the numbers from the VIP and quick
 * battle tables so that text and effect agree. Each level's row becomes a list of lines, and each
 * line becomes a table row.
 */
import quickbattle from './cfg_quickbattle';
import grades from './cfg_viplv';

const green = (words: string | number): string => `[t=color:$Green]${words}[/t]`;
const trainings = quickbattle[0]?.use_num ?? [];

/** Returns a VIP level's benefits, derived from the tables that implement them. */
function privileges(grade: (typeof grades)[number]): string[] {
  const { lvl, cost, tree_top, vip_emoji, open_light, auto_inspire, vip_challenge } = grade as Tables['cfg_viplv'];
  const lines = [
    `每日速战训练次数增加至${green(trainings[lvl]?.[1] ?? 0)}次`,
    `每日用钻石摇钱的次数增加至${green(tree_top ?? 0)}次`,
    `可购买价值${green(cost ?? 0)}钻石的专属礼包`,
    `升级即得${green(20 * lvl)}钻石、${green(1000 * lvl)}金币与${green(lvl)}个神秘宝箱`,
  ];
  if (vip_emoji) lines.push(`聊天时可以使用${green('贵宾表情')}`);
  if (open_light) lines.push(`每次挑战变种危楼可发射${green(open_light)}次胜利射线`);
  if (auto_inspire) lines.push(`持有周卡或月卡时，副本可以${green('自动鼓舞')}`);
  // Each pair is a copy type and its multiplier, and a level uses one multiplier for all its
  // pairs, so the first pair is enough.
  const times = vip_challenge?.[0]?.at(-1);
  if (times) lines.push(`持有周卡或月卡时，副本可以${green(`${times}倍挑战`)}`);
  if (lvl >= 4) lines.push(`周卡与月卡的每日奖励增加${green('V4专属')}物资`);
  return lines;
}

/**
 * Level 0 is skipped. Level 3 gets ids 300, 301 and so on, and only its first line carries the
 * titles.
 */
export default grades.slice(1).flatMap((grade) =>
  privileges(grade).map((describe, line) => ({
    id: 100 * grade.lvl + line,
    vip_lv: grade.lvl,
    ...(line === 0 && { title1: `每日速战${trainings[grade.lvl]?.[1]}次`, title2: '专属礼包' }),
    describe,
  })),
) satisfies Tables['cfg_vipprivilege'][];
