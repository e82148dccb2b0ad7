import { sortBy } from 'es-toolkit';
import { type DisplayNode, HtmlText } from '#engine';
import { onCellButton, untypedCellsOf } from '#src/Bus/Common/listCells';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { formatText } from '#src/config/placeholders';
import type { Pair } from '#src/config/rows/Row';
import { PrayLuckStatus } from '#src/config/wishingWell';
import type { Pt_lucky_reward } from '#src/proto';
import { showNode } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { PrayLuckyPopViewUI } from '#src/ui/scenes/Pray/PrayLuckyPopViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const BUTTON = 204;
const [green, red] = ['#62E643', '#FD3F3F'];
const skins = { reached: 'uiRes/common2/ty_btn_yellow_small.png', far: 'uiRes/common2/ty_btn_gray_small.png' };

interface LuckRow {
  readonly state: Pt_lucky_reward;
  readonly reward: Pair | undefined;
}

/** Rewards for luck, those that can be claimed first. */
export class PrayLuckyPopView extends UIPanel<PrayLuckyPopViewUI> {
  static readonly _name = 'PrayLuckyPopView';
  static readonly ress = ['Scenes/Pray/PrayLuckyPopView.scene'];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new PrayLuckyPopViewUI();
    popUpOf(this.ui.popView, () => m.uiMgr.hideUI(PrayLuckyPopView));
    untypedCellsOf<LuckRow>(this.ui.activity_list, { draw: drawRow });
  }

  override afterShow(): void {
    this.refreshView();
  }

  override onUpdateUI(): void {
    this.refreshView();
    m.main_m?.updateBtnById(BUTTON);
  }

  refreshView(): void {
    this.ui.text_res.text = String(m.pray_m.getLuckVal());
    this.ui.activity_list.array = this.sortList();
  }

  sortList(): LuckRow[] {
    const rewards = m.st.table.cfg_wishingwell?.row(1)?.luck_award ?? [];
    const rows = m.pray_m.getAwardArr().map((state, index) => ({ state, reward: rewards[index] }));
    return sortBy(rows, [({ state }) => state.status, ({ state }) => state.lucky]);
  }
}

function drawRow(cell: DisplayNode, { state, reward }: LuckRow): void {
  const { lucky, status } = state;
  const luck = m.pray_m.getLuckVal();
  const isReached = luck >= lucky;
  const progress = cell.getChildByName('activity_res');
  if (progress instanceof HtmlText) {
    RichTextUtil.setStyle(progress, { width: 500, height: 22, fontSize: 24, color: '#7897C2' });
    const filled = formatText(text(LanguageId.PRAY_LUCK_LEVEL), isReached ? green : red, `${luck}/${lucky}`);
    progress.innerHTML = RichTextUtil.parseBBCode(filled);
  }
  showRewards(cell.getChildByName('list_item'), reward ? [reward] : []);
  const isClaimed = status === PrayLuckStatus.HAS_GET;
  showNode(cell, 'finish', isClaimed);
  showNode(cell, 'activity_go', !isClaimed);
  showNode(cell, 'redDot', isReached && status === PrayLuckStatus.CAN_GET);
  const button = cell.getChildByName('activity_go');
  const label = text(isReached ? LanguageId.PRAY_GET : LanguageId.PRAY_NOT_GET);
  if (button) Object.assign(button, { label, skin: isReached ? skins.reached : skins.far });
  onCellButton(cell, 'activity_go', () => {
    if (m.pray_m.getLuckVal() >= lucky) m.pray_m.sendPrayReward(lucky);
    else showRefusal(text(LanguageId.PRAY_LACK_LUCK));
  });
}
