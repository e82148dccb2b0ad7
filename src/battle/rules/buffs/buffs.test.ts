/*
 * Runs the buff rules on a small fight with one caster and one carrier, through the calls of
 * BuffProcceser. The fight is built anew before each test from a table of buff rows, and time only
 * moves when a test calls pass. The expected numbers rest on a carrier that starts with 100 attack
 * and 1000 HP. Random draws are replaced by a fixed number, so critical hits are predictable.
 */
import { beforeEach, expect, type MockInstance, test, vi } from 'vitest';
import { EAFCompType, type Entity, ROLE_STATE } from '#src/ecs/core';
import { BuffGainType, BuffOverlayType } from '../Buff';
import { BuffProcceser } from '../BuffProcceser';
import { MathUtil } from '../MathUtil';
import { RoleAttrMap } from '../RoleAttrMap';
import { HurtType } from '../skillEnums';
import { fighterOf, hpOf, shownOn, TestFight } from '../testFighters';

const { gain, sub, hurt, ctrl, cure } = BuffGainType;
/**
 * A timed buff of 5 seconds, unless the row overrides that.
 */
const timed = (id: number, more = {}) => ({ id, state_name: `状态${id}`, function_type: 2, duration: 5, ...more });
/**
 * back_able makes the end of the buff take the attribute change back; without it the attack would
 * stay raised.
 */
const attack = { gain_type: gain, attribute_id: RoleAttrMap.attack, num: 10, back_able: 1 };
const stun = { gain_type: ctrl, attribute_id: RoleAttrMap.giddy_state, num: 1, back_able: 1 };

let fight: TestFight;
let caster: Entity;
let carrier: Entity;
let draws: MockInstance<typeof MathUtil.seededRandomInt>;

beforeEach(() => {
  fight = new TestFight({
    cfg_skillV2: [
      { id: 50, skill_type: 1, target_num: 3, cd: 9 },
      { id: 51, skill_type: 2 },
    ],
    cfg_stateV2: [
      timed(1, attack),
      timed(2, { ...attack, overlay_type: BuffOverlayType.overlayLayer, layers: 2 }),
      timed(3, { ...attack, overlay_type: BuffOverlayType.overlayLayer }),
      timed(4, { ...attack, overlay_type: BuffOverlayType.overlayLayerTime, duration: 2 }),
      timed(5, { immunity_able: ctrl, duration: -1, remove_gain_type: [sub] }),
      timed(6, stun),
      timed(7, { ...stun, duration: 0 }),
      timed(8, { gain_type: hurt, attribute_id: RoleAttrMap.now_hp, num: '-#A@attack#*0.1', duration: 3, interval: 1 }),
      timed(9, { gain_type: sub, attribute_id: RoleAttrMap.attack, num: -30, death_able: 1, back_able: 1 }),
      { id: 10, state_name: '急救', function_type: 1, duration: 0, gain_type: cure, attribute_id: 11004, num: 200 },
      ...[7, 5, 3].map((priority) => timed(20 + priority, { sort_id: 1, priority })),
      timed(30, { sort_id: 1, priority: 5 }),
      timed(31, { skill_id: [50, 51], skill_field: 'target_num', skill_value: 5, back_able: 1 }),
      timed(32, { add_skill_id: [[51, 2]] }),
      timed(34, { gain_type: gain, attribute_id: RoleAttrMap.shield, num: 100, back_able: 1 }),
      timed(33, { gain_type: hurt, attribute_id: RoleAttrMap.now_hp, num: -100, crit_able: 1 }),
    ],
  });
  caster = fight.add({ lvl: 1, violent: 6000, violent_add_rate: 5000 });
  carrier = fight.add({ lvl: 1 }, { camp: 2, skills: [50] });
  // The fixed draw of 5000 lies below the caster's 6000 violent, so a buff that can be critical
  // is. The reset also clears calls counted in earlier tests.
  draws = vi.spyOn(MathUtil, 'seededRandomInt').mockReset().mockReturnValue(5000);
});

const add = (id: number, more = {}) =>
  BuffProcceser.addBuff(caster, carrier, { id, skillId: 1, skillLv: 1, ...more }, fight.fighters);
/**
 * Each call advances the buffs by the default step of 100 ms, so 10 calls make a second.
 */
const pass = (count: number) => {
  for (let i = 0; i < count; i++) BuffProcceser.dealBuffTime(carrier, fight.fighters);
};
const buffsOf = () => fighterOf(carrier).buffState.buffMap;
const ids = () => [...buffsOf().keys()];
const attackOf = () => fighterOf(carrier).baseData.attack;

test('a buff raises an attribute for its duration', () => {
  expect(add(1, { addValue: 5 })).toBe(true);
  expect(attackOf()).toBe(115);
  expect(hpOf(carrier)).toBe(1000);
  // The remaining time is checked before the step is subtracted. 50 steps bring 5000 ms down to 0,
  // and the 51st removes the buff.
  pass(50);
  expect(ids()).toEqual([1]);
  pass(1);
  expect([ids(), attackOf()]).toEqual([[], 100]);
});

