import type { SkillEffect } from '#src/battle/rules/SkillEffect';
import type { SkillAct } from '#src/battle/rules/SkillItem';

const CASTER = 1;
const TARGETS = 2;
/** Ways of bullets, in the scene's units per second at 60 frames. */
const UNIT_SPEED = 2;

/** Points of a figure: "origin" on the ground, "mid" its middle, "head", "gun" its weapon. */
type Point = 'origin' | 'mid' | 'head' | 'gun';

/** An effect on all whom the skill strikes. Times are in milliseconds. */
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

/** One act of a caster, with all that has to be loaded for it. */
export function act(animName: 'attack' | 'skill' | 'skill1', ...effectTimeLine: SkillEffect[]): SkillAct {
  const names = effectTimeLine.flatMap((effect) => [
    effect.url,
    effect.type === 'bullet_ef' ? effect.hitUrl : undefined,
  ]);
  const preloadRess = [...new Set(names.filter(Boolean))].join();
  return { animName, endToIdle: 1, effectTimeLine, ...(preloadRess && { preloadRess }) };
}
