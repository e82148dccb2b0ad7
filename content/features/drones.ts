/*
 * Lists the drones and derives from that list their ids, skills and the goods used to activate and
 * improve them. A drone's place in the list fixes its id, its skill id and the id of its core. The
 * goods are one core per drone, coloured by the drone's tone, followed by the three upgrade
 * materials, whose ids also key the luck table.
 */
import type { Tone } from '#content/art/icons';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import type { Pair } from '#src/config/rows/Row';
import type { Goods } from './goods';

/** Drones add attributes to all heroes, and those in slots lend their skills to the leader. */

const { base_hp: hp, base_attack: attack, base_defense: defence } = RoleAttrMap;

export const GRADES = 6;
export const LEVELS_OF_GRADE = 5;
/** The hero levels that open the three slots. */
export const slotLevels = [1, 25, 45];

/**
 * These ids begin right after a range of ten that the drone cores can fill; an eleventh drone
 * would get the id of `screws`.
 */
export const droneParts = { screws: 201_391, servo: 201_392, module: 201_393 };
/** Luck points of each material. */
export const partLuck: readonly Pair[] = [
  [droneParts.screws, 10],
  [droneParts.servo, 40],
  [droneParts.module, 150],
];

interface Drone {
  readonly name: string;
  readonly rare: number;
  readonly detail: string;
  /** The emblem of its skill, core and icon. */
  readonly sign: readonly [sign: string, tone: Tone];
  /** Attributes added per step. */
  readonly adds: readonly Pair[];
}

/**
 * New drones belong at the end, since an insertion would shift the ids of those behind it.
 */
const kinds: readonly Drone[] = [
  {
    name: '蜂鸟',
    rare: 2,
    detail: '轻型机枪无人机，扫射单个敌人',
    sign: ['bullets', 'green'],
    adds: [
      [attack, 2],
      [hp, 20],
    ],
  },
  {
    name: '白鸽',
    rare: 3,
    detail: '医疗无人机，救治伤势最重的队友',
    sign: ['healing', 'cyan'],
    adds: [
      [hp, 45],
      [defence, 1],
    ],
  },
  {
    name: '啄木鸟',
    rare: 3,
    detail: '攻坚无人机，凿穿敌人的护甲',
    sign: ['drill', 'blue'],
    adds: [
      [attack, 3],
      [defence, 1],
    ],
  },
  {
    name: '信天翁',
    rare: 4,
    detail: '护卫无人机，为队长张开护盾',
    sign: ['energy-shield', 'purple'],
    adds: [
      [hp, 60],
      [defence, 2],
    ],
  },
  {
    name: '雷鸟',
    rare: 4,
    detail: '电击无人机，使敌人无法行动',
    sign: ['lightning-arc', 'gold'],
    adds: [
      [attack, 4],
      [hp, 35],
    ],
  },
  {
    name: '火凤',
    rare: 5,
    detail: '轰炸无人机，点燃全体敌人',
    sign: ['missile-swarm', 'red'],
    adds: [
      [attack, 5],
      [hp, 50],
      [defence, 2],
    ],
  },
];

/**
 * The first drone gets id 1, skill 17_391 and core 201_381; the sixth gets 6, 17_396 and 201_386.
 */
export const drones = kinds.map((drone, index) => ({
  ...drone,
  id: index + 1,
  skill: 17_391 + index,
  core: 201_381 + index,
}));

const material = { overlay_num: 999, put_entrepot: 1, show: 1, type: 4 };

/**
 * The description joins a shared usage text and the item's own story with '#'.
 */
const part = (id: number, name: string, rare: number, story: string, art: Goods['art']): Goods => ({
  ...material,
  id,
  name,
  rare,
  art,
  des1: `改装无人机的材料，放得越多成功率越高。#${story}`,
});

export const droneGoods: readonly Goods[] = [
  ...drones.map(
    ({ id, core, name, rare, sign: [, tone] }): Goods => ({
      ...material,
      id: core,
      name: `${name}核心`,
      rare,
      art: [`wurenji_${id}`, 'cpu', tone],
      des1: `激活无人机“${name}”，或为它升阶。#通电的一瞬间，它先确认了你的脸。`,
    }),
  ),
  {
    ...part(droneParts.screws, '精密螺丝', 2, '装完总会多出来一颗。', ['luosi', 'screw', 'silver']),
  },
  part(droneParts.servo, '伺服电机', 3, '转起来比蚊子还安静。', ['dianji', 'turbine', 'blue']),
  part(droneParts.module, '飞控模组', 4, '旧时代的航线还存在里面。', ['feikong', 'circuitry', 'purple']),
];
