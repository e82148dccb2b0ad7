/*
 * Runs a screen with two tabs, one for treasure boxes and one for score rewards. Both draw from
 * boxData and achieData in the shared guild state; taps send requests, and the refresh methods
 * redraw once that state has changed. Switching tabs therefore takes two steps: the tap sets
 * `wanted` and asks for data, and showArrived makes the switch. While the screen is shown, tick
 * runs every second to drop expired entries and move the countdowns on. The static methods need no
 * open screen, only the shared state.
 */
import { Handler, set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import { DateUtil } from '#src/framework/time/DateUtil';
import { ServerTime } from '#src/framework/time/ServerTime';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GuildBoxMsg, type Pt_integral_info, type Pt_state_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildBoxViewUI } from '#src/ui/scenes/Guild/GuildBoxViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { BoxTrack } from './BoxTrack';
import { boxRewards } from './boxRewards';
import { guildAtlas } from './guildConst';
import { showGuildRules, updateGuildButton } from './guildTips';
import { highlight, showLine } from './htmlLine';

type BoxCell = CellOf<GuildBoxViewUI['box_list']>;
/**
 * Covers the cells of both lists, so that drawItem can fill the parts they have in common.
 */
type AnyBoxCell = CellOf<GuildBoxViewUI['box_list'] | GuildBoxViewUI['boxGet_list']>;
type ScoreCell = CellOf<GuildBoxViewUI['boxGet_list']>;

export enum BoxTab {
  boxes = 1,
  score = 2,
}

const TAKEN = 1;
const section = { on: 'uiRes/guild1/ty_btn_02.png', off: 'uiRes/guild1/ty_btn_02_bg.png' };

/** Shows the members' treasure boxes and the rewards for the score that they earn the guild. */
export class GuildBoxView extends UIPanel<GuildBoxViewUI> {
  static readonly _name = 'GuildBoxView';
  static readonly ress = [...GuildBoxViewUI.ress, guildAtlas];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  selectIndex = BoxTab.boxes;
  /** The tab that was tapped last. It is shown once its data has arrived. */
  private wanted = BoxTab.boxes;
  /**
   * With `declare`, the class sets up no field of its own here. The track exists only after
   * afterInit has run.
   */
  declare private track: BoxTrack;

  static checkBoxDot(): boolean {
    return boxesLeft() > 0;
  }

  /** Returns whether any reached reward is unclaimed. */
  static checkAchiDot(): boolean {
    const { achieData } = m.guild_m.state;
    // Compares two counts: 3 rewards reached with 2 entries in integral_state gives true. This
    // relies on one entry for each claimed reward.
    if (achieData) return boxRewards.reached(achieData.treasure_integral) > achieData.integral_state.length;
    // Without data the answer is false for now. The callback stores the data and has the dot drawn
    // again, and that later check can then compare.
    m.guild_m.fetchForDot(GuildBoxMsg.points, {}, (data) => {
      m.guild_m.state.achieData = data;
      m.guild_m.systemPage?.showBoxDot();
    });
    return false;
  }

  /** Marks a box as claimed, or all boxes if no `uuid` is given. */
  static take(uuid?: string): void {
    const { boxData } = m.guild_m.state;
    if (!boxData) return;
    for (const box of boxData.state_list) if (uuid === undefined || box.uuid === uuid) box.state = TAKEN;
    // The count has to fall together with the states, because boxesLeft starts from put_num and
    // does not count the untaken boxes itself.
    boxData.put_num = uuid === undefined ? 0 : Math.max(0, boxData.put_num - 1);
  }

  override afterInit(): void {
    this.ui = new GuildBoxViewUI();
    const { popView, box_list, boxGet_list, btn_box, btn_achievement, btn_get, help, nextBox, achiScore } = this.ui;
    const { model } = m.guild_m;
    popUpOf(popView, () => this.onHide());
    for (const line of [nextBox, achiScore]) RichTextUtil.setStyle(line, { width: 580, align: 'center', fontSize: 22 });
    const item_frame = ({ treasure_id }: { readonly treasure_id: number }) => GameUtil.openItemsTip(treasure_id);
    cellsOf(box_list, { draw: drawBox, buttons: { item_frame, btn_get: ({ uuid }) => model.requestBoxGet(uuid) } });
    cellsOf(boxGet_list, { draw: drawScore, buttons: { item_frame } });
    this.track = new BoxTrack(this.ui);
    EngineUtil.bindClickEvent(btn_box, () => {
      // Set even if this tab is already showing. That cancels a switch to the other tab whose data
      // is still on its way.
      this.wanted = BoxTab.boxes;
      if (this.selectIndex !== BoxTab.boxes) void model.requestGuildBox();
    });
    EngineUtil.bindClickEvent(btn_achievement, () => {
      this.wanted = BoxTab.score;
      if (this.selectIndex !== BoxTab.score) void model.requestBoxAchi();
    });
    EngineUtil.bindClickEvent(btn_get, () => {
      // Ids start at 1, so the truth test below fails only when no reward is chosen.
      const { chosenReward } = this.track;
      if (this.selectIndex === BoxTab.boxes) void model.requestBoxAllGet();
      else if (chosenReward) void model.requestGetAchi(chosenReward);
    });
    EngineUtil.bindClickEvent(help, () => showGuildRules(LanguageId.GUILD_BOX_RULE));
  }

  override afterShow(): void {
    this.loopWhileShown(1000, this.tick);
    // A screen that is opened again starts with the boxes, whichever tab was open before.
    this.wanted = BoxTab.boxes;
    this.changeBtn(BoxTab.boxes);
  }

  override afterHide(): void {
    // Without this, the old choice would still stand at the next opening, and mark would not move
    // on to the next reward.
    this.track.forget();
  }

