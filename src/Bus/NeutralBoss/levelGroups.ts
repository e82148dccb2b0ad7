import { GameUtil } from '#src/framework/game/GameUtil';
import { NeutralConst } from './neutralConst';

export type CopyRow = Tables['cfg_instanceBossDps'];

/** The copies of one level. The first one defines the group's look and conditions. */
export interface LevelGroup {
  readonly row: CopyRow;
  readonly copyIds: readonly number[];
}

const HIGHEST_LEVEL = 19;
/** Number of locked groups that are still listed. */
export const GROUPS_AHEAD = 2;

const hasRoles = ({ lvl_limit }: CopyRow): boolean => Boolean(lvl_limit && GameUtil.isGradleReachToNeed(...lvl_limit));

/** The last stage of a chapter stays the current one until the player moves on. */
const hasPassedStage = ({ instanceplot }: CopyRow): boolean =>
  !instanceplot || instanceplot < m.battle_m.getCurBattleId() + Number(m.battle_m.chapterEnd);

export const isReached = (row: CopyRow | undefined): boolean => Boolean(row && hasRoles(row) && hasPassedStage(row));

/** Returns the groups to list, by ascending level. One of its two conditions is enough to list a group. */
export function levelGroups(copyIds: readonly number[]): LevelGroup[] {
  const rows = copyIds.flatMap((id) => m.st.getNeutralCopyItem(id) ?? []);
  const groups: LevelGroup[] = [];
  let failed = 0;
  for (let level = 1; level <= HIGHEST_LEVEL; level++) {
    const members = rows.filter(({ instance_lv }) => instance_lv === level);
    const [row] = members;
    if (!row) continue;
    if (!hasRoles(row) && !hasPassedStage(row) && ++failed > GROUPS_AHEAD) break;
    groups.push({ row, copyIds: members.map(({ id }) => id) });
  }
  return groups;
}

export function conditionText({ lvl_limit, instanceplot }: CopyRow): string {
  const stage = instanceplot ? m.st.getBattleItem(instanceplot) : undefined;
  const roles =
    lvl_limit && `${lvl_limit[0]}${NeutralConst.ROLE_REACHED_MILITARY_RANK}${lvl_limit[1]}${NeutralConst.LEVEL}`;
  return [roles, stage && `通关${stage.chapter}-${stage.section}`].filter(Boolean).join('并且');
}
