/** Opens a scene. As long as `open` throws or resolves to false, the player is asked to try again. */
export async function openScene(open: () => Promise<unknown> | undefined): Promise<void> {
  while (!(await succeeds(open))) await askToRetry();
}

async function succeeds(open: () => Promise<unknown> | undefined): Promise<boolean> {
  try {
    return (await open()) !== false;
  } catch (error) {
    ELog.e('scene', error);
    return false;
  }
}

/** Another dialog must not replace this one, because the player has no other way on. */
const askToRetry = (): Promise<void> =>
  new Promise((onClose) => {
    const sureBtn = { btnName: '重试' };
    void m.common_tips.showTipsDialog({ content: '进入场景失败，请重试', sureBtn, onClose, needsAnswer: true });
  });
