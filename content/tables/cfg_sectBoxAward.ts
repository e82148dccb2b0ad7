import { boxAwards } from '#content/guild';

export default boxAwards satisfies Tables['cfg_sectBoxAward'][];
