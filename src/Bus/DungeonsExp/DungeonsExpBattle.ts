/*
 * Runs one fight of the experience dungeon on screen, from hiding the city to handing over to the
 * result popup. `afterShow` starts `play`, which prepares the field, counts in, fights until one
 * of three endings and then lets `report` send the total to the server. During the fight, kills
 * and waves go into the reward state that the model owns, and `refreshExp` redraws from that
 * state. The server's reply picks the ending: the popup, or a message that the run was
 * interrupted.
 */
import { timer } from '#engine';
import { openChat } from '#src/Bus/BossCommon/sideButtons';
import { confirmOffer } from '#src/Bus/Common/challengeOffer';
import { DungeonOverlay } from '#src/Bus/Common/DungeonOverlay';
import { ExpStars } from '#src/Bus/Common/ExpStars';
import { showEnding } from '#src/Bus/Common/showEnding';
import { showOrGoOn } from '#src/Bus/Common/showOrGoOn';
import { swell } from '#src/Bus/Common/swell';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { BattleEvent } from '#src/battle/battleTypes';
import type { EnemyDeath } from '#src/battle/rules/fightPort';
import { LanguageId } from '#src/config/LanguageId';
import type { Run } from '#src/framework/util/SingleRun';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { DungeonsExpBattleUI } from '#src/ui/scenes/DungeonsExp/DungeonsExpBattleUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { DungeonsExpRating } from './DungeonsExpRating';
import { DungeonsExpUtil } from './DungeonsExpUtil';
import { ExpPopupType } from './dungeonsExpTypes';
import { rateCurrentRun, runLayer } from './expLayers';

declare global {
  interface Views {
    DungeonsExpBattle: DungeonsExpBattle;
  }
}

/** Row of `cfg_general`: the next wave spawns when this few enemies are left. */
const FEW_ENEMIES = 34;
const READY_SECONDS = 3;
const RESULT_AFTER = 1000;
const STARS_EACH = 3;
const MOST_STARS = 24;
const GAP = '&nbsp;'.repeat(10);

/** The experience dungeon's overlay, which drives a run from the first wave to its report. */
export class DungeonsExpBattle extends DungeonOverlay<DungeonsExpBattleUI> {
  static readonly _name = 'DungeonsExpBattle';
  static readonly ress = [
    ...DungeonsExpBattleUI.ress,
    'res/atlas/uiRes/neutralBossCopy.atlas',
    'res/atlas/uiRes/expDungeon.atlas',
  ];
  protected readonly copy = ECopy.DungeonsExp;

  /** Ends the fight before its time. */
  private endFight = (): void => {};
  declare private stars: ExpStars;

  protected get manager() {
    return m.dungeons_exp_m;
  }

  override afterInit(): void {
    this.ui = new DungeonsExpBattleUI();
    const { btn_inspire, btn_chat, btn_exit } = this.ui;
    this.stars = new ExpStars(this.ui, MOST_STARS);
    EngineUtil.bindClickEvent(btn_inspire, this.showInspire, this);
    EngineUtil.bindClickEvent(btn_chat, openChat);
    EngineUtil.bindClickEvent(btn_exit, () => {
      // The arrow function looks up `endFight` when the player confirms, because `play` replaces
      // that field with the current run's ending.
      confirmOffer(m.st.getLanguage(LanguageId.DUN_TIP3), () => this.endFight());
    });
    this.initOverlay({ pulse: (digit) => swell(digit, 1.2, 500) });
  }

  override onLanguage(): void {
    this.refreshExp();
  }

  override afterShow(): void {
    // Stays hidden until the count-in is over, since `endFight` does not belong to this run before
    // then.
    this.ui.btn_exit.visible = false;
    this.refreshExp();
    this.whileShown(BattleEvent.ON_ENEMY_DEAD, this.onMonsterDead);
    void this.course.run((run) => this.play(run));
    this.beginRun();
  }

  /**
   * The overlay and the result popup close each other: this hides the popup, and the popup's own
   * `afterHide` hides the overlay when it showed a victory.
   */
  override afterHide(): void {
    this.stopRun();
    m.battle_m.brushFight.exitFight();
    m.uiMgr.hideUI('DungeonsExpPopup');
    this.backToMainScene();
  }

  // ── The fight ──

  private async play({ wait }: Run): Promise<void> {
    const { map_afk, afk_monster = [] } = runLayer() ?? {};
    const threshold = m.st.generalCfg(FEW_ENEMIES);
    // Drops the first element of each row and keeps monster and count, so [1, 3001, 20] becomes
    // [3001, 20].
    const waves = afk_monster.map(([, monster = 0, count = 0]) => [monster, count] as const);
    if (!map_afk || !threshold || waves.length === 0) return;
    const { maincity_m, battle_m } = m;
    maincity_m.hide();
    await wait(battle_m.hide());
    await wait(battle_m.stopAllFieldFight());
    // The callback reports progress during the fight, and `threshold` is the number of enemies
    // left that brings the next wave. If the field cannot be set up, the run is left on the server
    // and the overlay closes without a report.
    if (!(await wait(battle_m.brushFight.init(waves, map_afk, (shares) => this.onStep(shares), threshold)))) {
      m.dungeons_exp_m.send_Exit();
      this.onHide();
      return;
    }
    await wait((start) => this.clock.countIn(READY_SECONDS, start));
    this.ui.btn_exit.visible = true;
    // Three things share `end`: the confirmed exit button, the fight finishing by itself and the
    // clock running out. Whichever comes first moves the run on to its report.
    await wait((end) => {
      this.endFight = end;
      void battle_m.brushFight.start().then(end);
      this.clock.run(runLayer()?.challenge_time ?? 0, end);
    });
    // Not awaited, so `play` is over while the report is pending. `leaveLostRun` relies on this to
    // tell a running fight from one that awaits its reply.
    void this.report();
  }

