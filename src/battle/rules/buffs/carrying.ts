/*
 * Keeps the set of buffs that a fighter carries: adds them, stacks repeated ones, lets time pass
 * and removes them. An added buff goes through immunity, stacking and replacement before it is
 * registered and applied. buffMap holds the carried buffs by id, while the other collections of
 * BuffState list ids by overlay type, gain type, group and immunity, so register and removeBuff
 * have to change them together. Times are kept in milliseconds, durations and intervals in
 * seconds.
 */
import { set } from '#engine';
import { EAFCompType, type Entity } from '#src/ecs/core';
import { type Buff, BuffFunctionType, BuffOverlayType, type BuffSpec, type BuffState } from '../Buff';
import { getBuffData } from '../skillData';
import { effectiveBuffAtt, getBuffDurationAddRateAndExtraOverlayer } from './application';
import { addBuffEf, removeBuffEf } from './effects';
import { logBuff, warnOfBuff } from './log';
import { rollBackAtt } from './rollback';
import { addBuffSkill, removeBuffSkill } from './skills';

type Entities = readonly Entity[];

const SECOND = 1000;

/** Returns false if the carrier rejects the buff. */
export function addBuff(caster: Entity, carrier: Entity, spec: BuffSpec, fighters: Entities): boolean {
  const fighter = carrier[EAFCompType.Fighter];
  const casterData = caster[EAFCompType.Fighter]?.baseData;
  const buff = getBuffData(spec.id);
  if (!buff || !fighter || !casterData) return false;
  const { tempAttArr, addValue = 0, skillId: castSkillId, skillLv: castSkillLv } = spec;
  set(buff, { tempAttArr, addValue, caster, casterId: caster.id, castSkillId, castSkillLv });

  const { buffState } = fighter;
  const { buffMap, immunityAbleArr } = buffState;
  // Tested before anything on the carrier changes, so a refused buff leaves no trace.
  if (immunityAbleArr.some((id) => buffMap.get(id)?.immunity_able === buff.gain_type)) return false;

  const { durAddRate, extraLayerCount } = getBuffDurationAddRateAndExtraOverlayer(buff, casterData);
  // A duration of 5 with a factor of 1.1 gives 5500 ms. A duration of -1 gives a negative time,
  // which dealBuffTime ignores.
  if (buff.duration) buff.nowTime = buff.duration * durAddRate * SECOND;
  const carried = buffMap.get(buff.id);
  if (carried) return overlay(carried, buff, (buff.layers ?? 0) + extraLayerCount, carrier, fighters);

  // This and the removals below must come before register, or the new buff could find its own id
  // in a list and remove itself.
  replaceInGroup(buffState, buff, carrier);
  // Skills are granted before the buff takes effect, so that its skill override can reach them
  // too.
  addBuffSkill(buff.add_skill_id, fighter);
  for (const id of idsToRemove(buffState, buff)) removeBuff(id, carrier);
  register(buffState, buff);
  addBuffEf(carrier, buff);

  const isOneTime = buff.function_type === BuffFunctionType.oneTime;
  const isTimed = buff.function_type === BuffFunctionType.intervalTime;
  // A buff with an interval waits for its first tick in dealBuffTime, unless first_able asks for
  // one at once.
  if (isOneTime || (isTimed && (!buff.interval || buff.first_able))) effectiveBuffAtt(buff, carrier, fighters);
  if (isOneTime) removeBuff(buff.id, carrier);
  return true;
}

/** Merges a new buff into the carried one with the same id, according to its overlay type. */
function overlay(carried: Buff, fresh: Buff, mostLayers: number, carrier: Entity, fighters: Entities): boolean {
  const { id, state_name: name, function_type, overlay_type = BuffOverlayType.NONE } = carried;
  if (function_type === BuffFunctionType.oneTime) {
    logBuff(`已有同一id的实时类buff:${id}`);
    return false;
  }
  if (overlay_type === BuffOverlayType.NONE) {
    logBuff(`已有同一id的计时类buff:${id},但叠加类型为空`);
    return false;
  }
  if (overlay_type === BuffOverlayType.replace) {
    carried.nowTime = fresh.nowTime;
    logBuff(`替换buff:${id},name:${name}`);
  }
  if (overlay_type === BuffOverlayType.overlayLayerTime) {
    carried.nowTime += fresh.nowTime;
    logBuff(`叠加buff时间:${id},name:${name}`);
  }
  if (overlay_type === BuffOverlayType.overlayLayer) {
    carried.nowTime = fresh.nowTime;
    // Extra layers from the caster only raise an existing limit; a buff without layers in its row
    // never stacks.
    if (fresh.layers !== undefined && carried.nowOverlayCont < mostLayers) addLayer(carried, carrier, fighters);
  }
  return true;
}

function addLayer(carried: Buff, carrier: Entity, fighters: Entities): void {
  carried.nowOverlayCont++;
  logBuff(`叠加buff层数:${carried.id},name:${carried.state_name}`);
  // Interval buffs need no rollback, because the next tick uses the new layer count by itself.
  if (carried.interval) {
    if (carried.first_able) effectiveBuffAtt(carried, carrier, fighters);
    return;
  }
  // The amount is calculated for all layers together, so the old one has to go first: 10 is taken
  // back and 20 added, where skipping the rollback would leave 30.
  rollBackAtt(carried, carrier);
  effectiveBuffAtt(carried, carrier, fighters);
}

