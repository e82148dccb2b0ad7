export { defaultBody, encodeReply } from './defaultBody';
export type { Id } from './int64';
export type { Draft, MessageClass } from './MessageClass';
export { MessageRoute } from './MessageRoute';
export * from './messageIds';
export type * from './messages';
export { NetProtoCode, NetReturnCode } from './NetProtoCode';
export {
  isRequestId,
  messageClass,
  prepareMessage,
  replyClass,
  requestClass,
  skarnvel_pt,
  usedMessages,
} from './package';
