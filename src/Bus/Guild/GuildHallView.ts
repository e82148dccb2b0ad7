/*
 * Shows the guild hall and works out its red dots. The hall record is kept in the shared guild
 * state: checkHallDot fetches it when it is missing, and the answer redraws both this window, if
 * it is shown, and the dot on the system page. refreshView combines the record with the
 * configuration row of the hall's level to fill in costs, rewards and remaining donations.
 * Donations and upgrades are passed on to the guild model and the guild dialog.
 */
import type { HtmlText } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GuildHallMsg, type Pt_hall_list } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildHallViewUI } from '#src/ui/scenes/Guild/GuildHallViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildConst, GuildPost, guildAtlas, guildFunctions } from './guildConst';
import { hasRight, holds, showGuildRules } from './guildTips';
import { share } from './upgradeBoxes';

/**
 * The donation kinds that requestHallDonate takes.
 */
const [GOLD, DIAMOND] = [1, 2];

/** The guild hall: the guild's level and the donations towards the next one. */
export class GuildHallView extends UIPanel<GuildHallViewUI> {
  static readonly _name = 'GuildHallView';
  static readonly ress = [...GuildHallViewUI.ress, guildAtlas];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * Undefined both before the first answer and when the answer holds an empty list, so callers
   * have to check it.
   */
  static get hall(): Pt_hall_list | undefined {
    return m.guild_m.state.hall?.hall_list[0];
  }

  /** Returns whether a free donation is available or there are enough funds for an upgrade. */
  static checkHallDot(): boolean {
    const { guild_m, YMain } = m;
    if (!YMain.isOpen(guildFunctions.hall)) return false;
    const { hall } = GuildHallView;
    if (!hall) {
      // The dot stays off for this call. The answer to the fetch stores the hall and then has the
      // system page update its dot.
      GuildHallView.fetch();
      return false;
    }
    const { faction_lv, funds = 0 } = guild_m.guildSystemInfo ?? {};
    // Without a guild level there is no cost to look up. This also holds back the dot for a free
    // donation.
    if (!faction_lv) return false;
    return hall.currency_times === 0 || canUpgrade(faction_lv, funds);
  }

  static readonly fetch = (): Promise<void> =>
    m.guild_m.fetchForDot(GuildHallMsg.info, {}, (data) => {
      m.guild_m.state.hall = data;
      // The hall must be stored before this line, because refreshView reads it from the state.
      m.uiMgr.shownUI(GuildHallView)?.refreshView();
      m.guild_m.systemPage?.showHallDot();
    });

  override afterInit(): void {
    this.ui = new GuildHallViewUI();
    const { popView, btn_gold, btn_daimond, btn_hall_up, help, gold_times, daimond_times } = this.ui;
    const { model, control } = m.guild_m;
    popUpOf(popView, () => this.onHide());
    for (const times of [gold_times, daimond_times]) {
      RichTextUtil.setStyle(times, { fontSize: 24, family: 'Microsoft YaHei', color: '#FFFFFF', align: 'center' });
    }
    EngineUtil.bindClickEvent(btn_gold, () => void model.requestHallDonate(GOLD));
    EngineUtil.bindClickEvent(btn_daimond, () => void model.requestHallDonate(DIAMOND));
    EngineUtil.bindClickEvent(btn_hall_up, () => {
      // The dialog opens only once the hall is loaded and if the player's post has the right to
      // upgrade.
      if (GuildHallView.hall && hasRight(GuildPost.deputy)) void control.showGuildTip(GuildConst.TIP_HALL_UP);
    });
    EngineUtil.bindClickEvent(help, () => showGuildRules(LanguageId.GUILD_HALL_TIP1));
  }

  override afterShow(): void {
    this.refreshView();
  }

  refreshView(): void {
    const { hall } = GuildHallView;
    // Answers can arrive when the window is closed or before there is a hall, and then nothing is
    // drawn.
    if (!this.isShow() || !hall) return;
    const { ui } = this;
    const { lv, fund, currency_times, diamond_times } = hall;
    const row = m.st.getGuildLvInfo(lv);
    const cost = row?.sect_money_cost ?? 0;
    // The top level is the one with no row after it. There the progress text is hidden and the bar
    // is drawn full.
    const hasNext = Boolean(m.st.getGuildLvInfo(lv + 1));
    ui.hall_exp_label.visible = hasNext;
    ui.hall_exp_label.text = `${fund}/${cost}`;
    ui.hall_exp_bar.fill = hasNext ? share(fund, cost) : 1;
    ui.hall_lv.text = String(lv);
    popUpOf(ui.popView, () => this.onHide()).updateTitle(row?.name ?? '');
    ui.guild_dedication.text = FormatUtil.numTranfer(m.YMain.getMoney(TopCoinType.guildCoin));
    // The reward is the second number of the first pair, so [[5, 40]] shows 40. A missing row or
    // an empty list shows 0.
    ui.get_dedication.text = String(row?.diamond_contribution?.[0]?.[1] ?? 0);
    ui.get_funds.text = String(row?.diamond_sect_money ?? 0);
    showTimes(ui.gold_times, currency_times, row?.gold_num);
    showTimes(ui.daimond_times, diamond_times, row?.diamond_num);

    // The first gold donation is free: while none has been made, the free mark and its dot take
    // the place of the icon and the price.
    const isFree = currency_times === 0;
    ui.free.visible = isFree;
    ui.free_dot.visible = isFree;
    ui.gold_icon.visible = !isFree;
    ui.gold_num.visible = !isFree;
    ui.gold_num.text = FormatUtil.numTranfer(row?.gold_cost?.[0]?.[1] ?? 0);
    ui.daimond_num.text = FormatUtil.numTranfer(row?.diamond_cost?.[0]?.[1] ?? 0);
    ui.up_dot.visible = this.checkUpDot();
    m.guild_m.systemPage?.showHallDot();
  }

  checkUpDot(): boolean {
    const { hall } = GuildHallView;
    return hall !== undefined && canUpgrade(hall.lv, hall.fund);
  }
}

/**
 * Needs a cost row for the level, a sufficient post and enough funds. The exact amount is enough:
 * with a cost of 1000, funds of 1000 pass and 999 do not.
 */
function canUpgrade(level: number, funds: number): boolean {
  const cost = m.st.getGuildLvInfo(level)?.sect_money_cost;
  return cost !== undefined && holds(GuildPost.deputy) && funds >= cost;
}

/**
 * Takes the donations made and shows those left. With 3 of 5 made it shows 2 in white, and with 5
 * of 5 it shows 0 in red. If the level has no row, the limit counts as 0 and the line is red.
 */
function showTimes(line: HtmlText, times: number, most = 0): void {
  const color = times >= most ? ColorConst.COLOR_RED : ColorConst.COLOR_WHITE;
  line.innerHTML = `剩余次数:&nbsp;${RichTextUtil.HtmlDivFont(most - times, color, false, 26)}`;
}
