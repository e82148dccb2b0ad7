import type { DisplayNode } from '#engine';
import { LayerDepend } from '../layers/LayerType';
import type { IPoolObj } from '../pool/PoolMgr';

/** Name of the static member that holds a view class's key. The key defaults to `_name`. */
export const UI_TYPE_KEY = 'typeKey';

/** A view class. Its static members hold what must be known before an instance exists. */
export interface ViewClass<View extends UIBaseComp = UIBaseComp> {
  new (uiMgr?: object): View;
  readonly _name?: string;
  typeKey?: string;
  /** Files to load before a view is built: its scene first, then atlases and pictures. */
  ress?: readonly string[];
}

/** Returns the class's own key, or that of the nearest base class that has one. */
export function keyOf(view: ViewClass): string | undefined {
  for (let type: ViewClass | null = view; type; type = Object.getPrototypeOf(type) as ViewClass | null) {
    for (const member of [UI_TYPE_KEY, '_name'] as const) {
      if (Object.hasOwn(type, member) && type[member]) return type[member];
    }
  }
  return undefined;
}

/** The hooks that the view manager calls on a view. They do nothing by default. */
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

/** Shows and hides the view by setting `visible`. */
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
