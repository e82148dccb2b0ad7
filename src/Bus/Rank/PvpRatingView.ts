/*
 * Shows the rating list with its three best players, starts challenges and sells further attempts.
 * Opening the view, a poll every five seconds and a push about a changed list lead to
 * `onUpdateUI`, which fetches the data and passes it to `draw`. The player's own rank and points
 * are stored before the rows are drawn, because they decide who can be challenged and for how
 * much. A challenge leaves the stakes and the opponent's name in `m.rank_m`, where the battle view
 * finds them for its result.
 */
import { NodeEvent } from '#engine';
import { classHead } from '#src/Bus/Common/classHead';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { showRules } from '#src/Bus/Common/showRules';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { onPush } from '#src/framework/network/onPush';
import { type Pt_integral_rank, RatingMsg, type Sc_10680001 } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { PvpRatingViewUI } from '#src/ui/scenes/RankRush/PvpRatingViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import { LAST, placeText, ROW_GROUND, showRival } from './boardLook';
import { PvpRatingBattleView } from './PvpRatingBattleView';
import { RatingAwardView } from './RatingAwardView';

declare global {
  interface Views {
    PvpRatingView: PvpRatingView;
  }
}

type RankCell = CellOf<PvpRatingViewUI['rank_list']>;

const { common2 } = ResConfig.engineUIRes.atlas;
const RELOAD_MS = 5000;
/** Maximum rank distance at which a player can be challenged. */
const REACH = 2;
/** Number of rows shown above the player's own. */
const ABOVE = 2;
/** Rows of `cfg_general`: points for beating a higher-ranked and a lower-ranked player. */
const stakes = { ahead: 99, behind: 100 };
const GREEN = '#62E643';
const OWN_GROUND = 'uiRes/arena/lab_charts_04.png';

type RatingData = Sc_10680001;

/** Ranks the players by points. Those with a nearby rank can be challenged. */
export class PvpRatingView extends UIPanel<PvpRatingViewUI> {
  static readonly _name = 'PvpRatingView';
  static readonly ress = [...PvpRatingViewUI.ress, 'res/atlas/uiRes/title.atlas', common2];
  override layerType = LayerType.UseCommonTabViewLayer;

  /**
   * Until the first data arrives, the player counts as placed last.
   */
  my_rank = LAST;
  private ownPoints = 0;
  next_score = 0;
  pre_score = 0;
  /**
   * Undefined until the first reply; the offer to buy attempts then shows 0.
   */
  private counts: Pick<RatingData, 'innum' | 'total_innum' | 'buy_num' | 'can_buy_num'> | undefined;
  /** The list scrolls to the player's row once each time the view is shown; reloads keep the scroll position. */
  private isScrolled = false;

  override afterInit(): void {
    this.ui = new PvpRatingViewUI();
    const { rank_list, times_add, all_reward, btn_help } = this.ui;
    cellsOf(rank_list, {
      draw: (cell, rival: Pt_integral_rank | undefined, index) => this.drawRow(cell, rival, index),
      buttons: {
        img_bg: (rival) => rival && showRival(rival.role_id),
        btn_PK: (rival) => rival && this.challenge(rival, this.stakeAgainst(rival)),
      },
    });
    EngineUtil.bindClickEvent(times_add, this.offer, this);
    // The rank is read at the tap, so the award view gets the one from the latest reload.
    EngineUtil.bindClickEvent(all_reward, () => void m.uiMgr.showAndUpdateUI(RatingAwardView, this.my_rank));
    EngineUtil.bindClickEvent(btn_help, () => showRules(LanguageId.DUN_RULE, LanguageId.RATINGPVP_RULE));
    this.next_score = stakeOf(stakes.ahead);
    this.pre_score = stakeOf(stakes.behind);
  }

  override afterShow(): void {
    // Makes the next data scroll the list to the player's row again.
    this.isScrolled = false;
    const title = m.st.table.cfg_pvpAwards.row(1)?.title;
    this.ui.epithet.skin = m.st.table.cfg_title.row(title)?.title_path ?? '';
    this.onUpdateUI();
    this.loopWhileShown(RELOAD_MS, this.poll);
    // The subscription ends when the view is hidden, so a later push doesn't reload a hidden list.
    this.undoAtHide(onPush(RatingMsg.listChanged, () => this.onUpdateUI()));
    // Cleared before the button is updated, so that the button is drawn with the new value.
    m.rank_m.is_first = false;
    m.main_m.updateBtnById(MainButton.rating);
  }

  private poll(): void {
    if (!m.netMgr.isUnanswered(RatingMsg.list)) void this.onUpdateUI();
  }

  override async onUpdateUI(): Promise<void> {
    const data = await m.rank_m.model.reqGetRatingView();
    // Without data the list stays as it was drawn last.
    if (data) this.draw(data);
  }

