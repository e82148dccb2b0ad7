/*
 * Checks the finished task list against the config tables: stages and heroes come in order, names
 * are unique, and no task needs a screen before its function is open. The order of `mis_id` stands
 * for the order of play, so "before" and "next" are comparisons or steps of 1 on that id.
 */
import { groupBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { stageCount } from '#content/maps/mainLine';
import functions from '#content/tables/cfg_functionopen';
import talks from '#content/tables/cfg_no_npc_talk';
import heroUnlocks from '#content/tables/cfg_roleunlock';
import views from '#content/tables/cfg_uiview';
import { Deed } from '#src/config/deeds';
import { func, view } from './ids';
import { guide, type Mission } from './kit';
import { mainTasks, openings, tasks } from './mainTasks';

const aimOf = (task: Mission): number => task.progress_detection?.[0] ?? 0;
const asking = (deed: number): Mission[] => mainTasks.filter(({ target1_type }) => target1_type === deed);
const taskWith = (id: number): Mission => mainTasks.find(({ mis_id }) => mis_id === id)!;
const stagesBefore = (id: number): number => asking(Deed.stage).filter(({ mis_id }) => mis_id < id).length;
const viewWith = (id = 0) => views.find((row) => row.id === id);

/** Returns the functions behind the screens that a task's "go" button opens. */
function functionsUsedBy({ guide_type: [kind] = [], guide_parameter: [targets = []] = [] }: Mission): number[] {
  // The other kinds hold guide ids, coordinates or story ids, which could be mistaken for views.
  // An NPC's id beside the city finds no view and drops out.
  const hasViews = kind === guide.openView || kind === guide.goToNpc || kind === guide.getWays;
  return hasViews ? targets.flatMap((id) => viewWith(id)?.func_id ?? []) : [];
}

/**
 * One entry per task, not per function, since a task can open several at once.
 */
const openers = Object.values(
  groupBy(
    functions.filter(({ task_id }) => task_id),
    ({ task_id }) => task_id!,
  ),
).map((opened) => ({ opened, task: taskWith(opened[0]!.task_id!), name: opened[0]!.name }));

test('the tasks ask for every stage in turn, and for each hero once its stage is won', () => {
  expect(asking(Deed.stage).map(aimOf)).toEqual(Array.from({ length: stageCount }, (_, index) => index + 1));
  expect(asking(Deed.createHero).map(({ mis_id }) => stagesBefore(mis_id))).toEqual(
    heroUnlocks.map(({ lvl_num }) => lvl_num),
  );
});

test('each task has a name of its own, by which a saved game finds it again', () => {
  expect(new Set(mainTasks.map(({ mis_name }) => mis_name)).size).toBe(mainTasks.length);
});

test('every function is opened by one task, before stage 30', () => {
  expect(functions.filter(({ task_id }) => !task_id).map(({ id }) => id)).toEqual([func.limitedGifts]);
  const opened = tasks.flatMap(({ task: { opens = [] } }) => opens);
  // A function opened twice appears twice on the left but once among the map's keys, so this also
  // catches duplicates.
  expect(opened).toEqual([...openings.keys()]);
  expect(openings.size).toBe(functions.length - 1);
  expect(Math.max(...openers.map(({ task }) => stagesBefore(task.mis_id)))).toBeLessThan(30);
});

test('no task leads to a screen that is missing or still closed', () => {
  expect(Object.values(view).filter((id) => !viewWith(id))).toEqual([]);
  // Equality counts as too early, because a function opens only when its task is completed.
  const tooEarly = mainTasks.filter((task) =>
    functionsUsedBy(task).some((id) => openings.get(id)!.taskId >= task.mis_id),
  );
  expect(tooEarly).toEqual([]);
});

test.each(openers)('$name has the screen to itself when it opens, and is used next', ({ opened, task }) => {
  const next = taskWith(task.mis_id + 1);
  const announced = opened.filter(({ open_type }) => open_type);
  expect(opened.length).toBeLessThanOrEqual(3);
  expect(announced).toHaveLength(1);
  expect(
    views.some(({ func_id }) => func_id === announced[0]!.id),
    'only screens are announced',
  ).toBe(true);
  // The client also looks for new functions after a victory or a level-up, and would announce them over the result.
  expect(task.target1_type).toBe(Deed.talk);
  // An award or an automatic guide would compete with the announcement for the screen.
  expect([task.award_item, task.award_gene, next.guide_auto]).toEqual([undefined, undefined, undefined]);
  expect(talks.filter(({ term, time_type }) => term === next.mis_id && time_type === 1)).toEqual([]);

  const isGuided = next.guide_type?.[0] === guide.newPlayer;
  // Looks two tasks ahead, so one task may come between the opening and the first use.
  const used = [next, taskWith(next.mis_id + 1)].flatMap(functionsUsedBy);
  expect(isGuided || used.includes(announced[0]!.id)).toBe(true);
});
