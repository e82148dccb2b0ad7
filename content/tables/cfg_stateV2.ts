/*
 * Builds the table of battle states: wounds, controls, boosts, shields and cures. Most rows go
 * through `timed`, which fills in shared defaults and spreads the caller's row last, so a single
 * state can override a default; `wound` builds on it and changes how stacks behave. The two
 * one-time rows are written out in full, because `timed` sets the interval type on its rows.
 * States also refer to each other: `cleansed` removes by gain type, `detoxified` by id and
 * `overloaded` by sort id. Changing the gain type or sort id of one state therefore changes what
 * those rows act on.
 */
import { OVERLOAD_SHOT, PIERCING_BEAM } from '#content/skills/equipment';
import { StateId } from '#content/skills/states';
import { BuffFunctionType, BuffGainType, BuffOverlayType } from '#src/battle/rules/Buff';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { HurtType } from '#src/battle/rules/skillEnums';

/**
 * One row of the table. `timed` takes it without `id`, `function_type` and `duration`, because its
 * own parameters and constant supply them; the other defaults stay in the accepted type so that a
 * caller can replace them, as `undying` does with `overlay_type`.
 */
type StateRow = Tables['cfg_stateV2'];

/**
 * The gain type is more than a label. `cleansed` lists hurt, sub, slow and ctrl for removal and
 * leaves out gain and cure, so a harmful state filed under gain would not be among those it names.
 * `steadfast` likewise names ctrl as the type it is immune to, which covers the states that spread
 * `flag`.
 */
const { hurt, gain, sub, slow, ctrl, cure } = BuffGainType;

/** A state that lasts `duration` seconds, restarts when reapplied and has no lasting effect. */
const timed = (id: StateId, duration: number, row: Omit<StateRow, 'id' | 'function_type' | 'duration'>): StateRow => ({
  id,
  duration,
  function_type: BuffFunctionType.intervalTime,
  overlay_type: BuffOverlayType.replace,
  back_able: 1,
  death_able: 1,
  ...row,
});

/** Damage per second that grows with each stack. */
const wound = (
  id: StateId,
  duration: number,
  kind: HurtType,
  share: number,
  row: Pick<StateRow, 'state_name' | 'effect_id'>,
) =>
  timed(id, duration, {
    gain_type: hurt,
    atk_type: [kind],
    attribute_id: RoleAttrMap.now_hp,
    num: `-#A@attack#*${share}`,
    interval: 1,
    overlay_type: BuffOverlayType.overlayLayer,
    layers: 3,
    back_able: 0,
    ...row,
  });

/**
 * Shared by the states that switch a condition on instead of changing an amount: each adds the
 * attribute that stands for its condition, and `num` 1 sets it. The ctrl type places them in the
 * removal list of `cleansed` and under the immunity of `steadfast`. `undying`, `hidden` and
 * `evading` also use 1 as a switch but write out gain themselves, because these help their bearer
 * and must stay off that list.
 */
const flag = { gain_type: ctrl, num: 1 };

/** A group of states in which a new one replaces one of the same or a lower priority. */
const CHARGES = 1;
/**
 * Common part of `charged` and `surging`. The shared sort id makes the two compete for one place,
 * and each adds its own priority: `surging` has 2 and so replaces `charged` with 1, but not the
 * other way round. `overloaded` names the same sort id in `remove_sort_id`, so a further state
 * built from this constant would be removed with them.
 */
const charge = { gain_type: gain, sort_id: CHARGES, attribute_id: RoleAttrMap.attack_add_rate };

/**
 * Rates count in hundredths of a percent: -3000 on the defence rate goes with the 30% in the text
 * of `cracked`, and 200 with the 2% of `surging`. The texts are typed by hand, so a number and its
 * description have to change together. Amounts that depend on a fighter are formula strings;
 * `wound` turns the share 0.15 of `poisoned` into `-#A@attack#*0.15`, where the minus sign makes
 * it a loss. The rows that change `now_hp` set `back_able` to 0 against the default of `timed`.
 * `rallying` sets `first_able` for the immediate healing that its text promises, which `mending`
 * does not have.
 */
