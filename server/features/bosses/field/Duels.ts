import { type BossTeam, isTeamAlive, type SharedBoss } from '../SharedBoss';

/** The client's codes for the state of a duel. */
const Pk = { isAttacked: 1, won: 2, lost: 3, over: 4 } as const;

type Tell = (team: BossTeam, other: BossTeam, flag: number) => void;

/**
 * Who attacks whom at one boss. Whoever is attacked strikes back at once, because the client offers no button for that.
 * Of several attackers it strikes the latest, until the player picks another.
 */
export class Duels {
  /** Teams that only strike back. They let go when their attacker does. */
  private readonly defenders = new WeakSet<BossTeam>();

  constructor(
    private readonly boss: SharedBoss,
    private readonly tell: Tell,
  ) {}

  attack(attacker: BossTeam, victim: BossTeam): void {
    this.defenders.delete(attacker);
    if (attacker.target === victim.id) return;
    attacker.target = victim.id;
    if (victim.target !== attacker.id) this.defend(victim, attacker);
    this.tell(victim, attacker, Pk.isAttacked);
    this.freeDefenders();
  }

  /** Call it once the team has left the boss. */
  leave(gone: BossTeam): void {
    gone.target = undefined;
    for (const team of this.attackersOf(gone)) this.moveOn(team, gone);
  }

  attackersOf({ id }: BossTeam): BossTeam[] {
    return [...this.boss.teams.values()].filter(({ target }) => target === id);
  }

  /**
   * Ends the attacks on a fallen team and returns who has won: the one that struck the last blow, or the first to have
   * come if that was the boss.
   */
  fall(loser: BossTeam, attackers: readonly BossTeam[], killer?: BossTeam): BossTeam | undefined {
    const winner = killer && isTeamAlive(killer) ? killer : attackers.find(isTeamAlive);
    loser.target = undefined;
    if (winner) this.tell(winner, loser, Pk.won);
    for (const attacker of attackers) this.moveOn(attacker, attacker === winner ? undefined : loser);
    if (winner) this.tell(loser, winner, Pk.lost);
    return winner;
  }

  /** Ends all duels without a message, since the boss has died. */
  clear(): void {
    for (const team of this.boss.teams.values()) team.target = undefined;
  }

  private defend(team: BossTeam, attacker: BossTeam): void {
    team.target = attacker.id;
    this.defenders.add(team);
  }

  private freeDefenders(): void {
    for (const team of this.boss.teams.values()) {
      const attacker = team.target === undefined ? undefined : this.boss.teams.get(team.target);
      if (attacker && attacker.target !== team.id && this.defenders.has(team)) this.moveOn(team, attacker);
    }
  }

  /** Turns a team to its next attacker, or back to the boss. `last` is the opponent whose end the player must learn. */
  private moveOn(team: BossTeam, last?: BossTeam): void {
    team.target = undefined;
    const next = isTeamAlive(team) ? this.attackersOf(team).findLast(isTeamAlive) : undefined;
    if (next) {
      this.defend(team, next);
      this.tell(team, next, Pk.isAttacked);
    } else if (last) {
      this.tell(team, last, Pk.over);
    }
  }
}
