import { timer } from '#engine';
import { AnimComp, EAFCompType, type ECSWorld, type Entity, MODEL_SHOW_STATE, NODE, port } from '#src/ecs/core';
import { fightPort } from '../fightPort';
import type { SkillItem } from '../SkillItem';
import { checkCanPlaySpecialEf, type SpecialEfConfig, useSpecialEfPlayTime } from '../SpecialEfConfig';
import { SkillType } from '../skillEnums';

/** Milliseconds by which each point of attack speed shortens a skill. */
export const MS_PER_ATT_SPEED = 5;

type Budget = SpecialEfConfig | null | undefined;

/** Plays the next act of a skill. Returns the handles of its effects. */
export function releaseSkillEf(
  caster: Entity,
  attSpeed: number,
  targets: readonly Entity[],
  skill: SkillItem,
  _world: ECSWorld,
  budget?: Budget,
): number[] | undefined {
  const act = skill.skillEf?.[skill.actIndex];
  skill.actIndex = skill.actLen ? (skill.actIndex + 1) % skill.actLen : 0;
  floatSkillName(caster, skill);
  const rate = act?.animName ? rateOf(caster, skill, act.animName, attSpeed) : undefined;
  const anim = caster[EAFCompType.Animation];
  if (!act?.animName || !rate || !anim) return undefined;

  anim.animSpeed = rate;
  playBattleStunt(budget, skill, caster, rate);
  AnimComp.setAnimType(anim, act.animName, true, !!act.endToIdle, true);
  const roleInfo = caster[EAFCompType.RoleInfoComp];
  if (roleInfo) port.playSkillSound(roleInfo, act.animName);
  const campType = caster[EAFCompType.Fighter]?.campType;
  if (skill.shock && budget?.canShow && roleInfo?.clasId && campType) {
    fightPort.startBigSkill(roleInfo.clasId, skill.skill_sp, campType);
  }
  const bulletToAll = skill.skill_type === SkillType.Normal;
  return fightPort.playSkillTimeLine(act.effectTimeLine ?? [], { caster, targets, speed: rate, bulletToAll });
}

export function floatSkillName(caster: Entity, skill: SkillItem): void {
  const view = caster[EAFCompType.RoleHUDComp]?.uiCtrl;
  if (!view || !skill.skill_name || skill.now_sp_cd > 0) return;
  view.floatSkillName?.(skill.skill_name, skill.sp_cd, undefined, caster[EAFCompType.Fighter]?.campType);
  skill.now_sp_cd = skill.sp_cd ?? 0;
}

/** Returns the playback rate of an act on the caster's model, or undefined if the model is not shown. */
function rateOf(caster: Entity, skill: SkillItem, animName: string, attSpeed: number): number | undefined {
  const node = caster[NODE];
  const model = caster[EAFCompType.ModelShowComp];
  if (!node?.hasAnim?.(animName)) {
    // On a slow device a summon can strike within the frame that called it, before its model is there.
    if (!model?.enabled || (!node && model.state !== MODEL_SHOW_STATE.SHOWED)) return undefined;
    port.log.e(`模型:${model.modelRes}没有指定技能:${skill.id}的动画:${animName}`);
    if (!node) port.log.e('模型节点不存在');
    return undefined;
  }
  const duration = node.getAnimDuration?.(animName) ?? 0;
  const wanted = Math.max(1, duration - MS_PER_ATT_SPEED * attSpeed);
  return Math.ceil((1000 * duration) / wanted) / 1000;
}

/** Plays a skill's full-screen stunts. Together they cost one use of the budget. */
export function playBattleStunt(budget: Budget, skill: SkillItem, caster: Entity, rate: number): void {
  if (!checkCanPlaySpecialEf(budget)) return;
  const { bsef_param = [], foggy = [], shock = [], time_slow = [] } = skill;
  const [blackTime = 0] = bsef_param;
  if (blackTime) fightPort.blackScreen(blackTime, caster);
  if (foggy.length > 0) {
    const [delay = 0, duration = 0, level = 0, radius = 0] = foggy;
    timer.once(delay / rate, null, () => {
      if (caster[NODE]) fightPort.motionBlur(caster, duration, level, radius);
    });
  }
  if (shock.length > 0) {
    const [delay = 0, duration = 0, amplitude = 0, interval = 0] = shock;
    timer.once(delay / rate, null, () => fightPort.screenVibrate(duration, amplitude, interval));
  }
  if (time_slow.length > 0) {
    const [delay = 0, tweenTime = 0, scale = 1, hold = 0] = time_slow;
    timer.once(delay, null, () => fightPort.timeScale(tweenTime, scale, hold));
  }
  if (blackTime || foggy.length || shock.length || time_slow.length) useSpecialEfPlayTime(budget);
}
