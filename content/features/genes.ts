/*
 * Lists the genes that heroes can absorb, each with the strike it grants, and derives the id of
 * the matching skill. The first eight entries suit any class, and the rest are bound to one by
 * `classId`. A gene and its skill are tied by a fixed distance between their ids, so `skillOf`
 * needs no lookup table. The constants at the end give the classes and the limits for stars and
 * stages.
 */
import type { Tone } from '#content/art/icons';
import type { GeneStrike } from '#content/skills/genes';

/**
 * The two optional fields are independent of each other: 41012 has both a class and a stage, 41002
 * has neither.
 */
interface Gene {
  /** Row of cfg_gene; its skill has the id + `SKILL`. */
  readonly id: number;
  /**
   * Names the gene itself; the skill shows the separate name inside `strike`.
   */
  readonly name: string;
  /**
   * Read by position. Tones repeat between genes, so the picture and the sign are what tell two of
   * them apart.
   */
  readonly art: readonly [picture: string, sign: string, tone: Tone];
  /** The only class that can absorb it. */
  readonly classId?: number;
  readonly story: string;
  /**
   * `on` sets the trigger and `chance` how often it works. Strikes on a critical hit trigger at 50
   * to 60, all others at 10 to 25, so a new gene should be compared with those that share its
   * trigger. `state` is optional: 41002 deals its share and nothing more.
   */
  readonly strike: GeneStrike;
  /** The stage that unlocks its entry in the gene book. */
  readonly stage?: number;
}

/**
 * Ids must be unique, because each also determines a skill id. The list isn't sorted by id: 41001
 * follows 41009, since it belongs to class 1. For the other class genes the tens digit of the id
 * equals the class, as in 41071 for class 7. One stage may unlock several entries: 200003 opens
 * both 41006 and 41012.
 */
