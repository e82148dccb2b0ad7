import { sortBy, sumBy } from 'es-toolkit';
import { isVaried, scoreOf, superiorOf } from '#server/features/equipment/pieces';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import type { Lookups } from '#src/config/lookups/lookups';
import type { Pair } from '#src/config/rows/Row';
import type { Draft, Id, Pt_GoodsMsg } from '#src/proto';

/** One slot, holding items of one kind. */
export interface Stack {
  readonly id: number;
  /** Row of cfg_item. */
  readonly kind: number;
  count: number;
  /** Expiry time, if it has one. */
  readonly until?: number;
  /** Attribute bonuses from refining. */
  readonly refined?: readonly Pair[];
  /** Decides on the random attributes of a piece of equipment. */
  readonly luck?: number;
}

export interface StoreServices {
  readonly st: Lookups;
  /** How many stacks fit. */
  readonly capacity: number;
  /** The code with which a full store refuses. */
  readonly full: Code;
  nextId(): number;
  /** A number from 0 to 1. */
  random(): number;
  /** In seconds. */
  now(): number;
  /** Notifies the player of changed stacks. A count of 0 means that the stack was removed. */
  changed(stacks: readonly Draft<Pt_GoodsMsg>[]): void;
}

/** The bag or a storage. */
export class Store {
  constructor(
    private readonly services: StoreServices,
    private readonly stacks: Map<Id, Stack>,
    start: readonly Pair[] = [],
  ) {
    for (const [kind, count] of start) this.fill(kind, count);
  }

  get all(): Stack[] {
    return [...this.stacks.values()];
  }

  get messages(): Draft<Pt_GoodsMsg>[] {
    return this.all.map((stack) => this.messageOf(stack));
  }

  get(id: Id): Stack {
    return this.stacks.get(id) ?? refuse(Code.noSuchItem);
  }

  /** Adds all items. If they don't fit, it refuses and adds nothing. */
  add(items: readonly Pair[]): void {
    if (!this.hasRoomFor(items)) refuse(this.services.full);
    this.report(sumPairs(items).flatMap(([kind, count]) => this.fill(kind, count)));
  }

  /** Whether all items fit once `leaving` more slots are free. */
  hasRoomFor(items: readonly Pair[], leaving = 0): boolean {
    return this.hasFree(sumBy(sumPairs(items), ([kind, count]) => this.newStacks(kind, count)) - leaving);
  }

  /** Refuses if fewer slots are free. */
  demandRoom(slots: number): void {
    if (!this.hasFree(slots)) refuse(this.services.full);
  }

  private hasFree(slots: number): boolean {
    return slots <= 0 || this.stacks.size + slots <= this.services.capacity;
  }

  /** Adds each entry in a slot of its own. */
  addApart(items: readonly Pair[]): void {
    this.demandRoom(items.length);
    this.report(items.map(([kind, count]) => this.newStack(kind, count)));
  }

  take(id: Id, count: number): void {
    const stack = this.get(id);
    if (count < 1 || count > stack.count) refuse(Code.notEnoughMaterial);
    stack.count -= count;
    if (stack.count === 0) this.stacks.delete(id);
    this.report([stack]);
  }

  /** Returns the total number of items of a kind that have not expired. */
  count(kind: number): number {
    return this.liveOfKind(kind).reduce((sum, stack) => sum + stack.count, 0);
  }

  /** Whether there is enough of every kind. */
  has(items: readonly Pair[]): boolean {
    return sumPairs(items).every(([kind, count]) => this.count(kind) >= count);
  }

  /** Removes all the items, or refuses and removes nothing. */
  takeKinds(items: readonly Pair[]): void {
    for (const [{ id }, count] of this.stacksWith(items)) this.take(id, count);
  }

  /** Returns how many slots `takeKinds` would free. */
  slotsLeftBy(items: readonly Pair[]): number {
    return this.stacksWith(items).filter(([stack, taken]) => taken === stack.count).length;
  }

  /** Returns the stacks that hold the items, the smallest first, and how many to take of each. */
  private stacksWith(items: readonly Pair[]): [stack: Stack, taken: number][] {
    if (!this.has(items)) refuse(Code.notEnoughMaterial);
    return sumPairs(items).flatMap(([kind, count]) => {
      let left = count;
      return sortBy(this.liveOfKind(kind), ['count']).flatMap((stack): [Stack, number][] => {
        const taken = Math.min(left, stack.count);
        left -= taken;
        return taken > 0 ? [[stack, taken]] : [];
      });
    });
  }

  /** Moves a whole stack. It joins the others of its kind if they have room for all of it. */
  moveTo(other: Store, id: Id): void {
    const stack = this.get(id);
    if (!other.absorb(stack)) other.put(stack);
    this.remove(id);
  }

  /** Removes a whole stack and returns it. */
  remove(id: Id): Stack {
    const stack = this.get(id);
    this.stacks.delete(id);
    this.report([{ ...stack, count: 0 }]);
    return stack;
  }

