import type { TacTicsInfo } from './TacTicsInfo';
import { ETacTicsState } from './tacTicsState';

/** Sort order: unlockable tactics, then unlocked ones, then locked ones. */
const ranks = { [ETacTicsState.CAN_ACT]: 0, [ETacTicsState.ACT]: 1, [ETacTicsState.NO_ACT]: 2 };

/** Sorts in place: the selected tactic comes first. */
export function sortTactics(tactics: TacTicsInfo[], selected: TacTicsInfo): void {
  const rankOf = (info: TacTicsInfo): number =>
    info === selected ? -1 : ranks[m.tacTics.cache.getState(info.cfg_tac.type)];
  tactics.sort((a, b) => rankOf(a) - rankOf(b) || a.tacticsId - b.tacticsId);
}
