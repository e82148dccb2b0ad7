import type { Player } from './Player';
import { Code, refuse } from './Refusal';
import { stateOf } from './stateOf';

/** Limits how often a player can reach others: `most` times in a row, and in the long run once in `ms`. */
export class Pace {
  private readonly stateOf = stateOf((_: Player) => ({ restedAt: 0 }));

  constructor(
    private readonly ms: number,
    private readonly most: number,
  ) {}

  isTooFast(player: Player): boolean {
    return this.stateOf(player).restedAt > player.game.now() + (this.most - 1) * this.ms;
  }

  /** Refuses a player who has written too much lately. */
  demand(player: Player): void {
    if (this.isTooFast(player)) refuse(Code.chatTooFast);
  }

  count(player: Player): void {
    const state = this.stateOf(player);
    state.restedAt = Math.max(state.restedAt, player.game.now()) + this.ms;
  }
}
