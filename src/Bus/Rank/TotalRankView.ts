/*
 * Draws one leaderboard with the player's own rank and score. The caller passes in a board that
 * also carries the function to fetch it again. A new day or a reconnect calls that function, and
 * the result is drawn only if the same board is still open.
 */
import { classHead } from '#src/Bus/Common/classHead';
import { ResConfig } from '#src/config/ResConfig';
import { NEW_DAY_EVENT, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_ranking_role_list } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { TotalRankViewUI } from '#src/ui/scenes/RankRush/TotalRankViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { PODIUM, podiumBadge, podiumGround, ROW_GROUND, showRival } from './boardLook';
import { BoardId } from './rankTypes';

declare global {
  interface Views {
    TotalRankView: TotalRankView;
  }
}

type RankCell = CellOf<TotalRankViewUI['rank_list']>;

const { common2 } = ResConfig.engineUIRes.atlas;

export interface Board {
  /** Row of `cfg_ranking`. */
  readonly rank_id: number;
  /**
   * Text that is ready for display, unlike the numeric score.
   */
  readonly my_rank: string;
  readonly rank_score: number;
  readonly rank_list: readonly Pt_ranking_role_list[];
  /**
   * The view stores this function and calls it as its own member, so it must not rely on `this`
   * being the board. Without a result the old rows stay.
   */
  fetchAgain(): Promise<Board | undefined>;
}

/** Shows a leaderboard. All board tabs share this view. */
export class TotalRankView extends UIPanel<TotalRankViewUI> {
  static readonly _name = 'TotalRankView';
  static readonly ress = [...TotalRankViewUI.ress, 'res/atlas/uiRes/arena.atlas', common2];
  override layerType = LayerType.UseCommonTabViewLayer;

  /**
   * Decides how drawRow formats scores, and lets refetch recognise a reply for a board that has
   * been left.
   */
  private boardId = 0;
  private fetchAgain: Board['fetchAgain'] | undefined;

  override afterInit(): void {
    this.ui = new TotalRankViewUI();
    const { rank_list } = this.ui;
    cellsOf(rank_list, {
      draw: (cell, player: Pt_ranking_role_list, index) => this.drawRow(cell, player, index + 1),
      tap: ({ role_id }) => showRival(role_id),
    });
  }

  override afterShow(): void {
    for (const event of [NEW_DAY_EVENT, RECONNECTED_EVENT] as const) this.whileShown(event, this.refetch);
  }

  override onUpdateUI(board: Board): void {
    this.draw(board);
    // Only a newly opened board starts at the top. A refetch calls draw directly and leaves the
    // scroll position alone.
    this.ui.rank_list.scrollTo(0);
  }

  private draw({ rank_id, my_rank, rank_score, rank_list: board, fetchAgain }: Board): void {
    // Set before the list is filled, since the rows read it when they are drawn.
    this.boardId = rank_id;
    this.fetchAgain = fetchAgain;
    const { lab_title, lab_mine, lab_myScore, lab_myRank, lab_rule, nullTip, rank_list } = this.ui;
    const { detail = '', rule } = m.rank_m.getRankItem(rank_id) ?? {};
    lab_title.text = `玩家${detail}`;
    lab_mine.text = `我的${detail}：`;
    lab_myScore.text = scoreText(rank_id, rank_score);
    lab_myRank.text = my_rank;
    lab_rule.text = String(rule ?? '');
    nullTip.visible = board.length === 0;
    // Sorting works in place, so it is done on a copy to leave the caller's board unchanged.
    rank_list.array = [...board].sort((a, b) => a.rank - b.rank);
  }

  /** By the time of the reply the player may have closed the page, or opened another board. */
  private async refetch(): Promise<void> {
    const board = await this.fetchAgain?.();
    if (board && this.isShow() && board.rank_id === this.boardId) this.draw(board);
  }

  private drawRow(cell: RankCell, rival: Pt_ranking_role_list | undefined, place: number): void {
    if (!rival) return;
    // `place` is the position in the sorted list, counted from 1, and picks the podium images. The
    // printed number further down is the rank sent by the server.
    const isOnPodium = place <= PODIUM;
    cell.img_bg.skin = isOnPodium ? podiumGround(place) : ROW_GROUND;
    cell.badge.visible = isOnPodium;
    if (isOnPodium) cell.badge.skin = podiumBadge(place);
    // The badge stands for the number on the podium rows.
    cell.rank.text = isOnPodium ? '' : String(rival.rank);
    cell.head.skin = classHead(rival.hero_type_id);
    cell.name.text = rival.name;
    cell.score.text = scoreText(this.boardId, rival.score);
  }
}

/** Formats a score. On the lair climb board the score is a stage id. */
export function scoreText(boardId: number, score: number): string {
  if (boardId !== BoardId.climb) return FormatUtil.numTranfer(score, 0);
  // Score 225101 with a row of tier 1 and level 3 gives "1-3". A score without a row, such as 0,
  // gives the text for no cleared stage.
  const stage = m.st.table.cfg_instanceZombie.row(score);
  return stage ? `${stage.instance_tier}-${stage.instance_lv}` : '未通关任何层数';
}
