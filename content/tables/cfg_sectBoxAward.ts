import { boxAwards } from '../guild';

export default boxAwards satisfies Tables['cfg_sectBoxAward'][];
