/*
 * Holds five tactics, five position skills and the two items that tactics consume. Each tactic
 * carries its own skill, while the position skills stand apart because they are shared by all
 * tactics. Both kinds use one skill shape, which soul machines also import, and are joined into a
 * single list at the end.
 */
import type { Tone } from '#content/art/icons';
import type { Pair } from '#src/config/rows/Row';
import type { Goods } from './goods';

/** Tactics are formations that strengthen all heroes and give each one a skill for its position. */

const attribute = { hp: 11001, attack: 11009, defence: 11012, dodge: 11018 };

/**
 * A skill that may go off when its trigger happens. Tactics, positions and soul machines all use
 * this shape, so a new required field must be filled in for all three.
 */
export interface Taught {
  readonly id: number;
  readonly name: string;
  readonly sign: readonly [sign: string, tone: Tone];
  /**
   * The event that can set the skill off. In the data, every `struck` skill heals, and every `hit`
   * or `crit` skill deals damage; `attack` has both kinds.
   */
  readonly on: 'attack' | 'hit' | 'crit' | 'struck';
  /**
   * Depends on the trigger: `crit` skills have 40 to 45, the others 10 to 20. Changing `on` alone
   * would therefore shift a skill's strength.
   */
  readonly chance: number;
  /** Damage or healing, as a percentage of attack. It grows with every level. */
  readonly share: number;
  /**
   * What each level adds to `share`, in the same percentage points. With a share of 50 and 15
   * more, one added level makes 65.
   */
  readonly more: number;
  /**
   * Left out for skills that deal damage, so undefined means the same as false.
   */
  readonly heals?: boolean;
}

interface Tactic {
  readonly type: number;
  readonly name: string;
  readonly art: readonly [picture: string, sign: string, tone: Tone];
  /** Attributes added per level. */
  readonly adds: readonly Pair[];
  /** Number of handbooks needed to unlock it. */
  readonly price: number;
  /**
   * Belongs to this tactic alone, unlike the position skills below.
   */
  readonly skill: Taught;
}

/**
 * Prices rise from 5 to 60 handbooks, so all five cost 130 together. Each skill id is 17100 plus
 * the tactic's type, a pattern kept by hand that nothing checks.
 */
export const tactics: readonly Tactic[] = [
  {
    type: 1,
    name: '锋矢突击',
    art: ['fengshi', 'barbed-spear', 'red'],
    price: 5,
    adds: [
      [attribute.attack, 6],
      [attribute.hp, 20],
    ],
    skill: {
      id: 17_101,
      name: '破阵',
      sign: ['pointy-sword', 'red'],
      on: 'attack',
      chance: 15,
      share: 50,
      more: 15,
    },
  },
  {
    type: 2,
    name: '铁壁环阵',
    art: ['tiebi', 'guarded-tower', 'steel'],
    price: 10,
    adds: [
      [attribute.hp, 70],
      [attribute.defence, 3],
    ],
    skill: {
      id: 17_102,
      name: '壁垒',
      sign: ['stone-wall', 'steel'],
      on: 'struck',
      chance: 20,
      share: 80,
      more: 25,
      heals: true,
    },
  },
  {
    type: 3,
    name: '蜂群游击',
    art: ['fengqun', 'star-swirl', 'gold'],
    price: 20,
    adds: [
      [attribute.attack, 5],
      [attribute.dodge, 3],
    ],
    skill: {
      id: 17_103,
      name: '群起而攻',
      sign: ['hexes', 'gold'],
      on: 'crit',
      chance: 45,
      share: 60,
      more: 20,
    },
  },
  {
    type: 4,
    name: '鹰眼封锁',
    art: ['yingyan', 'radar-sweep', 'green'],
    price: 35,
    adds: [
      [attribute.attack, 9],
      [attribute.defence, 2],
    ],
    skill: {
      id: 17_104,
      name: '交叉火力',
      sign: ['bullet-impacts', 'orange'],
      on: 'hit',
      chance: 15,
      share: 60,
      more: 20,
    },
  },
  {
    type: 5,
    name: '星火燎原',
    art: ['xinghuo', 'star-formation', 'purple'],
    price: 60,
    adds: [
      [attribute.attack, 8],
      [attribute.hp, 60],
      [attribute.defence, 3],
    ],
    skill: {
      id: 17_105,
      name: '薪火相传',
      sign: ['embrassed-energy', 'purple'],
      on: 'attack',
      chance: 15,
      share: 110,
      more: 30,
      heals: true,
    },
  },
];

/** Position skills. Every tactic assigns them in a different order. */
export const positionSkills: readonly Taught[] = [
  {
    id: 17_201,
    name: '冲阵',
    sign: ['charging-bull', 'orange'],
    on: 'attack',
    chance: 12,
    share: 40,
    more: 10,
  },
  {
    id: 17_202,
    name: '掩护',
    sign: ['shield-bash', 'blue'],
    on: 'struck',
    chance: 15,
    share: 60,
    more: 20,
    heals: true,
  },
  {
    id: 17_203,
    name: '截杀',
    sign: ['backstab', 'red'],
    on: 'crit',
    chance: 40,
    share: 40,
    more: 15,
  },
  {
    id: 17_204,
    name: '侧击',
    sign: ['sword-clash', 'gold'],
    on: 'hit',
    chance: 12,
    share: 40,
    more: 10,
  },
  {
    id: 17_205,
    name: '支援',
    sign: ['first-aid-kit', 'green'],
    on: 'attack',
    chance: 12,
    share: 70,
    more: 20,
    heals: true,
  },
];

/**
 * The tactics' own skills come first, then the position skills, ten in all. The ids 17101 to 17105
 * and 17201 to 17205 don't overlap, so one table can hold both.
 */
export const tacticSkills: readonly Taught[] = [...tactics.map(({ skill }) => skill), ...positionSkills];

/**
 * The goods below take their ids from here, so an id needs changing in one place only.
 */
export const tacticItems = { handbook: 200_701, order: 200_702 };
const material = { overlay_num: 999, put_entrepot: 1, show: 1, type: 4 };

export const tacticGoods: readonly Goods[] = [
  {
    ...material,
    id: tacticItems.handbook,
    name: '战术手册',
    rare: 2,
    des1: '解锁和提升战术所需的手册。#页边写满批注，最后一页是一张牌桌草图。',
    art: ['zhanshushouce', 'rule-book', 'bronze'],
  },
  {
    ...material,
    id: tacticItems.order,
    name: '突破军令',
    rare: 4,
    des1: '战术突破时需要的军令。#只有一个字：冲。',
    art: ['tupojunling', 'tied-scroll', 'red'],
  },
];