test.each([
  { name: 'it is refused without an overlay type', id: 1, accepted: false, attack: 110, time: 4000 },
  { name: 'its layers grow to their limit and its time restarts', id: 2, accepted: true, attack: 120, time: 5000 },
  { name: 'it gains no layer without a limit', id: 3, accepted: true, attack: 110, time: 5000 },
  { name: 'its times add up', id: 4, accepted: true, attack: 110, time: 1000 + 2000 + 2000 },
])('when a buff is added again, $name', ({ id, accepted, attack, time }) => {
  add(id);
  // One second passes first, so that a restarted time (5000) differs from an untouched one (4000).
  pass(10);
  expect(add(id)).toBe(accepted);
  add(id);
  expect([attackOf(), buffsOf().get(id)!.nowTime]).toEqual([attack, time]);
});

// Buff 5 removes buff 9 through remove_gain_type, which gives back the 30 attack. Its duration of
// -1 means that it never runs out.
test('immunity to control refuses stuns, and removes attribute reductions', () => {
  add(9);
  expect(attackOf()).toBe(70);
  add(5);
  expect([ids(), attackOf()]).toEqual([[5], 100]);
  expect(add(6)).toBe(false);
  pass(999);
  expect(ids()).toEqual([5]);
});

// The priorities are 7, 5, 3 and then 5 again. Buff 30 passes over 27, because 7 is higher, and
// replaces 25. The search stops there, so 23 stays despite its lower priority.
test('a new buff replaces the first one of its group whose priority is not higher', () => {
  for (const id of [27, 25, 23, 30]) add(id);
  expect(ids()).toEqual([27, 23, 30]);
});

test('a stun holds until it ends, and a duration of 0 ends at once', () => {
  add(6);
  const state = carrier[EAFCompType.RoleState]!;
  pass(50);
  expect([state.unableFight, state.stateTypes.includes(ROLE_STATE.CONK)]).toEqual([true, true]);
  pass(1);
  expect([ids(), state.unableFight]).toEqual([[], false]);
  add(6);
  add(7);
  pass(1);
  // The last change wins: the first stun is still there but has no effect.
  expect([ids(), state.unableFight]).toEqual([[6], false]);
});

// The 1000 ms interval reaches 0 after 10 steps, so the hits of 10 HP (a tenth of 100 attack) fall
// on steps 11, 21 and 31. The 3 seconds also run out on step 31, where the hit comes before the
// removal.
test('a burning fighter loses HP each second, once more at the end', () => {
  add(8);
  const hps = [10, 1, 10, 10].map((count) => {
    pass(count);
    return hpOf(carrier);
  });
  expect([hps, ids()]).toEqual([[1000, 990, 980, 970], []]);
  expect(shownOn(carrier)).toHaveLength(3);
  expect(draws).not.toHaveBeenCalled();
});

// The buff is already gone when it is added again, so the second one is not refused as a
// duplicate: 500 + 200 + 200 = 900.
test('a healing buff acts once and ends', () => {
  fighterOf(carrier).baseData.now_hp = 500;
  expect([add(10), add(10)]).toEqual([true, true]);
  expect([hpOf(carrier), ids()]).toEqual([900, []]);
});

test('only buffs that can be critical draw a random number', () => {
  add(33);
  // The critical hit adds half of the damage: 1000 - 150 = 850.
  expect(hpOf(carrier)).toBe(850);
  expect(shownOn(carrier)).toMatchObject([{ hurt: -150, hurtEffectType: 'B' }]);
  expect(draws).toHaveBeenCalledTimes(1);
});

test('a buff can change and add skills, and removing it undoes that', () => {
  const { skillState } = fighterOf(carrier);
  // Buff 32 has to come first, because it grants skill 51, which buff 31 then looks for.
  add(32);
  add(31);
  const item = skillState.initSkillItemMap.get(50)!;
  expect([item.target_num, skillState.passiveSkillItemMap.get(51)?.lvl]).toEqual([5, 2]);
  BuffProcceser.removeBuff(31, carrier);
  BuffProcceser.removeBuff(32, carrier);
  expect([item.target_num, skillState.skillStateItems_passive]).toEqual([3, []]);
});

// Taking back the full 100 from the remaining 30 would give -70.
test('removing a partly used shield never makes the shield negative', () => {
  const { baseData } = fighterOf(carrier);
  add(34);
  baseData.shield = 30;
  BuffProcceser.removeBuff(34, carrier);
  expect(baseData.shield).toBe(0);
});

// Only buff 9 has death_able set.
test('death removes the buffs that end with it', () => {
  add(9);
  add(1);
  BuffProcceser.onEntityDead(carrier);
  expect(ids()).toEqual([1]);
});

// Fire gives 1.5 and beats poison's 0.1, while the 2 layers come from poison. Frost and control
// get just the general 1.1, and Near is not negative at all.
test.each([
  { row: { atk_type: [HurtType.Fire, HurtType.Poison] }, durAddRate: 1.5 * 1.1, extraLayerCount: 2 },
  { row: { atk_type: [HurtType.Frost] }, durAddRate: 1.1, extraLayerCount: 0 },
  { row: { gain_type: ctrl }, durAddRate: 1.1, extraLayerCount: 0 },
  { row: { atk_type: [HurtType.Near] }, durAddRate: 1, extraLayerCount: 0 },
])('negative buffs last longer: $row', ({ row, durAddRate, extraLayerCount }) => {
  const data = { light_time_add_rate: 5000, poison_time_add_rate: -9000, poison_layer_add: 2 };
  const rates = BuffProcceser.getBuffDurationAddRateAndExtraOverlayer(row as never, {
    ...data,
    negative_time_add_rate: 1000,
  });
  expect(rates.durAddRate).toBeCloseTo(durAddRate);
  expect(rates.extraLayerCount).toBe(extraLayerCount);
});
