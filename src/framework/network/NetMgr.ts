import { Signal } from '#engine';
import { signature } from '#src/config/signature';
import { MessageRoute, type Replies, type Requests, skarnvel_pt } from '#src/proto';
import { Module } from '../app/Module';
import { HttpContentType, type HttpHeaders } from './Http';
import { HttpRequests } from './HttpRequests';
import { LWSNet, type SocketMessage } from './LWSNet';
import {
  isHttpRoute,
  type NetCallback,
  type PushId,
  type ReplyTo,
  type RequestId,
  type RequestRecord,
} from './RequestRecord';
import { SocketRequests } from './SocketRequests';
import type { ConnectCallback } from './WebSkNet';

export type PushListener<Id extends PushId> = (message: SocketMessage<Replies[Id]>) => void;

export interface RequestOptions {
  /** The caller shows errors itself. */
  readonly notShowErr?: boolean;
  readonly headers?: HttpHeaders;
  /** Called in place of the callback when a guarded request is dropped as a repeat. */
  readonly onDropped?: () => void;
}

/** Returns a map from every message id to its classes. */
export function initRouteMap(): Map<number, MessageRoute> {
  const ids = Object.keys(skarnvel_pt).flatMap((name) => /^(?:Cs|Sc)_(\d+)$/.exec(name)?.[1] ?? []);
  return new Map(ids.map((id) => [Number(id), new MessageRoute(Number(id))]));
}

/**
 * Sends requests to the HTTP servers or the game server, and delivers the game server's pushes to their listeners.
 * Features call `askFor`, `ask`, `tell` and `onPush` instead.
 */
export class NetMgr extends Module {
  /** Emitted when a request that expects a reply has gone out over the socket. */
  readonly sent = new Signal<[RequestRecord]>();
  /** Emitted when such a request is no longer in flight: before its reply is handled, or after a time-out or a cut. */
  readonly ended = new Signal<[RequestRecord]>();

  private http: HttpRequests | undefined;
  private socket: { readonly net: LWSNet; readonly requests: SocketRequests } | undefined;
  private netHost = '';
  private netPort: number | string = '';
  private reqCount = 0;

  /** Sends a request to the game server. The game replaces it, to load what some replies need before they are asked for. */
  prepare: (record: RequestRecord, send: () => void) => void = (_record, send) => send();

  override afterStart(): void {
    this.http ??= new HttpRequests();
    if (this.socket) return;
    const net = new LWSNet(initRouteMap());
    this.socket = { net, requests: new SocketRequests(net, this.sent, this.ended) };
  }

  /**
   * Calls back with the reply, whether it reports success or not. A request without a reply is sent again after the
   * next reconnect, so the callback may be late but runs only once. It never runs for a repeat of an in-flight request
   * that is marked `@once` or `@exclusive`.
   */
  request<Id extends RequestId>(
    route: Id,
    body: Requests[Id],
    callback?: NetCallback<ReplyTo<Id>> | null,
    options?: Pick<RequestOptions, 'onDropped'>,
  ): void;
  /** Sends an HTTP request. The callback runs exactly once. */
  request(route: string, body: object, callback?: NetCallback | null, options?: RequestOptions): void;
  request(
    route: string | number,
    body: object,
    callback?: NetCallback<never> | null,
    options: RequestOptions = {},
  ): void {
    const record = this.getReq(route, body, callback as NetCallback | null | undefined, options.notShowErr);
    record.onDropped = options.onDropped;
    if (!record.route) ELog.e('route is null');
    else if (record.isHttp && this.http) this.http.send(record, options.headers);
    else if (this.socket) this.prepare(record, () => this.handleNetRequest(record));
    else ELog.e('没有初始化 请求处理模块 http 或者 net');
  }

  /** Sends a signed HTTP request. Errors are not shown; the callback must check the reply. */
  requestWithToken(route: string, body: object, callback?: NetCallback | null, type = HttpContentType.text): void {
    const options = { notShowErr: true, headers: { 'Content-Type': type } };
    this.request(route, { ...body, ...signature() }, callback, options);
  }

  /** Listens to the pushes with this id, on this and every later connection. */
  on<Id extends PushId>(id: Id, listener: PushListener<Id>, once = false, caller?: unknown): void {
    this.getNet().onSkEvent(String(id), listener, once, caller);
  }

  /** Without a listener, removes all listeners of the id. */
  off<Id extends PushId>(id: Id, listener?: PushListener<Id>, caller?: unknown): void {
    this.socket?.net.offSkEvent(String(id), listener, caller);
  }

  offAll(id: PushId): void {
    this.socket?.net.offAllSkEvent(String(id));
  }

  setNetUrl(host: string, port: number | string = ''): void {
    this.netHost = host;
    this.netPort = port;
  }

  connectNet(callback?: ConnectCallback): void {
    // Replies pending on the old connection will not arrive on the new one, which may open before the old one's close
    // event.
    this.socket?.requests.keepAll();
    this.getNet().connect(this.netHost, this.netPort, callback);
  }

  get isConnected(): boolean {
    return this.socket?.net.isConnected ?? false;
  }

  /** Whether a request over the socket is in flight. */
  get isBusy(): boolean {
    return this.socket?.requests.isBusy ?? false;
  }

  getNet(): LWSNet {
    if (!this.socket) throw new Error('netMgr has not started');
    return this.socket.net;
  }

  /** Sends a request over the socket, or resends one from `timerOutList`. */
  handleNetRequest(record: RequestRecord): void {
    this.socket?.requests.send(record);
  }

  /** The requests that wait to be sent again, by `reqId`. */
  get timerOutList(): Readonly<Record<number, RequestRecord>> {
    return this.socket?.requests.waiting ?? {};
  }

  /**
   * Call when another page has played since this one's last login. Requests to buy, start or leave something are refused
   * if they were made before, unless the server has `answered` them. Returns whether any was waiting.
   */
  refuseOutdated(answered: readonly number[]): boolean {
    return this.socket?.requests.refuseOutdated(this.reqCount, answered) ?? false;
  }

  /** Sends the waiting requests, then those of `refetch`, which are not resent themselves: it runs at each reconnect. */
  resume(refetch: () => void): void {
    for (const record of Object.values(this.timerOutList)) this.handleNetRequest(record);
    this.socket?.requests.refetch(refetch);
  }

  /** Whether one of these requests waits to be sent again. One that is merely in flight does not count. */
  isWaiting(...ids: RequestId[]): boolean {
    return Boolean(this.socket?.requests.waitingOf(ids).length);
  }

  /** Whether one of these requests has got no reply in time. It is sent again over the next connection. */
  hasTimedOut(...ids: RequestId[]): boolean {
    return this.socket?.requests.hasTimedOut(ids) ?? false;
  }

  /** Whether such a request is in flight or waits to be sent again. A poll skips its turn meanwhile. */
  isUnanswered(id: RequestId): boolean {
    return this.socket?.requests.isUnanswered(id) ?? false;
  }

  /** Discards those of these requests that wait to be sent again. Their callbacks never run. */
  abandon(...ids: RequestId[]): void {
    this.socket?.requests.abandon(ids);
  }

  protected getReq(route: string | number, data: object, cb?: NetCallback | null, notShowErr = false): RequestRecord {
    const text = String(route ?? '');
    return { reqId: ++this.reqCount, route: text, data, isHttp: isHttpRoute(text), cb: cb ?? undefined, notShowErr };
  }
}
