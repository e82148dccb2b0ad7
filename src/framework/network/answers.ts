import type { Requests, ResData } from '#src/proto';
import { NetReturnCode } from '#src/proto/netIds';
import type { ReplyTo, RequestId } from './RequestRecord';

/** The result code of a server that has done what it was asked for. */
export const SUCCESS: number = NetReturnCode.SUCCES;

export const isFine = ({ res }: { readonly res: ResData }): boolean => res.result === SUCCESS;

/** Sends a request and answers with the reply, whatever that says. */
export const ask = <Id extends RequestId>(id: Id, body: Requests[Id]): Promise<ReplyTo<Id>> =>
  new Promise((answer) => {
    m.netMgr.request(id, body, ({ data }) => answer(data));
  });

/** The reply, if the server has done what it was asked for; else the player is told why not. */
export const askFor = <Id extends RequestId>(id: Id, body: Requests[Id]): Promise<ReplyTo<Id> | undefined> =>
  new Promise((answer) => {
    m.netMgr.request2(id, body, answer, () => answer(undefined));
  });
