/**
 * Wraps config rows as list items for the panel; `loadRows` has to run before `rebuildItems`,
 * which otherwise yields an empty list.
 */
export interface GmItem {
  readonly gmsCfg: Tables['cfg_gms'];
}

/** The commands that the panel offers. */
export class NewGMPanelModel {
  gmIems: readonly GmItem[] = [];
  private rows: readonly Tables['cfg_gms'][] = [];

  loadRows(): void {
    this.rows = [...m.st.table.cfg_gms.rows.values()];
  }

  rebuildItems(): readonly GmItem[] {
    ELog.i('【GM】请求GM列表');
    this.gmIems = this.rows.map((gmsCfg) => ({ gmsCfg }));
    return this.gmIems;
  }
}
