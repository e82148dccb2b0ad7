/** The main tasks, and the rows of other tables that are derived from them. */
import { rounded, taskExperience } from '#content/features/balance';
import { Deed } from '#src/config/deeds';
import type { Pair } from '#src/config/rows/Row';
import { aftermath } from './aftermath';
import { chapter1 } from './chapter1';
import { chapter2 } from './chapter2';
import { chapter3 } from './chapter3';
import { chapter4 } from './chapter4';
import { chapter5 } from './chapter5';
import { line, type Mission } from './kit';

const FIRST_ID = 310001;
/** Row of `cfg_instance`. */
const MISSION_COPY = 9;
const currency = { diamonds: 1, gold: 2 };

/** Returns the reward of each task, given how many stages the main line has required so far. */
function payAt(stages: number) {
  // Each task after the story pays as much as the last ones in it.
  const sharing = tasks.filter(({ task, stages: own }) => own === stages && !aftermath.includes(task)).length;
  return { exp: rounded(taskExperience(stages) / sharing), gold: 100 + 50 * stages };
}

/** The tasks as their chapters write them, and how many stages each has behind it. */
export const tasks = [...chapter1, ...chapter2, ...chapter3, ...chapter4, ...chapter5, ...aftermath].map(
  (task, index, all) => {
    const lastStage = all.slice(0, index + 1).findLast(({ target1_type }) => target1_type === Deed.stage);
    return { id: FIRST_ID + index, stages: lastStage?.progress_detection?.[0] ?? 0, task };
  },
);

/** Source data for `cfg_instanceMission`. */
export const taskBattles = tasks
  .filter(({ task }) => task.target1_type === Deed.battle)
  .map(({ id, stages, task }, index) => ({ id: index + 1, taskId: id, name: task.mis_name, stages }));

/** Source data for `cfg_no_npc_talk`. */
export const taskCalls = tasks.flatMap(({ id, task: { radio } }) => (radio ? { taskId: id, ...radio } : []));

/** Source data for `cfg_functionopen`: the task that unlocks each function, and the stages cleared by then. */
export const openings = new Map(
  tasks.flatMap(({ id, stages, task: { opens = [] } }) =>
    opens.map((funcId) => [funcId, { taskId: id, stages }] as const),
  ),
);

export const mainTasks = tasks.map(({ id, stages, task }, index): Mission => {
  const { opens, radio, diamonds, ...columns } = task;
  const { exp, gold } = payAt(stages);
  const money: Pair[] = [diamonds ? [currency.diamonds, diamonds] : [currency.gold, gold]];
  const battle = taskBattles.find(({ taskId }) => taskId === id);
  return {
    mis_id: id,
    mis_line: line.main,
    ...columns,
    award_exp: exp,
    // No gold if a dialogue or an announcement follows, because those need the screen to themselves.
    ...(!opens && !radio && { award_gold: money }),
    ...(battle && { target1_type_parameter: [[MISSION_COPY, battle.id]] }),
    ...(index + 1 < tasks.length && { next_mis: [id + 1] }),
  };
});
