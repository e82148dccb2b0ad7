/*
 * Shows the enter page: remaining challenges, preview awards, and the buttons for solo entry, team
 * entry, buying and rules. Clicks go straight to the trial module or to shared dialogs, and the
 * page keeps no state of its own. The module calls updateEnterCount after a refresh or a purchase,
 * and afterShow calls it too, so the numbers are current whenever the page appears.
 */
import { BBCodeComp } from '#src/Bus/Common/BBCodeComp';
import { showRules } from '#src/Bus/Common/showRules';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TeamTrialEnterViewUI } from '#src/ui/scenes/TeamTrialCopy/TeamTrialEnterViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { showAwards } from './awards';

declare global {
  interface Views {
    TeamTrialEnterUIView: TeamTrialEnterUIView;
  }
}

const { headicon, frame } = ResConfig.engineUIRes.atlas;

/** The page from which the trial is entered. */
export class TeamTrialEnterUIView extends UIPanel<TeamTrialEnterViewUI> {
  static readonly _name = 'TeamTrialEnterUIView';
  static readonly ress = [...TeamTrialEnterViewUI.ress, headicon, frame];
  override layerType = LayerType.UseCommonTabViewLayer;

  override afterInit(): void {
    this.ui = new TeamTrialEnterViewUI();
    const { singleBtn, teamEnterBtn, helperEnterBtn, addBtn, vipBtn, info_btn, awardList } = this.ui;
    const trial = m.teamtrial_m;
    EngineUtil.bindClickEvent(singleBtn, () => void trial.singleEnter());
    for (const button of [teamEnterBtn, helperEnterBtn]) EngineUtil.bindClickEvent(button, trial.openMakeTeamDialog);
    EngineUtil.bindClickEvent(addBtn, () => trial.openBuyCountDialog());
    EngineUtil.bindClickEvent(vipBtn, () => m.team_m.onVipBtnClick({ id: ECopy.TeamTrial }));
    EngineUtil.bindClickEvent(info_btn, () => showRules(LanguageId.TRIAL_RULE, LanguageId.TRIAL_DESC_2));
    // The preview is filled once at creation, unlike the count, which is redrawn on each show.
    showAwards(awardList, trial.model.getPreviewAwardItems());
  }

  override afterShow(): void {
    this.ui.vipBtn.visible = m.vip.hasVipFunc(ECopy.TeamTrial);
    this.ui.bbcodeBox.getComponent(BBCodeComp)?.setBBCode(m.st.getLanguage(LanguageId.TRIAL_DESC));
    this.updateEnterCount();
  }

  /**
   * The page lives inside the shared tab window, so a click on the mask closes that window and not
   * just this panel.
   */
  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  updateEnterCount(): void {
    const { challengeNumL, singleBtn, teamEnterBtn, helperEnterBtn } = this.ui;
    // Before the first answer from the server the page shows 0/0 and behaves as if no challenge
    // were left.
    const { challenge_num = 0, challenge_total = 0 } = m.teamtrial_m.model.challengeCountData ?? {};
    challengeNumL.text = `${challenge_num}/${challenge_total}`;
    // The helper button takes the place of the two enter buttons when no challenge is left; it
    // opens the same team dialog.
    helperEnterBtn.visible = challenge_num < 1;
    singleBtn.visible = challenge_num >= 1;
    teamEnterBtn.visible = challenge_num >= 1;
    // The server stores only on or off, so challenges bought after the switch was set count too.
    const isOn = m.vip.getTimesChallengeStatus(ECopy.TeamTrial) !== 0;
    // Capped by what is left: a setting of 5 with 3 challenges remaining gives 3 and the label
    // 队伍3倍进入. With the switch off the value is 1, which adds no multiple to the label.
    const times = isOn ? Math.min(m.vip.getCurTimesChallenge(ECopy.TeamTrial), challenge_num) : 1;
    const multiple = times > 1 ? `${times}倍` : '';
    teamEnterBtn.label = `队伍${multiple}进入`;
    singleBtn.label = `单人${multiple}进入`;
  }
}
