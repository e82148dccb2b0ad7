import { NEEDS_CONSENT } from '#src/config/losses';
import { fillErrorText } from '#src/config/placeholders';
import type { ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import { ask } from '#src/framework/network/replies';
import type { Requests, ResData } from '#src/proto';
import { confirmOffer } from './challengeOffer';

/** The requests that use up goods. */
type Spending = { [Id in RequestId]: 'agreed' extends keyof Requests[Id] ? Id : never }[RequestId];

/**
 * Sends a request that uses up goods. If the player would miss some of them, the server names those instead, and the
 * request is repeated once the player agrees. The promise never settles if he doesn't.
 */
export async function spend<Id extends Spending>(id: Id, body: Requests[Id]): Promise<ReplyTo<Id>> {
  const reply = await ask(id, body);
  const { result, param } = (reply as { readonly res: ResData }).res;
  if (result !== NEEDS_CONSENT) return reply;
  await new Promise<void>((agree) => confirmOffer(fillErrorText(m.st.errorCodeTips(result), param, ''), agree));
  return ask(id, { ...body, agreed: true });
}
