import { SharedBoss } from '#server/features/bosses/SharedBoss';
import { roleInfoOf, teamOf } from '#server/features/bosses/teams';
import { fightWithWounds } from '#server/fights/fight';
import { monsterFighters, oneByOne, playerFighters } from '#server/fights/fighters';
import type { Game } from '#server/game/Game';
import { type Player, pushTo } from '#server/game/Player';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { TRIAL_PASS_FIGHT_STATE, TRIAL_PASS_TYPE } from '#src/config/teamTrial';
import { type Pt_TrialPassMsg, type Pt_war_command, TrialMsg } from '#src/proto';

type Row = Tables['cfg_instanceBossTrialspass'];

/** Seconds that a client takes to bring its heroes before a boss. */
const WALK_IN = 4;
/** Minimum length of a boss fight in seconds, however strong the team is. Bots leave more time to the players. */
const SHORTEST_BOSS_FIGHT = { player: 10, bot: 45 };
/** Minimum number of seconds that a bot takes for the monsters of a pass. */
const SHORTEST_BOT_FIGHT = 30;

/** One goal of a layer. Its progress belongs to the whole team. */
export abstract class Pass {
  constructor(
    readonly row: Row,
    protected readonly game: Game,
  ) {}

  abstract readonly fighters: ReadonlyMap<Player, unknown>;
  abstract get isCleared(): boolean;
  protected abstract get progress(): Pick<Pt_TrialPassMsg, 'prog' | 'total'>;
  /** Returns the report that the player's client plays, if the pass has one. */
  abstract enter(player: Player): Pt_war_command | undefined;
  abstract leave(player: Player): void;
  abstract passSecond(): void;

  get message(): Pt_TrialPassMsg {
    const { END, FIGHTING, UNFIGHTING } = TRIAL_PASS_FIGHT_STATE;
    const openState = this.fighters.size > 0 ? FIGHTING : UNFIGHTING;
    return { id: this.row.id, ...this.progress, state: this.isCleared ? END : openState };
  }
}

interface Fight {
  /** Returns how many monsters have fallen by now. */
  readonly fallen: () => number;
  /** The kills that the client has reported. A bot's need no report. */
  reported: number;
  counted: number;
}

export class MonsterPass extends Pass {
  readonly fighters = new Map<Player, Fight>();
  private kills = 0;
  private seconds = 0;

  get isCleared(): boolean {
    return this.kills >= this.row.monster_num;
  }
  protected get progress() {
    return { prog: this.kills, total: this.row.monster_num };
  }

  /** A player faces as many monsters as are left. */
  enter(player: Player): Pt_war_command | undefined {
    if (player.isBot) {
      const fallen = this.pacedBy(teamOf(player).strength);
      this.fighters.set(player, { fallen, reported: Number.POSITIVE_INFINITY, counted: 0 });
      return undefined;
    }
    const monsters = this.monsters().slice(0, this.row.monster_num - this.kills);
    const heroes = [...playerFighters(player), ...monsters];
    const { report, falls } = fightWithWounds({ game: this.game, mapId: this.row.map_boss_id, heroes });
    const since = this.game.now();
    const fallen = () => monsters.filter((monster) => since + falls.get(monster)! <= this.game.now()).length;
    this.fighters.set(player, { fallen, reported: 0, counted: 0 });
    return report;
  }

  leave(player: Player): void {
    this.fighters.delete(player);
  }

  /** A kill that is reported too early counts once the monster has fallen. */
  reportKills(player: Player, count: number): void {
    const fight = this.fighters.get(player);
    if (!fight) return;
    fight.reported += count;
    this.count(fight);
  }

  passSecond(): void {
    this.seconds++;
    for (const fight of this.fighters.values()) this.count(fight);
  }

  private count(fight: Fight): void {
    const kills = Math.min(fight.reported, fight.fallen());
    this.kills = Math.min(this.row.monster_num, this.kills + kills - fight.counted);
    fight.counted = kills;
  }

  /** Bots fight only while the pass's seconds go by, which stand still when no player is there. */
  private pacedBy(strength: number): Fight['fallen'] {
    const since = this.seconds;
    const perSecond = this.row.monster_num * Math.min(strength / this.totalHp(), 1 / SHORTEST_BOT_FIGHT);
    return () => Math.floor((this.seconds - since) * perSecond);
  }

  private monsters() {
    return monsterFighters(this.game, oneByOne(this.row.boss_id));
  }

  private totalHp(): number {
    return this.monsters()
      .flatMap(({ heroatt }) => heroatt.att_list.filter(({ att_id }) => att_id === RoleAttrMap.hp))
      .reduce((sum, { att_value }) => sum + Number(att_value), 0);
  }
}

class BossPass extends Pass {
  /** The second in which each fighter joined. */
  readonly fighters = new Map<Player, number>();
  private readonly boss = new SharedBoss({
    initHp: this.row.hp_limit ?? 1,
    strength: this.row.minus_hp ?? 0,
    revival: Number.POSITIVE_INFINITY,
    now: () => this.game.seconds,
  });

  get isCleared(): boolean {
    return !this.boss.isAlive;
  }
  protected get progress() {
    return { prog: this.boss.hp, total: this.boss.plan.initHp };
  }

  enter(player: Player): undefined {
    this.fighters.set(player, this.game.seconds);
  }

  leave(player: Player): void {
    this.fighters.delete(player);
    this.boss.leave(player.id);
  }

  passSecond(): void {
    const { boss, fighters } = this;
    for (const [player, since] of fighters) {
      if (this.game.seconds - since >= WALK_IN && !boss.teams.has(player.id)) this.join(player);
    }
    const fallen = boss.pass().fallen.map(({ team }) => team.id);
    const role_list = [...boss.teams.values()].map(roleInfoOf);
    if (role_list.length > 0) pushTo([...fighters.keys()], TrialMsg.ON_PLAYER_UPDATE_IN_BOSS, { role_list });
    for (const player of fighters.keys()) if (fallen.includes(player.id)) this.leave(player);
  }

  private join(player: Player): void {
    const team = teamOf(player);
    const most = Math.ceil(this.boss.plan.initHp / SHORTEST_BOSS_FIGHT[player.isBot ? 'bot' : 'player']);
    this.boss.enter({ ...team, strength: Math.min(team.strength, most) });
  }
}

export const passOf = (row: Row, game: Game): Pass =>
  row.target_type === TRIAL_PASS_TYPE.BOSS ? new BossPass(row, game) : new MonsterPass(row, game);
