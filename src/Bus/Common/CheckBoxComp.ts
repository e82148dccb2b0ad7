import type { DisplayNode } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';
import { ToggleScript } from './ToggleScript';

/** A check box that shows a mark while it is on. */
export class CheckBoxComp extends ToggleScript {
  checkState: DisplayNode | null = null;
  protected override readonly bind = EngineUtil.bindUpEventEx;
  protected override readonly offNodes = [];

  protected override get onNodes(): readonly (DisplayNode | null)[] {
    return [this.checkState];
  }

  get isCheck(): boolean {
    return this.state;
  }
  set isCheck(state: boolean) {
    this.state = state;
  }

  set checkCb(callback: ((state: boolean) => void) | null) {
    this.callback = callback;
  }

  /** Sets the state without calling the callback. */
  setCheckShow(state: boolean): void {
    this.show(state);
  }

  setCheck(state: unknown): void {
    this.change(Boolean(state));
  }
}
