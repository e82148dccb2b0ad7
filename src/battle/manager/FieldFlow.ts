import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { openHome } from '#src/Bus/Common/openScene';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { FIELD_VIEW_ID } from '#src/config/viewIds';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import { showRefusal } from '#src/ui/tips/refusals';
import { EBattleCopyType } from '../battleTypes';
import { MatchDetailsUIView } from '../screens/MatchDetailsUIView';
import type { BattleParts } from './BattleParts';

const FIRST_STAGE = 200001;
const CHAPTER_END_GUIDE = 23;
const { NONE, MAIN_CITY, FIELD } = MainViewState;

/** Windows that close when the player goes to the main line. */
const modeViews: ViewName[] = ['WorldBossSafeZoneUIView', 'RadJungleSafeZoneUIView', 'MatchDetailsUIView'];

export function hideModeViews(): void {
  m.common_tab.hideETabView();
  for (const view of modeViews) m.uiMgr.hideUI(view);
}

/** Handles the flow into the idle field, and from there into the stage fight. */
export class FieldFlow {
  /** True while the player is entering the field or is in it. */
  isGoingAIBattle = false;
  /** Whether the next stage opens automatically once the field is shown. */
  opensNextStage = false;
  private readonly way = new SingleRun();
  private restarts = 0;

  constructor(private readonly parts: BattleParts) {}

  get isInField(): boolean {
    return this.parts.fieldFightCtrl.isInFieldState;
  }

  /** Resolves to whether the player is in the field now. */
  readonly showMatchUI = async (): Promise<boolean> => {
    const { cmdFightCtrl, overlay, effects } = this.parts;
    if (!cmdFightCtrl.isFightEnd || this.isGoingAIBattle) return false;
    if (isInCamp()) {
      showRefusal('在副本中');
      return false;
    }
    this.isGoingAIBattle = true;
    if (!(await this.way.run((run) => this.prepareField(run)))) return false;
    effects.checkAndSetSpecialEfShow(EBattleCopyType.NONE);
    const isThere = await this._gotoFrontFieldFight().finally(() => m.YMain.hideChangeWait());
    if (!isThere) {
      overlay.hideTransMask();
      this.isGoingAIBattle = false;
      // The player has stayed in the city.
      if (m.ecsCtrl.isInSafeMap && !m.main_m.noField && !this.isInField) void this.startBackFieldFight();
    }
    if (this.opensNextStage) {
      this.opensNextStage = false;
      // The map of the chapter would cover the field's menu while the details load.
      m.map.hide_chapter();
      if (isThere) await this.goMatchDetailsUI();
    }
    return isThere;
  };

  /** Returns whether there is a stage whose field can be shown. The screen then stays covered. */
  private async prepareField({ wait, onCancel }: Run): Promise<boolean> {
    const { stage, overlay } = this.parts;
    onCancel(() => m.YMain.hideChangeWait());
    await wait(m.YMain.showChangeWait());
    await wait(Promise.all([stage.GetBattleId(), m.role_m.RolesAttrValues()]));
    if (!stage.curBattleId) {
      m.YMain.hideChangeWait();
      this.isGoingAIBattle = false;
      return false;
    }
    await wait(overlay.preload());
    overlay.showTransMask();
    return true;
  }

  readonly _gotoFrontFieldFight = async (_showsLoading = true): Promise<boolean> => {
    const { stage, fieldFightCtrl, stageFight } = this.parts;
    fieldFightCtrl.setCopyId(stage.curBattleId);
    const { row } = stage;
    if (!row) return false;
    const { continuous } = row;
    const onWave = (wave: number): void => {
      if (continuous && wave > continuous) void stageFight.startBattle();
    };
    if (!(await fieldFightCtrl.gotoFrontFieldFight(onWave))) return false;
    const { main_m, maincity_m } = m;
    if (main_m.curViewState === MAIN_CITY) maincity_m.hide();
    await main_m.showMainView(FIELD);
    this.showChallengeButton();
    return true;
  };

  /** Begins the field fight anew. */
  readonly restart = async (): Promise<void> => {
    const number = ++this.restarts;
    await this.stopAllFieldFight();
    const isThere = await this._gotoFrontFieldFight();
    // A later restart ends this one, and opens the field itself.
    if (!isThere && number === this.restarts) await this.insist();
  };

  /** Call it if the field has not opened. Where no scene is left to stay in, the player is asked to try again. */
  private async insist(): Promise<void> {
    const { main_m, ecsCtrl } = m;
    if (this.isInField || ecsCtrl.isInSafeMap || main_m.noField) return;
    await main_m.showMainView(NONE);
    await openHome(this.showMatchUI);
  }

