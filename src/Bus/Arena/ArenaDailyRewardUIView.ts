/*
 * Lists the reward tiers from the config table and lets the player collect yesterday's award.
 * Showing the page fills the list at once, but the award area waits for the server's answer. A
 * successful claim flies the coins, refreshes the dots and runs the same update again. The gray
 * state of the button is more than a look: `collect` reads it to decide whether a claim may be
 * sent.
 */
import { range } from 'es-toolkit';
import { type DisplayNode, Image, type Point, set, Tween } from '#engine';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf, RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { ArenaDailyRewardViewUI } from '#src/ui/scenes/Arena/ArenaDailyRewardViewUI';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { showRefusal } from '#src/ui/tips/refusals';
import { UIPanel } from '#src/ui/view/UIPanel';
import { ArenaUtil } from './ArenaUtil';

declare global {
  interface Views {
    ArenaDailyRewardUIView: ArenaDailyRewardUIView;
  }
}

type RankCell = CellOf<ArenaDailyRewardViewUI['rank_list']>;

const { headicon, common2 } = ResConfig.engineUIRes.atlas;
const COINS = 15;
const FLY_MS = 1000;

interface TierEntry extends RecordOf<ArenaDailyRewardViewUI['rank_list'], 'rank_score' | 'lab_cost'> {
  readonly tier: Tables['cfg_arenamatching'];
}

/** Shows the daily reward of each tier and the player's unclaimed reward. */
export class ArenaDailyRewardUIView extends UIPanel<ArenaDailyRewardViewUI> {
  static readonly _name = 'ArenaDailyRewardUIView';
  static readonly ress = [...ArenaDailyRewardViewUI.ress, headicon, common2];
  override layerType = LayerType.UseCommonTabViewLayer;

  private coins: readonly Image[] = [];

  override afterInit(): void {
    this.ui = new ArenaDailyRewardViewUI();
    const { rank_list, btn_getReward, btn_goShop } = this.ui;
    cellsOf(rank_list, { draw: drawTier });
    EngineUtil.bindClickEvent(btn_getReward, this.collect, this);
    EngineUtil.bindClickEvent(btn_goShop, () => {
      this.onHide();
      void m.common_tab.showETabViewByType(TabViewType.Shop, 'GeneShopView');
    });
    // The coin images are created once and reused by each claim. The random rotation keeps them
    // from looking identical.
    this.coins = range(COINS).map(() => {
      const look = { skin: 'uiRes/arena/icon_arena_01.png', anchorX: 0.5, anchorY: 0.5 };
      return set(new Image(), { ...look, rotation: 360 * Math.random() });
    });
  }

  override afterShow(): void {
    void this.onUpdateUI();
  }

  override afterHide(): void {
    ArenaUtil.hideIconEff(this.ui.rank_list);
  }

  override async onUpdateUI(): Promise<void> {
    // Spreading the rows into a new array first means that `reverse` leaves the table's own order
    // untouched.
    const tiers = [...m.st.table.cfg_arenamatching.rows.values()].reverse();
    this.ui.rank_list.array = tiers.map((tier) => ({
      tier,
      rank_score: `${tier.ranking[0]}分`,
      lab_cost: String(tier.award),
    }));
    // The list is already filled at this point. If the answer is falsy, the award area keeps what
    // it showed before.
    if (await m.arena_m.send_Yesterday_Can_Get()) this.showReward();
  }

  private showReward(): void {
    const { lab_yesterday, lab_reputation, btn_getReward } = this.ui;
    const { yesterday_award, rank_award_flag } = m.arena_m.arenaItem.challengeDatas.arena_data;
    lab_yesterday.text = String(yesterday_award);
    lab_reputation.text = FormatUtil.numTranfer(m.YMain.honner);
    // Gray if the award has been taken or if there is none: an award of 0 disables the button even
    // while the flag is false.
    btn_getReward.gray = rank_award_flag || yesterday_award <= 0;
    this.refreshDot();
  }

  /**
   * Updates the dot on the page together with the arena button of the main view, so that both
   * follow the same claim state.
   */
  private refreshDot(): void {
    this.ui.getRedDot.visible = m.arena_m.displayRedDotGetAward();
    m.main_m.updateBtnById(MainButton.arena);
  }

  private async collect(): Promise<void> {
    // The gray test comes first and short-circuits, so a click on a disabled button sends no
    // request.
    if (this.ui.btn_getReward.gray || !(await m.arena_m.send_Get_Yesterday_Award())) return;
    this.flyCoins();
    showRefusal(m.st.getLanguage(LanguageId.DUN_EXP_GETSUCCESS));
    this.refreshDot();
    await this.onUpdateUI();
  }

  /** Flies coins from the button to the player's honour counter. */
  private flyCoins(): void {
    const { ui } = this;
    // Centre of a node in the page's coordinates. The detour through global coordinates is needed
    // because button and counter may have different parents.
    const middleOf = (node: DisplayNode): Point =>
      ui.globalToLocal(node.localToGlobal({ x: node.width / 2, y: node.height / 2 }));
    const from = middleOf(ui.btn_getReward);
    const to = middleOf(ui.box_reputation_coin);
    // Takes the four coins at positions 1 to 4. `index` counts from 0 within that slice, so they
    // are staggered by 0, 80, 160 and 240.
    for (const [index, coin] of this.coins.slice(1, 5).entries()) {
      // A coin may still be flying from an earlier claim; the old tween is stopped before the coin
      // is put back at the button.
      Tween.clearAll(coin);
      ui.addChild(set(coin, { alpha: 1, visible: true }).pos(from.x, from.y));
      Tween.to(coin, { ...to, alpha: 0 }, FLY_MS, null, () => coin.removeSelf(), 80 * index);
    }
  }
}

function drawTier(cell: RankCell, entry: TierEntry, index: number): void {
  ArenaUtil.showRich(cell.rank_title, entry.tier.name);
  ArenaUtil.showBadge(cell.rank_icon, entry.tier.id);
  cell.rank_score.text = entry.rank_score;
  // Parity serves as the alpha: the background is invisible in rows 0, 2 and 4 and opaque in rows
  // 1, 3 and 5.
  cell.img_bg.alpha = index % 2;
}
