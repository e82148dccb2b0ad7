/*
 * Checks where the main line resumes when a save doesn't match the current tasks. Each case plays
 * on one server, alters the task state in its snapshot and restores that on a second server. The
 * place is corrected at login, so the list pushed on entering shows the outcome.
 */
import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import { restore, snapshot } from '#server/saves/snapshot';
import { startTestServer } from '#server/testServer';
import { Deed } from '#src/config/deeds';
import { TaskMsg } from '#src/proto';

const pack = { ...readContent('public'), allowsGm: true };
const line = [...pack.tables.cfg_mission!.rows.values()].filter(({ mis_line }) => mis_line === 1);
const first = line[0]!.mis_id;
const taken = line[30]!;
/**
 * The task that follows the one for winning this stage, which is where a player without a usable
 * task name goes on.
 */
const afterStage = (stage: number): number =>
  line.find(({ target1_type, progress_detection }) => target1_type === Deed.stage && progress_detection?.[0] === stage)!
    .next_mis![0]!;

/** How the save names the player's tasks, when another version of the pack has written it. */
test.each([
  { name: 'five tasks were added before', saved: { id: taken.mis_id - 5, lastDone: taken.mis_id - 6 }, next: taken },
  { name: 'the last task is gone', saved: { id: first + 900, lastDone: first + 899, lastName: '-' }, won: 7 },
  { name: 'the save has no names', saved: { id: first + 12, lastDone: first + 11, lastName: undefined }, won: 20 },
  { name: 'a shorter line was finished', saved: { id: 0, lastDone: first + 12, lastName: undefined }, won: 42 },
  { name: 'no stage is won yet', saved: { id: first + 12, lastDone: first + 11, lastName: undefined } },
])('a player of an older save continues at a fitting task when $name', async ({ saved, won, next }) => {
  const old = await startTestServer({}, pack);
  const ann = await old.enter('ann');
  if (won) await ann.gm(`pass_stage ${won}`);
  await ann.gm(`finish_task ${taken.mis_id - 1}`);
  // The pattern depends on the saved order of `id`, `count` and `lastDone`, and replaces the first
  // match only. Unless a case overrides `lastName`, the real name survives; an undefined one is
  // dropped by `JSON.stringify`, which gives a save without names.
  const text = snapshot(old.game).replace(/\{"id":\d+,"count":\d+,"lastDone":[^}]*\}/, (state) =>
    JSON.stringify({ ...JSON.parse(state), ...saved }),
  );

  const { game, enter } = await startTestServer({}, pack);
  restore(game, text);
  const { all_rank_tasks, last_complete_task_id } = await (await enter('ann')).pushed(TaskMsg.list);
  const task = next?.mis_id ?? (won ? afterStage(won) : first);
  expect(all_rank_tasks.map(({ t_id }) => t_id)).toEqual([task]);
  // A player sent back to the first task has finished none, hence 0.
  expect(last_complete_task_id).toBe(task === first ? 0 : task - 1);
});
