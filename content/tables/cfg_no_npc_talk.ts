const npc = { commander: 44101, doctor: 44102, technician: 44103, merchant: 44104 };
const STAGE = 2;
const moment = { before: 1, won: 2 };

/** Over the radio, before a stage's fight or after its victory. A line of the player begins with "[P]". */
const radio = (id: number, stage: number, time_type: number, npc_id: number, ...lines: string[]) => ({
  id,
  type: STAGE,
  term: stage,
  time_type,
  npc_id,
  stop_type: 1,
  talk: lines.join(';'),
  time: 4,
});

export default [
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
