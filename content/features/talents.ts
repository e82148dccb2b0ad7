/*
 * Builds the talent trees of eight classes and turns each talent into one config row per level,
 * then defines the stones, their suits and the items around them. Shared and class talents are
 * merged into `talents`, and `grades` walks that list, so a change to a talent's levels, adds or
 * type reaches its rows by itself. The trigger and effect lists feed `grades` too, and their order
 * decides what each level unlocks. Everything is computed once on import.
 */
import type { Tone } from '#content/art/icons';
import type { Pair } from '#src/config/rows/Row';
import type { Goods } from './goods';

/** Talent trees, one per class and mostly identical, and talent stones. */

const attribute = { hp: 11001, attack: 11009, defence: 11012, hit: 11017, dodge: 11018, speed: 11022, crit: 12019 };
/**
 * Decides which extra columns `grades` writes: a condition gets triggers, an effect gets skills,
 * and the other two get attributes alone.
 */
const type = { condition: 1, effect: 2, stone: 3, resonance: 4 };
const TALENT_SHARDS = 5;

/**
 * One node of a tree, before it is expanded into levels. `after` and `total` stay out of the grade
 * rows when unset, and a `total` of 0 would be dropped the same way.
 */
interface Talent {
  readonly id: number;
  readonly name: string;
  readonly sign: readonly [sign: string, tone: Tone];
  readonly type: number;
  /**
   * Counted from 1, in seven rows of three columns. The shared talents leave [3, 1], [3, 3] and
   * [7, 2] free for the class talents.
   */
  readonly place: readonly [row: number, column: number];
  readonly quality: number;
  readonly levels: number;
  /** Points that each level costs. */
  readonly cost: number;
  /** The prerequisite talent. */
  readonly after?: number;
  /** Points that have to be spent before the first level. */
  readonly total?: number;
  /** The level that opens its slot or choice. */
  readonly opens?: number;
  /**
   * The gain per level, which `grades` multiplies by the level.
   */
  readonly adds: readonly Pair[];
  readonly story: string;
  readonly classId?: number;
  readonly triggers?: readonly number[];
}

/**
 * `after`, `triggers` and the keys of `offers` refer to these ids. They stay below 1001, the first
 * id of a class talent, so the two groups can't collide.
 */
const [root, body, sense, moment, burst, tide, heart, echo, chord] = [101, 102, 103, 104, 105, 106, 107, 108, 109];

/**
 * `after` points to a talent nearer the root, and `total` rises on the way down, from 3 for
 * `moment` to 18 for `echo` and `chord`. Each threshold has to be payable with talents that are
 * already reachable: the five levels of `root` alone cover the 3 points for `moment`.
 */
