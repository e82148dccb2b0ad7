/*
 * Shows a missed task's title, icon, count and recovery cost. A tap on the row opens the task's
 * dialog, while the button asks the server to retrieve the task.
 */
import type { NodePointerEvent } from '#engine';
import type { Pt_Daily_Retrieve } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { DailyRetrieveItemUI } from '#src/ui/scenes/DailyTask/DailyRetrieveItemUI';

/** A daily task that was missed the day before. */
export class DailyRetrieveItem extends DailyRetrieveItemUI {
  private missed!: Pt_Daily_Retrieve;

  protected override createChildren(): void {
    super.createChildren();
    EngineUtil.bindClickEvent(this, () => this.row && m.dailyTask_m.showDialog(this.row));
    EngineUtil.bindClickEvent(this.btn_get, (event: NodePointerEvent) => {
      // Otherwise the tap would also reach the row and open the dialog.
      event.stopPropagation();
      m.dailyTask_m.proxy.reqRetrieve(this.missed.daily_id);
    });
  }

  update(missed: Pt_Daily_Retrieve): void {
    this.missed = missed;
    const { row } = this;
    if (!row) return;
    this.txt_title.text = row.title;
    this.img_icon.skin = row.icon;
    this.txt_num.text = String(missed.ret_num);
    this.txt_points.text = String(row.recover_cost ?? 0);
  }

  private get row(): Tables['cfg_missionDaily'] | undefined {
    // `missed` is unset until the first `update`, hence the optional access.
    return m.st.getDailyTaskData(this.missed?.daily_id);
  }
}
