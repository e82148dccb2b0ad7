import type { Player } from './Player';
import { Code, refuse } from './Refusal';
import { stateOf } from './stateOf';

/** Limits how often a player can write to others: `most` times in a row, and in the long run once in `ms`. */
export class Pace {
  private readonly stateOf = stateOf((_: Player) => ({ restedAt: 0 }));

  constructor(
    private readonly ms: number,
    private readonly most: number,
  ) {}

  /** Refuses a player who has written too much lately. */
  demand(player: Player): void {
    const { restedAt } = this.stateOf(player);
    if (restedAt > player.game.now() + (this.most - 1) * this.ms) refuse(Code.chatTooFast);
  }

  count(player: Player): void {
    const state = this.stateOf(player);
    state.restedAt = Math.max(state.restedAt, player.game.now()) + this.ms;
  }
}
