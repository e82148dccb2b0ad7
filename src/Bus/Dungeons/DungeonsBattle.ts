/*
 * Runs the tower climb on screen, one level after another. For each level it obtains a battle
 * report, sets up the scene, counts down, replays the fight against the clock and has the server
 * settle the result. `checkPassStatus` then either fetches the next report or ends the climb with
 * the victory popup. The steps of a level run inside `course`, which is cancelled when the level
 * is stopped. `m.dungons` holds the climb's records, while the flags here say how far this showing
 * of the view has come.
 */
import { Ease, timer } from '#engine';
import { DungeonOverlay } from '#src/Bus/Common/DungeonOverlay';
import { ExpStars } from '#src/Bus/Common/ExpStars';
import { showDigits } from '#src/Bus/Common/imageDigits';
import { showOrGoOn } from '#src/Bus/Common/showOrGoOn';
import { swell } from '#src/Bus/Common/swell';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { BattleEvent } from '#src/battle/battleTypes';
import type { EnemyDeath } from '#src/battle/rules/fightPort';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { Run } from '#src/framework/util/SingleRun';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { DungeonsBattleUI } from '#src/ui/scenes/Dungeons/DungeonsBattleUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { DungeonsConst } from './DungeonsConst';
import { ClimbPopupType } from './dungeonsTypes';
import { potionBonus } from './potionBonus';

declare global {
  interface Views {
    DungeonsBattle: DungeonsBattle;
  }
}

const { headicon } = ResConfig.engineUIRes.atlas;
const LAST_LEVEL = 2;
const READY_SECONDS = 5;
/** The level number is hidden when this many seconds are left. */
const TIP_UNTIL = 3;
/**
 * Must stay longer than `COUNT_AFTER`: the check clears this view's timers and would otherwise
 * drop the pending `countExp`.
 */
const CHECK_AFTER = 1500;
const NEXT_AFTER = 1000;
const COUNT_AFTER = 1000;
const STARS = 9;
const MOST_INSPIRES = 8;
const ROCKING = { ms: 100, degrees: 10 };

const levelRow = (id: number) => m.st.table.cfg_instanceTower.row(id);

/** The tower fight overlay, which advances the climb from level to level. */
export class DungeonsBattle extends DungeonOverlay<DungeonsBattleUI> {
  static readonly _name = 'DungeonsBattle';
  static readonly ress = [...DungeonsBattleUI.ress, 'res/atlas/uiRes/neutralBossCopy.atlas', headicon];
  protected readonly copy = ECopy.Dungeons;

  /** True until the first level of this climb starts. */
  isFirst = true;
  /** True once the player has left or the end has been reported. */
  isExitBattle = false;
  /**
   * Set by `showLevel` from the level's `lv_type`, so it is only valid for the level shown last.
   */
  isLastLevel = false;
  inspireNum = 0;
  /** Called if the server refuses to settle a level that has ended. */
  onSettledElsewhere: (() => void) | undefined;
  /**
   * The latest death whose stars have not flown yet. It is cleared when they do, so one death
   * never sends them twice.
   */
  private lastDeadInfo: EnemyDeath | undefined;
  declare private stars: ExpStars;

  protected get manager() {
    return m.dungons;
  }

  override afterInit(): void {
    this.ui = new DungeonsBattleUI();
    const { btn_exit, btn_victoryRay, list_help } = this.ui;
    this.stars = new ExpStars(this.ui, STARS);
    btn_victoryRay.visible = !m.env.isBanshu;
    EngineUtil.bindClickEvent(btn_exit, this.askToLeave, this);
    EngineUtil.bindClickEvent(btn_victoryRay, () => void showPopup(ClimbPopupType.victoryRay));
    list_help.setBtnList([
      { icon: 'uiRes/headicon/icon_hearten.png', title: text(LanguageId.COM_INSPIRE), cb: () => this.showInspire() },
      {
        icon: 'uiRes/main-view/icon_sys_jingyanka.png',
        title: text(LanguageId.COM_EXPPOTION),
        cb: m.YMain.showExpCard,
      },
    ]);
    this.initOverlay();
  }

