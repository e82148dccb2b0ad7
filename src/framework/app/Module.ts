import type { EGFApp } from './EGFApp';

/** Base of the managers. A manager names itself with a static `_name`, by which others find it in the registry `m`. */
export class Module {
  static readonly _name: string = '';

  constructor(
    protected readonly app?: EGFApp,
    protected readonly arg?: unknown,
  ) {}

  /** Awaited for each manager in turn. All managers start before the first `afterStart`. */
  start(): unknown {
    return undefined;
  }
  afterStart(): unknown {
    return undefined;
  }
  stop(): unknown {
    return undefined;
  }
  /** Called once, when the game's socket has connected. */
  beforeLogin(): unknown {
    return undefined;
  }
  /** Called once, after the first login. */
  afterLogin(): unknown {
    return undefined;
  }
}

/** Any class with a `_name` serves as a manager; hooks that it lacks are skipped. */
export interface ModuleClass<T extends object = object> {
  new (app: EGFApp, arg: never): T;
  readonly _name?: string;
}
