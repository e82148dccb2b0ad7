/** The main line of tasks: one is under way, the next comes when it is handed in. */
import type { MissionRow } from '../../src/config/rows/mission';
import { handle, listen } from '../game/handlers';
import { login } from '../game/moments';
import type { Player } from '../game/Player';
import { Code, refuse } from '../game/Refusal';
import { stateOf } from '../game/stateOf';
import { giveAssets } from './assets';
import { giveItems } from './bag';
import { giveExperience } from './heroes/experience';

const FIRST_TASK = 310001;
const status = { accepted: 2, complete: 3 };
const mainLine = 1;
/** Guides whose end only the client sees: a story, a walk to a place. */
const clientGuides = [5, 6];

/** What counts for a task, as its row names it. */
export const TaskTarget = { talk: 1, createHero: 23 } as const;

interface MainTask {
  /** 0: the line has ended. */
  id: number;
  count: number;
  lastDone: number;
}

const taskOf = stateOf((_: Player): MainTask => ({ id: FIRST_TASK, count: 0, lastDone: 0 }));

const rowOf = (player: Player): MissionRow | undefined => player.game.st.getMissonItem(taskOf(player).id);
const isComplete = (player: Player): boolean => taskOf(player).count >= (rowOf(player)?.progress_detection?.[0] ?? 0);

/** Main-line ids ascend, so everything below the current one is done. */
export function isTaskDone(player: Player, id: number): boolean {
  const task = taskOf(player);
  return task.id === 0 || task.id > id || (task.id === id && isComplete(player));
}

/** Counts something that a player has done, if the current task asks for it. */
export function advanceTask(player: Player, target: number): void {
  const task = taskOf(player);
  const row = rowOf(player);
  if (row?.target1_type !== target || isComplete(player)) return;
  task.count++;
  player.push(10150005, { task_doing: [{ t_id: task.id, pt_cur: [{ type: target, cur_num: task.count }] }] });
}

/** The held task. Any other one is refused: it is done, or still to come. */
function held(player: Player, id: number): MissionRow {
  if (id !== taskOf(player).id) refuse(Code.noSuchTask);
  return rowOf(player) ?? refuse(Code.noSuchTask);
}

login.on((player) => {
  const { id, lastDone } = taskOf(player);
  const task = { t_id: id, status: isComplete(player) ? status.complete : status.accepted, task_type: mainLine };
  player.push(10150001, { all_rank_tasks: id ? [task] : [], last_complete_task_id: lastDone });
});

/** Tasks are accepted as soon as they are there. */
handle(10150006, (player, { task_id }) => void held(player, task_id));

/** The client has carried out a step by itself: a talk, a story, a walk. */
listen(10150008, (player, { task_id }) => {
  const { target1_type = 0, guide_type: [guide = 0] = [] } = rowOf(player) ?? {};
  const isClients = target1_type === TaskTarget.talk || clientGuides.includes(guide);
  if (task_id === taskOf(player).id && isClients) advanceTask(player, target1_type);
});

handle(10150007, (player, { task_id }) => {
  const { award_item = [], award_gold = [], award_exp = 0, next_mis = [] } = held(player, task_id);
  if (!isComplete(player)) refuse(Code.taskNotDone);
  // First what may be refused.
  giveItems(player, award_item);
  giveAssets(player, award_gold);
  giveExperience(player, award_exp);
  const [next = 0] = next_mis;
  Object.assign(taskOf(player), { id: next, count: 0, lastDone: task_id });
  return next ? { next_task_id: next } : undefined;
});
