import { SafeZoneBosses } from '#src/Bus/BossCommon/fieldBosses';
import { afterLogin } from '#src/Bus/Main/afterLogin';
import { SUCCESS } from '#src/framework/network/answers';
import { WorldBossMsg } from '#src/proto';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { WorldBossListUIView } from './WorldBossListUIView';
import type { WorldBossProxy } from './WorldBossProxy';
import { WorldBossSafeZoneUIView } from './WorldBossSafeZoneUIView';

/** The map on which the bosses stand: the way there, to a boss, and home. */
export class WorldBossSafeZone {
  private readonly bosses = new SafeZoneBosses((copyId, npcId) => this.gotoWorldBoss(copyId, npcId));

  constructor(private readonly proxy: WorldBossProxy) {}

  /** From wherever the player is. */
  readonly maincityEntrySafeZone = async (then?: () => void): Promise<void> => {
    const { mapId } = this;
    if (mapId === undefined || !(await m.ecsCtrl.onEnterSafeMap(mapId, false))) return;
    await m.uiMgr.showUI(WorldBossSafeZoneUIView);
    m.maincity_m.hide();
    this.initListenEvent();
    then?.();
  };

  /** Back from a fight, to where the player stood. */
  readonly goSafeZoneData = async (): Promise<void> => {
    const { mapId } = this;
    if (mapId === undefined) return;
    const { wboss_m, ecsCtrl, uiMgr } = m;
    wboss_m.hideBattleUI();
    void m.battle_m.stopMpBossFight();
    if (!(await ecsCtrl.onEnterSafeMap(mapId, true, null, ecsCtrl.getLastSafePos(mapId)))) return;
    await uiMgr.showUI(WorldBossSafeZoneUIView);
    wboss_m.offListen();
    for (const popup of ['IfRelifeUIView', 'InspireUIView'] as const) uiMgr.hideUI(popup);
    m.YMain.resetHp();
    this.initListenEvent();
  };

  /** Home. Answers the result code. */
  readonly WBExitSafeZone = async (): Promise<number | undefined> => {
    const { wboss_m, uiMgr } = m;
    if (!wboss_m.cur_copy_id) {
      showRefusal('参数不足');
      return undefined;
    }
    const { res } = await this.proxy.WBExitSafeZoneProto(wboss_m.cur_copy_id);
    if (res.result !== SUCCESS) {
      refuseBy(res.result);
      return res.result;
    }
    wboss_m.dataClear();
    this.removeEventListen();
    for (const view of [WorldBossListUIView, WorldBossSafeZoneUIView]) uiMgr.hideUI(view);
    await m.main_m.showMainScene();
    return res.result;
  };

  /** The player was at a boss when the connection broke. */
  readonly onReLinkWB = (): void => {
    m.netMgr.tagLogOn(WorldBossMsg.resumed, (_, message) => {
      if (!message) return;
      m.wboss_m.cur_copy_id = message.fuben_id;
      m.YMain.isReconnect = true;
      afterLogin(() => void this.maincityEntrySafeZone());
    });
  };

  // ── The bosses there ──

  readonly initListenEvent = (): void => this.bosses.start(m.wboss_m.wbInfoListMap);
  readonly removeEventListen = (): void => this.bosses.stop();
  readonly onClickWBoss = this.bosses.onClick;

  readonly gotoWorldBoss = (copyId?: number, npcId?: number): void => {
    if (copyId === undefined || npcId === undefined) return;
    m.wboss_m.cur_copy_id = copyId;
    m.ecsCtrl.gotoNPC(npcId, () => void m.wboss_m.enteryWorldBossBattle());
  };

  private get mapId(): number | undefined {
    const { wboss_m } = m;
    if (wboss_m.wbData.length === 0) wboss_m.initWbData();
    return wboss_m.safe_ids[wboss_m.wbPageIndex];
  }
}