  override onLanguage(): void {
    const { _name, _exp, btn_exit, btn_victoryRay } = this.ui;
    _name.text = text(LanguageId.DUN_TITLE);
    _exp.text = '获得经验 :';
    btn_exit.label = text(LanguageId.COM_EXIT);
    btn_victoryRay.label = text(LanguageId.DUN_VR);
    // Shows a bonus of 0 until `fetchBonus` has the real one.
    this.showBonus(0);
  }

  /**
   * Resets what an earlier climb left in the flags before anything is drawn or requested. The
   * listeners are added before the first level starts, so no kill is missed.
   */
  override afterShow(): void {
    this.isFirst = true;
    this.isExitBattle = false;
    this.onSettledElsewhere = undefined;
    this.lastDeadInfo = undefined;
    this.hideLevelTip();
    this.showLevel();
    this.whileShown(BattleEvent.ON_ENEMY_DEAD, this.onEnemyDead);
    // A card can be used from the side button in the middle of the climb.
    this.whileShown(m.bag_m.item_num_change, this.fetchBonus);
    this.beginRun();
    this.fetchBonus();
    // After a reconnect the report is already available.
    if (m.dungons.battleCommand) void this.refreshPassView();
    else this.fetchReport(() => void this.refreshPassView());
  }

  override afterHide(): void {
    // The run is stopped first, so that no waiting step goes on while the fight is being taken
    // down.
    this.stopRun();
    m.battle_m.stopClimbFight(() => {
      m.uiMgr.hideUI('DungeonsPopup');
      this.backToMainScene();
    });
  }

  private get battleOver(): boolean {
    // Covers both ways to finish: the player has left or the scene failed, or the server's
    // settlement ended the climb.
    return this.isExitBattle || m.dungons.reward.is_over;
  }

  // ── A level ──

  private async fetchReport(done: () => void): Promise<void> {
    const { isNormalPass, battle, send_Battle_Normal, send_Battle_Reward } = m.dungons;
    const hasReport = await (isNormalPass ? send_Battle_Normal : send_Battle_Reward)(battle.instance_id);
    // The reply may arrive after the view was hidden or the player left, and must not start a
    // level then.
    if (hasReport && this.isShow() && !this.isExitBattle) done();
  }

  private async refreshPassView(): Promise<void> {
    await this.course.run((run) => this.playLevel(run));
  }

  /** Plays a level from its set-up to the end of its fight. */
  private async playLevel({ wait }: Run): Promise<void> {
    const { battle, isNormalPass, battleCommand } = m.dungons;
    const { cmdFightCtrl, stopClimbFight, initClimbFight } = m.battle_m;
    // The time ran out before the replay ended.
    if (!cmdFightCtrl.isFightEnd) await wait(stopClimbFight);
    // Passes `isFirst` on while it still holds for this level. It is cleared only after the jump
    // check below, which needs it too.
    await wait(initClimbFight(battle.instance_id, this.isFirst, isNormalPass, battleCommand?.war_heros ?? []));
    if (!cmdFightCtrl.isReady) {
      // Without its scene the climb ends here, with what it has earned.
      this.isExitBattle = true;
      // Since `isExitBattle` is already set, this goes straight to the closing branch and shows
      // the result.
      this.checkPassStatus();
      return;
    }
    this.showLevel();
    const { _barrier, _reward, _countdown, _val } = this.ui;
    _barrier.visible = !this.isLastLevel;
    _reward.visible = this.isLastLevel;
    _countdown.visible = false;
    if (!this.isFirst) m.ueMgr.show(UEConst.UE_ANI_EQUIP, _val, { x: 45, y: 40 });
    // A resumed climb has jumped long before.
    const hasJumped = this.isFirst && battle.jump > 0 && levelRow(battle.instance_id)?.instance_lv === battle.jump;
    this.isFirst = false;
    if (hasJumped) await wait((goOn) => this.showJump(goOn));
    // The level number is seen for the first two of the five seconds and disappears when 3 are
    // left.
    const hideTip = (left: number): unknown => left === TIP_UNTIL && this.hideLevelTip();
    await wait((start) => this.clock.countIn(READY_SECONDS, start, hideTip));
    await wait((end) => this.startBattle(end));
    // Not awaited, so the run ends with the fight and not with the settlement. `askToLeave` uses
    // this to tell whether the level is still being fought.
    void this.onBattleOver();
  }

