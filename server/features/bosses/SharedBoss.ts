import type { Draft, Id, Pt_HeroImage } from '#src/proto';

export interface TeamHero {
  readonly id: Id;
  readonly classId: number;
  readonly name: string;
  readonly level: number;
  /** Left out: the class's own clothes. */
  readonly clothes?: Draft<Pt_HeroImage>;
  maxHp: number;
  hp: number;
}

/** A player's team before a boss, its leader first. */
export interface BossTeam {
  readonly id: Id;
  readonly nickname: string;
  /** Military rank; the lowest if left out. */
  readonly rank?: number;
  readonly heroes: readonly TeamHero[];
  /** HP that it takes from the boss each second. */
  strength: number;
  /** Another player whom it attacks in place of the boss. */
  target?: Id;
  /** All that it has taken from this boss so far. */
  hurt: number;
  /** How often it fell. */
  deaths: number;
}

interface BossPlan {
  readonly initHp: number;
  /** HP that it takes from each team every second. */
  readonly strength: number;
  /** Seconds until it is back. */
  readonly revival: number;
  /** In seconds. */
  readonly now: () => number;
}

/** What a second has brought. */
export interface BossSecond {
  /** Teams that have fallen, with who did it: no name for the boss. */
  readonly fallen: readonly { readonly team: BossTeam; readonly killer?: string }[];
  /** The boss has fallen: its drops are the owner's. */
  readonly isBeaten: boolean;
  readonly hasRevived: boolean;
}

export const isTeamAlive = ({ heroes }: BossTeam): boolean => heroes.some(({ hp }) => hp > 0);

/**
 * A boss that players hurt together. Its mode lets teams in and out, calls `pass` every second while anybody is there or
 * the boss is down, and tells the players what came of it.
 */
export class SharedBoss {
  hp: number;
  /** Who gets the drops: the first to come, then whoever has hurt it most. */
  owner: BossTeam | undefined;
  readonly teams = new Map<Id, BossTeam>();
  private revivesAt = 0;

  constructor(readonly plan: BossPlan) {
    this.hp = plan.initHp;
  }

  get isAlive(): boolean {
    return this.hp > 0;
  }
  /** Seconds until it is back. */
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

  /** Who has hurt it most comes first. */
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
    const killers = new Map<BossTeam, string>();
    for (const team of standing) {
      const rival = team.target === undefined ? undefined : this.teams.get(team.target);
      if (!rival || !isTeamAlive(rival)) {
        team.target = undefined;
        this.suffer(team);
      } else {
        strike(rival, team.strength);
        if (!isTeamAlive(rival)) killers.set(rival, team.nickname);
      }
    }
    const isBeaten = !this.isAlive;
    if (isBeaten) this.revivesAt = this.plan.now() + this.plan.revival;
    else for (const team of standing) strike(team, this.plan.strength);
    const fallen = standing.filter((team) => !isTeamAlive(team));
    for (const team of fallen) team.deaths++;
    // The owner of a beaten boss keeps his right to the drops.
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
