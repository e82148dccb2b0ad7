/*
 * Takes back what a buff did to its carrier's attributes, states and skills. It relies on what the
 * application stored on the buff: nowAddAttValue for the attribute and skillOldAttMap for the
 * skills. overrideOf and isState are shared with the application, so both directions agree on what
 * a buff touches.
 */
import { EAFCompType, type Entity, FighterComp, type ROLE_STATE, RoleStateComp } from '#src/ecs/core';
import { changeAttValue } from '../attributes';
import type { Buff } from '../Buff';
import { type AttributeName, RoleAttrMap } from '../RoleAttrMap';
import { getSkillById } from '../SkillState';
import { logBuff } from './log';

/** Attribute ids from this one up are role states. */
const FIRST_STATE = RoleAttrMap.fight_state;

/**
 * The type guard lets callers pass the id on as a ROLE_STATE without a cast.
 */
export const isState = (attributeId: number): attributeId is number & ROLE_STATE => attributeId >= FIRST_STATE;

/** Returns the skill field that a buff overrides while it lasts. */
export function overrideOf({ skill_id, skill_field, skill_value }: Buff) {
  // A skill_value of 0 is a valid override, which a plain truth test would miss.
  const isSet = skill_id?.length && skill_field && Number.isFinite(skill_value);
  return isSet ? { skillIds: skill_id, field: skill_field, value: Number(skill_value) } : undefined;
}

/** Undoes the last application of a buff. */
export function rollBackAtt(buff: Buff, carrier: Entity): void {
  const fighter = carrier[EAFCompType.Fighter];
  if (!fighter) return;
  logBuff(`【Buff处理】回滚Buff属性:${buff.id},name:${buff.state_name}`);
  // Comes before the early return below, because a buff may override skills without changing an
  // attribute.
  restoreSkills(buff, fighter);

  const { attribute_id, nowAddAttValue } = buff;
  const name = attribute_id === undefined ? undefined : RoleAttrMap[attribute_id];
  if (attribute_id === undefined || !name || !nowAddAttValue) return;
  const { baseData } = fighter;
  // Uses the stored amount instead of calculating it again, since the caster's attributes may have
  // changed in the meantime.
  changeAttValue(baseData, name as AttributeName, -nowAddAttValue);
  // Hits may have used up part of the shield.
  if (name === 'shield') baseData.shield = Math.max(0, baseData.shield ?? 0);
  if (isState(attribute_id)) RoleStateComp.removeEntityState(carrier, attribute_id);
  else FighterComp.updateUIHpByAttKey(carrier, baseData, name as AttributeName);
  logBuff(`【Buff处理】回滚属性:${name}`, -nowAddAttValue);
}

function restoreSkills(buff: Buff, { skillState }: FighterComp): void {
  const override = overrideOf(buff);
  if (!override) return;
  const { skillIds, field } = override;
  for (const id of skillIds) {
    const item = getSkillById(skillState, id);
    if (!item) continue;
    const old = buff.skillOldAttMap?.get(id);
    // Nothing was saved, or the field was undefined and never overwritten, so there is nothing to
    // restore.
    if (old === undefined) {
      logBuff(
        `【Buff处理】buff对技能的影响没生效:buffId:${buff.id},buffName:${buff.state_name},skillId:${skillIds.join()}`,
      );
      continue;
    }
    Reflect.set(item, field, old);
    logBuff(`【Buff处理】回滚技能:${id},${field}`, old);
  }
}
