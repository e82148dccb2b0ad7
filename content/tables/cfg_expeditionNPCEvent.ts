/*
 * Supplies the exploration talks, checked against the row type at compile time.
 */
import { explorationTalks } from '#content/features/exploration';

export default explorationTalks satisfies Tables['cfg_expeditionNPCEvent'][];
