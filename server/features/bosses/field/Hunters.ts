import { range } from 'es-toolkit';
import type { Game } from '#server/game/Game';
import { type BossTeam, isTeamAlive, type SharedBoss } from '../SharedBoss';
import type { Duels } from './Duels';

/** What hunters need to know of a boss's place. */
interface Lair {
  readonly boss: SharedBoss;
  /** Missing where players don't attack each other. */
  readonly duels?: Duels;
  readonly row: { readonly lvl_limit?: readonly [heroes: number, level: number] };
}

/** Number of bots that join a boss that a player fights. */
const COMPANY = 3;
/** Bots go to a boss without players only while fewer than this many are hunting. */
const ABOUT = 4;
/** Chance per second that a bot joins a boss with players (`company`) or without (`about`). */
const zeal = { company: 0.2, about: 0.03 };
/** Chance per second that a bot attacks the player who owns its boss. */
const GREED = 0.004;
/** A bot's damage as a share of that of the strongest player at the boss. */
const STRENGTH_SHARE = 0.35;
/** Seconds that a lone bot needs to beat a boss, and the range of seconds that it survives. */
const alone = { toBeat: 900, toFall: [70, 150] } as const;
const CLASSES = 8;

/** Bots that move from boss to boss, so that a lone player has company and rivals. */
export class Hunters {
  private readonly away = new Map<string, { readonly team: BossTeam; readonly lair: Lair }>();

  constructor(
    private readonly game: Game,
    private readonly names: readonly string[],
  ) {}

  /** Call it before each second of the fights. */
  act(lairs: readonly Lair[], players: ReadonlySet<BossTeam>): void {
    for (const { team, lair } of this.away.values()) if (!isTeamAlive(team) || !lair.boss.isAlive) this.leave(team);
    for (const lair of lairs) if (lair.boss.isAlive) this.visit(lair, players);
    for (const { team, lair } of this.away.values()) {
      team.strength = this.strengthAt(lair, players);
      const prey = lair.boss.owner;
      const isTempted = prey && players.has(prey) && isTeamAlive(prey) && team.target === undefined;
      if (lair.duels && isTempted && this.game.random() < GREED) lair.duels.attack(team, prey);
    }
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
    // Bots need at least 1 HP, even against a boss that deals no damage.
    const maxHp = Math.max(1, Math.ceil(endured / count));
    const first = Math.floor(this.game.random() * CLASSES);
    return {
      id: this.game.nextId(),
      nickname,
      strength: 0,
      hurt: 0,
      heroes: range(count).map((place) => {
        const classId = 1 + ((first + place) % CLASSES);
        return { id: this.game.nextId(), classId, name: nickname, level, maxHp, hp: maxHp };
      }),
    };
  }
}
