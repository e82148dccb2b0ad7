/*
 * Checks how damage is scaled, split between shield, HP and summons, and finally applied to a
 * fighter. The calculations in HurtCalcUtil return numbers, and FighterUtil.setHurt writes them to
 * the fighters. Damage is negative and healing positive throughout. Each test gets a new fight,
 * and the shared port is restored after each one because a test replaces one of its functions.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { port, ROLE_STATE, RoleStateComp } from '#src/ecs/core';
import { changeAttValue } from './attributes';
import { getCallerConfig } from './callers';
import type { FighterData } from './FighterConfig';
import { FighterUtil } from './FighterUtil';
import { HurtCalcUtil } from './HurtCalcUtil';
import { RoleAttrMap } from './RoleAttrMap';
import { getSkillItem } from './skillData';
import { HurtType } from './skillEnums';
import { fighterOf, hpOf, TestFight } from './testFighters';

let fight: TestFight;
beforeEach(() => {
  fight = new TestFight();
});
const { updateState } = port;
afterEach(() => {
  port.updateState = updateState;
});

const strong = { lvl: 60, lvlCoe: 10_000, power: 0, powerCoe: 0 };

// Ten levels at a coefficient of 10,000 change 1000 damage by a tenth, up for the attacker and
// down for the target. A coefficient a hundred times larger would take away more than everything,
// but 10 of the 1000 damage remain. Two equally strong fighters cancel each other out.
test.each([
  { name: 'hits harder', attacker: strong, target: undefined, hurt: -1100 },
  { name: 'takes less', attacker: undefined, target: strong, hurt: -900 },
  { name: 'never takes nothing', attacker: undefined, target: { ...strong, lvlCoe: 1_000_000 }, hurt: -10 },
  { name: 'has no advantage over its like', attacker: strong, target: strong, hurt: -1000 },
])('a monster ten levels above $name', ({ attacker, target, hurt }) => {
  const [a, d] = [attacker, target].map((suppressData) => fighterOf(fight.add({ lvl: 50 }, { suppressData })));
  // The factors are not exact in binary, so the result may round down by one.
  expect(Math.abs(HurtCalcUtil.caculSuppressHurt(a!, d!, -1000) - hurt)).toBeLessThanOrEqual(1);
});

test('the rates of damage types multiply, and a reduction is at most half per type', () => {
  const attacker = { flame_hurt_add_rate: 5000, negative_hurt_add_rate: 1000, boos_hurt_add_rate: 2000 };
  const factor = (kinds: HurtType[] | undefined, target: FighterData) =>
    HurtCalcUtil.hurtAddSubRateCal(kinds, attacker, target);
  const { Fire, Single, Flash, Cure } = HurtType;
  // Rates are parts of 10,000, so 5000, 1000 and 2000 give the three factors. The last one depends
  // on the target's fighter_type, and is absent from the next case, where that is 0.
  expect(factor([Fire, Single], { fighter_type: 3 })).toBeCloseTo(1.5 * 1.1 * 1.2);
  // The reduction of 9000 counts only as a half, and all_hurt_drop_rate takes another tenth: 0.5 *
  // 0.9 = 0.45.
  expect(factor([Single], { fighter_type: 0, single_mininjury_rate: 9000, all_hurt_drop_rate: 1000 })).toBeCloseTo(
    0.45,
  );
  // The limit of one half does not hold for healing: its factor can fall to 0, but not below, or
  // healing would do damage.
  expect(factor([Flash, Cure], { rec_cure_rate: -20_000 })).toBe(0);
  // Without any damage types the factor is exactly 1, and even the general reduction is left out.
  expect(factor(undefined, { all_hurt_drop_rate: 5000 })).toBe(1);
});

// The shield's share is taken from the whole hit, before looking at how much shield is left. In
// the first case that is 150 of 300, but the shield holds only 100, so the other 50 are added to
// the 150 for the HP. Healing leaves the shield alone.
test.each([
  { shield: 100, shield_rate: 5000, hurt: -300, hp: -200, shieldPart: -150 },
  { shield: 50, shield_rate: 10_000, hurt: -80, hp: -30, shieldPart: -80 },
  { shield: 0, shield_rate: 10_000, hurt: -80, hp: -80, shieldPart: 0 },
  { shield: 50, shield_rate: 10_000, hurt: 80, hp: 80, shieldPart: 0 },
])('a shield of $shield absorbs its share of $hurt', ({ shield, shield_rate, hurt, hp, shieldPart }) => {
  const split = HurtCalcUtil.getHurtAndHurtShield(hurt, { shield, shield_rate });
  expect(split).toEqual({ hurt: hp, hurtShieldValue: shieldPart });
  const entity = fight.add({ shield, now_hp: 500 });
  FighterUtil.setHurt(split.hurt, split.hurtShieldValue, entity, fight.fighters);
  // The shield's share can exceed the shield, as with 100 - 150, so the stored value stops at 0.
  expect(fighterOf(entity).baseData).toMatchObject({ shield: Math.max(0, shield + shieldPart), now_hp: 500 + hp });
});

test('a deadly hit kills a fighter, revives an undying one and leaves an immortal one 1 HP', () => {
  const [mortal, undying, immortal] = [fight.add(), fight.add({ now_hp: 5 }), fight.add()];
  undying.unDead = true;
  RoleStateComp.setEntityStateType(immortal, ROLE_STATE.IMMUNE_DEAD);
  const results = [mortal, undying, immortal].map((entity) => FighterUtil.setHurt(-9999, 0, entity, fight.fighters));
  // The result tells whether the fighter is dead after the hit, so a revived fighter returns false
  // like one that survived.
  expect(results).toEqual([true, false, false]);
  expect([mortal, undying, immortal].map(hpOf)).toEqual([0, 1000, 1]);
  expect([mortal, undying, immortal].map((entity) => fighterOf(entity).isDead)).toEqual([true, false, false]);
  // The dead stay dead.
  expect(FighterUtil.setHurt(500, 0, mortal, fight.fighters)).toBe(true);
  expect(hpOf(mortal)).toBe(0);
});

test('a local hit changes neither the HP nor the statistics of a locked fighter', () => {
  port.updateState = vi.fn();
  const entity = fight.add();
  entity.lock = true;
  // The result is undefined and not false, which keeps a hit that was not applied apart from one
  // that was survived.
  expect(FighterUtil.setHurt(-100, 0, entity, fight.fighters, 7)).toBeUndefined();
  expect(hpOf(entity)).toBe(1000);
  expect(port.updateState).not.toHaveBeenCalled();
});

test('summons take a share of their master’s damage', () => {
  const master = fight.add({ pet_share_rate: 5000 }, { classType: '2' });
  const [healthy, weak, dead] = [fight.add(), fight.add({ now_hp: 10 }), fight.add()];
  for (const summon of [healthy, weak, dead]) fighterOf(summon).summonInfo(master.id, 5000);
  // This summon keeps its 1000 HP, so only the flag shows that it is dead. It must take no damage
  // and must not count when the share is divided.
  fighterOf(dead).isDead = true;
  FighterUtil.setHurt(-101, 0, master, fight.fighters);
  // Half of the 101 damage is divided between the two living summons, which makes 26 each after
  // rounding up. The weak one can absorb only its 10 HP, so the master bears the rest: 101 - 26 -
  // 10 = 65.
  expect([master, healthy, weak, dead].map(hpOf)).toEqual([1000 - 65, 974, 0, 1000]);
});

test('a summon gains from a raised rate, and has its old strength again when that ends', () => {
  const cfg_attribute = (['base_attack', 'grow_attack', 'attack'] as const).map((att_name) => ({
    id: RoleAttrMap[att_name],
    att_name,
    inherit: 1,
  }));
  // The attribute rows leave out attack_add_rate, so the summon does not inherit the master's rate
  // itself.
  fight = new TestFight({ cfg_attribute, cfg_hero: [{ id: 9 }], cfg_skillV2: [{ id: 1, pet_id: 9, pet_att: 5000 }] });
  const master = fight.add({ lvl: 50, base_attack: 1000, grow_attack: 10, attack_add_rate: 10_000, attack: 3000 });
  const summon = getCallerConfig(master, getSkillItem(1)!)!.attObj!;
  // The changes act on the same summon one after the other, so the last one takes back the second.
  const attacks = [0, 1000, -1000].map((change) => {
    changeAttValue(summon, 'attack_add_rate', change);
    return summon.attack;
  });
  // The summon starts with half of the master's 3000, and a rate of 1000 adds a tenth of that.
  // Calculating anew from half the base and growth alone would give 500 + 5 * 50 = 750, and lose
  // what the master's own rate had added.
  expect(attacks).toEqual([1500, 1650, 1500]);
});

test('taking a hit restores power', () => {
  const entity = fight.add({ power: 100, now_power: 0, hit_power_restore: 8 });
  FighterUtil.setHurt(-10, 0, entity, fight.fighters);
  // Healing must not restore power, or the result would be 16.
  FighterUtil.setHurt(5, 0, entity, fight.fighters);
  expect(fighterOf(entity).baseData.now_power).toBe(8);
});
