/*
 * Plays a rating fight from the loading to the result. `onUpdateUI` starts a run, in which `play`
 * waits in turn for the fight to load, for the countdown and for the end of the report, and then
 * shows the result. The opponent's name and the points at stake don't come from the fight message
 * but from `m.rank_m`, so they have to be stored there before the result is shown. The confirm
 * button and a fight that can't start share the same way out, `leave`.
 */
import { timer } from '#engine';
import { FightClock } from '#src/Bus/Common/FightClock';
import { digitSkin } from '#src/Bus/Common/imageDigits';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { escapeMarkup } from '#src/config/placeholders';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import type { Id, Sc_10680003 } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { PvpRatingBattleViewUI } from '#src/ui/scenes/RankRush/PvpRatingBattleViewUI';
import { RichTextAlignType, RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { PvpRatingCopyID } from './rankTypes';

const READY_SECONDS = 3;
const GREEN = '#62E643';

interface Ending {
  /**
   * Selects the look of the result frame; `showResult` also uses it to tell a defeat from the
   * other endings.
   */
  readonly kind: number;
  readonly title: (name: string) => string;
  readonly score: (points: number) => string;
}

/** Result texts by `is_win`. */
const endings: Readonly<Record<number, Ending>> = {
  1: { kind: 1, title: (name) => `恭喜你战胜了${name}`, score: (points) => `恭喜胜利，积分+${points}` },
  3: { kind: 3, title: (name) => `和${name}打成平局`, score: () => '积分不变' },
};
/**
 * Used for any `is_win` that has no entry in `endings`, so an unknown value reads as a defeat.
 */
const defeat: Ending = {
  kind: 2,
  title: (name) => `挑战${name}失败`,
  // A player without points loses none, and the text then says that the score is unchanged instead
  // of showing `-0`.
  score: (points) => (points > 0 ? `挑战失败，积分-${points}` : '挑战失败，积分不变'),
};

/** Overlay of a rating fight: both sides, the clock and the result. */
export class PvpRatingBattleView extends UIPanel<PvpRatingBattleViewUI> {
  static readonly _name = 'PvpRatingBattleView';
  static readonly ress = [...PvpRatingBattleViewUI.ress, 'res/atlas/uiRes/neutralBossCopy.atlas'];
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  private readonly course = new SingleRun();
  /**
   * `declare` adds no initializer to the class; `afterInit` sets the clock before the other
   * methods use it.
   */
  declare private clock: FightClock;

  override afterInit(): void {
    this.ui = new PvpRatingBattleViewUI();
    const { box_ready, img_ready, box_time } = this.ui;
    this.clock = new FightClock(this, {
      ready: box_ready,
      digit: img_ready,
      clock: box_time,
      showTime: (left) => showClock(box_time, left),
    });
    EngineUtil.bindClickEvent(this.ui.btn_confirm, this.leave, this);
  }

  override afterShow(): void {
    // The view can be shown again after an earlier fight, whose result must not be visible during
    // the next one.
    this.ui.result_box.visible = false;
    this.ui.result_mask.visible = false;
    this.clock.hide();
  }

  override afterHide(): void {
    // Ends the run together with the view, so that a fight left halfway doesn't go on to its
    // result.
    this.course.cancel();
    timer.clearAll(this);
    this.frame?.removeAllEff();
  }

  override onUpdateUI(fight: Sc_10680003): void {
    void this.course.run((run) => this.play(run, fight));
  }

  private get frame(): VictoryPopWinComp | undefined {
    return this.ui.result_frame.getComponent(VictoryPopWinComp);
  }

  // ── The fight ──

  private async play({ wait }: Run, fight: Sc_10680003): Promise<void> {
    const { role_self, role_enemy, war_command } = fight;
    const { ui_left, ui_right } = this.ui;
    ui_left.updateRole(role_self);
    ui_right.isEnemy = true;
    ui_right.updateRole(role_enemy);
    if (war_command) await wait(m.rank_m.pvpRatingFight(war_command, role_enemy, role_self));
    // Readiness is checked after the wait, because the loading has to finish first. If there is no
    // command or the controller isn't ready, the player goes straight back to the rating page.
    if (!war_command || !m.battle_m.cmdFightCtrl.isReady) {
      this.leave();
      return;
    }
    // `wait` also accepts a function: the run goes on when the countdown calls `start`.
    await wait((start) => this.clock.countIn(READY_SECONDS, start));
    // The report ends the fight, not the clock.
    this.clock.run(m.st.table.cfg_instance.row(PvpRatingCopyID)?.duration ?? 0, () => this.clock.hide());
    const showHealth = (own: ReadonlyMap<Id, number>, enemies: ReadonlyMap<Id, number>): void => {
      ui_left.updateHP(own);
      ui_right.updateHP(enemies);
    };
    // `end` is called when the report is over, and the result is not shown before that.
    // `showHealth` updates both sides in the meantime.
    await wait((end) => m.battle_m.startPvpCmdFight(war_command, end, undefined, showHealth));
    this.showResult(fight.is_win);
  }

  // ── The result ──

  private showResult(isWin: number): void {
    const { result_box, result_mask, lab_title, lab_score } = this.ui;
    const { kind, title, score } = endings[isWin] ?? defeat;
    const { battle_name, win_score, loss_score } = m.rank_m;
    // Stops the view's timers, so that nothing goes on ticking behind the result.
    timer.clearAll(this);
    result_box.visible = true;
    result_mask.visible = true;
    this.frame?.updateByType(kind);
    // The name is inserted as HTML below. Escaping keeps a `<` in it from being read as the start
    // of a tag.
    const name = `<span color='${GREEN}'>${escapeMarkup(battle_name)}</span>`;
    const look = { width: 492, fontSize: 24, color: '#FFFFFF', family: 'Microsoft YaHei' };
    RichTextUtil.setStyle(lab_title, { ...look, align: RichTextAlignType.center });
    lab_title.innerHTML = title(name);
    // A draw receives `win_score` as well, but its text ignores the number.
    lab_score.text = score(kind === defeat.kind ? loss_score : win_score);
  }

  private leave(): void {
    // The main scene is back before this view hides, and the rating page opens last, on top of it.
    m.battle_m.stopCommandFight(async () => {
      await m.main_m.showMainScene();
      this.onHide();
      await m.rank_m.showPvpRatingView();
    });
  }
}

/**
 * Splits the seconds into four digits. For 754 they are 1, 2, 3 and 4, so the clock reads 12:34.
 * The tens of minutes stay a single digit as long as `left` is below 6000.
 */
function showClock(box: PvpRatingBattleViewUI['box_time'], left: number): void {
  const { minute_tens, minutes, second_tens, seconds } = childrenOf(box);
  minute_tens.skin = digitSkin(Math.floor(left / 600));
  minutes.skin = digitSkin(Math.floor(left / 60) % 10);
  second_tens.skin = digitSkin(Math.floor(left / 10) % 6);
  seconds.skin = digitSkin(Math.floor(left) % 10);
}
