import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { TaskStatus } from '#src/Bus/Task/taskTypes';
import { useTables } from '#src/ecs/testTables';
import { restoreAll } from '#src/framework/testRestore';
import { NpcModule } from './NpcModule';

const CITY_VIEW = 390101;
const SHOP_VIEW = 5;
const [commander, trader, idler] = [44101, 44102, 44103];
const walk = { mis_line: 1, mis_name: '', progress_detection: [1] };
const tasks = {
  talk: { ...walk, mis_id: 1, guide_type: [2], guide_parameter: [[CITY_VIEW, commander]] },
  buy: { ...walk, mis_id: 2, guide_type: [1], guide_parameter: [[SHOP_VIEW]] },
  story: { ...walk, mis_id: 3, guide_type: [5], guide_parameter: [[SHOP_VIEW]] },
  none: { ...walk, mis_id: 4 },
};

const steps: unknown[] = [];
const main = { t_tabid: 0, status: 0 };
const rank = { t_id: 0, status: 0 };
let npc: NpcModule;

/** Walks there; what followed. */
async function visit(npcId: number): Promise<unknown[]> {
  await npc.gotoNPC(npcId, { npcId, showDialog: () => steps.push('speaks') });
  return steps.splice(0);
}

beforeEach(() => {
  steps.length = 0;
  Object.assign(main, { t_tabid: 0, status: TaskStatus.ACCEPT });
  Object.assign(rank, { t_id: 0, status: TaskStatus.COMPLETE });
  useTables({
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
  Object.assign(m, {
    ecsCtrl: {
      gotoNPC: (id: number, onArrive: () => void) => {
        steps.push(`to ${id}`);
        onArrive();
      },
    },
    common_tab: { hideETabView: vi.fn() },
    main_m: { openViewById: async (id: number) => void steps.push(`open ${id}`) },
    task_m: { mainTask: main, execTask: async (id: number, checksNpc: boolean) => void steps.push([id, checksNpc]) },
    military: { cache: { rank: 1, task: rank } },
  });
  npc = new NpcModule();
  npc.afterStart();
});
afterAll(restoreAll);

test('an NPC does what it stands for: a task, its screen or a word', async () => {
  expect(await visit(trader)).toEqual([`to ${trader}`, `open ${SHOP_VIEW}`]);
  expect(await visit(idler)).toEqual([`to ${idler}`, 'speaks']);
  expect(await visit(commander)).toEqual([`to ${commander}`]);
  main.t_tabid = tasks.talk.mis_id;
  expect(await visit(commander)).toEqual([`open ${CITY_VIEW}`, `to ${commander}`, [main.t_tabid, false]]);
});

test('a reached goal sends nobody back, except for the next military rank', () => {
  Object.assign(main, { t_tabid: tasks.talk.mis_id, status: TaskStatus.COMPLETE });
  expect(npc.cache.getTaskIdByNpc(commander)).toBeFalsy();
  rank.t_id = tasks.talk.mis_id;
  expect(npc.cache.getTaskIdByNpc(commander)).toBe(tasks.talk.mis_id);
});

test('a task that opens a screen leads to the NPC who has it', async () => {
  const { talk, buy, story, none } = tasks;
  const ids = [talk, buy, story, none].map(({ mis_id }) => mis_id);
  expect(ids.map((id) => npc.cache.getNpcIdByTask(id))).toEqual([commander, trader, 0, 0]);
  expect(ids.map((id) => npc.cache.checkTaskNpc(id, trader))).toEqual([0, buy.mis_id, story.mis_id, 0]);
  expect([npc.gotoNpcByView(SHOP_VIEW), npc.gotoNpcByView(CITY_VIEW)]).toEqual([true, false]);
  await vi.waitFor(() => expect(steps).toEqual([`open ${CITY_VIEW}`, `to ${trader}`, `open ${SHOP_VIEW}`]));
});
