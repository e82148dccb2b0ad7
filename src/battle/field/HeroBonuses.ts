/*
 * Collects bonuses until a team is there to receive them, then adds them to each hero's base data
 * and refreshes the health display.
 */
import type { Pair } from '#src/config/rows/Row';
import { EAFCompType, type Entity, FighterComp } from '#src/ecs/core';
import { changeAttValue } from '../rules/attributes';
import { type AttributeName, RoleAttrMap } from '../rules/RoleAttrMap';

/** Bonuses bought for the team that have not been applied yet. */
export class HeroBonuses {
  private waiting: Pair[] = [];

  add(bonuses: readonly Pair[]): void {
    this.waiting.push(...bonuses);
  }

  clear(): void {
    this.waiting = [];
  }

  applyTo(team: readonly Entity[]): void {
    if (this.waiting.length === 0) return;
    const sums = new Map<AttributeName, number>();
    // Sums up first, so that two bonuses of 10 and 5 for one attribute become a single change of
    // 15. Ids without an attribute name are dropped.
    for (const [id, value = 0] of this.waiting) {
      const name = RoleAttrMap[id] as AttributeName | undefined;
      if (name) sums.set(name, (sums.get(name) ?? 0) + value);
    }
    // Emptied before use, so a second call cannot apply the same bonuses again.
    this.clear();
    ELog.i('应用鼓舞数据:', Object.fromEntries(sums));
    for (const hero of team) {
      const data = hero[EAFCompType.Fighter]?.baseData;
      if (!data) continue;
      for (const [name, value] of sums) {
        changeAttValue(data, name, value);
        FighterComp.updateUIHpByAttKey(hero, data, name);
      }
    }
  }
}
