import type { Requests, ResData } from '#src/proto';
import { NetReturnCode } from '#src/proto/netIds';
import type { ReplyTo, RequestId } from './RequestRecord';

/** The result code for success. */
export const SUCCESS: number = NetReturnCode.SUCCES;

export const isFine = ({ res }: { readonly res: ResData }): boolean => res.result === SUCCESS;

/** Shows why a reply or push reports a failure. */
export const showFailure = ({ res }: { readonly res: ResData }): void => m.netMgr.showNetError(res.result, res.param);

/** Sends a message that has no reply, or whose reply doesn't matter. */
export const tell = <Id extends RequestId>(id: Id, body: Requests[Id]): void => m.netMgr.request(id, body);

/** Sends a request and resolves with the reply, whether it reports success or not. */
export const ask = <Id extends RequestId>(id: Id, body: Requests[Id]): Promise<ReplyTo<Id>> =>
  new Promise((resolve) => {
    m.netMgr.request(id, body, ({ data }) => resolve(data));
  });

/** Resolves with the reply on success. Otherwise shows the error to the player and resolves with undefined. */
export const askFor = <Id extends RequestId>(id: Id, body: Requests[Id]): Promise<ReplyTo<Id> | undefined> =>
  new Promise((resolve) => {
    m.netMgr.request2(id, body, resolve, () => resolve(undefined));
  });
