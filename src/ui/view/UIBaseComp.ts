import type { DisplayNode } from '#engine';
import { LayerDepend } from '../layers/LayerType';
import type { IPoolObj } from '../pool/PoolMgr';

/** Static member of a view class that names the key it is registered under; without it that is its `_name`. */
export const UI_TYPE_KEY = 'typeKey';

/** A class of views. Its statics tell what has to be known before there is a view. */
export interface ViewClass<View extends UIBaseComp = UIBaseComp> {
  new (uiMgr?: object): View;
  readonly _name?: string;
  typeKey?: string;
  /** Files to load before a view is built: its scene first, then atlases and pictures. */
  ress?: readonly string[];
}

/** The key that a class says itself, else that of the class it derives from. */
export function keyOf(view: ViewClass): string | undefined {
  for (let type: ViewClass | null = view; type; type = Object.getPrototypeOf(type) as ViewClass | null) {
    for (const member of [UI_TYPE_KEY, '_name'] as const) {
      if (Object.hasOwn(type, member) && type[member]) return type[member];
    }
  }
  return undefined;
}

/** What the view manager calls of a view; here every hook does nothing. */
export class UIBaseComp implements IPoolObj {
  declare ui: DisplayNode | undefined;
  declare poolSign?: string;
  declare isInPool?: boolean;
  ress: readonly string[] = [];
  layerDepend = LayerDepend.none;

  constructor(protected readonly _uiMgr?: object) {}

  get name(): string {
    return keyOf(this.constructor as ViewClass) ?? '';
  }

  onInit(..._args: unknown[]): void {}
  onShow(): void {}
  onUpdateUI(_data?: unknown): void {}
  getUIFace(): this {
    return this;
  }
  onHide(): void {}
  isShow(): boolean {
    return false;
  }
  onDestroyUI(): void {}
  onResize(): void {}
  onGet(..._args: unknown[]): void {}
  onFree(): void {}
  onKill(): void {}
}

/** Shows and hides by visibility. */
export class LUIBaseComp extends UIBaseComp {
  override onHide(): void {
    super.onHide();
    if (this.ui) this.ui.visible = false;
  }

  override onShow(): void {
    super.onShow();
    if (this.ui) this.ui.visible = true;
  }
}
