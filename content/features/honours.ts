/*
 * Turns two lists, `looks` and `titles`, into table rows and into the bag items that unlock them.
 * A look with an `item` id yields both a cosmetic row that asks for this item and the item itself,
 * so the two always match. Titles yield rows alone. The one title card is written by hand at the
 * end: its `activation_id` [3, 7] stands for title 3 and seven days, which its text and the `way`
 * of that title repeat.
 */
import type { Tone } from '#content/art/icons';
import effectIds from '#data/effectIds.json';
import type { Goods } from './goods';

/** Player cosmetics: titles above the leader's head, portrait frames and chat bubbles. */

const attribute = { hp: 11001, attack: 11009, defence: 11012 };
/** Row of cfg_uiview. */
const FRAMES_VIEW = 390109;
/**
 * These stack to 99, not to 999 like the items in goods.ts.
 */
const stacks = { overlay_num: 99, put_entrepot: 1, show: 1 };

interface Look {
  readonly id: number;
  readonly name: string;
  readonly picture: string;
  readonly way: string;
  /**
   * Left out for the two standard looks, which the player owns from the start. Without it there is
   * neither an activation cost nor a bag item.
   */
  readonly item?: number;
  /**
   * Also part of the item's picture name and the source of its rarity, so two bubbles or two
   * frames with the same tone would share one picture.
   */
  readonly tone: Tone;
  readonly adds?: readonly (readonly [id: number, value: number])[];
  readonly textColor?: string;
}

/** The hundreds digit of the id distinguishes bubbles from frames. */
const looks: readonly Look[] = [
  { id: 101, name: '标准气泡', picture: 'uiRes/social/lab_friend_chat_bg.png', way: '默认拥有', tone: 'steel' },
  {
    id: 102,
    name: '霓虹广播',
    picture: 'uiRes/frame/bubble_neon.png',
    way: '商城购买激活道具',
    item: 200531,
    tone: 'pink',
    adds: [[attribute.hp, 120]],
    textColor: '#FFD9EE',
  },
  {
    id: 103,
    name: '林间来信',
    picture: 'uiRes/frame/bubble_leaf.png',
    way: '商城购买激活道具',
    item: 200532,
    tone: 'green',
    adds: [[attribute.defence, 8]],
    textColor: '#E4FFD6',
  },
  {
    id: 104,
    name: '鎏金谕令',
    picture: 'uiRes/frame/bubble_gold.png',
    way: '商城购买激活道具',
    item: 200533,
    tone: 'gold',
    textColor: '#FFF0C2',
    adds: [
      [attribute.hp, 200],
      [attribute.attack, 15],
    ],
  },
  { id: 201, name: '标准头像框', picture: 'uiRes/frame/frame_steel.png', way: '默认拥有', tone: 'steel' },
  {
    id: 202,
    name: '碧空航标',
    picture: 'uiRes/frame/frame_blue.png',
    way: '商城购买激活道具',
    item: 200534,
    tone: 'blue',
    adds: [[attribute.hp, 150]],
  },
  {
    id: 203,
    name: '紫电回环',
    picture: 'uiRes/frame/frame_purple.png',
    way: '商城购买激活道具',
    item: 200535,
    tone: 'purple',
    adds: [[attribute.attack, 16]],
  },
  {
    id: 204,
    name: '鎏金王座',
    picture: 'uiRes/frame/frame_gold.png',
    way: '商城购买激活道具',
    item: 200536,
    tone: 'gold',
    adds: [
      [attribute.hp, 260],
      [attribute.attack, 24],
      [attribute.defence, 12],
    ],
  },
];

/**
 * `type` is the hundreds digit: 104 gives 1, a bubble, and 204 gives 2, a frame. Optional fields
 * are spread in, so a missing one leaves no key in the row instead of an undefined value.
 * Activation takes one piece of the item.
 */
export const lookRows: readonly Tables['cfg_chatFashion'][] = looks.map(
  ({ id, name, picture, way, item, adds, textColor }) => ({
    id,
    name,
    type: Math.floor(id / 100),
    ui_path: picture,
    get_path: way,
    ...(item && { activation: [item, 1] }),
    ...(adds && { attributes: adds }),
    ...(textColor && { font_color: textColor }),
  }),
);

// ── Titles ──

const kind = { activity: 1, guild: 2, copy: 3, achievement: 4 };

