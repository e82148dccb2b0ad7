/*
 * Builds three linked tables: the gifts for the three days after a first payment, the limited
 * packs, and the products through which money is taken. Tiers and packs are each written down
 * once, and the product rows are derived from them. The shared id functions `tierId` and
 * `productOfPack` tie an offer to its product, so an id should not be typed by hand on either
 * side.
 */
import { Deed } from '#src/config/deeds';
import { productOfPack, TimeLimlitedType as trigger } from '#src/config/limitedGifts';
import { cardOf } from './mounts';

// Real-money offers outside the shops: the first recharge gift and limited-time packs.

const [diamond, gold] = [1, 2];
const item = {
  nano: 200102,
  potion: 200104,
  strongPotion: 200131,
  alloy: 200151,
  crystal: 200152,
  catalyst: 200153,
  sample: 200116,
  elite: 200114,
  mystery: 200112,
  ticket: 200142,
  injection: 200133,
};
/**
 * In seconds.
 */
const HOUR = 3600;

/** [yuan, diamonds]; the first recharge doubles them. */
const tiers = [
  [6, 60],
  [30, 300],
  [68, 680],
  [128, 1280],
] as const;
/**
 * The four tiers become products 501 to 504. The first recharge rows list the same ids, so a
 * tier's position must not change without both tables being rebuilt from it.
 */
const tierId = (index: number): number => 501 + index;

/**
 * A gift's place in the list is its day, so the first entry gets date 1. All three rows carry the
 * full list of tier products, which therefore follows `tiers` when one is added.
 */
export const firstRecharge: Tables['cfg_first_recharge'][] = (
  [
    {
      title: '首充豪礼',
      ad_string: '任意充值一笔，\n双倍钻石之外再送三天好礼',
      award: [
        [item.elite, 2],
        [item.strongPotion, 5],
        [item.nano, 50],
        [gold, 20_000],
      ],
      gene_award: [[41006, 3, 3, 1]],
    },
    {
      title: '次日补给',
      ad_string: '第二天的清晨，后勤处送来了更好的东西',
      award: [
        [item.mystery, 3],
        [item.injection, 5],
        [item.catalyst, 50],
        [diamond, 200],
      ],
      gene_award: [[41002, 4, 4, 1]],
    },
    {
      title: '流光座驾',
      ad_string: '第三天，驾着流光飞梭驶出城门',
      award: [
        [cardOf(1003), 1],
        [item.sample, 5],
        [item.strongPotion, 10],
        [diamond, 300],
      ],
    },
  ] as const
).map((day, index) => ({ ...day, date: index + 1, add_diamond: tiers.map((_, tier) => tierId(tier)) }));

/** The first item of a pack is also the icon of its tab, so no two packs start with the same one. */
const packs = [
  {
    id: 11,
    name: '启程礼包',
    mid: 412,
    trigger_type: trigger.ROLE_LEVEL,
    trigger_parameters: [10],
    cost: 6,
    gift_content: [
      [item.potion, 10],
      [item.nano, 30],
      [diamond, 120],
    ],
  },
  {
    id: 12,
    name: '进阶礼包',
    mid: 412,
    trigger_type: trigger.ROLE_LEVEL,
    trigger_parameters: [20],
    cost: 18,
    gift_content: [
      [item.strongPotion, 8],
      [item.injection, 5],
      [diamond, 360],
      [gold, 20_000],
    ],
  },
  {
    id: 13,
    name: '破关礼包',
    mid: 413,
    trigger_type: trigger.SCENE_LEVEL,
    trigger_parameters: [15],
    cost: 12,
    gift_content: [
      [item.elite, 1],
      [item.catalyst, 20],
      [diamond, 240],
    ],
  },
  {
    id: 14,
    name: '淬火礼包',
    mid: 416,
    trigger_type: trigger.MAT,
    cost: 12,
    trigger_parameters: [Deed.strengthen, 5],
    gift_content: [
      [item.alloy, 60],
      [item.crystal, 30],
      [gold, 30_000],
    ],
  },
  {
    id: 15,
    name: '暗夜行者',
    mid: 417,
    trigger_type: trigger.EQUIP_PET,
    cost: 68,
    show: 1,
    show_id: 2003,
    trigger_parameters: [Deed.personalBoss, 3],
    gift_content: [
      [cardOf(1004), 1],
      [diamond, 680],
      [item.sample, 5],
    ],
  },
] as const;

/**
 * The pack is spread last, so one that states its own `last_time` would override the default of
 * 7200 seconds.
 */
export const limitedGifts: Tables['cfg_timeLimlitedGift'][] = packs.map((pack) => ({ last_time: 2 * HOUR, ...pack }));

/**
 * Prices are entered in yuan and stored in hundredths, with equal VIP experience: the 30 yuan tier
 * has a charge of 3000. Its `gain` and `first` are 300 each, which is why the tip promises 600
 * diamonds. Packs have no `gain`, since their diamonds are listed in `gift_content`.
 */
export const giftProducts: Tables['cfg_recharge'][] = [
  ...tiers.map(([yuan, gain], index) => ({
    id: tierId(index),
    type: 5,
    charge_count: 100 * yuan,
    gain,
    first: gain,
    vip_exp: 100 * yuan,
    tips: `${2 * gain}钻石`,
    good_name: '钻石',
    unit_name: '钻石',
  })),
  ...packs.map(({ id, name, cost }) => ({
    id: productOfPack(id),
    type: 3,
    charge_count: 100 * cost,
    vip_exp: 100 * cost,
    tips: name,
    good_name: name,
  })),
];
