import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import type { RecordOf } from '#src/ui/children';
import type { ExpPoolViewUI } from '#src/ui/scenes/exppool/ExpPoolViewUI';

export const PLACES = 5;
const LOCK = 'uiRes/common1/icon_lock.png';

/** A team position: its hero, or its unlock condition. */
export interface PoolRow extends RecordOf<ExpPoolViewUI['role_list'], 'name' | 'need_exp' | 'lock'> {
  /** Undefined for a locked position. */
  readonly hero?: { readonly hid: Id; readonly level: number };
  /** Experience needed for the next level; 0 if a higher military rank is required. */
  readonly cost: number;
  /** Whether the hero has the highest level, and no military rank is left either. */
  readonly isGrownUp: boolean;
  /** Whether other heroes must catch up before this one can level up. */
  readonly isHeldBack: boolean;
  readonly heroBox: { readonly head: string; readonly rank: string; readonly level: string };
}

/** Tells how many heroes must have reached this level before one of them can go further, if too few have. */
function gateOf(grade: number): string | undefined {
  const [count, level] = m.st.GetRoleLvData(grade)?.lv_limit ?? [0, 0];
  const isShut = count > 0 && grade >= level && m.role_m.lvNum(level) < count;
  return isShut ? `需${count}名英雄达到${level}级` : undefined;
}

function heroRow({ h_id, role_id, h_name, grade, rank }: ReturnType<typeof m.role_m.getRolesArr>[number]): PoolRow {
  const cost = m.st.GetRoleRankExp(grade) || 0;
  const isGrownUp = cost === 0 && !m.st.getArmyRankItem((m.military.cache.rank ?? 0) + 1);
  const price = cost ? `消耗${FormatUtil.numTranfer(cost, 0)}经验` : undefined;
  const gate = cost ? gateOf(grade) : undefined;
  return {
    hero: { hid: h_id, level: grade },
    cost,
    isGrownUp,
    isHeldBack: gate !== undefined,
    name: h_name,
    lock: '',
    need_exp: price ? [price, gate].filter(Boolean).join('，') : isGrownUp ? '已满级' : '',
    heroBox: {
      head: m.st.GetHeroHeadRes(role_id) ?? '',
      rank: m.st.getRankRes(m.military.cache.rank || rank) ?? '',
      level: String(grade),
    },
  };
}

const lockedRow = (condition = ''): PoolRow => ({
  cost: 0,
  isGrownUp: false,
  isHeldBack: false,
  name: '解锁条件',
  need_exp: `通关关卡${condition}解锁`,
  lock: LOCK,
  heroBox: { head: '', rank: '', level: '' },
});

/** Returns one row per position. `conditions` are the unlock conditions from the second position on. */
export function poolRows(conditions: readonly string[]): PoolRow[] {
  const heroes = m.role_m.getLineUp();
  return Array.from({ length: PLACES }, (_, place) => {
    const hero = heroes.find(({ index }) => index === place);
    return hero ? heroRow(hero) : lockedRow(conditions[place - 1]);
  });
}

/** Returns whether no hero can ever use experience again. */
export const isTeamGrownUp = (): boolean => {
  const heroes = m.role_m.getLineUp();
  return heroes.length === PLACES && heroes.every(({ grade }) => !m.st.GetRoleLvData(grade + 1));
};

/** Returns whether the hero has the team's highest level and needs the next military rank to go further. */
export const needsRank = ({ hero, cost }: PoolRow): boolean =>
  cost === 0 && hero !== undefined && m.role_m.tallestLevel <= hero.level;
