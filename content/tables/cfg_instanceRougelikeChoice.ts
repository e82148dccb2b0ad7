/*
 * Publishes the exploration cards unchanged, so they must already use this table's columns.
 */
import { explorationCards } from '#content/features/exploration';

export default explorationCards satisfies Tables['cfg_instanceRougelikeChoice'][];
