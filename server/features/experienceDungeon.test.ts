/*
 * Tests the experience dungeon through a client's requests: entering, finishing, inspiring, buying
 * and the records. Each test starts its own server with the small tables below, and time passes by
 * moving clock.now, in milliseconds. ask is for requests that must succeed, while try returns the
 * answer's code, where 1 means success.
 */
import { expect, test } from 'vitest';
import { startTestServer, type TestClient } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { ExpDungeonMsg, LoginMsg, MailMsg } from '#src/proto';
import { extendCard } from './cards';

/**
 * The number of the inspire and its price: the first costs 20, the second 30, and there is no
 * third. Both kinds of inspire share these steps, but each is paid in its own currency.
 */
const steps = [
  [1, 20],
  [2, 30],
] as const;
/**
 * Two free entries, one more to buy and a cooldown of 60 seconds. The two layers differ only in
 * the level they require, which a new player has for the first but not for the second.
 */
const rows: FixtureRows = {
  cfg_item: [1, 2].map((id) => ({ id, type: 13 })),
  cfg_instance: [
    {
      instance_type: 13,
      instance_name: '',
      challenge_num: 2,
      challenge_buy: 1,
      challenge_cd: 60,
      award_buy: [1, 10],
      challenge_price: [[1, 15]],
    },
  ],
  cfg_inspire: [{ id: 7, inspire1: steps, inspire2: steps }],
  cfg_monster: [{ id: 9, monstername: '', monstertype: 1, monsterexp: 5 }],
  cfg_instanceBrushMonster: [
    { id: 1, open_lv: [1, 1], map_afk: 1, challenge_time: 30, afk_monster: [[0, 9, 3]] },
    { id: 2, open_lv: [1, 50], map_afk: 1, challenge_time: 30, afk_monster: [[0, 9, 3]] },
  ],
};

/**
 * A table given here replaces the whole table of the same name, not single rows of it.
 */
async function openDungeon(tables: FixtureRows = {}) {
  const server = await startTestServer({ ...rows, ...tables });
  return { ...server, client: await server.enter('ann') };
}

test('a run is paid once, and with at most the experience of its monsters', async () => {
  const { client, clock } = await openDungeon();
  expect(await client.try(ExpDungeonMsg.finish, { client_exp: 10 }), 'no run').toBe(28);
  await client.ask(ExpDungeonMsg.enter, { id: 1, in_num: 1 });
  clock.now += 10_000;
  expect(await client.ask(ExpDungeonMsg.finish, { client_exp: 70 })).toMatchObject({ total_exp: 70, old_max_exp: 0 });
  // The first finish has ended the run, so the same request gets the same code as one without any
  // run.
  expect(await client.try(ExpDungeonMsg.finish, { client_exp: 70 })).toBe(28);
  // Only 10 of the 60 seconds have passed since entering.
  expect(await client.try(ExpDungeonMsg.enter, { id: 1, in_num: 1 }), 'cooling down').toBe(41);
  clock.now += 60_000;
  await client.ask(ExpDungeonMsg.enter, { id: 1, in_num: 1 });
  clock.now += 10_000;
  const { total_exp, old_max_exp } = await client.ask(ExpDungeonMsg.finish, { client_exp: 999_999 });
  // The claim of 999,999 is cut to 200, the most that the monsters yield, and 70 from the first
  // run is the record to beat.
  expect([total_exp, old_max_exp]).toEqual([200, 70]);
});

test('layers require levels, entries are limited, and one more can be bought', async () => {
  const { client, clock } = await openDungeon();
  expect(await client.try(ExpDungeonMsg.enter, { id: 2, in_num: 1 })).toBe(23);
  expect(await client.try(ExpDungeonMsg.enter, { id: 1, in_num: 2 }), 'for VIP players').toBe(6);
  for (let run = 0; run < 2; run++) {
    await client.ask(ExpDungeonMsg.enter, { id: 1, in_num: 1 });
    // Waits out the cooldown, so that the refusal after the loop is due to the used entries (42)
    // and not to the cooldown (41).
    clock.now += 60_000;
  }
  expect(await client.try(ExpDungeonMsg.enter, { id: 1, in_num: 1 })).toBe(42);
  expect(await client.ask(ExpDungeonMsg.buyChallenge, {})).toMatchObject({ challenge_num: 1, challenge_total: 2 });
  expect(await client.try(ExpDungeonMsg.buyChallenge, {})).toBe(42);
});

