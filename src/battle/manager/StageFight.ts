import { forgetFight } from '#src/Bus/Common/cutFight';
import { openHome } from '#src/Bus/Common/openScene';
import { TalkGate } from '#src/Bus/Task/TalkGate';
import { isFine } from '#src/framework/network/replies';
import type { Run } from '#src/framework/util/SingleRun';
import type { Pt_war_command } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { EBattleCopyType, WarResult } from '../battleTypes';
import { FIELD_FIGHT_STATE } from '../field/fieldStates';
import { BattleUIView } from '../screens/BattleUIView';
import { MatchResultUIView } from '../screens/MatchResultUIView';
import { showResult } from '../screens/ResultPanel';
import type { BattleParts } from './BattleParts';
import { CopyFight, setUpCopyFight, startCopyTimer } from './CopyFight';
import type { StageRow } from './CurrentStage';
import { hideModeViews } from './FieldFlow';
import { keepOwnHp } from './keepOwnHp';
import { sleep } from './sleep';

/** Row of `cfg_general`: milliseconds between a fight's end and its result screen. */
const RESULT_DELAY = 38;
const STAGE_TALK = 2;
const Moment = { before: 1, won: 2 };

/** Replays the current stage's fight, which the server has already computed. */
export class StageFight {
  private readonly talks = new TalkGate('hasOpenOnceInField');
  readonly checkno_npc_talk = this.talks.checkno_npc_talk;

  constructor(private readonly parts: BattleParts) {}

  /** Guards against a double start, since an automatic start may coincide with the player's tap. */
  readonly startBattle = async (): Promise<void> => {
    const { fightStart, cmdFightCtrl } = this.parts;
    if (cmdFightCtrl.isFightEnd) await fightStart.run((run) => this.leaveField(run));
  };

  private async leaveField(run: Run): Promise<void> {
    const { fieldFightCtrl, overlay } = this.parts;
    m.main_m.hideMainChallengeBtn();
    const comesFromField = fieldFightCtrl.fieldState === FIELD_FIGHT_STATE.FRONT_FIELD_FIGHT;
    if (comesFromField) {
      if (!fieldFightCtrl.isInFrontFieldRuning) overlay.showSearchingEf();
      fieldFightCtrl.leaveWhenArriveNextPoint();
      await run.wait((done) => overlay.showScreenBlock(done));
    }
    overlay.hideSearchingEf();
    hideModeViews();
    m.map.hide_chapter();
    m.map.hide_world();
    await this.enter(run, comesFromField);
  }

  private async enter(run: Run, comesFromField: boolean): Promise<void> {
    const { model, stage, fieldFlow, startBattleSignal } = this.parts;
    const { row } = stage;
    const place = this.placeOf(row);
    if (!comesFromField) {
      run.onCancel(() => m.YMain.hideChangeWait());
      await run.wait(m.YMain.showChangeWait());
    }
    const reply = await run.wait(model.getMainLineBattleData(place).catch(() => undefined));
    m.YMain.hideChangeWait();
    if (!row || !reply?.war_command) {
      await fieldFlow.restart();
      return;
    }
    ELog.i('可以开始战斗');
    m.maincity_m.hide();
    await run.wait(fieldFlow.hide());
    startBattleSignal.dispatch();
    await this.play(run, row, reply.war_command, { place, comesFromField });
  }

