/*
 * Defines the item that unlocks an assist position and one card for each hero class, with ids that
 * follow the order of the classes.
 */
import type { Goods } from './goods';

export const assistOrder = 200_661;

export const assistGoods: readonly Goods[] = [
  {
    id: assistOrder,
    name: '助战令',
    type: 4,
    rare: 3,
    overlay_num: 999,
    put_entrepot: 1,
    show: 1,
    des1: '用于解锁助战位。#指挥部签发的调令，名字一栏还空着。',
    art: ['zhuzhanling', 'scroll-unfurled', 'cyan'],
  },
];

/** The assassin's card is composed of chips; the shop sells the others. */
const COMPOSED_CLASS = 3;

const classes = [
  ['zhanshi', '磐岩战士'],
  ['zhaohuanshi', '蜂巢召唤'],
  ['cike', '夜魅刺客'],
  ['quanshou', '霾隙铁拳'],
  ['kongzhi', '触手控制'],
  ['yiliao', '曙光医师'],
  ['nvqiang', '猎鹰枪手'],
  ['fashi', '脉冲术士'],
] as const;

/**
 * The third class, for instance, gets `classId` 3 and card 400_103, and is the one marked as not
 * sold. Reordering the list would reassign both numbers.
 */
export const heroCards = classes.map(([model, name], index) => ({
  id: 400_101 + index,
  classId: index + 1,
  model,
  name,
  icon: `uiRes/heroCards/${model}.png`,
  isSold: index + 1 !== COMPOSED_CLASS,
}));
