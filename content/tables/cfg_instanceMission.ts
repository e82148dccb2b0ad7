import { taskBattles } from '#content/features/tasks/mainTasks';
import { modeMaps } from '#content/maps/modes';
import { escortOf, guardOf } from '#content/maps/monsters';
import stageRows from './cfg_instanceplot';

const NANO = 200102;
/** Values of the column `view`, which selects the result window. */
const result = { stage: 0, mission: 1, none: 2 };

export default taskBattles.map(({ id, taskId, name, stages }) => ({
  id,
  mis_id: taskId,
  name,
  // The first fight retakes the outpost. The others use the map of the last cleared stage.
  map_id: id === 1 ? modeMaps.outpost : stageRows[stages - 1]!.map!,
  // A little weaker than the last two stages that the player has won.
  monster: [
    [guardOf(stages - 3), 1],
    [escortOf(stages - 3), 2],
  ],
  gold_award: [[2, 200 + 100 * stages]],
  drop_award: [[NANO, 5 + stages]],
  view: result.mission,
})) satisfies Tables['cfg_instanceMission'][];
