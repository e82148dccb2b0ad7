import type { Draft, Id, Pt_HeroImage } from '#src/proto';

export interface TeamHero {
  readonly id: Id;
  readonly classId: number;
  readonly name: string;
  readonly level: number;
  /** Defaults to the class's own clothes. */
  readonly clothes?: Draft<Pt_HeroImage>;
  maxHp: number;
  hp: number;
}

/** A player's team in a boss fight, leader first. */
export interface BossTeam {
  readonly id: Id;
  readonly nickname: string;
  /** Military rank; the lowest if left out. */
  readonly rank?: number;
  readonly heroes: readonly TeamHero[];
  /** Damage per second to the boss. */
  strength: number;
  /** Another player that the team attacks instead of the boss. */
  target?: Id;
  /** Total damage dealt to this boss so far. */
  hurt: number;
}

interface BossPlan {
  readonly initHp: number;
  /** Damage per second to each team. */
  readonly strength: number;
  /** Respawn time in seconds. */
  readonly revival: number;
  /** In seconds. */
  readonly now: () => number;
}

/** The outcome of one second of the fight. */
export interface BossSecond {
  /** Teams that died, with the team that struck the last blow. `killer` is undefined if it was the boss. */
  readonly fallen: readonly { readonly team: BossTeam; readonly killer?: BossTeam }[];
  /** The boss has died. Its drops go to the owner. */
  readonly isBeaten: boolean;
  readonly hasRevived: boolean;
}

export const isTeamAlive = ({ heroes }: BossTeam): boolean => heroes.some(({ hp }) => hp > 0);

/**
 * A boss that players damage together. Its mode adds and removes teams, calls `pass` every second while anybody is
 * there or the boss is dead, and sends the results to the players.
 */
export class SharedBoss {
  hp: number;
  /** The team that gets the drops: the first to arrive, and after it the one that has dealt the most damage. */
  owner: BossTeam | undefined;
  readonly teams = new Map<Id, BossTeam>();
  private revivesAt = 0;

  constructor(readonly plan: BossPlan) {
    this.hp = plan.initHp;
  }

  get isAlive(): boolean {
    return this.hp > 0;
  }
  /** Seconds until the boss respawns. */
  get coolTime(): number {
    return this.isAlive ? 0 : Math.max(0, this.revivesAt - this.plan.now());
  }

  // ── Teams ──

  enter(team: BossTeam): void {
    this.teams.set(team.id, team);
    this.owner ??= team;
  }

  leave(id: Id): void {
    this.teams.delete(id);
    if (this.owner?.id === id) this.owner = this.heir();
  }

  revive(id: Id): void {
    for (const hero of this.teams.get(id)?.heroes ?? []) hero.hp = hero.maxHp;
    this.owner ??= this.heir();
  }

  /** The teams by damage dealt, highest first. */
  get ranking(): BossTeam[] {
    return [...this.teams.values()].sort((a, b) => b.hurt - a.hurt);
  }

  private heir(): BossTeam | undefined {
    return this.ranking.find(isTeamAlive);
  }

  // ── Time ──

  pass(): BossSecond {
    if (!this.isAlive) return { fallen: [], isBeaten: false, hasRevived: this.tryRevival() };
    const standing = [...this.teams.values()].filter(isTeamAlive);
    const killers = new Map<BossTeam, BossTeam>();
    for (const team of standing) {
      const rival = team.target === undefined ? undefined : this.teams.get(team.target);
      if (!rival || !isTeamAlive(rival)) {
        team.target = undefined;
        this.suffer(team);
      } else {
        strike(rival, team.strength);
        if (!isTeamAlive(rival)) killers.set(rival, team);
      }
    }
    const isBeaten = !this.isAlive;
    if (isBeaten) this.revivesAt = this.plan.now() + this.plan.revival;
    else for (const team of standing) strike(team, this.plan.strength);
    const fallen = standing.filter((team) => !isTeamAlive(team));
    // The owner of a beaten boss keeps the right to the drops.
    if (!isBeaten && this.owner && !isTeamAlive(this.owner)) this.owner = this.heir();
    return { fallen: fallen.map((team) => ({ team, killer: killers.get(team) })), isBeaten, hasRevived: false };
  }

  private suffer(team: BossTeam): void {
    const taken = Math.min(this.hp, team.strength);
    this.hp -= taken;
    team.hurt += taken;
  }

  private tryRevival(): boolean {
    if (this.coolTime > 0) return false;
    this.hp = this.plan.initHp;
    for (const team of this.teams.values()) team.hurt = 0;
    this.owner = this.heir();
    return true;
  }
}

/** The heroes fall one after the other, the leader last. */
function strike({ heroes }: BossTeam, damage: number): void {
  let left = damage;
  for (const hero of heroes.toReversed()) {
    const taken = Math.min(left, hero.hp);
    hero.hp -= taken;
    left -= taken;
  }
}