const common: readonly Talent[] = [
  {
    id: root,
    name: '战斗本能',
    sign: ['muscle-up', 'gold'],
    type: type.stone,
    place: [1, 2],
    quality: 3,
    levels: 5,
    cost: 1,
    opens: 2,
    story: '身体比念头快半拍，一切由此开始。',
    adds: [
      [attribute.hp, 60],
      [attribute.attack, 5],
    ],
  },
  {
    id: body,
    name: '钢铁意志',
    sign: ['checked-shield', 'steel'],
    type: type.stone,
    place: [2, 1],
    quality: 2,
    levels: 5,
    cost: 1,
    after: root,
    opens: 3,
    story: '疼痛只是提醒，不是命令。',
    adds: [
      [attribute.hp, 80],
      [attribute.defence, 4],
    ],
  },
  {
    id: sense,
    name: '猎手直觉',
    sign: ['target-arrows', 'orange'],
    type: type.stone,
    place: [2, 3],
    quality: 2,
    levels: 5,
    cost: 1,
    after: root,
    opens: 3,
    story: '猎物还没动，箭已经离弦。',
    adds: [
      [attribute.attack, 7],
      [attribute.crit, 30],
    ],
  },
  {
    id: moment,
    name: '战机洞察',
    sign: ['third-eye', 'cyan'],
    type: type.condition,
    place: [3, 2],
    quality: 4,
    levels: 3,
    cost: 1,
    after: root,
    total: 3,
    opens: 1,
    story: '选择一个时机，让天赋在那一刻爆发。',
    triggers: [burst, tide],
    adds: [[attribute.hit, 6]],
  },
  {
    id: burst,
    name: '战意爆发',
    sign: ['crossed-swords', 'red'],
    type: type.effect,
    place: [4, 1],
    quality: 4,
    levels: 4,
    cost: 1,
    after: moment,
    total: 6,
    opens: 1,
    story: '时机到来时，把积蓄的怒意还给敌人。',
    adds: [[attribute.attack, 8]],
  },
  {
    id: tide,
    name: '生命潮汐',
    sign: ['heart-inside', 'green'],
    type: type.effect,
    place: [4, 3],
    quality: 4,
    levels: 4,
    cost: 1,
    after: moment,
    total: 6,
    opens: 1,
    story: '潮水退去，总会再涨回来。',
    adds: [[attribute.hp, 100]],
  },
  {
    id: heart,
    name: '共鸣之心',
    sign: ['resonance', 'purple'],
    type: type.resonance,
    place: [5, 2],
    quality: 4,
    levels: 3,
    cost: 2,
    after: moment,
    total: 12,
    opens: 1,
    story: '把手放在胸口，能听见石头的回答。',
    adds: [
      [attribute.hp, 150],
      [attribute.attack, 10],
    ],
  },
  {
    id: echo,
    name: '深谷回声',
    sign: ['echo-ripples', 'blue'],
    type: type.resonance,
    place: [6, 1],
    quality: 3,
    levels: 3,
    cost: 2,
    after: heart,
    total: 18,
    opens: 2,
    story: '喊出去的勇气，会加倍传回来。',
    adds: [[attribute.defence, 10]],
  },
  {
    id: chord,
    name: '同频和弦',
    sign: ['sound-waves', 'pink'],
    type: type.resonance,
    place: [6, 3],
    quality: 3,
    levels: 3,
    cost: 2,
    after: heart,
    total: 18,
    opens: 2,
    story: '不同的心跳，敲着同一个节拍。',
    adds: [[attribute.attack, 14]],
  },
];

/**
 * `classTalents` destructures this by position. Place, prerequisite and cost are absent because
 * they depend only on the rank within the class.
 */
type ClassTalent = readonly [name: string, sign: string, tone: Tone, adds: readonly Pair[], story: string];

