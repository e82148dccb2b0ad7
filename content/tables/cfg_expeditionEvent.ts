/*
 * Supplies the patrol events, checked against the row type at compile time.
 */
import { patrolEvents } from '#content/features/exploration';

export default patrolEvents satisfies Tables['cfg_expeditionEvent'][];
