/*
 * Draws one row of the team task list and handles a tap on it. The status in the row decides both:
 * which parts of the cell are visible, what the button says, and whether a tap claims the reward
 * or leads to the goal. Drawing sets each part anew, so a cell can be reused for another task.
 */
import { set } from '#engine';
import type { CellOf } from '#src/ui/children';
import type { TeamTaskViewUI } from '#src/ui/scenes/Task/TeamTaskViewUI';
import { TaskGuideType, TaskStatus } from './taskTypes';

const { UNACCEPT, ACCEPT, COMPLETE, GET } = TaskStatus;
const [enough, missing] = ['#7bcc25', '#cc3a1d'];

/** A task of the team's level as its list shows it. */
export interface TaskRow {
  readonly id: number;
  readonly status: TaskStatus;
  readonly prog_num: number;
  readonly aim_num: number | null;
  /** The reward's icon, or an empty string. */
  readonly skin: string;
  readonly awardName: string;
  readonly awardNum: string;
  readonly desc: string;
  /** The reason why the task is not available yet. */
  readonly tips: string;
}

export function drawTask(cell: CellOf<TeamTaskViewUI['task_list']>, task: TaskRow): void {
  const { id, status, prog_num, aim_num, skin, awardName, awardNum, desc, tips } = task;
  // Relies on the numeric order of TaskStatus: everything after UNACCEPT counts as taken.
  const isTaken = status > UNACCEPT;
  // A missing target counts as 0 and is thus reached: progress 0 gives "(0/0)" in the colour for
  // enough.
  const color = prog_num >= (aim_num ?? 0) ? enough : missing;
  set(cell.progL, { text: `(${prog_num}/${aim_num ?? 0})`, color });
  cell.desc.text = desc;
  set(cell.tips, { visible: !isTaken, text: tips, color: missing });
  set(cell.skin, { visible: isTaken && Boolean(skin), skin });
  set(cell.awardNameL, { visible: isTaken && Boolean(awardName), text: awardName });
  set(cell.awardNumL, { visible: isTaken && Boolean(awardName), text: awardNum });
  set(cell.accept, { visible: status === ACCEPT || status === COMPLETE, label: captionOf(id, status) });
  cell.finish.visible = status === GET;
  cell.dot.visible = status === COMPLETE;
}

/**
 * The tables are read for the caption of unfinished tasks; a completed one needs no lookup.
 */
function captionOf(id: number, status: TaskStatus): string {
  if (status === COMPLETE) return '完 成';
  return m.task_m.getOneTaskTabData(id)?.guide_type?.[0] === TaskGuideType.GET_METHOD ? '获得途径' : '前 往';
}

/** Goes to the task's goal, or claims its reward. */
export function tapTask({ id, status }: TaskRow, close: () => void): void {
  // A completed task returns on the next line, so claiming does not call `close`.
  if (status === COMPLETE) m.task_m.completeTeamTask(id);
  if (status !== ACCEPT) return;
  close();
  void m.task_m.execTask(id);
}
