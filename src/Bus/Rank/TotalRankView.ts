import type { DisplayNode } from '#engine';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_ranking_role_list } from '#src/proto';
import { showNode, showSkin, showText } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { TotalRankViewUI } from '#src/ui/scenes/RankRush/TotalRankViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { PODIUM, podiumBadge, podiumGround, ROW_GROUND, showHead, showRival } from './boardLook';
import { BoardId } from './rankTypes';

declare global {
  interface Views {
    TotalRankView: TotalRankView;
  }
}

const { headicon, common1, common2 } = ResConfig.engineUIRes.atlas;

export interface Board {
  /** Row of `cfg_ranking`. */
  readonly rank_id: number;
  readonly my_rank: string;
  readonly rank_score: number;
  readonly rank_list: readonly Pt_ranking_role_list[];
}

/** One of the server's boards. Every board's tab shows this one view. */
export class TotalRankView extends UIPanel<TotalRankViewUI> {
  static readonly _name = 'TotalRankView';
  static readonly ress = [
    'Scenes/RankRush/TotalRankView.scene',
    'res/atlas/uiRes/arena.atlas',
    headicon,
    common1,
    common2,
  ];
  override layerType = LayerType.UseCommonTabViewLayer;

  private boardId = 0;

  override afterInit(): void {
    this.ui = new TotalRankViewUI();
    const { rank_list } = this.ui;
    untypedCellsOf<Pt_ranking_role_list>(rank_list, { tap: ({ role_id }) => showRival(role_id) });
    rank_list.renderHandler = (cell: DisplayNode, index: number) =>
      this.drawRow(cell, rank_list.getItem(index) as Pt_ranking_role_list | undefined, index + 1);
  }

  override onUpdateUI({ rank_id, my_rank, rank_score, rank_list: board }: Board): void {
    this.boardId = rank_id;
    const { lab_title, lab_mine, lab_myScore, lab_myRank, lab_rule, nullTip, rank_list } = this.ui;
    const { detail = '', rule } = m.rank_m.getRankItem(rank_id) ?? {};
    lab_title.text = `玩家${detail}`;
    lab_mine.text = `我的${detail}：`;
    lab_myScore.text = scoreText(rank_id, rank_score);
    lab_myRank.text = my_rank;
    lab_rule.text = String(rule ?? '');
    nullTip.visible = board.length === 0;
    rank_list.array = [...board].sort((a, b) => a.rank - b.rank);
    rank_list.scrollTo(0);
  }

  private drawRow(cell: DisplayNode, rival: Pt_ranking_role_list | undefined, place: number): void {
    if (!rival) return;
    const isOnPodium = place <= PODIUM;
    showSkin(cell, 'img_bg', isOnPodium ? podiumGround(place) : ROW_GROUND);
    showNode(cell, 'badge', isOnPodium);
    if (isOnPodium) showSkin(cell, 'badge', podiumBadge(place));
    showText(cell, 'rank', isOnPodium ? '' : String(rival.rank));
    showHead(cell, rival.hero_type_id);
    showText(cell, 'name', rival.name);
    showText(cell, 'score', scoreText(this.boardId, rival.score));
  }
}

/** The climb's scores are its stages. */
export function scoreText(boardId: number, score: number): string {
  if (boardId !== BoardId.climb) return FormatUtil.numTranfer(score, 0);
  const stage = m.st.table.cfg_instanceZombie?.row(score);
  return stage ? `${stage.instance_tier}-${stage.instance_lv}` : '未通关任何层数';
}
