/** Product types: column `type` of `cfg_recharge`. */
export enum ERechageType {
  all,
  /** Diamonds. */
  money,
  gift,
  gift_time,
  rank,
  firstMoney,
}

/** The products that the player has bought, by type. */
export class RechargeCache {
  private readonly bought = new Map<number, Set<number>>();

  updateFirstInfo(type: number, productIds: readonly number[]): void {
    // The other lists may lack what was bought while the connection was lost. They begin anew from this one.
    if (type === ERechageType.all) this.bought.clear();
    this.bought.set(type, new Set(productIds));
  }

  updateFirstOne(productId: number): void {
    this.listOf(ERechageType.all).add(productId);
    const type = m.st.getRechargeData(productId)?.type;
    if (type !== undefined) this.listOf(type).add(productId);
  }

  /** Returns whether the product, or without an id any product of the type, has yet to be bought for the first time. */
  isFirst(type: number, productId?: number): boolean {
    const list = this.bought.get(type) ?? this.bought.get(ERechageType.all);
    if (!list) return true;
    if (productId !== undefined) return !list.has(productId);
    if (type === ERechageType.all) return list.size === 0;
    return !(m.st.getAllRechargeData(type) ?? []).some(({ id }) => list.has(id));
  }

  /** Returns the products bought of a type. The set starts from the login's list of all types. */
  private listOf(type: number): Set<number> {
    const known = this.bought.get(type);
    if (known) return known;
    const all = [...(this.bought.get(ERechageType.all) ?? [])];
    const list = new Set(all.filter((id) => m.st.getRechargeData(id)?.type === type));
    this.bought.set(type, list);
    return list;
  }
}
