import type { SkillEffect } from '#src/battle/rules/SkillEffect';
import type { SkillAct } from '#src/battle/rules/SkillItem';

const CASTER = 1;
const TARGETS = 2;
/** Bullet speed, in scene units per second at 60 frames per second. */
const UNIT_SPEED = 2;

/** Anchor points of a model: "origin" on the ground, "mid" at its middle, "head", and "gun" at its weapon. */
type Point = 'origin' | 'mid' | 'head' | 'gun';

/** An effect on every target of the skill. Times are in milliseconds. */
export const onTargets = (url: string, delay: number, bindNodeName: Point = 'mid', dur = 900): SkillEffect => ({
  type: 'muti_ins_ef',
  url,
  delay,
  bindNodeName,
  dur,
  originType: TARGETS,
  isMutil: true,
});

export const onCaster = (url: string, delay: number, bindNodeName: Point = 'origin', dur = 1200): SkillEffect => ({
  type: 'muti_ins_ef',
  url,
  delay,
  bindNodeName,
  dur,
  originType: CASTER,
});

export const shot = (url: string, hitUrl: string, delay: number, speed = 16): SkillEffect => ({
  type: 'bullet_ef',
  url,
  delay,
  hitUrl,
  bindNodeName: 'gun',
  tBindNodeName: 'mid',
  speed: speed / UNIT_SPEED,
  hitDur: 600,
});

/** A caster's animation and effects, with the resources to load for them. */
export function act(animName: 'attack' | 'skill' | 'skill1', ...effectTimeLine: SkillEffect[]): SkillAct {
  const names = effectTimeLine.flatMap((effect) => [
    effect.url,
    effect.type === 'bullet_ef' ? effect.hitUrl : undefined,
  ]);
  const preloadRess = [...new Set(names.filter(Boolean))].join();
  return { animName, endToIdle: 1, effectTimeLine, ...(preloadRess && { preloadRess }) };
}
