/*
 * Window that presents the idle rewards and claims them, either on a click or when the countdown
 * runs out. The data is the static `outLineDrop` report, which the refresh reads for income, goods
 * and melted equipment. Two timers run while the window is shown: one advances the displayed idle
 * time, the other counts down on the confirm button and ends in `claim`. The window height follows
 * the number of goods.
 */
import { set } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Sc_10040012 } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { OutLineDropViewUI } from '#src/ui/scenes/HangUp/OutLineDropViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type GoodsLook, goodsLook, showGoods } from './goodsCells';

declare global {
  interface Views {
    OuntLineDropUIView: OutLineDropUIView;
  }
}

type GoodsCell = CellOf<OutLineDropViewUI['goods_list']>;

/** Rows of `cfg_general`. */
const LONGEST_MINUTES = 42;
const CLOSING_SECONDS = 67;
/** Row of `cfg_functionopen` that unlocks the checkbox for decomposing drops automatically. */
const MELTS_BY_ITSELF: FuncId = 380107;
/** Height of one row of goods, in points. */
const ROW_HEIGHT = 92;
const MOST_ROWS = 3;
/** Window height without the goods list. */
const FRAME_HEIGHT = 468;
const COUNT_COLOR = '#7bcc25';

interface Gain extends GoodsLook {
  readonly name: string;
  readonly num: string;
}

/** Shows the rewards collected by the idle fight. After a while they are claimed automatically. */
export class OutLineDropUIView extends UIPanel<OutLineDropViewUI> {
  /**
   * The key in `Views` above has the same spelling, so change the two together.
   */
  static readonly _name = 'OuntLineDropUIView';
  static readonly ress = [...OutLineDropViewUI.ress, ResConfig.engineUIRes.atlas.common2];
  /** The collected rewards as the server reported them. Set this before showing the view. */
  static outLineDrop: Sc_10040012 | undefined;

  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;
  private limit_time = 0;
  declare private autoMelt: CheckBoxComp;
  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new OutLineDropViewUI();
    const { popView, close2_btn, help, check_auto, goods_list } = this.ui;
    this.frame = popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(close2_btn, this.claim, this);
    EngineUtil.bindClickEvent(help, () => {
      showRules(LanguageId.HANGOUTS_NOTICE, LanguageId.HANDBOX_RULE_DES);
    });
    // The table holds minutes, while the idle time is counted in seconds: 720 minutes become
    // 43200. A missing row gives a limit of 0, which holds the shown time at zero.
    this.limit_time = 60 * (m.st.generalCfg(LONGEST_MINUTES) ?? 0);
    this.autoMelt = check_auto.getComponent(CheckBoxComp)!;
    this.autoMelt.checkCb = (isAuto) => void m.battle_m.battleModel.autoResolve(isAuto ? 1 : 0);
    cellsOf(goods_list, { draw: drawGain, tap: showGoods });
  }

  override afterShow(): void {
    this.onUpdateUI();
    this.loopWhileShown(1000, this.passSecond);
    // Because of `||`, a configured value of 0 also falls back to 10 seconds.
    this.countDownWhileShown(m.st.generalCfg(CLOSING_SECONDS) || 10, (left) => {
      if (left > 0) this.ui.close2_btn.label = `${m.st.getLanguage(LanguageId.COM_CONFIRM)}(${left}秒)`;
      else this.claim();
    });
  }

  override onUpdateUI(): void {
    const drop = OutLineDropUIView.outLineDrop;
    // Without a report the window keeps its previous content.
    if (!drop) return;
    const { ui } = this;
    ui.v_title.text = m.battle_m.getHandUpName() || '挂机点';
    ui.exp_speed.text = FormatUtil.numTranfer(drop.arward_exp || 0);
    // Only the first asset of the award is shown as coins. A missing list or an empty one counts
    // as 0.
    ui.coin_speed.text = FormatUtil.numTranfer(drop.arward_list?.award_asset[0]?.asset_num || 0);
    const gains = (drop.arward_list?.award_goods ?? []).map(gainOf).filter((gain) => gain !== undefined);
    ui.goods_list.array = gains;
    // The goods stand two to a row, so 5 goods need 3 rows.
    this.fitRows(Math.ceil(gains.length / 2));
    ui.no_item_tips.visible = gains.length === 0;
    ui.label_exp.visible = drop.melt_exp > 0;
    ui.label_exp.text = `已将低阶装备转化为${FormatUtil.numTranfer(drop.melt_exp)}点熔炼经验`;
    this.autoMelt.setCheckShow(Boolean(drop.is_auto));
    ui.check_auto.visible = m.YMain.isOpen(MELTS_BY_ITSELF);
    // Shows the time at once instead of a second later. Each call also moves the time on by one
    // second.
    this.passSecond();
  }

  /** Fits the window height to the goods. Beyond `MOST_ROWS` the list scrolls. */
  private fitRows(count: number): void {
    // At least one row is kept, so the notice about having no items has room when the list is
    // empty.
    const rows = Math.max(1, Math.min(count, MOST_ROWS));
    const { goods_list, no_item_tips } = this.ui;
    // The gap lies only between rows, so one is taken off at the end. With a gap of 10, two rows
    // take 2 * 102 - 10 = 194 points, and the window becomes 662 high.
    const height = rows * (ROW_HEIGHT + goods_list.spaceY) - goods_list.spaceY;
    goods_list.height = no_item_tips.height = height;
    this.frame.setHeight(height + FRAME_HEIGHT);
  }

  /**
   * The count is kept on the shared report, not in the view, so showing the same report again goes
   * on from the time reached.
   */
  private passSecond(): void {
    const drop = OutLineDropUIView.outLineDrop;
    if (!drop) return;
    // The limit is applied before the text is written. With a limit of 3600, the 3601 left by the
    // last tick is cut back, and the display stays at 3600.
    drop.on_hook_time = Math.min(drop.on_hook_time, this.limit_time);
    this.ui.time.text = FormatUtil.showHMS2(drop.on_hook_time);
    drop.on_hook_time++;
  }

  /**
   * Serves both the button and the end of the countdown. With a full experience pool nothing is
   * requested and the window stays open, so the rewards can be claimed later.
   */
  private async claim(): Promise<void> {
    if (m.YMain.checkExpPoolisFull2()) {
      m.YMain.tipExpPoolFull();
      return;
    }
    // The request starts before the window hides and is awaited afterwards, so closing does not
    // wait for the answer. The main view is updated only if the answer is truthy.
    const award = m.battle_m.getFielAward();
    this.onHide();
    if (!(await award)) return;
    m.main_m.getHandAwardCallBack();
    m.main_m.initAwardBox();
  }
}

/**
 * Returns undefined for an item without a row, which the caller filters out. The space before the
 * `x` separates the amount from the name, as both end up in one line of HTML.
 */
function gainOf({ base_id, num }: { readonly base_id: number; readonly num: number }): Gain | undefined {
  const look = goodsLook(base_id);
  return look && { ...look, name: m.st.GetItemData(base_id)?.name ?? '', num: ` x${num}` };
}

function drawGain(cell: GoodsCell, item: Gain): void {
  const { name, num } = item;
  cell.skin.skin = item.skin;
  cell.frame.skin = item.frame;
  set(cell.htmldiv.style, { width: 200, fontSize: 24, color: '#ffffff' });
  cell.htmldiv.innerHTML = name + RichTextUtil.HtmlDivFont(num, COUNT_COLOR, false, 24);
}
