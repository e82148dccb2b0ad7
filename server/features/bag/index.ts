/** The bag and the storage: what the player has, sells, stores and uses. */
import './moving';

export { giveGains } from './gifts';
export { bagOf, giveItems, keepApart, takeItems } from './stores';
export { onItemUse } from './using';
