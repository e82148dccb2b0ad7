import { storyIds } from '#content/stories/cast';

const sleepHall = 400001;
/** A story that hides the team of a fight. */
const hidesTeam = 2;

/** 25 and 4 belong to the creation of a player's first hero, 15 to the first stage. */
export default [
  { id: 4, map_id: sleepHall, config_name: 'firstFight' },
  { id: 15, config_name: 'cityGate', type: hidesTeam },
  { id: 25, map_id: sleepHall, config_name: 'awakening' },
  { id: storyIds.theSignal, map_id: sleepHall, config_name: 'theSignal' },
  { id: storyIds.lastNight, map_id: sleepHall, config_name: 'lastNight' },
] satisfies Tables['cfg_story'][];
