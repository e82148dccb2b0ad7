import type { MissionRow } from './taskTypes';

/** Replaces monster references such as "id=50001#" with their names. */
export const returnMosterName = (text: string): string =>
  text.replace(/id=(\d+)#/g, (_, id: string) => m.st.getMonsterName(id) ?? '');

/** Returns the text of the task's first unlock condition. */
export function getUnMeetTips(row: MissionRow | undefined): string | undefined {
  if (!row) return undefined;
  const { need_combat, need_level, need_mis } = row;
  if (need_combat) return `达到${need_combat}战斗力可接任务`;
  if (need_level) return `${need_level[0]}角色达到${need_level[1]}级可接任务`;
  if (!need_mis) return '未满足接取条件';
  const names = need_mis.flatMap((id) => m.st.getMissonItem(id)?.mis_name ?? []);
  return names.length > 0 ? `需要完成前置任务${names.join('、')}后可接任务` : '需要完成前置任务';
}
