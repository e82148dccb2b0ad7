import { remove, sumBy } from 'es-toolkit';
import { totalPower } from '#server/features/heroes/attributes';
import { keptClass, keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { World } from '#server/game/World';
import { looksOf } from '#server/game/words';

/** A smaller number is a higher post. */
export const Post = { master: 1, deputy: 2, elder: 3, member: 4 } as const;

export interface Member {
  readonly player: Player;
  post: number;
  /** The player's total contribution to the guild. */
  contribution: number;
}

/** The unit of `need_combat`. */
const POWER_UNIT = 10_000;

/** Initial values, which let a bot guild look long established. */
export interface GuildStart {
  readonly level?: number;
  readonly funds?: number;
  readonly bulletin?: string;
  readonly needCombat?: number;
  readonly isSettlement?: boolean;
}

/** A guild with its members and buildings. The hall's level is the guild's level. */
export class Guild {
  readonly id: number;
  readonly foundedAt: number;
  readonly members: Member[] = [];
  /** The applicants, with the time of each application. */
  readonly applications = new Map<Player, number>();
  level: number;
  centreLevel = 1;
  shopLevel = 1;
  campLevel = 1;
  funds: number;
  bulletin: string;
  /** Fight power that newcomers need, in ten thousands. */
  needCombat: number;
  /** Whether applicants with enough power join without review. */
  acceptsAll = false;
  /** Whether bots have founded it. They never leave it to a player. */
  isSettlement: boolean;

  constructor(
    readonly world: World,
    readonly name: string,
    { level = 1, funds = 0, bulletin = '', needCombat = 0, isSettlement = false }: GuildStart = {},
  ) {
    this.id = world.game.nextId();
    this.foundedAt = world.game.seconds;
    this.level = level;
    this.funds = funds;
    this.bulletin = bulletin;
    this.needCombat = needCombat;
    this.isSettlement = isSettlement;
  }

  get row() {
    return this.world.game.st.getGuildLvInfo(this.level) ?? refuse(Code.notOpen);
  }

  get master(): Member {
    return this.members.find(({ post }) => post === Post.master)!;
  }

  get online(): Player[] {
    return this.members.map(({ player }) => player).filter((player) => player.isOnline);
  }

  get power(): number {
    return sumBy(this.members, ({ player }) => totalPower(player));
  }

  get freePlaces(): number {
    return Math.max(0, this.row.member_num - this.members.length);
  }

  get isFull(): boolean {
    return this.freePlaces === 0;
  }

  /** How many members hold a post. */
  count(wanted: number): number {
    return this.members.filter(({ post }) => post === wanted).length;
  }

  takes(player: Player): boolean {
    return !this.isFull && totalPower(player) >= this.needCombat * POWER_UNIT;
  }

  /** Refuses if the guild's funds are too low. */
  spend(funds: number): void {
    if (this.funds < funds) refuse(Code.notEnoughFunds);
    this.funds -= funds;
  }
}

keptClass('Guild', Guild);

const guildsIn = keptState('guild.guilds', (_: World): Guild[] => []);
const placeOf = keptState('guild.place', (_: Player): { guild?: Guild } => ({}));

export const guildsOf = (world: World): readonly Guild[] => guildsIn(world);
export const isNameTaken = (world: World, name: string): boolean =>
  guildsOf(world).some((guild) => looksOf(guild.name) === looksOf(name));
export const guildOf = (player: Player): Guild | undefined => placeOf(player).guild;

/** Returns the player's guild and member record. Refuses a player without a guild. */
export function membership(player: Player): { readonly guild: Guild; readonly member: Member } {
  const guild = guildOf(player) ?? refuse(Code.noGuild);
  return { guild, member: memberIn(guild, player)! };
}

export const memberIn = (guild: Guild, player: Player): Member | undefined =>
  guild.members.find((member) => member.player === player);

/** Returns the player's guild. Refuses a player whose post is below `lowest`. */
export function officeOf(player: Player, lowest: number): Guild {
  const { guild, member } = membership(player);
  if (member.post > lowest) refuse(Code.noRight);
  return guild;
}

export function found(master: Player, name: string, start?: GuildStart): Guild {
  const guild = new Guild(master.world, name, start);
  guildsIn(master.world).push(guild);
  join(guild, master, Post.master);
  return guild;
}

export function join(guild: Guild, player: Player, post: number = Post.member): void {
  guild.members.push({ player, post, contribution: 0 });
  placeOf(player).guild = guild;
  for (const listener of changes) listener(player);
  did(player, Deed.joinGuild);
}

/** Makes a member the master. The former one becomes an ordinary member. */
export function handOver(guild: Guild, heir: Member): void {
  guild.master.post = Post.member;
  heir.post = Post.master;
}

export function leave(guild: Guild, player: Player): void {
  remove(guild.members, (member) => member.player === player);
  placeOf(player).guild = undefined;
  for (const listener of changes) listener(player, guild);
}

export function dissolve(guild: Guild): void {
  remove(guildsIn(guild.world), (other) => other === guild);
  for (const { player } of [...guild.members]) leave(guild, player);
}

type MembershipListener = (player: Player, left?: Guild) => void;

const changes: MembershipListener[] = [];

/** Registers a listener for joining or leaving a guild, for benefits that depend on membership. */
export const onMembership = (listener: MembershipListener): void => void changes.push(listener);
