import { partition } from 'es-toolkit';
import type { Pair } from '#src/config/rows/Row';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Id, Pt_GoodsMsg } from '#src/proto';
import { observableRef, runInAction } from '#src/ui/view/observable';
import type { BagStack } from './bagTypes';

/** Sort key that puts items missing from the tables last. */
const LAST: Pair = [0, 0];

export const secondsNow = (): number => Math.floor(DateUtil.serverTime / 1000);

export const isExpired = ({ valid_time }: Pick<Pt_GoodsMsg, 'valid_time'>, now = secondsNow()): boolean =>
  Boolean(valid_time) && valid_time <= now;

/** The stacks in one store, such as the bag or the storage. */
export class ItemStore {
  /** Stacks by instance id. Undefined until the server sends any. */
  stacks: Map<Id, BagStack> | undefined;
  /** Always replaced as a whole, so observers never see a half-sorted list. */
  @observableRef accessor sorted: readonly Id[] = [];
  capacity = 0;

  open(): Map<Id, BagStack> {
    this.stacks ??= new Map();
    return this.stacks;
  }

  put(goods: Pt_GoodsMsg): void {
    const sort = m.st.GetItemData(goods.base_id)?.sort ?? LAST;
    this.open().set(goods.id, Object.assign(goods, { sort }));
  }

  clear(): void {
    this.stacks?.clear();
  }

  /** Expired stacks go last. */
  sort(): void {
    const stacks = this.open();
    const now = secondsNow();
    const [live, expired] = partition([...stacks.keys()], (id) => !isExpired(stacks.get(id)!, now));
    const sorted = [live, expired].flatMap((ids) => ShellSort2(ids, stacks));
    runInAction(() => {
      this.sorted = sorted;
    });
  }
}

const isBefore = ([a, b]: Pair, [c, d]: Pair): boolean => a > c || (a === c && b > d);

/** Sorts the ids by their stacks' sort keys, highest first. The sort is deterministic but not stable. */
export function ShellSort2(ids: Id[], stacks: ReadonlyMap<Id, BagStack>): Id[] {
  const rankOf = (id: Id): Pair => stacks.get(id)?.sort ?? LAST;
  for (let gap = Math.round(ids.length / 2); gap > 0; gap = Math.floor(gap / 2)) {
    for (let next = gap; next < ids.length; next++) {
      const id = ids[next]!;
      let place = next;
      for (; place >= gap && isBefore(rankOf(id), rankOf(ids[place - gap]!)); place -= gap) {
        ids[place] = ids[place - gap]!;
      }
      ids[place] = id;
    }
  }
  return ids;
}
