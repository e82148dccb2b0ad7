/** How a value is written: a whole number, or hundredths of a percent with one decimal. */
const rule = { whole: 1, percent: 3 };

export default [
  {
    id: 11001,
    att_name: 'base_hp',
    display_name: '生命',
    display_rule: rule.whole,
    dec: '受到伤害会减少，归零时倒下。',
  },
  { id: 11003, att_name: 'hp', display_name: '生命上限', display_rule: rule.whole, dec: '战斗中能承受的伤害总量。' },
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
    att_name: 'base_attack',
    display_name: '攻击',
    display_rule: rule.whole,
    dec: '攻击越高，造成的伤害越高。',
  },
  { id: 11012, att_name: 'base_defense', display_name: '防御', display_rule: rule.whole, dec: '减少受到的伤害。' },
  { id: 11015, att_name: 'real_hurt', display_name: '真实伤害', display_rule: rule.whole, dec: '无视防御的伤害。' },
  { id: 11017, att_name: 'hit', display_name: '命中', display_rule: rule.whole, dec: '降低敌人闪避的机会。' },
  { id: 11018, att_name: 'dodge', display_name: '闪避', display_rule: rule.whole, dec: '有机会完全躲开攻击。' },
  { id: 11023, att_name: 'move_speed', display_name: '移动速度', display_rule: rule.whole, dec: '每秒移动的距离。' },
  { id: 12001, att_name: 'hp_add_rate', display_name: '生命加成', display_rule: rule.percent },
  { id: 12003, att_name: 'attack_add_rate', display_name: '攻击加成', display_rule: rule.percent },
  { id: 12004, att_name: 'defense_add_rate', display_name: '防御加成', display_rule: rule.percent },
  {
    id: 12015,
    att_name: 'luck_rate',
    display_name: '幸运一击',
    display_rule: rule.percent,
    dec: '触发幸运一击的机会。',
  },
  { id: 12019, att_name: 'violent', display_name: '暴击率', display_rule: rule.percent, dec: '造成暴击的机会。' },
  { id: 12023, att_name: 'deadly', display_name: '致命率', display_rule: rule.percent, dec: '造成致命一击的机会。' },
  { id: 13001, att_name: 'gold_drop_add_rate', display_name: '金币掉落', display_rule: rule.percent },
  { id: 13002, att_name: 'kill_monster_exper_add_rate', display_name: '杀怪经验', display_rule: rule.percent },
] satisfies Tables['cfg_attribute'][];
