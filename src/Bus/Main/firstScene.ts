/** Opens the first scene and offers a retry each time that fails. */
export async function openFirstScene(isFightRunning: boolean): Promise<void> {
  while (!(await tryToOpen(isFightRunning))) await askToRetry();
}

async function tryToOpen(isFightRunning: boolean): Promise<boolean> {
  try {
    return (await open(isFightRunning)) !== false;
  } catch (error) {
    ELog.e('first scene', error);
    return false;
  }
}

/** A fight that is still running opens its own scene. */
function open(isFightRunning: boolean): Promise<unknown> | undefined {
  const { main_m, battle_m, maincity_m } = m;
  if (isFightRunning) return main_m.showNoneMainView();
  return battle_m.getCurBattleId() ? battle_m.showMatchUI() : maincity_m.show();
}

const askToRetry = (): Promise<void> =>
  new Promise((onClose) => {
    m.common_tips.showTipsDialog({ content: '进入场景失败，请重试', sureBtn: { btnName: '重试' }, onClose });
  });
