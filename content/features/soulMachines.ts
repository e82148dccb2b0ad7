/*
 * Describes four machines, the samples that feed them and the skills that they teach. Each machine
 * carries its skills inline in the shape that tactics use, and a flat list of them is derived for
 * code that needs skills without their machines. The sample ids tie the experience table to the
 * goods, so a sample's value and its item stay linked.
 */
import type { Tone } from '#content/art/icons';
import type { Pair } from '#src/config/rows/Row';
import type { Goods } from './goods';
import type { Taught } from './tactics';

/** Soul machines level up with samples. Each one strengthens all heroes and teaches them two skills. */

const attribute = { hp: 11001, attack: 11009, defence: 11012, speed: 11022 };
/**
 * Used for both `worth` and the goods below. The goods' descriptions repeat the experience as
 * plain text (10 and 100 points), so a change to `worth` must be made there too.
 */
export const samples = { common: 200_851, rare: 200_852 };
/** Machine experience per sample, as [item, experience]. */
export const worth: readonly Pair[] = [
  [samples.common, 10],
  [samples.rare, 100],
];

/**
 * Unlike a tactic, a machine has no unlock price here, and its art names only a sign and a tone,
 * without a picture.
 */
interface SoulMachine {
  readonly id: number;
  readonly name: string;
  readonly detail: string;
  readonly art: readonly [sign: string, tone: Tone];
  /** Attributes added per level. */
  readonly adds: readonly Pair[];
  /**
   * The tuple type makes the compiler reject a machine with one skill or three.
   */
  readonly skills: readonly [Taught, Taught];
}

/**
 * Skill ids run on across machines, two for each: machine 1 has 17301 and 17302, machine 4 has
 * 17307 and 17308. They stay clear of the 171xx and 172xx ids that tactics use, and a new machine
 * should continue from 17309.
 */
export const soulMachines: readonly SoulMachine[] = [
  {
    id: 1,
    name: '动力匣',
    detail: '反应堆的心跳，握在手里是热的。',
    art: ['nuclear', 'orange'],
    adds: [
      [attribute.hp, 40],
      [attribute.attack, 3],
    ],
    skills: [
      {
        id: 17_301,
        name: '过载',
        sign: ['electric', 'orange'],
        on: 'attack',
        chance: 10,
        share: 40,
        more: 10,
      },
      {
        id: 17_302,
        name: '余热循环',
        sign: ['heat-haze', 'red'],
        on: 'struck',
        chance: 12,
        share: 60,
        more: 20,
        heals: true,
      },
    ],
  },
  {
    id: 2,
    name: '防护匣',
    detail: '打开一条缝，雨就绕着你走。',
    art: ['energy-shield', 'cyan'],
    adds: [
      [attribute.hp, 60],
      [attribute.defence, 2],
    ],
    skills: [
      {
        id: 17_303,
        name: '力场修复',
        sign: ['shield-reflect', 'cyan'],
        on: 'struck',
        chance: 15,
        share: 70,
        more: 20,
        heals: true,
      },
      {
        id: 17_304,
        name: '反冲',
        sign: ['shield-bash', 'blue'],
        on: 'hit',
        chance: 10,
        share: 50,
        more: 10,
      },
    ],
  },
  {
    id: 3,
    name: '火控匣',
    detail: '它比射手早半秒知道目标在哪里。',
    art: ['radar-sweep', 'green'],
    adds: [
      [attribute.attack, 5],
      [attribute.defence, 1],
    ],
    skills: [
      {
        id: 17_305,
        name: '弱点锁定',
        sign: ['bullseye', 'green'],
        on: 'crit',
        chance: 40,
        share: 50,
        more: 15,
      },
      {
        id: 17_306,
        name: '弹道修正',
        sign: ['bullet-impacts', 'gold'],
        on: 'hit',
        chance: 12,
        share: 40,
        more: 12,
      },
    ],
  },
  {
    id: 4,
    name: '生化匣',
    detail: '里面的东西还在生长，请勿倒置。',
    art: ['helix', 'purple'],
    adds: [
      [attribute.hp, 50],
      [attribute.attack, 2],
      [attribute.defence, 1],
    ],
    skills: [
      {
        id: 17_307,
        name: '细胞活化',
        sign: ['health-increase', 'green'],
        on: 'attack',
        chance: 10,
        share: 80,
        more: 20,
        heals: true,
      },
      {
        id: 17_308,
        name: '腐蚀反应',
        sign: ['acid', 'purple'],
        on: 'attack',
        chance: 12,
        share: 45,
        more: 12,
      },
    ],
  },
];

/**
 * Keeps the order of the machines, so the ids rise from 17301 to 17308. A skill added to a machine
 * shows up here by itself.
 */
export const soulSkills: readonly Taught[] = soulMachines.flatMap(({ skills }) => skills);

const material = { overlay_num: 999, put_entrepot: 1, show: 1, type: 4 };

export const soulGoods: readonly Goods[] = [
  {
    ...material,
    id: samples.common,
    name: '科研数据',
    rare: 2,
    art: ['keyanshuju', 'microchip', 'cyan'],
    des1: '投入科研匣，增加10点经验。#旧实验室的硬盘，能读出来的不到一半。',
  },
  {
    ...material,
    id: samples.rare,
    name: '科研原型',
    rare: 4,
    art: ['keyanyuanxing', 'processor', 'gold'],
    des1: '投入科研匣，增加100点经验。#编号001，从没有过002。',
  },
];
