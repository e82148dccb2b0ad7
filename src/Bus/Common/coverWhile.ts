import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';

/** Covers the screen with a text until the work is done. Whoever has covered it before also uncovers it. */
export async function coverWhile<Result>(text: string, work: () => Promise<Result>, alpha = 0.1): Promise<Result> {
  if (m.uiMgr.isShowing(WaitChangeUIView)) return work();
  await m.YMain.showChangeWait();
  m.YMain.updateWaitViewContent(text, alpha);
  try {
    return await work();
  } finally {
    m.YMain.hideChangeWait();
  }
}
