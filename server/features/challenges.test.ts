import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import { startTestServer, type TestClient } from '#server/testServer';
import { ExpDungeonMsg, TrialMsg } from '#src/proto';

const pack = { ...readContent('public'), allowsGm: true };
const DAY = 86_400_000;

const trial = {
  left: async (client: TestClient) => (await client.ask(TrialMsg.REQ_TRIAL_COUNT, {})).challenge_num,
  enter: (client: TestClient) => client.try(TrialMsg.REQ_ENTER_TRIAL, { enter_type: 1 }),
  leave: (client: TestClient) => client.try(TrialMsg.REQ_EXIT_TRIAL, {}),
};
const dungeon = {
  left: async (client: TestClient) => (await client.ask(ExpDungeonMsg.challenges, {})).challenge_num,
  enter: (client: TestClient) => client.try(ExpDungeonMsg.enter, { id: 1, in_num: 1 }),
  leave: (client: TestClient) => client.try(ExpDungeonMsg.leave, {}),
};

test.each([
  ['team trial', trial],
  ['experience dungeon', dungeon],
])('a free challenge of the %s that is given back, on its day or the next, is not saved up', async (_, mode) => {
  const { enter, clock } = await startTestServer({}, pack);
  const client = await enter('ann');
  await client.gm('develop');
  const free = await mode.left(client);
  for (let day = 0; day < 5; day++) {
    for (const waits of [0, DAY]) {
      expect([await mode.enter(client), await mode.left(client)]).toEqual([1, free - 1]);
      clock.now += waits;
      expect(await mode.leave(client)).toBe(1);
      expect(await mode.left(client), 'given back').toBe(waits ? free + 1 : free);
    }
    clock.now += DAY;
    expect(await mode.left(client), 'the next morning').toBe(free);
  }
});
