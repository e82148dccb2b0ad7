/*
 * Tests idle income through a client of a test server whose clock is moved by hand, so that hours
 * pass at once. One test follows the box from too early a collection to its limit, the other
 * checks that a stage won later leaves earlier income as it was.
 */
import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import { startTestServer } from '#server/testServer';
import { LoginMsg, StageMsg } from '#src/proto';

test('idle income grows by the minute up to a limit, and can be collected only after a minimum time', async () => {
  const { enter, clock } = await startTestServer();
  const client = await enter('ann');
  const earn = (minutes: number) => {
    clock.now += minutes * 60_000;
  };
  earn(0.5);
  expect((await client.ask(StageMsg.hangUpTime, {})).on_hook_time).toBe(30);
  // Only 30 seconds have passed, so collecting is refused as too soon.
  expect(await client.try(StageMsg.collectHangUp, {})).toBe(41);
  earn(2);
  const preview = await client.ask(StageMsg.hangUpAward, {});
  // By now 2.5 minutes have passed, at 10 experience and 20 gold a minute.
  expect(preview).toMatchObject({ arward_exp: 25, arward_list: { award_asset: [{ asset_type: 2, asset_num: 50 }] } });
  expect(await client.try(StageMsg.collectHangUp, {})).toBe(1);
  expect(await client.try(StageMsg.collectHangUp, {}), 'sent again').toBe(41);
  expect((await client.pushed(LoginMsg.unpdateCurrentProto)).asset[0]?.asset_num).toBe(1050);

  earn(600);
  // Ten hours would bring 6000 experience, but the box stops after 60 minutes.
  expect(await client.ask(StageMsg.hangUpAward, {})).toMatchObject({
    arward_exp: 600,
    arward_list: { award_asset: [{ asset_num: 1200 }] },
  });
});

test('winning a stage raises only the idle income of the time after it', async () => {
  const pack = { ...readContent('public'), allowsGm: true };
  const { enter, clock } = await startTestServer({}, pack);
  const client = await enter('ann');
  const [first, , , fourth] = [...pack.tables.cfg_instanceplot!.rows.values()];
  clock.now += 3_600_000;
  await client.gm('pass_stage 3');
  clock.now += 600_000;
  const { arward_exp, arward_list } = await client.ask(StageMsg.hangUpAward, {});
  // An hour at the first stage's rate, then ten minutes at the fourth's.
  expect(arward_exp).toBe(60 * first!.drop_exp! + 10 * fourth!.drop_exp!);
  expect(arward_list?.award_asset[0]?.asset_num).toBe(60 * first!.drop_gold! + 10 * fourth!.drop_gold!);
});
