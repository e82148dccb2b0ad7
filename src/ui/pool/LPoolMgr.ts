import { PoolMgr } from './PoolMgr';

declare global {
  interface Modules {
    gPoolMgr: LPoolMgr;
  }
}

/** The pools that all features share. */
export class LPoolMgr extends PoolMgr {
  static override readonly _name = 'gPoolMgr';
}
