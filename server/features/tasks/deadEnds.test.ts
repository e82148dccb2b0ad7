import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import { startTestServer } from '#server/testServer';
import { TaskMsg, TeamLevelMsg } from '#src/proto';

const pack = { ...readContent('public'), allowsGm: true };

test('the experience pool can hold what every level costs', () => {
  const tooDear = [...pack.tables.cfg_herolvl!.rows.values()].filter(({ exp = 0, limit_exp }) => exp >= limit_exp);
  expect(tooDear).toEqual([]);
});

test('stages that were won early count for the main line', async () => {
  const client = await (await startTestServer({}, pack)).enter('ann');
  await client.gm('pass_stage 40');
  await client.gm('finish_task 310011');
  for (const task_id of [310012, 310013]) expect(await client.try(TaskMsg.handIn, { task_id })).toBe(1);
});

test('a team that grew before its tasks began reaches the highest level', async () => {
  const client = await (await startTestServer({}, pack)).enter('ann');
  await client.gm('develop');
  for (let level = 1; level < 5; level++) {
    const { team_cur } = await client.ask(TeamLevelMsg.info, { id: 1 });
    for (const { task_id } of team_cur) expect(await client.try(TeamLevelMsg.claimReward, { task_id })).toBe(1);
    expect(await client.ask(TeamLevelMsg.upgrade, {})).toMatchObject({ team_lv: level + 1 });
  }
});
