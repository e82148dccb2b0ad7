/*
 * Builds the list of bag items from the entries written out below and from the lists that feature
 * modules contribute. Entries start from a preset such as `box` or come from `potion` or
 * `reagent`, so shared fields are set once and a field written after the spread wins. A box names
 * its contents by `dropid`, the id of a cfg_drop row, and itemPrices.ts derives the worth of the
 * box from that row. That module also reads `add_exp` and `buy_price` from this list.
 * growthGoods.ts, guild.ts and honours.ts import `Goods` back as a type, which is erased, so that
 * import makes no cycle at run time.
 */
import type { Tone } from '#content/art/icons';
import { ItemType } from '#src/config/itemKinds';
import { activityGoods } from './activities';
import { assistGoods } from './assistants';
import { armorGoods } from './boosterArmor';
import { droneGoods } from './drones';
import { growthGoods } from './growthGoods';
import { guildGoods } from './guild';
import { honourGoods } from './honours';
import { mechaGoods } from './mechas';
import { militaryGoods } from './military';
import { mountGoods } from './mounts';
import { trainingPermit } from './neutralBosses';
import { shopGoods } from './shopGoods';
import { soulGoods } from './soulMachines';
import { tacticGoods } from './tactics';
import { talentGoods } from './talents';
import { wardrobeGoods } from './wardrobe';

/** The ways to get an item are derived from the tables that give it: see itemSources.ts. */
type Row = Omit<Tables['cfg_item'], 'src' | 'sort' | 'access' | 'acquire'>;

/** A bag item. `art` is the file name, icon and tone of its picture. */
export interface Goods extends Row {
  /**
   * The order matters: picture and sign are both plain strings, so swapping them still compiles,
   * while a wrong tone is a type error. Two items may share a sign if their pictures differ. The
   * two challenge tickets both use 'ticket', but as 'tiaozhanquan' in orange and 'xunlianquan' in
   * green.
   */
  readonly art: readonly [picture: string, sign: string, tone: Tone];
}

/**
 * Values of the item's `type` field. growthGoods.ts and guild.ts write 1, 4 and 8 as plain
 * numbers, so a change here does not reach them. The training ticket takes its type from
 * `ItemType` instead. Buff items also carry a `state_id` pair: it starts with 1 where the player
 * chooses one hero (`choose: 1`), as in [1, 101], and with 0 where the text speaks of the whole
 * team, as in [0, 103].
 */
const kind = { gift: 1, jewel: 3, material: 4, chip: 5, usable: 6, buff: 8, challenge: 11, reagent: 12, levelUp: 18 };
/**
 * Currency ids, used as the first number of a [currency, amount] pair: `price: [gold, 100]`
 * becomes [2, 100]. `buy_price` is what the player pays to open a box, and itemPrices.ts subtracts
 * its worth from that of the contents, so the box sold for [diamond, 20] counts as its average
 * drop less 20 diamonds.
 */
const [diamond, gold] = [1, 2];
/**
 * Spread this before an item's own fields, because the later field wins. The three-day parcel
 * 200115 depends on that: it sets `overlay_num` to 1 and `put_entrepot` to 0 after the spread and
 * keeps `show: 1`. Its `time` of 259,200 is three days in seconds, 3 × 86,400, and has to agree
 * with the three days in its text.
 */
const stacks = { overlay_num: 999, put_entrepot: 1, show: 1 };

/**
 * The ids are exported as a pair so that other modules can name the map and its drop without
 * repeating numbers. The boxes in this list keep the same distance between the two: 200,141 +
 * 400,000 = 600,141, just as 200,101 goes with 600,101. Here the drop ids are typed by hand, so a
 * new box needs both numbers and a cfg_drop row with that id. itemPrices.ts looks the row up while
 * it loads and throws if there is none.
 */
export const scoutsMap = { item: 200_141, drop: 600_141 };

/** Boxes are opened from the bag, several at once. */
const box = { type: kind.gift, use_id: 1, ...stacks };
/**
 * Unlike `box`, this sets no `use_id`. A `price` is added per item where there is one; the warrant
 * 200144 and the anti-radiation drug 200145 have none.
 */
const material = { type: kind.material, ...stacks };

/** A potion that gives the experience of some minutes in the field. */
const potion = (id: number, name: string, rare: number, minutes: number, art: Goods['art']) => ({
  ...stacks,
  id,
  name,
  type: kind.usable,
  rare,
  add_exp: minutes,
  use_id: 1,
  des1: `使用后立即获得${minutes}分钟的基础挂机经验，不受加成影响。#推进得越远，效果越好。`,
  art,
});

/** A reagent that permanently raises the attribute named by `raised`. */
const reagent = (id: number, name: string, rare: number, raised: string, art: Goods['art']) => ({
  ...stacks,
  id,
  name,
  type: kind.reagent,
  rare,
  des1: `永久提升全体英雄的${raised}，使用次数受军阶限制。`,
  art,
});

