import type { Entity } from '../../ecs/core';

/** Changes the HP of fighters, with all that follows from it. */
export class FighterUtil {
  /** True when the fighter has no HP left, false when it lives, nothing when the call was ignored. */
  static setHurt(
    _hurt: number,
    _shieldChange: number,
    _entity: Entity,
    _fighters: readonly Entity[],
    _attackerId?: number,
  ): boolean | undefined {
    return undefined;
  }

  /** The summons take their share. Answers what is left for the summoner. */
  static shareHurt(_summoner: Entity, hurt: number, _fighters: readonly Entity[]): number {
    return hurt;
  }
}
