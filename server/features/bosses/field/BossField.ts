import { Currency, pay } from '#server/features/assets';
import type { Gift } from '#server/features/bag/gifts';
import { requireLevels } from '#server/features/heroes/Hero';
import { pushInspireBonus } from '#server/features/inspireBonus';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { World } from '#server/game/World';
import { WHOLE } from '#src/config/units';
import type { Id } from '#src/proto';
import { giveDrops } from '../drops';
import { type BossTeam, isTeamAlive } from '../SharedBoss';
import { teamOf } from '../teams';
import { Hunters } from './Hunters';
import { type FieldBossRow, Lair } from './Lair';

const Revival = { safeZone: 1, inPlace: 2 } as const;

/** The client's clock may be this many seconds ahead. */
const TOLERANCE = 2;
const BOSS = '首领';

/** A player at a boss. */
export interface Stay {
  readonly player: Player;
  readonly lair: Lair;
  readonly team: BossTeam;
  /** The team's damage per second without inspires. */
  readonly strength: number;
  readonly hp: readonly number[];
  inspired: number;
  /** When the dead player is moved out of the fight, in seconds. */
  waitsUntil?: number;
}

/**
 * Inspires by copy. They last until the boss dies. Whoever isn't there then keeps them for its next life, since he has
 * got nothing for them.
 */
const inspiresOf = keptState('bosses.field.inspires', (_: Player) => new Map<number, number>());

/** The rules and messages that differ between modes. */
export interface FieldMode {
  /** Rows of `cfg_instance` and `cfg_inspire`. */
  readonly copyType: number;
  readonly inspireType: number;
  readonly rows: (world: World) => Iterable<FieldBossRow>;
  readonly hunters: readonly string[];
  readonly notify: {
    second(stay: Stay): void;
    death(player: Player, deaths: number, killer: string): void;
    putOut(stay: Stay): void;
    /** `gift` is undefined for everybody but the owner. */
    drops(player: Player, gift?: Gift): void;
    pk(player: Player, other: BossTeam, flag: number): void;
    revival?(world: World, lair: Lair): void;
  };
}

/** The bosses of a mode in one world, and the players fighting them. */
export class BossField {
  readonly lairs: ReadonlyMap<number, Lair>;
  private readonly stays = new Map<Player, Stay>();
  /** When the players who have fallen may fight again without paying, in seconds. It also holds after an exit. */
  private readonly revivals = new WeakMap<Player, number>();
  private readonly hunters: Hunters;

  constructor(
    private readonly world: World,
    private readonly mode: FieldMode,
  ) {
    const { game } = world;
    const tell = this.tell.bind(this);
    this.lairs = new Map([...mode.rows(world)].map((row) => [row.id, new Lair(row, game, tell)]));
    this.hunters = new Hunters(game, mode.hunters);
  }

  /** The map on which the bosses stand. */
  get safeZone(): number | undefined {
    const [first] = this.lairs.values();
    return first?.row.map_safety_id;
  }

  stayOf(player: Player): Stay | undefined {
    return this.stays.get(player);
  }

  // ── Requests ──

  enter(player: Player, copyId: number): void {
    const lair = this.lairs.get(copyId) ?? refuse(Code.badRequest);
    const { lvl_limit } = lair.row;
    if (lvl_limit) requireLevels(player, lvl_limit);
    if (!lair.boss.isAlive) refuse(Code.bossDead);
    this.demandRevival(player);
    this.leave(player);
    const team = teamOf(player);
    const { strength, heroes } = team;
    const inspired = inspiresOf(player).get(copyId) ?? 0;
    const stay = { player, lair, team, strength, hp: heroes.map(({ maxHp }) => maxHp), inspired };
    this.stays.set(player, stay);
    this.raiseHp(stay);
    lair.boss.enter(team);
  }

  /** Takes the player out of the fight. The inspires stay valid for the next one against the same boss. */
  leave(player: Player): void {
    const stay = this.stays.get(player);
    if (!stay) return;
    this.stays.delete(player);
    stay.lair.boss.leave(player.id);
    stay.lair.duels.leave(stay.team);
  }

  attack(player: Player, targetId: Id): void {
    const { lair, team } = this.fightOf(player);
    if (!isTeamAlive(team)) refuse(Code.badRequest);
    // Clients hear of others who fall or leave once a second.
    const target = lair.boss.teams.get(targetId) ?? refuse(Code.playerLeft);
    if (!isTeamAlive(target)) refuse(Code.rivalFallen);
    if (target === team) refuse(Code.badRequest);
    lair.duels.attack(team, target);
  }

  inspirations(player: Player): number {
    return this.fightOf(player).inspired;
  }

  /** Whether the player has inspires for another fight. */
  keepsInspires(player: Player): boolean {
    return inspiresOf(player).size > 0;
  }

  inspire(player: Player): number {
    const stay = this.fightOf(player);
    const { inspire1 = [] } = this.inspireRow ?? {};
    const [, price] = inspire1[stay.inspired] ?? refuse(Code.noTriesLeft);
    pay(player, [[Currency.diamond, price]]);
    stay.inspired++;
    inspiresOf(player).set(stay.lair.row.id, stay.inspired);
    pushInspireBonus(player, this.mode.inspireType);
    this.raiseHp(stay);
    return stay.inspired;
  }

