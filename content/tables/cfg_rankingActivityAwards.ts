import { rushAwards } from '../rankRush';

export default rushAwards satisfies Tables['cfg_rankingActivityAwards'][];
