/*
 * Sends the login screen's requests for notices, server lists and progress reports. Both server
 * requests go through `ask`, which compares the status code with the one that the route uses for
 * success, and their results are written to the shared `LoginCache` before the caller is told.
 * Only the server history is requested again after a missing answer.
 */
import { timer } from '#engine';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showLoadFailure } from '#src/ui/tips/refusals';
import { type ApiReply, fieldsOf, readApiReply } from '../network/ApiReply';
import { HttpContentType } from '../network/Http';
import type { EPostStep } from '../startup/EPostStep';
import { getItem, setItem } from '../util/storage';
import type { LoginCache } from './LoginCache';
import { readServers } from './ServerRecord';

const NOTICE_KEY = 'noticeId';

export interface Notice {
  readonly id: number;
  /** The text, with UBB tags. */
  readonly text: string;
}

const FIRST_PAUSE_MS = 1000;
/**
 * The pauses between attempts double up to this limit: 1, 2, 4, 8 and then 8 seconds again.
 */
const LONGEST_PAUSE_MS = 8000;

/** Login requests to the API server. */
export class LoginProxy {
  constructor(private readonly cache: LoginCache) {}

  /** With `onlyNew`, calls back only for a notice that this device has not shown yet. */
  reqNotice(callback: (notice: Notice) => void, onlyNew = false): void {
    m.netMgr.requestWithToken('Index/index/announcement', channel(), ({ data }) => {
      if (!data) {
        // A failure is shown only if the notice was asked for, not during the check for new ones.
        if (!onlyNew) showLoadFailure();
        return;
      }
      const { id, text } = fieldsOf(data);
      // A missing or non-numeric id becomes 0, which `reqNotice` treats as no new notice.
      const notice = { id: Number(id) || 0, text: String(text ?? '') };
      const isSeen = getItem(NOTICE_KEY) === String(notice.id);
      if (onlyNew && isSeen) return;
      // The id is stored before the callback, so the next `onlyNew` check skips this notice.
      setItem(NOTICE_KEY, String(notice.id));
      // Notice 0 is still passed on when `onlyNew` is false.
      if (!onlyNew || notice.id) callback(notice);
    });
  }

  /**
   * Fetches the servers that the player has played on, and the server count. Nobody can enter the game without them, so
   * the request is repeated until the server answers.
   */
  reqHistServerList(callback: () => void, pause = FIRST_PAUSE_MS): void {
    // Drops a repeat that is still waiting, so that a new call does not leave two chains of
    // attempts running.
    timer.clearAll(this);
    const repeat = () => this.reqHistServerList(callback, Math.min(2 * pause, LONGEST_PAUSE_MS));
    const body = { account_id: m.platform.data.openId, ...channel() };
    this.ask(
      'index/Server/getServerHistory',
      body,
      { success: 10200, log: 'getServerHistory', tip: '历史服务器列表' },
      (data) => {
        const { value, total, limit, hasHist } = fieldsOf(data);
        this.cache.updateHistServerList({
          servers: readServers(value),
          total: Number(total) || 0,
          limit: Number(limit) || 0,
          hasHist: Boolean(hasHist),
        });
        // The cache is already updated here, so the caller can read the new groups and selection
        // from it.
        callback();
      },
      () => timer.once(pause, this, repeat),
    );
  }

  /** Pages count from 1. */
  reqServerList(page: number, callback: () => void): void {
    const body = { page, ...channel(), imei: m.env.env.imei };
    // The success code differs by route: 1 here, 10200 for the history.
    this.ask('Index/Server/ServerList', body, { success: 1, log: 'serverList', tip: '服务器列表' }, (data) => {
      // The list sits in a field `data` inside the reply's own `data`.
      this.cache.updateServerList(page, readServers(fieldsOf(data).data));
      callback();
    });
  }

  /** Reports how far the player got. All values are sent as strings. */
  pushStepData(step: EPostStep): void {
    const { pubVer, pubTime, env } = m.env;
    // `env.sys` is spread first, so the fields below win if a name occurs in both.
    const data = {
      ...env.sys,
      step: String(step),
      uid: m.platform.data.openId,
      imei: env.imei,
      time: String(Math.floor(Date.now() / 1000)),
      game_version: `${pubVer}-${pubTime}`,
      uid_create_time: '1',
    };
    m.netMgr.requestWithToken('index/index/pushStepData', { data }, null, HttpContentType.json);
  }

  private ask(
    route: string,
    body: object,
    { success, log, tip }: { readonly success: number; readonly log: string; readonly tip: string },
    callback: (data: ApiReply['data']) => void,
    onNoAnswer?: () => void,
  ): void {
    m.netMgr.requestWithToken(
      route,
      body,
      (response, error) => {
        if (!m.env.isRelease) ELog.d(`${log} res:`, response.data);
        const { status, data } = readApiReply(response.data);
        if (status?.code === success) {
          callback(data);
          return;
        }
        // Shows the server's message, or the request's error if the reply has no status or
        // message.
        D2TweenEffectUtil.showTipsDownToUp(`${tip}返回：${status?.msg ?? error}`);
        // A reply with another code counts as an answer: the tip is shown, but neither callback
        // runs. Only a reply without a status leads to `onNoAnswer`.
        if (!status) onNoAnswer?.();
      },
      HttpContentType.json,
    );
  }
}

function channel(): object {
  const { channel_id, game_channel_id } = m.env.env;
  return { channel_id, game_channel_id };
}
