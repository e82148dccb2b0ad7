/*
 * This pop-up shows the current task with its number, goal and count, and draws the rank's tasks
 * as a row of steps. It keeps no state of its own but reads the military cache at each update,
 * which the module triggers while the pop-up is shown.
 */
import { text } from '#src/Bus/Common/text';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { MilitaryProgressViewUI } from '#src/ui/scenes/military/MilitaryProgressViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { MilitaryText } from './militaryText';
import { showCount, taskStateOf } from './taskState';

/** Horizontal distance between two steps. */
const STEP = 254;

/** Shows the progress of the rank's tasks. */
export class MilitaryProgressUIView extends UIPanel<MilitaryProgressViewUI> {
  static readonly _name = 'MilitaryProgressUIView';
  static readonly ress = MilitaryProgressViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new MilitaryProgressViewUI();
    for (const node of [this.ui.black, this.ui.close_btn]) EngineUtil.bindClickEvent(node, this.onHide, this);
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override onUpdateUI(): void {
    const { cache } = m.military;
    const state = taskStateOf(cache);
    if (!state) return;
    const { task_index, task_name, task_desc, cur_num, progress_bar, t1, t2, t3 } = this.ui;
    const tasks = m.st.getArmyRankItem(cache.rank)?.need_mis;
    const place = tasks ? tasks.indexOf(state.row.mis_id) : 0;
    task_index.text = text(MilitaryText.taskNumber, place + 1);
    task_name.text = state.row.mis_name ?? '';
    task_desc.text = state.goal;
    showCount(cur_num, state);
    // The second task has place 1 and gives a width of 254. A task that is not in the rank's list
    // has place -1, which the lower limit turns into 0.
    progress_bar.width = STEP * Math.max(0, place);
    [t1, t2, t3].forEach((step, index) => {
      // With the second task still open, only the first step gets the finished skin.
      const isDone = index < place || (index === place && state.isDone);
      step.skin = `uiRes/common2/ty_btn_work_${isDone ? 'bule' : 'gary'}.png`;
    });
  }
}
