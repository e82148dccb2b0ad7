import { isEqual } from 'es-toolkit';
import type { Signal } from '#engine';
import { IdentityMsg, NetProtoCode, requestGuards, timelyRequests } from '#src/proto';
import { withoutSecrets } from '../app/Log';
import { LineWatch } from './LineWatch';
import type { LWSNet, SocketMessage } from './LWSNet';
import { type RequestRecord, refuseUnsent } from './RequestRecord';
import { SocketEventType } from './WebSkNet';

const TIME_OUT_MS = 10_000;
/** The server's result code. */
const LOGGED_IN_ELSEWHERE = 4;
/** Requests that are never resent, because a new connection starts with its own login and heartbeat. */
const neverAgain: ReadonlySet<number> = new Set(
  [NetProtoCode.LoginProto, NetProtoCode.CreateRoleProto, NetProtoCode.HeartBeatProto].map(({ id }) => id),
);
const isOfConnection = ({ route }: RequestRecord): boolean => neverAgain.has(Number(route));

/** Whether the marks in `proto/` forbid sending both. */
function repeats(record: RequestRecord, earlier: RequestRecord): boolean {
  if (record === earlier || record.route !== earlier.route) return false;
  const guard = requestGuards[record.route];
  return guard === 'exclusive' || (guard === 'once' && isEqual(record.data, earlier.data));
}

/** Sends requests over the socket. A request without a reply is kept until the player has logged in again. */
export class SocketRequests {
  /** Requests that wait to be sent again, by `reqId`. */
  readonly waiting: Record<number, RequestRecord> = {};
  private readonly inFlight = new Set<RequestRecord>();
  /** Requests that have got no reply in time on the current connection. */
  private readonly timedOut = new Set<RequestRecord>();
  private readonly watch: LineWatch;
  private isRefetching = false;
  /** Whether another page has played since the player wanted this. */
  private isOutdated = (_: RequestRecord): boolean => false;

  constructor(
    private readonly net: LWSNet,
    private readonly sent: Signal<[RequestRecord]>,
    private readonly ended: Signal<[RequestRecord]>,
  ) {
    this.watch = new LineWatch(net, () => this.isBusy);
    net.onSkEvent(SocketEventType.ON_CLOSE, this.keepAll, false, this);
  }

  get isBusy(): boolean {
    return this.inFlight.size > 0;
  }

  /** A guarded request that repeats one in flight is dropped, and its callback never runs. */
  send(record: RequestRecord): void {
    if (this.isOutdated(record)) {
      this.refuse(record);
      return;
    }
    record.isRefetch ??= this.isRefetching;
    if ([...this.inFlight].some((earlier) => repeats(record, earlier))) {
      this.forget(record);
      record.onDropped?.();
      return;
    }
    // Otherwise every tap during an outage would be paid for after the reconnect.
    for (const earlier of Object.values(this.waiting)) {
      if (!repeats(record, earlier)) continue;
      if (isEqual(record.data, earlier.data)) record.frameId ??= earlier.frameId;
      this.forget(earlier);
    }
    if (!this.net.isConnected) {
      this.keep(record);
      return;
    }
    const onReply = (message: SocketMessage): void => {
      this.forget(record);
      record.cb?.({ isHttp: false, route: record.route, data: message.data });
    };
    record.frameId = this.net.request(Number(record.route), record.data, record.cb && onReply, record.frameId);
    if (record.frameId) this.await(record);
    else this.forget(record);
  }

  /**
   * Runs what fetches everything anew after a reconnect. If the next connection is lost too, it runs again, so its
   * requests are not resent.
   */
  refetch(fetchAll: () => void): void {
    this.isRefetching = true;
    try {
      fetchAll();
    } finally {
      this.isRefetching = false;
    }
  }

  /** Call when the connection is lost. Queues all in-flight requests for resending. */
  keepAll(): void {
    this.watch.stop();
    for (const record of this.inFlight) this.keep(record);
    this.timedOut.clear();
  }

  /**
   * Call when another page has played since the requests up to `last` were made. Refuses what the player wants no more,
   * except for the frames in `answered`, which only fetch their reply. Returns whether any was waiting.
   */
  refuseOutdated(last: number, answered: readonly number[]): boolean {
    this.isOutdated = ({ reqId, route, frameId = 0 }) =>
      reqId <= last && timelyRequests.has(Number(route)) && !answered.includes(frameId);
    const outdated = Object.values(this.waiting).filter(this.isOutdated);
    for (const record of outdated) this.refuse(record);
    return outdated.length > 0;
  }

  /** Returns the waiting requests with one of these message ids. */
  waitingOf(ids: readonly number[]): RequestRecord[] {
    return Object.values(this.waiting).filter(({ route }) => ids.includes(Number(route)));
  }

  /** Whether a request with this message id has no reply yet, be it in flight or waiting. */
  isUnanswered(id: number): boolean {
    return [...this.inFlight, ...Object.values(this.waiting)].some(({ route }) => Number(route) === id);
  }

  /** Whether one of these requests has got no reply in time on the current connection. */
  hasTimedOut(ids: readonly number[]): boolean {
    return [...this.timedOut].some(({ route }) => ids.includes(Number(route)));
  }

  /** Gives up the waiting requests with these message ids, as if they had been dropped. */
  abandon(ids: readonly number[]): void {
    for (const record of this.waitingOf(ids)) {
      this.forget(record);
      record.onDropped?.();
    }
  }

  private await(record: RequestRecord): void {
    clearTimeout(record.timeOutId);
    this.inFlight.add(record);
    this.watch.start();
    this.sent.dispatch(record);
    // These last until their reply or the end of the connection.
    if (isOfConnection(record)) return;
    record.timeOutId = setTimeout(() => {
      ELog.e(`!!!!!!!!!!!!请求超时,路由：${record.route}，数据：`, loggedBody(record));
      this.keep(record);
      this.timedOut.add(record);
    }, TIME_OUT_MS);
  }

  private keep(record: RequestRecord): void {
    this.endWait(record);
    if (!record.isRefetch && !isOfConnection(record)) this.waiting[record.reqId] ??= record;
  }

  private refuse(record: RequestRecord): void {
    this.forget(record);
    refuseUnsent(record, LOGGED_IN_ELSEWHERE);
  }

  private forget(record: RequestRecord): void {
    this.endWait(record);
    delete this.waiting[record.reqId];
  }

  private endWait(record: RequestRecord): void {
    clearTimeout(record.timeOutId);
    record.timeOutId = undefined;
    this.timedOut.delete(record);
    if (this.inFlight.delete(record)) this.ended.dispatch(record);
  }
}

/** The identity request consists of the player's real name and card number, so none of it is logged. */
const loggedBody = ({ route, data }: RequestRecord): unknown =>
  Number(route) === IdentityMsg.register ? '***' : withoutSecrets(data);
