import type { Goods } from './goods';

/** The material for refining mechas. */

export const refiningCore = 200561;

export const mechaGoods: readonly Goods[] = [
  {
    overlay_num: 999,
    put_entrepot: 1,
    show: 1,
    type: 4,
    id: refiningCore,
    name: '精炼核心',
    rare: 3,
    art: ['jinglianhexin', 'gear-hammer', 'orange'],
    des1: '精炼外骨骼装甲的材料。#核心还在转，虽然早就没有机器可带了。',
  },
];

/** Skills of fully refined mechas, by quality. */
export const mechaSkills = [
  [17_001, 'energy-shield', 'bronze'],
  [17_002, 'punch-blast', 'silver'],
  [17_003, 'missile-swarm', 'gold'],
  [17_004, 'eagle-emblem', 'cyan'],
] as const;
