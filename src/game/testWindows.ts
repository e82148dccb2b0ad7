/** Something that a player can open: a row of `cfg_uiview`, or a tab without one. */
export interface Window {
  readonly name: string;
  /** Row of `cfg_uiview`. */
  readonly id?: number;
  readonly view: string | undefined;
  open(): Promise<unknown>;
}

/** Returns every screen and tab that is open to the player now, so that tests also find new ones. */
export function openableWindows(): Window[] {
  const rows = [...m.st.table.cfg_uiview.rows.values()].filter(({ id }) => m.YMain.get_is_open(id));
  const screens = rows
    .filter(({ module, openfunc }) => module && openfunc)
    .map(({ id, name, view }) => ({
      id,
      name: `${id} ${name}`,
      view,
      open: () => m.main_m.openViewById(id) as Promise<unknown>,
    }));
  const pages = [...m.common_tab.tabViewConfigMap].flatMap(([type, { tabBtns = [] }]) =>
    tabBtns
      .filter(
        ({ uiKey, viewId }) => !(viewId && !m.YMain.get_is_open(viewId)) && rows.every(({ view }) => view !== uiKey),
      )
      .map(({ uiKey }) => ({
        name: `${type}/${uiKey}`,
        view: uiKey,
        open: () => m.common_tab.showETabViewByType(type, uiKey),
      })),
  );
  return [...screens, ...pages];
}
