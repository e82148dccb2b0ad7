import type { Replies, Requests, ResData } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import { readApiReply } from './ApiReply';
import { type ErrorParams, errorText, withOrigin } from './errorText';
import { NetMgr, type PushListener } from './NetMgr';
import { NetMock } from './NetMock';
import type { NetCallback, NetResponse, PushId, ReplyTo, RequestId, RequestRecord } from './RequestRecord';
import { reflect } from './reflect';
import { SUCCESS } from './replies';

declare global {
  interface Modules {
    netMgr: NetModule;
  }
}

type FailureCallback = (code: number | undefined) => void;
/** Receives whether the request succeeded, the reply and its result code. */
type TaggedCallback<Data> = (isFine: boolean, data: Data, code: number | undefined) => void;

/** The client's entry point to the servers. Adds result checks and error display to the transport of `NetMgr`. */
export class NetModule extends NetMgr {
  static override readonly _name = 'netMgr';

  /** Left out of production builds. */
  private readonly mock = import.meta.env.DEV ? new NetMock() : undefined;

  /** Calls `success` only for result code 1. Any other code is shown to the player and passed to `failure`. */
  request2<Id extends RequestId>(
    route: Id,
    body: Requests[Id],
    success?: ((data: ReplyTo<Id>) => void) | null,
    failure?: FailureCallback | null,
  ): void;
  /** The same over HTTP. */
  request2(route: string, body: object, success?: ((data: unknown) => void) | null, failure?: FailureCallback): void;
  request2(
    route: string | number,
    body: object,
    success?: ((data: never) => void) | null,
    failure?: FailureCallback | null,
  ): void {
    this.request(String(route), body, (response, error) => {
      const { code, params } = resultOf(response);
      if (code === SUCCESS) {
        success?.(response.data as never);
        return;
      }
      if (error) showRefusal(withOrigin(error, route, code));
      else this.showNetError(code, params, route);
      failure?.(code);
    });
  }

  /** Sends a request whose errors are only logged. With `useMock`, a canned reply is used. */
  tagLogReq<Id extends RequestId>(
    route: Id,
    body: Requests[Id],
    callback?: TaggedCallback<ReplyTo<Id>> | null,
    tag?: string,
    useMock = false,
  ): void {
    if (tag) ELog.w(`【${tag}】请求${route}`);
    const onReply: NetCallback<ReplyTo<Id>> = (response) =>
      judge(response, { tag, what: '请求返回', prefix: '' }, callback);
    if (useMock) this.mockRequest(route, body, callback && onReply);
    else this.request(route, body, callback && onReply);
  }

  tagLogOn<Id extends PushId>(route: Id, callback: TaggedCallback<Replies[Id]>, tag?: string, useMock = false): void {
    if (tag) ELog.w(`【${tag}】监听:${route}`);
    const onPush: PushListener<Id> = (message) =>
      judge(
        { isHttp: false, route: message.route, data: message.data },
        { tag, what: '推送', prefix: '推送有错' },
        callback,
      );
    if (useMock) this.mockOn(route, onPush);
    else this.on(route, onPush);
  }

  /** The configured text of a result code. */
  getErrByCode(code: number | undefined, params?: ErrorParams): string | undefined {
    return errorText(code, params);
  }

  /** Shows the text of a result code as a red tip. */
  showNetError(code: number | undefined, params?: ErrorParams, route?: string | number): void {
    const text = errorText(code, params);
    if (text) {
      const shown = withOrigin(text, route, code);
      showRefusal(shown);
      console.warn(shown);
    } else if (code !== SUCCESS && !m.env.isRelease) {
      showRefusal(withOrigin('(没有文本)', route, code));
    }
  }

  /** Copies a successful reply's fields into the target, or shows the error. Returns whether it was successful. */
  copy(target: object | null | undefined, reply: object): boolean {
    const { code, params } = resultOf({ isHttp: false, route: '', data: reply });
    if (code === SUCCESS) reflect(target, reply);
    else this.showNetError(code, params);
    return code === SUCCESS;
  }

  /** Copies the source's fields that also exist in the target. */
  reflect(target: object | null | undefined, source: object | null | undefined): void {
    reflect(target, source);
  }

  setMockRequest(route: string | number, reply: unknown, delay = 100, handler?: (record: RequestRecord) => void): void {
    this.mock?.setRequest(String(route), reply, delay, handler);
  }

  setMockReqResData(route: string | number, reply: unknown): void {
    this.mock?.setReply(String(route), reply);
  }

  getMockReqResData(route: string | number): unknown {
    return this.mock?.getReply(String(route));
  }

  mockRequest<Id extends RequestId>(route: Id, body: Requests[Id], callback?: NetCallback<ReplyTo<Id>> | null): void {
    this.mock?.request(this.getReq(route, body, callback as NetCallback | null));
  }

  resMockReq(record: RequestRecord, reply: unknown, error?: string): void {
    this.mock?.reply(record, reply, error);
  }

  mockPush<Id extends PushId>(route: Id, data: Replies[Id]): void {
    this.getNet()
      .getEventMgr()
      .event(`mock${route}`, { route: String(route), data });
  }

  mockOn<Id extends PushId>(route: Id, listener: PushListener<Id>, once = false, caller?: unknown): void {
    this.getNet().onSkEvent(`mock${route}`, listener, once, caller);
  }

  mockOff<Id extends PushId>(route: Id, listener?: PushListener<Id>, caller?: unknown): void {
    this.getNet().offSkEvent(`mock${route}`, listener, caller);
  }

  mockOffAll(route: PushId): void {
    this.getNet().offAllSkEvent(`mock${route}`);
  }
}

interface Result {
  readonly code: number | undefined;
  readonly params?: ErrorParams;
}

/** A reply without a result record counts as a success. */
function resultOf({ isHttp, data }: NetResponse): Result {
  if (isHttp) return { code: readApiReply(data).status?.code };
  if (!data) return { code: undefined };
  const { res } = data as { readonly res?: Partial<ResData> };
  return { code: res?.result ?? SUCCESS, params: res?.param ?? [] };
}

interface LogWords {
  readonly tag: string | undefined;
  readonly what: string;
  readonly prefix: string;
}

function judge<Data>(
  response: NetResponse<Data>,
  { tag, what, prefix }: LogWords,
  callback?: TaggedCallback<Data> | null,
): void {
  const { route, data } = response;
  if (tag) ELog.w(`【${tag}】${route}:${what}`, data);
  const { code } = resultOf(response);
  if (code !== SUCCESS) {
    ELog.e(`${tag ? `【${tag}】` : ''}${prefix}route=${route},resCode=${code}::${errorText(code)}`);
  }
  callback?.(code === SUCCESS, data, code);
}
