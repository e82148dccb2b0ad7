/*
 * Chooses the passive skills that an event triggers and carries them out. onTriggerPassive only
 * selects; cool-downs start when releasePassiveSkill acts on the result. Each passive then strikes
 * its targets, which can trigger further passives and lead back here before the next one in the
 * list has its turn. A depth counter shared by all fighters ends such chains.
 */
import { type Entity, type FighterComp, port } from '#src/ecs/core';
import { MoveAI } from '../MoveAI';
import type { SkillItem } from '../SkillItem';
import type { SkillState } from '../SkillState';
import { PassiveTriggerType } from '../skillEnums';
import { floatSkillName } from './acts';
import { strike } from './hits';
import { isDrawn } from './rolls';
import { searchSkillTargetV2 } from './targets';

const SECOND = 1000;
/** Passive skills without a cooldown could trigger each other forever. */
const MAX_NESTING = 16;

type Test = (value: number, threshold: number) => boolean;

const isSame: Test = (value, threshold) => value === threshold;
const isMore: Test = (value, threshold) => value > threshold;

/** How each trigger compares the event's value with the passive skill's threshold. */
const tests: Partial<Record<PassiveTriggerType, Test>> = {
  // Low and high HP share no value: at a threshold of 3000, a share of 2999 is low and 3000 is
  // high.
  [PassiveTriggerType.HpLow]: (share, threshold) => share < threshold,
  [PassiveTriggerType.HpHight]: (share, threshold) => share >= threshold,
  [PassiveTriggerType.AddBuff]: isSame,
  [PassiveTriggerType.BeAddBuff]: isSame,
  [PassiveTriggerType.EnterFightXSecond]: (time, threshold) => time >= SECOND * threshold,
  [PassiveTriggerType.HpChangeValueOverX]: isMore,
  [PassiveTriggerType.HurtValueOverXPer]: isMore,
};

/** Returns the passive skills that an event triggers, in release order. Each candidate draws a random number. */
export function onTriggerPassive(
  { skillStateItems_passive, isPet }: SkillState,
  trigger: PassiveTriggerType,
  params: readonly unknown[] = [],
): SkillItem[] {
  const triggered = skillStateItems_passive.filter((item) => {
    const { id, trigger_type, trigger_pro, trigger_param, pet_skill, now_cd } = item;
    if (!trigger_type || (pet_skill && !isPet) || now_cd > 0) return false;
    // The position found here also selects the threshold, so trigger_param must list its entries
    // in the order of trigger_type.
    const index = trigger_type.findIndex(([, kind]) => kind === trigger);
    if (index < 0) return false;
    if (!Number.isFinite(trigger_pro)) {
      port.log.w(`被动:${id},触发概率没有配置`);
      return false;
    }
    // The draw stands first so that the number of draws does not depend on the threshold, which
    // keeps a seeded sequence in step.
    return isDrawn(trigger_pro) && isReached(trigger, params, trigger_param?.[index]);
  });
  // The filter made a new array, so sorting leaves the fighter's own list in its order. Skills
  // equal in both respects keep that order.
  return triggered.sort((a, b) => (b.priority ?? 0) - (a.priority ?? 0) || a.cd - b.cd);
}

function isReached(trigger: PassiveTriggerType, params: readonly unknown[], threshold: unknown): boolean {
  if (typeof threshold !== 'number') return true;
  if (trigger === PassiveTriggerType.HitAndHasBuff) return params.includes(threshold);
  const [value] = params;
  // An event without a number, or a trigger without a test, passes the threshold.
  return typeof value !== 'number' || (tests[trigger]?.(value, threshold) ?? true);
}

let nesting = 0;

/**
 * Releases passive skills on their own targets or on the event's. Passives that they trigger are released in between.
 */
export function releasePassiveSkill(
  _skillState: SkillState,
  passives: readonly SkillItem[],
  fighter: FighterComp,
  owner: Entity,
  targets: readonly Entity[] | undefined,
  fighters: readonly Entity[],
): void {
  // Passives dropped here do not start their cool-down.
  if (nesting >= MAX_NESTING) {
    port.log.w(`被动嵌套过深:${passives.map(({ id }) => id)},单位的职业:${fighter.classType}`);
    return;
  }
  nesting++;
  // The counter is module-wide, so an error that skipped the decrement would lower the limit for
  // every later release.
  try {
    for (const passive of passives) act(passive, owner, targets, fighters);
  } finally {
    nesting--;
  }
}

function act(passive: SkillItem, owner: Entity, handed: readonly Entity[] = [], fighters: readonly Entity[]): void {
  // The cool-down starts before the strike, so that a passive cannot be chosen again by the events
  // it causes itself. It also starts when no target is found.
  passive.now_cd = passive.cd;
  const targets = passive.target_type ? searchSkillTargetV2(owner, passive, fighters) : handed;
  const [first] = targets;
  if (!first) {
    port.log.w(`被动没目标:Id->${passive.id},name->${passive.name}`);
    return;
  }
  // Movement comes before the strikes, and only the first target serves as its goal.
  if (passive.flash_to) MoveAI.flashTo(owner, first, fighters, passive, MoveAI.posRangeCircle);
  if (passive.flash_out) MoveAI.flashOut(owner, fighters, passive, MoveAI.posRangeCircle);
  floatSkillName(owner, passive);
  for (const target of targets) strike({ caster: owner, skill: passive, target, fighters, isReleased: false });
}
