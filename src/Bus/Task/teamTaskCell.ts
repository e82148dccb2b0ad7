import {
  type Box,
  type Button,
  type DisplayNode,
  type Image,
  type Label,
  NodeEvent,
  type NodePointerEvent,
} from '#engine';
import { TaskGuideType, TaskStatus } from './taskTypes';

const { UNACCEPT, ACCEPT, COMPLETE, GET } = TaskStatus;
const [enough, missing] = ['#7bcc25', '#cc3a1d'];

/** A task of the team's level as its list shows it. */
export interface TaskRow {
  readonly id: number;
  readonly status: TaskStatus;
  readonly prog_num: number;
  readonly aim_num: number | null;
  /** Picture of the award, or an empty text. */
  readonly skin: string;
  readonly awardName: string;
  readonly awardNum: string;
  readonly desc: string;
  /** Why it can't be taken yet. */
  readonly tips: string;
}

export function drawTask(cell: Box, task: TaskRow): void {
  const { id, status, prog_num, aim_num, skin, awardName, awardNum, desc, tips } = task;
  const isTaken = status > UNACCEPT;
  const label = (name: string) => cell.findDeep(name) as Label;
  const show = (name: string, isShown: boolean): DisplayNode =>
    Object.assign(cell.findDeep(name)!, { visible: isShown });
  const color = prog_num >= (aim_num ?? 0) ? enough : missing;
  Object.assign(label('progL'), { text: `(${prog_num}/${aim_num ?? 0})`, color });
  label('desc').text = desc;
  Object.assign(show('tips', !isTaken), { text: tips, color: missing });
  (show('skin', isTaken && Boolean(skin)) as Image).skin = skin;
  Object.assign(show('awardNameL', isTaken && Boolean(awardName)), { text: awardName });
  Object.assign(show('awardNumL', isTaken && Boolean(awardName)), { text: awardNum });
  (show('accept', status === ACCEPT || status === COMPLETE) as Button).label = captionOf(id, status);
  show('finish', status === GET);
  show('dot', status === COMPLETE);
}

function captionOf(id: number, status: TaskStatus): string {
  if (status === COMPLETE) return '完 成';
  return m.task_m.getOneTaskTabData(id)?.guide_type?.[0] === TaskGuideType.GET_METHOD ? '获得途径' : '前 往';
}

/** Only the button counts: it goes to the task's goal, or takes the award. */
export function tapTask({ kind, target }: NodePointerEvent, { id, status }: TaskRow, close: () => void): void {
  if (kind !== NodeEvent.CLICK || target.name !== 'accept') return;
  if (status === COMPLETE) m.task_m.completeTeamTask(id);
  if (status !== ACCEPT) return;
  close();
  void m.task_m.execTask(id);
}
