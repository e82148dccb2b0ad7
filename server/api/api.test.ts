/*
 * Tests the HTTP API from outside, by sending requests to a server started for each test. Most
 * tests take `post`, `enter` or `port` from startTestServer, which also exposes the game, its
 * clock and its log where a test must steer or inspect them. Signed routes are reached through
 * `post` or with signature fields added by hand, while plain `fetch` is used where the origin, the
 * form body or a malformed body is the point.
 */
import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test, vi } from 'vitest';
import { makeServer } from '#server/makeServer';
import { startTestServer } from '#server/testServer';
import { signature } from '#src/config/signature';

const channel = { channel_id: 1, game_channel_id: 1 };

test('the server list offers an open server to a new account, and later the servers where it has a role', async () => {
  const { post, port, enter } = await startTestServer();
  const history = async () => (await post('index/Server/getServerHistory', { account_id: 'ann', ...channel })).json();
  const server = { id: 1, server_id: 1, host: '127.0.0.1', port: String(port), ...channel };
  // toMatchObject compares array lengths, so `value` must hold exactly one server, although the
  // full list has four. The port is expected as text.
  expect(await history()).toMatchObject({ status: { code: 10200 }, data: { hasHist: false, value: [server] } });
  await enter('ann');
  expect(await history()).toMatchObject({ data: { hasHist: true, total: 4, limit: 20, value: [server] } });

  const page = async (number: number) =>
    (await post('Index/Server/ServerList', { page: number, imei: '', ...channel })).json();
  expect((await page(1)).data.data.map(({ status }: { status: number }) => status)).toEqual([1, 2, 4, 0]);
  // A page past the end is an empty list with a success code, not an error.
  expect(await page(2)).toMatchObject({ status: { code: 1 }, data: { data: [] } });
});

test('the server that was played last comes first', async () => {
  const { post, enter, connect, clock, game } = await startTestServer();
  const newcomer = await enter('ann');
  // The account needs a role on both servers, or the history would have just one entry and no
  // order to check.
  await newcomer.login('ann', 2);
  await newcomer.create('ann', '安安');
  const history = async () => {
    const reply = await post('index/Server/getServerHistory', { account_id: 'ann', ...channel });
    return (await reply.json()).data.value.map(({ id }: { id: number }) => id);
  };
  // The second round reverses the first, so a fixed order cannot pass both.
  for (const [last, other] of [
    [2, 1],
    [1, 2],
  ] as const) {
    const client = await connect();
    await client.login('ann', last);
    expect(await history(), 'while the player is there').toEqual([last, other]);
    // Each round moves the clock on by a minute, so the second round plays at a later time than
    // the first.
    clock.now += 60_000;
    client.socket.close();
    // The server handles a closed socket some time after `close` returns. Without this wait, the
    // last check could still see the player online.
    await vi.waitFor(() => expect(game.worlds.get(last)!.online).toEqual([]));
    expect(await history()).toEqual([last, other]);
  }
});

test.each([
  ['https://game.example', 'wss://game.example', '443'],
  ['https://game.example:8443', 'wss://game.example:8443', '8443'],
  ['http://game.example:8000', 'game.example', '8000'],
  ['http://localhost:5173', '127.0.0.1', undefined],
  ['https://foreign.example', '127.0.0.1', undefined],
])('a page of %s gets the game server %s', async (origin, host, port) => {
  const { game } = await startTestServer();
  const server = makeServer(game, (_, response) => response.end(), ['game.example']);
  // Port 0 lets the system pick a free port, which `address()` can report only after the listening
  // event.
  await once(server.listen(0, '127.0.0.1'), 'listening');
  onTestFinished(() => void server.close());
  const own = (server.address() as AddressInfo).port;
  // This server is not the one `post` talks to, so the signature is added here by hand.
  const body = JSON.stringify({ account_id: 'ann', ...channel, ...signature() });
  const address = `http://127.0.0.1:${own}/api/index/Server/getServerHistory`;
  const reply = await fetch(address, { method: 'POST', body, headers: { origin } });
  expect((await reply.json()).data.value).toMatchObject([{ host, port: port ?? String(own) }]);
});