  private async play(
    run: Run,
    row: StageRow,
    report: Pt_war_command,
    { place, comesFromField }: { place: number; comesFromField: boolean },
  ): Promise<void> {
    const { overlay, cmdFightCtrl } = this.parts;
    const { wait } = run;
    const storyId = storyOf(row);
    const page = await setUpCopyFight(this.parts, run, EBattleCopyType.MAIN_LINE_COPY, {
      mids: row.boss,
      mapId: row.map ?? 0,
      withFullScreenEffect: true,
      isShowWait: !comesFromField,
      warHeros: report.war_heros,
      storyId,
      isMoveToStandBeforeReady: true,
      mapPointIndex: place,
    });
    if (!cmdFightCtrl.isReady) {
      overlay.hideScreenBlock();
      await this.stopBattleFight();
      return;
    }
    const fight = new CopyFight(page, () => this.end(report.war_res));
    page?.setOnExit(this.exitBattleFight);
    const reveal = async (): Promise<void> => {
      if (comesFromField) await wait((done) => overlay.showScreenBlock(done, true));
    };
    const beLate = (): Promise<void> => wait(sleep((row.late_time ?? 0) * 1000));
    if (storyId && m.story_m) {
      await beLate();
      const begins = new Promise<void>((done) => m.story_m.onBegin.addOnce(done));
      // The cracked screen falls from the story's first picture, as there is nobody in the scene before.
      if (await wait(m.story_m.startup(storyId))) await wait(begins);
      await reveal();
      await wait(m.story_m.finish());
    } else {
      await reveal();
      await beLate();
    }
    await wait(this.checkno_npc_talk(STAGE_TALK, row.id, Moment.before));
    startCopyTimer();
    const onReady = (): void => fight.enableExit(Boolean(row.exit_able));
    cmdFightCtrl.startFight(report, fight.end, onReady, keepOwnHp);
  }

  /** Returns the index of the fight location near the wave point that the field fight has reached. */
  private placeOf(row: StageRow | undefined): number {
    if (!row?.map_edit) return 0;
    const reached = this.parts.fieldFightCtrl.curMonsPointIndex;
    const count = row.point_num ?? 0;
    return reached < count - 1 ? reached : 2 * count - (reached + 2);
  }

  private async end(warRes: number): Promise<void> {
    await sleep(m.st.generalCfg(RESULT_DELAY) || 1000);
    if (warRes === WarResult.WON) await this.checkno_npc_talk(STAGE_TALK, this.parts.stage.curBattleId, Moment.won);
    void this.onMainBattleStop(warRes);
  }

  /** A defeat is not reported to the server, because it changes nothing. */
  readonly onMainBattleStop = async (warRes: number): Promise<void> => {
    const { outcome, stage, model } = this.parts;
    outcome.warRes = warRes;
    if (warRes === WarResult.LOST) {
      this.showBattleResult(this.stopBattleFight);
      return;
    }
    const { row } = stage;
    const reply = await model.reqStopMainBattle(stage.curBattleId, warRes);
    if (!isFine(reply)) {
      refuseBy(reply.res);
      // The server may have paid already, for a request whose reply was lost.
      void stage.GetBattleId().then(this.stopBattleFight);
      return;
    }
    if (warRes === WarResult.WON) outcome.setGains(row?.gold_firstawd, row?.item_firstawd);
    this.showBattleResult(this.goOn);
  };

  private readonly goOn = async (): Promise<void> => {
    const { stage } = this.parts;
    await stage.GetBattleId();
    const hasAdvanced = m.main_m.isHandBossOver || stage.chapterEnd;
    // The map shows the way to the next stage and then exits the fight itself.
    if (!hasAdvanced || !(await m.map.show_chapter(true))) await this.stopBattleFight();
  };

  private showBattleResult(leave: () => unknown): void {
    forgetFight();
    const { outcome, stage, fieldFlow } = this.parts;
    if (outcome.warRes === WarResult.WON && stage.row?.next_checkpoint) fieldFlow.opensNextStage = true;
    void showResult(MatchResultUIView, leave);
  }

  readonly stopBattleFight = async (): Promise<void> => {
    const { cmdFightCtrl, fieldFlow, fightStart } = this.parts;
    m.map.canBattleFight = false;
    m.uiMgr.hideUI(BattleUIView);
    // Only the first exit from a replay that is still loading waits for its end, so this one precedes the cancel.
    const exit = new Promise<void>((done) => cmdFightCtrl.exitFight(done));
    fightStart.cancel();
    await exit;
    await openHome(fieldFlow.showMatchUI);
  };

  /** Forfeits the stage. */
  readonly exitBattleFight = (): void => {
    if (!this.parts.cmdFightCtrl.isFightEnd) void this.stopBattleFight();
  };
}

/** Returns the stage's first story id, or 0. */
function storyOf({ story_id }: StageRow): number {
  const first = Array.isArray(story_id) ? story_id[0] : story_id;
  return Number(first) || 0;
}