/** Class talents: two within each tree and one at its end. */
const ofClass: readonly (readonly [ClassTalent, ClassTalent, ClassTalent])[] = [
  [
    ['岩甲', 'stone-block', 'steel', [[attribute.defence, 7]], '皮肤下的岩层又厚了一寸。'],
    ['地脉', 'earth-spit', 'orange', [[attribute.hp, 140]], '站着的地方，就是力量的来处。'],
    ['不动如山', 'rock-golem', 'bronze', [[attribute.hp, 400]], '山不会向风让路。'],
  ],
  [
    ['淬毒蜂针', 'wasp-sting', 'gold', [[attribute.attack, 9]], '小小一针，够疼上一天。'],
    ['蜂巢壁垒', 'honeycomb', 'orange', [[attribute.defence, 6]], '六边形是大自然最省料的盾。'],
    ['蜂后之令', 'queen-crown', 'gold', [[attribute.attack, 30]], '一声令下，天空变成黑色。'],
  ],
  [
    ['暗刃', 'plain-dagger', 'purple', [[attribute.crit, 50]], '刀光只在出鞘时亮一次。'],
    ['残影', 'dodging', 'cyan', [[attribute.dodge, 8]], '你砍中的，是她刚才在的地方。'],
    ['致命之吻', 'bleeding-wound', 'red', [[attribute.crit, 200]], '温柔，准确，不留余地。'],
  ],
  [
    ['液压指骨', 'fist', 'red', [[attribute.attack, 9]], '每一根手指都有自己的脾气。'],
    ['沸血', 'enrage', 'orange', [[attribute.hp, 140]], '越痛，越热，越想往前走。'],
    ['破甲重拳', 'punch-blast', 'red', [[attribute.attack, 32]], '装甲厂拒绝为这一拳提供保修。'],
  ],
  [
    ['强力吸盘', 'tentacle-strike', 'cyan', [[attribute.hit, 10]], '抓住了，就没打算放开。'],
    ['墨囊', 'acid', 'purple', [[attribute.dodge, 8]], '看不清的时候，触手看得清。'],
    ['深海之握', 'kraken-tentacle', 'blue', [[attribute.hp, 360]], '水面以下，由它说了算。'],
  ],
  [
    ['急救手册', 'syringe', 'green', [[attribute.hp, 130]], '第一页写着：先深呼吸。'],
    ['抗体', 'medicines', 'cyan', [[attribute.defence, 6]], '生过的病，都成了护甲。'],
    ['黎明誓言', 'sunrise', 'gold', [[attribute.hp, 380]], '她答应过，会陪每个人看到天亮。'],
  ],
  [
    ['弹道校准', 'crosshair', 'orange', [[attribute.hit, 10]], '风速三米，湿度六成，呼吸停住。'],
    ['穿甲弹', 'bullets', 'bronze', [[attribute.attack, 9]], '弹头是她自己磨的，一颗一颗。'],
    ['鹰之眼', 'eagle-emblem', 'gold', [[attribute.attack, 32]], '两公里外，一片羽毛落在准星上。'],
  ],
  [
    ['蓄能线圈', 'battery-pack', 'blue', [[attribute.attack, 9]], '充电时，全街的灯都会暗一下。'],
    ['绝缘皮肤', 'lightning-shield', 'cyan', [[attribute.defence, 6]], '别人触电会死，他会打个嗝。'],
    ['雷暴之心', 'lightning-storm', 'purple', [[attribute.attack, 34]], '心跳每分钟七十次，雷声也是。'],
  ],
];

/**
 * The class number is the position in `ofClass` plus 1, so inserting a class anywhere but at the
 * end would renumber the talents behind it.
 */
const classTalents = ofClass.flatMap((talents, index) => {
  const classId = index + 1;
  // Indexed by rank, so the order must match the three entries of a class. A whole tree costs 63
  // points: 44 for the shared talents, 5 for each of the first two here, and 3 × 3 = 9 for the
  // last.
  const places = [
    { place: [3, 1], after: body, total: 4, quality: 3, levels: 5, cost: 1, opens: 3 },
    { place: [3, 3], after: sense, total: 4, quality: 3, levels: 5, cost: 1, opens: 3 },
    { place: [7, 2], after: heart, total: 26, quality: 5, levels: 3, cost: 3, opens: 1 },
  ] as const;
  // The last talent of class 3 has rank 2 and gets the id 3000 + 2 + 1 = 3003.
  return talents.map(
    ([name, sign, tone, adds, story], rank): Talent => ({
      id: 1000 * classId + rank + 1,
      name,
      sign: [sign, tone],
      type: type.stone,
      classId,
      adds,
      story,
      ...places[rank]!,
    }),
  );
});

export const talents: readonly Talent[] = [...common, ...classTalents];
export const pictureOf = ({ id }: Pick<Talent, 'id'>): string => `talent_${id}`;

// ── Effects: damage or a buff, on the trigger that the player has chosen ──

/** Triggers of talent effects. `chance` is in percent. */
export const moments = [
  { on: 'attack', text: '普通攻击时', chance: 15, cd: 6 },
  { on: 'struck', text: '受到攻击时', chance: 15, cd: 8 },
  { on: 'crit', text: '暴击时', chance: 40, cd: 5 },
  { on: 'weak', text: '生命低于50%时', chance: 100, cd: 25 },
] as const;

/**
 * `text` repeats the percentages by hand, so it has to change together with `damage` or `heals`.
 * Damage and a state can be combined, as in `crack`.
 */
