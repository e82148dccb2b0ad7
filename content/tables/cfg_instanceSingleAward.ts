import { barrierAwards } from '../barrier';

export default [...barrierAwards] satisfies Tables['cfg_instanceSingleAward'][];
