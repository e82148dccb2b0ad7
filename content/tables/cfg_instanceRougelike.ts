/*
 * Publishes the exploration stages unchanged, with their shape checked at compile time.
 */
import { explorationStages } from '#content/features/exploration';

export default explorationStages satisfies Tables['cfg_instanceRougelike'][];
