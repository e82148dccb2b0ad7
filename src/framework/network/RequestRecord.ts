import type { Replies, Requests } from '#src/proto';

export type RequestId = keyof Requests;
export type PushId = keyof Replies;
/** What a request is answered with. */
export type ReplyTo<Id> = Id extends PushId ? Replies[Id] : undefined;

/** An answer as the callback of its request gets it. */
export interface NetResponse<Data = unknown> {
  readonly isHttp: boolean;
  readonly route: string;
  readonly data: Data;
}

/** Over HTTP with an error text, if something went wrong, and the page's own event. */
export type NetCallback<Data = unknown> = (response: NetResponse<Data>, error?: string, event?: unknown) => void;

/** A request on its way, or waiting to be sent again. */
export interface RequestRecord {
  /** The manager's own number; frames have other ones. */
  readonly reqId: number;
  readonly route: string;
  readonly data: object;
  readonly isHttp: boolean;
  readonly cb?: NetCallback | undefined;
  readonly notShowErr: boolean;
  /** Called in place of `cb` when the request is dropped as a repeat. */
  onDropped?: (() => void) | undefined;
  /** The request id of its first frame. It is sent again under this id, by which the server knows a repeat. */
  frameId?: number | undefined;
  timeOutId?: ReturnType<typeof setTimeout> | undefined;
}

/** "Index/User/find" goes over HTTP, 10010001 over the socket. */
export const isHttpRoute = (route: string): boolean => route.indexOf('/') > 0;
