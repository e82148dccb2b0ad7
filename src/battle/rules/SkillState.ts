import type { SkillItem } from './SkillItem';
import { SkillType } from './skillEnums';

/** A pending hit of a released skill. */
export interface DelayedHit {
  skillId: number;
  /** Entity ids of the targets that were alive at the release. */
  tarIds: number[];
  /** Milliseconds until it is due. */
  nowDelay: number;
  /** Handles of the effects of the skill's act. */
  skillTLineEfIds: number[];
  /** Part of the skill's damage, 1 for all of it. */
  hurtScale: number;
}

/** A fighter's skills and the one it will use next. */
export interface SkillState {
  skillStateItems: SkillItem[];
  skillStateItems_passive: SkillItem[];
  initSkillItemMap: Map<number, SkillItem>;
  passiveSkillItemMap: Map<number, SkillItem>;
  /** Id of the normal attack, 0 for none. */
  normalSkillId: number;
  /** The skill chosen for the next release, 0 for none. */
  nowSkillId: number;
  targetEId: number;
  targetIds: number[];
  lockTarId: number;
  /** Milliseconds until any skill may be chosen. */
  now_gcd: number;
  delayHitSkillInfos: DelayedHit[];
  /** True if the fighter is a summon. */
  isPet?: boolean;
  excludeSkillIds?: number[];
  lasetSkillType?: number;
}

export function createSkillState(active: SkillItem[] = [], passive: SkillItem[] = []): SkillState {
  return {
    skillStateItems: active,
    skillStateItems_passive: passive,
    initSkillItemMap: new Map(active.map((item) => [item.id, item])),
    passiveSkillItemMap: new Map(passive.map((item) => [item.id, item])),
    normalSkillId: active.filter((item) => item.skill_type === SkillType.Normal).at(-1)?.id ?? 0,
    nowSkillId: 0,
    targetEId: 0,
    targetIds: [],
    lockTarId: 0,
    now_gcd: 0,
    delayHitSkillInfos: [],
  };
}

/** Looks up an active or passive skill of the fighter. */
export function getSkillById(skills: SkillState, id: number): SkillItem | undefined {
  return skills.initSkillItemMap.get(id) ?? skills.passiveSkillItemMap.get(id);
}
