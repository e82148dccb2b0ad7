import { guarded } from '#engine';
import { showEnding } from '#src/Bus/Common/showEnding';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { OTHER_RELEASE } from '#src/config/release';
import type { EGFApp } from '#src/framework/app/EGFApp';
import { withoutSecrets } from '#src/framework/app/Log';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { onPush } from '#src/framework/network/onPush';
import { ask, isFine, SUCCESS, showFailure } from '#src/framework/network/replies';
import { SocketEventType } from '#src/framework/network/WebSkNet';
import { Record } from '#src/framework/platform/Record';
import { EPostStep } from '#src/framework/startup/EPostStep';
import { ServerTime } from '#src/framework/time/ServerTime';
import { LoginMsg, type Sc_10010001 } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { CutFights, type Resume } from './CutFights';
import { openFirstScene } from './firstScene';
import { afterLoginCalls, beforeLoginCalls, callManagers } from './loginCalls';

type Done = (isFine: boolean) => void;

const NO_ROLE = 100;
const HAS_ROLE = 17;
const PLAYED_ELSEWHERE = '你已在其他设备上继续游戏，<br>这里未完成的操作已取消。';

function finishAll(waiting: Done[], isFine: boolean): void {
  for (const done of waiting.splice(0)) done(isFine);
}

/** Also true while the result of a fight is shown. */
const isInFight = (): boolean =>
  m.main_m.curViewState === MainViewState.NONE || Boolean(m.battle_m.cmdFightCtrl.fightState);

/** Returns the request fields that identify the account and its channel. */
function accountFields() {
  const { curServer, account_id } = m.login;
  const { imei, sdk } = m.env.env;
  return {
    account_id,
    game_channel_id: curServer?.game_channel_id ?? 0,
    channel_id: curServer?.channel_id ?? 0,
    equipment_id: imei,
    token: sdk?.token ?? '',
  };
}

/** The login flow, from the chosen game server to the first scene. */
export class LoginFlow {
  /** True once the first scene is shown. */
  isLoginEnd = false;
  /** True if a fight outlived the last connection and resumes after the login. The server reports it at every login. */
  isReconnect = false;
  /** True if the last login found no role for the account. */
  hasNoRole = false;
  /** True if the last login was refused because the server plays another release than this page. */
  isOutdated = false;

  readonly fights = new CutFights();

  private isNew = false;
  /** True if another page has played since this one was last connected. */
  private isReplaced = false;
  private replacesOwn = false;
  /** The number of this page's turn, by which the server sees whether another page has played since the last login. */
  private turn = 0;
  private isLoggedIn = false;
  /** Callbacks of pending logins. Those whose request was lost with the connection get the next login's result. */
  private readonly awaitingLogin: Done[] = [];
  private readonly awaitingRole: Done[] = [];
  private isListening = false;
  private isFilled = false;

  constructor(
    private readonly app: EGFApp,
    private readonly onClosed: (event: unknown) => void,
    private readonly onOutdated: () => void,
  ) {}

  /** Returns whether the last login was for an account without a role, or with a role just created. */
  readonly isNewPlayer = (): boolean => this.isNew;

  /** True while the login awaits its reply. Pushes that arrive meanwhile belong to the login. */
  get isLoggingIn(): boolean {
    return this.awaitingLogin.length > 0;
  }

  /** False on the login screen, where the player connects by entering a server. */
  get needsConnection(): boolean {
    return this.isLoggedIn || this.isLoggingIn || this.awaitingRole.length > 0;
  }

  readonly connectNet = (done: Done): void => {
    this.isReconnect = false;
    this.isReplaced = false;
    this.fights.hold(undefined);
    const { host, port } = m.login.curServer ?? {};
    if (!host) {
      done(false);
      return;
    }
    m.netMgr.setNetUrl(host, port);
    m.netMgr.connectNet(done);
  };

  readonly connectSvr = (done: Done): void => {
    this.connectNet((isConnected) => {
      if (isConnected) {
        this.doBeforeLoginGame();
        done(true);
        return;
      }
      done(false);
      const fault = m.login.curServer?.host ? '连接服务器失败' : '服务器host为空';
      D2TweenEffectUtil.showTipsDownToUp(fault, 30, true);
    });
  };