  private showJump(goOn: () => void): void {
    // The level waits for `goOn`, so it is tied both to the popup's closing and to the case that
    // the popup cannot be shown. Without the latter the climb would hang.
    this.whileShown(DungeonsConst.DUNGEONS_POPPUP_CLOSE, goOn);
    void showPopup(ClimbPopupType.jump, goOn);
  }

  private showLevel(): void {
    const { battle, exp, passNum } = m.dungons;
    const { _expNum, _des, _val, _barrierNum } = this.ui;
    const row = levelRow(battle.instance_id);
    // An id without a row is not a last level, and its number is shown as 0.
    this.isLastLevel = row?.lv_type === LAST_LEVEL;
    _expNum.text = exp;
    // Uses the higher of two records, as `passNum` and the top level can differ: with 12 and 15
    // the text says 15.
    const best = Math.max(passNum, levelRow(battle.top_instance_id)?.instance_lv ?? 0);
    RichTextUtil.setStyle(_des, { width: _des.width, fontSize: 20, leading: 8 });
    // The text contains a backslash followed by an n as two characters, not a real line break.
    _des.innerHTML = text(LanguageId.DUN_TOPRECORD, best).replaceAll('\\n', '<br>');
    for (const box of [_val, _barrierNum]) showDigits(box, String(row?.instance_lv ?? 0));
  }

  private hideLevelTip(): void {
    this.ui._barrier.visible = false;
    this.ui._reward.visible = false;
  }

  /** Calls `end` when the replay ends or the time runs out. */
  private startBattle(end: () => void): void {
    const { battle, battleCommand } = m.dungons;
    const onReplayed = (): void => {
      end();
      // The time ran out first, and the climb has ended with it.
      if (this.battleOver) this.flyStars();
    };
    if (battleCommand) m.battle_m.startClimbFight(battleCommand, onReplayed);
    timer.loop(1000, this, this.rockButtons);
    // The clock and the replay share `end`, and whichever finishes first lets the level go on.
    // Without a report the clock alone ends it.
    this.clock.run(levelRow(battle.instance_id)?.challenge_time ?? 0, end);
  }

  /** Settles the level. */
  private async onBattleOver(): Promise<void> {
    timer.clear(this, this.rockButtons);
    const { isNormalPass, battle, send_Recive_Normal, send_Recive_Reward } = m.dungons;
    const isSettled = await (isNormalPass ? send_Recive_Normal : send_Recive_Reward)(battle.instance_id);
    const { onSettledElsewhere } = this;
    // Cleared before use, so the handler answers for one settlement only and not for a later
    // level.
    this.onSettledElsewhere = undefined;
    if (!isSettled) {
      // After a refusal no check is scheduled, so going on is left to the handler.
      onSettledElsewhere?.();
      return;
    }
    this.flyStars();
    this.delayWhileShown(CHECK_AFTER, this.checkPassStatus);
  }

  /** Leaves the level for the one that `fetch` gets. */
  async changeLevel(fetch: () => Promise<boolean>): Promise<void> {
    // Stops the old level before fetching, so that its clock or replay cannot settle it in the
    // meantime. If `fetch` fails, the level stays stopped.
    this.stopLevel();
    if ((await fetch()) && this.isShow()) await this.refreshPassView();
  }

  private stopLevel(): void {
    this.course.cancel();
    // Also removes the rocking loop and any level start or experience count that is still pending.
    timer.clearAll(this);
    this.clock.hide();
    this.hideLevelTip();
  }

