/** Friends, block lists and private chats. */
import './privateChats';

export { sendMessage, unreadOf } from './privateChats';
export { acceptAll, apply, hasBlocked, infoOf, isFriend } from './relations';
