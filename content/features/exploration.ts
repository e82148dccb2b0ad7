/*
 * Builds the tables of an exploration mode: monsters, wishes with their texts, choice cards,
 * conversations, stages and patrol events. Three zones run through most of it, and a zone's index
 * yields the ids of its monsters, fights and boss talk. Cards, stages and events refer to each
 * other by these ids, so both sides have to use the same helper. The tables are computed once
 * while the module loads, from top to bottom, which makes the order of the constants matter.
 */
import type { Tone } from '#content/art/icons';
import { stageId } from '#content/maps/mainLine';
import { modeMaps } from '#content/maps/modes';
import { landOf } from '#content/maps/monsters';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { PatrolEventType, SkarnvelChoiceType, SkarnvelEvent, WishKind } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { growthItems } from './growthGoods';
import { type Taught, tacticItems } from './tactics';
import { talentItems } from './talents';

/**
 * One row shape serves wishes, boxes, cures, fights and the choices after a defeat. `group` tells
 * them apart, and the other fields that are filled in depend on it.
 */
type Card = Tables['cfg_instanceRougelikeChoice'];

const { PVE, PVP, WISH, CURE, AWARD_BOX, BRIBE, GO_BACK, HELP, QUIT, BOSS } = SkarnvelChoiceType;
/**
 * These go into the same [item, count] pairs as ordinary goods.
 */
const [diamond, gold, shards] = [1, 2, 5];
const item = { nano: 200102, potion: 200104, alloy: 200151, catalyst: 200153 };
/**
 * Converts percent to the hundredths of a percent that the rows hold: 15 becomes 1500.
 */
const PERCENT = 100;

export const DAILY_ENERGY = 240;
export const runAwards = [shards, talentItems.box, tacticItems.handbook, item.catalyst, diamond];
/** Patrol loot as [item, count, weight]. */
export const patrolGoods = [
  [shards, 5, 40],
  [item.nano, 2, 25],
  [item.alloy, 1, 15],
  [item.potion, 1, 12],
  [talentItems.box, 1, 8],
];

// ── Monsters ──

const zoneOf = (name: string, map: number, chapter: number, eliteFigure: string) => ({
  name,
  map,
  eliteFigure,
  ...landOf(stageId(chapter, 0) - stageId(0, 0)),
});
/**
 * The index matters as well as the content: it enters monster, fight, talk and event ids, and it
 * raises the enemies' strength and the shards they pay. `deals` names zones by index, so
 * reordering them here changes which stage leads where.
 */
const zones = [
  zoneOf('丛林', modeMaps.overgrownShrine, 1, 'mon_juyuan'),
  zoneOf('荒原', modeMaps.canyon, 2, 'mon_jijia'),
  zoneOf('工厂', modeMaps.loadingYard, 3, 'mon_juyuan'),
] as const;

/** The server scales the monsters to the player's team. Their rows only say how they compare with each other. */
const ranks = [
  { monstertype: 1, power: [100, 100] },
  { monstertype: 1, power: [100, 100] },
  { monstertype: 2, power: [250, 140] },
  { monstertype: 3, power: [400, 160] },
] as const;
/**
 * Positions in `ranks` and in the list [...normals, elite, boss]. This works only with exactly two
 * normal monsters per zone; a third would push the elite into the leader's place.
 */
const [FIRST, SECOND, ELITE, LEADER] = [0, 1, 2, 3];
/**
 * The elite of the second zone is 5960001 + 10 * 1 + 2 = 5960013. The step of 10 leaves room for
 * ten ranks per zone.
 */
const monsterId = (zone: number, rank: number): number => 5_960_001 + 10 * zone + rank;
/**
 * A repeated rank becomes a repeated pair, not a higher count: FIRST, SECOND, FIRST yields three
 * entries with 1 each.
 */
const pack = (zone: number, ...members: number[]) => members.map((rank) => [monsterId(zone, rank), 1]);

/**
 * All rows share level 30, since a fight's strength comes from `inherit_attribute` on its card.
 */
export const explorationMonsters = zones.flatMap(({ normals, elite, boss }, zone) =>
  [...normals, elite, boss].map((kind, rank) => ({
    id: monsterId(zone, rank),
    kind,
    ...ranks[rank]!,
    lv: 30,
    range_hate: 10,
  })),
);

