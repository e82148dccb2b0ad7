/*
 * Expands eleven kinds of stone and three qualities into 33 stones, and defines the sets that
 * stones form. A kind gives the look and the base attributes, a quality the multiple and the
 * limits, and `stoneId` packs both into one id. Sets name their members by subclass, not by stone
 * id, and `setOf` with `setId` turns a subclass and a rarity into the number of a set.
 */
import type { Tone } from '#content/art/icons';
import type { Pair } from '#src/config/rows/Row';

/** Energy stones: each kind in three qualities, and the sets that they make. */

const attribute = {
  hp: 11001,
  attack: 11009,
  defence: 11012,
  speed: 11022,
  trueDamage: 11015,
  hit: 11017,
  dodge: 11018,
};
/**
 * Serves both as the `part` of a kind and as the `type` of a set.
 */
const hole = { fire: 1, ice: 2, fused: 3 };

interface Kind {
  /**
   * Fire kinds use 1 to 6, ice 11 to 13 and fused 21 and 22. `setOf` treats numbers above 20
   * differently, so new kinds must respect these ranges.
   */
  readonly subclass: number;
  readonly part: number;
  readonly name: string;
  readonly art: readonly [picture: string, sign: string, tone: Tone];
  readonly story: string;
  /** Attributes at the lowest quality. */
  readonly adds: readonly Pair[];
}

const kinds: readonly Kind[] = [
  {
    subclass: 1,
    part: hole.fire,
    name: '烈焰',
    art: ['lieyan', 'fire-gem', 'orange'],
    story: '摸上去微微发烫，夜里会自己亮起来。',
    adds: [[attribute.attack, 15]],
  },
  {
    subclass: 2,
    part: hole.fire,
    name: '余烬',
    art: ['yujin', 'burning-embers', 'gold'],
    story: '火已经熄了很久，热却一直没有散。',
    adds: [[attribute.hp, 150]],
  },
  {
    subclass: 3,
    part: hole.fire,
    name: '熔岩',
    art: ['rongyan', 'minerals', 'red'],
    story: '外壳冷硬，里面还在缓缓流动。',
    adds: [[attribute.defence, 10]],
  },
  {
    subclass: 4,
    part: hole.fire,
    name: '爆燃',
    art: ['baoran', 'burning-meteor', 'red'],
    story: '请勿摇晃。请勿加热。请勿长时间注视。',
    adds: [[attribute.trueDamage, 6]],
  },
  {
    subclass: 5,
    part: hole.fire,
    name: '焰刃',
    art: ['yanren', 'flame-claws', 'orange'],
    story: '棱角锋利，能在钢板上留下焦黑的划痕。',
    adds: [[attribute.hit, 15]],
  },
  {
    subclass: 6,
    part: hole.fire,
    name: '炽心',
    art: ['chixin', 'heart-tower', 'pink'],
    story: '贴在胸口，会跟着心跳一明一暗。',
    adds: [[attribute.dodge, 10]],
  },
  {
    subclass: 11,
    part: hole.ice,
    name: '霜晶',
    art: ['shuangjing', 'snowflake-1', 'cyan'],
    story: '呵一口气，它会长出新的枝桠。',
    adds: [[attribute.defence, 15]],
  },
  {
    subclass: 12,
    part: hole.ice,
    name: '寒潮',
    art: ['hanchao', 'ice-spear', 'blue'],
    story: '握久了手指会麻，反应却快得出奇。',
    adds: [[attribute.speed, 2]],
  },
  {
    subclass: 13,
    part: hole.ice,
    name: '永冻',
    art: ['yongdong', 'ice-cube', 'silver'],
    story: '里面封着一片远古的树叶，脉络清晰。',
    adds: [[attribute.hp, 200]],
  },
  {
    subclass: 21,
    part: hole.fused,
    name: '极光',
    art: ['jiguang', 'crystal-shine', 'purple'],
    story: '冰与火在其中各占一半，谁也不肯让步。',
    adds: [
      [attribute.attack, 20],
      [attribute.defence, 10],
    ],
  },
  {
    subclass: 22,
    part: hole.fused,
    name: '混沌',
    art: ['hundun', 'yin-yang', 'pink'],
    story: '每次看它，颜色都和上一次不同。',
    adds: [
      [attribute.hp, 200],
      [attribute.attack, 12],
    ],
  },
];

