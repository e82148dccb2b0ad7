import type { Pair } from '../../config/rows/Row';
import type { Id } from '../../proto';

export type HpShares = Map<Id, number>;

/** Waves of monsters that follow each other without a pause. */
export class BrushMonsterBattle {
  /** A wave is [monster, count]. The next one comes when no more than `threshold` monsters live. */
  async init(
    _waves: readonly Pair[],
    _mapId: number,
    _onHpUpdate?: (shares: HpShares) => void,
    _threshold = 2,
  ): Promise<void> {}
  /** Done when the fight stops. */
  async start(): Promise<void> {}
  inspire(_bonuses: readonly Pair[]): void {}
  stopFight(): void {}
  exitFight(): void {}
  getBornAnimName(): string {
    return '';
  }
}
