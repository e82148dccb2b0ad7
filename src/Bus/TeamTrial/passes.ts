/*
 * Translates a trial pass from the model into a HUD entry, and mirrors its progress onto the
 * monster that stands for it on the map.
 */
import { set } from '#engine';
import { formatText } from '#src/config/placeholders';
import type { TRIAL_PASS_FIGHT_STATE } from '#src/config/teamTrial';
import { EAFCompType, FighterUIType, RoleInfoComp } from '#src/ecs/core';
import type { PassInfo } from './TeamTrialCopyModel';

/** A pass as the HUD lists it. */
export interface PassEntry {
  readonly id: number;
  readonly name: string;
  readonly isBoss: boolean;
  readonly now: number;
  readonly total: number;
  readonly state: TRIAL_PASS_FIGHT_STATE;
}

const [STANDING, BEATEN] = [1, 2];

export const entryOf = ({ passItem, monsterId, isBoss = false, prog, total, state }: PassInfo): PassEntry => ({
  id: passItem.id,
  name: formatText(passItem.target_explain ?? '', m.st.getMonsterName(monsterId) ?? ''),
  isBoss,
  now: prog,
  total,
  state,
});

/** Shows a pass's progress on its model, if the player is on the safe map. */
export function updatePassNpc({ passItem, monsterId, isBoss, prog, total }: PassInfo): void {
  const entity = m.ecsCtrl.getCurMapNpcMap()?.get(monsterId)?.[0];
  const info = entity?.[EAFCompType.RoleInfoComp]?.info;
  if (!entity || !info) return;
  // A boss reports its remaining health in prog, other passes report kills: 4 of 6 killed leaves
  // 2, and 6 of 6 leaves 0, which counts as beaten.
  const left = isBoss ? prog : total - prog;
  const state = left > 0 ? STANDING : BEATEN;
  // This compares with the old state, so it must run before set overwrites info.state; otherwise a
  // change would go unnoticed.
  if (state !== info.state) m.ecsCtrl.setNpcLifeType(entity, state === BEATEN);
  set(info, { now_hp: left, maxHp: total, state, copy_id: passItem.id, countdownTime: 0 });
  RoleInfoComp.setFighterUIShowType(entity, state === BEATEN ? FighterUIType.UN_SHOW : FighterUIType.NORMAL);
  RoleInfoComp.showEntityHud(entity);
}
