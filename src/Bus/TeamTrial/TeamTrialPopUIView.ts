/*
 * Presents the trial's popup panels and runs their countdowns. Showing a panel goes through open,
 * which hides the popup, makes one panel visible and shows it again, while afterHide resets them
 * all. The result and the victory panel then start a countdown with closeIn, which also stores the
 * callback that carries the run onward. The auto-manage panel has no countdown; its content is
 * refreshed separately by updateAutoManagePop, whether it is open or not.
 */
import { type DisplayNode, set } from '#engine';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { WarResult } from '#src/battle/battleTypes';
import { ResultPanel } from '#src/battle/screens/ResultPanel';
import { formatText } from '#src/config/placeholders';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TeamTrailPopViewUI } from '#src/ui/scenes/TeamTrialCopy/TeamTrailPopViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { LabelType } from '#src/ui/view/UIPanel';
import { type Award, showAwards } from './awards';
import type { LayerAutoInfo } from './TeamTrialCopyModel';
import { gradeImage, TrialConst } from './TrialConst';

declare global {
  interface Views {
    TeamTrialPopUIView: TeamTrialPopUIView;
  }
}

interface LayerResult {
  readonly grade: number | undefined;
  readonly layerId: number;
  readonly useTime: number;
  /** Time limit in seconds for continuing to the next layer. */
  readonly conditionTime: number;
  readonly hasNext: boolean;
  readonly isCleared: boolean;
  /** Seconds until the popup closes automatically. */
  readonly seconds: number;
  readonly drops: readonly Award[];
  readonly onEnd: () => void;
}

const { str } = TrialConst;
/**
 * Splits seconds into the two placeholders of the text: 125 becomes 2 minutes and 5 seconds.
 */
const withTime = (words: string, seconds: number): string => formatText(words, Math.floor(seconds / 60), seconds % 60);

function drawLayer(cell: CellOf<TeamTrailPopViewUI['layerInfoList']>, layer: LayerAutoInfo): void {
  const { icon, titleImage, rule, isActive } = layer;
  set(cell.icon, { skin: icon, gray: !isActive });
  cell.title.skin = titleImage;
  set(cell.text.style, { fontSize: 22, leading: 10, color: '#f2f6fb' });
  // The rule text goes through the rich text conversion first, because the node takes HTML. It
  // shows for active layers, and inactive ones show a tip in its place.
  set(cell.text, { innerHTML: RichTextUtil.parseBBCode(RichTextUtil.convertAll(rule)), visible: isActive });
  cell.unactiveTipsL.visible = !isActive;
}

/** Shows one of three panels at a time: a layer's result, a won pass, or auto-manage. Nothing replaces the result. */
export class TeamTrialPopUIView extends ResultPanel<TeamTrailPopViewUI> {
  static readonly _name = 'TeamTrialPopUIView';
  static readonly ress = [...TeamTrailPopViewUI.ress, 'res/atlas/uiRes/teamTrial.atlas'];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * What the start button does at present; undefined until updateAutoManagePop has been given an
   * action.
   */
  private toggle: (() => unknown) | undefined;

  override afterInit(): void {
    this.ui = new TeamTrailPopViewUI();
    const { sureBtn, btn_confirm, btn_stat, btn_close, closeMask, startBtn, layerInfoList } = this.ui;
    for (const button of [sureBtn, btn_confirm]) EngineUtil.bindClickEvent(button, this.onHide, this);
    for (const node of [btn_close, closeMask])
      EngineUtil.bindClickEvent(node, this.closeAutoManagePop, this, false, [], true);
    EngineUtil.bindClickEvent(btn_stat, this.showStatistics, this);
    // Bound once and read at click time, so a later update can swap the action without binding the
    // button again.
    EngineUtil.bindClickEvent(startBtn, () => void this.toggle?.());
    cellsOf(layerInfoList, { draw: drawLayer });
    // Puts the auto-manage panel into an empty state with a disabled button until the layers are
    // loaded.
    this.updateAutoManagePop([], false);
  }

  override afterHide(): void {
    // The visible flags double as the record of which panel is open, and the checks in the show
    // and close methods rely on them being reset here.
    for (const panel of this.panels) panel.visible = false;
    this.victory?.removeAllEff();
    super.afterHide();
  }

