import { Signal, timer } from '#engine';
import { type FieldBossMap, showOwners } from '#src/Bus/BossCommon/fieldBosses';
import { MainButton } from '#src/config/buttonIds';
import { ask, isFine, SUCCESS } from '#src/framework/network/replies';
import { type Pt_OneBossMsg, WorldBossMsg } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { isLevelMet, type WorldBossRow } from './BossTiers';

/** The server's state of the world bosses, and the player's fatigue. */
export class BossStates {
  wbPlVal = 0;
  readonly wbInfoListMap = new Map<number, Pt_OneBossMsg>();
  /** The radiation jungle also emits its bosses on this signal. */
  readonly onBossInfoUpdate = new Signal<[bosses: FieldBossMap]>();

  // ── Requests ──

  readonly startListenWorldBossInfo = (): void => timer.loop(1000, this, this.poll);
  readonly offListenWorldBossInfo = (): void => timer.clearAll(this);

  private poll(): void {
    if (!m.netMgr.isUnanswered(WorldBossMsg.WorldBossInfo)) void this.getWbInfo();
  }

  /** Returns the result code. */
  readonly getWbInfo = async (): Promise<number> => {
    const { res, fatigue_value, boss_msg_list } = await ask(WorldBossMsg.WorldBossInfo, {});
    if (res.result === SUCCESS) {
      this.wbPlVal = fatigue_value;
      this.setAllWBMap(boss_msg_list);
      this.onBossInfoUpdate.dispatch(this.wbInfoListMap);
    } else {
      refuseBy(res);
    }
    return res.result;
  };

  readonly setAllWBMap = (bosses?: readonly Pt_OneBossMsg[]): void => {
    if (!bosses) return;
    this.wbInfoListMap.clear();
    for (const boss of bosses) this.wbInfoListMap.set(boss.id, boss);
  };

  readonly refreshMainButton = async (): Promise<void> => {
    await this.getWbInfo();
    m.main_m.updateBtnById(MainButton.worldBoss);
  };

  // ── Queries ──

  readonly getAllWBMapOneData = (copyId?: number): Pt_OneBossMsg | undefined => this.wbInfoListMap.get(copyId ?? 0);
  readonly isPLfull = (): boolean => this.wbPlVal >= m.wboss_m.wbMaxPlVal;
  readonly isCD = (copyId: number): boolean => (this.getAllWBMapOneData(copyId)?.cool_time ?? 0) > 0;

  /** Despite the name, this returns true if the player can't enter: the boss is on cooldown or the level is too low. */
  readonly isCanEnter = (row?: WorldBossRow): boolean | undefined => row && (this.isCD(row.id) || !isLevelMet(row));

  /**
   * Refetches full fatigue, which may have recovered. The button is redrawn only if it has, because a redraw calls this
   * again.
   */
  readonly dotFunc = (): true | undefined => {
    if (!this.isPLfull()) return true;
    if (!m.netMgr.isUnanswered(WorldBossMsg.WorldBossInfo)) void this.askForDot();
    return undefined;
  };

  private async askForDot(): Promise<void> {
    await this.getWbInfo();
    if (!this.isPLfull()) m.main_m.updateBtnById(MainButton.worldBoss);
  }

  // ── Following and ownership ──

  /** Follows or unfollows a boss. Resolves with whether it is followed now, or undefined after a refusal. */
  readonly focusOn = async (copyId: number): Promise<boolean | undefined> => {
    const reply = await ask(WorldBossMsg.WorldBossFocusOn, { ser_num: m.wboss_m.wbPageIndex + 1, id: copyId });
    if (isFine(reply)) return reply.focus_falg === 1;
    refuseBy(reply.res);
    return undefined;
  };

  readonly showWbLogUI = (copyId: number): void => showOwners(this.getAllWBMapOneData(copyId));
}
