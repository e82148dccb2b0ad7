import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import type { RecordOf } from '#src/ui/children';
import type { ExpPoolViewUI } from '#src/ui/scenes/exppool/ExpPoolViewUI';

export const PLACES = 5;
const LOCK = 'uiRes/common1/icon_lock.png';

/** A place of the team: its hero, or what unlocks it. */
export interface PoolRow extends RecordOf<ExpPoolViewUI['role_list'], 'name' | 'need_exp' | 'lock'> {
  /** None in a locked place. */
  readonly hero?: { readonly hid: Id; readonly level: number };
  /** What the next level takes. 0 where only a higher military rank leads on. */
  readonly cost: number;
  readonly heroBox: { readonly head: string; readonly rank: string; readonly level: string };
}

function heroRow({ h_id, role_id, h_name, grade, rank }: ReturnType<typeof m.role_m.getRolesArr>[number]): PoolRow {
  const cost = m.st.GetRoleRankExp(grade) || 0;
  return {
    hero: { hid: h_id, level: grade },
    cost,
    name: h_name,
    lock: '',
    need_exp: cost ? `消耗${FormatUtil.numTranfer(cost)}经验` : '',
    heroBox: {
      head: m.st.GetHeroHeadRes(role_id) ?? '',
      rank: m.st.getRankRes(m.military.cache.rank || rank) ?? '',
      level: String(grade),
    },
  };
}

const lockedRow = (condition = ''): PoolRow => ({
  cost: 0,
  name: '解锁条件',
  need_exp: `通关关卡${condition}解锁`,
  lock: LOCK,
  heroBox: { head: '', rank: '', level: '' },
});

/** The heroes at their places; `conditions` unlock the second place and those after it. */
export function poolRows(conditions: readonly string[]): PoolRow[] {
  const heroes = m.role_m.getLineUp();
  return Array.from({ length: PLACES }, (_, place) => {
    const hero = heroes.find(({ index }) => index === place);
    return hero ? heroRow(hero) : lockedRow(conditions[place - 1]);
  });
}

/** No hero is ahead, and no experience leads further: the next military rank does. */
export const needsRank = ({ hero, cost }: PoolRow): boolean =>
  cost === 0 && hero !== undefined && m.role_m.tallestLevel <= hero.level;

/** Others have to catch up first. */
export function isHeldBack({ hero, cost }: PoolRow): boolean {
  const [count, level] = (cost && hero && m.st.GetRoleLvData(hero.level)?.lv_limit) || [0, 0];
  return Boolean(count) && hero!.level >= level && m.role_m.lvNum(level) < count;
}
