import { enterSafeZone, isTurnedOut, SafeZoneBosses } from '#src/Bus/BossCommon/fieldBosses';
import { tellFightCut } from '#src/Bus/Common/cutFight';
import type { LiveFight } from '#src/Bus/Main/CutFights';
import { onPush } from '#src/framework/network/onPush';
import { SUCCESS } from '#src/framework/network/replies';
import { WorldBossMsg } from '#src/proto';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { WorldBossBattleUIView } from './WorldBossBattleUIView';
import { WorldBossListUIView } from './WorldBossListUIView';
import type { WorldBossProxy } from './WorldBossProxy';
import { WorldBossSafeZoneUIView } from './WorldBossSafeZoneUIView';

const screens = [WorldBossBattleUIView, WorldBossSafeZoneUIView] as const;
const popups = ['IfRelifeUIView', 'InspireUIView', 'WorldBossResultUIView'] as const;
/** Requests that are obsolete once the server has removed the player from the fight. */
const fightRequests = [
  WorldBossMsg.WdBEntryProto,
  WorldBossMsg.WBDoPKProto,
  WorldBossMsg.WBInspireInfoProto,
  WorldBossMsg.WBInspireProto,
  WorldBossMsg.revive,
  WorldBossMsg.WBExitProto,
] as const;

/** The safe zone in which the bosses stand: entering it, walking to a boss and leaving. */
export class WorldBossSafeZone implements LiveFight {
  private readonly bosses = new SafeZoneBosses((copyId, npcId) => this.gotoWorldBoss(copyId, npcId));

  constructor(private readonly proxy: WorldBossProxy) {}

  /**
   * Enters the safe zone from wherever the player is. Returns false if the player cannot, and undefined if another entry
   * has replaced this one.
   */
  readonly maincityEntrySafeZone = async (then?: () => void): Promise<boolean | undefined> => {
    const { mapId } = this;
    const isEntered = mapId === undefined ? false : await enterSafeZone(mapId, false);
    if (!isEntered) return isEntered;
    await m.uiMgr.showUI(WorldBossSafeZoneUIView);
    m.maincity_m.hide();
    this.initListenEvent();
    then?.();
    return true;
  };

  /** Returns from a fight to where the player stood, or home if the safe zone cannot be entered. */
  readonly goSafeZoneData = async (): Promise<void> => {
    const { mapId } = this;
    if (mapId === undefined) return;
    const { wboss_m, ecsCtrl, uiMgr } = m;
    wboss_m.hideBattleUI();
    void m.battle_m.stopMpBossFight();
    const isEntered = await enterSafeZone(mapId, true, null, ecsCtrl.getLastSafePos(mapId));
    if (isEntered === false) {
      wboss_m.offListen();
      void this.proxy.WBExitSafeZoneProto(wboss_m.cur_copy_id ?? 0);
      await this.goHome();
    }
    if (!isEntered) return;
    await uiMgr.showUI(WorldBossSafeZoneUIView);
    wboss_m.offListen();
    for (const popup of ['IfRelifeUIView', 'InspireUIView'] as const) uiMgr.hideUI(popup);
    m.YMain.resetHp();
    this.initListenEvent();
  };

  /** Leaves the safe zone and returns the result code. */
  readonly WBExitSafeZone = async (): Promise<number | undefined> => {
    const { wboss_m } = m;
    if (!wboss_m.cur_copy_id) {
      showRefusal('参数不足');
      return undefined;
    }
    const { res } = await this.proxy.WBExitSafeZoneProto(wboss_m.cur_copy_id);
    if (res.result !== SUCCESS) {
      refuseBy(res);
      return res.result;
    }
    await this.goHome();
    return res.result;
  };

  private async goHome(): Promise<void> {
    this.endFight();
    for (const view of [WorldBossListUIView, WorldBossSafeZoneUIView]) m.uiMgr.hideUI(view);
    await m.main_m.showMainScene();
  }

  /** Also ends an entry that is under way, since the two minutes may be over just as the hero reaches a boss. */
  private endFight(): void {
    const { wboss_m } = m;
    wboss_m.hideBattleUI();
    wboss_m.offListen();
    wboss_m.dataClear();
    void m.battle_m.stopMpBossFight();
    this.removeEventListen();
    m.YMain.resetHp();
  }

  /** Listens for the push that resumes a boss fight after a lost connection. */
  readonly onReLinkWB = (): void => {
    onPush(WorldBossMsg.resumed, ({ fuben_id }) => {
      if (m.netMgr.isWaiting(WorldBossMsg.leave)) return;
      m.wboss_m.cur_copy_id = fuben_id;
      const then = this.isFighting() ? tellFightCut : undefined;
      m.YMain.resumeFight(() => this.maincityEntrySafeZone(then), m.uiMgr.isShowing(WorldBossSafeZoneUIView));
    });
    m.YMain.closeAtReconnect(this);
  };

  isShown(): boolean {
    return this.isFighting() || isTurnedOut(WorldBossSafeZoneUIView, WorldBossMsg.leave);
  }

  private isFighting(): boolean {
    return m.uiMgr.isShowing(WorldBossBattleUIView) || m.netMgr.isWaiting(WorldBossMsg.WdBEntryProto);
  }

  close(): void {
    m.netMgr.abandon(...fightRequests);
    m.WarResult_m.abandon();
    this.endFight();
    for (const view of [...screens, WorldBossListUIView, ...popups]) m.uiMgr.hideUI(view);
  }

  // ── Bosses on the map ──

  readonly initListenEvent = (): void => this.bosses.start(m.wboss_m.wbInfoListMap);
  readonly removeEventListen = (): void => this.bosses.stop();
  readonly onClickWBoss = this.bosses.onClick;

  readonly gotoWorldBoss = (copyId?: number, npcId?: number): void => {
    if (copyId === undefined || npcId === undefined) return;
    m.wboss_m.cur_copy_id = copyId;
    m.ecsCtrl.gotoNPC(npcId, () => {
      // The server would let a player who is leaving into the fight, and fight on without the client.
      if (!m.netMgr.isUnanswered(WorldBossMsg.leave)) void m.wboss_m.enteryWorldBossBattle();
    });
  };

  private get mapId(): number | undefined {
    const { wboss_m } = m;
    if (wboss_m.wbData.length === 0) wboss_m.initWbData();
    return wboss_m.safe_ids[wboss_m.wbPageIndex];
  }
}
