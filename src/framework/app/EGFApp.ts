/*
 * Loads managers, registers them by name and drives their life cycle. `loadModule` appends to a
 * list, `startUp` runs `start` and then `afterStart` over the part of the list that is not yet
 * started, and `boot` does the same after closing the app to further loading. A start or login
 * hook that has run is replaced on its instance by one that only logs, so repeated calls do not
 * run it again.
 */
import type { ModuleClass } from './Module';

type Hook = 'start' | 'afterStart' | 'stop' | 'beforeLogin' | 'afterLogin';
type Hooks = Partial<Record<Hook, () => unknown>>;

interface Entry {
  readonly name: string;
  readonly instance: Hooks;
}

/** Holds every manager, and calls their hooks in the order in which they were loaded. */
export class EGFApp {
  /** The manager registry, wrapped in a guard after `boot`. The global `m` stays the plain object. */
  m: Modules;
  isBooted = false;

  private readonly entries: Entry[] = [];
  /**
   * Index of the first entry that no completed `startUp` has covered. After a failed start-up it
   * stays where it was.
   */
  private loadIdx = 0;

  constructor(private readonly registry: Modules = {} as Modules) {
    this.m = registry;
  }

  get loaded(): readonly object[] {
    return this.entries.map(({ instance }) => instance);
  }

  loadModule<T extends object>(type: ModuleClass<T> | T, arg?: unknown): T | undefined {
    if (this.isBooted) {
      ELog.e('app is booted');
      return undefined;
    }
    const name = nameOf(type);
    if (!name) ELog.e('module name is null');
    const instance = typeof type === 'function' ? new (type as ModuleClass<T>)(this, arg as never) : (type as T);
    if (name && Reflect.has(this.registry, name)) {
      ELog.w(`ignore duplicate subMgr:  ${name}`);
      return undefined;
    }
    this.entries.push({ name, instance });
    if (name) Reflect.set(this.registry, name, instance);
    return instance;
  }

  /** Guards the registry and starts the managers loaded since the last start. */
  async boot(): Promise<void> {
    if (!this.isBooted) {
      // Set before the managers start, so a hook that runs during `boot` can no longer load
      // others.
      this.isBooted = true;
      this.m = guard(this.registry);
    }
    await this.startUp();
  }

  async startUp(): Promise<void> {
    await this.start();
    await this.afterStart();
    this.loadIdx = this.entries.length;
  }

  start(): Promise<void> {
    return this.runPass('start');
  }

  afterStart(): Promise<void> {
    return this.runPass('afterStart');
  }

  beforeLogin(): void {
    this.callHooks('beforeLogin');
  }

  afterLogin(): void {
    this.callHooks('afterLogin');
  }

  async stop(name: string): Promise<void> {
    if (!name) return;
    ELog.w(`--------- stop module ${name}----------`);
    await (Reflect.get(this.m, name) as Hooks).stop?.();
    ELog.w(`--------- stop module ${name} success ----------`);
  }

  async stopAll(): Promise<void> {
    ELog.w('--- stop all module ---');
    // Leaves out managers that were loaded but not yet covered by a completed start-up.
    for (const { instance } of this.entries.slice(0, this.loadIdx)) await instance.stop?.();
    ELog.w('--- stop all module success---');
  }

  /** Also covers managers that a hook loads. A failing hook ends the pass, since later managers may depend on it. */
  private async runPass(hook: 'start' | 'afterStart'): Promise<void> {
    // The length is read again in each round, so an entry that a hook appends is reached in the
    // same pass.
    for (let i = this.loadIdx; i < this.entries.length; i++) {
      const { name, instance } = this.entries[i]!;
      if (!instance[hook]) {
        ELog.w(`模块：${name}，初始化方法${hook}不存在`);
        continue;
      }
      try {
        await instance[hook]();
      } catch (error) {
        ELog.e(`模块：${name}，${hook}`, error);
        throw error;
      }
      // Shadows the method with an own property. If `startUp` is called again after a failure,
      // managers that got through this hook only log, and the failed one is tried again.
      instance[hook] = () => ELog.i(`模块：${name}，已经${hook}了`);
    }
  }

  private callHooks(hook: 'beforeLogin' | 'afterLogin'): void {
    for (const { name, instance } of this.entries) {
      if (!instance[hook]) continue;
      const failed = (error: unknown) => ELog.e(`模块：${name}，${hook}`, error);
      try {
        const result = instance[hook]();
        // Login hooks are not awaited. A later rejection has to be logged here, since the catch
        // block sees only synchronous throws.
        if (result instanceof Promise) result.catch(failed);
      } catch (error) {
        failed(error);
      }
      // Also reached after a throw, so a failed login hook is not retried.
      instance[hook] = () => ELog.i(`模块：${name}已经${hook}了`);
    }
  }
}

function nameOf(type: object): string {
  const owner = typeof type === 'function' ? type : type.constructor;
  const name: unknown = Reflect.get(owner, '_name');
  return typeof name === 'string' ? name : '';
}

function guard(registry: Modules): Modules {
  return new Proxy(registry, {
    get(target, key) {
      const found: unknown = Reflect.get(target, key);
      if (found || typeof key === 'symbol') return found;
      ELog.e(`模块:${key} 未加载`);
      return placeholder;
    },
    set() {
      ELog.w('模块不可重新赋值');
      // Returning false would make the assignment throw in strict mode.
      return true;
    },
  });
}

/** Placeholder for a manager that was never loaded. */
const placeholder = new Proxy(
  {},
  {
    get(target, key) {
      ELog.i('target', target);
      ELog.i('key', key);
      return undefined;
    },
  },
);
