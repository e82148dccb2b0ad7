import { defaultBody, type Replies, type Requests } from '#src/proto';

export type RequestId = keyof Requests;
export type PushId = keyof Replies;
/** The reply type of a request. */
export type ReplyTo<Id> = Id extends PushId ? Replies[Id] : undefined;

/** A reply as passed to the request's callback. */
export interface NetResponse<Data = unknown> {
  readonly isHttp: boolean;
  readonly route: string;
  readonly data: Data;
}

/** HTTP requests also pass an error text, if something went wrong, and the browser's event. */
export type NetCallback<Data = unknown> = (response: NetResponse<Data>, error?: string, event?: unknown) => void;

/** A request that is in flight or waiting to be sent again. */
export interface RequestRecord {
  /** The manager's own id for the request, unrelated to the request id in frames. */
  readonly reqId: number;
  readonly route: string;
  readonly data: object;
  readonly isHttp: boolean;
  cb?: NetCallback | undefined;
  readonly notShowErr: boolean;
  /** Called in place of `cb` when the request is dropped as a repeat. */
  onDropped?: (() => void) | undefined;
  /** The request id of the first frame. Resending reuses it, so that the server recognizes the repeat. */
  frameId?: number | undefined;
  /** Set if the next reconnect makes this request anew. */
  isRefetch?: boolean | undefined;
  timeOutId?: ReturnType<typeof setTimeout> | undefined;
}

/** Calls back as if the server had refused the request. */
export function refuseUnsent({ route, cb }: RequestRecord, result: number): void {
  const name = `Sc_${route}` as 'Sc_10370002';
  cb?.({ isHttp: false, route, data: defaultBody(name, { res: { result } }) });
}

/** "Index/User/find" goes over HTTP, 10010001 over the socket. */
export const isHttpRoute = (route: string): boolean => route.indexOf('/') > 0;
