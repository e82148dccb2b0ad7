/*
 * Builds the catalogue of booster armour from two compact tables, one of suits and one of part
 * families. Each family is expanded into one part per rank, with attributes and score scaled by
 * the growth of that rank, and names by number the two suits it belongs to. Small functions derive
 * a suit's icon path and skill id from its type, and the box of parts is described as an item at
 * the end.
 */
import type { Tone } from '#content/art/icons';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { PassiveTriggerType as Trigger } from '#src/battle/rules/skillEnums';
import type { Pair } from '#src/config/rows/Row';
import type { Goods } from './goods';

/**
 * Kept as literals so that a rank can index `growth`; a rank added here needs a multiple there
 * too.
 */
export const RANKS = [1, 2, 3] as const;

export interface ArmorSuit {
  readonly type: number;
  readonly name: string;
  readonly art: readonly [sign: string, tone: Tone];
  /** Attributes at level 1. Higher levels add a multiple on top. */
  readonly adds: readonly Pair[];
  /** The passive skill of every level: what triggers it, and whether it strikes or heals. */
  readonly skill: readonly [on: Trigger, effect: 'strike' | 'heal'];
}

const suit = (
  type: number,
  name: string,
  art: ArmorSuit['art'],
  adds: ArmorSuit['adds'],
  skill: ArmorSuit['skill'],
): ArmorSuit => ({ type, name, art, adds, skill });

/**
 * Suits hold this array and the next two themselves, not copies, so changing one in place would
 * alter several suits. Parts get new pairs.
 */
const life: Pair = [att.base_hp, 300];
const attack: Pair = [att.base_attack, 24];
const defence: Pair = [att.base_defense, 16];

/**
 * The part families refer to these suits by bare `type` number, three families to each suit, so a
 * changed type must be changed there as well.
 */
export const armorSuits = [
  suit(1000, '疾行', ['wingfoot', 'cyan'], [attack, [att.hp_add_rate, 100]], [Trigger.Atk, 'strike']),
  suit(1010, '猛攻', ['crossed-swords', 'red'], [attack, [att.attack_add_rate, 100]], [Trigger.Hit, 'strike']),
  suit(1020, '坚壁', ['shield', 'blue'], [defence, [att.defense_add_rate, 150]], [Trigger.BeHit, 'heal']),
  suit(1040, '再生', ['heart-plus', 'green'], [life, [att.hp_add_rate, 150]], [Trigger.Atk, 'heal']),
  suit(1050, '精准', ['bullseye', 'orange'], [attack, [att.defense_add_rate, 100]], [Trigger.Crit, 'strike']),
  suit(1060, '过载', ['focused-lightning', 'gold'], [life, [att.attack_add_rate, 100]], [Trigger.Atk, 'strike']),
  suit(1070, '汲能', ['vortex', 'purple'], [life, attack], [Trigger.Hit, 'heal']),
  suit(1080, '应激', ['heart-beats', 'pink'], [life, defence], [Trigger.Crit, 'heal']),
];

export const suitIcon = (type: number): string => `uiRes/armorParts/suit_${type}.png`;
/**
 * Types are at least 10 apart, so levels 1 to 10 get distinct ids: type 1010 at level 3 gives
 * 168_013.
 */
export const suitSkill = (type: number, level: number): number => 167_000 + type + level;

/** Family (an item id without its rank digits), model, name, suits, attributes at rank 1 and description. */
const families = [
  [3003, 'thruster', '推进器', [1000, 1060], [life, defence], '型号早已停产，推力却从没让人失望。'],
  [3671, 'servo', '伺服关节', [1000, 1010], [attack, defence], '让外骨骼比主人先半步动起来。'],
  [3672, 'turbine', '涡轮风扇', [1000, 1070], [life, attack], '吸进去的是沙尘，吐出来的是速度。'],
  [3673, 'piston', '液压活塞', [1010, 1020], [attack, defence], '一拳下去，先听见的是泄压声。'],
  [3674, 'barrel', '转管枪机', [1010, 1050], [life, attack], '六根枪管轮流休息，敌人没有。'],
  [3675, 'plating', '复合护板', [1020, 1080], [life, defence], '每一道划痕都是没有落在身上的伤。'],
  [3676, 'emitter', '护盾发生器', [1020, 1040], [life, defence], '嗡嗡作响的时候最让人安心。'],
  [3677, 'tank', '修复液罐', [1040, 1070], [life, defence], '罐里的纳米机器从不问伤是怎么来的。'],
  [3678, 'chip', '神经芯片', [1050, 1080], [attack, defence], '念头刚起，装甲已经照办。'],
  [3679, 'lens', '瞄准镜组', [1050, 1060], [life, attack], '隔着沙暴也数得清猎狗的牙。'],
  [3680, 'reactor', '微型反应堆', [1060, 1040], [life, attack], '巴掌大小，够一条街亮一整夜。'],
  [3681, 'coil', '储能线圈', [1070, 1080], [attack, defence], '把挨的每一下都存起来，找机会还回去。'],
] as const;

/** Attributes of a rank, as a multiple of those of rank 1. */
const growth = { 1: 1, 2: 2.5, 3: 6 };

/**
 * Family 3003 at rank 2 becomes id 300302, with 300 life scaled by 2.5 to 750, 16 defence to 40
 * and a score of 300. The last two digits of the id hold the rank. Parts come out family by
 * family, with ranks ascending.
 */
export const armorParts = families.flatMap(([family, model, name, suits, adds, story]) =>
  RANKS.map((rank) => ({
    id: family * 100 + rank,
    rank,
    name,
    suits,
    story,
    model: `part_${model}_${rank}`,
    icon: `uiRes/armorParts/${model}_${rank}.png`,
    attribute: adds.map(([id, value]): Pair => [id, value * growth[rank]]),
    score: 120 * growth[rank],
  })),
);

export const basicParts = armorParts.filter(({ rank }) => rank === 1);

export const partBox = { item: 200_671, drop: 600_671, package: 610_671 };

export const armorGoods: readonly Goods[] = [
  {
    id: partBox.item,
    name: '装甲零件箱',
    type: 1,
    use_id: 1,
    rare: 3,
    overlay_num: 999,
    put_entrepot: 1,
    show: 1,
    dropid: partBox.drop,
    des1: '打开后随机获得一个一星装甲零件。#从报废的外骨骼上拆下来，擦一擦还能用。',
    art: ['lingjianxiang', 'toolbox', 'orange'],
  },
];