  /** Also succeeds if the account has no role yet; check `isNewPlayer` for that. */
  readonly loginSvr = async (isNewPlayer: boolean, done: Done): Promise<void> => {
    const { curServer } = m.login;
    const login = {
      ...accountFields(),
      server_id: curServer?.server_id ?? 0,
      node_server_id: curServer?.id ?? 0,
      turn: this.turn,
    };
    ELog.i('登陆服务器：', withoutSecrets(login));
    this.isNew = isNewPlayer;
    this.hasNoRole = false;
    this.awaitingLogin.push(done);
    void ServerTime.sync();
    const reply = await ask(LoginMsg.LoginProto, login);
    const { result } = reply.res;
    this.hasNoRole = result === NO_ROLE;
    this.isOutdated = result === OTHER_RELEASE;
    if (result === SUCCESS) {
      this.turn = reply.turn;
      this.onLoggedIn(reply);
    } else if (result === NO_ROLE) this.isNew = true;
    else if (!this.isOutdated) showFailure(reply);
    this.isLoggedIn = result === SUCCESS || result === NO_ROLE;
    finishAll(this.awaitingRole, result === SUCCESS);
    finishAll(this.awaitingLogin, this.isLoggedIn);
    if (this.isOutdated) this.onOutdated();
  };

  readonly createPlayer = async (nickname: string, heroId: number, done: Done): Promise<void> => {
    this.awaitingRole.push(done);
    const reply = await ask(LoginMsg.CreateRoleProto, { ...accountFields(), nickname, hero_id: heroId });
    // Another device has made the account's role meanwhile. The next login brings it.
    const hasRole = isFine(reply) || reply.res.result === HAS_ROLE;
    if (!hasRole) showFailure(reply);
    finishAll(this.awaitingRole, hasRole);
  };

  /** Listeners outlive the connection, so they are added only once per page load. */
  readonly doBeforeLoginGame = (): void => {
    if (this.isListening) return;
    this.isListening = true;
    m.netMgr.getNet().onSkEvent(SocketEventType.ON_CLOSE, this.onClosed);
    m.gEventMgr.on(LOGIN_END_EVENT, this.fights.resumeHeld, this.fights);
    onPush(LoginMsg.pageReplaced, ({ answered }) => {
      this.isReplaced = true;
      if (m.netMgr.refuseOutdated(answered)) showEnding(PLAYED_ELSEWHERE);
    });
    callManagers(beforeLoginCalls);
    this.app.beforeLogin();
    m.task_m.onTaskComplete.add(m.YMain.taskFinishPopout);
  };

  /** Runs a second time only if the connection was lost before the first scene. The features are started only once. */
  readonly doAfterLoginGame = (reply: Sc_10010001): void => {
    const { YMain, task_m, maincity_m } = m;
    YMain.createTime = reply.create_time;
    YMain.upLevelTime = reply.uplevel_time || -1;
    YMain.StartHeartBeat();
    ServerTime.init();
    const task = task_m.mainTask;
    ELog.w('登录结束,任务id', task?.t_tabid);
    const lastNewbieTask = maincity_m.getNewerEndTaskId();
    if (task && lastNewbieTask !== undefined && task.t_tabid <= lastNewbieTask) maincity_m.enableNewerScene();
    YMain.initPlayer(reply.role_info);
    // This unlocks functions by server day, and their features need the heroes loaded above.
    ServerTime.inst.updateOpenTime(reply.open_time, reply.time_zone);
    this.app.afterLogin();
    if (this.isFilled) return;
    this.isFilled = true;
    callManagers(afterLoginCalls);
    Record.inst.afterLogin();
  };

  readonly showScene = async (): Promise<void> => {
    m.login.pushStepData(EPostStep.fight);
    await openFirstScene(this.isReconnect);
    m.resMgr.startGc();
    this.isLoginEnd = true;
    m.gEventMgr.event(LOGIN_END_EVENT);
  };

  /**
   * Call this from the push that reports a running fight. `resume` runs once the current login has finished. Set
   * `replacesOwn` if it also ends the fight that the page still shows, or leads to the camp that it shows.
   */
  readonly resumeFight = (resume: Resume, replacesOwn = false): void => {
    this.isReconnect = true;
    this.replacesOwn = replacesOwn;
    this.fights.hold(resume);
    if (!m.YMain.isLoginEnd || this.isLoggingIn) return;
    this.fights.closeShown();
    void this.fights.resumeHeld();
  };

  /** During the first login the start-up shows the scene itself, once everything is loaded. */
  private onLoggedIn(reply: Sc_10010001): void {
    if (!this.isLoginEnd) {
      this.doAfterLoginGame(reply);
      return;
    }
    ServerTime.inst.updateOpenTime(reply.open_time, reply.time_zone);
    m.YMain.StartHeartBeat();
    guarded(() => m.YMain.updatePlayer(reply.role_info));
    const hasLostFight = this.fights.closeShown();
    // Another page has begun a fight, and this one still plays its own. Both would run in one scene.
    const hasTwo = this.isReconnect && this.isReplaced && !this.replacesOwn && !hasLostFight && isInFight();
    if (hasTwo) m.preLoad.reload();
    else if (this.isReconnect) void this.showScene();
    else if (hasLostFight) void m.main_m.showMainScene();
  }
}
