/*
 * Builds the attribute table from two sources: rows written out by hand, and plain rows generated
 * from `attributeNames` with ids from `RoleAttrMap`. Both are joined, marked where a summon
 * inherits the attribute, and sorted by id. Generated rows get their display rule from the id's
 * range, while rows written by hand state their own.
 */
import { attributeNames } from '#content/features/attributeNames';
import { type AttributeName, RoleAttrMap } from '#src/battle/rules/RoleAttrMap';

/** How a value is written: a whole number, or hundredths of a percent with one decimal. */
/** Rates show one decimal, except those that are always whole percents. */
const rule = { whole: 1, wholePercent: 2, percent: 3 };

/**
 * Several attributes share a picture: `icon('life')` gives `uiRes/common2/attr_life.png` for both
 * `base_hp` and `hp`.
 */
const icon = (name: string) => `uiRes/common2/attr_${name}.png`;

/**
 * Rows that need more than a name and a rule, such as an icon, a description or a starting value.
 * Rates count in hundredths of a percent, so an `initial` of 500 is 5% and the 10,000 of
 * `shield_rate` is 100%. Each `att_name` must keep its exact spelling, `defendse` included,
 * because `inherited` is matched against it.
 */
const explained: Tables['cfg_attribute'][] = [
  {
    id: 11001,
    att_icon: icon('life'),
    att_name: 'base_hp',
    display_name: '生命',
    display_rule: rule.whole,
    dec: '受到伤害会减少，归零时倒下。',
  },
  {
    id: 11003,
    att_icon: icon('life'),
    att_name: 'hp',
    display_name: '生命上限',
    display_rule: rule.whole,
    dec: '战斗中能承受的伤害总量。',
  },
  { id: 11004, att_name: 'now_hp', display_name: '当前生命', display_rule: rule.whole },
  {
    id: 11007,
    att_name: 'power',
    display_name: '能量上限',
    display_rule: rule.whole,
    dec: '释放主动技能需要消耗能量。',
  },
  { id: 11008, att_name: 'now_power', display_name: '当前能量', display_rule: rule.whole },
  {
    id: 11009,
    att_icon: icon('attack'),
    att_name: 'base_attack',
    display_name: '攻击',
    display_rule: rule.whole,
    dec: '攻击越高，造成的伤害越高。',
  },
  {
    id: 11011,
    att_icon: icon('attack'),
    att_name: 'attack',
    display_name: '总攻击',
    display_rule: rule.whole,
    dec: '计入全部加成后的攻击。',
  },
  {
    id: 11012,
    att_icon: icon('defence'),
    att_name: 'base_defense',
    display_name: '防御',
    display_rule: rule.whole,
    dec: '减少受到的伤害。',
  },
  {
    id: 11014,
    att_icon: icon('defence'),
    att_name: 'defendse',
    display_name: '总防御',
    display_rule: rule.whole,
    dec: '计入全部加成后的防御。',
  },
  {
    id: 11015,
    att_icon: icon('hurt'),
    att_name: 'real_hurt',
    display_name: '真实伤害',
    display_rule: rule.whole,
    dec: '无视防御的伤害。',
  },
  {
    id: 11017,
    att_icon: icon('hit'),
    att_name: 'hit',
    display_name: '命中',
    display_rule: rule.whole,
    dec: '降低敌人闪避的机会。',
  },
  {
    id: 11018,
    att_icon: icon('dodge'),
    att_name: 'dodge',
    display_name: '闪避',
    display_rule: rule.whole,
    dec: '有机会完全躲开攻击。',
  },
  {
    id: 11022,
    att_icon: icon('speed'),
    att_name: 'att_speed',
    display_name: '攻速',
    display_rule: rule.whole,
    dec: '攻速越高，出手间隔越短。',
  },
  {
    id: 11023,
    att_icon: icon('speed'),
    att_name: 'move_speed',
    display_name: '移动速度',
    display_rule: rule.whole,
    dec: '每秒移动的距离。',
  },
  { id: 12001, att_icon: icon('life'), att_name: 'hp_add_rate', display_name: '生命加成', display_rule: rule.percent },
  {
    id: 12003,
    att_icon: icon('attack'),
    att_name: 'attack_add_rate',
    display_name: '攻击加成',
    display_rule: rule.percent,
  },
  {
    id: 12004,
    att_icon: icon('defence'),
    att_name: 'defense_add_rate',
    display_name: '防御加成',
    display_rule: rule.percent,
  },
  {
    id: 12015,
    att_icon: icon('luck'),
    att_name: 'luck_rate',
    initial: 500,
    display_name: '幸运一击',
    display_rule: rule.percent,
    dec: '触发幸运一击的机会。',
  },
  {
    id: 12019,
    att_icon: icon('violent'),
    att_name: 'violent',
    initial: 500,
    display_name: '暴击率',
    display_rule: rule.percent,
    dec: '造成暴击的机会。',
  },
  {
    id: 12023,
    att_icon: icon('deadly'),
    att_name: 'deadly',
    display_name: '致命率',
    display_rule: rule.percent,
    dec: '造成致命一击的机会。',
  },
  {
    id: 13001,
    att_icon: icon('gold'),
    att_name: 'gold_drop_add_rate',
    display_name: '金币掉落',
    display_rule: rule.wholePercent,
  },
  {
    id: 13002,
    att_icon: icon('exp'),
    att_name: 'kill_monster_exper_add_rate',
    display_name: '杀怪经验',
    display_rule: rule.wholePercent,
  },

  // ── Starting values of every fighter, not shown on any screen ──
  { id: 11005, att_name: 'base_power', display_name: '基础能量', initial: 100 },
  { id: 11020, att_name: 'sec_add_power', display_name: '每秒能量', initial: 8 },
  { id: 11032, att_name: 'base_hit', display_name: '基础命中', initial: 100 },
  { id: 11033, att_name: 'base_dodge', display_name: '基础闪避', initial: 10 },
  { id: 11036, att_name: 'hit_power_restore', display_name: '受击能量', initial: 3 },
  { id: 12071, att_name: 'shield_rate', display_name: '护盾吸收率', initial: 10_000 },
];

