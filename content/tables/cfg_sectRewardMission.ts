/*
 * Publishes the guild feature's mission rows as a table unchanged.
 */
import { missionRows } from '#content/features/guild';

export default missionRows satisfies Tables['cfg_sectRewardMission'][];
