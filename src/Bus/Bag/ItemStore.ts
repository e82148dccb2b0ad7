import { partition } from 'es-toolkit';
import type { Pair } from '#src/config/rows/Row';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Id, Pt_GoodsMsg } from '#src/proto';
import { observableRef, runInAction } from '#src/ui/view/observable';
import type { BagStack } from './bagTypes';

/** Of an item that the tables don't know: behind all others. */
const LAST: Pair = [0, 0];

export const secondsNow = (): number => Math.floor(DateUtil.serverTime / 1000);

export const isExpired = ({ valid_time }: Pick<Pt_GoodsMsg, 'valid_time'>, now = secondsNow()): boolean =>
  Boolean(valid_time) && valid_time <= now;

/** The stacks of one place. */
export class ItemStore {
  /** By instance. Nothing before the server has told of any. */
  stacks: Map<Id, BagStack> | undefined;
  /** Replaced whole, so whoever draws it sees the old order or the new one. */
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

  /** Those that have expired come last. */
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

/** Orders the ids by their stacks, the highest first. Equal ones end up where the algorithm leaves them, always alike. */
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
