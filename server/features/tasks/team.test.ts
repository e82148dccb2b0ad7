import { expect, test } from 'vitest';
import { second } from '#server/game/moments';
import { startTestServer } from '#server/testServer';

test('the team rises when all tasks of its level are done and paid', async () => {
  const { enter, game } = await startTestServer();
  const client = await enter('ann');
  const { team_lv, team_cur } = await client.ask(10160001, { id: 1 });
  expect(team_lv).toBe(1);
  expect(team_cur).toMatchObject([{ is_join: true }, { is_join: false }]);
  expect(await client.try(10160003, { task_id: 320001 })).toBe(31);

  await client.ask(10020009, { hero_id: 2 });
  expect(await client.try(10160003, { task_id: 320001 })).toBe(1);
  expect(await client.try(10160003, { task_id: 320001 })).toBe(32);
  expect(await client.try(10160002, {})).toBe(31);

  second.happen(game.worlds.get(1)!);
  expect(await client.pushed(10160004)).toMatchObject({ task_cur: [{ task_id: 320002, is_join: true }] });
  expect(await client.try(10160003, { task_id: 320002 })).toBe(1);
  expect(await client.ask(10160002, {})).toMatchObject({ team_lv: 2, team_cur: [] });
  const { att_list } = (await client.pushed(10020008)).hero_att_list[0]!;
  expect(att_list, 'the new level makes the heroes stronger').toContainEqual(
    expect.objectContaining({ att_id: 11001, att_value: 140 }),
  );
  expect(await client.try(10160002, {})).toBe(27);
});
