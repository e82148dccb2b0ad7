import type { Hero } from '#server/features/heroes/Hero';
import type { Game } from './Game';
import type { Player } from './Player';
import type { World } from './World';

export { Deed } from '#src/config/deeds';

/**
 * Creates an event. Listeners run in the order in which their files load, and one that throws doesn't stop the rest.
 */
function moment<Subject extends { readonly game: Game }>(name: string) {
  const listeners: ((subject: Subject) => void)[] = [];
  return {
    on: (listener: (subject: Subject) => void) => void listeners.push(listener),
    happen(subject: Subject) {
      for (const listener of listeners) {
        try {
          listener(subject);
        } catch (error) {
          subject.game.log(`failed at ${name}:`, error);
        }
      }
    },
  };
}

/** A player has logged in. Pushes sent now arrive before the login's reply. */
export const login = moment<Player>('login');
/** A player's connection has ended. */
export const logout = moment<Player>('logout');
/** The team has a new hero. */
export const heroJoined = moment<{ readonly game: Game; readonly player: Player; readonly hero: Hero }>('hero joined');
/** A player has more or fewer of some items. Happens once for all changes of a request, when that has been handled. */
export const itemsChanged = moment<{
  readonly game: Game;
  readonly player: Player;
  readonly kinds: ReadonlySet<number>;
}>('items changed');
/** A player no longer needs an item on offer, or needs it again. Whoever lists offers sends them anew. */
export const needsChanged = moment<Player>('needs changed');
/** A friendship of the player has begun or ended. */
export const friendsChanged = moment<Player>('friends changed');
/** The attributes of an online player's heroes have changed. */
export const teamChanged = moment<Player>('team changed');
/** A player has done something that tasks may count. */
export const deed = moment<{ readonly game: Game; readonly player: Player; readonly kind: number }>('deed');
/**
 * Reports a deed, such as `did(player, Deed.arena)`. A fight that has cost several challenges counts as many times. Nobody
 * counts what bots do.
 */
export function did(player: Player, kind: number, times = 1): void {
  if (player.isBot) return;
  for (let time = 0; time < times; time++) deed.happen({ game: player.game, player, kind });
}

/** Fires every second while somebody is online. */
export const second = moment<World>('second');

export function passSecond(game: Game): void {
  // Also without players, so that the game notices when the machine's clock is set back.
  game.now();
  for (const world of game.worlds.values()) {
    if (world.online.length > 0) second.happen(world);
  }
}
