import { barrierAwards } from '#content/barrier';

export default [...barrierAwards] satisfies Tables['cfg_instanceSingleAward'][];
