/** The bag and the storage: listing, selling, storing and using items. */
import './moving';

export { Delivery, giveItems, keepApart } from './Delivery';
export { addNeed, addNextCosts, addSteps, demandNeed, isUseful, isWorthOffering, stillNeeded } from './needs';
export { sell } from './selling';
export { bagOf, takeItems } from './stores';
export { onItemUse } from './using';