  /**
   * Reached after a settlement, when the scene cannot be set up and when the player leaves. It
   * decides between the next level and the end.
   */
  private checkPassStatus(): void {
    this.stopLevel();
    if (!this.battleOver) {
      // The pause of `NEXT_AFTER` starts once the report has arrived, so a slow reply adds to it.
      void this.fetchReport(() => timer.once(NEXT_AFTER, this, () => void this.refreshPassView()));
      return;
    }
    // Keeps `battleOver` true from here on, even when the exit request resets `is_over`. It also
    // makes a late answer to the leave question do nothing.
    this.isExitBattle = true;
    // The question whether to leave would cover the result.
    m.common_tips.hideTipsDialog();
    // Deaths that are still reported while the fight stops no longer add experience.
    m.gEventMgr.off(BattleEvent.ON_ENEMY_DEAD, this.onEnemyDead, this);
    void showPopup(ClimbPopupType.victory, () => this.onHide());
    void m.dungons.send_Exit();
    // The report is dropped once the fight has stopped. If it stayed, `afterShow` would take it
    // for one to resume and replay it in the next climb.
    m.battle_m.stopCommandFight(() => m.dungons.clearBatterCommand());
  }

  private askToLeave(): void {
    void m.common_tips.showTipsDialog({
      content: text(LanguageId.DUN_TIP3),
      sureBtn: {
        btnName: text(LanguageId.COM_EXIT),
        cb: () => {
          // The question can be answered after the view was hidden or the climb has ended by
          // itself.
          if (!this.isShow() || this.isExitBattle) return;
          this.isExitBattle = true;
          // During a level its kills are not yet earned, so they are taken back. Once the fight is
          // over, the run has ended and the experience stays.
          if (this.course.isRunning) m.dungons.dropKills();
          this.checkPassStatus();
        },
      },
      cancelBtn: {},
    });
  }

  // ── Experience ──

  private readonly onEnemyDead = (death: EnemyDeath): void => {
    // Experience is added to the total at once, though the label follows only with `countExp`. An
    // unknown monster gives 0.
    for (const id of death.mIds) m.dungons.addExp(m.st.getMonster(Number(id))?.monsterexp ?? 0);
    this.lastDeadInfo = death;
    // On the last level stars fly at each death. On the others they wait for the settlement and
    // start from the latest death.
    if (this.isLastLevel) this.flyStars();
  };

  private flyStars(): void {
    const place = this.lastDeadInfo?.mPos[0];
    if (!place) return;
    this.lastDeadInfo = undefined;
    const { _expNum } = this.ui;
    const to = this.ui.globalToLocal(_expNum.localToGlobal({ x: 0, y: _expNum.height / 2 }));
    // All the stars start from the same place, so the list repeats it once for each star.
    this.stars.fly({ from: Array.from({ length: STARS }, () => place), to });
    timer.once(COUNT_AFTER, this, this.countExp);
  }

  private countExp(): void {
    this.ui._expNum.text = m.dungons.exp;
    swell(this.ui._expNum, 1.5, 500, 200, Ease.circOut);
  }

  private async fetchBonus(): Promise<void> {
    // If the buffs cannot be fetched, the bonus shown before stays.
    if (await m.equip_m.model.getBuffsList()) this.showBonus(potionBonus());
  }

  private showBonus(share: number): void {
    RichTextUtil.setStyle(this.ui._bonus, { width: this.ui._bonus.width, fontSize: 20, color: '#7897C2' });
    this.ui._bonus.innerHTML = RichTextUtil.convertColor(text(LanguageId.DUN_EXPPOTION, share));
  }

  // ── Inspires ──

  private rockButtons(): void {
    for (const [index, cell] of this.ui.list_help.cells.entries()) {
      const { icon } = childrenOf(childrenOf(cell).click);
      // The first cell is the inspire button, which stops rocking once `inspireNum` is above 8.
      // The others go on rocking.
      if (icon && (index > 0 || this.inspireNum <= MOST_INSPIRES)) {
        D2TweenEffectUtil.shakeHead(icon, ROCKING.ms, ROCKING.degrees);
      }
    }
  }

  protected onInspired(total: number): void {
    // Receives the new total, not an increase, so it replaces the old number.
    this.inspireNum = total;
  }
}

/** If the popup cannot be shown, `goOn` does what its closing would do. */
async function showPopup(panel: ClimbPopupType, goOn?: () => void): Promise<void> {
  m.dungons.popupType = panel;
  await showOrGoOn('DungeonsPopup', goOn);
}
