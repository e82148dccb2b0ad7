/*
 * Turns a player's look into an entity and adds it to the current world. The class's hero data
 * supplies the radius and the fallback model, and the look supplies the rest of the appearance.
 */
import type { PlayerLook } from '#src/battle/rules/FighterConfig';
import type { Point } from '#src/battle/rules/facing';
import { type Entity, getRoleHudComp, type HeroInfo, HUD_TYPE, ROLE_TYPE, type RoleInfo } from '../core';
import { EntityCreator } from '../EntityCreator';

/** Builds the leader or another player for a safe map. Returns undefined if there is no model. */
export function buildPlayerEntity(look: PlayerLook, position: Point): Entity | undefined {
  const { heroId, clasId, geneUnlockId, wingId, rank, footId, lvl, title, orgName, uid } = look;
  const row = m.st.GetHeroData(clasId);
  // A fashion model takes precedence over the model of the class.
  const modelId = m.st.getFashionModelId(look.fashionId, look.fashionColor, clasId) ?? row?.model_id;
  // The row is required even if the fashion has a model, because the movement components need its
  // radius.
  if (!row || modelId === undefined) {
    ELog.e(`模型id为空:${clasId}`);
    return undefined;
  }
  const heroInfo: HeroInfo = {
    heroId,
    clasId,
    geneUnlockId,
    wingId,
    rank,
    footId,
    clasName: '',
    needUpdateGeneUnlockEfShow: true,
    needUpdateWingModelShow: true,
    needUpdateFootEfShow: true,
  };
  const info: RoleInfo = { nickName: look.heroName, lvl, title, orgName, uid, heroInfo, rank, inSafeArea: true };
  return m.ecsCtrl.world.addEntityToWorld([
    ...EntityCreator.getBaseRoleComps(modelId, position, 'freeidle', ROLE_TYPE.PLAYER, info),
    getRoleHudComp(HUD_TYPE.PLAYER),
    ...EntityCreator.getMovementComps(look.move_speed ?? 0, row.radius, position, m.ecsCtrl.curMapId),
  ]);
}
