/*
 * Checks which steps follow a walk to an NPC, using four small tasks and three NPCs. The replaced
 * modules write to the shared `steps` list, so the order of steps is compared as well as their
 * content. `main` and `rank` play the current tasks; tests change them in place because the
 * replacements return these very objects, and `beforeEach` resets them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { TaskStatus } from '#src/Bus/Task/taskTypes';
import { openClient, override } from '#src/game/testClient';
import type { NpcModule } from './NpcModule';

const CITY_VIEW = 390101;
const SHOP_VIEW = 5;
const [commander, trader, idler] = [44101, 44102, 44103];
const walk = { mis_line: 1, mis_name: '', progress_detection: [1] };
/**
 * `talk` names its map and NPC directly. `buy` and `story` name just a screen, whose
 * `npc_location` supplies both.
 */
const tasks = {
  talk: { ...walk, mis_id: 1, guide_type: [2], guide_parameter: [[CITY_VIEW, commander]] },
  buy: { ...walk, mis_id: 2, guide_type: [1], guide_parameter: [[SHOP_VIEW]] },
  story: { ...walk, mis_id: 3, guide_type: [5], guide_parameter: [[SHOP_VIEW]] },
  none: { ...walk, mis_id: 4 },
};

const steps: unknown[] = [];
const main = {
  t_tabid: 0,
  t_type: 1,
  cur_num: 0,
  target_num: 1,
  status: 0,
  isAutoAccept: false,
  isAutoGet: false,
  isAutoGuide: false,
};
const rank = { t_id: 0, status: 0 };
let npc: NpcModule;

/** Walks to the NPC and returns the steps that followed. */
async function visit(npcId: number): Promise<unknown[]> {
  await npc.gotoNPC(npcId, { npcId, showDialog: () => steps.push('speaks') });
  // Empties the list while returning it, so that a second visit in the same test starts from
  // nothing.
  return steps.splice(0);
}

beforeEach(async () => {
  steps.length = 0;
  // Id 0 has no mission row, so neither object counts as a task until a test gives it an id.
  Object.assign(main, { t_tabid: 0, status: TaskStatus.ACCEPT });
  Object.assign(rank, { t_id: 0, status: TaskStatus.COMPLETE });
  await openClient({
    cfg_mission: Object.values(tasks),
    cfg_uiview: [
      { id: CITY_VIEW, name: '' },
      { id: SHOP_VIEW, name: '', npc_location: [CITY_VIEW, trader] },
    ],
    cfg_monster: [
      { id: commander, monstername: '', monstertype: 4 },
      { id: trader, monstername: '', monstertype: 4, uiview: SHOP_VIEW, dialog: '…' },
      { id: idler, monstername: '', monstertype: 4, dialog: '…' },
    ],
  });
  // The walk arrives at once, so its steps are complete when `gotoNPC` resolves. `push` returns
  // the new length, which makes `openViewById` report success; on false, `gotoNPC` would stop
  // before walking.
  override({
    ecsCtrl: {
      gotoNPC: (id, onArrive) => {
        steps.push(`to ${id}`);
        onArrive?.();
      },
    },
    main_m: { openViewById: async (id) => steps.push(`open ${id}`) > 0 },
    task_m: { mainTask: main, execTask: async (id, checksNpc) => void steps.push([id, checksNpc]) },
  });
  vi.spyOn(m.military.cache, 'task', 'get').mockReturnValue(rank);
  npc = m.npc_m;
});

test('an NPC continues the current task, opens its screen or speaks', async () => {
  expect(await visit(trader)).toEqual([`to ${trader}`, `open ${SHOP_VIEW}`]);
  expect(await visit(idler)).toEqual([`to ${idler}`, 'speaks']);
  // The commander has neither a screen nor a dialog line, so nothing follows the arrival.
  expect(await visit(commander)).toEqual([`to ${commander}`]);
  main.t_tabid = tasks.talk.mis_id;
  expect(await visit(commander)).toEqual([`open ${CITY_VIEW}`, `to ${commander}`, [main.t_tabid, false]]);
  main.t_tabid = tasks.buy.mis_id;
  // No step opens the shop itself: on arrival the module hands over to `execTask`, which is
  // replaced here and merely records its arguments.
  expect(await visit(trader), 'the shop opens on arrival').toEqual([
    `open ${CITY_VIEW}`,
    `to ${trader}`,
    [main.t_tabid, false],
  ]);
});

test('a completed task no longer leads to its NPC, except for the next military rank', () => {
  Object.assign(main, { t_tabid: tasks.talk.mis_id, status: TaskStatus.COMPLETE });
  expect(npc.cache.getTaskIdByNpc(commander)).toBeFalsy();
  // `rank` is still COMPLETE from `beforeEach`, a status that counts for the military rank but not
  // for the main task.
  rank.t_id = tasks.talk.mis_id;
  expect(npc.cache.getTaskIdByNpc(commander)).toBe(tasks.talk.mis_id);
});

test('a task that opens a screen leads to the NPC of that screen', async () => {
  const { talk, buy, story, none } = tasks;
  const ids = [talk, buy, story, none].map(({ mis_id }) => mis_id);
  expect(ids.map((id) => npc.cache.getNpcIdByTask(id))).toEqual([commander, trader, 0, 0]);
  // `checkTaskNpc` does not look at the guide type, so `story` matches the trader here although
  // `getNpcIdByTask` gives 0 for it.
  expect(ids.map((id) => npc.cache.checkTaskNpc(id, trader))).toEqual([0, buy.mis_id, story.mis_id, 0]);
  expect([npc.gotoNpcByView(SHOP_VIEW), npc.gotoNpcByView(CITY_VIEW)]).toEqual([true, false]);
  // `gotoNpcByView` returns before the map has opened, hence the wait.
  await vi.waitFor(() => expect(steps).toEqual([`open ${CITY_VIEW}`, `to ${trader}`, `open ${SHOP_VIEW}`]));
});
