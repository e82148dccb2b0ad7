/*
 * Describes the mounts and derives from them the cards that unlock them, along with the upgrade
 * materials and the parts of hero vehicles. A mount's entry is the single origin of its card:
 * mountGoods takes name, rarity, art and story from it, and the ids of card and skill are the
 * mount's id plus a fixed offset. Changing a mount's id therefore moves all three.
 */
import type { Tone } from '#content/art/icons';
import type { Goods } from './goods';

/** Mounts, the cards that unlock them and their upgrade costs. */

const gold = 2;
/**
 * Attribute ids used by both the mounts and the vehicle parts.
 */
const attribute = { hp: 11001, attack: 11009, defence: 11012, speed: 11022, crit: 12019 };

interface Mount {
  /**
   * Must be unique, since the card's id, the skill's id and the card's activation_id all come from
   * it.
   */
  readonly id: number;
  readonly name: string;
  /**
   * Also sets the card's price, so it has to be above 2 for the price to be positive.
   */
  readonly rare: number;
  /** Row of cfg_mode. */
  readonly model: number;
  readonly card: Goods['art'];
  /**
   * Appended after the # in the card's description.
   */
  readonly story: string;
  /** Attributes added to every hero. */
  readonly adds: readonly (readonly [id: number, value: number])[];
  readonly skill: readonly [sign: string, tone: Tone];
}

/**
 * Models do not run parallel to ids: 1003 uses 2004 and 1004 uses 2003, so the model has to be
 * stated for each mount.
 */
export const mounts: readonly Mount[] = [
  {
    id: 1001,
    name: '霜牙战豹',
    rare: 3,
    model: 2001,
    card: ['ka_zhanbao', 'feline', 'cyan'],
    story: '城墙骑手的老搭档，只认第一个喂它的人。',
    adds: [
      [attribute.hp, 60],
      [attribute.attack, 6],
    ],
    skill: ['bestial-fangs', 'cyan'],
  },
  {
    id: 1002,
    name: '赤焰铁骑',
    rare: 4,
    model: 2002,
    card: ['ka_tieji', 'cycle', 'red'],
    story: '发动机拆自一辆坦克，脾气也是。',
    adds: [
      [attribute.hp, 120],
      [attribute.defence, 8],
    ],
    skill: ['fire-dash', 'red'],
  },
  {
    id: 1003,
    name: '流光飞梭',
    rare: 4,
    model: 2004,
    card: ['ka_liuguang', 'aero-bike', 'blue'],
    story: '离地三十厘米，从此不再关心路况。',
    adds: [
      [attribute.attack, 14],
      [attribute.speed, 1],
    ],
    skill: ['wind-hole', 'blue'],
  },
  {
    id: 1004,
    name: '暗夜行者',
    rare: 5,
    model: 2003,
    card: ['ka_yexing', 'cycle', 'steel'],
    story: '熄了灯也能跑，被追的人只听见风声。',
    adds: [
      [attribute.attack, 20],
      [attribute.crit, 25],
    ],
    skill: ['night-vision', 'purple'],
  },
  {
    id: 1005,
    name: '星曜',
    rare: 6,
    model: 2005,
    card: ['ka_xingyao', 'aero-bike', 'purple'],
    story: '旧时代最后一届车展的压轴，没有标价。',
    adds: [
      [attribute.hp, 260],
      [attribute.attack, 24],
      [attribute.defence, 12],
    ],
    skill: ['star-swirl', 'pink'],
  },
];

/**
 * Mount 1001 has skill 15001.
 */
export const skillOfMount = (id: number): number => 14_000 + id;
/**
 * Mounts 1001 to 1005 have cards 200401 to 200405. A mount with id 1011 would reach 200411, which
 * is the manual's id.
 */
export const cardOf = (id: number): number => 199_400 + id;

export const mountItems = { manual: 200_411, spares: 200_412 };

/**
 * Spread first in each item, so a field written after it can override a shared value.
 */
const stacks = { overlay_num: 999, put_entrepot: 1, show: 1 };

/**
 * Cards cost 4000 gold per rarity step above 2: 4000 at rarity 3, 16000 at rarity 6. Adding a
 * mount adds its card here without further work, while the two materials are written out by hand.
 */
export const mountGoods: readonly Goods[] = [
  ...mounts.map(
    ({ id, name, rare, card, story }): Goods => ({
      ...stacks,
      id: cardOf(id),
      name: `座驾卡·${name}`,
      rare,
      type: 7,
      art: card,
      activation: 1,
      use_tips: 1,
      activation_id: [id],
      price: [gold, 4000 * (rare - 2)],
      des1: `使用后激活座驾“${name}”，多余的座驾卡可以出售。#${story}`,
    }),
  ),
  {
    ...stacks,
    id: mountItems.manual,
    name: '驾驶手册',
    rare: 3,
    type: 4,
    art: ['jiashishouce', 'rule-book', 'blue'],
    des1: '提升座驾精通等级所需的手册，页边写满了前车主的批注。',
  },
  {
    ...stacks,
    id: mountItems.spares,
    name: '改装零件',
    rare: 3,
    type: 4,
    art: ['gaizhuanglingjian', 'gears', 'silver'],
    des1: '改装座驾部件所需的零件，大小总差那么一点，锉一锉就好。',
  },
];

/** Parts of the vehicles that each hero refits. */
export const vehicleParts: readonly {
  readonly name: string;
  readonly sign: string;
  readonly tone: Tone;
  /** Attributes added per level. */
  readonly adds: readonly (readonly [id: number, value: number])[];
}[] = [
  { name: '引擎', sign: 'turbine', tone: 'orange', adds: [[attribute.attack, 3]] },
  { name: '轮毂', sign: 'car-wheel', tone: 'steel', adds: [[attribute.hp, 18]] },
  { name: '悬挂', sign: 'spring', tone: 'cyan', adds: [[attribute.defence, 2]] },
  { name: '变速箱', sign: 'gear-stick', tone: 'silver', adds: [[attribute.attack, 4]] },
  { name: '座舱', sign: 'car-seat', tone: 'bronze', adds: [[attribute.hp, 24]] },
  { name: '装甲', sign: 'layered-armor', tone: 'blue', adds: [[attribute.defence, 3]] },
  {
    name: '推进器',
    sign: 'rocket-thruster',
    tone: 'red',
    adds: [
      [attribute.attack, 5],
      [attribute.defence, 2],
    ],
  },
  {
    name: '核心',
    sign: 'microchip',
    tone: 'purple',
    adds: [
      [attribute.hp, 30],
      [attribute.attack, 5],
    ],
  },
];
