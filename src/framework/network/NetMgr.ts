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

/** Message id → its classes, for every message there is. */
export function initRouteMap(): Map<number, MessageRoute> {
  const ids = Object.keys(skarnvel_pt).flatMap((name) => /^(?:Cs|Sc)_(\d+)$/.exec(name)?.[1] ?? []);
  return new Map(ids.map((id) => [Number(id), new MessageRoute(Number(id))]));
}

/** Brings requests to the HTTP servers or the game server, and the game server's pushes to their listeners. */
export class NetMgr extends Module {
  private http: HttpRequests | undefined;
  private socket: { readonly net: LWSNet; readonly requests: SocketRequests } | undefined;
  private netHost = '';
  private netPort: number | string = '';
  private reqCount = 0;

  override afterStart(): void {
    this.http ??= new HttpRequests();
    if (this.socket) return;
    const net = new LWSNet(initRouteMap());
    this.socket = { net, requests: new SocketRequests(net) };
  }

  /**
   * The callback comes with the answer, whatever that says. Without an answer the request is sent again after the next
   * reconnect, so the callback may come late, but only once. It never comes for a repeat of a request that is marked
   * `@once` or `@exclusive` and still in flight.
   */
  request<Id extends RequestId>(
    route: Id,
    body: Requests[Id],
    callback?: NetCallback<ReplyTo<Id>> | null,
    options?: Pick<RequestOptions, 'onDropped'>,
  ): void;
  /** Over HTTP, where the callback comes once. */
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
    else if (this.socket) this.handleNetRequest(record);
    else ELog.e('没有初始化 请求处理模块 http 或者 net');
  }

  /** Over HTTP and signed. Errors aren't shown: the callback judges the answer. */
  requestWithToken(route: string, body: object, callback?: NetCallback | null, type = HttpContentType.text): void {
    const options = { notShowErr: true, headers: { 'Content-Type': type } };
    this.request(route, { ...body, ...signature() }, callback, options);
  }

  /** Listens to what comes unasked under this id. */
  on<Id extends PushId>(id: Id, listener: PushListener<Id>, once = false, caller?: unknown): void {
    if (this.isConnected) this.getNet().onSkEvent(String(id), listener, once, caller);
    else ELog.e('网络没连接');
  }

  /** Without a listener all of the id go. */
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
    // What the old connection owes won't come over the new one, which may replace it before its close is told.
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

  /** Sends a request over the socket; also one that waits in `timerOutList`. */
  handleNetRequest(record: RequestRecord): void {
    this.socket?.requests.send(record);
  }

  /** The requests without answer, by their `reqId`. */
  get timerOutList(): Readonly<Record<number, RequestRecord>> {
    return this.socket?.requests.waiting ?? {};
  }

  /** Whether one of these requests waits to be sent again. One that is merely in flight does not count. */
  isWaiting(...ids: RequestId[]): boolean {
    return Boolean(this.socket?.requests.waitingOf(ids).length);
  }

  /** Whether such a request is in flight or waits to be sent again. A poll skips its turn meanwhile. */
  isUnanswered(id: RequestId): boolean {
    return this.socket?.requests.isUnanswered(id) ?? false;
  }

  /** Gives up those of these requests that wait to be sent again. Their callbacks never come. */
  abandon(...ids: RequestId[]): void {
    this.socket?.requests.abandon(ids);
  }

  protected getReq(route: string | number, data: object, cb?: NetCallback | null, notShowErr = false): RequestRecord {
    const text = String(route ?? '');
    return { reqId: ++this.reqCount, route: text, data, isHttp: isHttpRoute(text), cb: cb ?? undefined, notShowErr };
  }
}