  /** The button is hidden for stages that start automatically and after the last stage. */
  private showChallengeButton(): void {
    const { row, battleEnd, chapterEnd } = this.parts.stage;
    if (row?.continuous || (battleEnd && chapterEnd)) m.main_m.hideMainChallengeBtn();
    else m.main_m.showMainChallengeBtn(chapterEnd);
  }

  /** Continues the field fight in the background. */
  readonly startBackFieldFight = async (): Promise<void> => {
    const { stage, fieldFightCtrl } = this.parts;
    if (!stage.curBattleId) stage.setCurBattleId(FIRST_STAGE);
    if (m.YMain.get_is_open(FIELD_VIEW_ID)) await fieldFightCtrl.startBackFieldFight();
  };

  /** Without `freesScene` the scene is kept for a while, in case the player returns. */
  readonly stopAllFieldFight = async (freesScene = true): Promise<void> => {
    this.parts.fightStart.cancel();
    this.parts.overlay.hideScreenBlock();
    await this.stopBehindBlock(freesScene);
  };

  /** Stops the field fight but keeps the cracked screen, which hides the scene change. */
  async stopBehindBlock(freesScene: boolean): Promise<void> {
    const { overlay, fieldFightCtrl } = this.parts;
    this.way.cancel();
    overlay.hideBossComingEf();
    overlay.hideSearchingEf();
    await fieldFightCtrl.stopAllFieldFight(freesScene);
    this.isGoingAIBattle = false;
  }

  readonly hide = async (): Promise<void> => {
    if (m.main_m.curViewState === FIELD) await m.main_m.showMainView(NONE);
  };

  readonly goNextChapter = async (): Promise<void> => {
    const { stage, model } = this.parts;
    if (!stage.chapterEnd || stage.battleEnd) {
      await this.goToField();
      return;
    }
    const reply = await model.goNextChapter();
    if (!reply) {
      // After the last chapter there is no next one, and the player goes to the field of the last stage.
      if (m.main_m.curViewState !== FIELD || !this.isInField) await this.goToField();
      return;
    }
    stage.setCurBattleId(reply.customs_id);
    stage.chapterEnd = false;
    if (m.main_m.curViewState !== FIELD) {
      await this.goToField();
      return;
    }
    await this.showNextField();
  };

  /**
   * Call it when another device has played since. It may have won stages, and it has stopped the field fight on the server.
   */
  readonly catchUp = async (): Promise<void> => {
    await this.parts.stage.GetBattleId();
    m.main_m.updateHandUpInfoShow();
    void this.renewField();
  };

  /**
   * Begins the field anew if the player is there after all that is under way. A story or the way to the city begins while
   * the main screen still shows the field, and one that fails leaves him there.
   */
  private async renewField(): Promise<void> {
    const { story_m, maincity_m, main_m } = m;
    await Promise.allSettled([story_m.loading]);
    await story_m.finish();
    await Promise.allSettled([maincity_m.arrival]);
    if (main_m.curViewState === FIELD && this.isInField) await this.showNextField();
  }

  private async showNextField(): Promise<void> {
    await this.restart();
    m.main_m.updateHandUpInfoShow();
    m.main_m.isShowHandIncome();
  }

  private async goToField(): Promise<void> {
    if (!(await this.showMatchUI())) await this.insist();
  }

  // ── Stage fight ──

  readonly onChallengeBtnClick = (): void => {
    if (this.parts.stage.chapterEnd) void m.map.show_world();
    else void this.showGoMatchDetailsUI();
  };

  readonly showGoMatchDetailsUI = async (): Promise<void> => {
    const { chapterEnd, row } = this.parts.stage;
    if (chapterEnd) return;
    if (!row) showRefusal('已通关');
    else if (!row.boss) showRefusal('该关卡不可挑战');
    else await m.uiMgr.showAndUpdateUI(MatchDetailsUIView);
  };

  readonly goMatchDetailsUI = async (): Promise<void> => {
    if (isHeldByCopy()) return;
    const { battleEnd, chapterEnd } = this.parts.stage;
    if (battleEnd && chapterEnd) {
      showRefusal('已通关');
      return;
    }
    hideModeViews();
    if (m.main_m.curViewState !== FIELD) await this.showMatchUI();
    await this.showGoMatchDetailsUI();
    if (this.parts.stage.chapterEnd) m.nGuide.runTasksByIds([CHAPTER_END_GUIDE]);
  };
}

/**
 * Returns whether the player is in a camp, from where he can't walk to the field. In a fight the state is NONE, and still is
 * when he returns from there to the field; links to the field are then refused earlier, by `openViewById`.
 */
const isInCamp = (): boolean => Boolean(m.main_m.noField) && m.main_m.curViewState !== NONE;
