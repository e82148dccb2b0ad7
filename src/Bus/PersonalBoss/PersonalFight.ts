import { timer } from '#engine';
import { bossRow } from './BossChains';
import { PersonalBossBattleUIView } from './PersonalBossBattleUIView';

/** A fight's total and elapsed time in seconds, as set by the server. */
export interface FightTime {
  readonly war_time: number;
  readonly war_rate_time: number;
}

const HP_PER_LAYER = 100;

/** A fight whose length the server sets: the boss's HP drops every second, whatever the heroes do. */
export class PersonalFight {
  remain_time = 0;
  max_time = 0;
  bossHpData = { initHp: 0, curHp: 0, hurt: 0, bloodNum: 0 };
  /** True while all heroes are dead, which pauses the boss's HP loss. */
  ifStop = false;
  private bossId = 0;

  constructor(private readonly onWon: (bossId: number) => void) {}

  async start(bossId: number, { war_time, war_rate_time }: FightTime): Promise<void> {
    this.bossId = bossId;
    this.max_time = Math.max(1, war_time);
    this.remain_time = Math.max(0, war_time - war_rate_time);
    await this.showBattleUI();
    await this.startFight();
  }

  async showBattleUI(): Promise<void> {
    m.common_tab.hideETabView();
    await m.uiMgr.showUI(PersonalBossBattleUIView);
    const row = bossRow(this.bossId);
    const monster = m.st.getMonster(row?.monster_id[0] ?? 0);
    if (!row || !monster) {
      ELog.e(`没有这个boss数据:${this.bossId}`);
      return;
    }
    const { blood_num: bloodNum = 0 } = row;
    const initHp = HP_PER_LAYER * bloodNum;
    const hurt = Math.floor(initHp / this.max_time);
    this.bossHpData = { initHp, hurt, curHp: hurt * this.remain_time, bloodNum };
    await m.bossCommon_m.showBossHpUI({
      headIcon: m.st.getMonsterHeadIcon(monster.id),
      name: row.name || monster.monstername,
      lvl: monster.lv,
      bloodNum,
      onClickDetail: () => m.percopy_m.showBossDetail(row.id),
    });
    m.bossCommon_m.updateBossHpBar(this.bossHpData);
  }

  /** Starts the battle, then the timer that drains the boss's HP. */
  async startFight(): Promise<void> {
    this.ifStop = false;
    await m.battle_m.startPersonBB(this.bossId, (shares) => {
      this.ifStop = shares.size === 0;
      if (!this.ifStop) m.YMain.set_hp_perc(shares);
    });
    timer.loop(1000, this, this.loopCutBlood);
  }

  loopCutBlood(): void {
    if (this.ifStop) return;
    const hp = this.bossHpData;
    hp.curHp = Math.max(0, hp.curHp - hp.hurt);
    m.bossCommon_m.updateBossHpBar(hp);
    if (hp.curHp > 0) return;
    timer.clear(this, this.loopCutBlood);
    void m.battle_m.onPersonBossDead().then(() => this.onWon(this.bossId));
  }

  /** Stops the fight and returns to the previous scene. */
  async leave(): Promise<void> {
    timer.clear(this, this.loopCutBlood);
    await m.battle_m.stopPBFight();
    m.uiMgr.hideUI(PersonalBossBattleUIView);
    m.bossCommon_m.hideBossHpUI();
    m.YMain.resetHp();
    await m.main_m.showMainScene();
  }
}
