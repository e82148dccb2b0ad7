import { Signal, timer } from '#engine';
import { type FieldBossMap, showOwners } from '#src/Bus/BossCommon/fieldBosses';
import { ask, isFine, SUCCESS } from '#src/framework/network/answers';
import { type Pt_OneBossMsg, WorldBossMsg } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { isLevelMet, type WorldBossRow } from './BossTiers';

/** Button of the main screen. */
export const MAIN_BUTTON = 300;

/** How the bosses are, as the server last told, and how tired the player is of them. */
export class BossStates {
  wbPlVal = 0;
  readonly wbInfoListMap = new Map<number, Pt_OneBossMsg>();
  /** The radiation jungle tells of its bosses here, too. */
  readonly onBossInfoUpdate = new Signal<[bosses: FieldBossMap]>();
  private isAskingForDot = false;

  // ── Asking ──

  readonly startListenWorldBossInfo = (): void => timer.loop(1000, this, this.getWbInfo);
  readonly offListenWorldBossInfo = (): void => timer.clearAll(this);

  /** Answers the result code. */
  readonly getWbInfo = async (callback?: (code: number) => void): Promise<number> => {
    const { res, fatigue_value, boss_msg_list } = await ask(WorldBossMsg.WorldBossInfo, {});
    if (res.result === SUCCESS) {
      this.wbPlVal = fatigue_value;
      this.setAllWBMap(boss_msg_list);
      this.onBossInfoUpdate.dispatch(this.wbInfoListMap);
    } else {
      refuseBy(res.result);
    }
    callback?.(res.result);
    return res.result;
  };

  readonly setAllWBMap = (bosses?: readonly Pt_OneBossMsg[]): void => {
    if (!bosses) return;
    this.wbInfoListMap.clear();
    for (const boss of bosses) this.wbInfoListMap.set(boss.id, boss);
  };

  readonly refreshMainButton = async (): Promise<void> => {
    await this.getWbInfo();
    m.main_m.updateBtnById(MAIN_BUTTON);
  };

  // ── What they allow ──

  readonly getAllWBMapOneData = (copyId?: number): Pt_OneBossMsg | undefined => this.wbInfoListMap.get(copyId ?? 0);
  readonly isPLfull = (): boolean => this.wbPlVal >= m.wboss_m.wbMaxPlVal;
  readonly isCD = (copyId: number): boolean => (this.getAllWBMapOneData(copyId)?.cool_time ?? 0) > 0;

  /** Whether something keeps the player from this boss. */
  readonly isCanEnter = (row?: WorldBossRow): boolean | undefined => row && (this.isCD(row.id) || !isLevelMet(row));

  /** A tired player may have rested since: the button is drawn anew only if so, for that asks here again. */
  readonly dotFunc = (): true | undefined => {
    if (!this.isPLfull()) return true;
    if (!this.isAskingForDot) {
      this.isAskingForDot = true;
      void this.getWbInfo(() => {
        this.isAskingForDot = false;
        if (!this.isPLfull()) m.main_m.updateBtnById(MAIN_BUTTON);
      });
    }
    return undefined;
  };

  // ── Following, owners ──

  readonly focusOn = async (copyId: number, callback: (isFollowed: boolean) => void): Promise<void> => {
    const reply = await ask(WorldBossMsg.WorldBossFocusOn, { ser_num: m.wboss_m.wbPageIndex + 1, id: copyId });
    if (isFine(reply)) callback(reply.focus_falg === 1);
    else refuseBy(reply.res.result);
  };

  readonly showWbLogUI = (copyId: number): void => showOwners(this.getAllWBMapOneData(copyId));
}
