import { uniq } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { openDevelopedClient } from '#src/game/testClient';
import { viewNamed } from '#src/ui/manager/ViewRegistry';

/** Pages that are selected by their opener's parameters, or whose row names no view. */
const pages: Readonly<Record<number, ViewName>> = { 391203: 'ComposeUIView' };

test('"使用" on a material opens the screen that takes it', async () => {
  const { idle, tips } = await openDevelopedClient();
  const items = [...m.st.table.cfg_item!.rows.values()];
  for (const viewId of uniq(items.flatMap(({ open_ui }) => open_ui ?? []))) {
    const view = pages[viewId] ?? m.st.getUIViewItem(viewId)?.view;
    if (!view) continue;
    m.bag_m.useBagItem(0, { id: 1, tab_id: items.find(({ open_ui }) => open_ui === viewId)!.id });
    await vi.waitFor(() => expect(m.uiMgr.isShowing(viewNamed(view)), view).toBe(true));
    await idle();
    m.common_tab.hideETabView();
  }
  expect(tips()).toEqual([]);
});
