/*
 * Fetches a finished fight report from the server, replays it as a copy fight and then settles the
 * task. Control runs from startMissionBattle through play to onMisionBattleStop, then to a result
 * screen and leave. The Mission object travels along that path, so no state of a single fight is
 * kept on the class. Up to the start of the replay, the waits go through the run, so that a
 * cancelled start does not go on.
 */
import { forgetFight } from '#src/Bus/Common/cutFight';
import { isFine } from '#src/framework/network/replies';
import type { Run } from '#src/framework/util/SingleRun';
import type { Pt_war_command } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { EBattleCopyType, WarResult } from '../battleTypes';
import { BattleUIView } from '../screens/BattleUIView';
import { MatchResultUIView } from '../screens/MatchResultUIView';
import { MissionCopyResultUIView } from '../screens/MissionCopyResultUIView';
import { showResult } from '../screens/ResultPanel';
import type { BattleParts } from './BattleParts';
import { CopyFight, setUpCopyFight, startCopyTimer } from './CopyFight';
import { keepOwnHp } from './keepOwnHp';
import { sleep } from './sleep';

/** Called when the player has left the fight, or with false when the server sent none. Not called for a cancelled start. */
export type MissionDone = (hasFought?: boolean) => void;

interface Mission {
  readonly taskId: number;
  readonly row: Tables['cfg_instanceMission'];
  readonly done: MissionDone;
}

/** Column `view`: the result screen to show. */
enum ResultView {
  STAGE,
  MISSION,
  NONE,
}

/** A fight required by a task. */
export class MissionFight {
  constructor(private readonly parts: BattleParts) {}

  /** Does nothing, and does not call `done`, while another fight is starting or playing. */
  readonly startMissionBattle = (taskId: number, instanceId: number, done: MissionDone): void => {
    const { fightStart, cmdFightCtrl, model } = this.parts;
    // This covers a fight that is already playing, while fightStart covers one that is still
    // starting.
    if (!cmdFightCtrl.isFightEnd) return;
    void fightStart.run(async (run) => {
      const report = await run.wait(model.getMissionBattleData(instanceId));
      // A missing row ends like an empty reply, with done(false). The field is still in place
      // then, as play is what hides it.
      const row = m.st.table.cfg_instanceMission.row(instanceId);
      if (report && row) await this.play(run, { taskId, row, done }, report);
      else {
        ELog.e('后端战斗数据为空');
        done(false);
      }
    });
  };

  private async play(run: Run, mission: Mission, report: Pt_war_command): Promise<void> {
    const { fieldFlow, cmdFightCtrl } = this.parts;
    m.maincity_m.hide();
    await run.wait(fieldFlow.hide());
    ELog.i('可以开始战斗');
    const { row } = mission;
    const page = await setUpCopyFight(this.parts, run, EBattleCopyType.MISSION_COPY, {
      mids: row.monster,
      mapId: row.map_id,
      withFullScreenEffect: true,
      warHeros: report.war_heros,
      isMoveToStandBeforeReady: true,
    });
    // The setup can return without a ready fight. The field is already hidden by now, so leave has
    // to bring the main scene back; done then gets no argument rather than false.
    if (!cmdFightCtrl.isReady) {
      void this.leave(mission);
      return;
    }
    await showFightCountDown(run, 3);
    const fight = new CopyFight(page, async () => {
      await sleep(1000);
      void this.onMisionBattleStop(mission, report.war_res);
    });
    startCopyTimer();
    cmdFightCtrl.startFight(report, fight.end, undefined, keepOwnHp);
  }

  private async onMisionBattleStop(mission: Mission, warRes: number): Promise<void> {
    const { outcome, model } = this.parts;
    outcome.warRes = warRes;
    // A defeat skips the request to the server and leads straight to the result screen.
    if (warRes === WarResult.LOST) {
      this.showResult(mission);
      return;
    }
    const reply = await model.reqMissionRes(mission.taskId);
    // A refused request shows its reason and no result screen, but the player still leaves and
    // done is called.
    if (!isFine(reply)) {
      refuseBy(reply.res);
      void this.leave(mission);
      return;
    }
    if (warRes === WarResult.WON) outcome.setGains(mission.row.gold_award, mission.row.drop_award);
    this.showResult(mission);
  }

  private showResult(mission: Mission): void {
    forgetFight();
    const { id, view } = mission.row;
    const leave = (): Promise<void> => this.leave(mission);
    // A view of 1 opens the mission screen with the row's id, and 2 leaves at once. Anything else,
    // such as 0, opens the match screen.
    if (view === ResultView.MISSION) void showResult(MissionCopyResultUIView, leave, id);
    else if (view === ResultView.NONE) void leave();
    else void showResult(MatchResultUIView, leave);
  }

  private async leave({ done }: Mission): Promise<void> {
    m.uiMgr.hideUI(BattleUIView);
    // Turns the exit callback into a promise, so that done runs last, once the fight is gone and
    // the main scene is back.
    await new Promise<void>((exited) => this.parts.cmdFightCtrl.exitFight(exited));
    await m.main_m.showMainScene();
    done();
  }
}

/**
 * Takes wait off the run, so wait has to work without its object. With 3 seconds, it first waits
 * 1000 ms of engine time and then for the popup's countdown of 3.
 */
async function showFightCountDown({ wait }: Run, seconds: number): Promise<void> {
  ELog.i(`${seconds}秒之后开始战斗`);
  m.ecsCtrl.resumeWorld();
  await wait(sleep(1000));
  await wait((done) => m.common_popUp_m.startTweenCountDownTime(done, seconds));
}
