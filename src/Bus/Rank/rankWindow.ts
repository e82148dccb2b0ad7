import { TopCoinType } from '#src/config/currency';
import { PvpRatingView } from './PvpRatingView';
import { NOT_RANKED, RATING_VIEW_ID, rankViewType } from './rankTypes';
import { TotalRankView } from './TotalRankView';

/** A board's page key is this name combined with the board id. */
export const BOARD_PAGE = TotalRankView._name;
const coinTypes = [TopCoinType.gold_coin, TopCoinType.diamond];

export function registBoard(boardId: number): void {
  const row = m.rank_m.getRankItem(boardId);
  if (!row) return;
  const hide = (): void => m.uiMgr.hideUI(TotalRankView);
  m.common_tab.registETabBtn({
    type: rankViewType,
    coinTypes,
    showName: row.ranking_name,
    viewTitle: row.ranking_name,
    icon: row.icon ?? '',
    uiKey: BOARD_PAGE + boardId,
    sortPriority: row.order ?? Number.MAX_VALUE,
    onSelect: () => showBoard(boardId),
    onUnSelect: hide,
    onClickBackBtn: hide,
  });
}

async function showBoard(boardId: number): Promise<void> {
  const { model } = m.rank_m;
  if (!(await model.reqRankData(boardId)) || !model.rank_data) return;
  const { rank_id, score, role_list } = model.rank_data;
  const data = { rank_id: boardId, my_rank: rank_id ? String(rank_id) : NOT_RANKED, rank_score: score };
  await m.uiMgr.showAndUpdateUI(TotalRankView, { ...data, rank_list: role_list });
}

export function registRating(): void {
  const row = m.st.getUIViewItem(RATING_VIEW_ID);
  if (!row) return;
  const hide = (): void => m.uiMgr.hideUI(PvpRatingView);
  m.common_tab.registETabBtn({
    type: rankViewType,
    coinTypes,
    showName: row.name,
    viewTitle: row.name,
    uiKey: row.view || PvpRatingView._name,
    icon: row.btnpath ?? '',
    viewId: RATING_VIEW_ID,
    onSelect: () => m.uiMgr.showUI(PvpRatingView),
    onUnSelect: hide,
    onClickBackBtn: hide,
  });
}
