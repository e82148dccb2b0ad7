/*
 * Turns the configured bosses of the current class into list items, joined with their monster
 * data. Health and other changing state is left out; the views look it up by `id` while drawing.
 */
import type { JungleRow } from './JungleBosses';

/** A jungle boss as a list item. The fields are named after the cell's nodes. */
export interface JungleEntry {
  readonly id: number;
  readonly bossId: number;
  readonly bossIcon: string;
  readonly name: string;
  readonly bossLevel: string;
  readonly openTip: string;
  readonly rad_add: string;
  readonly index: number;
  readonly ifMetLv: boolean;
}

function entryOf({ id, name, boss_id, lvl_limit, radiation_add }: JungleRow, index: number): JungleEntry[] {
  const [bossId] = boss_id;
  // A row without a boss id yields no entry, which `flatMap` below drops from the list.
  if (!bossId) return [];
  const monster = m.st.getMonster(bossId);
  // A limit of `[2, 30]` asks for two characters of level 30 and reads `2个角色达到30级可挑战`.
  const [count = 0, level = 0] = lvl_limit ?? [];
  return [
    {
      id,
      bossId,
      index,
      bossIcon: monster ? m.st.getMonsterHeadIcon(bossId) : '',
      name: monster ? name : '',
      bossLevel: monster?.lv ? `等级：${monster.lv}级` : '',
      openTip: lvl_limit ? `${count}个角色达到${level}级可挑战` : '',
      rad_add: radiation_add ? `辐射值：${radiation_add}` : '',
      ifMetLv: !lvl_limit || m.YMain.isLimit(level, count),
    },
  ];
}

/** Returns the bosses of the current class. */
export const jungleEntries = (): JungleEntry[] =>
  (m.RadJungle_m.getCurClassCopyArr() ?? []).flatMap((copyId, index) => {
    // `index` counts skipped ids as well, so it can be higher than the entry's position in the
    // list.
    const row = m.RadJungle_m.getRadBossOneData(copyId);
    return row ? entryOf(row, index) : [];
  });