/** All items that are neither equipped nor socketed, usable ones first. */
export const goods: readonly Goods[] = [
  {
    ...box,
    id: 200101,
    name: '新兵补给箱',
    rare: 2,
    dropid: 600101,
    use_tips: 1,
    des1: '打开后获得：#城防队给每个新人准备的见面礼。',
    art: ['bujixiang', 'locked-chest', 'bronze'],
  },
  {
    ...box,
    id: 200111,
    name: '自选材料箱',
    rare: 3,
    dropid: 600111,
    des1: '从以下材料中任选一种：#后勤官说，拿走你最需要的那一份。',
    art: ['zixuanxiang', 'open-treasure-chest', 'gold'],
  },
  {
    ...box,
    id: 200112,
    name: '神秘宝箱',
    rare: 4,
    dropid: 600112,
    des1: '随机获得以下一种物品：#锁孔里透出微光，没人知道里面是什么。',
    art: ['shenmixiang', 'mimic-chest', 'purple'],
  },
  {
    ...box,
    id: 200113,
    name: '军需宝箱',
    rare: 4,
    dropid: 600113,
    buy_price: [diamond, 20],
    des1: '支付钻石后开启，获得：#军需处的封条只认钻石，不认军衔。',
    art: ['junxuxiang', 'strongbox', 'gold'],
  },
  {
    ...box,
    id: 200114,
    name: '精英补给箱',
    rare: 4,
    dropid: 600114,
    userank: [1, 10],
    des1: '至少一名英雄达到10级后开启，获得：#前线部队的配给，分量比新兵的足得多。',
    art: ['jingyingxiang', 'cargo-crate', 'orange'],
  },
  {
    ...box,
    id: 200115,
    name: '限时慰问包',
    rare: 3,
    dropid: 600115,
    time: 259_200,
    overlay_num: 1,
    put_entrepot: 0,
    des1: '三天内有效，打开后获得：#市民亲手打包的慰问品，放久了可不好。',
    art: ['weiwenbao', 'duffel-bag', 'green'],
  },
  {
    ...box,
    id: 200116,
    name: '基因样本',
    rare: 3,
    dropid: 600116,
    des1: '解冻后随机获得一个基因，偶尔带有星级。#标签上只写着一行字：请轻拿轻放，它还活着。',
    art: ['jiyinyangben', 'cryo-chamber', 'cyan'],
  },
  {
    ...box,
    id: 200121,
    name: '金币袋',
    rare: 2,
    dropid: 600121,
    auto_use: 1,
    des1: '获得后自动打开，得到：#袋口扎得很紧，晃起来很响。',
    art: ['jinbidai', 'swap-bag', 'gold'],
  },
  {
    ...box,
    id: 200122,
    name: '钻石匣',
    rare: 4,
    dropid: 600122,
    des1: '打开后获得：#衬着天鹅绒的小匣子，每一颗都经过挑选。',
    art: ['zuanshixia', 'ring-box', 'cyan'],
  },
  potion(200104, '经验药剂', 2, 3, ['yaoji', 'health-potion', 'blue']),
  potion(200131, '高级经验药剂', 3, 12, ['yaoji_gao', 'potion-ball', 'purple']),
  potion(200132, '特级经验药剂', 4, 48, ['yaoji_te', 'standing-potion', 'orange']),
  {
    ...stacks,
    id: 200133,
    name: '突破针剂',
    type: kind.levelUp,
    rare: 4,
    add_lv: 1,
    choose: 1,
    des1: '选择一名英雄，使其等级直接提升1级。',
    art: ['zhenji', 'syringe', 'orange'],
  },
  {
    ...stacks,
    id: 200105,
    name: '力量试剂',
    type: kind.reagent,
    rare: 3,
    des1: '永久提升全体英雄的攻击，使用次数受军阶限制。',
    art: ['shiji', 'bubbling-flask', 'red'],
  },
  reagent(200181, '生命试剂', 3, '生命', ['shiji_hp', 'round-potion', 'green']),
  reagent(200182, '坚韧试剂', 3, '防御', ['shiji_def', 'fizzing-flask', 'blue']),
  reagent(200183, '迅捷试剂', 4, '攻速', ['shiji_speed', 'corked-tube', 'cyan']),
  reagent(200184, '狂战试剂', 5, '攻击加成', ['shiji_fury', 'potion-of-madness', 'orange']),
  {
    ...stacks,
    id: 200171,
    name: '狂怒针剂',
    type: kind.buff,
    rare: 3,
    state_id: [1, 101],
    choose: 1,
    des1: '选择一名英雄，半小时内攻击提升60点。',
    art: ['kuangnu', 'enrage', 'red'],
  },
  {
    ...stacks,
    id: 200172,
    name: '铁壁针剂',
    type: kind.buff,
    rare: 3,
    state_id: [1, 102],
    choose: 1,
    des1: '选择一名英雄，半小时内防御提升40点。',
    art: ['tiebi', 'shield-reflect', 'blue'],
  },
  {
    ...stacks,
    id: 200173,
    name: '作战口粮',
    type: kind.buff,
    rare: 2,
    state_id: [0, 103],
    des1: '全体英雄饱餐一顿，半小时内生命提升500点。',
    art: ['kouliang', 'canned-fish', 'bronze'],
  },
  {
    ...box,
    id: scoutsMap.item,
    name: '侦察地图',
    rare: 2,
    dropid: scoutsMap.drop,
    des1: '按图找到斥候埋下的补给，获得：#手绘的路线歪歪扭扭，叉倒是画得很准。',
    art: ['zhenchatu', 'treasure-map', 'bronze'],
  },
  {
    ...stacks,
    id: 200142,
    name: '挑战券',
    type: kind.challenge,
    rare: 3,
    use_id: 1,
    des1: '使用后增加一次变种危楼的挑战次数。',
    art: ['tiaozhanquan', 'ticket', 'orange'],
  },
  {
    ...stacks,
    id: trainingPermit,
    name: '训练挑战券',
    type: ItemType.NeutralTicket,
    rare: 3,
    use_id: 1,
    des1: '使用后增加一次战力训练的挑战次数。',
    art: ['xunlianquan', 'ticket', 'green'],
  },
  {
    ...material,
    id: 200144,
    name: '首领通缉令',
    rare: 3,
    des1: '挑战个人首领的凭证，上面印着一张不太像的画像。',
    art: ['tongjiling', 'wanted-reward', 'orange'],
  },
  {
    ...material,
    id: 200145,
    name: '抗辐射药剂',
    rare: 3,
    des1: '喝下它才能再次走进辐射丛林，味道像融化的铅笔。',
    art: ['kangfushe', 'medicines', 'green'],
  },
  {
    ...material,
    id: 200143,
    name: '合金钥匙',
    rare: 3,
    price: [gold, 100],
    des1: '旧时代保险库的钥匙，三把可以合成一只神秘宝箱。',
    art: ['yaoshi', 'skeleton-key', 'gold'],
  },
  {
    ...material,
    id: 200102,
    name: '纳米材料',
    rare: 2,
    price: [gold, 10],
    des1: '强化装备的基础材料，在废墟里随处可见。',
    art: ['nami', 'nano-bot', 'silver'],
  },
  {
    ...material,
    id: 200151,
    name: '精炼合金',
    rare: 3,
    price: [gold, 60],
    des1: '反复锻打的合金锭，强化、打造和套装都少不了它。',
    art: ['hejin', 'metal-bar', 'blue'],
  },
  {
    ...material,
    id: 200152,
    name: '洗练晶体',
    rare: 3,
    price: [gold, 50],
    des1: '让金属的纹理重新排列的晶体，提升精英套装的武器与防具时使用。',
    art: ['xilian', 'crystal-cluster', 'cyan'],
  },
  {
    ...material,
    id: 200153,
    name: '基因催化剂',
    rare: 3,
    price: [gold, 50],
    des1: '唤醒沉睡基因的药液，强化基因时使用。',
    art: ['cuihuaji', 'vial', 'green'],
  },
  {
    ...material,
    id: 200154,
    name: '亲和试剂',
    rare: 2,
    price: [gold, 30],
    des1: '让吸收槽与基因彼此熟悉的试剂，亲和度+10。',
    art: ['qinhe', 'test-tubes', 'cyan'],
  },
  {
    ...material,
    id: 200155,
    name: '高纯亲和试剂',
    rare: 4,
    price: [gold, 150],
    des1: '提纯七次的亲和试剂，亲和度+50。',
    art: ['qinhe_gao', 'round-bottom-flask', 'purple'],
  },
  {
    ...stacks,
    id: 200103,
    name: '基因碎片',
    type: kind.chip,
    rare: 3,
    des1: '残缺的基因链，解锁吸收槽和融合基因时使用。',
    art: ['jiyinsuipian', 'helix', 'purple'],
  },
  {
    ...stacks,
    id: 200161,
    name: '英雄碎片',
    type: kind.chip,
    rare: 4,
    price: [gold, 200],
    des1: '记录着一名英雄的战斗数据，集齐后可以召集他归队。',
    art: ['yingxiongsuipian', 'microchip', 'gold'],
  },
  {
    ...stacks,
    id: 200106,
    name: '红宝石',
    type: kind.jewel,
    rare: 3,
    price: [gold, 200],
    des1: '打造饰品、提升饰品套装所需的宝石，灯光下像凝固的火。',
    art: ['hongbaoshi', 'cut-diamond', 'red'],
  },
  ...growthGoods,
  ...mountGoods,
  ...militaryGoods,
  ...shopGoods,
  ...wardrobeGoods,
  ...honourGoods,
  ...guildGoods,
  ...talentGoods,
  ...tacticGoods,
  ...mechaGoods,
  ...droneGoods,
  ...armorGoods,
  ...assistGoods,
  ...soulGoods,
  ...activityGoods,
];
