/*
 * Links the game to the publisher in two ways. Sign-in and word filtering are HTTP requests
 * through `m.netMgr`, whose replies count as good only with the success code and the expected
 * field. Payment, agreement, role reports and the account check are handed to `m.env`, which
 * passes them on to the shell.
 */
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { EEnvFunc, type PayCallback } from '../env/Env';
import { fieldsOf, readApiReply } from '../network/ApiReply';
import { HttpContentType } from '../network/Http';
import { BaseSDK } from './BaseSDK';

const SUCCESS = 10200;
const AUTH = 'index/gamevro/auth';
const FILTER = 'index/gamevro/filterWord';

/** The publisher's channel SDK: its account service and the related functions of the native shell. */
export class PublisherSDK extends BaseSDK {
  init(): void {
    // The base constructor calls this, possibly before the managers exist, so `m.env` is looked up
    // only when the back key is pressed.
    if (globalThis.nativeShell) globalThis.nativeShell.onBackKey = () => m.env.execFunc(EEnvFunc.exitDialog);
  }

  /** Asks the account service which account the token belongs to. */
  token2OpenId(token: string, callback: (openId: string, error?: string) => void): void {
    this.token = token;
    const { pid, channel_id, game_channel_id } = m.env.env;
    const body = { tokenvro: token, pid, channel_id, game_channel_id };
    m.netMgr.requestWithToken(
      AUTH,
      body,
      (response) => {
        const reply = readApiReply(response.data);
        const code = reply.status?.code;
        ELog.i(`接口返回：${AUTH},ret=${code}`);
        const { uid, msg } = fieldsOf(reply.data);
        // A success code without a `uid` counts as a failure too. Callers recognise failure by the
        // empty id and the error text, which falls back from the data's message to the status
        // message to a general one.
        if (code === SUCCESS && uid) callback(String(uid));
        else callback('', String(msg || reply.status?.msg || '网络错误'));
      },
      HttpContentType.json,
    );
  }

  /** Calls back with the text, its forbidden words masked. If the service fails, the text is unchanged. */
  textFilter(text: string, callback: (text: string) => void): void {
    m.netMgr.requestWithToken(
      FILTER,
      { word: text },
      (response) => {
        const { status, data } = readApiReply(response.data);
        ELog.i(`接口返回：${FILTER},code=${status?.code},msg=${status?.msg}`);
        const { word } = fieldsOf(data);
        // Only the type is checked, so an empty filtered word is still accepted as a result.
        if (status?.code === SUCCESS && typeof word === 'string') {
          callback(word);
          return;
        }
        ELog.e(`接口失败：${FILTER}, err=${JSON.stringify(status)}`);
        D2TweenEffectUtil.showTipsDownToUp(`filterWord：${JSON.stringify(status)}`);
        callback(text);
      },
      HttpContentType.json,
    );
  }

  recharge(order: object, callback: PayCallback): void {
    m.env.recharge(order, callback);
  }

  showUAgreement(): void {
    m.env.execFunc(EEnvFunc.showUAgreement);
  }

  recordRole(report: object): void {
    m.env.execFuncValue(EEnvFunc.recordRole, JSON.stringify(report));
  }

  checkAccount(): void {
    m.env.execFunc('checkAccount');
  }
}
