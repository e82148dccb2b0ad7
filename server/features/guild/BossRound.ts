import { sumBy } from 'es-toolkit';
import { type BossTeam, SharedBoss } from '#server/features/bosses/SharedBoss';
import { teamOf } from '#server/features/bosses/teams';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { WHOLE } from '#src/config/units';
import type { Pt_faction_boss, Pt_faction_boss_rank } from '#src/proto';
import type { Guild } from './Guild';

export type BossRow = Tables['cfg_instanceBossSect'];

/** Row of `cfg_inspire`. */
export const CHEERS = 6;
/** Bots deal this share of the boss's HP each second whatever their power is, so every boss lasts about as long. */
const BOT_SHARE = 1 / 900;
const BossState = { closed: 1, open: 2, killed: 3 };

/** A guild's damage to the boss in its current life. It stays with the guild when members leave. */
export interface Effort {
  readonly guild: Guild;
  hurt: number;
  readonly people: Set<Player>;
  /** Those who have hurt the boss. */
  readonly strikers: Set<Player>;
  readonly cheers: Map<Player, number>;
}

const newEffort = (guild: Guild): Effort => ({
  guild,
  hurt: 0,
  people: new Set(),
  strikers: new Set(),
  cheers: new Map(),
});

export interface Fighter {
  readonly player: Player;
  readonly effort: Effort;
  readonly team: BossTeam;
  /** Damage each second without cheers. */
  readonly strength: number;
}

export const cheersOf = ({ cheers }: Effort): number => sumBy([...cheers.values()], (count) => count);

export const rankMessage = ({ guild, hurt, people }: Effort): Pt_faction_boss_rank => ({
  name: guild.name,
  hurt,
  people_num: people.size,
});

function secondOfDay(time: string): number {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map(Number);
  return hours * 3600 + minutes * 60 + seconds;
}

/** One guild boss of a world: who fights it, and how much each guild has hurt it. */
export class BossRound {
  readonly boss: SharedBoss;
  readonly fighters = new Map<Player, Fighter>();
  readonly efforts = new Map<Guild, Effort>();

  constructor(
    readonly world: World,
    readonly row: BossRow,
  ) {
    const now = (): number => world.game.seconds;
    this.boss = new SharedBoss({ initHp: row.hp_limit, strength: 0, revival: row.resurrection, now });
  }

  get isInWindow(): boolean {
    const now = secondOfDay(new Date(this.world.game.now()).toTimeString().slice(0, 8));
    const [from, to] = this.row.time_limit;
    return secondOfDay(from) <= now && now < secondOfDay(to);
  }

  get players(): Player[] {
    return [...this.fighters.keys()];
  }

  /** The guild with the most damage comes first. */
  get ranking(): Effort[] {
    return [...this.efforts.values()].sort((a, b) => b.hurt - a.hurt);
  }

  get message(): Pt_faction_boss {
    const { boss, row } = this;
    const living = this.isInWindow ? BossState.open : BossState.closed;
    return {
      boss_id: row.id,
      type: boss.isAlive ? living : BossState.killed,
      list: this.ranking.map(rankMessage),
      boss_hp: boss.hp,
      init_hp: row.hp_limit,
    };
  }

  enter(player: Player, guild: Guild): void {
    const effort = this.efforts.get(guild) ?? newEffort(guild);
    this.efforts.set(guild, effort);
    effort.people.add(player);
    const team = teamOf(player);
    const strength = player.isBot ? this.row.hp_limit * BOT_SHARE * (0.8 + 0.4 * player.game.random()) : team.strength;
    this.fighters.set(player, { player, effort, team, strength });
    this.boss.enter(team);
  }

  leave(player: Player): void {
    this.fighters.delete(player);
    this.boss.leave(player.id);
  }

  /** Lets a second pass. Returns who dealt the last hit if the boss fell in it. */
  fight(): Fighter | undefined {
    const { limit = 0, property: [[, bonus = 0] = []] = [] } = this.world.game.st.getInspireData(CHEERS) ?? {};
    const fighters = [...this.fighters.values()];
    for (const { player, effort, team, strength } of fighters) {
      const rate = 1 + (Math.min(limit, cheersOf(effort)) * bonus) / WHOLE;
      team.strength = player.isBot || player.isOnline ? Math.ceil(strength * rate) : 0;
      team.hurt = 0;
    }
    const { isBeaten } = this.boss.pass();
    for (const { player, effort, team } of fighters) {
      effort.hurt += team.hurt;
      if (team.hurt > 0) effort.strikers.add(player);
    }
    return isBeaten ? fighters.findLast(({ team }) => team.hurt > 0) : undefined;
  }

  /** Returns whether the boss has come back. Its ranking stays until then. */
  tryRevival(): boolean {
    const { hasRevived } = this.boss.pass();
    if (hasRevived) this.efforts.clear();
    return hasRevived;
  }
}
