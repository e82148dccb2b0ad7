import { groupBy } from 'es-toolkit';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { onPush } from '#src/framework/network/onPush';
import { SUCCESS } from '#src/framework/network/replies';
import {
  type Pt_fighter_data,
  type Pt_ranking_activity_info,
  type Pt_war_command,
  RaceMsg,
  RatingMsg,
  type Sc_10660001,
} from '#src/proto';
import { PvpRatingView } from './PvpRatingView';
import { RankModel } from './RankModel';
import { RankRushView } from './RankRushView';
import { isClaimable } from './RushActivities';
import { BoardId, PvpRatingCopyID, RATING_VIEW_ID, rankViewType } from './rankTypes';
import { BOARD_PAGE, registBoard, registRating } from './rankWindow';

declare global {
  interface Modules {
    rank_m: RankModule;
  }
}

/** Result code when no rank rush is running. */
const CLOSED = 3000;

/** Leaderboards, rank rush races and rating fights. */
@Injectable(moduleInjector)
export class RankModule extends Module {
  static override readonly _name = 'rank_m';

  readonly model = new RankModel();
  /** The view ids that boards wait for. `rankId` holds the board at the same index. */
  readonly rankViewArr: number[] = [];
  readonly rankId: number[] = [];
  /** What a victory and a defeat mean for the player's points, and the opponent's name, in the current rating fight. */
  win_score = 0;
  loss_score = 0;
  battle_name = '';
  /** True until the rating page has been opened. After that its dot stays off. */
  is_first = true;
  pvpRankDot = 0;
  private isRushOpen = false;
  /** Reward rows by board id. */
  private _rush_map: Readonly<Record<number, Tables['cfg_rankingActivityAwards'][]>> = {};

  readonly initModule = (): void => {
    for (const { id, uiview_id } of m.st.table.cfg_ranking.rows.values()) {
      if (uiview_id) {
        this.rankViewArr.push(uiview_id);
        this.rankId.push(id);
      } else {
        this.registRankETabBtn(id);
      }
    }
    const awards = [...m.st.table.cfg_rankingActivityAwards.rows.values()];
    this._rush_map = groupBy(awards.reverse(), ({ ranking_id }) => ranking_id);
    m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
    const onRush = ({ res }: Sc_10660001): void => this.onRushOpen(res.result);
    onPush(RaceMsg.list, onRush, onRush);
    onPush(RaceMsg.changed, () => this.isRushOpen && this.onRedDot());
    onPush(RatingMsg.redDot, this.onPvpRankDot);
  };

  // ── The window ──

  readonly onFuncOpen = ({ view_id }: { readonly view_id: ViewId }): void => {
    const board = this.rankId[this.rankViewArr.indexOf(view_id)];
    if (board) this.registRankETabBtn(board);
    else if (view_id === RATING_VIEW_ID) registRating();
  };

  readonly registRankETabBtn = (boardId: number): void => registBoard(boardId);

  readonly showRankView = (boardId: number = BoardId.level): Promise<void> =>
    m.common_tab.showETabViewByType(rankViewType, BOARD_PAGE + boardId);

  readonly getRankItem = (boardId: number): Tables['cfg_ranking'] | undefined => m.st.table.cfg_ranking.row(boardId);
  readonly getRankAward = this.getRankItem;
  readonly getRankName = (boardId: number): string => this.getRankItem(boardId)?.ranking_name ?? '';

  // ── Rank rush ──

  readonly showRushRankView = async (): Promise<void> => {
    if (await askToOpen(RankRushView, this.model.reqRushData())) await m.uiMgr.showUI(RankRushView);
  };

  /** Returns the rewards of a board, highest id first. */
  readonly getRushMap = (boardId: number): readonly Tables['cfg_rankingActivityAwards'][] =>
    this._rush_map[boardId] ?? [];

  /** Returns the races with a claimable reward. */
  readonly checkRushIndex = (): Pt_ranking_activity_info[] =>
    (this.model.rush_data?.activity_list ?? []).filter((activity) =>
      this.getRushMap(activity.current_id).some((row) => isClaimable(activity, row)),
    );

  readonly rushRedDot = (): boolean => {
    if (this.model.rush_data) return this.checkRushIndex().length > 0;
    void this.model.reqRushData();
    return false;
  };

  readonly onRushOpen = (code: number | undefined): void => {
    this.isRushOpen = code === SUCCESS;
    if (code === CLOSED) {
      m.main_m.lockBtnById(MainButton.rankRush);
    } else if (code === SUCCESS) {
      m.main_m.unLockBtnById(MainButton.rankRush);
      this.onRedDot();
    }
  };

  readonly onRedDot = (): void => {
    this.model.rush_data = undefined;
    m.main_m.updateBtnById(MainButton.rankRush);
  };

  // ── Rating fights ──

  readonly showPvpRatingView = (): Promise<void> => m.common_tab.showETabViewByType(rankViewType, PvpRatingView._name);

  readonly redDot = (): boolean => this.pvpRankDot !== 0 && this.is_first;

  readonly onPvpRankDot = ({ red_dot }: { readonly red_dot: number }): void => {
    this.pvpRankDot = red_dot;
    m.main_m.updateBtnById(MainButton.rating);
  };

  /** Resolves when the fighters are ready. */
  readonly pvpRatingFight = (
    report: Pt_war_command,
    enemies: readonly Pt_fighter_data[],
    own: readonly Pt_fighter_data[],
  ): Promise<void> => m.battle_m.initPvpCmdFightByCmd(PvpRatingCopyID, report.war_heros, enemies, own, true);
}
