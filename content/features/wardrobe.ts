/*
 * Holds two tables of outfits and derives from them what the game needs per outfit: level rows,
 * the items that activate and upgrade it, and the ids of dyes and models. An outfit's `id` is the
 * root of this, because the functions further down compute other ids from it by plain arithmetic.
 * The functions for levels and items treat both kinds of outfit alike, while the dye functions
 * work on a fashion's id and a position in its `dyes`. Changing an id or the order of dyes
 * therefore changes the derived ids too.
 */
import type { Tone } from '#content/art/icons';
import type { Goods } from './goods';

/** Cosmetic outfits: fashions with their dyes, and footprints. */

export const attribute = { attack: 11009, hp: 11001, defence: 11012 };
/**
 * Pairs of attribute id and value. `levelRows` maps over them in place, so their order is the same
 * at every level.
 */
type Adds = readonly (readonly [id: number, value: number])[];
/** Always lists all three attributes, so that the sums line up. */
const adds = (attack: number, hp: number, defence: number): Adds => [
  [attribute.attack, attack],
  [attribute.hp, hp],
  [attribute.defence, defence],
];

/**
 * The part that fashions and footprints share, so that `levelRows` and `pattern` can take either.
 */
interface Outfit {
  /**
   * Must be unique across both tables, since the derived ids share one range. Outfit 101 gets
   * level rows 101001 to 101010 and the item 200501.
   */
  readonly id: number;
  readonly name: string;
  /**
   * Also sets the price of the outfit's pattern: 3000 gold for each step above 1, so 6000 at
   * rarity 3. Rarity 1 would give a price of 0.
   */
  readonly rare: number;
  readonly detail: string;
  /**
   * The pattern item reuses the picture name, with a prefix, and the tone, but puts its own sign
   * in place of the second entry.
   */
  readonly art: readonly [picture: string, sign: string, tone: Tone];
  /** Attributes at level 1. Each further level adds half as much. */
  readonly adds: Adds;
  /** Rows of cfg_skillV2. */
  readonly skills: readonly number[];
}

export interface Dye {
  readonly name: string;
  /** Suffix of the picture "img_fashion_…". */
  readonly plate: string;
  /** Colour of the swatch. */
  readonly tone: string;
}

interface Fashion extends Outfit {
  /** The first dye comes with the fashion. */
  readonly dyes: readonly Dye[];
}

/**
 * `satisfies` checks each entry against `Dye` but keeps the exact keys, so a misspelt name such as
 * `dyes.blak` does not compile.
 */
const dyes = {
  black: { name: '子夜黑', plate: 'black', tone: '#3a4150' },
  red: { name: '警戒红', plate: 'red', tone: '#e0463a' },
  blue: { name: '电弧蓝', plate: 'bule', tone: '#3c8df0' },
  white: { name: '极昼白', plate: 'white', tone: '#eef2f6' },
  green: { name: '苔原绿', plate: 'green', tone: '#5aa84a' },
  gold: { name: '曙光金', plate: 'gold', tone: '#f0b43c' },
} satisfies Record<string, Dye>;

/**
 * The position of a dye is part of its id, so reordering a list gives existing ids another colour.
 * The third dye of fashion 101 has place 2, which makes its `dyeId` 10103 and its model for class
 * 1 10113.
 */
export const fashions: readonly Fashion[] = [
  {
    id: 101,
    name: '霓虹街头',
    rare: 3,
    art: ['jietou', 'hoodie', 'pink'],
    detail: '地下乐队的巡演服，口袋里还有一张没检过的票。',
    adds: adds(12, 120, 6),
    skills: [14_101],
    dyes: [dyes.black, dyes.red, dyes.blue],
  },
  {
    id: 102,
    name: '雪原远征',
    rare: 4,
    art: ['xueyuan', 'moncler-jacket', 'cyan'],
    detail: '去过零下六十度的地方，拉链至今没有冻住过。',
    adds: adds(18, 240, 12),
    skills: [14_102],
    dyes: [dyes.white, dyes.green, dyes.red],
  },
  {
    id: 103,
    name: '曙光礼装',
    rare: 5,
    art: ['lizhuang', 'pirate-coat', 'gold'],
    detail: '只在胜利日穿的礼服，裁缝坚持给它缝了防弹衬里。',
    adds: adds(30, 320, 16),
    skills: [14_103, 14_104],
    dyes: [dyes.blue, dyes.white, dyes.gold],
  },
];

interface Footprint extends Outfit {
  /** 3D effect. */
  readonly effect: string;
}

/**
 * The ids start at 201 to stay apart from those of the fashions, because both kinds go through the
 * same formulas.
 */
export const footprints: readonly Footprint[] = [
  {
    id: 201,
    name: '余烬足迹',
    rare: 2,
    art: ['yujin', 'footprint', 'gold'],
    effect: 'fx_step',
    detail: '脚步过处，火星慢慢熄灭。',
    adds: adds(6, 60, 3),
    skills: [14_201],
  },
  {
    id: 202,
    name: '新叶足迹',
    rare: 3,
    art: ['xinye', 'three-leaves', 'green'],
    effect: 'fx_step_leaf',
    detail: '连柏油路都愿意为你发芽。',
    adds: adds(8, 110, 5),
    skills: [14_202],
  },
  {
    id: 203,
    name: '烈焰足迹',
    rare: 4,
    art: ['lieyan', 'flame', 'orange'],
    effect: 'fx_step_flame',
    detail: '别在加油站里散步。',
    adds: adds(16, 120, 6),
    skills: [14_203],
  },
  {
    id: 204,
    name: '星辉足迹',
    rare: 5,
    art: ['xinghui', 'star-swirl', 'cyan'],
    effect: 'fx_step_star',
    detail: '雾霾之上，星星一直都在。',
    adds: adds(20, 220, 10),
    skills: [14_204],
  },
  {
    id: 205,
    name: '雷霆足迹',
    rare: 5,
    art: ['leiting', 'lightning-trio', 'purple'],
    effect: 'fx_step_thunder',
    detail: '静电有点大，请勿握手。',
    adds: adds(26, 180, 8),
    skills: [14_205],
  },
];

