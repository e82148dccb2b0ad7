/*
 * Draws the guild missions held in m.guild_m.state.missions and turns taps on them into requests.
 * A reply from fetch is stored there first, then refreshView reads it back for the list, the
 * prices and the counters. While the window is shown, drawList also runs on a timer so that the
 * remaining times move. It writes to the shared state too: once the hall's limit is reached, it
 * marks the missions that are not accepted as locked, and delGetMissionItem opens them again.
 */
import { set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import { countingDown } from '#src/framework/time/countingDown';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GuildMissionMsg, type Pt_task_list } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildMissionViewUI } from '#src/ui/scenes/Guild/GuildMissionViewUI';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { guildAtlas } from './guildConst';
import { showGuildRules } from './guildTips';
import { highlight, showLine } from './htmlLine';
import { isAccepted, MissionState } from './missionStates';
import { showStars } from './stars';

type MissionCell = CellOf<GuildMissionViewUI['mission_list']>;

const Action = { accept: 1, abandon: 2, callHelp: 3 };
const [FREE, PAID] = [1, 2];
const button = { yellow: 'uiRes/common2/ty_btn_yellow_small.png', blue: 'uiRes/common2/ty_btn_blue_small.png' };

const send = (action: number, { uuid, task_id }: Pt_task_list): void =>
  void m.guild_m.model.requestMissionBnt(action, uuid, task_id);

const abandon = (mission: Pt_task_list): void =>
  void m.common_tips.showTipsDialog({
    content: '确定放弃任务？',
    sureBtn: { btnName: '放 弃', cb: () => send(Action.abandon, mission) },
    cancelBtn: {},
  });

/** A mission's main button for each state. */
const mainButtons: Readonly<Record<number, readonly [string, string, (mission: Pt_task_list) => void]>> = {
  [MissionState.open]: ['接  取', button.yellow, (mission) => send(Action.accept, mission)],
  [MissionState.waiting]: ['放  弃', button.blue, abandon],
  [MissionState.done]: ['领  取', button.yellow, ({ uuid }) => void m.guild_m.model.requestMissionGetReward(uuid)],
  [MissionState.helped]: ['放  弃', button.blue, abandon],
};

/**
 * A missing level counts as 0, so this can be called before the missions are loaded. Callers must
 * expect that there is no row and fall back to 0.
 */
const hallRow = (level = 0) => m.st.getGuildReward(level);

/** Lists the guild missions. */
export class GuildMissionView extends UIPanel<GuildMissionViewUI> {
  static readonly _name = 'GuildMissionView';
  static readonly ress = [...GuildMissionViewUI.ress, guildAtlas];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /** Returns whether a mission can be accepted or claimed. */
  static checkMissDot(): boolean {
    const data = m.guild_m.state.missions;
    // Without data there is no dot yet. The fetch stores the list and then refreshes the dots, and
    // fetchForDot ignores repeated calls while one is in flight.
    if (!data) {
      GuildMissionView.fetch();
      return false;
    }
    const { task_list, hall_lv } = data;
    // With no hall row the limit is 0, so the list counts as full. With a limit of 3 and three
    // accepted missions, an open one no longer lights the dot, but a finished one still does.
    const isFull = task_list.filter(isAccepted).length >= (hallRow(hall_lv)?.reward_num ?? 0);
    return task_list.some(
      ({ task_state }) => task_state === MissionState.done || (!isFull && task_state === MissionState.open),
    );
  }

  /**
   * An arrow function, because GuildModule hands it to refetchLater without the class. The
   * callback runs only for a good reply while the player is still in a guild.
   */
  static readonly fetch = (): Promise<void> =>
    m.guild_m.fetchForDot(GuildMissionMsg.list, {}, (reply) => {
      m.guild_m.state.missions = reply;
      m.uiMgr.shownUI(GuildMissionView)?.refreshView();
      m.guild_m.systemPage?.showMissDot();
    });

