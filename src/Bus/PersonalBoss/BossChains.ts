import type { Pair } from '#src/config/rows/Row';

interface ClassCost {
  /** The ticket that a challenge costs, as item id and count. */
  readonly costItem: Pair;
  /** Whether the first boss can be challenged now. */
  ifDot: boolean;
}

type Row = Tables['cfg_instanceBossPerson'];

export const bossRow = (id: number): Row | undefined => m.st.table.cfg_instanceBossPerson.row(id);

/** Returns whether enough heroes have reached the level that a boss requires. */
export const isBossOpen = ({ lv }: Row): boolean => !lv || m.role_m.lvLimit(lv[1], lv[0]);

/** The bosses of each class, weakest first, and which classes can challenge one. */
export class BossChains {
  /** Ids of the bosses by class. */
  readonly sortRoleArr = new Map<number, number[]>();
  readonly RoleCost = new Map<number, ClassCost>();
  private needInit = true;

  /** Reads the table when it is first needed. */
  init(): void {
    if (!this.needInit) return;
    this.needInit = false;
    const rows = [...m.st.table.cfg_instanceBossPerson.rows.values()].sort((a, b) => a.id - b.id);
    for (const { id, classify, expend } of rows) {
      const chain = this.sortRoleArr.get(classify) ?? [];
      this.sortRoleArr.set(classify, [...chain, id]);
      const costItem = expend?.[0];
      if (costItem && !this.RoleCost.has(classify)) this.RoleCost.set(classify, { costItem, ifDot: false });
    }
  }

  bossesOf(classId: number): readonly number[] {
    this.init();
    return this.sortRoleArr.get(classId) ?? [];
  }

  getIfDot(classId: number): boolean {
    return this.RoleCost.get(classId)?.ifDot ?? false;
  }

  /**
   * Returns whether any class can challenge its first boss. The dot of a class that is still locked is left unchanged.
   */
  updateDots(): boolean {
    this.init();
    let isAny = false;
    for (const [classId, cost] of this.RoleCost) {
      const first = bossRow(this.bossesOf(classId)[0] ?? 0);
      if (!first || !m.role_m.ifHadRoleId(classId) || !isBossOpen(first)) continue;
      const [itemId, count] = cost.costItem;
      cost.ifDot = m.bag_m.getNumByTabId(itemId) >= count;
      isAny ||= cost.ifDot;
    }
    return isAny;
  }
}
