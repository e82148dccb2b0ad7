/*
 * Applies the inherited flip on tap to four children, which are looked up by name at each redraw;
 * missing ones are skipped. isOn and switchStatus read the same state but differ when written.
 */
import type { DisplayNode } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';
import { ToggleScript } from './ToggleScript';

/** Switch with the children "on", "onLabel", "off" and "offLabel". */
export class SwitchBtnComp extends ToggleScript {
  protected override readonly bind = EngineUtil.bindClickEvent;

  protected override get onNodes(): readonly (DisplayNode | null)[] {
    return [this.owner.getChildByName('on'), this.owner.getChildByName('onLabel')];
  }

  protected override get offNodes(): readonly (DisplayNode | null)[] {
    return [this.owner.getChildByName('off'), this.owner.getChildByName('offLabel')];
  }

  get isOn(): boolean {
    return this.state;
  }
  /**
   * Stores the state without a redraw, so the nodes follow at the next show, for example in
   * onEnable.
   */
  set isOn(state: boolean) {
    this.state = state;
  }

  get switchStatus(): boolean {
    return this.state;
  }
  set switchStatus(state: boolean) {
    // Redraws at once but does not run the callback.
    this.show(state);
  }

  setSwitchChange(callback: (state: boolean) => void): void {
    this.callback = callback;
  }

  mouseEnable(on: boolean): void {
    if (on) this.bind(this.owner, this.toggle, this, false, [], true);
    else EngineUtil.removeClickEvent(this.owner, this.toggle, this);
  }
}
