/*
 * Draws the level reward page from the stalls that m.levelAward_m holds and lets the player claim
 * them. When shown, it first draws what is already known and draws again once a fresh list has
 * arrived. Pushes and the end of the campaign reach it through onUpdateUI, which also restarts the
 * clock. A press on a stall passes canTake first, and a successful claim redraws the list from the
 * state that the model has just changed.
 */
import { orderBy } from 'es-toolkit';
import { type DisplayNode, Label, timer } from '#engine';
import { goodsOf, showRewards } from '#src/Bus/Common/rewardCells';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { LevelAwardType } from '#src/config/levelAwards';
import { DateUtil } from '#src/framework/time/DateUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { LevelAwardUIViewUI } from '#src/ui/scenes/LevelAward/LevelAwardUIViewUI';
import { Toast } from '#src/ui/tips/Toast';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { LevelAwardStall } from './LevelAwardModel';

declare global {
  interface Views {
    LevelAwardUIView: LevelAwardUIView;
  }
}

type StallCell = CellOf<LevelAwardUIViewUI['list_stalls']>;

const { HAS_GET, CAN_NOT_GET, CAN_GET_NO_NUM, CAN_GET } = LevelAwardType;
const [green, red] = ['#2ce309', '#FD3F3F'];
/** Row of cfg_general. */
const BAG_SIZE = 1;

/** Lists the level rewards, claimable ones first, and the time left to claim them. */
export class LevelAwardUIView extends UIPanel<LevelAwardUIViewUI> {
  static readonly _name = 'LevelAwardUIView';
  static readonly ress = [...LevelAwardUIViewUI.ress, 'uiRes/LevelAward/lab_levelaward_advertisement.png'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Worked out from the server time on each read, so the clock and canTake don't depend on a
   * stored countdown.
   */
  private get secondsLeft(): number {
    return m.levelAward_m.getEndTime() / 1000;
  }

  override afterInit(): void {
    this.ui = new LevelAwardUIViewUI();
    cellsOf(this.ui.list_stalls, {
      draw: (cell, stall: LevelAwardStall) => this.drawStall(cell, stall),
      buttons: {
        claim: (stall) => this.canTake(stall) && this.claim(stall),
        // The locked button uses canTake for its tips. If that finds no obstacle, what remains is
        // that the level hasn't been reached, and this tip says so.
        lock: (stall) => this.canTake(stall) && Toast.showWarn(text(LanguageId.LEVEL_AWARD_CAN_NOT_GET)),
      },
    });
  }

  override onLanguage(): void {
    this.ui.txt_help.text = text(LanguageId.LEVEL_AWARD_DESC_1);
  }

  override async afterShow(): Promise<void> {
    this.onUpdateUI();
    // After a failed request the page keeps the stalls drawn above.
    if (await m.levelAward_m.getLevelAward()) this.onUpdateUI();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  override onUpdateUI(): void {
    this.showStalls();
    EffectUtil.tweenListAppear(this.ui.list_stalls);
    this.loopWhileShown(1000, this.showTime);
    // Must come after the loop has been set up: if the campaign is already over, showTime clears
    // the loop straight away.
    this.showTime();
  }

  private showStalls(): void {
    const [{ data }] = m.levelAward_m.getLevelAwardData();
    // Relies on the numeric order of LevelAwardType, highest state first. Stalls in the same state
    // follow their id.
    const order = [({ info }: LevelAwardStall) => info.reward_state, ({ info }: LevelAwardStall) => info.stall_id];
    this.ui.list_stalls.array = orderBy(data, order, ['desc', 'asc']);
  }

  private showTime(): void {
    const { txt_time } = this.ui;
    const isOver = this.secondsLeft <= 0;
    txt_time.color = isOver ? red : green;
    txt_time.text = isOver
      ? text(LanguageId.PRAY_HAS_OVER)
      : DateUtil.getFormatBySecond(this.secondsLeft, DateUtil.TIME_FORMAT_5, 4);
    if (isOver) timer.clear(this, this.showTime);
  }

  private drawStall(cell: StallCell, stall: LevelAwardStall): void {
    const { info, cfg } = stall;
    const { reward_state: state, role_num: left } = info;
    cell.title.text = text(LanguageId.LEVEL_AWARD_LEVEL_STATE, ...cfg.level);
    showRewards(cell.rewards, [...cfg.awards, ...(cfg.money ?? [])]);
    showLeft(cell.left, info);
    cell.claim.visible = state === CAN_GET;
    // Two states share the locked button, and its label tells an empty stock from a level not yet
    // reached.
    cell.lock.visible = state === CAN_NOT_GET || state === CAN_GET_NO_NUM;
    cell.claimed.visible = state === HAS_GET;
    const { LEVEL_AWARD_GET_OVER, LEVEL_AWARD_CAN_NOT_GET } = LanguageId;
    cell.lock.label = text(left === 0 ? LEVEL_AWARD_GET_OVER : LEVEL_AWARD_CAN_NOT_GET);
  }

  /** Returns whether the reward can be claimed. If not, shows the first reason as a tip. */
  private canTake({ info }: LevelAwardStall): boolean {
    // The order matters, since only the first obstacle is shown: once the campaign is over, an
    // empty stock is no longer mentioned. The bag counts as full as soon as the number of its
    // goods equals the limit.
    const obstacles = [
      [this.secondsLeft <= 0, LanguageId.LEVEL_AWARD_ACTIVITY_LACK],
      [info.role_num === 0, LanguageId.LEVEL_AWARD_NUM_LACK],
      [m.bag_m.getAllBagGoodsId().length >= Number(m.st.generalCfg(BAG_SIZE)), LanguageId.LEVEL_AWARD_BAG_LACK],
    ] as const;
    const obstacle = obstacles.find(([isThere]) => isThere);
    if (obstacle) Toast.showWarn(text(obstacle[1]));
    return !obstacle;
  }

  private async claim({ info, cfg }: LevelAwardStall): Promise<void> {
    // The model has already shown the reason for a refusal.
    if (!(await m.levelAward_m.getLevelAwardAward(info.stall_id))) return;
    // Redraws only the list, so it doesn't play its entrance animation again as onUpdateUI would.
    this.showStalls();
    void m.common_popUp_m.showGainGoodsV2(goodsOf(cfg.awards));
  }
}

/** Shows the remaining stock. A negative number means unlimited. */
function showLeft(label: DisplayNode | null, { role_num: left, reward_state: state }: LevelAwardStall['info']): void {
  // The cell's child is typed as any node or null, so this check is what allows the label's text
  // and colour to be set.
  if (!(label instanceof Label)) return;
  // With 3 left and the level not reached, the label shows the 3. With -1 it shows the unlimited
  // text in green. With 0, or once the reward is claimable or claimed, it is hidden.
  label.visible = left !== 0 && state !== HAS_GET && state !== CAN_GET;
  label.color = left < 0 || state >= CAN_GET ? green : red;
  if (left === 0) label.text = '';
  else label.text = left > 0 ? text(LanguageId.LEVEL_AWARD_REST_TIME, left) : text(LanguageId.LEVEL_AWARD_INFINITE);
}
