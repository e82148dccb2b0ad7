/*
 * Draws the pop-up for the timed ranking races: a row of race tabs, and for the selected race
 * either its rewards or its shop. Opening fills the tabs from the reply already held by the rank
 * module's model, so the races must be fetched before the view is shown. A selection fills both
 * sections from one race. Claims, orders, a new day and a passed begin or end time lead to
 * updateRank, which fetches again, rebuilds the tabs and finds the selected race by its id.
 */
import { set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { askFor } from '#src/framework/network/replies';
import { ServerTime } from '#src/framework/time/ServerTime';
import { PaymentMsg, type Pt_ranking_activity_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { RankRushViewUI } from '#src/ui/scenes/RankRush/RankRushViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { showItems } from './RatingAwardView';
import { isRunning } from './RushActivities';
import { NOT_RANKED } from './rankTypes';
import { type RushGoods, rushGoods } from './rushGoods';
import {
  type AwardEntry,
  AwardState,
  awardCaption,
  awardEntries,
  phaseText,
  sortActivities,
  timeText,
} from './rushRows';

declare global {
  interface Views {
    RankRushView: RankRushView;
  }
}

type TabCell = CellOf<RankRushViewUI['tab_list']>;
type AwardCell = CellOf<RankRushViewUI['award_list']>;

type Activity = Pt_ranking_activity_info;

/** `award_types` value of rewards that belong to the whole board. */
const OF_BOARD = 1;
const MOST_GOODS = 3;
/**
 * Button skins: `on` marks the section that is showing, `off` the other one.
 */
const section = { on: 'uiRes/guild1/ty_btn_02.png', off: 'uiRes/guild1/ty_btn_02_bg.png' };
/**
 * `on` is used while the tabs can scroll further that way, `end` once they are at their limit.
 */
const arrow = { on: 'uiRes/common2/ty_btn_arrow_01.png', end: 'uiRes/common2/ty_btn_arrow_02.png' };

/** Shows the rank rush races with their rewards and shops. */
export class RankRushView extends UIPanel<RankRushViewUI> {
  static readonly _name = 'RankRushView';
  static readonly ress = RankRushViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * drawTab compares this with the tab's race by identity, so it has to be replaced by the new
   * object after each fetch.
   */
  select_data: Activity | undefined;
  /**
   * Races with a claimable reward. They must come from the same reply as the tabs, since drawTab
   * looks them up by identity.
   */
  rush_index: readonly Activity[] = [];
  /** True while a real-money payment is in progress. */
  buying = false;
  /**
   * Server time in seconds at the previous tick, the start of the range that the next tick checks.
   */
  private tickedAt = 0;

  override afterInit(): void {
    this.ui = new RankRushViewUI();
    const { ui } = this;
    popUpOf(ui.popView, () => this.onHide());
    cellsOf(ui.tab_list, {
      draw: (cell, activity: Activity) => this.drawTab(cell, activity),
      tap: (activity) => this.select(activity),
    });
    cellsOf(ui.award_list, {
      draw: (cell, item: { readonly entry: AwardEntry }) => item && this.drawAward(cell, item.entry),
      buttons: {
        // The button also stays visible for rewards that cannot be claimed yet, so the state
        // decides whether a tap sends anything.
        btn_get: ({ entry: { row, state } }) => state === AwardState.claimable && this.claim(row.id, row.award_types),
      },
    });
    cellsOf(ui.shop_list, {
      draw: (cell, goods: RushGoods) => {
        cell.name.text = goods.name;
        cell.price.text = goods.price;
        set(cell.coin, { skin: goods.coin, visible: !goods.isPaid });
        cell.frame.skin = goods.frame;
        cell.icon.skin = goods.icon;
        cell.num.text = goods.num;
        cell.reset.visible = goods?.isBought ?? false;
      },
      // The race is passed along at the tap, so the purchase stays with it even if another race is
      // selected while the item tip is open.
      tap: (goods) => this.select_data && void this.open(this.select_data, goods),
    });
    EngineUtil.bindClickEvent(ui.rush_award, () => this.showSection(false));
    EngineUtil.bindClickEvent(ui.rush_boost, () => this.showSection(true));
    EngineUtil.bindClickEvent(ui.btn_rank, () => {
      this.onHide();
      // Without a selected race the id is undefined, and showRankView falls back to its default
      // board.
      void m.rank_m.showRankView(this.select_data?.current_id);
    });
    EngineUtil.bindClickEvent(ui.btn_help, () => showRules(LanguageId.DUN_RULE, LanguageId.RRANK_RUSH_RULE));
    EngineUtil.bindClickEvent(ui.btn_left, () => this.turn(-1));
    EngineUtil.bindClickEvent(ui.btn_right, () => this.turn(1));
  }

  override afterShow(): void {
    this.buying = false;
    // With no previous selection, the next select counts as a change of race and scrolls both
    // lists back to their start.
    this.select_data = undefined;
    this.fillTabs();
    // Prefers the first race with something to claim, then the first tab. Both are filled by
    // fillTabs, which therefore runs first.
    this.select(this.rush_index[0] ?? this.tabs[0]);
    // Starts the range at the opening, so that times which passed earlier do not cause a fetch.
    this.tickedAt = ServerTime.serverTimeSec;
    this.loopWhileShown(1000, this.tick);
    // A board's next race replaces the last one.
    this.whileShown(NEW_DAY_EVENT, this.updateRank);
  }

  // ── Races ──

  private get tabs(): readonly Activity[] {
    return this.ui.tab_list.array as Activity[];
  }

  private fillTabs(): void {
    // Set before the tabs, because the sort places these races first and drawTab reads them for
    // the dot.
    this.rush_index = m.rank_m.checkRushIndex();
    this.ui.tab_list.array = sortActivities(m.rank_m.model.rush_data?.activity_list ?? [], this.rush_index);
    this.drawArrows();
  }

  private drawTab(cell: TabCell, activity: Activity | undefined): void {
    if (!activity) return;
    const board = m.rank_m.getRankItem(activity.current_id);
    const phase = phaseText(activity);
    cell.name.text = board?.ranking_name ?? '';
    cell.icon.skin = board?.icon ?? '';
    cell.selected.visible = activity === this.select_data;
    cell.dot.visible = this.rush_index.includes(activity);
    cell.mask.visible = phase !== undefined;
    cell.state.text = phase ?? '';
  }

  private turn(step: number): void {
    const { tab_list } = this.ui;
    // Keeps the target inside the list: with 5 tabs, a step of 1 from index 4 gives 5 and is cut
    // to 4. For an empty list the upper limit would be -1, so it is raised to 0. The arrows wait
    // for the end of the tween, when the scroll position is final.
    tab_list.tweenTo(Math.min(Math.max(0, tab_list.startIndex + step), Math.max(0, this.tabs.length - 1)), 200, () =>
      this.drawArrows(),
    );
  }

  private drawArrows(): void {
    const { tab_list, btn_left, btn_right } = this.ui;
    // Without a scroll bar both values are 0, so both arrows show their end skin.
    const { value = 0, max = 0 } = tab_list.scrollBar ?? {};
    btn_left.skin = value <= 0 ? arrow.end : arrow.on;
    btn_right.skin = value >= max ? arrow.end : arrow.on;
  }

  private select(activity: Activity | undefined): void {
    if (!activity) return;
    // Has to be worked out before select_data is replaced. After a refetch the same race arrives
    // with the same id, and the lists then keep their scroll position.
    const isOther = activity.current_id !== this.select_data?.current_id;
    this.select_data = activity;
    const { ui } = this;
    // Redraws the tabs so that the selection mark moves, which needs the new select_data.
    ui.tab_list.refresh();
    this.showSection(false);
    ui.award_list.array = awardEntries(activity).map((entry) => ({ entry }));
    const goods = rushGoods(activity);
    ui.shop_list.array = goods;
    EngineUtil.resetListWidth(goods.length, ui.shop_list, MOST_GOODS, 204);
    if (isOther) for (const list of [ui.award_list, ui.shop_list]) list.scrollTo(0);
    // A rank of 0 means no rank and shows the NOT_RANKED text instead.
    ui.lab_rank.text = `我的排名：${activity.rank_id || NOT_RANKED}`;
    this.showTime();
  }

  private showSection(isShop: boolean): void {
    const { box_rush, box_shop, rush_award, rush_boost } = this.ui;
    box_rush.visible = !isShop;
    box_shop.visible = isShop;
    rush_award.skin = isShop ? section.off : section.on;
    rush_boost.skin = isShop ? section.on : section.off;
  }

  // ── Time ──

  private showTime(): void {
    if (this.select_data) this.ui.lab_time.text = timeText(this.select_data);
  }

  private tick(): void {
    this.showTime();
    const { tickedAt } = this;
    const now = ServerTime.serverTimeSec;
    // The ranges of successive ticks join without overlapping. If the last tick was at 100 and
    // this one is at 103, the times 100 to 102 count now, and 103 is left to the next tick.
    this.tickedAt = now;
    // A tick can skip seconds, and the server changes a race only when its second has passed.
    const isPast = (time: number): boolean => tickedAt <= time && time < now;
    if (this.tabs.some(({ begin_time, end_time }) => isPast(begin_time) || isPast(end_time))) void this.updateRank();
  }

  /** Refetches the races, which may change their order. The selected one stays. */
  async updateRank(): Promise<void> {
    // The old races stay on screen if the request fails. The view may also have been closed during
    // the wait.
    if (!(await m.rank_m.model.reqRushData()) || !this.isShow()) return;
    const { box_shop } = this.ui;
    // Read before select, which switches back to the rewards. The last line restores the section
    // the player was in.
    const isShop = box_shop.visible;
    this.fillTabs();
    const selected = this.select_data?.current_id;
    // Falls back to the first tab when the selected race is no longer in the list.
    this.select(this.tabs.find(({ current_id }) => current_id === selected) ?? this.tabs[0]);
    this.showSection(isShop);
  }

  // ── Awards ──

  private drawAward(cell: AwardCell, { row, state }: AwardEntry): void {
    const { claimed, claimable, missed } = AwardState;
    cell.target.text = awardCaption(row);
    // One award can stand for several items, so the results are flattened into a single list.
    const content = row.awards.flatMap((award) => m.st.getDetailAllItems(award));

    showItems(
      cell.items,
      content.map(({ id, num }) => [id, num] as const),
    );

    cell.finished.visible = state === claimed;
    cell.btn_get.visible = state !== claimed;
    // Only missed rewards get the "not reached" caption. A reward in the leading state keeps the
    // claim caption but is grey like a missed one.
    cell.btn_get.label = state === missed ? '未达标' : '领 取';
    cell.btn_get.gray = state !== claimable;
  }

  private async claim(rowId: number, type: number | undefined): Promise<void> {
    const { reqGetRushAward1, reqGetRushAward2 } = m.rank_m.model;
    const { select_data: race } = this;
    // Rewards of the whole board are claimed by board id, the others by their own row id. Without
    // a selected race the first kind sends nothing, and the reply stays undefined.
    const reply = await (type === OF_BOARD ? race && reqGetRushAward1(race.current_id) : reqGetRushAward2(rowId));
    if (reply) await this.updateRank();
  }

  // ── Shop ──

  private async open(race: Activity, goods: RushGoods): Promise<void> {
    // Checked again in buy, because the tip can stay open for a while before its button is tapped.
    if (this.buying || goods.isBought) return;
    const builders = await m.tip_m.showDetail();
    const detail = await builders.items(goods.itemId);
    detail?.comp_BtnArray([
      [
        m.st.getLanguage(LanguageId.SHOP_BUY),
        () => {
          m.tip_m.hideDetail();
          void this.buy(race, goods);
        },
      ],
    ]);
  }

  private async buy(race: Activity, { index, isPaid }: RushGoods): Promise<void> {
    if (this.buying) return;
    // The race may have ended since the tip was opened, so its times are compared with the clock
    // at the moment of purchase.
    if (!isRunning(race)) {
      D2TweenEffectUtil.showTipsDownToUp('不在活动时间内', 26);
      return;
    }
    this.buying = isPaid;
    const order = await m.rank_m.model.reqRushBuy(race.current_id, index);
    // The order has to come first, as the confirmation needs its order_id. Goods for game currency
    // are finished with the order alone.
    if (order && isPaid) await askFor(PaymentMsg.confirmOrder, { order_id: order.order_id });
    this.buying = false;
    // Depends on the order only, so the races are fetched again whatever the confirmation
    // returned.
    if (order) void this.updateRank();
  }
}