const portrait = (name: string): string => `hero_pics/${name}.png`;

// ── Wishes ──

interface Wish {
  readonly name: string;
  readonly description: string;
  /**
   * The meaning of the last two depends on the kind. For an attribute they are its id and the
   * increase; for a skill, the skill's id and the chance to trigger. Both rates are in hundredths
   * of a percent.
   */
  readonly values: readonly [kind: WishKind, id: number, rate: number];
  /**
   * Without a file extension; `wishCard` appends it.
   */
  readonly picture: string;
  readonly sign: readonly [sign: string, tone: Tone];
}

/**
 * Takes whole percent, so the text and the stored rate come from one number: 15 reads as 15% and
 * is stored as 1500.
 */
const raising = (name: string, what: string, id: number, percent: number, sign: Wish['sign']): Wish => ({
  name,
  description: `本次探索中，全体英雄的${what}提升${percent}%`,
  values: [WishKind.attribute, id, percent * PERCENT],
  picture: `wish_${att[id]}`,
  sign,
});

const comet: Taught = {
  id: 17_951,
  name: '流星追击',
  sign: ['falling-star', 'orange'],
  on: 'attack',
  chance: 30,
  share: 120,
  more: 0,
};
/**
 * `heals` is what sets this apart from a strike such as `comet`. The wish text promises healing
 * when hit, so it has to change along with `on` and `heals`.
 */
const spring: Taught = {
  id: 17_952,
  name: '星光庇护',
  sign: ['star-swirl', 'green'],
  on: 'struck',
  chance: 25,
  share: 150,
  more: 0,
  heals: true,
};
/**
 * A skill wish carries just the id of its skill, so a newly taught skill belongs in this list too.
 */
export const wishSkills = [comet, spring];

/**
 * The chance becomes the wish's rate, 30 turning into 3000, but the text doesn't state the number.
 */
const teaching = ({ id, name, chance, sign }: Taught, effect: string): Wish => ({
  name,
  description: `本次探索中，全体英雄${effect}`,
  values: [WishKind.skill, id, chance * PERCENT],
  picture: `wish_${id}`,
  sign,
});

/**
 * The order of the keys decides the text ids. Add new wishes at the end, or the ids of those
 * behind them move.
 */
const wish = {
  attack: raising('锋芒', '攻击', att.attack_add_rate, 15, ['sword-brandish', 'red']),
  hp: raising('生机', '生命', att.hp_add_rate, 20, ['heart-plus', 'green']),
  defence: raising('坚壁', '防御', att.defense_add_rate, 15, ['checked-shield', 'blue']),
  crit: raising('鹰眼', '暴击率', att.violent, 12, ['targeting', 'gold']),
  comet: teaching(comet, '普通攻击时有几率追加一击'),
  spring: teaching(spring, '受到攻击时有几率恢复生命'),
};
export const wishes = Object.values(wish);

/**
 * Finds the wish by identity, so it must be the very object held in `wish`. A copy would give
 * index -1 and the ids 53908 and 53909.
 */
const textsOf = (one: Wish): [name: number, description: number] => {
  // Each wish takes two consecutive ids. `crit`, at index 3, gets 53916 for its name and 53917 for
  // its description.
  const first = 53_910 + 2 * wishes.indexOf(one);
  return [first, first + 1];
};
export const wishTexts = Object.fromEntries(
  wishes.flatMap((one) => textsOf(one).map((id, index) => [id, index ? one.description : one.name])),
);

/**
 * `supply` is declared further down. That works because the function first runs when `supplies` is
 * built, after `supply` has its value; a call placed above that declaration would throw.
 */
const wishCard = (place: keyof typeof supply, title: string, dec: string, ...three: [Wish, Wish, Wish]): Card => ({
  id: supply[place],
  group: WISH,
  title,
  dec,
  power_cost: 5,
  icon: `icon_expedition_${place}.png`,
  buff_1: three[0].values,
  buff_2: three[1].values,
  buff_3: three[2].values,
  buff_1_dec: textsOf(three[0]),
  buff_2_dec: textsOf(three[1]),
  buff_3_dec: textsOf(three[2]),
  buff_icon: three.map(({ picture }) => `${picture}.png`),
});

