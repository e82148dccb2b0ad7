import type { DataOf, ViewRef } from '#src/ui/manager/ViewRegistry';

/**
 * Shows a popup that leads on to something when it closes. If it cannot be shown, `goOn` runs right away, so that nobody
 * waits for it.
 */
export async function showOrGoOn<Ref extends ViewRef>(
  view: Ref,
  goOn: (() => unknown) | null | undefined,
  ...data: DataOf<Ref>
): Promise<void> {
  if (!(await m.uiMgr.showAndUpdateUI(view, ...data))) goOn?.();
}
