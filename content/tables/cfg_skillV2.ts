const type = { normal: 0, active: 1, passive: 2 };
const hurt = { far: 1, near: 2 };
const aim = { friend: 1, enemy: 2 };
const area = { circle: 1, single: 4 };
const target = { nearEnemy: 2, lowHpFriend: 7 };

interface Attack {
  id: number;
  name: string;
  desc: string;
  kind: number;
  distance: number;
  /** Share of the attack, in ten-thousandths. */
  share: number;
}

/** What a fighter does when no skill is ready. */
const normal = ({ id, name, desc, kind, distance, share }: Attack) => ({
  id,
  name,
  skill_type: type.normal,
  skill_hurt_type: [kind],
  icon: `uiRes/headicon/skill_${id}.png`,
  hurt_range_type: area.single,
  skill_distance: distance,
  cd: 1,
  gcd: 1,
  priority: 1,
  target_type: target.nearEnemy,
  hurt1_aims: aim.enemy,
  hurt1_damage_attack_bonus: share,
  desc,
});

/** A skill over an area, with a cool-down of its own. */
const active = (skill: Attack & { radius: number; cd: number; cost: number }) => ({
  ...normal(skill),
  skill_type: type.active,
  hurt_range_type: area.circle,
  range_params: [skill.radius],
  cd: skill.cd,
  cost: [1, skill.cost] as const,
  priority: 10,
  hurt1_damage_level: 200,
  skill_name: skill.name,
  skill_sp: `uiRes/skill_hero_body/name_${skill.id}.png`,
});

const { near, far } = hurt;

export default [
  normal({ id: 10101, name: '重锤', kind: near, distance: 1.5, share: 10000, desc: '挥动重锤，造成100%攻击的伤害。' }),
  active({
    id: 10102,
    name: '裂地震击',
    kind: near,
    distance: 1.5,
    share: 16000,
    radius: 3,
    cd: 10,
    cost: 30,
    desc: '锤击地面，对周围敌人造成160%攻击的伤害，每级提高2%。',
  }),
  {
    id: 10103,
    name: '岩化皮肤',
    skill_type: type.passive,
    icon: 'uiRes/headicon/skill_10103.png',
    desc: '皮肤硬化如岩，防御提高5%。',
  },
  normal({ id: 10201, name: '蜂刺', kind: far, distance: 6, share: 9000, desc: '派出一只机械蜂，造成90%攻击的伤害。' }),
  active({
    id: 10202,
    name: '蜂群风暴',
    kind: far,
    distance: 6,
    share: 15000,
    radius: 3,
    cd: 12,
    cost: 35,
    desc: '释放整个蜂群，对一片区域造成150%攻击的伤害，每级提高2%。',
  }),
  normal({ id: 10301, name: '影刃', kind: near, distance: 1.5, share: 11000, desc: '双刃突刺，造成110%攻击的伤害。' }),
  active({
    id: 10302,
    name: '夜幕绞杀',
    kind: near,
    distance: 1.5,
    share: 24000,
    radius: 1.5,
    cd: 9,
    cost: 35,
    desc: '在目标身边连斩，造成240%攻击的伤害，每级提高2%。',
  }),
  normal({ id: 10401, name: '直拳', kind: near, distance: 1.5, share: 10500, desc: '液压直拳，造成105%攻击的伤害。' }),
  active({
    id: 10402,
    name: '蒸汽连打',
    kind: near,
    distance: 1.5,
    share: 20000,
    radius: 2,
    cd: 9,
    cost: 30,
    desc: '义臂过载连击，造成200%攻击的伤害，每级提高2%。',
  }),
  normal({ id: 10501, name: '触手鞭击', kind: far, distance: 4, share: 9500, desc: '触手抽打，造成95%攻击的伤害。' }),
  active({
    id: 10502,
    name: '深渊缠绕',
    kind: far,
    distance: 5,
    share: 14000,
    radius: 3,
    cd: 12,
    cost: 35,
    desc: '触手破土而出，对一片区域造成140%攻击的伤害，每级提高2%。',
  }),
  normal({ id: 10601, name: '注射枪', kind: far, distance: 6, share: 8000, desc: '发射药剂针，造成80%攻击的伤害。' }),
  {
    id: 10602,
    name: '纳米曙光',
    skill_type: type.active,
    skill_hurt_type: [12],
    icon: 'uiRes/headicon/skill_10602.png',
    hurt_range_type: area.single,
    skill_distance: 8,
    target_num: 3,
    cd: 10,
    gcd: 1,
    priority: 10,
    target_type: target.lowHpFriend,
    target_param: [3],
    cost: [1, 30],
    hurt1_aims: aim.friend,
    hurt1_damage_attack_bonus: 18000,
    hurt1_damage_level: 200,
    skill_name: '纳米曙光',
    desc: '为生命最低的三名队友恢复180%攻击的生命，每级提高2%。',
  },
  normal({ id: 10701, name: '点射', kind: far, distance: 8, share: 10500, desc: '精准点射，造成105%攻击的伤害。' }),
  active({
    id: 10702,
    name: '猎鹰弹幕',
    kind: far,
    distance: 8,
    share: 19000,
    radius: 2.5,
    cd: 10,
    cost: 35,
    desc: '呼叫无人机齐射，对一片区域造成190%攻击的伤害，每级提高2%。',
  }),
  normal({ id: 10801, name: '电弧', kind: far, distance: 6, share: 10000, desc: '放出电弧，造成100%攻击的伤害。' }),
  active({
    id: 10802,
    name: '脉冲雷暴',
    kind: far,
    distance: 7,
    share: 18000,
    radius: 4,
    cd: 12,
    cost: 40,
    desc: '引爆整片电场，对大范围敌人造成180%攻击的伤害，每级提高2%。',
  }),
  normal({
    id: 11101,
    name: '撕咬',
    kind: near,
    distance: 1.5,
    share: 10000,
    desc: '扑上来撕咬，造成100%攻击的伤害。',
  }),
  active({
    id: 11102,
    name: '藤蔓横扫',
    kind: near,
    distance: 2,
    share: 15000,
    radius: 3,
    cd: 8,
    cost: 0,
    desc: '藤蔓横扫四周，造成150%攻击的伤害。',
  }),
] satisfies Tables['cfg_skillV2'][];