// ── Cards ──

/** The gold that an easy fight offers. The player picks one of its rewards. */
const PURSE = 2000;
/**
 * Fights list these ids in `fail_choice_fixed`, the choices after a defeat; the cards themselves
 * are in `waysOn`.
 */
const way = { bribe: 901, help: 902, quit: 903, back: 904, highBribe: 905 };

/** A bribe costs as much gold as the fight offers, or losing on purpose would pay. */
const bribe = (id: number, price: number): Card => ({
  id,
  group: BRIBE,
  title: '破财消灾',
  dec: `支付${price}金币，领取奖励并继续前进`,
  gold_cost: [[gold, price]],
});

/**
 * The bribes cost 2000 and 4000 gold, matching fights worth one and two purses. `cure_scale` is in
 * hundredths of a percent, so 5000 is the half that the text mentions.
 */
const waysOn: Card[] = [
  bribe(way.bribe, PURSE),
  bribe(way.highBribe, 2 * PURSE),
  { id: way.help, group: HELP, title: '请求助战', dec: '与好友的英雄一起再战一场', help_times: 3 },
  { id: way.quit, group: QUIT, title: '绕道而行', dec: '放弃本关的奖励，前往下一关', cure_scale: 3000 },
  { id: way.back, group: GO_BACK, title: '撤退休整', dec: '生命恢复到一半，重新选择卡牌', cure_scale: 5000 },
];

/**
 * The keys `tower`, `stone` and `beacon` also end up in the icon file names of their cards, so
 * renaming one changes the picture that is requested.
 */
const supply = { tower: 101, stone: 102, beacon: 103, crate: 111, cache: 112, trader: 113, medic: 121, camp: 122 };
const TRADER_TALK = 1;
/**
 * The healing texts repeat `cure_scale` by hand: 4000 is the 40% in the description. Change both
 * together.
 */
const supplies: Card[] = [
  wishCard('tower', '许愿灯塔', '三个愿望，任选其一', wish.attack, wish.hp, wish.defence),
  wishCard('stone', '坠星之石', '它还带着天上的温度', wish.comet, wish.crit, wish.hp),
  wishCard('beacon', '守夜信标', '为每个赶路的人亮着', wish.spring, wish.attack, wish.defence),
  {
    id: supply.crate,
    group: AWARD_BOX,
    title: '空投补给',
    dec: '降落伞还挂在树上',
    power_cost: 5,
    box_award: [
      [shards, 15],
      [item.nano, 5],
    ],
  },
  {
    id: supply.cache,
    group: AWARD_BOX,
    title: '废弃军需',
    dec: '封条比箱子还结实',
    power_cost: 5,
    icon: 'img_expedition_box_01.png',
    box_award: [
      [gold, 3000],
      [item.alloy, 2],
    ],
  },
  {
    id: supply.trader,
    group: AWARD_BOX,
    title: '商人的谢礼',
    dec: '帮他把车推出泥坑',
    power_cost: 8,
    icon: 'img_expedition_box_04.png',
    npc_event: TRADER_TALK,
    box_award: [
      [talentItems.box, 1],
      [diamond, 10],
    ],
  },
  {
    id: supply.medic,
    group: CURE,
    title: '野战医疗站',
    dec: '恢复全队40%生命\n并救起倒下的英雄',
    power_cost: 5,
    icon: 'icon_expedition_cure.png',
    cure_scale: 4000,
    cure_times: 2,
  },
  {
    id: supply.camp,
    group: CURE,
    title: '幸存者营地',
    dec: '恢复全队60%生命\n并救起倒下的英雄',
    power_cost: 8,
    icon: 'icon_expedition_cure.png',
    cure_scale: 6000,
    cure_times: 2,
  },
];

/**
 * The last digit of a fight's id, so values must be unique and below 10.
 */
const fightKinds = { pack: 1, elite: 2, rival: 3, help: 4, boss: 5 };
const fightId = (zone: number, kind: keyof typeof fightKinds): number => 200 + 10 * zone + fightKinds[kind];
/**
 * Yields 11 to 13, clear of the two fixed talks 1 and 2.
 */
