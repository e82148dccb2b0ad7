import { combat } from '../../ecs/core';
import * as choice from './skills/choice';
import * as delayedHits from './skills/delayedHits';
import * as hits from './skills/hits';
import * as passives from './skills/passives';
import * as release from './skills/release';
import * as targets from './skills/targets';

/** How fighters use their skills, from the choice of one to what its hits do. */
export class SkillProcceser {
  // ── Which skill, and on whom ──

  static readonly searchBestInitiSkill = choice.searchBestInitiSkill;
  static readonly getNormalSkill = choice.getNormalSkill;
  static readonly isNormalSkill = choice.isNormalSkill;
  static readonly getSkillById = choice.getSkillById;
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
  static readonly releaseSkillEf = release.releaseSkillEf;
  static readonly playBattleStunt = release.playBattleStunt;

  // ── Hits ──

  static readonly subSkillHitDelay = delayedHits.subSkillHitDelay;
  static readonly getCanHitSkillInfos = delayedHits.getCanHitSkillInfos;
  static readonly clearCanHitSkillInfos = delayedHits.clearCanHitSkillInfos;
  static readonly onHitCalculate = hits.onHitCalculate;
  static readonly judAndCaculBuff = hits.judAndCaculBuff;
  static readonly getSkillHurtAddInfo = hits.getSkillHurtAddInfo;
  static readonly probability = hits.probability;
  static readonly judgeAndCaculateHurtSkill = hits.judgeAndCaculateHurtSkill;
  static readonly caculateCureSkill = hits.caculateCureSkill;

  // ── Passive skills ──

  static readonly onTriggerPassive = passives.onTriggerPassive;
  static readonly releasePassiveSkill = passives.releasePassiveSkill;
}

const { onTriggerPassive, releasePassiveSkill } = passives;
Object.assign(combat, { onTriggerPassive, releasePassiveSkill });
