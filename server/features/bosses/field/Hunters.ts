import { range } from 'es-toolkit';
import type { Game } from '#server/game/Game';
import { type BossTeam, isTeamAlive, type SharedBoss } from '../SharedBoss';

/** What hunters need to know of a boss's place. */
interface Lair {
  readonly boss: SharedBoss;
  readonly row: { readonly lvl_limit?: readonly [heroes: number, level: number] };
}

/** So many come where a player fights. */
const COMPANY = 3;
/** So many are about in all while nobody plays. */
const ABOUT = 4;
/** How likely one sets out within a second, for a player's boss and for any other. */
const zeal = { company: 0.2, about: 0.03 };
/** How likely one turns against a player who holds a boss. */
const GREED = 0.004;
/** Of the strongest player there. */
const STRENGTH_SHARE = 0.35;
/** Seconds that one of them alone would need for a boss, and that he would last. */
const alone = { toBeat: 900, toFall: [70, 150] } as const;
const CLASSES = 8;

/** People of the server's own who go from boss to boss, so that a single player has company, and rivals. */
export class Hunters {
  private readonly away = new Map<string, { readonly team: BossTeam; readonly lair: Lair }>();

  constructor(
    private readonly game: Game,
    private readonly names: readonly string[],
    private readonly rules = { duels: true },
  ) {}

  isHunter({ nickname, id }: BossTeam): boolean {
    return this.away.get(nickname)?.team.id === id;
  }

  /** Before each second of the fights. Answers who has attacked a player just now. */
  act(
    lairs: readonly Lair[],
    players: ReadonlySet<BossTeam>,
  ): { readonly hunter: BossTeam; readonly prey: BossTeam }[] {
    for (const { team, lair } of this.away.values()) if (!isTeamAlive(team) || !lair.boss.isAlive) this.leave(team);
    for (const lair of lairs) if (lair.boss.isAlive) this.visit(lair, players);
    return [...this.away.values()].flatMap(({ team, lair }) => {
      team.strength = this.strengthAt(lair, players);
      const prey = lair.boss.owner;
      const isTempted = this.rules.duels && prey && players.has(prey) && isTeamAlive(prey) && team.target === undefined;
      if (!isTempted || this.game.random() >= GREED) return [];
      team.target = prey.id;
      return [{ hunter: team, prey }];
    });
  }

  private leave({ id, nickname }: BossTeam): void {
    this.away.get(nickname)?.lair.boss.leave(id);
    this.away.delete(nickname);
  }

  private visit(lair: Lair, players: ReadonlySet<BossTeam>): void {
    const teams = [...lair.boss.teams.values()];
    const company = teams.filter((team) => players.has(team)).length;
    const hasRoom = company > 0 ? teams.length - company < COMPANY : this.away.size < ABOUT && teams.length < 2;
    if (!hasRoom || this.game.random() >= (company > 0 ? zeal.company : zeal.about)) return;
    const free = this.names.filter((name) => !this.away.has(name));
    if (free.length === 0) return;
    const nickname = free[Math.floor(this.game.random() * free.length)]!;
    const team = this.teamFor(nickname, lair);
    this.away.set(nickname, { team, lair });
    lair.boss.enter(team);
  }

  private strengthAt({ boss }: Lair, players: ReadonlySet<BossTeam>): number {
    const strongest = Math.max(0, ...[...boss.teams.values()].map((team) => (players.has(team) ? team.strength : 0)));
    return Math.ceil(strongest > 0 ? strongest * STRENGTH_SHARE : boss.plan.initHp / alone.toBeat);
  }

  private teamFor(nickname: string, { row, boss }: Lair): BossTeam {
    const [count, level] = row.lvl_limit ?? [1, 1];
    const [least, most] = alone.toFall;
    const endured = boss.plan.strength * (least + this.game.random() * (most - least));
    // A boss that never strikes must not leave them without HP.
    const maxHp = Math.max(1, Math.ceil(endured / count));
    const first = Math.floor(this.game.random() * CLASSES);
    return {
      id: this.game.nextId(),
      nickname,
      strength: 0,
      hurt: 0,
      deaths: 0,
      heroes: range(count).map((place) => {
        const classId = 1 + ((first + place) % CLASSES);
        return { id: this.game.nextId(), classId, name: nickname, level, maxHp, hp: maxHp };
      }),
    };
  }
}
