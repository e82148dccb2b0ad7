import type { Id } from '#src/proto';
import type { PlayerOpt } from './PlayerOpt';
import { PlayerOptMenu } from './PlayerOptMenu';

/** The action menu for the players of a list that others join and leave. */
export class ListMenu {
  /** The player for whom it was opened last. */
  private chosen: Id = 0;

  open(id: Id, actions: readonly PlayerOpt[]): void {
    this.chosen = id;
    void m.common_popUp_m.showPlayerOpt(id, actions);
  }

  /** Closes the menu if its player has left the list. Call it after each change. */
  follow(listed: readonly Id[]): void {
    if (!listed.includes(this.chosen)) m.uiMgr.shownUI(PlayerOptMenu)?.closeFor(this.chosen);
  }
}