const bossTalk = (zone: number): number => 11 + zone;
const RIVAL_TALK = 2;

/** The enemies' total HP and attack, as a percentage of the team's. Both grow from zone to zone. */
const inherit = (zone: number, hp: number, attack: number): Pair[] => [
  [att.hp, Math.round(hp * PERCENT * (1 + 0.15 * zone))],
  [att.attack, Math.round(attack * PERCENT * (1 + 0.15 * zone))],
];

const fightCards = zones.flatMap(({ name, map, normals, elite, boss }, zone): Card[] => {
  // Spread first in each card so that later fields win: the pack swaps in the cheaper bribe, and
  // the boss allows no bribe at all.
  const common = { map_id: map, fail_choice_fixed: [way.highBribe, way.help, way.quit, way.back] };
  // `worth` multiplies all three rewards, while the zone raises only the shards. The elite of the
  // second zone pays 4000 gold, (10 + 5) * 2 = 30 shards and 20 handbooks.
  const awards = (worth: number, rare: number, count = 1): Pair[] => [
    [gold, PURSE * worth],
    [shards, (10 + 5 * zone) * worth],
    [rare, count * worth],
  ];
  // The rival card has no `monster_id` and sets only current HP, 6000 in every zone. The others
  // grow: the last boss gets 100 * 100 * 1.3 = 13000 for HP and 7800 for attack.
  return [
    {
      ...common,
      id: fightId(zone, 'pack'),
      group: PVE,
      title: `${normals[0].monstername}群`,
      dec: '数量不少，不难对付',
      power_cost: 8,
      monster_id: pack(zone, FIRST, SECOND, FIRST),
      inherit_attribute: inherit(zone, 60, 35),
      victory_award: awards(1, item.catalyst, 10),
      fail_choice_fixed: [way.bribe, way.help, way.quit, way.back],
    },
    {
      ...common,
      id: fightId(zone, 'elite'),
      group: PVE,
      title: elite.monstername,
      dec: '危险，但战利品更多',
      power_cost: 10,
      monster_id: pack(zone, ELITE, SECOND),
      inherit_attribute: inherit(zone, 80, 50),
      victory_award: awards(2, tacticItems.handbook, 10),
    },
    {
      ...common,
      id: fightId(zone, 'rival'),
      group: PVP,
      title: '狭路相逢',
      dec: '对方不肯让路',
      power_cost: 10,
      npc_event: RIVAL_TALK,
      inherit_attribute: [[att.now_hp, 60 * PERCENT]],
      victory_award: awards(2, growthItems.stoneBox),
    },
    {
      ...common,
      id: fightId(zone, 'help'),
      group: HELP,
      title: '求援电台',
      dec: `呼叫好友\n一起清剿${name}巢穴`,
      power_cost: 8,
      icon: 'icon_expedition_help.png',
      monster_id: pack(zone, ELITE, FIRST, FIRST),
      inherit_attribute: inherit(zone, 90, 55),
      victory_award: awards(2, item.catalyst, 10),
    },
    {
      ...common,
      id: fightId(zone, 'boss'),
      group: BOSS,
      title: boss.monstername,
      dec: `${name}之主挡住了路`,
      power_cost: 15,
      npc_event: bossTalk(zone),
      monster_id: pack(zone, LEADER, FIRST),
      inherit_attribute: inherit(zone, 100, 60),
      victory_award: awards(3, talentItems.box),
      fail_choice_fixed: [way.help, way.quit, way.back],
    },
  ];
});

/**
 * Supplies use ids 101 to 122, fights 201 to 225 and the ways on 901 to 905, so the lists join
 * without a clash.
 */
export const explorationCards: Card[] = [...supplies, ...fightCards, ...waysOn];

/**
 * A card opens its talk through `npc_event`, which holds one of these ids.
 */
