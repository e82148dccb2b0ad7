import { bossRow, type WorldBossRow } from './BossTiers';

/** An item of the boss list. The fields are named after the cell's nodes. */
export interface BossEntry {
  readonly id: number;
  readonly bossId?: number;
  readonly bossIcon: string;
  readonly name: string;
  readonly bossLevel: string;
  readonly index: number;
}

export const bossEntries = (rows: readonly WorldBossRow[]): BossEntry[] =>
  rows.map(({ id, name, boss_id: [bossId] }, index) => {
    const monster = bossId === undefined ? undefined : m.st.getMonster(bossId);
    return {
      id,
      bossId,
      index,
      bossIcon: monster ? m.st.getMonsterHeadIcon(monster.id) : '',
      name: monster ? name : '',
      bossLevel: monster?.lv ? `怪物等级：${monster.lv}级` : '',
    };
  });

/** Returns the text of the boss's level requirement. */
export function openTipOf(copyId: number): string {
  const [count, level] = bossRow(copyId)?.lvl_limit ?? [];
  return count ? `${count}个角色达到${level}级开启` : '';
}
