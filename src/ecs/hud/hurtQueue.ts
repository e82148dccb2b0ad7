import { type FighterUIInfo, FighterUIType } from '../core';

/**
 * Releases the hits that are due, newest first. They change the displayed HP and are queued as floating numbers. `hp` is
 * the fighter's real HP.
 */
export function releaseHurts(info: FighterUIInfo, seconds: number, hp: number): void {
  const { hurtQueue, nowHurtInfos } = info;
  for (let i = hurtQueue.length - 1; i >= 0; i--) {
    const hit = hurtQueue[i]!;
    if (hit.delayTime && hit.delayTime > 0) {
      hit.delayTime -= 1000 * seconds;
      continue;
    }
    hurtQueue.splice(i, 1);
    nowHurtInfos.push(hit);
    info.needUpdate = true;
    if (info.showType === FighterUIType.UN_UPDATE_HP) continue;
    info.now_ui_hp = Math.min(info.maxHp, Math.max(0, info.now_ui_hp + hit.hurt));
  }
  // Revivals, summons who share the damage and hits beyond the last HP make a hit cost another amount than it shows.
  const isBehind = hurtQueue.length === 0 && hp > 0 && info.now_ui_hp !== hp;
  if (!isBehind || info.showType === FighterUIType.UN_UPDATE_HP) return;
  info.now_ui_hp = hp;
  info.needUpdate = true;
}
