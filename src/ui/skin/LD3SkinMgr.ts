import type { DisplayNode } from '#engine';
import { Module } from '#src/framework/app/Module';

declare global {
  interface Modules {
    gD3SkinMgr: LD3SkinMgr;
  }
}

/** 3D objects count their own resources, so nothing is to be done for them here. */
export class LD3SkinMgr extends Module {
  static override readonly _name = 'gD3SkinMgr';

  onDisplay(_node: DisplayNode): void {}
  onUnDisplay(_node: DisplayNode): void {}
}
