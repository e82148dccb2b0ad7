/*
 * Plays the arena through a test server's messages, from the search for an opponent to the end of
 * a season. A match has to be found first; asking for the fight then spends a challenge, and
 * asking for the result books the score. The tests move the clock by hand to pass search times,
 * days and seasons. Some also close the connection and log in from another page, because the
 * server remembers which page shows which fight.
 */
import { expect, test } from 'vitest';
import { amountOf } from '#server/features/assets';
import { passSecond } from '#server/game/moments';
import { startTestServer, type TestClient } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { ArenaMsg, LoginMsg, MailMsg } from '#src/proto';

const DAY = 86_400_000;
const HONOUR = 3;
const rows: FixtureRows = {
  cfg_instance: [
    {
      instance_type: 101,
      instance_name: '',
      challenge_num: 2,
      challenge_buy: 1,
      map_id: 1,
      challenge_price: [[1, 60]],
    },
  ],
  cfg_arenamatching: [
    { id: 1, ranking: [1, 999], name: '', award: 20 },
    { id: 2, ranking: [1000, 1999], name: '', award: 40, reset: 200 },
  ],
  cfg_arenarewards: [{ id: 1, ranking: [1, 99], award: 500 }],
};

/**
 * Tables passed in replace the default ones whole; their rows are not merged.
 */
async function openArena(tables: FixtureRows = {}) {
  const server = await startTestServer({ ...rows, ...tables });
  // Set before the player enters, so that the login already falls on this time.
  server.clock.now = new Date(2026, 0, 6, 12).getTime();
  const client = await server.enter('ann');
  const match = async () => {
    expect(await client.try(ArenaMsg.REQ_START_PP, { multi_flag: false })).toBe(1);
    // The search needs both steps: the clock must be 3 seconds further, and the opponent is picked
    // when a second passes.
    server.clock.now += 3000;
    passSecond(server.game);
    return client.pushed(ArenaMsg.REQ_INTO_FIGHT);
  };
  return { ...server, client, match };
}

test('an arena match uses up a challenge, is fought once, and earns score and a daily reward', async () => {
  const { client, match, clock, game } = await openArena();
  expect(await client.try(ArenaMsg.REQ_FIGHT_COMMAND, {}), 'nobody was matched').toBe(6);
  const { role_name, role_hero_data } = await match();
  expect([role_name.length > 0, role_hero_data.length > 0]).toEqual([true, true]);
  // A match without a fight has no result, and there is no earlier one to fall back on.
  expect(await client.try(ArenaMsg.REQ_FIGHT_RESULT, {}), 'the fight is still to come').toBe(6);
  const { war_command } = await client.ask(ArenaMsg.REQ_FIGHT_COMMAND, {});
  // The fight is worked out once and kept with the match, so asking again costs nothing.
  expect((await client.ask(ArenaMsg.REQ_FIGHT_COMMAND, {})).war_command).toEqual(war_command);
  const result = await client.ask(ArenaMsg.REQ_FIGHT_RESULT, {});
  // The season starts at 0, so the first gain is the whole score.
  expect(result.total_score).toBe(result.add_score);
  expect((await client.ask(ArenaMsg.REQ_FIGHT_RESULT, {})).total_score, 'paid once').toBe(result.total_score);
  // Leaving drops the match but keeps its result for other pages.
  await client.ask(ArenaMsg.REQ_EXIT_ARENA, {});

  const main = await client.ask(ArenaMsg.REQ_MAIN_DATA, {});
  // One of two challenges is left, and a score below 1000 is in tier 1.
  expect(main).toMatchObject({ challenge_num: 1, race_data: { race_time: 1 }, arena_data: { rank: 1 } });
  expect(main.arena_data?.rank_num).toBe(result.rank_id);
  // The daily reward of tier 1 is ready right after the first fight.
  expect((await client.ask(ArenaMsg.REQ_YESTERDAY_CAN_GET, {})).num).toBe(20);
  expect([
    await client.try(ArenaMsg.REQ_GET_YESTERDAY_AWARD, {}),
    await client.try(ArenaMsg.REQ_GET_YESTERDAY_AWARD, {}),
  ]).toEqual([1, 32]);
  expect(amountOf(game.worlds.get(1)!.playerByName('ann')!, HONOUR)).toBe(20);
  clock.now += DAY;
  // The new day brings a new reward; yesterday's was claimed, so nothing is left over.
  expect((await client.ask(ArenaMsg.REQ_YESTERDAY_CAN_GET, {})).num, 'the next day').toBe(20);
});

