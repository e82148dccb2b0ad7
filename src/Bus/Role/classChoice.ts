import { findLastIndex } from '#engine';
import { MiscUtil } from '#src/framework/util/MiscUtil';

/** Classes with a higher id are not playable. */
const LAST_CLASS = 100;
/** In a row of this type every class in `create_id` is available, whatever the team. */
const FREE_CHOICE = 1;

export const offeredClasses = (): readonly Tables['cfg_hero'][] =>
  [...m.st.GetAllHeroData()].filter(([key]) => Number(key) <= LAST_CLASS).map(([, row]) => row);

/** Whether the player's next hero can be of the class. */
export function isOpenClass(classId: number): boolean {
  const row = m.st.getHeroCreateItem(m.role_m.createRoleTime);
  const choices = row?.create_id ?? [];
  if (row?.type === FREE_CHOICE) return choices.some(([first]) => first === classId);
  const team = m.role_m.getAllRoleJobId();
  const match = findLastIndex(row?.limit_id ?? [], (classes) => MiscUtil.isArrayEqual(classes, team));
  return choices[match]?.includes(classId) ?? false;
}
