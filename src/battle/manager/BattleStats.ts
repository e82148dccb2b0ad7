import type { BattleStat } from '../battleTypes';

/** Fight statistics by entity id. Fighters that join later are not counted. */
export class BattleStats {
  private readonly _battleStat = new Map<number, BattleStat>();

  readonly initBattleStat = (): void => {
    const { ecsCtrl } = m;
    this.clearBattleStat();
    for (const { id } of [...ecsCtrl.getSelfTeam(), ...ecsCtrl.getEnemys()])
      this._battleStat.set(id, { hurt: 0, bear: 0, heal: 0 });
  };
  readonly clearBattleStat = (): void => this._battleStat.clear();
  readonly getStatByEntityId = (entityId: number): BattleStat | undefined => this._battleStat.get(entityId);

  /** A positive amount heals, a negative one hurts. */
  readonly updateState = (actorId: number, targetId: number, amount: number): void => {
    const actor = this._battleStat.get(actorId);
    const target = this._battleStat.get(targetId);
    if (!actor || !target) return;
    if (amount > 0) {
      actor.heal += amount;
      return;
    }
    target.bear -= amount;
    actor.hurt -= amount;
  };
}
