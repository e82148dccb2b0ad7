/*
 * Derives the rows of several tables from two lists, the treasure boxes and the missions. What a
 * box or mission gives is stored in `guildDrops`, and the other rows point to it by drop id. Both
 * sides compute that id with `dropOf` or `awardOf`, so they cannot drift apart. The technologies
 * at the end stand apart from this.
 */
import type { Pair } from '#src/config/rows/Row';
import type { Goods } from './goods';

// Guild treasure boxes, mission rewards and technologies.

const [diamond, gold] = [1, 2];
const item = {
  nano: 200102,
  potion: 200104,
  strongPotion: 200131,
  alloy: 200151,
  crystal: 200152,
  catalyst: 200153,
  geneShard: 200103,
  ticket: 200142,
  warrant: 200144,
  sample: 200116,
  injection: 200133,
};

interface Box extends Pick<Goods, 'id' | 'name' | 'rare' | 'art'> {
  /**
   * Shown after the # in the item's description.
   */
  readonly story: string;
  /** Guild score earned for each member who takes it. */
  readonly score: number;
  /**
   * Converted to seconds in `boxAwards`, so 24 becomes 86,400.
   */
  readonly hours: number;
  /**
   * Pairs of item or currency id and amount. They go into the drop row, not into the bag item.
   */
  readonly holds: readonly Pair[];
}

const guildBoxes: readonly Box[] = [
  {
    id: 200801,
    name: '兵团补给箱',
    rare: 3,
    score: 10,
    hours: 24,
    art: ['juntuanxiang1', 'chest', 'blue'],
    story: '箱盖上刻着每个兵团成员的名字。',
    holds: [
      [item.nano, 5],
      [item.potion, 2],
      [gold, 500],
    ],
  },
  {
    id: 200802,
    name: '兵团战利品箱',
    rare: 4,
    score: 20,
    hours: 24,
    art: ['juntuanxiang2', 'chest', 'purple'],
    story: '并肩打下来的东西，人人有份。',
    holds: [
      [item.alloy, 5],
      [item.catalyst, 10],
      [gold, 1000],
    ],
  },
  {
    id: 200803,
    name: '兵团荣耀宝箱',
    rare: 5,
    score: 40,
    hours: 24,
    art: ['juntuanxiang3', 'chest', 'gold'],
    story: '远征归来的队伍把它放在大厅正中，谁都可以伸手。',
    holds: [
      [item.injection, 1],
      [item.sample, 1],
      [gold, 3000],
    ],
  },
];

/**
 * Box 200,801 gets drop 600,801. The mission awards begin at 600,821, so a box with id 200,821
 * would clash with the first of them.
 */
const dropOf = (id: number): number => id + 400_000;

export const guildGoods: readonly Goods[] = guildBoxes.map(({ id, name, rare, art, story }) => ({
  id,
  name,
  rare,
  art,
  type: 1,
  dropid: dropOf(id),
  show: 1,
  overlay_num: 999,
  put_entrepot: 1,
  use_id: 1,
  des1: `打开后获得：#${story}`,
}));

/**
 * Has the same ids as `guildGoods`, but holds what concerns the guild: the time limit and the
 * score.
 */
export const boxAwards = guildBoxes.map(({ id, hours, score }) => ({
  id,
  time: hours * 3600,
  integral: score,
  drop_id: dropOf(id),
}));

interface Mission {
  readonly id: number;
  readonly name: string;
  readonly star: number;
  /**
   * Becomes seconds in `missionRows`: 20 minutes give a `time` of 1,200.
   */
  readonly minutes: number;
  readonly award: readonly Pair[];
}

/** Missions with more stars take longer and give more. */
const missions: readonly Mission[] = [
  { id: 1, name: '巡查城墙哨塔', star: 1, minutes: 20, award: [[gold, 800]] },
  { id: 2, name: '清点军需仓库', star: 1, minutes: 20, award: [[item.nano, 8]] },
  {
    id: 3,
    name: '护送净水车队',
    star: 2,
    minutes: 45,
    award: [
      [item.potion, 4],
      [gold, 1000],
    ],
  },
  {
    id: 4,
    name: '修复通讯中继站',
    star: 2,
    minutes: 45,
    award: [
      [item.alloy, 4],
      [gold, 1000],
    ],
  },
  {
    id: 5,
    name: '搜寻失联侦察兵',
    star: 3,
    minutes: 90,
    award: [
      [item.catalyst, 15],
      [item.ticket, 1],
    ],
  },
  {
    id: 6,
    name: '回收实验室样本',
    star: 4,
    minutes: 150,
    award: [
      [item.sample, 1],
      [item.geneShard, 15],
    ],
  },
  {
    id: 7,
    name: '远征辐射荒原',
    star: 5,
    minutes: 240,
    award: [
      [item.injection, 1],
      [diamond, 50],
    ],
  },
];

/**
 * Missions 1 to 7 use 600,821 to 600,827. The guild boss drops start at 600,841, so mission ids
 * must stay below 21.
 */
const awardOf = (id: number): number => 600_820 + id;

/**
 * `reduce_time` grows with the stars, from 300 for one star to 1,500 for five, while `frequency`
 * is the same for all missions.
 */
export const missionRows = missions.map(({ id, name, star, minutes }) => ({
  id,
  name,
  star,
  time: minutes * 60,
  award_drop_id: [awardOf(id)],
  reduce_time: 300 * star,
  frequency: [
    [0, 3],
    [3, 4],
    [6, 5],
    [10, 6],
  ] as const,
}));

/**
 * A new box or mission gets its drop row here without further work, because both lists are mapped
 * whole.
 */
export const guildDrops = [
  ...guildBoxes.map(({ id, holds }) => ({ id: dropOf(id), show_item: holds })),
  ...missions.map(({ id, award }) => ({ id: awardOf(id), show_item: award })),
];

/** Technologies of the research centre. Each level of the centre unlocks one more. */
export const technologies = [
  { id: 101, name: '火力校准', attribute: 11009, step: 12, icon: 'attack', sign: 'bullets', tone: 'red' },
  { id: 102, name: '生命强化', attribute: 11001, step: 90, icon: 'life', sign: 'health-increase', tone: 'green' },
  { id: 103, name: '复合装甲', attribute: 11012, step: 8, icon: 'defense', sign: 'checked-shield', tone: 'blue' },
  { id: 104, name: '战术瞄准', attribute: 11017, step: 6, icon: 'hit', sign: 'targeting', tone: 'orange' },
  { id: 105, name: '机动训练', attribute: 11018, step: 6, icon: 'dodge', sign: 'sprint', tone: 'cyan' },
  { id: 106, name: '极限负荷', attribute: 12003, step: 40, icon: 'overload', sign: 'electric', tone: 'purple' },
] as const;

export const TECHNOLOGY_LEVELS = 15;