test('a run is given back with its inspires when the page is reloaded, but goes on after a reconnect', async () => {
  const { connect, clock } = await openDungeon();
  // Logs in to the same account each time. The same page name stands for a reconnect, a different
  // one for a reloaded page.
  const enterFrom = async (page: string) => {
    const client = await connect(page);
    await client.login('ann');
    return client;
  };
  const stock = async (from: TestClient) => (await from.ask(ExpDungeonMsg.challenges, {})).challenge_num;
  const client = await enterFrom('first');
  await client.ask(ExpDungeonMsg.enter, { id: 1, in_num: 1 });
  await client.ask(ExpDungeonMsg.inspire, { inspire_type: 1 });
  await client.ask(ExpDungeonMsg.inspire, { inspire_type: 2 });
  // One of two entries is in use, so the run has survived the reconnect.
  expect(await stock(await enterFrom('first'))).toBe(1);

  const reloaded = await enterFrom('reloaded');
  expect(await stock(reloaded)).toBe(2);
  const { asset } = await reloaded.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: 1 });
  // The mail returns the first step of both inspires, 20 in each currency.
  expect(asset).toEqual([
    { asset_type: 1, asset_num: 20 },
    { asset_type: 2, asset_num: 20 },
  ]);
  expect(await reloaded.try(ExpDungeonMsg.finish, { client_exp: 10 })).toBe(28);
  expect(await reloaded.try(ExpDungeonMsg.enter, { id: 1, in_num: 1 }), 'no cooldown either').toBe(1);

  // Leaving without having finished gives the entry back, so the count returns to 2.
  await reloaded.ask(ExpDungeonMsg.leave, {});
  expect(await stock(reloaded), 'after a fight that could not begin').toBe(2);
  await reloaded.ask(ExpDungeonMsg.enter, { id: 1, in_num: 1 });

  clock.now += 86_400_000;
  await reloaded.ask(ExpDungeonMsg.finish, { client_exp: 10 });
  await reloaded.ask(ExpDungeonMsg.buyChallenge, {});
  clock.now += 86_400_000;
  // The free entries are filled up to 2 each day and do not pile up. The bought one comes on top,
  // which makes 3.
  expect(await stock(reloaded), 'a bought challenge is kept').toBe(3);
});

test('inspires and extra experience cost diamonds', async () => {
  const { client, clock } = await openDungeon();
  expect(await client.try(ExpDungeonMsg.inspire, { inspire_type: 1 }), 'outside a run').toBe(6);
  await client.ask(ExpDungeonMsg.enter, { id: 1, in_num: 1 });
  await client.ask(ExpDungeonMsg.inspire, { inspire_type: 1 });
  expect(await client.ask(ExpDungeonMsg.inspire, { inspire_type: 1 })).toMatchObject({
    diamond_inspire: 2,
    gold_inspire: 0,
  });
  // Both steps are used up, so a third inspire is refused.
  expect(await client.try(ExpDungeonMsg.inspire, { inspire_type: 1 })).toBe(42);
  clock.now += 10_000;
  await client.ask(ExpDungeonMsg.finish, { client_exp: 50 });
  await client.ask(ExpDungeonMsg.leave, {});
  // The extra experience can be bought after leaving, but once per run. The array's elements are
  // awaited in order, so the first request succeeds and the second is refused.
  expect([await client.try(ExpDungeonMsg.buyExtraExp, {}), await client.try(ExpDungeonMsg.buyExtraExp, {})]).toEqual([
    1, 32,
  ]);
  const { asset } = client.received.findLast(({ id }) => id === LoginMsg.unpdateCurrentProto)!.body as {
    asset: readonly object[];
  };
  expect(asset).toEqual([{ asset_type: 1, asset_num: 40 }]);
});

test('records compare single runs, however many challenges each has cost', async () => {
  // Allows 2 challenges in one entry for instance type 13. Without this table and the card, in_num
  // 2 is refused, as the test of the entry limits shows.
  const cfg_viplv = [{ lvl: 0, exp_need: 1, tree_top: 0, vip_challenge: [[13, 2]] }];
  const { client, clock, game } = await openDungeon({ cfg_viplv });
  extendCard(game.worlds.get(1)!.playerOfAccount('ann')!, { id: 1, name: '', day: 30 });
  const isRecord = async (client_exp: number, in_num: number) => {
    // A day between the runs refills the entries and ends the cooldown, so neither can disturb the
    // comparison.
    clock.now += 86_400_000;
    await client.ask(ExpDungeonMsg.enter, { id: 1, in_num });
    clock.now += 10_000;
    const { total_exp, old_max_exp } = await client.ask(ExpDungeonMsg.finish, { client_exp });
    return total_exp > old_max_exp;
  };
  // The runs must come one after another, as each is measured against those before. If the first
  // counted double, as 100, then 60 would be no record, and if the third did, its 110 would be
  // one. Counted singly, 55 fails against 60 and 61 beats it.
  const records = [await isRecord(50, 2), await isRecord(60, 1), await isRecord(55, 2), await isRecord(61, 2)];
  expect(records).toEqual([true, true, false, true]);
});
