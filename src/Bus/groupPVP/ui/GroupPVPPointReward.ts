/*
 * Lists the rewards for season points and lets the player claim them. The page header and the rows
 * are both read from the cache; each row works out its claim state while it is drawn. A successful
 * claim therefore just sets the list again through updateList, which redraws the buttons.
 */
import { ArenaUtil } from '#src/Bus/Arena/ArenaUtil';
import { text } from '#src/Bus/Common/text';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { GroupPVPPointRewardUI } from '#src/ui/scenes/groupPVP/GroupPVPPointRewardUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GroupPVPText } from '../groupPVPTypes';
import { placeText, showAwards, showTier } from './looks';

const BAND = { x: 177, width: 332 };

/** The rewards for the season's points. */
export class GroupPVPPointReward extends UIPanel<GroupPVPPointRewardUI> {
  static readonly _name = 'GroupPVPPointReward';
  static readonly ress = GroupPVPPointRewardUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GroupPVPPointRewardUI();
    const { cache, proxy } = m.groupPvp;
    cellsOf(this.ui.rank_list, {
      draw: (cell, { id, integration, awards }: Tables['cfg_groupRankingAward'], index) => {
        const isTaken = cache.hasGetPointReward(id);
        const isClaimable = cache.canGetPointReward(id);
        const untaken = isClaimable ? GroupPVPText.claim : GroupPVPText.notReached;
        // Claimed takes precedence over the other two labels, so a row that is already taken never
        // offers a claim.
        cell.btn_get.label = text(isTaken ? GroupPVPText.claimed : untaken);
        cell.btn_get.gray = isTaken;
        cell.img_bg.visible = index % 2 === 0;
        cell.rank_score.text = String(integration);
        showAwards(cell.list_item, awards, BAND.x, BAND.width);
      },
      buttons: {
        btn_get: async ({ id }) => {
          // The cache is asked again at the click, so a reward that is out of reach or taken sends
          // no request. A refused request leaves the list as it is.
          if (cache.canGetPointReward(id) && (await proxy.getPointRewardReq(id))) this.updateList();
        },
      },
    });
  }

  override afterShow(): void {
    this.onUpdateUI();
    // Scrolls after onUpdateUI has filled the list. A claim goes through updateList alone, which
    // does not scroll.
    this.ui.rank_list.scrollTo(0);
  }

  override onUpdateUI(): void {
    const { ui } = this;
    const { cache } = m.groupPvp;
    const { rank, rank_score, rank_num } = cache.pointData;
    ui.txt_rateDate.text = cache.getSeasonTimeStr();
    ui.txt_point.text = String(rank_score);
    ui.txt_rank.text = placeText(rank_num);
    showTier(ui.rank_icon, rank);
    this.updateList();
  }

  override afterHide(): void {
    // Takes down the effect that showTier may have put on the icon.
    ArenaUtil.hideIconEff(this.ui.rank_icon);
  }

  private updateList(): void {
    this.ui.rank_list.array = m.groupPvp.cache.getPointRewards(true);
  }
}
