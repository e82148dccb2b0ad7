/*
 * Plays the way into the game through a test server: a client connects, logs in to an account and
 * creates a role if the login finds none. Most tests compare the result codes of these steps,
 * where 100 means that the account has no role yet. Others cover the order of the messages, a
 * second connection and the limits on logins and new roles, which depend on a clock that the tests
 * move by hand.
 */
import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { BagMsg, GmMsg, LoginMsg, TaskMsg } from '#src/proto';
import { Code } from './game/Refusal';
import { startTestServer } from './testServer';

test('a new account creates a role and finds it again', async () => {
  const { connect } = await startTestServer();
  const first = await connect();
  expect((await first.login('ann')).res.result).toBe(100);
  expect(await first.create('ann', '安安')).toBe(1);
  const { role_info } = await first.login('ann');
  expect(role_info).toMatchObject({ nickname: '安安', hero_list: [{ hero_id: 1, index_id: 1, hero_name: '安安' }] });
  expect(role_info?.asset).toHaveLength(7);

  first.socket.close();
  const second = await connect();
  expect((await second.login('ann')).role_info?.role_id).toBe(role_info?.role_id);
  expect((await second.login('ann', 2)).res.result, 'each server has its own roles').toBe(100);
});

test('the bag and the tasks arrive before the reply to the login', async () => {
  const { enter } = await startTestServer();
  const { received } = await enter('ann');
  const place = (id: number) => received.findLastIndex((frame) => frame.id === id);
  // A missing message has the place -1, which would pass the comparison below, so both must be
  // found first.
  expect(place(BagMsg.FirstBagStorageProto)).toBeGreaterThan(-1);
  expect(place(TaskMsg.list)).toBeGreaterThan(-1);
  expect(Math.max(place(BagMsg.FirstBagStorageProto), place(TaskMsg.list))).toBeLessThan(place(LoginMsg.LoginProto));
});

// The codes follow the order of the checks: 12 for nothing left after trimming, 13 for more than
// five characters, 14 for an unfit name and 10 for a taken one. "管 理-员" is caught once its
// ornaments are removed, and "安 安" counts as "安安" since spaces make no difference.
test.each([
  ['', 12],
  ['   ', 12],
  ['一二三四五六', 13],
  ['我是管理员', 14],
  ['gm', 14],
  ['[b]', 14],
  ['G M', 14],
  ['管 理-员', 14],
  ['系统', 14],
  ['\u3164', 14],
  ['安\u200b安', 14],
  ['安\u0301', 14],
  ['安安', 10],
  ['安 安', 10],
])('the name "%s" is refused with %i', async (name, code) => {
  const { enter, connect } = await startTestServer();
  await enter('ann', '安安');
  const client = await connect();
  await client.login('bob');
  expect(await client.create('bob', name)).toBe(code);
  // The refused name has left no role behind.
  expect((await client.login('bob')).res.result).toBe(100);
});

test('a class that is not offered, and a second role, are refused', async () => {
  const { connect } = await startTestServer();
  const client = await connect();
  expect(await client.create('ann', '安安'), 'nobody has logged in').toBe(3);
  await client.login('ann');
  expect(await client.create('bob', '安安'), 'another account').toBe(3);
  expect(await client.create('ann', '安安', 7)).toBe(15);
  expect(await client.create('ann', '小满'), 'a bot that comes with the first player').toBe(Code.nameTaken);
  expect(await client.create('ann', '安安')).toBe(1);
  // Repeating the request for the role that exists succeeds again, while another name is refused
  // with 17.
  expect(await client.create('ann', '安安'), 'the same request again').toBe(1);
  expect(await client.create('ann', '贝贝')).toBe(17);
});

test.each([
  ['', Code.notLoggedIn],
  ['older', Code.otherRelease],
  ['running', Code.noRole],
  // Loading it again would not help until the server is restarted.
  ['newer', Code.maintenance],
])('after the files of the running release were replaced, a page of release "%s" gets %i', async (release, code) => {
  // The server starts with "running" and the value changes afterwards, as when files are replaced
  // under a running server.
  let served = 'running';
  const { connect } = await startTestServer({}, undefined, () => served);
  served = 'newer';
  const client = await connect('page', release);
  expect((await client.login('ann')).res.result).toBe(code);
  // Only the login that got as far as "no role" counts, so after the others creating a role fails
  // too.
  expect(await client.create('ann', '安安')).toBe(code === Code.noRole ? 1 : Code.notLoggedIn);
});

test('a second connection takes the account over', async () => {
  const { enter, clock } = await startTestServer();
  const old = await enter('ann');
  const current = await enter('ann');
  expect((await old.pushed(LoginMsg.AccountDoubleOnlineProto)).res.result).toBe(4);
  expect((await current.ask(LoginMsg.HeartBeatProto, {})).interval).toBe(30);
  expect((await current.ask(GmMsg.serverTime, {})).time).toBe(clock.now / 1000);
});

test('a player who logs in again and again has to rest, since others hear of each login', async () => {
  const { enter, clock } = await startTestServer();
  const client = await enter('ann');
  const logIn = async () => (await client.login('ann')).res.result;
  const results: number[] = [];
  // The clock stands still in this loop, so no allowance comes back between the logins.
  for (const _ of range(60)) results.push(await logIn());
  expect(results.lastIndexOf(Code.success)).toBeLessThan(50);
  clock.now += 500;
  // Half a second gives back one login, not two.
  expect([await logIn(), await logIn()]).toEqual([Code.success, Code.busy]);
});

test('one address makes only so many roles at once, and more of them later', async () => {
  const { connect, clock, game } = await startTestServer();
  const client = await connect();
  const create = async (account: string) => {
    await client.login(account);
    return client.create(account, account);
  };
  // Each role belongs to another account, so what runs out here is the allowance of the address
  // they share.
  for (const n of range(100)) expect(await create(`a${n}`)).toBe(Code.success);
  expect(await create('late')).toBe(Code.busy);
  expect(game.worlds.get(1)!.playerByName('late')).toBeUndefined();
  clock.now += 60_000;
  // A minute later there is room for exactly one more.
  expect([await create('late'), await create('later')]).toEqual([Code.success, Code.busy]);
});
