/*
 * Draws the overlay used during the trial and switches it between the safe map, with its list of
 * passes, and a fight, with the progress of one pass. The run pushes all data in: it sets the
 * state with changeShowState, then sends pass entries, countdown and names of fellow fighters.
 * Taps go the other way, through the trial module, and the exit button picks its action from
 * curState. The state is also read from outside, by the run and by auto-play, to tell whether a
 * fight is on.
 */
import { clamp } from 'es-toolkit';
import { chatButton } from '#src/Bus/BossCommon/sideButtons';
import { ResConfig } from '#src/config/ResConfig';
import { TRIAL_PASS_FIGHT_STATE } from '#src/config/teamTrial';
import { onClickNPC } from '#src/ecs/hud/taps';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TeamTrialInfoViewUI } from '#src/ui/scenes/TeamTrialCopy/TeamTrialInfoViewUI';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { PassEntry } from './passes';
import type { CountDownInfo } from './TeamTrialCopyModel';
import { gradeImage, gradeText, TeamTrialUIViewState, TrialConst } from './TrialConst';

declare global {
  interface Views {
    TeamTrialInfoUIView: TeamTrialInfoUIView;
  }
}

const { NONE, IN_COPY, IN_BATTLE } = TeamTrialUIViewState;
const { FIGHTING, END } = TRIAL_PASS_FIGHT_STATE;

/** The bar shows what is left of the pass. */
function drawPass(cell: CellOf<TeamTrialInfoViewUI['passProgList']>, { name, isBoss, now, total, state }: PassEntry) {
  const { bloodSkin, progSkin } = TrialConst.progBarSkin;
  cell.passName.text = name;
  // The detail button opens boss information, so ordinary passes do not get one.
  cell.passDetailBtn.visible = isBoss;
  cell.fightingIcon.visible = state === FIGHTING;
  cell.gotoBtn.visible = state !== END;
  cell.doneL.visible = state === END;
  cell.progBar.skin = isBoss ? bloodSkin : progSkin;
  // For a boss, now is the HP left; for other passes it counts what is done. A boss at 250 of 1000
  // fills 0.25, and a pass at 3 of 10 fills 0.7. A total of 0 gives a full bar and avoids the
  // division.
  cell.progBar.fill = total > 0 ? clamp((isBoss ? now : total - now) / total, 0, 1) : 1;
  // Rounded down to one decimal: 1 of 3 gives floor(333.3) / 10, shown as 33.3%. Rounding down
  // keeps a damaged boss from being shown at 100%.
  cell.progL.text = isBoss ? `${Math.floor((1000 * now) / total) / 10}%` : `${now}/${total}`;
}

/** Overlay of the trial's safe map and its fights. */
export class TeamTrialInfoUIView extends UIPanel<TeamTrialInfoViewUI> {
  static readonly _name = 'TeamTrialInfoUIView';
  static readonly ress = [
    ...TeamTrialInfoViewUI.ress,
    ResConfig.engineUIRes.atlas.headicon,
    'res/atlas/uiRes/battleWin.atlas',
  ];
  override layerType = LayerType.PageLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Changed through changeShowState, which keeps the visible boxes in step with it.
   */
  curState = NONE;

  override afterInit(): void {
    this.ui = new TeamTrialInfoViewUI();
    const trial = m.teamtrial_m;
    EngineUtil.bindClickEvent(this.ui.exitBtn, () => {
      // In the state NONE the button does nothing, because there is neither a fight nor a layer to
      // leave.
      if (this.curState === IN_BATTLE) trial.exitFight();
      else if (this.curState === IN_COPY) trial.exitTrial();
    });
    cellsOf(this.ui.passProgList, {
      draw: drawPass,
      buttons: { gotoBtn: ({ id }) => trial.gotoEntrance(id), passDetailBtn: ({ id }) => trial.showPassDetail(id) },
    });
    // Fills the side buttons with auto-manage off until the real setting has been loaded.
    this.updateBattleRightList(false);
  }

  override afterShow(): void {
    // Tapping a pass's NPC on the map does the same as its button in the list. The handler is tied
    // to the panel being shown.
    this.whileShown(onClickNPC, ([, { copy_id }]) => m.teamtrial_m.gotoEntrance(copy_id));
  }

  changeShowState(state: TeamTrialUIViewState): void {
    const { passInfoBox, rightList, otherPlayerShow, curPassProgInfoBox } = this.ui;
    this.curState = state;
    passInfoBox.visible = state === IN_COPY;
    rightList.visible = state === IN_COPY;
    // The model's current pass must be set before switching to IN_BATTLE, because it decides
    // between the progress box and the list of fellow fighters. An unknown pass counts as an
    // ordinary one here.
    curPassProgInfoBox.visible = state === IN_BATTLE && !m.teamtrial_m.isBossFight;
    otherPlayerShow.visible = state === IN_BATTLE && m.teamtrial_m.isBossFight === true;
    // Clears names left from an earlier boss fight; the text falls back to fighting alone until
    // the next update.
    this.showOtherPlayers([]);
    if (state === IN_COPY) m.gEventMgr.event(UIEventKey.UI_SHOWED_EVENT_KEY, { typeKey: TeamTrialInfoUIView._name });
  }

  initCopyInfoShow(grade: string, layerName: string): void {
    this.ui.passScoreShowL.text = `${grade}评分完成可进入下一试炼`;
    this.ui.copyTitleL.text = layerName;
    this.ui.copy_res.text = layerName;
  }

  onAllPassProgressUpdate(entries: readonly PassEntry[]): void {
    this.ui.passProgList.array = entries;
  }

  initCurPassProg(name: string, left: number, total: number): void {
    this.ui.curPassName.text = name;
    this.updateCurPassProg(left, total);
  }

  updateCurPassProg(left: number, total: number): void {
    // With 0 of 0 the division gives NaN, which becomes 0. A left value above the total is held at
    // a full bar.
    this.ui.curPassProgBar.fill = Math.min(1, left / total || 0);
    this.ui.progNumL.text = `${left}/${total}`;
  }

  showOtherPlayers(names: readonly string[]): void {
    this.ui.fightersL.text = names.length > 0 ? `并肩作战：${names.join('、')}` : '独自迎战首领';
  }

  onTrialCountDown({ scoreLevel, nextScoreLvl, nextScoreRemainTime: left, curRemainTime }: CountDownInfo): void {
    const { scoreLvlImg, countDownShowL, countDownL } = this.ui;
    // Without a score level the previous image stays as it is.
    if (scoreLevel !== undefined) scoreLvlImg.skin = gradeImage(scoreLevel);
    // Without a next grade there is nothing left to drop to, so the text cheers the player on and
    // no longer warns of a lower grade.
    countDownShowL.text =
      nextScoreLvl === undefined ? `还有${left}秒,加油，胜利在望` : `${left}秒后降为${gradeText(nextScoreLvl)}级评价`;
    countDownL.text = `倒计时:${FormatUtil.getMSShowBySecond(curRemainTime)}`;
  }

  updateBattleRightList(isOn: boolean): void {
    // The whole list is set again because the icon of the auto-manage button depends on the
    // setting.
    this.ui.rightList.setBtnList([
      {
        icon: `uiRes/headicon/btn_automatic_${isOn ? 1 : 2}.png`,
        title: '自动托管',
        cb: m.teamtrial_m.showAutoManageView,
      },
      { ...chatButton, icon: 'uiRes/headicon/icon_chat.png' },
    ]);
  }
}