  /** Shows a tab whose data has arrived, unless the player has gone back to the other one. */
  showArrived(tab: BoxTab): void {
    if (tab === this.wanted) this.changeBtn(tab);
  }

  private changeBtn(tab: BoxTab): void {
    // This must come first: showNextReward leads to refreshScore and tick, and both decide by
    // selectIndex what to draw.
    this.selectIndex = tab;
    const { ui } = this;
    const isBoxes = tab === BoxTab.boxes;
    ui.btn_box.skin = isBoxes ? section.on : section.off;
    ui.btn_achievement.skin = isBoxes ? section.off : section.on;
    ui.box_guild_box.visible = isBoxes;
    ui.box_achievement.visible = !isBoxes;
    ui.btn_get.label = isBoxes ? '一键领取' : '领取奖励';
    this.showNextReward();
  }

  /** Redraws the score with the next reward chosen, also while the other tab's data is on its way. */
  showNextReward(): void {
    // mark keeps an existing choice, so it has to be cleared before the redraw for the next reward
    // to be chosen.
    this.track.forget();
    this.refreshScore();
  }

  /** Redraws the score and its rewards. The one that the player has chosen stays chosen. */
  refreshScore(): void {
    const { achieData } = m.guild_m.state;
    // The dot on the tab button is updated whichever tab is open. If achieData is missing, this
    // call also starts fetching it.
    this.ui.red_dot2.visible = GuildBoxView.checkAchiDot();
    if (achieData && this.selectIndex === BoxTab.score) {
      this.ui.box_score.text = String(achieData.treasure_integral);
      this.track.mark(achieData);
    }
    this.tick();
  }

  /** Marks a box, or all boxes, as claimed and redraws. */
  refreshBoxList(uuid?: string): void {
    GuildBoxView.take(uuid);
    this.tick();
  }

  /** Redraws the lists without the expired boxes. */
  private tick(): void {
    // Only the open tab's list is redrawn, while the box count and the dots are updated on both
    // tabs.
    const { boxData, achieData } = m.guild_m.state;
    const { ui } = this;
    if (this.selectIndex === BoxTab.boxes) {
      const boxes = boxData?.state_list.filter(isThere) ?? [];
      // The countdown texts are made in drawBox, so they move on only when the list is filled
      // again.
      ui.box_list.array = boxes;
      childrenOf(ui.box_guild_box).empty.visible = boxes.length === 0;
    } else {
      const scores = achieData?.integral_list.filter(isThere) ?? [];
      ui.boxGet_list.array = scores;
      ui.txt_noScore.visible = scores.length === 0;
    }
    ui.box_num.text = `宝箱数量：${boxesLeft()}`;
    ui.red_dot1.visible = GuildBoxView.checkBoxDot();
    m.guild_m.systemPage?.showBoxDot();
  }
}

/**
 * The alarms of all open boxes share this one handler, so it must stay usable after its first
 * call.
 */
const onExpiry = Handler.create(null, updateGuildButton, [], false);

/**
 * end_time is in seconds and serverTime in milliseconds. An entry whose end equals the current
 * time already counts as expired.
 */
const isThere = ({ end_time }: { readonly end_time: number }): boolean => end_time > DateUtil.serverTime / 1000;

/** Returns how many boxes the player can take. The server's count still has those that have expired since. */
function boxesLeft(): number {
  // Before the data has arrived, both defaults apply and the result is 0.
  const { put_num = 0, state_list = [] } = m.guild_m.state.boxData ?? {};
  const open = state_list.filter(({ state }) => state !== TAKEN);
  // Has the guild button updated when an open box expires. Rounding up keeps the alarm from coming
  // before the end: 100.2 becomes 101.
  for (const box of open) if (isThere(box)) ServerTime.alarmClock(Math.ceil(box.end_time), onExpiry);
  // With a put_num of 5 and two untaken boxes past their end, 3 are left. Taken boxes are not
  // subtracted here, since `take` has already lowered put_num for them.
  return put_num - open.filter((box) => !isThere(box)).length;
}

function drawItem(cell: AnyBoxCell, itemId: number): void {
  // An id without item data is drawn with the frame and colour of rarity 1 and an empty name.
  const item = m.st.GetItemData(itemId);
  cell.item_frame.skin = rareFrameSrc[item?.rare ?? 1] ?? '';
  cell.item_icon.skin = item?.src ?? '';
  set(cell.item_name, { text: item?.name ?? '', color: QualityColor[item?.rare ?? 1] });
}

const value = (text: string | number): string => highlight(text, 24);
const countDown = (end: number): string => `倒计时：${value(FormatUtil.setHMS2(end))}`;

function drawBox(cell: BoxCell, { treasure_id, state, end_time }: Pt_state_info, index: number): void {
  drawItem(cell, treasure_id);
  // Even rows get the background here, while drawScore gives it to the odd ones.
  cell.box_bg.alpha = 1 - (index % 2);
  showLine(cell.count_down, countDown(end_time), { fontSize: 24 });
  // Each cell shows either the claimed mark or the button, so a claimed box cannot be requested
  // again from its row.
  cell.box_get.visible = state === TAKEN;
  cell.btn_get.visible = state !== TAKEN;
}

function drawScore(cell: ScoreCell, info: Pt_integral_info, index: number): void {
  drawItem(cell, info.treasure_id);
  cell.box_bg.alpha = index % 2;
  // Unlike a box, a score entry has no button to claim it; its cell only reports how many have
  // taken it and the total earned.
  showLine(cell.get_num, `已有${value(info.get_num)}人领取`, { fontSize: 22 });
  showLine(cell.count_down, countDown(info.end_time), { fontSize: 22 });
  showLine(cell.total, `累计获得${value(info.total_integral)}`, { fontSize: 22 });
}