  /** Called when a mission is abandoned, which frees a slot for another. */
  static delGetMissionItem(uuid: string): void {
    for (const mission of m.guild_m.state.missions?.task_list ?? []) {
      // Locked missions are opened along with the abandoned one, because drawList sets that state
      // but never takes it back. If the limit is still reached, the next drawList locks them
      // again.
      if (mission.uuid === uuid || mission.task_state === MissionState.locked) mission.task_state = MissionState.open;
    }
  }

  override afterInit(): void {
    this.ui = new GuildMissionViewUI();
    const { popView, mission_list, btn_refresh1, btn_refresh2, help } = this.ui;
    const { model } = m.guild_m;
    popUpOf(popView, () => this.onHide());
    cellsOf(mission_list, {
      draw: drawMission,
      buttons: {
        // The state is looked up at the time of the tap. A state without an entry, such as running
        // or locked, makes the tap do nothing.
        btn1: (mission) => mainButtons[mission.task_state]?.[2]?.(mission),
        btn2: abandon,
        btn3: (mission) => send(Action.callHelp, mission),
        award1: (mission) => openAward(mission, 0),
        award2: (mission) => openAward(mission, 1),
      },
    });
    EngineUtil.bindClickEvent(btn_refresh1, () => void model.requestMissionRefresh(PAID));
    EngineUtil.bindClickEvent(btn_refresh2, () => void this.refreshForFree());
    EngineUtil.bindClickEvent(help, () => showGuildRules(LanguageId.GUILD_MISSION_RULE1));
  }

  override afterShow(): void {
    // The timer redraws just the list. refreshView fills in the rest, which changes with the data
    // and not with time.
    this.loopWhileShown(1000, this.drawList);
    this.refreshView();
  }

  refreshView(): void {
    const data = m.guild_m.state.missions;
    if (!data) return;
    // This comes before the count of missions below because it may change their states to locked.
    this.drawList();
    const { contribution_num, mission_lv, pay_num, btn_refresh2 } = this.ui;
    const price = hallRow(data.hall_lv)?.gold_cost?.[0]?.[1] ?? 0;
    const open = data.task_list.filter((mission) => !isAccepted(mission)).length;
    contribution_num.text = FormatUtil.numTranfer(data.my_contribute);
    mission_lv.text = `Lv.${data.hall_lv}`;
    // The price per mission times those not yet accepted: at 10 each with four left, the button
    // shows 40.
    pay_num.text = String(price * open);
    btn_refresh2.enabled = data.remain_free_times > 0;
  }

  private async refreshForFree(): Promise<void> {
    const data = m.guild_m.state.missions;
    if (!data || data.remain_free_times <= 0) return;
    // Lowered before the request, so the redraw disables the button at once. With one free refresh
    // left the count drops to 0, and a second tap stops at the check above.
    data.remain_free_times--;
    this.refreshView();
    await m.guild_m.model.requestMissionRefresh(FREE);
    // The reply lacks the count, which a double tap has lowered twice.
    await GuildMissionView.fetch();
  }

  private drawList(): void {
    const { task_list = [], hall_lv } = m.guild_m.state.missions ?? {};
    if (task_list.filter(isAccepted).length >= (hallRow(hall_lv)?.reward_num ?? 0)) {
      // This changes the stored missions, not copies, so checkMissDot and the buttons see the
      // locked state as well.
      for (const mission of task_list) if (!isAccepted(mission)) mission.task_state = MissionState.locked;
    }
    this.ui.mission_list.array = task_list.map((mission) => countingDown(mission, 'end_time'));
  }
}