/**
 * Both bounds are exclusive, so 12001 to 12999 count as rates. The ids from 13001 on fall outside,
 * and the two above set `wholePercent` themselves.
 */
const isRate = (id: number): boolean => id > 12_000 && id < 13_000;

/**
 * Nothing removes duplicates later, so a name that is already in `explained` must not be in
 * `attributeNames` too, or its id would appear twice.
 */
const others = Object.entries(attributeNames).map(([att_name, display_name]) => {
  // `Object.entries` types its keys as plain strings, hence the cast. It also silences the
  // compiler about unknown names, and a name without an entry in `RoleAttrMap` would get an
  // undefined id.
  const id: number = RoleAttrMap[att_name as AttributeName];
  return { id, att_name, display_name, display_rule: isRate(id) ? rule.percent : rule.whole };
});

/** Attributes that a summon inherits a share of. */
const inherited: readonly string[] = [
  'base_hp',
  'grow_hp',
  'hp',
  'base_attack',
  'grow_attack',
  'attack',
  'base_defense',
  'grow_defense',
  'defendse',
  'hit',
  'dodge',
  'real_hurt',
  'luck_rate',
  'violent',
  'violent_add_rate',
  'deadly',
  'deadly_add_rate',
];

/**
 * Inherited rows are copied with the mark added, and the others pass through without an `inherit`
 * field. `sort` works in place, but on the new array from `map`, so the source lists keep their
 * order. Sorting moves the starting values at the end of `explained` among the rest: 11005 comes
 * after 11004 and before 11007.
 */
export default [...explained, ...others]
  .map((row) => (inherited.includes(row.att_name) ? { ...row, inherit: 1 } : row))
  .sort((a, b) => a.id - b.id) satisfies Tables['cfg_attribute'][];
