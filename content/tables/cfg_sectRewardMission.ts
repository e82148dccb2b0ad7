import { missionRows } from '../guild';

export default missionRows satisfies Tables['cfg_sectRewardMission'][];
