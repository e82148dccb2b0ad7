/*
 * Applies the inherited flip on tap to nodes held in fields, where null ones are skipped. The
 * state can be written in three ways: stored only, stored and drawn, or drawn and also reported to
 * the callback.
 */
import type { DisplayNode } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';
import { ToggleScript } from './ToggleScript';

/** A toggle with separate images and captions for on and off. */
export class TriggleBoxComp extends ToggleScript {
  checkOn: DisplayNode | null = null;
  checkOnLabel: DisplayNode | null = null;
  checkOff: DisplayNode | null = null;
  checkOffLabel: DisplayNode | null = null;
  protected override readonly bind = EngineUtil.bindUpEventEx;

  protected override get onNodes(): readonly (DisplayNode | null)[] {
    return [this.checkOn, this.checkOnLabel];
  }

  protected override get offNodes(): readonly (DisplayNode | null)[] {
    return [this.checkOff, this.checkOffLabel];
  }

  get isTriggle(): boolean {
    return this.state;
  }
  set isTriggle(state: boolean) {
    // The images keep their look until the next show.
    this.state = state;
  }

  set checkCb(callback: ((state: boolean) => void) | null) {
    this.callback = callback;
  }

  /** Sets the state without calling the callback. */
  setTriggleShow(state: boolean): void {
    this.show(state);
  }

  setTriggle(state: unknown): void {
    // Any value is accepted: 0, null and undefined mean off, 1 means on. The callback runs even if
    // the state stays the same.
    this.change(Boolean(state));
  }
}
