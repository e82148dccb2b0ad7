import type { Id } from '#src/proto';
import type { Game } from './Game';
import { Player, type PlayerStart } from './Player';
import type { ServerInfo } from './servers';
import { looksOf } from './words';

/** The names of bots that every world gets with its first login, in the form of `looksOf`. */
const reserved = new Set<string>();

/** Keeps the first player of a world from taking the name of a bot that is yet to come. */
export const reserveName = (nickname: string): void => void reserved.add(looksOf(nickname));

/** One game server of the list, with the roles that were created on it. */
export class World {
  private readonly byId = new Map<Id, Player>();
  private readonly byAccount = new Map<string, Player>();
  private readonly byName = new Map<string, Player>();
  private readonly looks = new Set<string>();

  constructor(
    readonly game: Game,
    readonly info: ServerInfo,
  ) {}

  get players(): Player[] {
    return [...this.byId.values()];
  }

  get online(): Player[] {
    return this.players.filter((player) => player.isOnline);
  }

  playerById(id: Id): Player | undefined {
    return this.byId.get(id);
  }

  playerOfAccount(account: string): Player | undefined {
    return this.byAccount.get(account);
  }

  playerByName(nickname: string): Player | undefined {
    return this.byName.get(nickname);
  }

  /** Whether a player has this name, or one that looks the same. */
  isTaken(nickname: string): boolean {
    const looks = looksOf(nickname);
    return reserved.has(looks) || this.looks.has(looks);
  }

  /** The caller has checked that account and name are free. */
  add(start: PlayerStart): Player {
    return this.register(new Player(this, start));
  }

  /** Adds a new or loaded player to the indexes. */
  register(player: Player): Player {
    this.byId.set(player.id, player);
    if (player.account !== undefined) this.byAccount.set(player.account, player);
    // In older saves a bot can have a player's name.
    const namesake = this.byName.get(player.nickname);
    if (!namesake || namesake.isBot) this.byName.set(player.nickname, player);
    this.looks.add(looksOf(player.nickname));
    return player;
  }
}
