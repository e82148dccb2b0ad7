import { askToOpen } from '#src/Bus/Common/askToOpen';
import { OutLineDropUIView } from '#src/Bus/HangUp/OutLineDropUIView';
import { TopFrameUIView } from '#src/Bus/MainView/TopFrameUIView';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor, isFine } from '#src/framework/network/replies';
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

  /** Resolves with the reply, even if the server refuses. */
  reqStopMainBattle(stageId: number, warRes: number): Promise<Sc_10040003> {
    return ask(StageMsg.StopBattleProto, { customs_id: stageId, war_res: warRes });
  }

  async getMissionBattleData(instanceId: number): Promise<Pt_war_command | null> {
    const reply = await ask(TaskMsg.fight, { mis_instance_id: instanceId });
    if (isFine(reply)) return reply.war_command;
    ELog.e('获取战斗数据出错', m.st.errorCodeTips(reply.res.result));
    refuseBy(reply.res);
    return null;
  }

  /** Resolves with the reply, even if the server refuses. */
  reqMissionRes(task_id: number): Promise<Sc_10150010> {
    return ask(TaskMsg.settleFight, { task_id });
  }

  async goNextChapter(): Promise<Sc_10040010 | undefined> {
    const reply = await ask(StageMsg.nextChapter, { id: 0 });
    return isFine(reply) ? reply : undefined;
  }

  /** Fetches and shows the idle rewards. */
  async showFieldAward(): Promise<void> {
    const reply = await askToOpen(OutLineDropUIView, askFor(StageMsg.hangUpAward, { id: 0 }));
    if (!reply) return;
    OutLineDropUIView.outLineDrop = reply;
    await m.uiMgr.showUI(OutLineDropUIView);
  }

  async getAward(): Promise<boolean> {
    if (!(await askFor(StageMsg.collectHangUp, { id: 0 }))) return false;
    TopFrameUIView.hand_time = 0;
    return true;
  }

  /** Turns auto-melting of unneeded equipment on or off. Resolves to whether the server accepted. */
  async autoResolve(is_auto: 0 | 1): Promise<boolean> {
    return Boolean(await askFor(StageMsg.setAutoMelt, { is_auto }));
  }

  listenHangUpExpUpdate(callback: (push: Sc_10040007) => void): void {
    onPush(StageMsg.ListenHangUpExpProto, callback);
  }
}