  private draw(data: RatingData): void {
    // A rank of 0 becomes `LAST`, otherwise players without a place would be sorted above the
    // first. The entries are copied, so the reply itself isn't changed.
    const placed = data.rank_list.map((entry) => ({ ...entry, rank: entry.rank || LAST }));
    const own = placed.find(({ self }) => self);
    // Without the player's own entry there is no rank to measure distances from, and nothing is
    // redrawn.
    if (!own) return;
    this.my_rank = own.rank;
    this.ownPoints = own.integral;
    const list = placed.sort((a, b) => a.rank - b.rank);
    const { No1, No2, No3, rank_list } = this.ui;
    // With fewer than three players, `list[index]` is undefined and the box is drawn as vacant.
    for (const [index, box] of [No1, No2, No3].entries()) drawBest(box, list[index]);
    this.showCounts(data);
    rank_list.array = list;
    const ownRow = list.findIndex(({ role_id }) => role_id === m.YMain.plyId);
    // A player in row 7 makes the list start at row 5. In row 1 the difference is -1, which is
    // raised to 0, as it is when the player isn't found.
    if (!this.isScrolled) rank_list.scrollTo(Math.max(0, ownRow - ABOVE));
    this.isScrolled = true;
  }

  /**
   * Takes the counts from the list as well as from the reply to a purchase, so a purchase needs no
   * reload to show its effect.
   */
  private showCounts(counts: NonNullable<typeof this.counts>): void {
    this.counts = counts;
    // Shows what is left, not what is used: 3 of 10 used attempts read `7/10`.
    this.ui.times.text = `${counts.total_innum - counts.innum}/${counts.total_innum}`;
  }

  private drawRow(cell: RankCell, rival: Pt_integral_rank | undefined, index: number): void {
    if (!rival) return;
    const { rank, role_id, name, integral, hero_id } = rival;
    const isOwn = role_id === m.YMain.plyId;
    cell.img_bg.skin = isOwn ? OWN_GROUND : ROW_GROUND;
    // Hides the ground of odd rows, which gives alternating stripes. The player's own row is
    // visible at either position.
    cell.img_bg.alpha = isOwn || index % 2 === 0 ? 1 : 0;
    cell.rank.text = placeText(rank);
    cell.head.skin = classHead(hero_id);
    cell.name.text = name;
    cell.points.text = `积分：${integral}`;
    // A player ranked 10th can challenge the ranks 8 to 12, himself excepted.
    const canChallenge = !isOwn && Math.abs(rank - this.my_rank) <= REACH;
    cell.btn_PK.visible = canChallenge;
    if (canChallenge) cell.btn_PK.label = `胜利+${this.stakeAgainst(rival)}`;
  }

  /**
   * A higher number is a worse place. For a player ranked 10th, beating the 12th earns `pre_score`
   * and beating the 8th earns `next_score`.
   */
  private stakeAgainst({ rank }: Pt_integral_rank): number {
    return rank > this.my_rank ? this.pre_score : this.next_score;
  }

  /**
   * `stake` is worked out at the tap. A reload during the request can change the ranks, but not
   * the points promised on the button.
   */
  private async challenge({ role_id, name }: Pt_integral_rank, stake: number): Promise<void> {
    if (isHeldByCopy()) return;
    const fight = await m.rank_m.model.reqStartPvP(role_id);
    // A refused request leaves the page open and the stored stakes untouched.
    if (!fight) return;
    m.rank_m.win_score = stake;
    // Nobody loses more points than he has.
    m.rank_m.loss_score = Math.min(stake, this.ownPoints);
    m.rank_m.battle_name = name;
    // The tab view and the city are hidden and the field fights stopped before the battle view
    // opens, so that it doesn't share the screen or the battle manager with them.
    m.common_tab.hideETabView();
    m.maincity_m.hide();
    await m.main_m.showMainView(MainViewState.UN_SHOW_ALL);
    await m.battle_m.stopAllFieldFight();
    await m.uiMgr.showAndUpdateUI(PvpRatingBattleView, fight);
  }

  private offer(): void {
    const green = (words: string): string => RichTextUtil.HtmlDivFont(words, GREEN, false, 26);
    const question = `是否消耗${RichTextUtil.convertIMG('[钻石]')}${green('10')}购买1次挑战次数<br>`;
    void m.common_tips.showTipsDialog({
      title: '提示',
      content: `${question}(今日可购买${green(`${this.counts?.can_buy_num ?? 0}次`)})`,
      sureBtn: { btnName: '确定', cb: () => void this.buy() },
      cancelBtn: {},
    });
  }

  private async buy(): Promise<void> {
    // The reply holds the new counts; without one the display stays as it is.
    const counts = await m.rank_m.model.reqBuyTimes();
    if (counts) this.showCounts(counts);
  }
}

/**
 * Accepts a flat list and a nested one: `[5]` and `[[5, 1]]` both give 5. A missing row or a value
 * that isn't a number gives 0.
 */
function stakeOf(row: number): number {
  const [first] = m.st.generalCfgItem(row)?.value2 ?? [];
  return Number(Array.isArray(first) ? first[0] : first) || 0;
}

function drawBest(box: PvpRatingViewUI['No1'], best: Pt_integral_rank | undefined): void {
  const { head, name, points } = childrenOf(box);
  head.visible = Boolean(best);
  if (best) head.skin = classHead(best.hero_id);
  name.text = best?.name ?? '虚位以待';
  points.text = best ? `积分：${best.integral}` : '';
  // Runs again at each reload, so the former handler is removed first. Otherwise a tap would also
  // open the player who held this place before. A vacant place ignores taps.
  box.offAll(NodeEvent.CLICK).on(NodeEvent.CLICK, null, () => best && showRival(best.role_id));
}
