/*
 * Turns short pack descriptions into two matching tables: goods that the player can hold and the
 * drops that they open into. Fixed packs and the generated VIP gifts are joined in one list, and
 * both tables are built from it, linked by dropOf. Experience cards take a shorter path: they
 * become goods without a drop. The item and currency ids are exported at the end for use
 * elsewhere.
 */
import type { Pair } from '#src/config/rows/Row';
import type { Goods } from './goods';

// Items from the shops and VIP levels: packs, purses of rare currencies and VIP experience cards.

const [diamond, gold, talent, water] = [1, 2, 5, 7];
const item = {
  nano: 200102,
  alloy: 200151,
  crystal: 200152,
  ruby: 200106,
  catalyst: 200153,
  affinity: 200154,
  pureAffinity: 200155,
  potion: 200104,
  strongPotion: 200131,
  topPotion: 200132,
  injection: 200133,
  warrant: 200144,
  ticket: 200142,
  sample: 200116,
  geneShard: 200103,
  stoneBox: 200310,
  choiceBox: 200111,
  mystery: 200112,
  strength: 200105,
  life: 200181,
};
const VIP = 390102;

const stacks = { overlay_num: 999, put_entrepot: 1, show: 1 };
/**
 * Only packs get these fields. Cards start from `stacks` alone and set a type of their own.
 */
const pack = { ...stacks, type: 1, use_id: 1 };

/**
 * Source form of a pack. `holds` ends up in the drop row and `story` in the description, so
 * neither is copied to the goods row as it is.
 */
interface Pack {
  readonly id: number;
  readonly name: string;
  readonly rare: number;
  readonly story: string;
  readonly art: Goods['art'];
  readonly holds: readonly Pair[];
  /**
   * Spread last into the goods row, so it can override any default. The talent and water purses
   * use it to set `auto_use`.
   */
  readonly more?: Partial<Goods>;
}

/**
 * Ids here must stay clear of the cards (200201 and 200202) and the VIP gifts (200251 to 200265),
 * because drop ids are derived from them as well.
 */
const packs: readonly Pack[] = [
  {
    id: 200211,
    name: '每日慰问包',
    rare: 2,
    art: ['meiriwei', 'swap-bag', 'green'],
    story: '后勤处每天清晨放在门口，附一张没有署名的便条。',
    holds: [
      [item.nano, 20],
      [item.potion, 3],
    ],
  },
  {
    id: 200212,
    name: '特惠补给箱',
    rare: 3,
    art: ['tehui', 'cargo-crate', 'gold'],
    story: '清仓的理由写得很长，总之今天便宜。',
    holds: [
      [item.sample, 2],
      [item.catalyst, 10],
      [item.ticket, 1],
    ],
  },
  {
    id: 200221,
    name: '成长礼包·启程',
    rare: 2,
    art: ['chengzhang1', 'knapsack', 'green'],
    story: '出门在外，多带一瓶总没错。',
    holds: [
      [item.strongPotion, 5],
      [gold, 3000],
    ],
  },
  {
    id: 200222,
    name: '成长礼包·历练',
    rare: 3,
    art: ['chengzhang2', 'knapsack', 'blue'],
    story: '药剂的苦味会记很久，涨的本事也会。',
    holds: [
      [item.topPotion, 3],
      [gold, 6000],
    ],
  },
  {
    id: 200223,
    name: '成长礼包·蜕变',
    rare: 4,
    art: ['chengzhang3', 'knapsack', 'purple'],
    story: '打开它的人，第二天都换了大一号的护甲。',
    holds: [
      [item.topPotion, 6],
      [item.injection, 1],
    ],
  },
  {
    id: 200231,
    name: '锻造礼包·粗胚',
    rare: 2,
    art: ['duanzao1', 'wooden-crate', 'bronze'],
    story: '装满边角料，铁匠说够用了。',
    holds: [
      [item.nano, 50],
      [item.alloy, 20],
    ],
  },
  {
    id: 200232,
    name: '锻造礼包·淬火',
    rare: 3,
    art: ['duanzao2', 'wooden-crate', 'steel'],
    story: '箱底还是温的。',
    holds: [
      [item.alloy, 50],
      [item.crystal, 30],
    ],
  },
  {
    id: 200233,
    name: '锻造礼包·精工',
    rare: 4,
    art: ['duanzao3', 'wooden-crate', 'orange'],
    story: '每一块都用绒布单独包好，铁匠难得这么细心。',
    holds: [
      [item.alloy, 80],
      [item.crystal, 60],
      [item.strength, 2],
    ],
  },
  {
    id: 200241,
    name: '天赋碎片袋',
    rare: 3,
    art: ['tianfudai', 'powder-bag', 'purple'],
    story: '碎片互相碰撞时，会发出像耳语一样的声音。',
    holds: [[talent, 50]],
    more: { auto_use: 1 },
  },
  {
    id: 200242,
    name: '纯水罐',
    rare: 3,
    art: ['chunshuiguan', 'water-gallon', 'cyan'],
    story: '在曙光城，水比金币贵。',
    holds: [[water, 50]],
    more: { auto_use: 1 },
  },
];

