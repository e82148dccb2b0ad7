/*
 * Joins the main, rank, daily and team tasks, in that order, into one table.
 */
import { dailyMissions } from '#content/features/dailyTasks';
import { mainTasks } from '#content/features/tasks/mainTasks';
import { rankTasks, teamTasks } from '#content/features/tasks/sideTasks';

export default [...mainTasks, ...rankTasks, ...dailyMissions, ...teamTasks] satisfies Tables['cfg_mission'][];
