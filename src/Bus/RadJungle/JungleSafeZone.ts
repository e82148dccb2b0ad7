import { showHealth } from '#src/Bus/BossCommon/BossRivals';
import { SafeZoneBosses } from '#src/Bus/BossCommon/fieldBosses';
import type { LiveFight } from '#src/Bus/Main/CutFights';
import { ask, isFine } from '#src/framework/network/answers';
import { JungleMsg } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { RadJungleBattleUIView } from './RadJungleBattleUIView';
import { RadJungleSafeZoneUIView } from './RadJungleSafeZoneUIView';

const RESULT_VIEW = 'WorldBossResultUIView';
const popups = ['IfRelifeUIView', 'InspireUIView', RESULT_VIEW] as const;
/** They mean nothing once the server has taken the player out of the fight. */
const fightRequests = [
  JungleMsg.fight,
  JungleMsg.attackPlayer,
  JungleMsg.inspireCount,
  JungleMsg.inspire,
  JungleMsg.revive,
  JungleMsg.leaveFight,
] as const;

/** The part of the jungle where nobody fights. Whoever stays too long in the jungle has to go. */
export class JungleSafeZone implements LiveFight {
  rb_radNum = 0;
  /** The player has taken all the radiation that he can. */
  ifRadFull = false;
  private readonly bosses = new SafeZoneBosses((copyId, npcId) => {
    m.RadJungle_m.curId = copyId;
    m.ecsCtrl.gotoNPC(npcId, () => void m.RadJungle_m.RBEntry(copyId));
  });

  readonly maincityEntrySafeZone = async (then?: () => void): Promise<void> => {
    m.RadJungle_m.RadJungleBossMapInit();
    const { safe_id } = m.RadJungle_m;
    if (!safe_id || !(await m.ecsCtrl.onEnterSafeMap(safe_id, false))) return;
    this.listenToRadiation();
    m.common_tab.hideETabView();
    await m.uiMgr.showUI(RadJungleSafeZoneUIView);
    then?.();
    m.maincity_m.hide();
    this.initListenEvent();
    this.rb_radNum = 0;
    this.ifRadFull = false;
  };

  /** Back from a fight. */
  readonly goSafeZoneData = async (): Promise<void> => {
    const { RadJungle_m, uiMgr, ecsCtrl } = m;
    const { safe_id } = RadJungle_m;
    if (!safe_id) return;
    for (const view of [RadJungleBattleUIView, ...popups]) uiMgr.hideUI(view);
    RadJungle_m.endFight();
    if (!(await ecsCtrl.onEnterSafeMap(safe_id, true))) return;
    this.initListenEvent();
    await uiMgr.showUI(RadJungleSafeZoneUIView);
    RadJungle_m.curId = undefined;
  };

  /** Home, by the player's own wish. */
  readonly RBExitSafeZone = async (): Promise<void> => {
    const reply = await ask(JungleMsg.leave, { id: 1 });
    if (isFine(reply)) await this.leaveJungle();
    else refuseBy(reply.res.result);
  };

  readonly leaveJungle = async (): Promise<void> => {
    this.closeJungle();
    await m.main_m.showMainScene();
  };

  private closeJungle(): void {
    m.RadJungle_m.endFight();
    this.hideScreens();
    this.removeEventListen();
    for (const id of [JungleMsg.radiationFull, JungleMsg.ownState] as const) m.netMgr.offAll(id);
  }

  hideScreens(): void {
    for (const view of [RadJungleBattleUIView, RadJungleSafeZoneUIView, ...popups]) m.uiMgr.hideUI(view);
  }

  /** The player was in the jungle when the connection broke. */
  readonly reRadSafeZone = (): void => {
    m.netMgr.tagLogOn(JungleMsg.resumed, (_, message) => {
      if (!message || m.netMgr.isWaiting(JungleMsg.leave)) return;
      m.YMain.resumeFight(() => this.maincityEntrySafeZone());
    });
    m.YMain.closeAtReconnect(this);
  };

  isShown(): boolean {
    // Behind the result of a fight all its screens are hidden.
    return m.uiMgr.isShowing(RadJungleBattleUIView) || m.RadJungle_m.tabData !== undefined;
  }

  close(): void {
    m.netMgr.abandon(...fightRequests);
    this.closeJungle();
    m.RadJungle_m.curId = undefined;
    m.YMain.resetHp();
  }

  // ── The bosses there ──

  readonly initListenEvent = (): void => this.bosses.start(m.RadJungle_m.rbInfoListMap);
  readonly removeEventListen = (): void => this.bosses.stop();

  // ── Radiation ──

  private listenToRadiation(): void {
    const { netMgr } = m;
    for (const id of [JungleMsg.radiationFull, JungleMsg.ownState] as const) netMgr.offAll(id);
    netMgr.on(JungleMsg.ownState, ({ data: { role_info } }) => {
      this.rb_radNum = role_info.radiation;
      if (role_info.hero_info_list.length > 0) showHealth(role_info);
    });
    netMgr.on(JungleMsg.radiationFull, () => {
      this.ifRadFull = true;
      // The player reads first what he has won.
      if (!m.uiMgr.isShowing(RESULT_VIEW)) void this.leaveJungle();
    });
  }
}