/**
 * Keyed by the ids in the outfits' `skills`. The type accepts any number as a key, so the compiler
 * does not report a skill that has no entry here.
 */
export const skillSigns: Readonly<Record<number, readonly [sign: string, tone: Tone]>> = {
  14101: ['sonic-shout', 'pink'],
  14102: ['snowflake-2', 'cyan'],
  14103: ['laurel-crown', 'gold'],
  14104: ['shield-reflect', 'blue'],
  14201: ['small-fire', 'gold'],
  14202: ['three-leaves', 'green'],
  14203: ['fire-dash', 'orange'],
  14204: ['star-swirl', 'cyan'],
  14205: ['lightning-trio', 'purple'],
};

// ── Levels ──

const HIGHEST_LEVEL = 10;

/** Returns an outfit's level rows. A skill levels up at every third level. */
export const levelRows = (outfit: Outfit, cloth: number) =>
  Array.from({ length: HIGHEST_LEVEL }, (_, index) => {
    const level = index + 1;
    // The cost on a row pays for the step to the next level, which is why the top row has none.
    // Level 4 has index 3: skills are at level 1 + 1 = 2, and an attack of 12 becomes 12 × 2.5 =
    // 30. At level 10 the skills reach level 4 and the attack 66.
    return {
      level,
      id: 1000 * outfit.id + level,
      ...(level < HIGHEST_LEVEL && { upgrade_cost: [[cloth, 1]] as const }),
      skill: outfit.skills.map((skill) => [skill, 1 + Math.floor(index / 3)] as const),
      attributes: outfit.adds.map(([id, value]) => [id, Math.round(value * (1 + index / 2))] as const),
    };
  });

// ── Materials ──

const gold = 2;
const material = { type: 4, overlay_num: 999, put_entrepot: 1, show: 1 };

/** Returns the item that activates an outfit. */
export const patternOf = (outfit: number): number => 200_400 + outfit;
/**
 * These ids lie between the patterns of the fashions (from 200501) and of the footprints (from
 * 200601). An outfit with an id from 121 to 124 would get the same item id as one of them.
 */
export const wardrobeItems = { fibre: 200_521, dust: 200_522, dye: 200_523, rareDye: 200_524 };

/**
 * Takes the texts first and returns the function that `map` then calls for each outfit. `kind` is
 * both the start of the item's name and the test for its sign: any text other than the exact one
 * compared below gets boot prints, so change the two together.
 */
const pattern =
  (kind: string, story: string) =>
  ({ id, name, rare, art: [picture, , tone] }: Outfit): Goods => ({
    ...material,
    id: patternOf(id),
    name: `${kind}·${name}`,
    rare,
    art: [`tuzhi_${picture}`, kind === '时装图纸' ? 'rolled-cloth' : 'boot-prints', tone],
    price: [gold, 3000 * (rare - 1)],
    des1: `为一名英雄激活“${name}”所需，多余的可以出售。#${story}`,
  });

/**
 * Patterns are generated, so a new outfit gets its item without an entry here. The shared fields
 * are spread first, which lets an entry override them.
 */
export const wardrobeGoods: readonly Goods[] = [
  ...fashions.map(pattern('时装图纸', '裁缝说，量体裁衣，一张图纸只做一件。')),
  ...footprints.map(pattern('足迹拓片', '把脚步的样子拓下来，再还给大地。')),
  {
    ...material,
    id: wardrobeItems.fibre,
    name: '织光纤维',
    rare: 3,
    art: ['xianwei', 'yarn', 'cyan'],
    des1: '升级时装的材料，在暗处会自己发光。',
  },
  {
    ...material,
    id: wardrobeItems.dust,
    name: '拓印粉尘',
    rare: 3,
    art: ['fenchen', 'powder', 'gold'],
    des1: '升级足迹的材料，撒在地上能看见昨天的脚印。',
  },
  {
    ...material,
    id: wardrobeItems.dye,
    name: '染料',
    rare: 2,
    art: ['ranliao', 'paint-bucket', 'blue'],
    des1: '解锁时装的第二种颜色，沾到手上要一星期才洗得掉。',
  },
  {
    ...material,
    id: wardrobeItems.rareDye,
    name: '珍稀染料',
    rare: 4,
    art: ['ranliao_zhen', 'paint-bucket', 'gold'],
    des1: '解锁时装的第三种颜色，配方在旧时代就已失传。',
  },
];

// ── Models ──

export const heroClasses = [1, 2, 3, 4, 5, 6, 7, 8];

/** `place` is the dye's index, from 0. */
export const dyeId = (fashion: number, place: number): number => Number(`${fashion}0${place + 1}`);
/** Row of cfg_mode. */
export const dyeModel = (fashion: number, place: number, classId: number): number =>
  100 * fashion + 10 * classId + place + 1;
