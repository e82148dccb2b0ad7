import { EventDispatcherWrapper } from './EventDispatcherWrapper';

declare global {
  interface Modules {
    gEventMgr: GEventMgr;
  }
}

export enum EGFEventType {
  /** The stage has another size. */
  RESIZE_STAGE = 'ResizeStage',
}

/** The bus that all features share. */
export class GEventMgr extends EventDispatcherWrapper {
  static readonly _name = 'gEventMgr';

  start(): void {}
  afterStart(): void {}
  stop(): void {}
}
