import type { DisplayNode } from '#engine';

declare global {
  interface Modules {
    gD3SkinMgr: LD3SkinMgr;
  }
}

/** 3D objects count their own resources, so nothing is to be done for them here. */
export class LD3SkinMgr {
  static readonly _name = 'gD3SkinMgr';

  start(): void {}
  afterStart(): void {}
  stop(): void {}

  onDisplay(_node: DisplayNode): void {}
  onUnDisplay(_node: DisplayNode): void {}
}
