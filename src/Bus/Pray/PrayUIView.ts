/*
 * Runs the page where the player wishes for prizes, for free or for a price, and reads the draw
 * records. Prices and prizes come from one config row and are set up once in `afterInit`; counts,
 * records and remaining time come from `m.pray_m` and are redrawn by `onUpdateUI`. Both wish
 * buttons end in `wish`, which sends the draw, fetches the new counts and then scrolls to the new
 * records. `showsOwn` remembers which of the two record lists is chosen, so updates and wishes
 * redraw that one.
 */
import { timer } from '#engine';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { text } from '#src/Bus/Common/text';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Pt_person_log } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { PrayViewUI } from '#src/ui/scenes/Pray/PrayViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { PrayLuckyPopView } from './PrayLuckyPopView';

declare global {
  interface Views {
    PrayUIView: PrayUIView;
  }
}

type RecordCell = CellOf<PrayViewUI['list_record']>;
type SpecialCell = CellOf<PrayViewUI['list_item_special']>;

const { UE_PRAY_ICON_1, UE_PRAY_ICON_2 } = UEConst;
const [green, white, red] = ['#2ce309', '#E5E5E5', '#FD3F3F'];
const GLIDE_MS = 3000;
/** Alpha of the unselected records tab. */
const UNSELECTED = 0.55;

/**
 * A currency the player doesn't have counts as 0. For the price [1, 60], 10 coins of currency 1
 * are too few and exactly 60 are enough.
 */
const canPay = ([currency, price]: Pair): boolean => (m.YMain.getCoinById(currency) ?? 0) >= price;

