import { showClosed } from '#src/ui/tips/refusals';

/** Shows a view, or a "not available" message if it cannot be shown. */
export async function showOrRefuse(view: ViewName): Promise<boolean> {
  const shown = await m.uiMgr.showUI(view);
  if (!shown) showClosed();
  return shown !== undefined;
}
