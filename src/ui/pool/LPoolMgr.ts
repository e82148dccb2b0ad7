import { PoolMgr } from './PoolMgr';

declare global {
  interface Modules {
    gPoolMgr: LPoolMgr;
  }
}

/** The pools that all features share. */
export class LPoolMgr extends PoolMgr {
  static readonly _name = 'gPoolMgr';

  constructor(readonly app?: object) {
    super();
  }

  start(): void {}
  afterStart(): void {}
  stop(): void {}
}