export const genes: readonly Gene[] = [
  {
    id: 41002,
    name: '猎豹基因',
    art: ['liebao', 'feline', 'gold'],
    story: '肌肉纤维重新排列，每一步都快过子弹上膛。',
    strike: { name: '猎豹连袭', on: 'attack', chance: 20, share: 45 },
  },
  {
    id: 41003,
    name: '蝎尾基因',
    art: ['xiewei', 'scorpion-tail', 'purple'],
    story: '指尖多了一根看不见的毒针，握手时请小心。',
    strike: { name: '蝎尾毒刺', on: 'attack', chance: 20, share: 30, state: 'poisoned' },
  },
  {
    id: 41004,
    name: '水蛭基因',
    art: ['shuizhi', 'leeching-worm', 'red'],
    story: '伤口愈合得太快，快得连医生都想多看两眼。',
    strike: { name: '饥渴吸附', on: 'crit', chance: 50, share: 40, state: 'bloodthirsty' },
  },
  {
    id: 41005,
    name: '海龟基因',
    art: ['haigui', 'turtle-shell', 'green'],
    stage: 200002,
    story: '活得久的秘诀只有一条：先把壳长好。',
    strike: { name: '龟甲震荡', on: 'struck', chance: 20, share: 25, state: 'shielded' },
  },
  {
    id: 41006,
    name: '火蚁基因',
    art: ['huoyi', 'ant', 'orange'],
    stage: 200003,
    story: '一只火蚁不可怕，可怕的是血管里住着一整窝。',
    strike: { name: '火蚁噬咬', on: 'attack', chance: 20, share: 30, state: 'burning' },
  },
  {
    id: 41007,
    name: '白熊基因',
    art: ['baixiong', 'polar-bear', 'silver'],
    stage: 200004,
    story: '极地的寒风磨出来的耐性，和耐性用完后的一巴掌。',
    strike: { name: '极地重掌', on: 'hit', chance: 15, share: 50, state: 'slowed' },
  },
  {
    id: 41008,
    name: '巨鲨基因',
    art: ['jusha', 'shark-jaws', 'blue'],
    stage: 200005,
    story: '闻得到三条街外的血腥味，也闻得到恐惧。',
    strike: { name: '嗜血撕咬', on: 'crit', chance: 60, share: 45, state: 'bleeding' },
  },
  {
    id: 41009,
    name: '水母基因',
    art: ['shuimu', 'jellyfish', 'cyan'],
    stage: 200006,
    story: '没有大脑，没有心脏，却活过了五次大灭绝。',
    strike: { name: '触须电击', on: 'struck', chance: 20, share: 40, flat: 16 },
  },

  {
    id: 41001,
    name: '岩甲基因',
    art: ['yanjia', 'rock-golem', 'bronze'],
    classId: 1,
    story: '皮肤硬化如岩，子弹打上去只留下一声脆响。',
    strike: { name: '岩甲反震', on: 'struck', chance: 25, share: 40 },
  },
  {
    id: 41011,
    name: '犀角基因',
    art: ['xijiao', 'rhinoceros-horn', 'silver'],
    classId: 1,
    story: '认准了方向就不会拐弯，墙也不能让它拐弯。',
    strike: { name: '犀角冲撞', on: 'hit', chance: 10, share: 50, state: 'stunned' },
  },
  {
    id: 41012,
    name: '犰狳基因',
    art: ['qiuyu', 'armadillo', 'gold'],
    classId: 1,
    stage: 200003,
    story: '蜷起来，等风沙过去，再站起来。',
    strike: { name: '鳞甲滚击', on: 'struck', chance: 20, share: 30, state: 'hardened' },
  },
  {
    id: 41013,
    name: '蛮牛基因',
    art: ['manniu', 'minotaur', 'red'],
    classId: 1,
    stage: 200005,
    story: '它不讨厌红色，它只是讨厌挡路的人。',
    strike: { name: '蛮牛践踏', on: 'attack', chance: 20, share: 45, state: 'eager' },
  },
  {
    id: 41021,
    name: '蜂后基因',
    art: ['fenghou', 'bee', 'gold'],
    classId: 2,
    story: '一声低鸣，整座蜂巢都会为你赴死。',
    strike: { name: '蜂后毒令', on: 'attack', chance: 20, share: 35, state: 'poisoned' },
  },
  {
    id: 41031,
    name: '夜枭基因',
    art: ['yexiao', 'barn-owl', 'purple'],
    classId: 3,
    story: '黑暗里没有声音，只有一双早就看见你的眼睛。',
    strike: { name: '夜枭掠影', on: 'crit', chance: 60, share: 50, state: 'bleeding' },
  },
  {
    id: 41041,
    name: '螳螂虾基因',
    art: ['tanglangxia', 'shrimp', 'red'],
    classId: 4,
    story: '出拳的速度能让海水沸腾，何况是下巴。',
    strike: { name: '空爆拳', on: 'attack', chance: 20, share: 50, state: 'cracked' },
  },
  {
    id: 41051,
    name: '章鱼基因',
    art: ['zhangyu', 'octopus', 'cyan'],
    classId: 5,
    story: '八条手臂各有各的想法，好在目标只有一个。',
    strike: { name: '墨汁缠绕', on: 'hit', chance: 15, share: 35, state: 'silenced' },
  },
  {
    id: 41061,
    name: '灵芝基因',
    art: ['lingzhi', 'mushroom-gills', 'green'],
    classId: 6,
    story: '孢子落在哪里，哪里的伤口就开始愈合。',
    strike: { name: '孢子回春', on: 'attack', chance: 20, share: 30, state: 'mending' },
  },
  {
    id: 41071,
    name: '苍鹰基因',
    art: ['cangying', 'eagle-head', 'orange'],
    classId: 7,
    story: '两公里外的一次眨眼，也逃不过它的瞳孔。',
    strike: { name: '苍鹰俯击', on: 'crit', chance: 60, share: 50, state: 'cracked' },
  },
  {
    id: 41081,
    name: '雷蛇基因',
    art: ['leishe', 'sand-snake', 'blue'],
    classId: 8,
    story: '血液里流着八百伏的电压，谢绝拥抱。',
    strike: { name: '雷蛇奔走', on: 'attack', chance: 20, share: 50 },
  },
];

/**
 * Negative because it is added: 41002 - 28000 = 13002. Changing it moves the skill ids of all
 * genes at once, so anything that stores such an id has to move with it.
 */
const SKILL = -28_000;
/**
 * Asks for nothing but an id, so a caller can pass `{ id: 41081 }` without the whole gene and gets
 * 13081. It doesn't check that the gene is in the list; an unknown id simply yields a number with
 * no gene behind it.
 */
export const skillOf = ({ id }: Pick<Gene, 'id'>): number => id + SKILL;

/** The playable classes. */
export const geneClasses = [1, 2, 3, 4, 5, 6, 7, 8];

export const HIGHEST_STAR = 6;
/** Number of gene stages. Each one unlocks a slot. */
export const STAGES = 7;
