/*
 * Shows one of three settlements at a time, from the static data that must be fetched before the
 * page opens. select() is the centre: it stores the index, redraws the tabs, fills in standing and
 * awards, and starts the countdown. Opening the page and each new day choose the running
 * settlement, while a tap on a tab chooses any other. The other methods read the chosen settlement
 * through one getter, which gives undefined when there is no data.
 */
import { timer } from '#engine';
import { giftRewards, showRewards } from '#src/Bus/Common/rewardCells';
import { showRules } from '#src/Bus/Common/showRules';
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { STAGE_VIEW_ID } from '#src/config/viewIds';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Deadline } from '#src/framework/time/Deadline';
import type { Pt_campaign_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { CorpsViewUI } from '#src/ui/scenes/Corps/CorpsViewUI';
import { colorCaption } from '#src/ui/text/skinWithCaption';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

type Award = Tables['cfg_rankingAward'];

/**
 * The deadline is made when the reply arrives, so the countdown is right however late the page
 * opens.
 */
export interface Settlement {
  readonly info: Pt_campaign_info;
  readonly deadline: Deadline;
}

/** The server day of each settlement, and its `activity_id` in cfg_rankingAward. */
const tabs = [
  { title: '2', activity: 5 },
  { title: '5', activity: 6 },
  { title: '8', activity: 7 },
];
/** Column `type` of cfg_rankingAward. */
const CORPS = 1;

/**
 * The id and the name in the info are those of the leader, so a match with the player's own id
 * means first place. Otherwise rank holds hundredths of a percent: 9512 becomes "超过95.12%".
 */
function standingText({ state, role_id, rank }: Pt_campaign_info): string {
  if (!state) return '未参加';
  return role_id === m.YMain.plyId ? '第一名' : `超过${(rank / 100).toFixed(2)}%`;
}

/** The player's standing in the Corps ranking, and the awards of its three settlements. */
export class CorpsView extends UIPanel<CorpsViewUI> {
  static readonly _name = 'CorpsView';
  static readonly ress = [...CorpsViewUI.ress, ResConfig.engineUIRes.atlas.headicon];
  /** Settlements in tab order. */
  static data: readonly Settlement[] = [];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;
  override isPage = true;

  /**
   * No tab is selected until afterShow runs, so the settlement getter gives undefined before that.
   */
  private selected = -1;

  override afterInit(): void {
    this.ui = new CorpsViewUI();
    const { list_tab, list_award, btn_go, btn_help } = this.ui;
    cellsOf(list_tab, {
      draw: (cell, { title }: (typeof tabs)[number], index) => {
        cell.caption.text = `${title}日奖励`;
        cell.bg.skin = `uiRes/common2/ty_btn_paging${index === this.selected ? '' : '2'}.png`;
        colorCaption(cell.caption, index === this.selected);
      },
      tap: (_, index) => this.select(index),
    });
    cellsOf(list_award, {
      draw: (cell, { award_name, icon_path = '', awards }: Award, index) => {
        cell.ranks.text = award_name;
        cell.medal.skin = icon_path;
        // Only the first award row names the leader. A row without a name moves its rank text from
        // 18 down to 36.
        cell.leader.text = index === 0 ? (this.settlement?.info.role_name ?? '') : '';
        cell.ranks.y = cell.leader.text ? 18 : 36;
        showRewards(cell.items, giftRewards(awards[0]?.[0]));
      },
      buttons: { leader: (_, index) => index === 0 && this.showLeader() },
    });
    EngineUtil.bindClickEvent(btn_help, () => showRules(LanguageId.CORPS_RULE, LanguageId.CORPS_RULE_DES_1));
    EngineUtil.bindClickEvent(btn_go, () => void m.main_m.openViewById(STAGE_VIEW_ID));
  }

  override afterShow(): void {
    this.selectRunning();
    this.whileShown(NEW_DAY_EVENT, this.refetch);
  }

  /** Settlements are due when a day begins. */
  private async refetch(): Promise<void> {
    // The page may have been hidden while the reply was on its way, so it is checked again before
    // the redraw.
    if ((await m.active_m.reqCorps()) && this.isShow()) this.selectRunning();
  }

  private selectRunning(): void {
    const running = CorpsView.data.findIndex(({ deadline }) => deadline.secondsLeft > 0);
    // After the last settlement the page shows its result.
    this.select(running < 0 ? CorpsView.data.length - 1 : running);
  }

  private get settlement(): Settlement | undefined {
    return CorpsView.data[this.selected];
  }

  private select(index: number): void {
    const { list_tab, list_award, txt_rank, txt_settlement } = this.ui;
    // Set before the lists are filled, because the tab cells compare their index with it when they
    // are drawn.
    this.selected = index;
    list_tab.array = tabs;
    const [tab, settlement] = [tabs[index], this.settlement];
    if (!tab || !settlement) return;
    txt_rank.text = standingText(settlement.info);
    txt_settlement.text = `${tab.title}日结算`;
    const awards = [...m.st.table.cfg_rankingAward.rows.values()];
    // The tab's activity picks the award rows: the tab titled 5 takes those of type 1 with
    // activity_id 6.
    list_award.array = awards.filter(({ type, activity_id }) => type === CORPS && activity_id === tab.activity);
    list_award.scrollTo(0);
    // The loop is started before the first call, because showTime() removes the loop when the
    // settlement is already over. In the other order an ended settlement would get a timer that it
    // no longer needs.
    this.loopWhileShown(1000, this.showTime);
    this.showTime();
  }

  private showTime(): void {
    const left = this.settlement?.deadline.secondsLeft ?? 0;
    this.ui.txt_time.text = left > 0 ? `剩余时间：${DateUtil.format_1(left * 1000)}` : '活动已结束';
    // The deadline never gives less than 0, so the test for exactly 0 is enough.
    if (left === 0) timer.clear(this, this.showTime);
  }

  private showLeader(): void {
    const { role_id } = this.settlement?.info ?? {};
    const { PlayerOpt_Other, PlayerOpt_AddFriend } = PlayerOpt.all;
    // Without a leader there is no player to show a menu for.
    if (!role_id) return;
    void m.common_popUp_m.showPlayerOpt(role_id, [PlayerOpt_Other, PlayerOpt_AddFriend]);
  }
}
