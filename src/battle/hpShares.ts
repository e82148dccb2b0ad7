/*
 * Turns fighters into a map from hero id to remaining HP. Fighters without an id are left out, and
 * of two with the same id the later counts.
 */
import { EAFCompType, type Entity, RoleInfoComp } from '#src/ecs/core';
import type { Id } from '#src/proto';

/** Returns the fighters' HP fractions (0 to 1) by hero id. */
export function hpSharesOf(fighters: readonly Entity[]): Map<Id, number> {
  const shares = new Map<Id, number>();
  for (const entity of fighters) {
    const id = RoleInfoComp.getHeroInfo(entity)?.heroId ?? entity[EAFCompType.RoleInfoComp]?.info.heroId;
    const { now_hp = 0, hp = 0 } = entity[EAFCompType.Fighter]?.baseData ?? {};
    // A maximum of 0 gives 0 instead of a division by zero, and 150 of 100 HP is capped at 1.
    if (id !== undefined) shares.set(id, hp > 0 ? Math.min(1, Math.max(0, now_hp / hp)) : 0);
  }
  return shares;
}
