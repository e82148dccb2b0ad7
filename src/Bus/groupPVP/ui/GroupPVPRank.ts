/*
 * Shows three leaderboards through one base class; the subclasses supply just the board type, the
 * scene and the resources. On showing, the board is drawn from the cache at once, then requested
 * from the server and drawn again if the request succeeds. The player's own line is looked up in
 * the same board, so it reads as none when the player is not listed.
 */
import { ArenaUtil } from '#src/Bus/Arena/ArenaUtil';
import { drawBoardRow } from '#src/Bus/Arena/boardRow';
import { text } from '#src/Bus/Common/text';
import { EGroupPVPRank } from '#src/config/groupPvp';
import type { Pt_groupPVP_rank } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GroupPVPRankCrossUI } from '#src/ui/scenes/groupPVP/GroupPVPRankCrossUI';
import { GroupPVPRankLastUI } from '#src/ui/scenes/groupPVP/GroupPVPRankLastUI';
import { GroupPVPRankUI } from '#src/ui/scenes/groupPVP/GroupPVPRankUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GroupPVPText } from '../groupPVPTypes';
import { GroupPVPRankReward } from './GroupPVPRankReward';
import { showTier } from './looks';

type BoardUI = GroupPVPRankUI | GroupPVPRankCrossUI | GroupPVPRankLastUI;

/** A leaderboard, with the player's own rank below it. */
abstract class GroupPVPRankBase extends UIPanel<BoardUI> {
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Set by the subclass after the base constructor has finished, so neither this nor `scene` may
   * be read during construction. afterInit is the first place here that uses them.
   */
  protected abstract readonly type: EGroupPVPRank;
  protected abstract readonly scene: new () => BoardUI;

  override afterInit(): void {
    this.ui = new this.scene();
    const { type } = this;
    cellsOf(this.ui.rank_list, {
      draw: (cell, row: Pt_groupPVP_rank, index) => {
        drawBoardRow(cell, row, index + 1);
        // Boards other than the local one mix servers, so the name gets its server in front, as in
        // s12_ before the nickname. It is set after drawBoardRow so that this text is the one that
        // stays.
        if (type !== EGroupPVPRank.local) cell.rank_headName.text = `s${row.server_id}_${row.nickname}`;
        showTier(cell.rank_icon, row.role_rank);
      },
      tap: ({ role_id, server_id }) => {
        // Nobody can write to players of other servers, or befriend them.
        const isNear = type === EGroupPVPRank.local || server_id === m.YMain.curServer?.id;
        // The local board opens the menu for any row, the last board for rows of the player's own
        // server, and the cross board for none, even if the server matches.
        if (type !== EGroupPVPRank.cross && isNear) void m.common_popUp_m.showPlayerOpt(role_id);
      },
    });
    EngineUtil.bindClickEvent(this.ui.btn_get, () => void m.uiMgr.showAndUpdateUI(GroupPVPRankReward, type));
  }

  override afterShow(): void {
    void this.onUpdateUI();
  }

  override async onUpdateUI(): Promise<void> {
    const { cache, proxy } = m.groupPvp;
    const isLast = this.type === EGroupPVPRank.last;
    this.ui.txt_rateDate.text = cache.getSeasonTimeStr(isLast ? -1 : 0);
    this.updateRank();
    // The reply can come after the page was closed; updateRank checks for that itself.
    if (await (isLast ? proxy.getRankLastReq() : proxy.getRankReq(this.type))) this.updateRank();
  }

  override afterHide(): void {
    ArenaUtil.hideIconEff(this.ui.rank_rankingIdImg);
    // The rows carry tier icons too, so the list is cleared along with the player's own icon.
    ArenaUtil.hideIconEff(this.ui.rank_list);
  }

  private updateRank(): void {
    if (!this.isShow()) return;
    const { ui } = this;
    const board = m.groupPvp.cache.getRanks(this.type);
    const own = board.find(({ role_id }) => role_id === m.YMain.plyId);
    const none = text(GroupPVPText.none);
    ui.rank_list.array = board;
    ui.nullTip.visible = board.length === 0;
    // The fallback applies to a missing value alone, so a score of 0 is shown as 0.
    ui.txt_rank.text = String(own?.role_rank_id ?? none);
    ui.txt_score.text = String(own?.role_rank_score ?? none);
    ui.txt_rankLv.text = own ? '' : none;
    ui.rank_rankingIdImg.visible = own !== undefined;
    // Without an own row the icon stays hidden and the text none takes its place.
    if (own) showTier(ui.rank_rankingIdImg, own.role_rank);
  }
}

export class GroupPVPRank extends GroupPVPRankBase {
  static readonly _name = 'GroupPVPRank';
  static readonly ress = [...GroupPVPRankUI.ress, 'res/atlas/uiRes/arena.atlas'];
  protected readonly type = EGroupPVPRank.local;
  protected readonly scene = GroupPVPRankUI;
}

export class GroupPVPRankCross extends GroupPVPRankBase {
  static readonly _name = 'GroupPVPRankCross';
  static readonly ress = [...GroupPVPRankCrossUI.ress, 'res/atlas/uiRes/arena.atlas'];
  protected readonly type = EGroupPVPRank.cross;
  protected readonly scene = GroupPVPRankCrossUI;
}

export class GroupPVPRankLast extends GroupPVPRankBase {
  static readonly _name = 'GroupPVPRankLast';
  static readonly ress = [...GroupPVPRankLastUI.ress, 'res/atlas/uiRes/arena.atlas'];
  protected readonly type = EGroupPVPRank.last;
  protected readonly scene = GroupPVPRankLastUI;
}