test('arena challenges run out, and only a limited number can be bought', async () => {
  const { client, match } = await openArena();
  const fight = async () => {
    await match();
    await client.ask(ArenaMsg.REQ_FIGHT_COMMAND, {});
  };
  await fight();
  // The first fight's result was never asked for. Starting the next search settles it.
  await fight();
  expect(await client.try(ArenaMsg.REQ_START_PP, { multi_flag: true })).toBe(42);
  // The reply has the count from before the purchase, which is 0; the main data below has the real
  // 1.
  expect(await client.ask(ArenaMsg.REQ_BUY_CHALLENGE_NUM, {}), 'the client adds the new one itself').toMatchObject({
    challenge_num: 0,
  });
  expect(await client.try(ArenaMsg.REQ_BUY_CHALLENGE_NUM, {})).toBe(42);
  expect((await client.ask(ArenaMsg.REQ_MAIN_DATA, {})).challenge_num).toBe(1);
});

test('an arena fight resumes after a lost connection; after a long absence a new page tells its result', async () => {
  const { match, connect, client, clock } = await openArena();
  const logIn = async (page: string) => {
    const device = await connect(page);
    await device.login('ann');
    return device;
  };
  const { role_name } = await match();
  // The fight must have begun before the connection is lost, or there would be nothing to resume.
  await client.ask(ArenaMsg.REQ_FIGHT_COMMAND, {});
  client.socket.close();
  const again = await logIn('first');
  // The login comes within the 180 seconds in which a fight is shown again, and page "first" now
  // counts as showing it.
  const resumed = await again.pushed(ArenaMsg.resumeFight);
  expect(resumed.role_name).toBe(role_name);
  expect((await again.ask(ArenaMsg.REQ_FIGHT_COMMAND, {})).war_command).toEqual(resumed.war_command);

  again.socket.close();
  // Well past the 180 seconds, so from here on the fight is no longer replayed.
  clock.now += 600_000;
  const late = await logIn('first');
  // This page already shows the fight and will ask for the result itself, so it is told nothing.
  expect(late.received.some(({ id }) => id === ArenaMsg.resumeFight || id === LoginMsg.fightEnded)).toBe(false);
  late.socket.close();
  const other = await logIn('second');
  // Another page can't show the fight, so the login settles it and reports the ending as text.
  expect((await other.pushed(LoginMsg.fightEnded)).text).toContain(role_name);
  other.socket.close();
  const kept = await logIn('first');
  // The match is gone by now; the answer is the result that was kept when it was settled.
  const { total_score } = await kept.ask(ArenaMsg.REQ_FIGHT_RESULT, {});
  const { race_data, arena_data } = await kept.ask(ArenaMsg.REQ_MAIN_DATA, {});
  // One fight in the record shows that the result was booked once, despite all the logins.
  expect([race_data?.race_time, arena_data?.rank_score]).toEqual([1, total_score]);
});

