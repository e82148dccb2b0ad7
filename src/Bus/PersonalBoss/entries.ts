import { sortBy } from 'es-toolkit';
import { findLastIndex } from '#engine';
import { bossRow, isBossOpen } from './BossChains';

/** Number of locked bosses listed after the last unlocked one. */
const AHEAD = 2;

/** A class on the page. `skin` and `skin1` are its emblem images. */
export interface ClassEntry {
  readonly h_id: number;
  readonly h_name: string;
  readonly skin: string;
  readonly skin1: string;
  readonly isOwned: boolean;
}

export interface BossEntry {
  readonly id: number;
  /** Row of `cfg_monster`. */
  readonly bossId: number;
  readonly bossIcon: string;
  readonly name: string;
  readonly bossLevel: string;
  readonly openTip: string;
  readonly index: number;
  /** Whether enough heroes have the required level. */
  readonly ifMetLv: boolean;
  /** Whether the player has a hero of the class. */
  readonly ifhadHero: boolean;
}

/** Returns all classes, with the player's own first in team order. */
export function classEntries(): ClassEntry[] {
  const { getMinIndexByRoleId, ifHadRoleId } = m.role_m;
  const entries = [...m.st.GetAllHeroData().values()].map(({ id, name }): ClassEntry => {
    const skin = m.st.getHeroClassIcon(undefined, id);
    const h_name = name.length === 2 ? [...name].join(' ') : name;
    return { h_id: id, h_name, skin, skin1: skin, isOwned: ifHadRoleId(id) };
  });
  return sortBy(entries, [({ h_id }) => getMinIndexByRoleId(h_id) ?? Number.MAX_VALUE]);
}

/** Returns the unlocked bosses of a class and the next locked ones. */
export function bossEntries(classId: number): BossEntry[] {
  const ifhadHero = m.role_m.ifHadRoleId(classId);
  const entries = m.percopy_m.bossesOf(classId).flatMap((id, index): BossEntry[] => {
    const row = bossRow(id);
    const monster = row && m.st.getMonster(row.monster_id[0] ?? 0);
    if (!row || !monster) return [];
    const [count, level] = row.lv ?? [0, 0];
    return [
      {
        id,
        index,
        ifhadHero,
        bossId: monster.id,
        bossIcon: m.st.getMonsterHeadIcon(monster.id),
        name: row.name,
        bossLevel: `${monster.lv ?? 1}级`,
        openTip: `${count}个角色达到${level}级开启`,
        ifMetLv: isBossOpen(row),
      },
    ];
  });
  const last = findLastIndex(entries, ({ ifMetLv }) => ifMetLv);
  return entries.slice(0, last + 1 + AHEAD);
}
