/** Covers the screen with a text until the work is done. */
export async function coverWhile<Result>(text: string, work: () => Promise<Result>, alpha = 0.1): Promise<Result> {
  await m.YMain.showChangeWait();
  m.YMain.updateWaitViewContent(text, alpha);
  try {
    return await work();
  } finally {
    m.YMain.hideChangeWait();
  }
}
