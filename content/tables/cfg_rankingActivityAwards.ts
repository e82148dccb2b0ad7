import { rushAwards } from '#content/rankRush';

export default rushAwards satisfies Tables['cfg_rankingActivityAwards'][];