/**
 * One tone for each three grades. Fifteen grades use all five, so a higher HIGHEST_GRADE needs
 * more tones, or the lookup below gives undefined.
 */
const tones = ['green', 'blue', 'purple', 'orange', 'red'] as const;

/** The highest VIP level that has a gift. */
export const HIGHEST_GRADE = 15;
/**
 * Grades count from 1, so the gifts have ids 200251 to 200265. The range isn't checked: grade 0
 * gives 200250, which no gift has.
 */
export const giftOfGrade = (grade: number): number => 200_250 + grade;

const gradeGifts = Array.from({ length: HIGHEST_GRADE }, (_, index): Pack => {
  const grade = index + 1;
  // Grades 1 to 3 are step 0, and grades 13 to 15 are step 4. Amounts grow with every grade, but
  // the extras, rarity and look change only with the step.
  const step = Math.floor(index / 3);
  const holds: Pair[] = [
    [item.nano, 20 * grade],
    [item.catalyst, 10 * grade],
    [item.strongPotion, 2 * grade],
    [gold, 2000 * grade],
  ];
  // Starts at grade 4 with one injection and reaches four at grade 13.
  if (step >= 1) holds.push([item.injection, step]);
  // Starts at grade 7, where step 2 gives four of them beside two injections.
  if (step >= 2) holds.push([item.mystery, 2 * step]);
  return {
    id: giftOfGrade(grade),
    name: `贵宾${grade}礼包`,
    rare: Math.min(5, step + 2),
    holds,
    story: '封蜡上压着曙光城的徽记，只有贵宾能拆。',
    art: [`guibin${step + 1}`, 'present', tones[step]!],
  };
});

const all = [...packs, ...gradeGifts];
/**
 * Pack 200211 opens drop 600211. Goods and drops must both get the id from here, or a pack would
 * point to a missing row.
 */
const dropOf = (id: number): number => id + 400_000;

/** A VIP experience card. It is used on the VIP page. */
const card = (id: number, name: string, rare: number, exp: number, art: Goods['art']): Goods => ({
  ...stacks,
  id,
  name,
  rare,
  art,
  type: 6,
  open_ui: VIP,
  price: [gold, 20 * exp],
  des1: `增加${exp}点贵宾经验，多余的可以出售。#卡背写着一行小字：感谢一路相伴。`,
});

/** VIP experience of each card, as [item, experience]. */
export const experienceCards: readonly Pair[] = [
  [200201, 100],
  [200202, 1000],
];

/**
 * `holds` is taken out of each row, since the contents belong to the drop table.
 */
export const shopGoods: readonly Goods[] = [
  card(200201, '贵宾经验卡', 3, 100, ['guibinka', 'id-card', 'blue']),
  card(200202, '贵宾经验金卡', 4, 1000, ['guibinjinka', 'id-card', 'gold']),
  ...all.map(
    ({ holds: _, story, more, ...row }): Goods => ({
      ...pack,
      ...row,
      dropid: dropOf(row.id),
      des1: `打开后获得：#${story}`,
      ...more,
    }),
  ),
];

export const shopDrops: readonly Tables['cfg_drop'][] = all.map(({ id, holds }) => ({
  id: dropOf(id),
  show_item: holds,
}));

/** The hero level from which the prop shop sells injections. Below it a level is quickly earned. */
export const INJECTION_LEVEL = 50;

export const goodsIds = item;
export const currency = { diamond, gold, honour: 3, talent, water };