test('the notice, step report, word filter, token check and player search return what the client expects', async () => {
  const { post, port, enter } = await startTestServer();
  await enter('ann', '安安');
  const ask = async (route: string, body: object) => (await post(route, body)).json();
  expect(await ask('Index/index/announcement', channel)).toMatchObject({ id: 1, text: expect.any(String) });
  expect(await ask('index/index/pushStepData', { data: { step: '1' } })).toMatchObject({ status: { code: 1 } });
  // The mask keeps the length: two letters become two asterisks, and the character after them
  // stays.
  expect(await ask('index/gamevro/filterWord', { word: 'gm好' })).toMatchObject({ data: { word: '**好' } });
  expect(await ask('index/gamevro/auth', { tokenvro: 'x' })).toMatchObject({ data: { msg: '登录凭证无效' } });

  // The player search reads an unsigned form instead of signed JSON, so it needs its own helper.
  const search = (form: string) =>
    fetch(`http://127.0.0.1:${port}/api/Index/User/find`, { method: 'POST', body: form }).then((reply) => reply.json());
  expect((await search('key=安&limit=10')).data).toMatchObject([{ role_nickname: '安安', role_lv: 1, role_state: 0 }]);
  // A negative limit must still find the player, neither failing nor emptying the result.
  expect((await search('key=安&limit=-1')).data).toHaveLength(1);
  const onServer = async (id: number) => (await search(`key=安&node_server_id=${id}`)).data.length;
  expect([await onServer(1), await onServer(2)]).toEqual([1, 0]);
  // An empty key matches nobody, rather than everybody.
  expect((await search('key=&limit=10')).data).toEqual([]);
});

// Malformed bodies fail with an HTTP status, but a wrong signature gets status 200 and code 3
// inside the reply. The last body is 2 << 20, or 2,097,152, one-byte characters.
test.each([
  ['invalid JSON', '{', 400],
  ['a list', '[]', 400],
  ['no timestamp', '{}', 400],
  ['a wrong type', '{"time":"1","token":"x"}', 400],
  ['a wrong signature', '{"time":1,"token":"x","word":"gm"}', 200],
  ['too many bytes', 'x'.repeat(2 << 20), 413],
])('a request body with %s is refused', async (_, body, status) => {
  const { port } = await startTestServer();
  const reply = await fetch(`http://127.0.0.1:${port}/api/index/gamevro/filterWord`, { method: 'POST', body });
  expect(reply.status).toBe(status);
  if (status === 200) expect(await reply.json()).toMatchObject({ status: { code: 3 } });
});

test('pages served from localhost may call the API, others may not', async () => {
  const { port } = await startTestServer();
  const allowed = async (origin: string) => {
    // An OPTIONS request is the browser's preflight. The answer depends on the origin here, as no
    // route is called `x`.
    const reply = await fetch(`http://127.0.0.1:${port}/api/x`, { method: 'OPTIONS', headers: { origin } });
    return reply.headers.get('access-control-allow-origin');
  };
  expect(await allowed('http://localhost:5173')).toBe('http://localhost:5173');
  expect(await allowed('http://evil.example')).toBe(null);
});

test('a page of another site is refused, and the log says why once', async () => {
  const { port, log } = await startTestServer();
  const headers = { origin: 'https://release.example' };
  // The same refusal happens twice, so the check below proves that a repeat adds no second log
  // entry.
  for (let i = 0; i < 2; i++) {
    const reply = await fetch(`http://127.0.0.1:${port}/api/Index/User/find`, { method: 'OPTIONS', headers });
    expect(reply.headers.get('access-control-allow-origin')).toBeNull();
  }
  expect(log).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('https://release.example'));
});
