import { taskBattles } from '#content/features/tasks/mainTasks';
import { modeMaps } from '#content/maps/modes';
import { escortOf, guardOf } from '#content/maps/monsters';
import stageRows from './cfg_instanceplot';

const NANO = 200102;
/** Values of the column `view`, which selects the result window. */
const result = { stage: 0, mission: 1, none: 2 };

/** Returns the rank of an earlier stage, whose monsters are weaker. After stage 30 it takes two stages to make a difference. */
const easierThan = (stages: number): number => stages - (stages > 30 ? 3 : 2);

export default taskBattles.map(({ id, taskId, name, stages }) => ({
  id,
  mis_id: taskId,
  name,
  // The first fight retakes the outpost. The others use the map of the last cleared stage.
  map_id: id === 1 ? modeMaps.outpost : stageRows[stages - 1]!.map!,
  monster: [
    [guardOf(easierThan(stages)), 1],
    [escortOf(easierThan(stages)), 2],
  ],
  gold_award: [[2, 200 + 100 * stages]],
  drop_award: [[NANO, 5 + stages]],
  view: result.mission,
})) satisfies Tables['cfg_instanceMission'][];