function drawMission(cell: MissionCell, mission: Pt_task_list): void {
  const { task_id, task_state, accelerate_times } = mission;
  const row = m.st.getGuildMission(task_id);
  // Both states show how often mates have sped up the mission. The text is emptied for the others,
  // since a cell is drawn again when its mission changes state.
  const isUnderWay = task_state === MissionState.running || task_state === MissionState.helped;
  cell.mission_name.text = row?.name ?? '';
  showStars(cell.hbox, row?.star ?? 0);
  drawAwards(cell, mission);
  showLine(cell.mission_time, timeLine(mission, row?.time ?? 0), { fontSize: 20, align: 'center' });
  cell.speed_up_times.text = isUnderWay ? `已被加速${accelerate_times}/${mostSpeedUps(row?.frequency)}` : '';
  const limit = task_state === MissionState.locked ? limitText() : '';
  showLine(cell.mission_limit, limit, { fontSize: 24, align: 'center', color: ColorConst.COLOR_RED });

  const [label, skin, act] = mainButtons[task_state] ?? [];
  // A state without an entry in mainButtons yields no action, which hides the button and leaves
  // its old label unseen.
  cell.btn1.visible = act !== undefined;
  if (label) set(cell.btn1, { label, skin });
  // A running mission has two buttons, abandon and call for help, in place of the main one.
  cell.btn2.visible = cell.btn3.visible = task_state === MissionState.running;
}

function timeLine({ task_state, end_time }: Pt_task_list, duration: number): string {
  // For a mission under way, end_time has been through countingDown in drawList and is shown as
  // the time left.
  const value = (seconds: number) => highlight(FormatUtil.showHMS2(seconds), 20);
  const texts: Readonly<Record<number, string>> = {
    [MissionState.locked]: `耗时：${FormatUtil.showHMS2(duration)}`,
    [MissionState.open]: `耗时：${value(duration)}`,
    [MissionState.running]: `剩余完成时间：${value(end_time)}`,
    [MissionState.waiting]: '等待执行中',
    [MissionState.done]: '已完成',
    [MissionState.helped]: `剩余完成时间：${value(end_time)}`,
  };
  return texts[task_state] ?? '';
}

/** Describes how many missions the hall's next level allows. */
function limitText(): string {
  const level = m.guild_m.state.missions?.hall_lv ?? 0;
  const [now, next] = [hallRow(level), hallRow(level + 1)];
  // Only the very next level is looked at. If level 3 and level 4 both allow three missions, the
  // text just says that no more can be taken, even if level 5 allows four.
  if (!next || next.reward_num <= (now?.reward_num ?? 0)) return '(任务已接满)';
  return `(大厅${next.sect_lvl}级可接取${next.reward_num}个任务)`;
}

/** Returns the speed-up limit for the player's VIP level. */
export function mostSpeedUps(steps: readonly (readonly [grade: number, limit: number])[] = []): number {
  // The steps must rise by grade. With [0, 5], [3, 8], [6, 10] and VIP 4, the first step out of
  // reach is the third, so the second gives 8. At VIP 7 none is out of reach and the last gives
  // 10; below the first step the limit is 0.
  const beyond = steps.findIndex(([needed]) => needed > m.vip.vipGrade);
  const reached = beyond < 0 ? steps : steps.slice(0, beyond);
  return reached.at(-1)?.[1] ?? 0;
}

/** Returns up to two items of the mission's reward. */
function awardsOf({ task_id }: Pt_task_list) {
  const dropId = m.st.getGuildMission(task_id)?.award_drop_id?.[0] ?? 0;
  // The length of show_item decides between one and two rewards: three entries give 2, and one or
  // none gives 1. The item list may still be shorter, so callers check each place.
  const count = (m.st.getGiftItem(dropId)?.show_item?.length ?? 0) > 1 ? 2 : 1;
  return m.st.getDetailAllItems(dropId).slice(0, count);
}

function openAward(mission: Pt_task_list, place: number): void {
  // Reads the same list as drawAwards, so the place of the tapped box matches the item drawn in
  // it.
  const item = awardsOf(mission)[place];
  if (item) void GameUtil.openItemsTip(item.id);
}

function drawAwards({ award1, award2 }: MissionCell, mission: Pt_task_list): void {
  const items = awardsOf(mission);
  [award1, award2].forEach((box, place) => {
    const item = items[place];
    box.visible = item !== undefined;
    // A box without an item is already hidden, so its old picture can stay.
    if (!item) return;
    const { frame, icon, num } = childrenOf(box);
    frame.skin = item.rareFrame;
    icon.skin = item.icon;
    num.text = `x${FormatUtil.numTranfer(item.num)}`;
  });
}
