/*
 * Builds the runtime objects of skills and buffs from their table rows, and lists the effect files
 * that a skill needs. Cooldowns, durations and intervals are turned from seconds into
 * milliseconds. An unknown id is logged and gives undefined or an empty list.
 */
import type { Buff } from './Buff';
import { fightSources, rowOf } from './fightTables';
import type { SkillAct, SkillItem } from './SkillItem';

const SECOND = 1000;

export function getSkillItem(skillId: number, lvl = 0, extraHurt = 0): SkillItem | undefined {
  const row = rowOf('cfg_skillV2', skillId);
  if (!row) {
    fightSources.log.w(`[获取技能数据]skillId:${skillId},技能配置不存在`);
    return undefined;
  }
  const skillEf = getSkillEffectCfgs(row);
  // The row is spread first so that the fields below replace its columns: `skillEf` turns from
  // JSON text into the parsed acts, and a `cd` of 8 becomes 8000.
  return {
    ...row,
    skillEf,
    cd: (row.cd ?? 0) * SECOND,
    now_cd: 0,
    now_sp_cd: 0,
    lvl,
    actIndex: 0,
    actLen: skillEf.length,
    extra_hurt: extraHurt,
  };
}

const parsed = new WeakMap<Tables['cfg_skillV2'], readonly SkillAct[]>();

/** Returns the skill's acts, one per cast. The row's JSON is parsed once and cached. */
export function getSkillEffectCfgs(row: Tables['cfg_skillV2']): readonly SkillAct[] {
  let acts = parsed.get(row);
  if (!acts) {
    acts = readActs(row);
    // An unreadable row is cached too, as an empty list, so its error is not logged at every call.
    parsed.set(row, acts);
  }
  return acts;
}

function readActs({ id, skillEf }: Tables['cfg_skillV2']): readonly SkillAct[] {
  if (!skillEf) return [];
  try {
    const acts: unknown = JSON.parse(skillEf);
    return Array.isArray(acts) ? acts : [];
  } catch (error) {
    fightSources.log.e(`技能特效配置出错: ${id}`, error);
    return [];
  }
}

/** Returns the files of all effects that a skill may show, possibly with duplicates. */
export function getSkillRessById(skillId: number): string[] {
  if (!Number.isFinite(Number(skillId))) {
    fightSources.log.e('skill_id is NaN ');
    return [];
  }
  const row = rowOf('cfg_skillV2', skillId);
  if (!row) {
    fightSources.log.w(`技能不存在: ${skillId}`);
    return [];
  }
  const preloads = getSkillEffectCfgs(row).flatMap(({ preloadRess }) => preloadRess?.split(',') ?? []);
  const states = [row.state1_id, row.state2_id, row.state3_id].map(
    (id) => id && rowOf('cfg_stateV2', id)?.effect_id?.[1],
  );
  const { flash_effect = [], kill_eff } = row;
  // Lists of two or fewer entries are ignored: three entries give two files, two give none.
  const flashes = flash_effect.length > 2 ? flash_effect.slice(0, 2) : [];
  return [...preloads, ...states, ...flashes, kill_eff].filter(Boolean).map((name) => `d3Res/d3Effects/${name}.lh`);
}

export function getBuffData(stateId: number): Buff | undefined {
  const row = rowOf('cfg_stateV2', stateId);
  if (!row) {
    fightSources.log.e(`[error]不存在buff ${stateId}`);
    return undefined;
  }
  // Here the row comes last, so its columns win over defaults of the same name. A duration of -1
  // gives a `nowTime` of -1000, which is meaningful only together with `isForever`.
  return {
    attValue: 0,
    addValue: 0,
    nowTime: row.duration * SECOND,
    isForever: row.duration === -1,
    nowOverlayCont: 1,
    nowInterval: (row.interval ?? 0) * SECOND,
    nowAddAttValue: 0,
    ...row,
  };
}
