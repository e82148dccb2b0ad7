import type { EGFApp } from './EGFApp';

/** Base of the managers. A manager names itself with a static `_name`, by which others find it in the registry `m`. */
export class Module {
  static readonly _name: string = '';

  constructor(
    protected readonly app?: EGFApp,
    protected readonly arg?: unknown,
  ) {}

  /** Called one manager after the other, each awaited; all of them before the first `afterStart`. */
  start(): unknown {
    return undefined;
  }
  afterStart(): unknown {
    return undefined;
  }
  stop(): unknown {
    return undefined;
  }
  /** Once, when the game's socket has connected. */
  beforeLogin(): unknown {
    return undefined;
  }
  /** Once, after the first login. */
  afterLogin(): unknown {
    return undefined;
  }
}

/** Any class with a `_name` serves as a manager; hooks that it lacks are skipped. */
export interface ModuleClass<T extends object = object> {
  new (app: EGFApp, arg: never): T;
  readonly _name?: string;
}
