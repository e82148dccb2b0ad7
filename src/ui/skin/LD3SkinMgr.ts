import type { DisplayNode } from '#engine';
import { Module } from '#src/framework/app/Module';

declare global {
  interface Modules {
    gD3SkinMgr: LD3SkinMgr;
  }
}

/** Does nothing, since 3D objects count their own resource references. */
export class LD3SkinMgr extends Module {
  static override readonly _name = 'gD3SkinMgr';

  onDisplay(_node: DisplayNode): void {}
  onUnDisplay(_node: DisplayNode): void {}
}