/** The wishing page: possible prizes, draw records, and the buttons to wish once or ten times. */
export class PrayUIView extends UIPanel<PrayViewUI> {
  static readonly _name = 'PrayUIView';
  static readonly ress = [...PrayViewUI.ress, ResConfig.engineUIRes.atlas.common2, 'uiRes/common2/all_ui_mask.png'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private showsOwn = false;

  /**
   * Zero or less means that the campaign is over; `refuse` and `showTime` both decide by that.
   */
  private get secondsLeft(): number {
    return m.pray_m.getEndTime() / 1000;
  }

  /**
   * Can be undefined. The prize lists are then empty, the prices hidden, and the wish buttons do
   * nothing.
   */
  private get row() {
    return m.st.table.cfg_wishingwell.row(1);
  }

  override afterInit(): void {
    this.ui = new PrayViewUI();
    const { ui, row } = this;
    showRewards(ui.list_item_normal, row?.awards_show2 ?? []);
    showRewards(ui.list_item_special, row?.awards_show1 ?? [], (node) => glow(childrenOf(node as SpecialCell['node'])));
    cellsOf(ui.list_record, { draw: drawRecord });
    RichTextUtil.setStyle(ui.title, { width: 440, height: 98, fontSize: 26, leading: 10 });
    ui.title.innerHTML = RichTextUtil.parseBBCode(text(LanguageId.PRAY_SUB_TITLE));
    // The handlers are bound without a `this`, so each is an arrow function. The wrappers around
    // the record tabs also keep any argument of the click from landing in `animate`.
    for (const [button, press] of [
      [ui.btn_getOne, this.handler_getOne],
      [ui.btn_getTen, this.handler_getTen],
      [ui.allRecord, () => this.select_AllRecord()],
      [ui.playerRecord, () => this.select_SelfRecord()],
      [ui.luckBtn, this.get_LuckAward],
    ] as const) {
      EngineUtil.bindClickEvent(button, press);
    }
    showPrice(ui.one_consume, row?.vow1);
    showPrice(ui.ten_consume, row?.vow2);
  }

  override afterShow(): void {
    // `afterHide` has put out the effects of these cells; the refresh redraws them so that `glow`
    // can light them again.
    this.ui.list_item_special.refresh();
    this.showsOwn = false;
    this.onUpdateUI();
    // The page has already been drawn from the data at hand, so it doesn't wait for this reply.
    void m.pray_m.sendPrayData();
  }

  override afterHide(): void {
    for (const cell of this.ui.list_item_special.cells) dim(childrenOf(cell));
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  /** Others draw all the time, so this keeps the chosen list of records. */
  override onUpdateUI(): void {
    if (this.showsOwn) this.select_SelfRecord();
    else this.select_AllRecord();
    this.refreshView();
  }

  refreshView(): void {
    const { ui, row } = this;
    const { pray_m } = m;
    ui.curSignNum.text = String(pray_m.getAwardTime());
    ui.delaySignNum.text = String(pray_m.getLuckVal());
    childrenOf(ui.luckBtn).getRedDot.visible = pray_m.showLuckDot();
    // A free wish replaces the price with its own label and a red dot. The price box also stays
    // hidden if the row has no `vow1`.
    const isFree = pray_m.getFreeTime() > 0;
    ui.one_consume.visible = !isFree && row?.vow1 !== undefined;
    ui.btn_getOne.label = text(isFree ? LanguageId.PRAY_FREE_ONE : LanguageId.PRAY_GET_ONE);
    childrenOf(ui.btn_getOne).getRedDot.visible = isFree;
    // Coloured on every refresh, because the player's money changes while the prices don't.
    colorPrice(ui.one_consume, row?.vow1);
    colorPrice(ui.ten_consume, row?.vow2);
    // Start the loop before the direct call: `showTime` clears it if the campaign is over. The
    // direct call fills in the time without waiting for the first tick.
    this.loopWhileShown(1000, this.showTime);
    this.showTime();
  }

  // ── Wishes ──

  readonly handler_getOne = async (): Promise<void> => {
    const { awards_show2, vow1 } = this.row ?? {};
    if (!awards_show2 || !vow1) return;
    const { pray_m } = m;
    const free = pray_m.getFreeTime();
    // Money matters only without a free wish: with 0 free wishes, a price of 60 and 10 coins, the
    // player is refused and nothing is sent.
    if (free <= 0 && !canPay(vow1)) {
      this.refuse();
      return;
    }
    // Counts the free wish as used before the request goes out, so a second tap meanwhile isn't
    // taken for a free one. `wish` then fetches the server's counts, which gives the wish back
    // after a refusal. A paid wish starts from 0, and `Math.max` keeps it there.
    pray_m.setFreeTime(Math.max(0, free - 1));
    await this.wish(1);
  };

  /** Free wishes don't apply to a ten-draw. */
  readonly handler_getTen = async (): Promise<void> => {
    const { awards_show2, vow2 } = this.row ?? {};
    if (!awards_show2 || !vow2) return;
    if (canPay(vow2)) await this.wish(10);
    else this.refuse();
  };

  /** Tells who can't pay why there is no wish. After the campaign, money would not help. */
  private refuse(): void {
    Toast.showWarn(text(this.secondsLeft > 0 ? LanguageId.SHOP_NOT_ENOUGH_MONEY_1 : LanguageId.PRAY_HAS_OVER));
  }

  /** The reply holds only the prizes, so the counts are fetched. */
  private async wish(times: number): Promise<void> {
    const isDrawn = await m.pray_m.sendPrayAction(times);
    // Fetched after a refused draw too, since `handler_getOne` has already lowered the free count.
    await m.pray_m.sendPrayData();
    // The player may have closed the page during the two requests.
    if (!isDrawn || !this.isShow()) return;
    if (this.showsOwn) this.select_SelfRecord(true, times === 10);
    else this.select_AllRecord(true, times === 10);
  }

  readonly get_LuckAward = (): void => void m.uiMgr.showAndUpdateUI(PrayLuckyPopView);

  // ── Records ──

  select_AllRecord(animate = false, ten = false): void {
    // Must be set before `showRecords`, which reads it to fade the tab that isn't chosen.
    this.showsOwn = false;
    this.showRecords(m.pray_m.getAllRecord(), animate, ten);
  }

  select_SelfRecord(animate = false, ten = false): void {
    this.showsOwn = true;
    this.showRecords(m.pray_m.getSelfRecord(), animate, ten);
  }

  /** The newest record is last. With `animate` the list scrolls in the latest record, or jumps to the latest ten. */
  private showRecords(records: readonly Pt_person_log[], animate: boolean, ten: boolean): void {
    const { list_record, allRecord, playerRecord, txt_noRecord } = this.ui;
    allRecord.alpha = this.showsOwn ? UNSELECTED : 1;
    playerRecord.alpha = this.showsOwn ? 1 : UNSELECTED;
    txt_noRecord.visible = records.length === 0;
    // The player may be reading older ones.
    if (!animate && list_record.array === records) return;
    list_record.array = records;
    const { length } = records;
    // Number of records to step back from the end. With 25 records a ten-draw jumps to 15, a
    // single wish starts at 24 and glides on to 25, and a plain redraw goes straight to 25.
    // `Math.max` covers lists shorter than the step.
    const back = animate ? (ten ? 10 : 1) : 0;
    list_record.scrollTo(Math.max(0, length - back));
    if (animate && !ten) list_record.tweenTo(length, GLIDE_MS);
  }

  // ── The end of the campaign ──

  private showTime(): void {
    const { countDownDate } = this.ui;
    const isOver = this.secondsLeft <= 0;
    countDownDate.color = isOver ? red : green;
    countDownDate.text = isOver
      ? text(LanguageId.PRAY_HAS_OVER)
      : DateUtil.getFormatBySecond(this.secondsLeft, DateUtil.TIME_FORMAT_5, 4);
    // The end is final for this loop; the next `refreshView` starts it again if there is time
    // left.
    if (isOver) timer.clear(this, this.showTime);
  }
}

function dim({ frame, effPos2 }: SpecialCell): void {
  m.ueMgr.hide(UE_PRAY_ICON_1, frame);
  m.ueMgr.hide(UE_PRAY_ICON_2, effPos2);
}

/**
 * Puts the effects out first, so that a cell drawn more than once starts from the same state.
 */
function glow(cell: SpecialCell): void {
  dim(cell);
  m.ueMgr.show(UE_PRAY_ICON_1, cell.frame);
  m.ueMgr.show(UE_PRAY_ICON_2, cell.effPos2, { x: 0, y: 0 });
}

/**
 * Without a price the whole box is hidden. A currency that has no skin of its own gets the gold
 * coin's.
 */
function showPrice(box: PrayViewUI['one_consume'], price: Pair | undefined): void {
  box.visible = price !== undefined;
  if (!price) return;
  const { icon, num } = childrenOf(box);
  icon.skin = TopCoinSkin[price[0]] ?? TopCoinSkin[TopCoinType.gold_coin] ?? '';
  num.text = String(price[1]);
}

function colorPrice(box: PrayViewUI['one_consume'], price: Pair | undefined): void {
  if (price) childrenOf(box).num.color = canPay(price) ? white : red;
}

/**
 * If the item is not in the config, its name and the closing words stay blank and the colour is
 * that of rarity 0.
 */
function drawRecord(cell: RecordCell, { role_name, type_id }: Pt_person_log): void {
  const item = m.st.GetItemData(type_id);
  cell.lab_pre.text = text(LanguageId.PRAY_RECORD_PRE_DES);
  cell.lab_name.text = role_name;
  cell.lab_next.text = text(LanguageId.PRAY_RECORD_NEXT_DES);
  cell.lab_item.text = item?.name ?? '';
  cell.lab_last.text = item ? text(LanguageId.PRAY_RECORD_LAST_DES) : '';
  cell.lab_item.color = QualityColor[item?.rare ?? 0];
}
