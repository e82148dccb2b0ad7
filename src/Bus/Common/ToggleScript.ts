import { type DisplayNode, Script } from '#engine';
import type { EngineUtil } from '#src/ui/EngineUtil';

/** Base class for toggles. A tap flips the state, updates the display and calls the callback. */
export abstract class ToggleScript extends Script {
  protected state = false;
  protected callback: ((state: boolean) => void) | null | undefined;

  protected abstract readonly bind: typeof EngineUtil.bindClickEvent;
  /** Nodes shown in the on state and in the off state, respectively. */
  protected abstract readonly onNodes: readonly (DisplayNode | null)[];
  protected abstract readonly offNodes: readonly (DisplayNode | null)[];

  override onEnable(): void {
    this.show(this.state);
    this.bind(this.owner, this.toggle, this, false, [], true);
  }

  protected show(state: boolean): void {
    this.state = state;
    if (!this.owner) return;
    for (const node of this.onNodes) if (node) node.visible = state;
    for (const node of this.offNodes) if (node) node.visible = !state;
  }

  protected change(state: boolean): void {
    this.show(state);
    this.callback?.(state);
  }

  protected toggle(): void {
    this.change(!this.state);
  }
}
