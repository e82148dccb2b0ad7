import { MessageRoute } from './MessageRoute';
import { bareIds, recordIds } from './netIds';

export { NetReturnCode } from './netIds';

type Records = { readonly [Name in keyof typeof recordIds]: MessageRoute<(typeof recordIds)[Name]> };

const records = Object.fromEntries(Object.entries(recordIds).map(([name, id]) => [name, new MessageRoute(id)]));

/** The named messages: records with an id and its classes, and bare ids. */
export const NetProtoCode = { ...(records as Records), ...bareIds } as const;
