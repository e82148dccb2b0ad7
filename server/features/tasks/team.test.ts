/*
 * Takes a team through one whole level: tasks begin, are claimed once each, and together allow the
 * upgrade. The refusals in between pin down the order, since a claim needs a finished task and the
 * upgrade needs every claim.
 */
import { expect, test } from 'vitest';
import { second } from '#server/game/moments';
import { startTestServer } from '#server/testServer';
import { HeroMsg, TeamLevelMsg } from '#src/proto';

test('the team levels up when all tasks of its level are done and claimed', async () => {
  const { enter, game } = await startTestServer();
  const client = await enter('ann');
  const { team_lv, team_cur } = await client.ask(TeamLevelMsg.info, { id: 1 });
  expect(team_lv).toBe(1);
  expect(team_cur).toMatchObject([{ is_join: true }, { is_join: false }]);
  expect(await client.try(TeamLevelMsg.claimReward, { task_id: 320001 })).toBe(31);

  await client.ask(HeroMsg.createRoleProto, { hero_id: 2 });
  expect(await client.try(TeamLevelMsg.claimReward, { task_id: 320001 })).toBe(1);
  expect(await client.try(TeamLevelMsg.claimReward, { task_id: 320001 })).toBe(32);
  expect(await client.try(TeamLevelMsg.upgrade, {})).toBe(31);

  // The second task had not begun at the first request. Passing a second by hand begins it and
  // pushes the news.
  second.happen(game.worlds.get(1)!);
  expect(await client.pushed(TeamLevelMsg.progressed)).toMatchObject({
    task_cur: [{ task_id: 320002, is_join: true }],
  });
  expect(await client.try(TeamLevelMsg.claimReward, { task_id: 320002 })).toBe(1);
  expect(await client.ask(TeamLevelMsg.upgrade, {})).toMatchObject({ team_lv: 2, team_cur: [] });
  const { att_list } = (await client.pushed(HeroMsg.RolesAttrValuesProto)).hero_att_list[0]!;
  expect(att_list, 'the new level makes the heroes stronger').toContainEqual(
    expect.objectContaining({ att_id: 11001, att_value: 140 }),
  );
  // The tables have no row for level 3, so the upgrade is refused even though level 2 has no tasks
  // left.
  expect(await client.try(TeamLevelMsg.upgrade, {})).toBe(27);
});
