/** Friends, block lists and private chats. */
import './privateChats';

export { tell, unreadOf } from './privateChats';
export { acceptAll, apply, hasBlocked, infoOf } from './relations';
