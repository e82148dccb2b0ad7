/*
 * Turns the cached military task into the values that screens show, and writes its count onto a
 * label. Without a task, or without a table row for it, there is no state.
 */
import type { Label } from '#engine';
import { returnMosterName } from '#src/Bus/Task/taskTexts';
import { aimOf, type MissionRow, TaskStatus } from '#src/Bus/Task/taskTypes';
import { TextColor } from '#src/ui/text/textColors';
import type { MilitaryCache } from './MilitaryCache';

interface Count {
  readonly progress: number;
  readonly target: number;
  readonly isDone: boolean;
}

export interface TaskState extends Count {
  readonly row: MissionRow;
  readonly goal: string;
  readonly status: number;
}

/** Returns the rank's current task as the screens show it. */
export function taskStateOf({ task, taskProgressNum }: MilitaryCache): TaskState | undefined {
  const row = task && m.st.getMissionData(task.t_id);
  if (!row) return undefined;
  const target = aimOf(row);
  const isDone = task.status >= TaskStatus.COMPLETE || taskProgressNum >= target;
  // A finished task shows a full count, whatever the cached progress is: with a target of 5, both
  // progress 3 with status COMPLETE and progress 8 give 5/5.
  const progress = isDone ? target : taskProgressNum;
  return { row, status: task.status, goal: returnMosterName(row.mis_goal ?? ''), target, isDone, progress };
}

export function showCount(label: Label, { progress, target, isDone }: Count): void {
  label.text = `(${progress}/${target})`;
  label.color = isDone ? TextColor.GREEN : TextColor.RED;
}