// The columns are the test's name, the tier's reset value and the score expected in the new
// season.
test.each([
  ['resets the score', undefined, 0],
  ["leaves the score that the player's tier starts with", 7, 7],
])('the end of an arena season %s, mails the reward and keeps the last ranking', async (_, reset, score) => {
  const { client, match, clock } = await openArena({
    cfg_arenamatching: [{ id: 1, ranking: [1, 9999], name: '', award: 20, reset }],
  });
  await match();
  await client.ask(ArenaMsg.REQ_FIGHT_COMMAND, {});
  await client.ask(ArenaMsg.REQ_FIGHT_RESULT, {});
  // Seven days are enough to pass the end of the season.
  clock.now += 7 * DAY;
  expect(await client.ask(ArenaMsg.REQ_MAIN_DATA, {})).toMatchObject({
    arena_data: { rank_score: score },
    race_data: { race_time: 0 },
  });
  const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  expect(mail_list.at(-1)).toMatchObject({ config_id: 45, type: 1 });
  const { rank_data, end_time } = await client.ask(ArenaMsg.REQ_GET_LAST_RANK, {});
  expect(rank_data.length).toBeGreaterThan(10);
  // The end time is in seconds, the clock in milliseconds.
  expect(end_time * 1000).toBeLessThanOrEqual(clock.now);
});

test("a player beyond the end of last season's board gets the place that the season's mail names", async () => {
  const { client, match, clock } = await openArena();
  await match();
  await client.ask(ArenaMsg.REQ_FIGHT_COMMAND, {});
  await client.ask(ArenaMsg.REQ_FIGHT_RESULT, {});
  clock.now += 7 * DAY;
  const { rank_data, own } = await client.ask(ArenaMsg.REQ_GET_LAST_RANK, {});
  const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  // The player's own row comes apart from the board, which ends before that place.
  expect(own!.role_rank_id).toBeGreaterThan(rank_data.length);
  const { content } = await client.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: mail_list.at(-1)!.id });
  expect(content).toEqual([String(own!.role_rank_id)]);
});

test('a device that comes back to its fight gets the result of that one, not of a new one begun elsewhere', async () => {
  const { game, connect, client, clock } = await openArena();
  client.socket.close();
  const logIn = async (page: string) => {
    const device = await connect(page);
    await device.login('ann');
    return device;
  };
  const fight = async (device: TestClient) => {
    await device.ask(ArenaMsg.REQ_START_PP, { multi_flag: false });
    clock.now += 3000;
    passSecond(game);
    await device.ask(ArenaMsg.REQ_FIGHT_COMMAND, {});
    // Leaves without asking for the result, so the fight stays unsettled.
    device.socket.close();
  };
  await fight(await logIn('phone'));
  // The tablet's new search settles the phone's fight and keeps its result for the pages that
  // showed it.
  await fight(await logIn('tablet'));
  const fights: number[] = [];
  // The phone must ask first: it gets the kept result while the second fight is still unsettled,
  // so one fight is on record. The tablet's request then settles the second.
  for (const page of ['phone', 'tablet']) {
    const device = await logIn(page);
    const { total_score } = await device.ask(ArenaMsg.REQ_FIGHT_RESULT, {});
    const { race_data, arena_data } = await device.ask(ArenaMsg.REQ_MAIN_DATA, {});
    expect(arena_data?.rank_score).toBe(total_score);
    fights.push(race_data!.race_time);
    device.socket.close();
  }
  expect(fights, 'the second one is only settled for its own page').toEqual([1, 2]);
});

test('a friendly fight costs no challenge, and nobody can fight themselves', async () => {
  const { client, enter } = await openArena();
  const rival = await enter('bob');
  // A second login is used here to learn the role's id.
  const id = (await rival.login('bob')).role_info?.role_id ?? 0;
  expect(await client.ask(ArenaMsg.fightFriend, { friend_id: id })).toMatchObject({ role_name: 'bob' });
  const own = (await client.login('ann')).role_info?.role_id ?? 0;
  expect(await client.try(ArenaMsg.fightFriend, { friend_id: own })).toBe(361);
  // Both challenges are still there after the friendly fight.
  expect((await client.ask(ArenaMsg.REQ_MAIN_DATA, {})).challenge_num).toBe(2);
});
