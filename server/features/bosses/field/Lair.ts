import type { Game } from '#server/game/Game';
import type { Id } from '#src/proto';
import { SharedBoss } from '../SharedBoss';
import { Duels } from './Duels';

export type FieldBossRow = Tables['cfg_instanceBossWorld'] | Tables['cfg_instanceBossRadiation'];

interface OwnerRecord {
  readonly nickname: string;
  readonly role_id: Id;
  readonly get_time: number;
}

const DEFAULTS = { hp: 10_000, strike: 10, revival: 180 };
const KEPT_OWNERS = 5;

/** One boss and the place where it is fought. */
export class Lair {
  readonly boss: SharedBoss;
  readonly duels: Duels;
  /** The recent winners of its drops, latest first. */
  owners: readonly OwnerRecord[] = [];
  /** How often each player has fallen since the boss came. */
  readonly deaths = new Map<Id, number>();

  constructor(
    readonly row: FieldBossRow,
    private readonly game: Game,
    tell: ConstructorParameters<typeof Duels>[1],
  ) {
    const { hp_limit = DEFAULTS.hp, minus_hp = DEFAULTS.strike, reborn_cd = DEFAULTS.revival } = row;
    this.boss = new SharedBoss({
      initHp: hp_limit,
      strength: minus_hp,
      revival: reborn_cd,
      now: () => game.seconds,
    });
    this.duels = new Duels(this.boss, tell);
  }

  noteOwner(nickname: string, role_id: Id): void {
    const record = { nickname, role_id, get_time: this.game.seconds };
    this.owners = [record, ...this.owners].slice(0, KEPT_OWNERS);
  }

  /** Returns how often the player has fallen by now. */
  noteDeath(playerId: Id): number {
    const count = (this.deaths.get(playerId) ?? 0) + 1;
    this.deaths.set(playerId, count);
    return count;
  }

  /** The boss's entry in the boss list of either mode. */
  get state() {
    const { row, boss, owners } = this;
    return {
      id: row.id,
      boss_id: row.boss_id[0]!,
      boss_alive: boss.isAlive ? 1 : 0,
      team_num: boss.teams.size,
      boss_init_hp: boss.plan.initHp,
      boss_now_hp: boss.hp,
      cool_time: boss.coolTime,
      role_info_list: [...owners],
    };
  }

  /** The boss's HP, as sent to the players who fight it. */
  get bossInfo() {
    return { boss_id: this.row.boss_id[0]!, now_hp: this.boss.hp, init_hp: this.boss.plan.initHp };
  }
}
