import { type DisplayNode, Ease, Tween, timer } from '#engine';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { escapeMarkup } from '#src/config/placeholders';
import { ResConfig } from '#src/config/ResConfig';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Id, Sc_10680003 } from '#src/proto';
import { showSkin } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { PvpRatingBattleViewUI } from '#src/ui/scenes/RankRush/PvpRatingBattleViewUI';
import { RichTextAlignType, RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { PvpRatingCopyID } from './rankTypes';

const { headicon, common1 } = ResConfig.engineUIRes.atlas;
const READY_SECONDS = 3;
const GREEN = '#62E643';
const digit = (value: number): string => `uiRes/neutralBossCopy/fclip_climb_${value}.png`;

interface Ending {
  readonly kind: number;
  readonly title: (name: string) => string;
  readonly score: (points: number) => string;
}

/** By `is_win`. */
const endings: Readonly<Record<number, Ending>> = {
  1: { kind: 1, title: (name) => `恭喜你战胜了${name}`, score: (points) => `恭喜胜利，积分+${points}` },
  3: { kind: 3, title: (name) => `和${name}打成平局`, score: () => '积分不变' },
};
const defeat: Ending = {
  kind: 2,
  title: (name) => `挑战${name}失败`,
  score: (points) => `挑战失败，积分-${points}`,
};

/** Over a rating fight: both sides, the clock, and the result. */
export class PvpRatingBattleView extends UIPanel<PvpRatingBattleViewUI> {
  static readonly _name = 'PvpRatingBattleView';
  static readonly ress = [
    'Scenes/RankRush/PvpRatingBattleView.scene',
    'Scenes/groupPVP/GroupPVPBattleHeroList.scene',
    'res/atlas/uiRes/groupPVP.atlas',
    'res/atlas/uiRes/neutralBossCopy.atlas',
    'res/atlas/uiRes/battleWin.atlas',
    headicon,
    common1,
  ];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new PvpRatingBattleViewUI();
    EngineUtil.bindClickEvent(this.ui.btn_confirm, this.leave, this);
  }

  override afterShow(): void {
    const { result_box, result_mask, box_ready, box_time } = this.ui;
    for (const node of [result_box, result_mask, box_ready, box_time]) node.visible = false;
  }

  override afterHide(): void {
    timer.clearAll(this);
    this.frame?.removeAllEff();
  }

  override onUpdateUI(fight: Sc_10680003): void {
    void this.prepare(fight);
  }

  private get frame(): VictoryPopWinComp | undefined {
    return this.ui.result_frame.getComponent(VictoryPopWinComp);
  }

  // ── The fight ──

  private async prepare(fight: Sc_10680003): Promise<void> {
    const { role_self, role_enemy, war_command } = fight;
    const { ui_left, ui_right } = this.ui;
    ui_left.updateRole(role_self);
    ui_right.updateRole(role_enemy);
    if (war_command) await m.rank_m.pvpRatingFight(war_command, role_enemy, role_self);
    if (!this.isShow()) return;
    if (!war_command || !m.battle_m.cmdFightCtrl.isReady) {
      this.leave();
      return;
    }
    this.countReady(() => {
      this.startClock();
      const showHealth = (own: ReadonlyMap<Id, number>, enemies: ReadonlyMap<Id, number>): void => {
        ui_left.updateHP(own);
        ui_right.updateHP(enemies);
      };
      m.battle_m.startPvpCmdFight(war_command, () => this.showResult(fight.is_win), undefined, showHealth);
    });
  }

  private countReady(done: () => void): void {
    const { box_ready, img_ready } = this.ui;
    box_ready.visible = true;
    DateUtil.countdown(this, READY_SECONDS, (left) => {
      img_ready.skin = digit(left);
      Tween.clearAll(img_ready);
      img_ready.scale(1, 1);
      Tween.to(img_ready, { scaleX: 1.5, scaleY: 1.5 }, 300, Ease.circOut, () => img_ready.scale(1, 1));
      if (left > 0) return;
      box_ready.visible = false;
      done();
    });
  }

  /** The report ends the fight, not the clock. */
  private startClock(): void {
    const { box_time } = this.ui;
    box_time.visible = true;
    const seconds = m.st.table.cfg_instance?.row(PvpRatingCopyID)?.duration ?? 0;
    DateUtil.countdown(this, seconds, (left) => {
      showClock(box_time, left);
      if (left === 0) box_time.visible = false;
    });
  }

  // ── The result ──

  private showResult(isWin: number): void {
    const { result_box, result_mask, lab_title, lab_score } = this.ui;
    const { kind, title, score } = endings[isWin] ?? defeat;
    const { battle_name, win_score } = m.rank_m;
    timer.clearAll(this);
    result_box.visible = true;
    result_mask.visible = true;
    this.frame?.updateByType(kind);
    const name = `<span color='${GREEN}'>${escapeMarkup(battle_name)}</span>`;
    const look = { width: 492, fontSize: 24, color: '#FFFFFF', family: 'Microsoft YaHei' };
    RichTextUtil.setStyle(lab_title, { ...look, align: RichTextAlignType.center });
    lab_title.innerHTML = title(name);
    lab_score.text = score(win_score);
  }

  private leave(): void {
    m.battle_m.stopCommandFight(async () => {
      await m.main_m?.showMainScene();
      this.onHide();
      await m.rank_m.showPvpRatingView();
    });
  }
}

function showClock(box: DisplayNode, seconds: number): void {
  const [minutes, rest] = [Math.floor(seconds / 60), seconds % 60];
  const digits = { minute_tens: minutes / 10, minutes: minutes % 10, second_tens: rest / 10, seconds: rest % 10 };
  for (const [name, value] of Object.entries(digits)) showSkin(box, name, digit(Math.floor(value)));
}
