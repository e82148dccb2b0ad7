import { writeFrame } from '#server/net/frame';
import type { Draft, Replies } from '#src/proto';
import { keptClass } from './keptState';
import type { World } from './World';

/** Rivals are fought, ranked and join teams and guilds. Wanderers only walk about and chat. */
export type BotKind = 'rival' | 'wanderer';

export interface PlayerStart {
  /** Bots have no account, so no client can log in as one. */
  readonly account?: string;
  readonly bot?: BotKind;
  readonly nickname: string;
  /** The class whose portrait represents the player. */
  readonly headIcon: number;
}

/** The connection that receives a player's frames. */
export interface Client {
  /** Whether it may send GM commands. */
  readonly isTester?: boolean;
  /** The name that its page gives itself on all its connections. A reloaded page has another one. */
  readonly page?: string | undefined;
  send(frame: Uint8Array): void;
}

/** A role on one server. Features store their own data for it with `keptState`. */
export class Player {
  readonly id: number;
  readonly account: string | undefined;
  /** Undefined for a role that a person plays. */
  readonly bot: BotKind | undefined;
  readonly nickname: string;
  readonly headIcon: number;
  readonly createdAt: number;
  /** When a hero last gained a level, 0 for never. */
  levelledUpAt = 0;
  /** When the player was last online. */
  leftAt: number;
  /** Undefined while the player is offline. */
  client: Client | undefined;

  constructor(
    readonly world: World,
    { account, bot, nickname, headIcon }: PlayerStart,
  ) {
    this.id = world.game.nextId();
    this.createdAt = world.game.seconds;
    this.leftAt = this.createdAt;
    this.account = account;
    this.bot = bot;
    this.nickname = nickname;
    this.headIcon = headIcon;
  }

  get game() {
    return this.world.game;
  }

  get isBot(): boolean {
    return this.bot !== undefined;
  }

  get isOnline(): boolean {
    return this.client !== undefined;
  }

  /** Sends a push. It is dropped while the player is offline. */
  push<Key extends keyof Replies>(id: Key, body: Draft<Replies[Key]>): void {
    pushTo([this], id, body);
  }
}

keptClass('Player', Player, ['client']);

/** Sends the same push to several players. */
export function pushTo<Key extends keyof Replies>(players: Iterable<Player>, id: Key, body: Draft<Replies[Key]>): void {
  let frame: Uint8Array | undefined;
  for (const { client } of players) {
    if (!client) continue;
    frame ??= writeFrame({ id, body });
    client.send(frame);
  }
}
