import { DetailsView } from './DetailsView';

/**
 * The detail panels. A tip that is opened from within another one hides that one, which comes back afterwards. However
 * deep the player goes, two panels do.
 */
export class PanelStack {
  current: DetailsView | undefined;
  /** Their content stays; the last one was hidden last. */
  private hidden: DetailsView[] = [];
  private pool: DetailsView[] = [];
  /** The panel whose files load. */
  private coming: Promise<DetailsView | undefined> | undefined;

  /** A panel in place of the current one. */
  async next(): Promise<DetailsView | undefined> {
    const { current } = this;
    this.current = undefined;
    if (current) {
      current.onHide(false);
      this.hidden.push(current);
    }
    return this.open();
  }

  /** A panel beside the current one. */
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

  /** A panel that was closed waits for its next use. */
  recover(panel: DetailsView): void {
    if (this.current === panel) this.current = undefined;
    this.hidden = this.hidden.filter((other) => other !== panel);
    if (!this.pool.includes(panel)) this.pool.push(panel);
  }

  /** Quick taps during a load get one panel. */
  private async load(): Promise<DetailsView | undefined> {
    this.coming ??= m.uiMgr.showUIAsync(DetailsView);
    const panel = await this.coming;
    this.coming = undefined;
    return panel;
  }
}
