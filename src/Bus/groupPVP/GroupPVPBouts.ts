import { isEqual } from 'es-toolkit';
import { timer } from '#engine';
import { showOrGoOn } from '#src/Bus/Common/showOrGoOn';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { BattleDataStat } from '#src/battle/screens/BattleDataStat';
import { showResult } from '#src/battle/screens/ResultPanel';
import { EGroupPVPStatus, groupPVPCopyId } from '#src/config/groupPvp';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import { GroupArenaMsg, type Sc_10640002 } from '#src/proto';
import { GroupPVPBattle } from './ui/GroupPVPBattle';
import { GroupPVPBattleNext } from './ui/GroupPVPBattleNext';
import { GroupPVPResult } from './ui/GroupPVPResult';
import { GroupPVPTeamSeq } from './ui/GroupPVPTeamSeq';
import { GroupPVPVS } from './ui/GroupPVPVS';

/** Delay between the end of a replay and the next screen. */
const PAUSE_MS = 1000;

/** Runs the bouts of a match, from the versus screen to the result and back to the main scene. */
export class GroupPVPBouts {
  /** One bout, from its first screen to the screen after it. A new bout or the result cancels it. */
  private readonly bout = new SingleRun();
  private readonly exit = new SingleRun();
  /** The bout that this page plays or has just played. Undefined outside a match and once its result has come. */
  private played: Sc_10640002 | undefined;

  get isPlaying(): boolean {
    return this.played !== undefined;
  }

  /** Whether the screens still show a match that ended while the connection was cut. */
  get isStranded(): boolean {
    const isOver = m.groupPvp.cache.status !== EGroupPVPStatus.pk;
    return this.isPlaying && isOver && !m.netMgr.isWaiting(GroupArenaMsg.result);
  }

  /**
   * A login repeats the running bout. If this page plays it already, it just goes on. Another device may have begun a new
   * match meanwhile, for which a late report of the old one would count.
   */
  readonly onWarcmdRes = (): void => {
    if (isEqual(m.groupPvp.cache.bout, this.played)) return;
    m.netMgr.abandon(GroupArenaMsg.nextBattle, GroupArenaMsg.result);
    if (m.YMain.isLoginEnd && !m.YMain.isLoggingIn) void this.battleInit();
    else m.YMain.resumeFight(this.resume, m.uiMgr.isShowing(GroupPVPBattle));
  };

  /** The match may have ended while the first scene was loading. */
  private readonly resume = (): Promise<void> =>
    m.groupPvp.cache.status === EGroupPVPStatus.pk ? this.battleInit() : this.exitBattle();

  private async battleInit(): Promise<void> {
    this.stopBout();
    for (const view of [GroupPVPResult, BattleDataStat]) m.uiMgr.hideUI(view);
    // Hiding the last match's result has begun to leave it.
    this.exit.cancel();
    this.played = m.groupPvp.cache.bout;
    await this.bout.run((run) => this.play(run));
  }

  private async play(run: Run): Promise<void> {
    const { wait } = run;
    const { cache, proxy } = m.groupPvp;
    if (cache.warSeq === 1) await wait((done) => showOrGoOn(GroupPVPVS, done, done));
    const screen = await this.setUp(run);
    if (!screen) {
      void this.exitBattle();
      return;
    }
    await this.watch(screen, run);
    if (cache.warHasNext) {
      await wait((done) => showOrGoOn(GroupPVPBattleNext, done, done));
      // After a refusal none will come, and the battle screen has no exit of its own.
      if (!(await wait(proxy.battleNextReq(cache.warSeq)))) void this.exitBattle();
      return;
    }
    const hasResult = (await wait(proxy.battleNextReq(cache.warSeq))) && (await wait(proxy.battleRewardReq()));
    if (hasResult) this.onWarRewardRes();
    else void this.exitBattle();
  }

  /** Returns the battle screen once both sides stand ready. */
  private async setUp({ wait }: Run): Promise<GroupPVPBattle | undefined> {
    const { battle_m } = m;
    const { warCmd, warEnemy, warSelf, isAttacker } = m.groupPvp.cache;
    // A replay that its timer has cut short still runs, and no fight can be set up meanwhile.
    if (!battle_m.cmdFightCtrl.isFightEnd) await wait((done) => battle_m.stopCommandFight(done));
    m.maincity_m.hide();
    m.common_tab.hideETabView();
    await wait(m.main_m.showMainView(MainViewState.UN_SHOW_ALL));
    m.uiMgr.hideUI(GroupPVPTeamSeq);
    const screen = await wait(m.uiMgr.showUI(GroupPVPBattle));
    if (!screen || !warCmd) return undefined;
    screen.updateRole();
    await wait(battle_m.initPvpCmdFightByCmd(groupPVPCopyId, warCmd.war_heros, warEnemy, warSelf, isAttacker));
    return battle_m.cmdFightCtrl.isReady ? screen : undefined;
  }

  /** Ends with the replay or with the bout's timer, whichever comes first. */
  private async watch(screen: GroupPVPBattle, { wait, onCancel }: Run): Promise<void> {
    const { warCmd } = m.groupPvp.cache;
    onCancel(() => screen.stopTimer());
    const isReplayOver = await wait<boolean>((end) => {
      screen.setOnTimeEnd(() => end(false));
      screen.startTimer(1000 * (m.st.table.cfg_instance.row(groupPVPCopyId)?.duration ?? 0));
      if (warCmd) m.battle_m.startPvpCmdFight(warCmd, () => end(true), undefined, screen.updateHP);
    });
    screen.stopTimer();
    if (isReplayOver) await wait((done) => timer.once(PAUSE_MS, this, done));
  }

  /** The result can come both as a reply and as a push. Only the first one shows it. */
  readonly onWarRewardRes = (): void => {
    if (!this.isPlaying) {
      if (!m.uiMgr.isShowing(GroupPVPBattle)) this.leaveStatus();
      return;
    }
    this.played = undefined;
    this.stopBout();
    void showResult(GroupPVPResult, this.exitBattle);
  };

  readonly exitBattle = (): Promise<void> =>
    this.exit.run(async ({ wait }) => {
      this.stopBout();
      await wait((done) => m.battle_m.stopCommandFight(done));
      this.hideScreens();
      await wait(m.main_m.showMainScene());
      if (m.groupPvp.cache.leftTime > 0) void m.groupPvp.showView();
    });

  /** Ends the match on this page without entering a scene. */
  close(): void {
    this.stopBout();
    m.battle_m.stopCommandFight();
    this.hideScreens();
  }

  private stopBout(): void {
    this.bout.cancel();
    for (const view of [GroupPVPVS, GroupPVPBattleNext]) m.uiMgr.hideUI(view);
  }

  private hideScreens(): void {
    this.played = undefined;
    this.leaveStatus();
    for (const view of [GroupPVPBattle, GroupPVPResult]) m.uiMgr.hideUI(view);
  }

  /** The team may be searching for its next match already, and that status stays. */
  private leaveStatus(): void {
    const { cache } = m.groupPvp;
    if (cache.status === EGroupPVPStatus.pk) cache.updateStatus2(EGroupPVPStatus.default);
  }
}