export const explorationTalks: Tables['cfg_expeditionNPCEvent'][] = [
  {
    id: TRADER_TALK,
    type: SkarnvelEvent.Box,
    pic_path: portrait('npc_shangren'),
    npc_chat: '搭把手吧，车轮陷进去半天了！不让你白忙，车上的好东西分你一份。',
  },
  {
    id: RIVAL_TALK,
    type: SkarnvelEvent.Battle,
    pic_path: portrait('npc_zhihuiguan'),
    npc_chat: '前面那支队伍也盯上了这批物资。他们刚打过一仗，现在动手正是时候。',
  },
  ...zones.map(({ boss }, zone) => ({
    id: bossTalk(zone),
    type: SkarnvelEvent.Battle,
    pic_path: portrait('npc_boshi'),
    npc_chat: `当心，前面就是${boss.monstername}。${boss.desc}`,
  })),
];

// ── Stages ──

const evenly = (...ids: number[]): Pair[] => ids.map((id) => [id, 1]);
/**
 * The first stage names its random boxes one by one instead, because it already deals the crate as
 * a fixed card.
 */
const boxes = [supply.crate, supply.cache, supply.trader];
const fights = (zone: number) => [fightId(zone, 'pack'), fightId(zone, 'elite'), fightId(zone, 'rival')];

/** The cards that a stage always deals, and those that fill it up and replace a refreshed card. */
const deals: readonly (readonly [fixed: number[], random: Pair[], count?: number])[] = [
  [[supply.tower, supply.crate], evenly(supply.stone, supply.beacon, supply.cache, supply.trader)],
  [fights(0), []],
  [[fightId(0, 'boss'), supply.medic], evenly(supply.camp), 2],
  [[supply.stone], evenly(supply.tower, supply.beacon, ...boxes)],
  [[fightId(1, 'elite'), fightId(1, 'rival'), fightId(1, 'help')], evenly(fightId(1, 'pack'), supply.medic)],
  [[fightId(1, 'boss'), supply.medic], evenly(supply.camp), 2],
  [[fightId(2, 'elite'), supply.beacon], evenly(fightId(2, 'pack'), fightId(2, 'rival'), fightId(2, 'help'), ...boxes)],
  [[fightId(2, 'boss'), supply.medic, fightId(2, 'help')], evenly(supply.camp)],
];

/**
 * Stages deal three cards unless `deals` gives a count. The second stage has no random cards, so
 * the field is left out rather than set to an empty list. In the last stage the fixed cards
 * already fill all three places, leaving the camp as a replacement.
 */
export const explorationStages: Tables['cfg_instanceRougelike'][] = deals.map(([fixed, random, count = 3], index) => ({
  id: index + 1,
  choice_num: count,
  choice_fixed: fixed,
  ...(random.length > 0 && { choice_random: random }),
}));

// ── Patrol events ──

const find = (id: number, name: string, who: string, detail: string, ...award: Pair[]) => ({
  id,
  type: PatrolEventType.reward,
  name,
  detail,
  path: portrait(who),
  percentage: 20,
  award,
});

/**
 * Rewards take ids 1 to 3 and battles start at 11, so a new find must stay below 11. A lost battle
 * still pays 5 shards.
 */
export const patrolEvents: Tables['cfg_expeditionEvent'][] = [
  find(1, '迷路的商人', 'npc_shangren', '多亏遇上你们，不然我得在这儿过夜。一点心意，别推辞。', [gold, 3000]),
  find(2, '抛锚的机甲', 'npc_jishi', '扳手递我一下……好了！换下来的零件归你们。', [item.alloy, 2], [item.nano, 3]),
  find(3, '野外取样', 'npc_boshi', '别踩！那株苔藓我找了三年。拿上这个，绕着走。', [item.catalyst, 2], [shards, 10]),
  ...zones.map(({ name, map, elite, eliteFigure }, zone) => ({
    id: 11 + zone,
    type: PatrolEventType.battle,
    name: `${name}遭遇战`,
    detail: `巡逻队撞上了${elite.monstername}。${elite.desc}`,
    path: portrait(eliteFigure),
    percentage: 15,
    map_id: map,
    monsters_id: pack(zone, ELITE, FIRST, SECOND),
    win_drop_award: [
      [shards, 20],
      [gold, 2000],
    ] as const,
    fail_drop_award: [[shards, 5]] as const,
  })),
];
