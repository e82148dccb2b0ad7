/*
 * Copies the barrier awards into a new array but shares the rows.
 */
import { barrierAwards } from '#content/features/barrier';

export default [...barrierAwards] satisfies Tables['cfg_instanceSingleAward'][];
