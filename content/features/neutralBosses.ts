/*
 * Builds the boss and drop rows of four training courses from one table. A course's position in
 * that table sets its drop ids, reward sizes and boss layers, while its level sets the hero count
 * and hit points through the balance helpers. Drops and bosses are built separately and meet only
 * through the ids from dropsOf.
 */
import { CHEST_STAGES, stageId } from '#content/maps/mainLine';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { heroesAtLevel, sharedBoss } from './balance';
import { type BossName, bossBody } from './bosses';

/** The item that adds a challenge. */
export const trainingPermit = 20064;

/** Seconds that one typical team of its level needs to kill a boss. */
const BOSS_SECONDS = 90;

const gold = 2;
const item = { nano: 200_102, crystal: 200_103, potion: 200_131, catalyst: 200_153, mystery: 200_112 };

type Boss = readonly [name: string, body: BossName, desc: string];

interface Course {
  readonly name: string;
  readonly level: number;
  /** The main line stage that must be cleared first. */
  readonly stage?: number;
  /** The genes for the first place; the second place gets the first of them. */
  readonly genes: readonly [number, number];
  readonly bosses: readonly Boss[];
}

/**
 * The order matters, because ids and rewards come from the index. A course put in the middle would
 * renumber the drops, bosses and monsters of all later ones.
 */
const courses: readonly Course[] = [
  {
    name: '新兵训练场',
    level: 20,
    genes: [41_002, 41_003],
    bosses: [
      ['铁甲炮虫', 'ironBeetle', '教官说它的炮管里装的是训练弹。教官站得很远。'],
      ['霜晶甲虫', 'frostBeetle', '从冷库里捉来的陪练，一个夏天都没有化开。'],
    ],
  },
  {
    name: '精锐训练场',
    level: 34,
    stage: stageId(2, CHEST_STAGES[1]!),
    genes: [41_004, 41_005],
    bosses: [
      ['熔火猎犬', 'hellHound', '训练场换过七次围栏，都是被它烧穿的。'],
      ['战争猿王', 'warlordApe', '旁听了十年战术课，如今成绩比教官还好。'],
    ],
  },
  {
    name: '特战训练场',
    level: 46,
    stage: stageId(3, CHEST_STAGES[1]!),
    genes: [41_006, 41_007],
    bosses: [
      ['嗜血魔藤', 'bloodVine', '砍掉多少就长回多少，是最省钱的靶子。'],
      ['极地雪猿', 'frostApe', '它记得每一个打过它的学员，毕业了也记得。'],
    ],
  },
  {
    name: '王牌训练场',
    level: 60,
    stage: stageId(4, CHEST_STAGES[1]!),
    genes: [41_008, 41_009],
    bosses: [
      ['雷鸣巨狼', 'stormWolf', '基地一半的电来自它，另一半用来关住它。'],
      ['黄金教官', 'goldenMech', '最后一门考试。它的评分表上只有“再来”。'],
    ],
  },
];

/** Returns a course's drop ids for first place, second place and everyone else. */
const dropsOf = (course: number) => {
  // Three ids per course keep the blocks apart: course 0 owns 600461 to 600463, and course 3 ends
  // at 600472.
  const first = 600_461 + 3 * course;
  return [first, first + 1, first + 2] as const;
};

export const neutralDrops = courses.flatMap(({ genes }, course) =>
  dropsOf(course).map((id, place) => {
    // Grows with the course and shrinks with the place. In the third course (index 2) first place
    // gets 3 * 3 = 9 shares, so 9000 gold and 45 nano, and the last group gets 3.
    const shares = (course + 1) * (3 - place);
    const show_item: Pair[] = [
      [gold, 1000 * shares],
      [item.nano, 5 * shares],
      [item.crystal, 2 * shares],
      [item.catalyst, shares],
    ];
    if (place === 0) show_item.push([course < 2 ? item.potion : item.mystery, 1]);
    const show_gene = genes.slice(0, 2 - place).map((gene): GeneEntry => [gene, 1, 1, 1]);
    return { id, show_item, ...(show_gene.length > 0 && { show_gene }) };
  }),
);

/**
 * Numbering happens after flattening, so ids run on across courses: the eighth boss is 224008 with
 * monster 5460008. Both bosses of a course share its three drops.
 */
export const neutralBosses = courses
  .flatMap(({ bosses, ...course }, tier) =>
    bosses.map(([name, look, desc], order) => ({
      course: { ...course, heroes: heroesAtLevel(course.level), hp: sharedBoss(course.level, BOSS_SECONDS).hp },
      tier,
      order,
      name,
      desc,
      look,
      body: bossBody(look),
      layers: 4 + 2 * tier,
      drops: dropsOf(tier),
    })),
  )
  .map((boss, index) => ({ ...boss, id: 224_001 + index, monster: 5_460_001 + index }));
