import { once } from 'es-toolkit';
import type { Run } from '#src/framework/util/SingleRun';
import type { CommandFightConfig, EBattleCopyType } from '../battleTypes';
import { BattleUIView } from '../screens/BattleUIView';
import type { BattleParts } from './BattleParts';

const FIGHT_MS = 60_000;

export const startCopyTimer = (): void => m.uiMgr.getUI(BattleUIView)?.startTimer(FIGHT_MS);
export const stopCopyTimer = (): void => m.uiMgr.getUI(BattleUIView)?.stopTimer();

/** Replaces the field with the battle page and sets the replay up. Returns the page. */
export async function setUpCopyFight(
  { fieldFlow, effects, cmdFightCtrl }: BattleParts,
  { wait, onCancel }: Run,
  kind: EBattleCopyType,
  config: CommandFightConfig,
): Promise<BattleUIView | undefined> {
  await wait(fieldFlow.stopBehindBlock(false));
  onCancel(() => m.uiMgr.hideUI(BattleUIView));
  const page = await wait(m.uiMgr.showUI(BattleUIView));
  await wait(m.role_m.RolesAttrValues());
  effects.checkAndSetSpecialEfShow(kind);
  onCancel(() => cmdFightCtrl.exitFight());
  await wait(cmdFightCtrl.initPveFight(config));
  return page;
}

/** Enforces the one-minute limit and calls `onEnd` once, after the last round or when the time is up. */
export class CopyFight {
  constructor(
    private readonly page: BattleUIView | undefined,
    private readonly onEnd: () => unknown,
  ) {
    page?.setOnTimeEnd(this.end);
    this.enableExit(false);
  }

  enableExit(isEnabled: boolean): void {
    this.page?.onUpdateUI({ enableSkipBtn: isEnabled });
  }

  readonly end = once((): void => {
    stopCopyTimer();
    m.common_tips.hideTipsDialog();
    this.enableExit(false);
    this.onEnd();
  });
}
