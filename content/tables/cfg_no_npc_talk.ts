/*
 * Collects radio dialogues, first those that follow main tasks, then those around stage fights.
 * The lines of a dialogue are joined with semicolons, so no line may contain one.
 */
import { npc } from '#content/features/tasks/ids';
import { taskCalls } from '#content/features/tasks/mainTasks';

const TASK = 1;
const STAGE = 2;
const moment = { before: 1, after: 2 };

/** A radio dialogue before a stage's fight or after winning it. The player's lines start with "[P]". */
const radio = (id: number, term: number, time_type: number, npc_id: number, ...lines: string[]) => ({
  id,
  type: STAGE,
  term,
  time_type,
  npc_id,
  stop_type: 1,
  talk: lines.join(';'),
  time: 4,
});

/**
 * The type after the spread replaces the STAGE set by radio, which makes term a task id. Ids count
 * from 1 and must stay below 201, where the stage dialogues begin.
 */
const calls = taskCalls.map(({ taskId, npc: caller, lines }, index) => ({
  ...radio(index + 1, taskId, moment.after, caller, ...lines),
  type: TASK,
}));

export default [
  ...calls,
  radio(
    201,
    200002,
    moment.before,
    npc.commander,
    '听得到吗？车站里有动静。',
    '[P]看到了。比我想象的大。',
    '它也是这么想你的。上！',
  ),
  radio(202, 200002, moment.after, npc.commander, '城墙上的人都在喊你的名字。继续往前，别回头看。'),
  radio(
    203,
    200010,
    moment.before,
    npc.doctor,
    '这一只守着整座地铁的虫巢，它的心跳我在城里都听得见。',
    '[P]那就让它安静下来。',
  ),
] satisfies Tables['cfg_no_npc_talk'][];