interface Effect {
  readonly id: number;
  readonly name: string;
  readonly sign: readonly [sign: string, tone: Tone];
  readonly text: string;
  /** Damage or healing, as a percentage of attack. */
  readonly damage?: number;
  readonly heals?: number;
  readonly state?: 'cracked' | 'stunned' | 'shielded' | 'bloodthirsty';
}

/** The ids are spaced so that the trigger's number can be added. */
const effect = { strike: 16_110, crack: 16_120, shake: 16_130, spring: 16_140, veil: 16_150, thirst: 16_160 };

/**
 * With the trigger's number added, each pair of effect and trigger has its own id: a strike on a
 * crit, the third trigger, is 16_110 + 3 = 16_113. The gap of ten has room for nine triggers; a
 * tenth would land on the next effect.
 */
export const effects: readonly Effect[] = [
  {
    id: effect.strike,
    name: '追魂一击',
    sign: ['sword-clash', 'red'],
    text: '追加一击，造成80%攻击的伤害。',
    damage: 80,
  },
  {
    id: effect.crack,
    name: '裂甲',
    sign: ['cracked-shield', 'orange'],
    damage: 40,
    state: 'cracked',
    text: '造成40%攻击的伤害，并击破敌人的护甲。',
  },
  {
    id: effect.shake,
    name: '震荡',
    sign: ['vibrating-shield', 'purple'],
    damage: 30,
    state: 'stunned',
    text: '造成30%攻击的伤害，并使敌人眩晕。',
  },
  {
    id: effect.spring,
    name: '涌泉',
    sign: ['health-increase', 'green'],
    text: '恢复相当于150%攻击的生命。',
    heals: 150,
  },
  { id: effect.veil, name: '光幕', sign: ['energy-shield', 'blue'], text: '获得一层护盾。', state: 'shielded' },
  {
    id: effect.thirst,
    name: '饮血',
    sign: ['bleeding-heart', 'red'],
    state: 'bloodthirsty',
    text: '短时间内将伤害转化为生命。',
  },
];

/** The effects that each talent offers. Higher levels unlock more of them. */
const offers: Readonly<Record<number, readonly number[]>> = {
  [burst]: [effect.strike, effect.crack, effect.shake, effect.spring],
  [tide]: [effect.spring, effect.veil, effect.thirst, effect.strike],
};

/**
 * Row ids are 100 × talent + level, so level 3 of talent 3003 becomes 300_303. The ids stay unique
 * as long as a talent has fewer than 100 levels.
 */
export const grades: readonly Tables['cfg_talentGrade'][] = talents.flatMap((talent) =>
  Array.from({ length: talent.levels }, (_, index) => {
    const level = index + 1;
    // One more than the level, so that the first level already offers a choice: level 1 knows two
    // triggers, and level 3 all four.
    const known = moments.slice(0, level + 1);
    // Attributes are totals for the level: 60 hp on `root` becomes 180 at level 3. Trigger numbers
    // are positions in `moments` plus 1, so reordering that list changes what they mean. A chance
    // of 100 is left out of the text, which then shows just the cooldown. An effect talent needs
    // an entry in `offers`, or the slice throws; at level 4 it asks for five effects and gets the
    // four that exist.
    return {
      id: 100 * talent.id + level,
      talent_id: talent.id,
      level,
      cost: talent.cost,
      ...(talent.after && { front_talent: [talent.after, 1] as const }),
      ...(talent.total && { total_points: talent.total }),
      attributes: talent.adds.map(([id, value]) => [id, value * level] as const),
      ...(talent.type === type.condition && {
        trigger_types: known.map((_, place) => place + 1),
        trigger_detail: known.map(({ text, chance, cd }) => [
          `${text}（${chance < 100 ? `几率${chance}%，` : ''}冷却${cd}秒）`,
        ]),
      }),
      ...(talent.type === type.effect && { skill_id: offers[talent.id]!.slice(0, level + 1) }),
    };
  }),
);

