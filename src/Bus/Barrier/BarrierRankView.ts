/*
 * Shows the barrier ranking in two lists, the leaders with badge and portrait and the others as
 * plain rows, plus the player's own standing. Opening the panel draws the cached ranking at once
 * and draws again when the server has answered. Both lists share rankCell for their common fields,
 * and a tap on a row of either passes its roleId to the player pop-up.
 */
import { classHead } from '#src/Bus/Common/classHead';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import type { Id, Pt_BarrierRank } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { RecordOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierRankUI } from '#src/ui/scenes/barrier/BarrierRankUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BarrierText, layerText } from './barrierTypes';

const LEADERS = 3;

interface RankCell extends RecordOf<BarrierRankUI['list_top'], 'nickname' | 'layer'> {
  readonly roleId: Id;
}

interface FollowerCell extends RankCell, RecordOf<BarrierRankUI['list_rank'], 'rank'> {
  readonly hasGround: boolean;
}

/** The barrier ranking. */
export class BarrierRankView extends UIPanel<BarrierRankUI> {
  static readonly _name = 'BarrierRankView';
  static readonly ress = [...BarrierRankUI.ress, 'res/atlas/uiRes/barrier.atlas', 'res/atlas/uiRes/arena.atlas'];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new BarrierRankUI();
    const { popView, list_top, list_rank } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(list_top, { tap: showPlayer });
    cellsOf(list_rank, {
      draw: (cell, player: FollowerCell) => {
        cell.bg.visible = player.hasGround;
      },
      tap: showPlayer,
    });
  }

  override async afterShow(): Promise<void> {
    this.refresh();
    // A new day runs this whole method again, so the ranking is also requested anew.
    this.whileShown(NEW_DAY_EVENT, this.afterShow);
    // If the request fails, the cached ranking stays on screen.
    if (await m.barrier.proxy.rankReq()) this.refresh();
  }

  private refresh(): void {
    const { rankList, rankSelf } = m.barrier.cache;
    const { list_top, list_rank, txt_selfLayer, txt_selfRank } = this.ui;
    // The split goes by position, not by rank_id, so rankList must already be in rank order. With
    // fewer than four entries the lower list is empty.
    list_top.array = rankList.slice(0, LEADERS).map((entry) => ({
      ...rankCell(entry),
      bg: `uiRes/arena/lab_ranking_no${entry.rank_id}.png`,
      badge: `uiRes/barrier/lab_ranking_no${entry.rank_id}_badge.png`,
      head: classHead(entry.hero_id),
    }));
    // The index restarts at 0 after the slice, so the first follower gets a background, the second
    // none, and so on.
    list_rank.array = rankList.slice(LEADERS).map((entry, index) => ({
      ...rankCell(entry),
      rank: String(entry.rank_id),
      hasGround: index % 2 === 0,
    }));
    list_rank.scrollTo(0);
    const { noLayer, noRank, ownLayer, ownRank } = BarrierText;
    // A player without an entry in the ranking gets the fixed "no layer" and "no rank" texts
    // instead of numbers.
    txt_selfLayer.text = rankSelf ? layerText(ownLayer, rankSelf.role_rank) : m.st.getLanguage(noLayer);
    txt_selfRank.text = rankSelf ? text(ownRank, rankSelf.rank_id) : m.st.getLanguage(noRank);
  }
}

const rankCell = ({ role_id, nickname, role_rank }: Pt_BarrierRank): RankCell => ({
  roleId: role_id,
  nickname,
  layer: layerText(BarrierText.layer, role_rank),
});

function showPlayer({ roleId }: RankCell): void {
  void m.common_popUp_m.showPlayerOpt(roleId);
}