  /** Removes whole stacks, by default all of them. */
  clear(stacks: readonly Stack[] = this.all): void {
    for (const { id } of stacks) this.stacks.delete(id);
    this.report(stacks.map((stack) => ({ ...stack, count: 0 })));
  }

  /** Inserts stacks without merging them. Refuses if there are not enough free slots. */
  put(...stacks: readonly Stack[]): void {
    this.demandRoom(stacks.length);
    for (const stack of stacks) this.stacks.set(stack.id, stack);
    this.report(stacks);
  }

  private absorb({ kind, count, until }: Stack): boolean {
    const stacks = this.openStacks(kind, until);
    if (this.roomIn(stacks) < count) return false;
    topUp(stacks, count, this.stackSize(kind));
    this.report(stacks);
    return true;
  }

  /** Merges stacks of the same kind and expiry. One that is above a limit lowered since stays as large. */
  tidy(): void {
    const before = [...this.stacks.values()];
    const sortOf = ({ kind, until = 0 }: Stack): string => `${kind}:${until}`;
    const totals = new Map<string, number>();
    for (const stack of before) totals.set(sortOf(stack), (totals.get(sortOf(stack)) ?? 0) + stack.count);
    const changed = new Set<Stack>();
    for (const stack of before) {
      const left = totals.get(sortOf(stack))!;
      const count = Math.min(left, Math.max(stack.count, this.stackSize(stack.kind)));
      totals.set(sortOf(stack), left - count);
      if (count !== stack.count) changed.add(stack);
      stack.count = count;
      if (count === 0) this.stacks.delete(stack.id);
    }
    this.report([...changed]);
  }

  /** Removes stacks that expired before `time`, without a push. Pets stay, because they can be renewed. */
  discardExpired(time: number): void {
    this.discard(({ kind, until }) => until && until <= time && !this.services.st.GetItemData(kind)?.activation_time);
  }

  /** Removes stacks without a push, and returns them. */
  discard(isUnwanted: (stack: Stack) => unknown): Stack[] {
    const unwanted = this.all.filter(isUnwanted);
    for (const { id } of unwanted) this.stacks.delete(id);
    return unwanted;
  }

  private stackSize(kind: number): number {
    return this.services.st.GetItemData(kind)?.overlay_num ?? 1;
  }

  private ofKind(kind: number): Stack[] {
    return [...this.stacks.values()].filter((stack) => stack.kind === kind);
  }

  private liveOfKind(kind: number): Stack[] {
    const now = this.services.now();
    return this.ofKind(kind).filter(({ until }) => !until || until > now);
  }

  /** Returns the stacks that items may join, by default those gained now. Timed items keep their own expiry. */
  openStacks(kind: number, until = this.expiryOf(kind)): Stack[] {
    return this.ofKind(kind).filter((stack) => stack.until === until && stack.count < this.stackSize(kind));
  }

  private expiryOf(kind: number): number | undefined {
    const lasts = this.services.st.GetItemData(kind)?.time;
    return lasts ? this.services.now() + lasts : undefined;
  }

  private newStacks(kind: number, count: number): number {
    const size = this.stackSize(kind);
    return Math.ceil(Math.max(0, count - this.roomIn(this.openStacks(kind))) / size);
  }

  private roomIn(stacks: readonly Stack[]): number {
    return sumBy(stacks, ({ kind, count }) => this.stackSize(kind) - count);
  }

  private fill(kind: number, count: number): Stack[] {
    const size = this.stackSize(kind);
    const filled = this.openStacks(kind);
    for (let left = topUp(filled, count, size); left > 0; left -= size)
      filled.push(this.newStack(kind, Math.min(left, size)));
    return filled;
  }

  private newStack(kind: number, count: number): Stack {
    const stack = this.draw(kind, count);
    this.stacks.set(stack.id, stack);
    return stack;
  }

  /** Makes a stack and draws its random attributes, but doesn't add it. */
  draw(kind: number, count = 1): Stack {
    const { st, nextId, random } = this.services;
    return {
      id: nextId(),
      kind,
      count,
      until: this.expiryOf(kind),
      ...(isVaried(st, kind) && { luck: random() }),
    };
  }

  private report(stacks: readonly Stack[]): void {
    if (stacks.length > 0) this.services.changed(stacks.map((stack) => this.messageOf(stack)));
  }

  private messageOf(stack: Stack): Draft<Pt_GoodsMsg> {
    const { st, now } = this.services;
    const { id, kind, count, until } = stack;
    const score = scoreOf({ st, seconds: now() }, stack);
    const high_arr = superiorOf(st, stack).map(([attr_id, attr_val]) => ({ attr_id, attr_val }));
    const refine_attr = (stack.refined ?? []).map(([attr_id, attr_val]) => ({ attr_id, attr_val }));
    return { id, base_id: kind, num: count, score, valid_time: until, high_arr, refine_attr };
  }
}

/** Adds items to stacks until they are full. Returns how many are left. */
function topUp(stacks: readonly Stack[], count: number, size: number): number {
  let left = count;
  for (const stack of stacks) {
    const added = Math.min(left, size - stack.count);
    stack.count += added;
    left -= added;
  }
  return left;
}