// ── Stones ──

const kind = { talent: 1, resonance: 2 };

interface Stone {
  readonly id: number;
  readonly name: string;
  /**
   * A value of `kind`, not of `type`: resonance is 2 for a stone but 4 for a talent.
   */
  readonly type: number;
  readonly rare: number;
  readonly art: readonly [picture: string, sign: string, tone: Tone];
  /**
   * Full values, since a stone has no level, unlike the `adds` of a talent.
   */
  readonly adds: readonly Pair[];
  readonly story: string;
  /** The only class that can use it. */
  readonly classId?: number;
  /** Drop weight in the box. */
  readonly weight: number;
}

/**
 * The weights add up to 118, so with one stone per box a weight of 20 means about 17% and a weight
 * of 4 about 3.4%. Each stone added here lowers the odds of the others.
 */
export const stones: readonly Stone[] = [
  {
    id: 300_201,
    name: '先锋天赋石',
    type: kind.talent,
    rare: 3,
    art: ['tianfushi', 'rune-stone', 'purple'],
    weight: 10,
    story: '冲锋在前者的战斗本能。',
    adds: [
      [attribute.attack, 45],
      [12_003, 150],
    ],
  },
  {
    id: 300_202,
    name: '守望天赋石',
    type: kind.talent,
    rare: 3,
    art: ['tfs_shouwang', 'watchtower', 'blue'],
    weight: 10,
    story: '彻夜不眠的人，把耐心留在了石头里。',
    adds: [
      [attribute.hp, 500],
      [attribute.defence, 20],
    ],
  },
  {
    id: 300_203,
    name: '猎手天赋石',
    type: kind.talent,
    rare: 3,
    art: ['tfs_lieshou', 'winged-arrow', 'orange'],
    weight: 10,
    story: '贴近耳边，能听见弓弦绷紧的声音。',
    adds: [
      [attribute.attack, 30],
      [attribute.crit, 150],
    ],
  },
  {
    id: 300_204,
    name: '磐石天赋石',
    type: kind.talent,
    rare: 2,
    art: ['tfs_panshi', 'stone-tablet', 'steel'],
    weight: 20,
    story: '沉，稳，从不解释。',
    adds: [[attribute.defence, 25]],
  },
  {
    id: 300_205,
    name: '疾行天赋石',
    type: kind.talent,
    rare: 2,
    art: ['tfs_jixing', 'sprint', 'cyan'],
    weight: 20,
    story: '放在桌上，转身就滚到了门口。',
    adds: [[attribute.dodge, 20]],
  },
  {
    id: 300_206,
    name: '勇士天赋石',
    type: kind.talent,
    rare: 2,
    art: ['tfs_yongshi', 'biceps', 'red'],
    weight: 20,
    story: '握着它的人，往往第一个站起来。',
    adds: [[attribute.attack, 28]],
  },
  {
    id: 300_207,
    name: '岩心天赋石',
    type: kind.talent,
    rare: 4,
    art: ['tfs_yanxin', 'rock-golem', 'bronze'],
    weight: 4,
    classId: 1,
    story: '只认岩化的手掌，别人拿着都嫌硌。',
    adds: [
      [attribute.hp, 900],
      [attribute.defence, 45],
    ],
  },
  {
    id: 300_208,
    name: '夜魅天赋石',
    type: kind.talent,
    rare: 4,
    art: ['tfs_yemei', 'ninja-head', 'pink'],
    weight: 4,
    classId: 3,
    story: '白天看不见它，晚上看不见拿着它的人。',
    adds: [
      [attribute.attack, 60],
      [attribute.crit, 300],
    ],
  },
  {
    id: 300_211,
    name: '低鸣共鸣石',
    type: kind.resonance,
    rare: 3,
    art: ['gms_diming', 'sonic-shout', 'blue'],
    weight: 8,
    story: '声音低到听不见，地板却在抖。',
    adds: [[attribute.hp, 700]],
  },
  {
    id: 300_212,
    name: '高歌共鸣石',
    type: kind.resonance,
    rare: 3,
    art: ['gms_gaoge', 'vibrating-ball', 'orange'],
    weight: 8,
    story: '唱到最高处，玻璃杯会自己裂开。',
    adds: [[attribute.attack, 60]],
  },
  {
    id: 300_213,
    name: '静默共鸣石',
    type: kind.resonance,
    rare: 4,
    art: ['gms_jingmo', 'unstable-orb', 'purple'],
    weight: 4,
    story: '周围三步之内，一片安静。',
    adds: [
      [attribute.hp, 600],
      [attribute.attack, 50],
    ],
  },
];

