import { showClosed } from '#src/ui/tips/refusals';

/** Shows a view; one that can't be shown tells the player so. */
export async function showOrTell(view: ViewName): Promise<boolean> {
  const shown = await m.uiMgr.showUI(view);
  if (!shown) showClosed();
  return shown !== undefined;
}
