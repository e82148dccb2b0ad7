import { Pool, timer } from '#engine';
import { Module } from '#src/framework/app/Module';

/** Optional fields and hooks of a pooled object. */
export interface IPoolObj {
  poolSign?: string;
  /** True while the object is idle in the pool. */
  isInPool?: boolean;
  /** Called when the object is handed out, with the arguments of `get`. */
  onGet?(...args: unknown[]): void;
  /** Called after the object has been returned to the pool. */
  onFree?(): void;
  /** Called when the pool is cleared. */
  onKill?(): void;
}

type Factory = (args: readonly unknown[]) => IPoolObj | null | undefined;

/** How long an object must have been spare before `limitToRecent` destroys it, in milliseconds of game time. */
const SPARE_MS = 300_000;
/** Spare objects that stay, so that the next use need not wait for a new one. */
const KEPT_SPARE = 2;

const isBlank = (sign: string | undefined): boolean => !sign?.trim();

/** Object pools and their factories, by key. */
export class PoolMgr extends Module {
  private readonly factories = new Map<string, () => IPoolObj | null | undefined>();
  private readonly idleLimits = new Map<string, number>();
  /** The fewest idle objects of a pool since a point in time: that many were not needed. */
  private readonly spares = new Map<string, { count: number; since: number }>();

  /** Registers a key's factory, unless it already has one. The factory receives `args` as one array. */
  createByFunc(sign: string, factory: Factory, ...args: unknown[]): void {
    if (isBlank(sign)) ELog.i('对象池标志为 null');
    else if (!factory) ELog.w('创建函数为空');
    else if (!this.factories.has(sign)) this.factories.set(sign, () => factory(args));
  }

  createByClass(sign: string, type: new (args: readonly unknown[]) => IPoolObj, arg?: unknown): void {
    this.createFor(sign, type, [arg]);
  }

  /**
   * Objects that are freed while `count` others are idle are destroyed. Without such a limit a pool keeps as many
   * objects as its busiest moment has needed.
   */
  limitIdle(sign: string, count: number): void {
    this.idleLimits.set(sign, count);
  }

  /**
   * Makes the pool keep as many objects as it has needed lately, and not as many as it has ever needed. For objects that
   * are costly both to create and to keep, in a game that stays open for hours.
   */
  limitToRecent(sign: string): void {
    if (!this.spares.has(sign)) this.spares.set(sign, { count: 0, since: timer.currTimer });
  }

  /** Fills the pool with `count` new objects. */
  preCreate(sign: string, count: number): void {
    if (isBlank(sign)) {
      ELog.i('对象池标志为 null');
      return;
    }
    const factory = this.factories.get(sign);
    if (!factory) return;
    for (let i = 0; i < count; i++) {
      const made = factory();
      if (!made) {
        ELog.e(`创建对象为空：${sign}`);
        continue;
      }
      made.poolSign ||= sign;
      this.recover(sign, made);
    }
  }

  /** Returns an idle object or a new one, or undefined if the key has no factory. */
  get<T extends IPoolObj>(sign: string, ...args: unknown[]): T | undefined {
    const item = this.getItem<T>(sign);
    if (item) item.onGet?.(...args);
    else if (!isBlank(sign)) ELog.w(`pool is null sign:${sign}`);
    return item;
  }

  getByClass<T extends IPoolObj>(sign: string, type: new (args: readonly unknown[]) => T): T | undefined {
    if (!this.hasCreateFunc(sign)) this.createFor(sign, type, []);
    return this.get<T>(sign);
  }

  /** Like `get`, but does not call `onGet`. */
  getItem<T extends IPoolObj>(sign: string): T | undefined {
    if (isBlank(sign)) {
      ELog.i('pool sign is null');
      return undefined;
    }
    const factory = this.factories.get(sign);
    if (!factory) return undefined;
    const item = Pool.get(sign, factory);
    if (!item) {
      ELog.w(`pool:${sign}\nmaybe node no component impl\nIPoolObj\n可能节点没有实现接口IPoolObj 的组件`);
      return undefined;
    }
    item.poolSign ||= sign;
    item.isInPool = false;
    const spare = this.spares.get(sign);
    if (spare) spare.count = Math.min(spare.count, Pool.list(sign).length);
    return item as T;
  }

  free(item: IPoolObj | null | undefined): void {
    if (!item?.poolSign || isBlank(item.poolSign)) {
      ELog.i(`对象不存在或者对象的对象池标志为空：${item ? (item.poolSign ?? '') : '对象为空'}`);
      return;
    }
    const sign = item.poolSign;
    this.recover(sign, item);
    item.onFree?.();
    const limit = this.idleLimits.get(sign);
    const waiting = Pool.list(sign) as IPoolObj[];
    if (limit !== undefined && waiting.length > limit) waiting.pop()!.onKill?.();
    this.destroySpare(sign, waiting);
  }

  private destroySpare(sign: string, waiting: IPoolObj[]): void {
    const spare = this.spares.get(sign);
    if (!spare || timer.currTimer - spare.since < SPARE_MS) return;
    for (const item of waiting.splice(0, spare.count - KEPT_SPARE)) item.onKill?.();
    this.spares.set(sign, { count: waiting.length, since: timer.currTimer });
  }

  /** Returns an object to the pool without calling its hooks. */
  recover(sign: string, item: IPoolObj): void {
    if (!this.factories.has(sign)) {
      ELog.w(`no such pool:${sign}`);
      return;
    }
    item.isInPool = true;
    Pool.recover(sign, item);
  }

  /** Calls `onKill` on the idle objects and removes the pool with its factory. */
  clearPool(sign: string): void {
    const waiting = this.getPool(sign);
    if (!waiting) return;
    for (const item of [...waiting]) item.onKill?.();
    this.deletePool(sign);
  }

  deletePool(sign: string): void {
    Pool.clear(sign);
    this.factories.delete(sign);
    this.spares.delete(sign);
  }

  /** Returns the idle objects, or undefined if the key has no factory. */
  getPool(sign: string): readonly IPoolObj[] | undefined {
    return this.factories.has(sign) ? (Pool.list(sign) as IPoolObj[]) : undefined;
  }

  getPoolBySign(sign: string): readonly IPoolObj[] | undefined {
    return this.getPool(sign);
  }

  hasCreateFunc(sign: string): boolean {
    return this.factories.has(sign);
  }

  private createFor(sign: string, type: new (args: readonly unknown[]) => IPoolObj, args: readonly unknown[]): void {
    if (isBlank(sign)) ELog.w('对象池标志为 空');
    else if (!type) ELog.w('类为空');
    else this.createByFunc(sign, () => new type(args));
  }
}
