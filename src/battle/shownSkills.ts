/*
 * Passes the visible side of skills and buffs on to the effect player and the managers. Entities
 * are turned into their nodes first; without a caster's node there is nothing to play on, so the
 * call is dropped.
 */
import { SkillEffectPlayer } from '#src/d3/effects/SkillEffectPlayer';
import { nodeOf } from '#src/ecs/LECSNode';
import type { SkillPort } from './rules/skillPort';

/** The client's `SkillPort`, which makes skills and buffs visible. */
export const shownSkills: SkillPort = {
  playSkillTimeLine(effects, { caster, targets, speed, bulletToAll }) {
    const node = nodeOf(caster);
    // The caller gets an empty list rather than undefined, so it can treat the result as handles
    // in either case.
    if (!node || !SkillEffectPlayer.d3Scene) return [];
    return SkillEffectPlayer.playSkillTimeLine(effects, node, targets.map(nodeOf), null, speed, bulletToAll);
  },
  stopSkillTimeLine: (handles) => SkillEffectPlayer.stopSkillTimeLine(handles),
  playBindEffect(entity, url, nodeName, duration) {
    const node = nodeOf(entity);
    if (node) SkillEffectPlayer.playBindEffect(url, nodeName, duration, node);
  },
  startBigSkill: (clasId, picture, camp) => m.common_popUp_m.startTweenBigSkillTime(null, clasId, picture, camp),
  blackScreen: (duration, caster) => m.battle_m.stunt_blackScreen(duration, caster),
  // The caster comes first here, while `BattleStunt.motionBlur` takes the duration first.
  motionBlur: (caster, duration, level, radius) => m.battle_m.stunt_motionBlur(caster, duration, level, radius),
  screenVibrate: (duration, amplitude, interval) => m.battle_m.stunt_screenVibrate(duration, amplitude, interval),
  timeScale: (tweenTime, scale, hold) => m.battle_m.stunt_timeScale(tweenTime, scale, hold),
  isBuffLogOn: () => m.battle_m.buffLogEnable,
};
