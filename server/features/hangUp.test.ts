import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';

test('hanging up earns by the minute, up to a limit, and rests after each award', async () => {
  const { enter, clock } = await startTestServer();
  const client = await enter('ann');
  const earn = (minutes: number) => {
    clock.now += minutes * 60_000;
  };
  earn(0.5);
  expect((await client.ask(10040011, {})).on_hook_time).toBe(30);
  expect(await client.try(10040009, {})).toBe(41);
  earn(2);
  const preview = await client.ask(10040012, {});
  expect(preview).toMatchObject({ arward_exp: 25, arward_list: { award_asset: [{ asset_type: 2, asset_num: 50 }] } });
  expect(await client.try(10040009, {})).toBe(1);
  expect(await client.try(10040009, {}), 'sent again').toBe(41);
  expect((await client.pushed(10010005)).asset[0]?.asset_num).toBe(1050);

  earn(600);
  expect((await client.ask(10040012, {})).arward_exp).toBe(600);
});
