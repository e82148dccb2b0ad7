import { BattleEvent, WarResult } from '#src/battle/battleTypes';
import type { EnemyDeath } from '#src/battle/rules/fightPort';
import { SingleRun } from '#src/framework/util/SingleRun';
import type { PassInfo, TeamTrialCopyModel } from './TeamTrialCopyModel';

/** Top of the boss's HP bar, below the heroes' portraits. */
const BOSS_BAR_TOP = 160;

/** Starts and stops the fight of one pass: a boss with the server's HP, or the replay of a report. */
export class TrialFight {
  /** The pass whose fight has been started and not stopped. */
  private pass: PassInfo | undefined;
  private readonly setUp = new SingleRun();
  private stopping: Promise<void> = Promise.resolve();

  constructor(private readonly model: TeamTrialCopyModel) {}

  async startBossFight(pass: PassInfo): Promise<void> {
    const { passItem, monsterId } = pass;
    this.pass = pass;
    void m.bossCommon_m
      .showBossHpUI({
        name: m.st.getMonsterName(monsterId),
        bloodNum: passItem.blood_num ?? 1,
        headIcon: m.st.getMonsterHeadIcon(monsterId),
        lvl: m.st.getMonster(monsterId)?.lv,
        top: BOSS_BAR_TOP,
        onClickDetail: () => m.teamtrial_m.showPassDetail(passItem.id),
      })
      // The fight may have ended while the bar was loading.
      .then(() => this.pass || m.bossCommon_m.hideBossHpUI());
    await m.battle_m.startMutiPlayerBossFight(passItem.map_boss_id, monsterId, true);
  }

  /** A report that cannot be played ends as lost at once. */
  async startCommandFight(pass: PassInfo, onEnd: (isWon: boolean) => void): Promise<void> {
    const report = this.model.curPassWarData;
    this.pass = pass;
    if (!report?.bs.length) return onEnd(false);
    await this.setUp.run(async ({ wait }) => {
      const { battle_m, gEventMgr } = m;
      await wait(battle_m.initCommandFight({ mapId: pass.passItem.map_boss_id, warHeros: report.war_heros }));
      if (!battle_m.cmdFightCtrl.isReady) return onEnd(false);
      battle_m.showCommandFight();
      gEventMgr.off(BattleEvent.ON_ENEMY_DEAD, this.onEnemyDead).on(BattleEvent.ON_ENEMY_DEAD, this.onEnemyDead);
      battle_m.startCommandFight(report, () => onEnd(report.war_res === WarResult.WON));
    });
  }

  /** Resolves once no fight is running, including one that was stopped earlier. A boss fight stays for `delay` ms. */
  stop(delay = 0): Promise<void> {
    const { pass } = this;
    this.pass = undefined;
    if (!pass) return this.stopping;
    m.common_popUp_m.hideBossInfoDialog();
    m.bossCommon_m.hideBossHpUI();
    this.stopping = (pass.isBoss ? m.battle_m.stopMpBossFight(delay) : this.stopCmdFightLoop()).then(() => {
      m.YMain.resetHp();
    });
    return this.stopping;
  }

  private stopCmdFightLoop(): Promise<void> {
    this.setUp.cancel();
    m.gEventMgr.off(BattleEvent.ON_ENEMY_DEAD, this.onEnemyDead);
    return new Promise((done) => m.battle_m.stopCommandFight(done));
  }

  private readonly onEnemyDead = ({ mIds }: EnemyDeath): void => this.model.notifyKillMonster(mIds);
}