/** A set of stones. Each pair activates one more tier. */
interface Suit {
  readonly id: number;
  readonly name: string;
  readonly stones: readonly number[];
  /**
   * Half as many tiers as stones, rounded down: four stones make two tiers, three make one.
   */
  readonly tiers: readonly (readonly [text: string, adds: readonly Pair[]])[];
}

/**
 * The texts are written by hand and must match the values beside them. Crit is counted in
 * hundredths of a percent, so 300 reads as 3%. Suits 1 and 2 each contain a stone bound to one
 * class, so other classes can use at most three of the four. In suit 3 any two stones are enough.
 */
export const suits: readonly Suit[] = [
  {
    id: 1,
    name: '先锋阵线',
    stones: [300_201, 300_203, 300_206, 300_208],
    tiers: [
      ['攻击+60', [[attribute.attack, 60]]],
      ['攻击+150', [[attribute.attack, 150]]],
    ],
  },
  {
    id: 2,
    name: '长夜守望',
    stones: [300_202, 300_204, 300_205, 300_207],
    tiers: [
      ['生命+800', [[attribute.hp, 800]]],
      ['防御+80', [[attribute.defence, 80]]],
    ],
  },
  {
    id: 3,
    name: '三重奏',
    stones: [300_211, 300_212, 300_213],
    tiers: [['暴击率+3%', [[attribute.crit, 300]]]],
  },
];

/**
 * The pair holds the shards' id and then the amount, looked up by rarity: rare 3 gives [5, 20].
 * Rarities past the end of the table fall back to 50, and rarity 0 still returns a pair, with an
 * amount of 0.
 */
export const decomposed = ({ rare }: Pick<Stone, 'rare'>): Pair => [TALENT_SHARDS, [0, 5, 10, 20, 50][rare] ?? 50];

// ── Goods ──

export const talentItems = { box: 200_711, reset: 20_093, shortReset: 20_103 };
/**
 * Spread first in each item, so that the item's own fields win: the timed ticket sets
 * `put_entrepot` back to 0.
 */
const stacks = { overlay_num: 999, put_entrepot: 1, show: 1 };

/**
 * `time` is in seconds: 7 × 86,400 = 604,800, the seven days that the ticket's description
 * promises.
 */
export const talentGoods: readonly Goods[] = [
  {
    ...stacks,
    id: talentItems.box,
    name: '天赋石匣',
    type: 1,
    use_id: 1,
    rare: 3,
    dropid: 600_711,
    des1: '随机获得一颗天赋石或共鸣石。#匣子里垫着旧军装，石头睡得很安稳。',
    art: ['tianfuxia', 'ring-box', 'purple'],
  },
  {
    ...stacks,
    id: talentItems.reset,
    name: '天赋重置券',
    type: 4,
    rare: 4,
    des1: '重置一名英雄的全部天赋，并返还天赋点数。#背面写着：人生没有这种好事，天赋有。',
    art: ['tianfuchongzhi', 'anticlockwise-rotation', 'orange'],
  },
  {
    ...stacks,
    id: talentItems.shortReset,
    name: '限时天赋重置券',
    type: 4,
    rare: 3,
    time: 604_800,
    put_entrepot: 0,
    des1: '七天内有效，重置一名英雄的全部天赋，并返还天赋点数。',
    art: ['xianshichongzhi', 'backward-time', 'cyan'],
  },
];
