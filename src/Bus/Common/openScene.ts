/** Opens a scene. As long as `open` throws or resolves to false, the player is asked to try again. */
export async function openScene(open: () => Promise<unknown> | undefined): Promise<void> {
  while (!(await succeeds(open))) await askToRetry();
}

/**
 * Opens the city or the field. A player who comes from another screen stays there if that fails, but after a fight there
 * is nothing left to stay in.
 */
export async function openHome(open: () => Promise<unknown> | undefined): Promise<void> {
  const { main_m, ecsCtrl, battle_m } = m;
  const from = ecsCtrl.curMapId;
  const isStranded = (): boolean => main_m.noField && !battle_m.isGoingAIBattle && [0, from].includes(ecsCtrl.curMapId);
  await openScene(async () => (await open()) !== false || !isStranded());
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
