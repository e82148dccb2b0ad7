/*
 * Gathers the functions of the skill modules under one class, so that callers need a single import
 * for choosing, releasing and resolving skills. The class has no state or logic of its own: its
 * members are references to functions that live in the modules. Loading the module also has a side
 * effect, as it installs the two passive-skill functions on the `combat` object of the ECS core.
 */
import { set } from '#engine';
import { combat } from '#src/ecs/core';
import { getSkillById } from './SkillState';
import * as acts from './skills/acts';
import * as choice from './skills/choice';
import * as damage from './skills/damage';
import * as delayedHits from './skills/delayedHits';
import { onHitCalculate } from './skills/hits';
import * as passives from './skills/passives';
import * as release from './skills/release';
import { probability } from './skills/rolls';
import { judAndCaculBuff } from './skills/skillBuffs';
import * as targets from './skills/targets';

/** Runs skills, from choosing one to resolving its hits. */
export class SkillProcceser {
  // ── Skill and target selection ──

  static readonly searchBestInitiSkill = choice.searchBestInitiSkill;
  /**
   * Static fields are filled once, when this module loads. In an import cycle, the modules behind
   * them must already have defined their functions by then.
   */
  static readonly getNormalSkill = choice.getNormalSkill;
  static readonly isNormalSkill = choice.isNormalSkill;
  /**
   * Searches the fighter's own skills, active ones before passive ones, and gives undefined for an
   * unknown id.
   */
  static readonly getSkillById = getSkillById;
  static readonly searchSkillTargetV2 = targets.searchSkillTargetV2;
  static readonly searchTarInSkillRangeV2 = targets.searchTarInSkillRangeV2;
  static readonly getSkillTarTypes = targets.getSkillTarTypes;
  static readonly checkTarIsUnLimit = targets.checkTarIsUnLimit;
  static readonly filterCanSelectEntityFunc = targets.filterCanSelectEntityFunc;
  static readonly filterTargets = targets.filterTargets;
  static readonly getNearEntities = targets.getNearEntities;
  static readonly getFarEntities = targets.getFarEntities;
  static readonly getLowHpEntities = targets.getLowHpEntities;
  static readonly getHighAtkNEntities = targets.getHighAtkNEntities;
  static readonly getEntitiesBySortFunc = targets.getEntitiesBySortFunc;

  // ── Release ──

  static readonly coolSkillCd = release.coolSkillCd;
  static readonly releaseSkill = release.releaseSkill;
  static readonly releaseSkillEf = acts.releaseSkillEf;
  static readonly playBattleStunt = acts.playBattleStunt;

  // ── Hits ──

  static readonly subSkillHitDelay = delayedHits.subSkillHitDelay;
  static readonly getCanHitSkillInfos = delayedHits.getCanHitSkillInfos;
  static readonly clearCanHitSkillInfos = delayedHits.clearCanHitSkillInfos;
  static readonly onHitCalculate = onHitCalculate;
  static readonly judAndCaculBuff = judAndCaculBuff;
  static readonly getSkillHurtAddInfo = damage.getSkillHurtAddInfo;
  static readonly probability = probability;
  static readonly judgeAndCaculateHurtSkill = damage.judgeAndCaculateHurtSkill;
  static readonly caculateCureSkill = damage.caculateCureSkill;

  // ── Passive skills ──

  static readonly onTriggerPassive = passives.onTriggerPassive;
  static readonly releasePassiveSkill = passives.releasePassiveSkill;
}

const { onTriggerPassive, releasePassiveSkill } = passives;
// Runs on import, so dropping an import of this module that seems unused can leave `combat`
// without these functions. They come straight from `passives`, so replacing a member of the class
// does not change what `combat` calls.
set(combat, { onTriggerPassive, releasePassiveSkill });
