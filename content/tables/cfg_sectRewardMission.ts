import { missionRows } from '#content/guild';

export default missionRows satisfies Tables['cfg_sectRewardMission'][];