  private raiseHp(stay: Stay): void {
    const factor = 1 + this.bonusOf(stay);
    for (const [index, hero] of stay.team.heroes.entries()) {
      const maxHp = Math.floor(stay.hp[index]! * factor);
      if (hero.hp > 0) hero.hp += maxHp - hero.maxHp;
      hero.maxHp = maxHp;
    }
  }

  revive(player: Player, kind: number): void {
    const stay = this.fightOf(player);
    if (stay.waitsUntil === undefined) refuse(Code.badRequest);
    if (kind === Revival.inPlace) {
      pay(player, this.copyRow?.reborn_cost?.slice(0, 1) ?? []);
      stay.waitsUntil = undefined;
      this.revivals.delete(player);
      stay.lair.boss.revive(player.id);
      return;
    }
    this.demandRevival(player);
    this.leave(player);
  }

  private demandRevival(player: Player): void {
    const wait = (this.revivals.get(player) ?? 0) - player.game.seconds;
    if (wait > 0) refuse(Code.reviving, Math.ceil(wait));
  }

  // ── Time ──

  pass(): void {
    const stays = [...this.stays.values()];
    for (const stay of stays) stay.team.strength = this.strengthOf(stay);
    this.hunters.act([...this.lairs.values()], new Set(stays.map(({ team }) => team)));
    for (const lair of this.lairs.values()) this.passAt(lair);
    for (const stay of [...this.stays.values()]) {
      if (stay.waitsUntil === undefined || stay.waitsUntil > this.world.game.seconds) continue;
      this.leave(stay.player);
      this.mode.notify.putOut(stay);
    }
  }

  private passAt(lair: Lair): void {
    const { boss, duels } = lair;
    if (boss.isAlive && boss.teams.size === 0) return;
    const holder = boss.owner;
    const attackers = new Map(Array.from(boss.teams.values(), (team) => [team, duels.attackersOf(team)]));
    const { fallen, isBeaten, hasRevived } = boss.pass();
    const visitors = [...this.stays.values()].filter((stay) => stay.lair === lair);
    for (const { team, killer } of fallen) {
      const winner = duels.fall(team, attackers.get(team)!, killer);
      if (winner && team === holder) boss.owner = winner;
      this.onDeath(team, (winner ?? killer)?.nickname ?? BOSS);
    }
    if (isBeaten) this.onBeaten(lair, visitors);
    else for (const stay of visitors) this.mode.notify.second(stay);
    if (hasRevived) this.mode.notify.revival?.(this.world, lair);
  }

  private onDeath(team: BossTeam, killer: string): void {
    const player = this.playerOf(team);
    const stay = player && this.stays.get(player);
    if (!stay) return;
    const deaths = stay.lair.noteDeath(player.id);
    const { reborn_time = [], reborn_lag = 0 } = this.copyRow ?? {};
    const [, wait = 0] = reborn_time[Math.min(deaths, reborn_time.length) - 1] ?? [];
    stay.waitsUntil = player.game.seconds + wait + reborn_lag;
    this.revivals.set(player, player.game.seconds + wait - TOLERANCE);
    this.mode.notify.death(player, deaths, killer);
  }

  private onBeaten(lair: Lair, visitors: readonly Stay[]): void {
    const { owner } = lair.boss;
    // Nobody can look at a bot that hunts here, or befriend it.
    const isPlayer = visitors.some(({ team }) => team === owner);
    if (owner) lair.noteOwner(owner.nickname, isPlayer ? owner.id : 0);
    lair.duels.clear();
    lair.deaths.clear();
    for (const { player, team } of visitors) {
      inspiresOf(player).delete(lair.row.id);
      this.leave(player);
      this.revivals.delete(player);
      this.mode.notify.drops(player, team === owner ? giveDrops(player, lair.row) : undefined);
    }
  }

  /** Sends the state of a duel, unless the team is a bot's. */
  private tell(team: BossTeam, other: BossTeam, flag: number): void {
    const player = this.playerOf(team);
    if (player) this.mode.notify.pk(player, other, flag);
  }

  // ── Lookups ──

  private playerOf({ id }: BossTeam): Player | undefined {
    for (const { player } of this.stays.values()) if (player.id === id) return player;
    return undefined;
  }

  private fightOf(player: Player): Stay {
    return this.stays.get(player) ?? refuse(Code.badRequest);
  }

  private strengthOf(stay: Stay): number {
    const { lair, team, strength } = stay;
    const { boss, row } = lair;
    const isOwner = boss.owner === team;
    const [, , raise = 0] = (isOwner && row.attribute?.findLast(([players]) => players < boss.teams.size)) || [];
    return Math.floor(strength * (1 + this.bonusOf(stay) + raise / WHOLE));
  }

  private bonusOf({ inspired }: Stay): number {
    return (inspired * (this.inspireRow?.property?.[0]?.[1] ?? 0)) / WHOLE;
  }

  private get copyRow() {
    return this.world.game.st.getCopyOneData(this.mode.copyType);
  }
  private get inspireRow() {
    return this.world.game.st.getInspireData(this.mode.inspireType);
  }
}
