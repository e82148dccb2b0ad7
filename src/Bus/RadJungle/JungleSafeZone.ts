import { showHealth } from '#src/Bus/BossCommon/BossRivals';
import { enterSafeZone, isTurnedOut, SafeZoneBosses } from '#src/Bus/BossCommon/fieldBosses';
import { tellFightCut } from '#src/Bus/Common/cutFight';
import type { LiveFight } from '#src/Bus/Main/CutFights';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { Listeners } from '#src/framework/network/Listeners';
import { onPush } from '#src/framework/network/onPush';
import { ask, isFine } from '#src/framework/network/replies';
import { JungleMsg } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { RadJungleBattleUIView } from './RadJungleBattleUIView';
import { RadJungleSafeZoneUIView } from './RadJungleSafeZoneUIView';

/** Seconds in a fight that are worth a revival. */
const SHORTEST_FIGHT = 20;
const RESULT_VIEW = 'WorldBossResultUIView';
const popups = ['IfRelifeUIView', 'InspireUIView', RESULT_VIEW] as const;
/** Requests that are obsolete once the server has removed the player from the fight. */
const fightRequests = [
  JungleMsg.fight,
  JungleMsg.attackPlayer,
  JungleMsg.inspireCount,
  JungleMsg.inspire,
  JungleMsg.revive,
  JungleMsg.leaveFight,
] as const;

/** The jungle's safe zone. A player who stays in the jungle too long has to leave. */
export class JungleSafeZone implements LiveFight {
  rb_radNum = 0;
  /** Whether the player has reached the radiation limit. */
  ifRadFull = false;
  private readonly bosses = new SafeZoneBosses((copyId, npcId) => {
    m.RadJungle_m.curId = copyId;
    m.ecsCtrl.gotoNPC(npcId, () => void m.RadJungle_m.RBEntry(copyId));
  });

  /** Enters the jungle. Returns false if the player cannot, and undefined if another entry has replaced this one. */
  readonly maincityEntrySafeZone = async (then?: () => void): Promise<boolean | undefined> => {
    m.RadJungle_m.RadJungleBossMapInit();
    const { safe_id } = m.RadJungle_m;
    const isEntered = safe_id ? await enterSafeZone(safe_id, false) : false;
    if (!isEntered) return isEntered;
    this.listenToRadiation();
    m.common_tab.hideETabView();
    await m.uiMgr.showUI(RadJungleSafeZoneUIView);
    then?.();
    m.maincity_m.hide();
    this.initListenEvent();
    this.rb_radNum = 0;
    this.ifRadFull = false;
    return true;
  };

  /** Returns to the safe zone after a fight, or home if it cannot be entered. */
  readonly goSafeZoneData = async (): Promise<void> => {
    const { RadJungle_m, uiMgr } = m;
    const { safe_id } = RadJungle_m;
    // The player is on the way home. Entering again would cost another entry.
    if (!safe_id || this.ifRadFull) return;
    for (const view of [RadJungleBattleUIView, ...popups]) uiMgr.hideUI(view);
    RadJungle_m.endFight();
    const isEntered = await enterSafeZone(safe_id, true);
    if (isEntered === false) {
      void ask(JungleMsg.leave, { id: 1 });
      await this.leaveJungle();
    }
    if (!isEntered) return;
    this.initListenEvent();
    await uiMgr.showUI(RadJungleSafeZoneUIView);
    RadJungle_m.curId = undefined;
  };

  /** Leaves the jungle at the player's request. */
  readonly RBExitSafeZone = async (): Promise<void> => {
    const reply = await ask(JungleMsg.leave, { id: 1 });
    if (isFine(reply)) await this.leaveJungle();
    else refuseBy(reply.res);
  };

  readonly leaveJungle = async (): Promise<void> => {
    this.closeJungle();
    await m.main_m.showMainScene();
    if (this.ifRadFull) void m.common_tips.showTipsDialog({ content: '辐射值已满，你已被送出辐射丛林', sureBtn: {} });
  };

  /** Whether the radiation leaves enough time for a paid revival. */
  get canFightOn(): boolean {
    const limit = m.st.getCopyRadLimit(ECopy.RedJungle) ?? Number.POSITIVE_INFINITY;
    const { radiation_add = 1 } = m.RadJungle_m.tabData ?? {};
    return (limit - this.rb_radNum) / radiation_add >= SHORTEST_FIGHT;
  }

  private closeJungle(): void {
    m.RadJungle_m.endFight();
    this.hideScreens();
    this.removeEventListen();
    this.listeners.stop();
  }

  hideScreens(): void {
    for (const view of [RadJungleBattleUIView, RadJungleSafeZoneUIView, ...popups]) m.uiMgr.hideUI(view);
  }

  /** Listens for the push that resumes a jungle visit after a lost connection. */
  readonly reRadSafeZone = (): void => {
    onPush(JungleMsg.resumed, () => {
      if (m.netMgr.isWaiting(JungleMsg.leave)) return;
      const then = this.isFighting() ? tellFightCut : undefined;
      m.YMain.resumeFight(() => this.maincityEntrySafeZone(then), m.uiMgr.isShowing(RadJungleSafeZoneUIView));
    });
    m.YMain.closeAtReconnect(this);
  };

  isShown(): boolean {
    return this.isFighting() || isTurnedOut(RadJungleSafeZoneUIView, JungleMsg.leave);
  }

  private isFighting(): boolean {
    // Check the fight's data too, because all its screens are hidden while the result shows.
    return m.uiMgr.isShowing(RadJungleBattleUIView) || m.RadJungle_m.tabData !== undefined;
  }

  close(): void {
    m.netMgr.abandon(...fightRequests);
    m.WarResult_m.abandon();
    this.closeJungle();
    m.RadJungle_m.curId = undefined;
    m.YMain.resetHp();
  }

  // ── Bosses on the map ──

  readonly initListenEvent = (): void => this.bosses.start(m.RadJungle_m.rbInfoListMap);
  readonly removeEventListen = (): void => this.bosses.stop();

  // ── Radiation ──

  private readonly listeners = new Listeners();

  private listenToRadiation(): void {
    this.listeners.set(
      onPush(JungleMsg.ownState, ({ role_info }) => {
        this.rb_radNum = role_info.radiation;
        if (role_info.hero_info_list.length > 0) showHealth(role_info);
      }),
      onPush(JungleMsg.radiationFull, () => {
        this.ifRadFull = true;
        // Let the player read the result first.
        if (!m.uiMgr.isShowing(RESULT_VIEW)) void this.leaveJungle();
      }),
    );
  }
}
