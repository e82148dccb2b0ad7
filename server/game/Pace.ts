import type { Player } from './Player';
import { Code, refuse } from './Refusal';
import { stateOf } from './stateOf';
import type { World } from './World';

/** Limits how often something can reach other players: `most` times in a row, and in the long run once in `ms`. */
export class Pace {
  private readonly stateOf = stateOf((_: Player | World) => ({ restedAt: 0 }));

  constructor(
    private readonly ms: number,
    private readonly most: number,
  ) {}

  isTooFast(owner: Player | World): boolean {
    return this.stateOf(owner).restedAt > owner.game.now() + (this.most - 1) * this.ms;
  }

  /** Refuses a player who has written too much lately. */
  demand(player: Player): void {
    if (this.isTooFast(player)) refuse(Code.chatTooFast);
  }

  count(owner: Player | World): void {
    const state = this.stateOf(owner);
    state.restedAt = Math.max(state.restedAt, owner.game.now()) + this.ms;
  }
}