interface Title {
  readonly id: number;
  readonly name: string;
  readonly kind: number;
  /**
   * File name without folder and extension; `titleRows` adds both. In `looks` the same field holds
   * the full path.
   */
  readonly picture: string;
  readonly tone: Tone;
  /** An animated title is drawn with this effect instead of its picture. */
  readonly effect?: keyof typeof effectIds;
  /**
   * Text for the player on how to earn the title. It does not grant anything itself, so a
   * condition such as ten stages or three heroes has to agree with the rule applied elsewhere.
   */
  readonly way: string;
  /** Attributes for owning the title, and for wearing it. */
  readonly adds: readonly [hp: number, attack: number];
}

/** The server decides when a title is earned. */
export const titles: readonly Title[] = [
  {
    id: 1,
    name: '曙光新星',
    kind: kind.activity,
    picture: 'shuguangxinxing',
    tone: 'gold',
    way: '创建角色后获得',
    adds: [100, 10],
  },
  {
    id: 2,
    name: '格斗首领',
    kind: kind.copy,
    picture: 'gedoushouling',
    effect: 'title_cjwz',
    tone: 'red',
    way: '积分竞技每日排名第一，有效期1天',
    adds: [500, 50],
  },
  {
    id: 3,
    name: '潮流先锋',
    kind: kind.activity,
    picture: 'chaoliuxianfeng',
    tone: 'pink',
    way: '使用称号卡获得，有效期7天',
    adds: [200, 20],
  },
  {
    id: 4,
    name: '兵团中坚',
    kind: kind.guild,
    picture: 'bingtuanzhongjian',
    tone: 'green',
    way: '为兵团做出贡献后获得',
    adds: [300, 25],
  },
  {
    id: 5,
    name: '荒野猎手',
    kind: kind.copy,
    picture: 'huangyelieshou',
    effect: 'title_hylz',
    tone: 'orange',
    way: '通过10个主线关卡',
    adds: [200, 20],
  },
  {
    id: 6,
    name: '百战老兵',
    kind: kind.achievement,
    picture: 'baizhanlaobing',
    tone: 'silver',
    way: '任意英雄达到10级',
    adds: [150, 15],
  },
  {
    id: 7,
    name: '并肩同行',
    kind: kind.achievement,
    picture: 'bingjiantongxing',
    tone: 'blue',
    way: '拥有3名英雄',
    adds: [200, 15],
  },
  {
    id: 8,
    name: '百变衣柜',
    kind: kind.achievement,
    picture: 'baibianyichu',
    tone: 'purple',
    way: '一名英雄集齐5件时装与足迹',
    adds: [300, 30],
  },
];

/**
 * The two numbers of `adds` go to different columns: hit points count for owning the title, attack
 * for wearing it. [500, 50] gives 500 hit points on activation and 50 attack while worn. Titles
 * are sorted by id.
 */
export const titleRows: readonly Tables['cfg_title'][] = titles.map(
  ({ id, name, kind: title_type, picture, effect, way, adds: [hp, attack] }) => ({
    id,
    title_name: name,
    title_type,
    sort: id,
    title_path: `uiRes/title/${picture}.png`,
    ...(effect && { title_ue_id: effectIds[effect] }),
    title_access: way,
    activation_attributes: [[attribute.hp, hp]],
    wear_attributes: [[attribute.attack, attack]],
  }),
);

// ── Items that unlock them ──

export const honourGoods: readonly Goods[] = [
  ...looks.flatMap(({ id, name, item, tone }): Goods[] => {
    // Returning an empty array lets `flatMap` drop the standard looks.
    if (!item) return [];
    // Ids below 200 are bubbles and the rest are frames, so a third kind of look with ids from 300
    // would need its own case here.
    const [word, sign, picture] =
      id < 200 ? ['气泡', 'chat-bubble', 'qipao'] : ['头像框', 'stick-frame', 'touxiangkuang'];
    // For look 102 this makes item 200,531 with the picture 'qipao_pink' and rarity 4. Gold looks
    // get rarity 5.
    return [
      {
        ...stacks,
        id: item,
        name: `${word}·${name}`,
        rare: tone === 'gold' ? 5 : 4,
        type: 6,
        open_ui: FRAMES_VIEW,
        art: [`${picture}_${tone}`, sign, tone] as const,
        des1: `激活${word}“${name}”所需。#点击自己的头像，即可更换。`,
      },
    ];
  }),
  {
    ...stacks,
    id: 200541,
    name: '称号卡·潮流先锋',
    rare: 4,
    type: 21,
    art: ['chenghaoka', 'diploma', 'pink'],
    show_appearance: 1,
    activation: 2,
    activation_id: [3, 7],
    des1: '使用后获得称号“潮流先锋”，有效期7天。',
  },
];
