export { defaultBody, encodeReply } from './defaultBody';
export type { Id } from './int64';
export type { Draft, MessageClass } from './MessageClass';
export type * from './messages';
export { isRequestId, messageClass, replyClass, requestClass, skarnvel_pt } from './package';
