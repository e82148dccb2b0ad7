const npc = { commander: 44101, doctor: 44102, technician: 44103, merchant: 44104 };
const TASK = 1;
const STAGE = 2;
const moment = { before: 1, won: 2 };

/** Over the radio, before a stage's fight or after its victory. A line of the player begins with "[P]". */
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

/** When a task is taken. The ids of later tasks are higher: a player hears each of them once. */
const onTask = (id: number, task: number, npc_id: number, ...lines: string[]) => ({
  ...radio(id, task, moment.before, npc_id, ...lines),
  type: TASK,
});

export default [
  onTask(
    101,
    310005,
    npc.technician,
    '喂喂，装甲里的通讯器听得见吗？我顺手修好的。',
    '[P]听得见。城门外面有什么？',
    '以前是公园，现在……你自己看吧。别掉螺丝。',
  ),
  onTask(
    102,
    310007,
    npc.merchant,
    '要出城？带句话给外面的虫子：欠我的利息，你来收。',
    '[P]……这算委托吗？',
    '算投资！',
  ),
  radio(
    201,
    200002,
    moment.before,
    npc.commander,
    '听得到吗？车站里有动静。',
    '[P]看到了。比我想象的大。',
    '它也是这么想你的。上！',
  ),
  radio(202, 200002, moment.won, npc.commander, '城墙上的人都在喊你的名字。继续往前，别回头看。'),
  radio(
    203,
    200010,
    moment.before,
    npc.doctor,
    '这一只守着整座地铁的虫巢，它的心跳我在城里都听得见。',
    '[P]那就让它安静下来。',
  ),
] satisfies Tables['cfg_no_npc_talk'][];