  showTrialDrop(result: LayerResult): void {
    const { resultPop, resultBg, titleImg, scoreLvImg, lvlL, resultL, tipsL, noAwardL, awardList, withTimeL } = this.ui;
    const { hasNext, isCleared, useTime, conditionTime, drops } = result;
    this.open(resultPop);
    EffectUtil.playSound(isCleared ? WarResult.WON : WarResult.LOST);
    resultBg.skin = `uiRes/battleWin/ty_flat_${isCleared ? 'win' : 'lose'}.png`;
    titleImg.skin = `uiRes/battleWin/img_${isCleared ? 'win' : 'lose'}_01.png`;
    scoreLvImg.skin = gradeImage(result.grade);
    lvlL.text = formatText(str.resultLvl, FormatUtil.toChineseNum(result.layerId));
    resultL.text = withTime(str.resultTime, useTime);
    // The tip appears when the time was too long for the next layer. With a limit of 300, a run of
    // 301 seconds shows it with 5 minutes 0 seconds, while exactly 300 does not.
    set(tipsL, { text: withTime(str.loseTips, conditionTime), visible: useTime > conditionTime });
    noAwardL.visible = drops.length === 0;
    showAwards(awardList, drops);
    // The label tells the player whether the button leads to the next layer or out, with the
    // seconds left in it.
    this.closeIn(result.seconds, result.onEnd, (left) => {
      withTimeL.text = formatText(hasNext ? str.nextSureLabel : str.leaveSureLabel, left);
    });
  }

  showChallengeOK(seconds: number, onEnd: () => void): void {
    const { resultPop, panel_victory, countDownL } = this.ui;
    // A visible result must stay. In this case onEnd is dropped and never called, since the result
    // has its own way onward.
    if (resultPop.visible) return;
    this.open(panel_victory);
    this.victory?.tweenScale();
    this.closeIn(seconds, onEnd, (left) => {
      countDownL.text = String(left);
    });
  }

  updateAutoManagePop(
    layers: readonly LayerAutoInfo[],
    isOn: boolean,
    current?: LayerAutoInfo,
    toggle?: () => unknown,
  ): void {
    const { layerInfoList, activeTips, activeTipsL, startBtn } = this.ui;
    // No current layer counts as inactive, which disables the button and hides the tip about the
    // grade needed.
    const isActive = current?.isActive ?? false;
    this.toggle = toggle;
    layerInfoList.array = layers;
    activeTips.visible = current !== undefined;
    activeTipsL.text = formatText(str.autoManageActiveTips, current?.activeLimit ?? '');
    // The label names what a click will do, the opposite of the current setting.
    const label = isOn ? str.closeAutoManageBtnStr : str.openAutoManageBtnStr;
    set(startBtn, { label, gray: !isActive, mouseEnabled: isActive });
  }

  showAutoManagePop(): void {
    // Opened by the player, so it must not push aside a result or victory panel that is already
    // up.
    if (!this.isShow()) this.open(this.ui.autoManagePop);
  }

  closeAutoManagePop(): void {
    // Checks its own panel first, because onHide closes the whole popup and would otherwise take a
    // result or victory panel with it.
    if (this.ui.autoManagePop.visible) this.onHide();
  }

  private get panels(): DisplayNode[] {
    return [this.ui.resultPop, this.ui.panel_victory, this.ui.autoManagePop];
  }
  private get victory(): VictoryPopWinComp | undefined {
    return this.ui.victoryFrame.getComponent(VictoryPopWinComp);
  }

  private open(panel: DisplayNode): void {
    // Hiding first runs the cleanup in afterHide, so the flag of the new panel must be set after
    // this call or it would be cleared again.
    this.onHide();
    panel.visible = true;
    this.onShow();
  }

  private closeIn(seconds: number, onEnd: () => void, show: (left: number) => void): void {
    // Set after open has hidden the previous panel, so callers must call open before closeIn.
    this.leave = onEnd;
    // At 0 the popup hides and the label is not drawn, so the last number shown is 1.
    this.countDownWhileShown(seconds, (left) => (left > 0 ? show(left) : this.onHide()));
  }
}
