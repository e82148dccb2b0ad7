/*
 * Defines the growth items and their ids in one place, so that other modules can refer to an item
 * by name. The entries are built from shared presets, and the bloodline materials get their ids
 * from their position in `bloods`. New bloodlines therefore belong at the end of that array, since
 * inserting one earlier would shift the ids of those after it.
 */
import type { Goods } from './goods';

/** Items for hero growth other than equipment: experience, energy stones and bloodlines. */

export const growthItems = {
  training: 200301,
  strongTraining: 200302,
  owl: 110_192,
  stoneBox: 200310,
  drill: 200311,
  stoneShard: 300103,
  essence: 200320,
};

const gold = 2;
const stacks = { overlay_num: 999, put_entrepot: 1, show: 1 };
const material = { ...stacks, type: 4 };

/**
 * `percent` goes into the text alone; the effect comes from the row that `state` names, so the two
 * must be changed together. itemPrices.ts rates the cards by the same half hour: 50% counts as 15
 * extra minutes of idle experience and 100% as 30.
 */
const training = (
  id: number,
  name: string,
  rare: number,
  state: number,
  percent: number,
  art: Goods['art'],
): Goods => ({
  ...stacks,
  id,
  name,
  rare,
  art,
  type: 8,
  state_id: [0, state],
  des1: `半小时内挂机与变种危楼的经验提升${percent}%。#教官的录音循环播放，睡着了也在学。`,
});

/** The rank-up material of each bloodline. */
const bloods = [
  ['狼王精血', ['jingxue_lang', 'blood', 'red'], '还带着月光的温度。'],
  ['巨龟精血', ['jingxue_gui', 'blood', 'green'], '浓得像蜜，流得很慢。'],
  ['雷鹰精血', ['jingxue_ying', 'blood', 'gold'], '晃一晃，能听见细小的噼啪声。'],
  ['深海精血', ['jingxue_hai', 'blood', 'blue'], '在黑暗里泛着蓝光。'],
  ['古龙精血', ['jingxue_long', 'blood', 'purple'], '瓶塞换了三次，都被烧穿了。'],
] as const satisfies readonly (readonly [string, Goods['art'], string])[];
/**
 * Bloodlines count from 1, so the first is 200,321 and the fifth 200,325. Passing 0 would return
 * the id of the common essence.
 */
export const bloodId = (bloodline: number): number => growthItems.essence + bloodline;

export const growthGoods: readonly Goods[] = [
  training(growthItems.training, '经验训练卡', 3, 104, 50, ['xunlianka', 'card-play', 'blue']),
  training(growthItems.strongTraining, '特训卡', 4, 105, 100, ['texunka', 'card-play', 'gold']),
  {
    ...stacks,
    id: growthItems.stoneBox,
    name: '能量石匣',
    type: 1,
    use_id: 1,
    rare: 3,
    dropid: 600310,
    des1: '随机获得一颗能量石，偶尔是璀璨的。#匣子一半烫手，一半冰凉。',
    art: ['nengliangxia', 'locked-box', 'purple'],
  },
  {
    ...material,
    id: growthItems.drill,
    name: '开孔钻头',
    rare: 3,
    price: [gold, 500],
    des1: '在英雄的装甲上开出新的能量孔，多余的可以出售。',
    art: ['zuantou', 'drill', 'steel'],
  },
  {
    ...material,
    id: growthItems.stoneShard,
    name: '能量石碎片',
    rare: 2,
    des1: '分解能量石得到的碎片，用来强化其他能量石。',
    art: ['nengliangsuipian', 'crystal-growth', 'cyan'],
  },
  {
    ...material,
    id: growthItems.essence,
    name: '血脉原液',
    rare: 2,
    des1: '唤醒沉睡血脉的原液，所有血脉升级都用得上。',
    art: ['xuemaiyuanye', 'drop', 'red'],
  },
  ...bloods.map(
    ([name, art, story], index): Goods => ({
      ...material,
      id: bloodId(index + 1),
      name,
      rare: 3,
      art,
      des1: `血脉升阶所需的精血，${story}`,
    }),
  ),
];
