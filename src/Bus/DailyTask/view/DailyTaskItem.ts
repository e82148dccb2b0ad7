/*
 * Draws one daily task and handles the taps on its row. `update` stores the server's task and
 * redraws everything from it, while the getters look up the config row, mission and target screen
 * anew on each access. The main button either claims a waiting reward or leads to the task's
 * screen, depending on `award_num` at the time of the tap. A row can be given another task at any
 * time, so the handlers read the current task instead of capturing one.
 */
import type { NodePointerEvent } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { SKIP_GUIDE_EVENT } from '#src/Bus/Guide/NewerGuide';
import { LanguageId } from '#src/config/LanguageId';
import { managerOf, methodOf } from '#src/framework/app/managers';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_Daily_Task_Msg } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { catchSecondTapOn } from '#src/ui/layers/strayTaps';
import { DailyTaskItemUI } from '#src/ui/scenes/DailyTask/DailyTaskItemUI';
import { ON_AMBER } from '#src/ui/text/textColors';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { EDailyType } from '../DailyTaskCache';
import { conditionOf } from '../TaskDescribeUIView';

/** The world boss task, whose entry shows the player's fatigue. */
const BOSS_TASK = 8;
const skins = {
  claim: 'uiRes/common2/ty_btn _yellow_plane.png',
  go: 'uiRes/common2/ty_btn _bule_plane1.png',
};
const WHITE = '#FFFFFF';
const stop = (event: NodePointerEvent): void => event.stopPropagation();

/** A daily task's row, with its progress and a button that leads to it. */
export class DailyTaskItem extends DailyTaskItemUI {
  private task!: Pt_Daily_Task_Msg;

  protected override createChildren(): void {
    super.createChildren();
    EngineUtil.bindClickEvent(this, () => this.row && m.dailyTask_m.showDialog(this.row));
    const taps = [
      [this.btn_go, this.onGo],
      [this.img_add, this.onAdd],
    ] as const;
    for (const [node, onTap] of taps) {
      EngineUtil.bindClickEvent(node, (event: NodePointerEvent) => {
        // Keeps the tap from reaching the row, whose own handler would open the dialog as well.
        stop(event);
        void onTap.call(this);
      });
    }
  }

  update(task: Pt_Daily_Task_Msg): void {
    this.task = task;
    const { row } = this;
    // Without a config row the previous contents stay as they are.
    if (!row) return;
    const { is_join, vitality } = task;
    this.txt_title.text = row.title;
    this.img_icon.skin = row.icon;
    this.txt_res.text = `${vitality}/${row.award_limit ?? 0}`;
    this.box_open.visible = is_join;
    this.txt_cap.visible = !is_join;
    if (!is_join) this.txt_cap.text = conditionOf(row.complete1);
    const { module, bugfunc } = this.target ?? {};
    this.img_add.visible = Boolean(module && bugfunc);
    this.showButton(row);
    this.showCount(row);
  }

  private get row(): Tables['cfg_missionDaily'] | undefined {
    return m.st.getDailyTaskData(this.task?.daily_id);
  }

  private get mission(): Tables['cfg_mission'] | undefined {
    return m.st.getMissonItem(this.row?.mis_id ?? 0);
  }

  /** The screen that the task leads to. */
  private get target(): Tables['cfg_uiview'] | undefined {
    // Takes the first number of the first entry. A missing or empty list gives 0, which means that
    // the task has no screen.
    const [[viewId = 0] = []] = this.mission?.guide_parameter ?? [];
    return viewId ? m.st.getUIViewItem(viewId) : undefined;
  }

  private get isDone(): boolean {
    // A row without `award_limit` has a limit of 0 and so counts as done from the start.
    return this.task.vitality >= (this.row?.award_limit ?? 0);
  }

  private showCount(row: Tables['cfg_missionDaily']): void {
    const [done, aim] = this.countsOf(row);
    // A finished task shows a full count whatever the counter says: with an aim of 2 and a counter
    // of 0 it reads 2/2.
    this.txt_num.text = `${this.isDone ? aim : done}/${aim}`;
  }

