import { OutLineDropUIView } from '#src/Bus/HangUp/OutLineDropUIView';
import { TopFrameUIView } from '#src/Bus/MainView/TopFrameUIView';
import { ask, isFine } from '#src/framework/network/replies';
import {
  type Pt_war_command,
  type Sc_10040002,
  type Sc_10040003,
  type Sc_10040007,
  type Sc_10040010,
  type Sc_10150010,
  StageMsg,
  TaskMsg,
} from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { WarResult } from './battleTypes';

/** Sends the requests for main-line and task fights. */
export class BattleModel {
  /** Fetches the report of the current stage's fight. Shows the reason and rejects if the server sends none. */
  async getMainLineBattleData(mapPosIndex: number): Promise<Sc_10040002> {
    const reply = await ask(StageMsg.StartBattleProto, { map_pos_index: mapPosIndex });
    if (reply && isFine(reply)) return reply;
    const text = m.st.errorCodeTips(reply?.res.result);
    ELog.e('请求主线副本战报失败', text);
    refuseBy(reply?.res);
    throw new Error(text);
  }

  /** The callback is also called when the server refuses, unless the refusal has no error code. */
  reqStopMainBattle(stageId: number, warRes: number, callback: (reply?: Sc_10040003) => void): void {
    m.netMgr.request(StageMsg.StopBattleProto, { customs_id: stageId, war_res: warRes }, ({ data }) => {
      const newest = warRes > WarResult.WON ? stageId : stageId + 1;
      ELog.i(`战斗结束,  当前挑战的关卡id:${stageId}结果（1胜利2失败）：${warRes}最新关卡：${newest}`);
      callback(data?.res.result ? data : undefined);
    });
  }

  getMissionBattleData(instanceId: number, callback: (report?: Pt_war_command | null) => void): void {
    m.netMgr.request(TaskMsg.fight, { mis_instance_id: instanceId }, ({ data }) => {
      if (data && isFine(data)) {
        callback(data.war_command);
        return;
      }
      const text = m.st.errorCodeTips(data?.res.result);
      ELog.e('获取战斗数据出错', text);
      refuseBy(data?.res);
      callback();
    });
  }

  reqMissionRes(taskId: number, callback: (reply?: Sc_10150010) => void): void {
    m.netMgr.request(TaskMsg.settleFight, { task_id: taskId }, ({ data }) =>
      callback(data?.res.result ? data : undefined),
    );
  }

  goNextChapter(): Promise<Sc_10040010 | undefined> {
    return new Promise((done) => {
      m.netMgr.tagLogReq(StageMsg.nextChapter, { id: 0 }, (isOk, reply) => done(isOk ? reply : undefined), '下一章');
    });
  }

  /** Fetches and shows the idle rewards. */
  showFieldAward(): Promise<void> {
    return new Promise((done) => {
      m.netMgr.tagLogReq(StageMsg.hangUpAward, { id: 0 }, async (isOk, reply, code) => {
        if (isOk) {
          OutLineDropUIView.outLineDrop = reply;
          await m.uiMgr.showUI(OutLineDropUIView);
        } else {
          m.netMgr.showNetError(code);
        }
        done();
      });
    });
  }

  getAward(onDone?: () => void): Promise<void> {
    return new Promise((done) => {
      m.netMgr.tagLogReq(StageMsg.collectHangUp, { id: 0 }, (isOk, _, code) => {
        if (!isOk) m.netMgr.showNetError(code);
        else {
          TopFrameUIView.hand_time = 0;
          onDone?.();
        }
        done();
      });
    });
  }

  /** Turns auto-melting of unneeded equipment on or off. Resolves to whether the server accepted. */
  autoResolve(isAuto: 0 | 1): Promise<boolean> {
    return new Promise((done) => {
      m.netMgr.tagLogReq(StageMsg.setAutoMelt, { is_auto: isAuto }, (isOk, _, code) => {
        if (!isOk) m.netMgr.showNetError(code);
        done(isOk);
      });
    });
  }

  listenHangUpExpUpdate(callback: (push: Sc_10040007) => void): void {
    m.netMgr.tagLogOn(StageMsg.ListenHangUpExpProto, (_, push) => callback(push), '监听挂机经验值增長速率的推送:');
  }
}
