import { openScene } from '#src/Bus/Common/openScene';

/** Opens the first scene. A fight that is still running opens its own. */
export function openFirstScene(isFightRunning: boolean): Promise<void> {
  const { main_m, battle_m, maincity_m } = m;
  return openScene(() => {
    if (isFightRunning) return main_m.showNoneMainView();
    return battle_m.getCurBattleId() ? battle_m.showMatchUI() : maincity_m.show();
  });
}