  /**
   * Returns the count and its aim. Tasks whose screen has a `bugfunc` count entries against bought
   * plus regular challenges, so 1 bought and 2 regular ones give an aim of 3. The others use the
   * mission's progress, shown as complete while a reward is waiting.
   */
  private countsOf({ id }: Tables['cfg_missionDaily']): readonly [number, number] {
    const { may_innum, buy_num, award_num, pt_cur } = this.task;
    const [[copyId = 0] = []] = this.mission?.target1_type_parameter ?? [];
    const copy = m.st.getCopyOneData(copyId);
    if (id === BOSS_TASK) return [may_innum, copy?.tired_limit ?? 0];
    if (this.target?.bugfunc) return [may_innum, buy_num + (copy?.challenge_num ?? 0)];
    const [aim = 0] = this.mission?.progress_detection ?? [];
    return [award_num > 0 ? aim : (pt_cur[0]?.cur_num ?? 0), aim];
  }

  private showButton({ classify_id, time = '' }: Tables['cfg_missionDaily']): void {
    const { btn_go, txt_cd, img_dot } = this;
    const { award_num, cd_time, is_open } = this.task;
    const canClaim = award_num > 0;
    // A waiting reward overrides both closing and cooldown, so it can be claimed even then.
    const isClosed = !canClaim && classify_id === EDailyType.active && !is_open;
    btn_go.skin = canClaim ? skins.claim : skins.go;
    btn_go.label = m.st.getLanguage(canClaim ? LanguageId.TASK_DAILY_GET : LanguageId.TASK_DAILY_GO);
    if (isClosed) btn_go.label = '未开启';
    btn_go.labelColors = canClaim ? ON_AMBER : WHITE;
    // Must run before the next line, because the dot still tells whether the row was claimable
    // until now. A player tapping quickly to claim would otherwise hit the button that leads away.
    if (img_dot.visible && !canClaim) catchSecondTapOn(this);
    img_dot.visible = canClaim;
    const isCooling = !canClaim && cd_time > 0;
    btn_go.enabled = !isCooling && !isClosed;
    txt_cd.visible = (isCooling || isClosed) && !this.isDone;
    txt_cd.text = isClosed ? time : FormatUtil.showHMS2(cd_time);
    this.box_done.visible = this.isDone;
    btn_go.visible = !this.isDone;
  }

  private onGo(): void {
    if (!this.btn_go.label) return;
    // The claim is not awaited, so the guide event goes out before the server replies. A refused
    // departure sends no event.
    if (this.task.award_num > 0) void this.claim();
    else if (!this.leave()) return;
    this.btn_go.event(SKIP_GUIDE_EVENT, { type: SKIP_GUIDE_EVENT });
  }

  private async claim(): Promise<void> {
    if (await m.dailyTask_m.proxy.reqAward(this.task.daily_id)) this.pulse();
  }

  /** Goes to the task's screen or to the NPC who offers it. Refused while the player is in a copy. */
  private leave(): boolean {
    if (isHeldByCopy()) return false;
    const { target } = this;
    // A task without a screen counts as handled, so the guide event is still sent.
    if (!target) return true;
    m.common_tab.hideETabView();
    if (!m.npc_m.gotoNpcByView(target.id)) void m.main_m.openViewById(target.id);
    return true;
  }

  private onAdd(): void {
    const { module, bugfunc } = this.target ?? {};
    // The callback requests the task data again, so that the row can show the new count. Nothing
    // happens if the manager has no such method.
    methodOf(managerOf(module), bugfunc)?.(() => m.dailyTask_m.proxy.reqInfo());
  }

  private pulse(): void {
    const { txt_res } = this;
    const shrink = (): void => void TweenUtil.to(txt_res, { scaleX: 1, scaleY: 1 }, 100);
    // Grows the points to 1.2 times their size in 200 ms, then shrinks them back in 100 ms.
    TweenUtil.to(txt_res, { scaleX: 1.2, scaleY: 1.2 }, 200, null, null, shrink);
  }
}
