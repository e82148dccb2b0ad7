import { SkillEffectPlayer } from '#src/d3/effects/SkillEffectPlayer';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { MoveAI } from './rules/MoveAI';

/** Removes the enemies and effects, and hides the player's heroes. */
export function clearFight(): void {
  m.ecsCtrl.clearEnemys();
  m.ecsCtrl.hideSelfTeam();
  SkillEffectPlayer.clearEfs();
  MoveAI.resetPosRangeCircle();
}

/** Does nothing if another map has loaded meanwhile. `isFreed` frees the scene at once instead of after a delay. */
export function closeFightScene(scene: BaseShowScene | null | undefined, isFreed = true): void {
  if (!scene || m.yd3Mgr.getCurShowScene() !== scene) return;
  m.ecsCtrl.stopECS();
  m.yd3Mgr.closeCurShowScene(isFreed);
}
