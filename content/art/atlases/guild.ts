import { badge } from '../badges';

export default { icon_chat: badge('conversation', 'cyan') };