/** Removes the first buff of the same group whose priority is not higher than the new buff's. */
function replaceInGroup({ sortTypeMap, buffMap }: BuffState, { sort_id, priority = 0 }: Buff, carrier: Entity): void {
  if (!sort_id) return;
  for (const id of sortTypeMap.get(sort_id) ?? []) {
    const other = buffMap.get(id);
    if (!other) {
      // A missing or zero priority can always be replaced.
      warnOfBuff(`分类id字典里有buff:${id},但buff字典里没有`);
    } else if (!other.priority || other.priority <= priority) {
      removeBuff(id, carrier);
      // Leaving right away also matters because removeBuff has just changed the list under
      // iteration.
      return;
    }
  }
}

/**
 * Returns a new array, so removeBuff can shorten the group lists while the caller loops over it.
 * An id that occurs twice is harmless, as the second removal finds nothing.
 */
function idsToRemove({ gainTypeMap, sortTypeMap }: BuffState, buff: Buff): number[] {
  const { remove_id = [], remove_gain_type = [], remove_sort_id = [] } = buff;
  return [
    ...remove_id,
    ...remove_gain_type.flatMap((kind) => gainTypeMap.get(kind) ?? []),
    ...remove_sort_id.flatMap((group) => sortTypeMap.get(group) ?? []),
  ];
}

/**
 * Shared by register and removeBuff. These three fields must not change while the buff is carried,
 * or its id would be left behind in the old list.
 */
const groupsOf = (state: BuffState, buff: Buff): readonly (readonly [Map<number, number[]>, number | undefined])[] => [
  [state.overlayTypeMap, buff.overlay_type],
  [state.gainTypeMap, buff.gain_type],
  [state.sortTypeMap, buff.sort_id],
];

function register(state: BuffState, buff: Buff): void {
  for (const [map, key] of groupsOf(state, buff)) {
    if (!key) continue;
    const ids = map.get(key);
    if (ids) ids.push(buff.id);
    else map.set(key, [buff.id]);
  }
  if (buff.immunity_able) state.immunityAbleArr.push(buff.id);
  state.buffMap.set(buff.id, buff);
  logBuff(`添加buff:${buff.id},name:${buff.state_name}`);
}

export function removeBuff(buffId: number, carrier: Entity): void {
  const fighter = carrier[EAFCompType.Fighter];
  const buff = fighter?.buffState.buffMap.get(buffId);
  if (!fighter || !buff) {
    logBuff(`【Buff处理】要移除的buff不存在:${buffId}`);
    return;
  }
  const { buffState } = fighter;
  for (const [map, key] of groupsOf(buffState, buff)) drop(key ? map.get(key) : undefined, buffId);
  drop(buffState.immunityAbleArr, buffId);
  removeBuffSkill(buff.add_skill_id, fighter);
  // Granted skills and list entries go in any case, but attribute changes and skill overrides are
  // only undone with back_able.
  if (buff.back_able === 1) rollBackAtt(buff, carrier);
  buffState.buffMap.delete(buffId);
  logBuff(`【Buff处理】移除buff${buffId}`, buff);
  removeBuffEf(carrier, buff);
}

function drop(ids: number[] | undefined, id: number): void {
  const index = ids?.indexOf(id) ?? -1;
  // The check matters because splice(-1, 1) would remove the last id of the list.
  if (index >= 0) ids!.splice(index, 1);
}

/** Advances a fighter's buffs. A buff added during the loop is processed too; a removed one is not. */
export function dealBuffTime(carrier: Entity, fighters: Entities, step = 100): void {
  const buffMap = carrier[EAFCompType.Fighter]?.buffState.buffMap;
  if (!buffMap) return;
  for (const buff of buffMap.values()) {
    if (buff.function_type !== BuffFunctionType.intervalTime) continue;
    const { interval = 0 } = buff;
    // The interval comes before the duration, so a tick that is due in the last step still
    // happens.
    if (interval > 0) {
      if (buff.nowInterval <= 0) {
        effectiveBuffAtt(buff, carrier, fighters);
        buff.nowInterval = interval * SECOND;
      }
      buff.nowInterval -= step;
    }
    // The effect above may have removed this buff or put another one under its id, so the map is
    // asked again.
    if (buff.duration > -1 && buffMap.get(buff.id) === buff) {
      if (buff.nowTime <= 0) removeBuff(buff.id, carrier);
      buff.nowTime -= step;
    }
  }
}

export function onEntityDead(carrier: Entity): void {
  // Copied first, because the removals change the map.
  const buffs = [...(carrier[EAFCompType.Fighter]?.buffState.buffMap.values() ?? [])];
  for (const { id } of buffs.filter(({ death_able }) => death_able === 1)) {
    logBuff(`【Buff处理】死亡移除buff：${id}`);
    removeBuff(id, carrier);
  }
}