export default [
  timed(StateId.stunned, 1.5, {
    state_name: '眩晕',
    describe: '无法行动。',
    effect_id: ['head', 'fx_stun'],
    show_ac: 'stun',
    ...flag,
    attribute_id: RoleAttrMap.giddy_state,
  }),
  timed(StateId.taunted, 3, {
    state_name: '嘲讽',
    describe: '只能攻击嘲讽者。',
    effect_id: ['origin', 'fx_debuff'],
    ...flag,
    attribute_id: RoleAttrMap.ridicule_state,
  }),
  timed(StateId.silenced, 3, {
    state_name: '沉默',
    describe: '只能使用普通攻击。',
    effect_id: ['origin', 'fx_debuff'],
    ...flag,
    attribute_id: RoleAttrMap.silence_state,
  }),
  wound(StateId.poisoned, 5, HurtType.Poison, 0.15, { state_name: '中毒', effect_id: ['origin', 'fx_poisoned'] }),
  wound(StateId.burning, 4, HurtType.Fire, 0.2, { state_name: '灼烧', effect_id: ['origin', 'fx_burning'] }),
  wound(StateId.bleeding, 4, HurtType.Bleed, 0.2, { state_name: '流血', effect_id: ['origin', 'fx_bleeding'] }),
  timed(StateId.cracked, 6, {
    state_name: '破甲',
    describe: '防御降低30%。',
    effect_id: ['origin', 'fx_debuff'],
    gain_type: sub,
    attribute_id: RoleAttrMap.defense_add_rate,
    num: -3000,
  }),
  timed(StateId.slowed, 4, {
    state_name: '迟缓',
    describe: '出手变慢。',
    effect_id: ['origin', 'fx_debuff'],
    gain_type: slow,
    attribute_id: RoleAttrMap.att_speed,
    num: -60,
  }),
  timed(StateId.hardened, 5, {
    state_name: '岩化',
    describe: '防御提高40%。',
    effect_id: ['origin', 'fx_buff_shield'],
    gain_type: gain,
    attribute_id: RoleAttrMap.defense_add_rate,
    num: 4000,
  }),
  timed(StateId.shielded, 8, {
    state_name: '护盾',
    describe: '抵挡伤害。',
    effect_id: ['origin', 'fx_buff_shield'],
    gain_type: gain,
    attribute_id: RoleAttrMap.shield,
    num: '#D@hp#*0.12',
  }),
  timed(StateId.eager, 6, {
    state_name: '战意',
    describe: '攻击提高20%。',
    effect_id: ['origin', 'fx_buff_attack'],
    gain_type: gain,
    attribute_id: RoleAttrMap.attack_add_rate,
    num: 2000,
  }),
  timed(StateId.mending, 4, {
    state_name: '再生',
    describe: '每秒恢复生命。',
    effect_id: ['origin', 'fx_buff_heal'],
    gain_type: cure,
    attribute_id: RoleAttrMap.now_hp,
    num: '#A@attack#*0.3',
    interval: 1,
    back_able: 0,
  }),
  timed(StateId.bloodthirsty, 6, {
    state_name: '嗜血',
    describe: '伤害的30%转化为生命。',
    effect_id: ['origin', 'fx_buff_attack'],
    gain_type: gain,
    attribute_id: RoleAttrMap.vampire_rate,
    num: 3000,
  }),
  timed(StateId.keenEyed, -1, {
    state_name: '鹰眼',
    describe: '暴击率提高15%。',
    gain_type: gain,
    attribute_id: RoleAttrMap.violent,
    num: 1500,
  }),
  {
    id: StateId.cleansed,
    function_type: BuffFunctionType.oneTime,
    duration: 0,
    state_name: '净化',
    describe: '解除全部异常。',
    effect_id: ['origin', 'fx_buff_heal'],
    gain_type: gain,
    remove_gain_type: [hurt, sub, slow, ctrl],
  },
  timed(StateId.raging, 10, {
    state_name: '狂暴',
    describe: '攻击提高30%。',
    effect_id: ['origin', 'fx_buff_attack'],
    gain_type: gain,
    attribute_id: RoleAttrMap.attack_add_rate,
    num: 3000,
  }),
  timed(StateId.branded, 3, {
    state_name: '烙印',
    describe: '每秒受到伤害，可以暴击。',
    effect_id: ['origin', 'fx_burning'],
    gain_type: hurt,
    atk_type: [HurtType.Fire, HurtType.Persistence],
    attribute_id: RoleAttrMap.now_hp,
    num: '-#A@attack#*0.03',
    interval: 1,
    crit_able: 1,
    overlay_type: BuffOverlayType.overlayLayerTime,
    back_able: 0,
  }),
  timed(StateId.steadfast, 4, {
    state_name: '神经屏蔽',
    describe: '不会受到新的控制。',
    effect_id: ['origin', 'fx_buff_shield'],
    gain_type: gain,
    immunity_able: ctrl,
  }),
  {
    id: StateId.detoxified,
    function_type: BuffFunctionType.oneTime,
    duration: 0,
    state_name: '解毒',
    describe: '解除中毒。',
    effect_id: ['origin', 'fx_buff_heal'],
    gain_type: gain,
    remove_id: [StateId.poisoned],
  },
  timed(StateId.rallying, 3, {
    state_name: '振作',
    describe: '立即恢复生命，之后每秒恢复。',
    effect_id: ['origin', 'fx_buff_heal'],
    gain_type: cure,
    attribute_id: RoleAttrMap.now_hp,
    num: '#A@attack#*0.1',
    interval: 1,
    first_able: 1,
    back_able: 0,
  }),
  timed(StateId.charged, 6, { state_name: '充能', describe: '攻击提高1%。', ...charge, priority: 1, num: 100 }),
  timed(StateId.surging, 6, {
    state_name: '强充能',
    describe: '攻击提高2%，粒子贯穿的几率升至50%。',
    ...charge,
    priority: 2,
    num: 200,
    skill_id: [PIERCING_BEAM],
    skill_field: 'trigger_pro',
    skill_value: 5000,
  }),
  timed(StateId.overloaded, 5, {
    state_name: '超载',
    describe: '普通攻击追加伤害。',
    effect_id: ['origin', 'fx_buff_attack'],
    gain_type: gain,
    add_skill_id: [[OVERLOAD_SHOT, 1]],
    remove_sort_id: [CHARGES],
  }),
  timed(StateId.frozen, 1.5, {
    state_name: '冻结',
    describe: '无法行动。',
    effect_id: ['origin', 'fx_debuff'],
    show_ac: 'stun',
    ...flag,
    atk_type: [HurtType.Frost],
    attribute_id: RoleAttrMap.frozen_state,
  }),
  timed(StateId.guarding, 5, {
    state_name: '骨墙',
    describe: '格挡率提高50%。',
    effect_id: ['origin', 'fx_buff_shield'],
    gain_type: gain,
    attribute_id: RoleAttrMap.ward_rate,
    num: 5000,
  }),
  timed(StateId.undying, 3, {
    state_name: '不死',
    describe: '不会倒下。',
    effect_id: ['origin', 'fx_buff_attack'],
    gain_type: gain,
    attribute_id: RoleAttrMap.immtoral_state,
    num: 1,
    // It runs out even if the fighter would die again.
    overlay_type: BuffOverlayType.NONE,
  }),
  timed(StateId.hidden, 2, {
    state_name: '潜伏',
    describe: '无法被选中。',
    gain_type: gain,
    attribute_id: RoleAttrMap.stealth_state,
    num: 1,
  }),
  timed(StateId.evading, 2, {
    state_name: '残影',
    describe: '闪避所有攻击。',
    effect_id: ['origin', 'fx_buff_attack'],
    gain_type: gain,
    attribute_id: RoleAttrMap.absolute_dodge,
    num: 1,
  }),
  timed(StateId.unbreakable, 4, {
    state_name: '不坏',
    describe: '每次受到的伤害不超过生命上限的5%。',
    effect_id: ['origin', 'fx_buff_shield'],
    gain_type: gain,
    attribute_id: RoleAttrMap.accept_hurt_max,
    num: '#D@hp#*0.05',
  }),
  timed(StateId.hunting, 6, {
    state_name: '狩猎',
    describe: '对首领的伤害提高10%。',
    effect_id: ['origin', 'fx_buff_attack'],
    gain_type: gain,
    attribute_id: RoleAttrMap.boos_hurt_add_rate,
    num: 1000,
  }),
  timed(StateId.exposed, 6, {
    state_name: '破绽',
    describe: '受到的伤害提高10%。',
    effect_id: ['origin', 'fx_debuff'],
    gain_type: sub,
    // It counts as a reduction of the damage.
    attribute_id: RoleAttrMap.all_get_hurt_add_rate,
    num: -1000,
  }),
  timed(StateId.brittle, 4, {
    state_name: '碎壳',
    describe: '每次受击至少失去一定生命。',
    effect_id: ['origin', 'fx_debuff'],
    gain_type: sub,
    attribute_id: RoleAttrMap.accept_hurt_min,
    num: '#A@attack#*0.2',
  }),
] satisfies StateRow[];
