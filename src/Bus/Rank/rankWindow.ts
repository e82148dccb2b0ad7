/*
 * Adds the ranking pages to the tabbed window. All boards share one view class but each gets its
 * own page key, so selecting a tab requests that board's data and hands it to the shared view. The
 * rating page registers a view class of its own.
 */
import { addPage } from '#src/ui/tab/addPage';
import { PvpRatingView } from './PvpRatingView';
import { NOT_RANKED, RATING_VIEW_ID, rankViewType } from './rankTypes';
import { type Board, TotalRankView } from './TotalRankView';

/** A board's page key is this name combined with the board id. */
export const BOARD_PAGE = TotalRankView._name;

export function registBoard(boardId: number): void {
  const row = m.rank_m.getRankItem(boardId);
  if (!row) return;
  addPage(TotalRankView, {
    title: row.ranking_name,
    icon: row.icon,
    window: rankViewType,
    uiKey: BOARD_PAGE + boardId,
    sortPriority: row.order,
    onSelect: () => showBoard(boardId),
  });
}

async function showBoard(boardId: number): Promise<void> {
  const board = await fetchBoard(boardId);
  if (board) await m.uiMgr.showAndUpdateUI(TotalRankView, board);
}

async function fetchBoard(boardId: number): Promise<Board | undefined> {
  const { model } = m.rank_m;
  // A failed request or missing data yields undefined, and showBoard then leaves the view alone.
  if (!(await model.reqRankData(boardId)) || !model.rank_data) return undefined;
  const { rank_id, score, role_list } = model.rank_data;
  return {
    rank_id: boardId,
    my_rank: rank_id ? String(rank_id) : NOT_RANKED,
    rank_score: score,
    rank_list: role_list,
    fetchAgain: () => fetchBoard(boardId),
  };
}

export const registRating = (): void => addPage(PvpRatingView, RATING_VIEW_ID, { window: rankViewType });