export const qualities = [
  { rare: 2, prefix: '微光', factor: 1, limit: 10, shards: 10, weight: 10 },
  { rare: 3, prefix: '', factor: 2, limit: 15, shards: 25, weight: 4 },
  { rare: 4, prefix: '璀璨', factor: 4, limit: 20, shards: 60, weight: 1 },
];

/**
 * Subclass 21 at rarity 4 gives 301_214. The rarity must stay a single digit, or it would run into
 * the next subclass.
 */
export const stoneId = (subclass: number, rare: number): number => 301_000 + 10 * subclass + rare;

/**
 * Goes quality by quality, so the eleven stones of rarity 2 come first. The attack of subclass 1
 * grows from 15 to 30 and 60 with the factors 1, 2 and 4. `name` comes after the spreads so that
 * it replaces the bare name of the kind.
 */
export const stones = qualities.flatMap(({ prefix, factor, ...quality }) =>
  kinds.map(({ adds, ...kind }) => ({
    ...kind,
    ...quality,
    id: stoneId(kind.subclass, quality.rare),
    name: `${prefix}${kind.name}能量石`,
    adds: adds.map(([id, value]) => [id, value * factor] as const),
  })),
);

/**
 * One entry per kind, since the three qualities of a kind share their art.
 */
export const pictures = kinds.map(({ art }) => art);

interface StoneSet {
  readonly name: string;
  /** The category under which the list of sets shows it. */
  readonly type: number;
  /**
   * Holds subclasses. For one above 20 the order matters: `setOf` finds its set only where it
   * leads the list.
   */
  readonly members: readonly number[];
  readonly pair: readonly Pair[];
  /**
   * The tier for three stones, even in the set of six, where `further` carries on from it.
   */
  readonly all: readonly Pair[];
  /** The tiers of five and six stones. */
  readonly further?: readonly [five: readonly Pair[], six: readonly Pair[]];
}

/** Two stones of a set activate its first tier, and three the second. */
export const sets: readonly StoneSet[] = [
  {
    name: '焚城',
    type: hole.fire,
    members: [1, 4, 5],
    pair: [[attribute.attack, 12]],
    all: [
      [attribute.attack, 30],
      [attribute.trueDamage, 6],
    ],
  },
  {
    name: '熔炉',
    type: hole.fire,
    members: [2, 3, 6],
    pair: [[attribute.hp, 120]],
    all: [
      [attribute.hp, 300],
      [attribute.defence, 12],
    ],
  },
  {
    name: '永冬',
    type: hole.ice,
    members: [11, 12, 13],
    pair: [[attribute.defence, 8]],
    all: [
      [attribute.defence, 20],
      [attribute.speed, 1],
    ],
  },
  {
    name: '极光之誓',
    type: hole.fused,
    members: [21, 1, 11],
    pair: [[attribute.attack, 15]],
    all: [
      [attribute.attack, 35],
      [attribute.hit, 20],
    ],
  },
  {
    name: '混沌之环',
    type: hole.fused,
    members: [22, 2, 13],
    pair: [[attribute.hp, 150]],
    all: [
      [attribute.hp, 350],
      [attribute.dodge, 15],
    ],
  },
  {
    name: '六焰同辉',
    type: hole.fire,
    members: [1, 2, 3, 4, 5, 6],
    pair: [[attribute.hp, 30]],
    all: [[attribute.hp, 60]],
    further: [
      [
        [attribute.hp, 150],
        [attribute.attack, 10],
      ],
      [
        [attribute.hp, 250],
        [attribute.attack, 25],
      ],
    ],
  },
];

/** Returns the id of a stone's primary set. The stone may also count towards other sets. */
export const setOf = (subclass: number, rare: number): number =>
  setId(
    subclass > 20
      ? sets.findIndex(({ members }) => members[0] === subclass)
      : sets.findIndex(({ members }) => members.includes(subclass)),
    rare,
  );
/**
 * `place` counts from 0, so subclass 2 at rarity 3 is found at place 1 and gets 32. A subclass up
 * to 20 goes to the first set that lists it, so the set of six must stay behind the smaller fire
 * sets. A subclass in no set arrives as -1 and gives the rarity times ten. From a tenth set on,
 * ids would run into the range of the next rarity.
 */
export const setId = (place: number, rare: number): number => 10 * rare + place + 1;
