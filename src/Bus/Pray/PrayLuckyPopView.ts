/*
 * Shows the player's luck and a list of the rewards it unlocks. Rows are built afresh from the
 * wishing well module and the config table at each refresh, then drawn by drawRow. A tap on a
 * row's button goes to claim, which sends the request; the new state comes back through
 * onUpdateUI, called by the model when the reward list changes.
 */
import { sortBy } from 'es-toolkit';
import { set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { text } from '#src/Bus/Common/text';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { PrayLuckStatus } from '#src/config/wishingWell';
import type { Pt_lucky_reward } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { PrayLuckyPopViewUI } from '#src/ui/scenes/Pray/PrayLuckyPopViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

type ActivityCell = CellOf<PrayLuckyPopViewUI['activity_list']>;

const [green, red] = ['#62E643', '#FD3F3F'];
const skins = { reached: 'uiRes/common2/ty_btn_yellow_small.png', far: 'uiRes/common2/ty_btn_gray_small.png' };

/**
 * The server's state of a reward, joined with its config item. The item is undefined if the table
 * has fewer entries than the server sent.
 */
interface LuckRow {
  readonly state: Pt_lucky_reward;
  readonly reward: Pair | undefined;
}

/** Lists the luck rewards, claimable ones first. */
export class PrayLuckyPopView extends UIPanel<PrayLuckyPopViewUI> {
  static readonly _name = 'PrayLuckyPopView';
  static readonly ress = PrayLuckyPopViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new PrayLuckyPopViewUI();
    popUpOf(this.ui.popView, () => m.uiMgr.hideUI(PrayLuckyPopView));
    cellsOf(this.ui.activity_list, { draw: drawRow, buttons: { activity_go: claim } });
  }

  override afterShow(): void {
    this.refreshView();
  }

  override onUpdateUI(): void {
    this.refreshView();
    // A changed reward can also switch the dot on the main screen's button.
    m.main_m.updateBtnById(MainButton.pray);
  }

  refreshView(): void {
    this.ui.text_res.text = String(m.pray_m.getLuckVal());
    this.ui.activity_list.array = this.sortList();
  }

  sortList(): LuckRow[] {
    const rewards = m.st.table.cfg_wishingwell.row(1)?.luck_award ?? [];
    // Joined by position: getAwardArr is in ascending luck, so luck_award must be in that order
    // too. This has to happen before the sort below, which moves rows by status.
    const rows = m.pray_m.getAwardArr().map((state, index) => ({ state, reward: rewards[index] }));
    return sortBy(rows, [({ state }) => state.status, ({ state }) => state.lucky]);
  }
}

function drawRow(cell: ActivityCell, { state, reward }: LuckRow): void {
  const { lucky, status } = state;
  const luck = m.pray_m.getLuckVal();
  // Decides the colors, label and button image, whereas the status decides whether the button or
  // the finished mark shows. With luck 30 of 50, the row reads 30/50 in red with a gray button.
  const isReached = luck >= lucky;

  RichTextUtil.setStyle(cell.activity_res, { width: 500, height: 22, fontSize: 24, color: '#7897C2' });
  const filled = text(LanguageId.PRAY_LUCK_LEVEL, isReached ? green : red, `${luck}/${lucky}`);
  cell.activity_res.innerHTML = RichTextUtil.parseBBCode(filled);

  showRewards(cell.list_item, reward ? [reward] : []);
  const isClaimed = status === PrayLuckStatus.HAS_GET;
  cell.finish.visible = isClaimed;
  cell.activity_go.visible = !isClaimed;
  // Needs both conditions, so a claimed reward shows no dot however high the luck is.
  cell.redDot.visible = isReached && status === PrayLuckStatus.CAN_GET;
  const label = text(isReached ? LanguageId.PRAY_GET : LanguageId.PRAY_NOT_GET);
  set(cell.activity_go, { label, skin: isReached ? skins.reached : skins.far });
}

function claim({ state: { lucky } }: LuckRow): void {
  // The gray button still takes taps, so the luck is compared again here. The reward is identified
  // by the luck it requires.
  if (m.pray_m.getLuckVal() >= lucky) void m.pray_m.sendPrayReward(lucky);
  else showRefusal(text(LanguageId.PRAY_LACK_LUCK));
}