  /**
   * Passes on the health shares at each step, but redraws the texts only when the wave number has
   * changed.
   */
  private onStep(shares: Parameters<typeof m.YMain.set_hp_perc>[0]): void {
    m.YMain.set_hp_perc(shares);
    const { reward } = m.dungeons_exp_m;
    const { wave } = m.battle_m.brushFight;
    if (reward.phase_id === wave) return;
    reward.phase_id = wave;
    this.refreshExp();
  }

  /**
   * One event can carry several monsters. Experience and the kill count rise per id that has a
   * monster row, while the stars fly once for the whole event. An event without `mId` only
   * redraws.
   */
  private readonly onMonsterDead = ({ mId, mIds, mPos }: EnemyDeath): void => {
    if (mId) {
      for (const id of mIds) {
        const row = m.st.getMonster(Number(id));
        if (row) m.dungeons_exp_m.addExp(row.monsterexp ?? 0);
      }
      this.flyStars(mPos);
    }
    this.refreshExp();
  };

  // ── The end ──

  private async report(): Promise<void> {
    // Must come before the request: the delayed result in `checkPassStatus` is a timer of this
    // overlay too, and is set after the reply.
    timer.clearAll(this);
    if (await m.dungeons_exp_m.send_Fight_over()) this.checkPassStatus();
    else this.leaveWithoutResult();
  }

  /** Call this once another device has logged in: the server has then given the run's challenge back. */
  leaveLostRun(): void {
    // A run that is being reported ends by its reply.
    if (this.course.isRunning) this.leaveWithoutResult();
  }

  private leaveWithoutResult(): void {
    this.onHide();
    showEnding('你在其他设备上登录后，这里的经验副本已经中断，消耗的挑战次数已经返还。');
  }

  private checkPassStatus(): void {
    // The question whether to leave would cover the result until that closes.
    m.common_tips.hideTipsDialog();
    // Kills must stop counting here. `send_Fight_over` has replaced the total with the server's,
    // and a late `addExp` would raise it again.
    m.gEventMgr.off(BattleEvent.ON_ENEMY_DEAD, this.onMonsterDead, this);
    m.battle_m.brushFight.stopFight();
    timer.once(RESULT_AFTER, this, () => {
      // Set before the popup opens, because the popup reads it to decide whether to show its
      // victory panel.
      m.dungeons_exp_m.popupType = ExpPopupType.victory;
      void showOrGoOn('DungeonsExpPopup', () => this.onHide());
      m.dungeons_exp_m.send_Exit();
    });
  }

  // ── The display ──

  refreshExp(): void {
    const { _allExp, _kill, _cycle, _val, _bgEff, _des, _expNum } = this.ui;
    const { exp, reward } = m.dungeons_exp_m;
    const { rating, exp: tierExp, missing, isOverkill } = rateCurrentRun();
    const isRated = rating > DungeonsExpRating.F && !isOverkill;
    _allExp.text = text(isRated ? LanguageId.DUN_EXP_ALLEXP : LanguageId.DUN_EXP_GETEXP, exp);
    _kill.text = text(LanguageId.DUN_EXP_KILLNUM, reward.kill_monster_num);
    _cycle.text = text(LanguageId.DUN_EXP_WAVE, reward.phase_id);
    DungeonsExpUtil.setImgRating(_val, _bgEff, rating);
    const hint = isOverkill ? text(LanguageId.DUN_EXP_OVERKILL) : text(LanguageId.DUN_EXP_TOPRECORD, missing, GAP);
    RichTextUtil.setStyle(_des, { width: _des.width, fontSize: 24 });
    _des.innerHTML = RichTextUtil.parseBBCode(hint);
    _expNum.visible = !isOverkill;
    _expNum.text = DungeonsExpUtil.formatExp(tierExp);
  }

  private flyStars(places: EnemyDeath['mPos']): void {
    const { expEndPoint, _expNum, _record } = this.ui;
    // Three stars start at each place, up to 24 in all. Ten places would give 30 stars, so the
    // last two places get none.
    this.stars.fly({
      from: places.flatMap((place) => Array.from({ length: STARS_EACH }, () => place)).slice(0, MOST_STARS),
      to: { x: _record.x + expEndPoint.x, y: _record.y + expEndPoint.y },
      onFaded: () => swell(_expNum, 1.2, 500),
      onDone: () => m.ueMgr.show(UEConst.UE_BOMB_GREEN, expEndPoint, { x: 0, y: 0 }),
    });
  }

  protected onInspired(_total: number, { property = [] }: Tables['cfg_inspire']): void {
    // A run that uses several challenges multiplies the bonus: with `times` at 2, a property of
    // [id, 100] is applied as [id, 200].
    m.battle_m.brushFight.inspire(property.map(([id, value]) => [id, value * m.dungeons_exp_m.times]));
  }
}
