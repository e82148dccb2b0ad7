/*
 * Publishes the rush awards of the rankRush feature unchanged.
 */
import { rushAwards } from '#content/features/rankRush';

export default rushAwards satisfies Tables['cfg_rankingActivityAwards'][];
