import { DetailsView } from './DetailsView';

/**
 * Manages the detail panels. A tip opened from another one hides it until it closes. Two panels are enough for any
 * depth.
 */
export class PanelStack {
  current: DetailsView | undefined;
  /** Hidden panels, which keep their content. The most recently hidden one is last. */
  private hidden: DetailsView[] = [];
  private pool: DetailsView[] = [];
  /** The panel that is being loaded. */
  private coming: Promise<DetailsView | undefined> | undefined;

  /** Hides the current panel and opens another one. */
  async next(): Promise<DetailsView | undefined> {
    const { current } = this;
    this.current = undefined;
    if (current) {
      current.onHide(false);
      this.hidden.push(current);
    }
    return this.open();
  }

  /** Opens a panel without hiding the current one. */
  async open(): Promise<DetailsView | undefined> {
    const reused = this.hidden.length > 1 ? this.hidden.pop() : this.pool.pop();
    reused?.clearPanel();
    reused?.onShow();
    this.current = reused ?? (await this.load());
    return this.current;
  }

  hide(panel: DetailsView, restorePrevious: boolean): void {
    if (this.hidden.includes(panel)) {
      this.hidden = this.hidden.filter((other) => other !== panel);
      m.uiMgr.freeUI(panel);
      return;
    }
    panel.onHide();
    if (this.current === panel) this.current = undefined;
    const previous = restorePrevious && this.hidden.pop();
    if (!previous) return;
    previous.onShow();
    this.current = previous;
  }

  hideAll(): void {
    if (this.current) this.hide(this.current, false);
    for (const panel of this.hidden.splice(0)) m.uiMgr.freeUI(panel);
  }

  /** Returns a closed panel to the pool. */
  recover(panel: DetailsView): void {
    if (this.current === panel) this.current = undefined;
    this.hidden = this.hidden.filter((other) => other !== panel);
    if (!this.pool.includes(panel)) this.pool.push(panel);
  }

  /** Repeated taps during a load share one panel. */
  private async load(): Promise<DetailsView | undefined> {
    this.coming ??= m.uiMgr.showUIAsync(DetailsView);
    const panel = await this.coming;
    this.coming = undefined;
    return panel;
  }
}
