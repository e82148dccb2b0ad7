import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import { keptStates } from '#server/game/keptState';
import { startTestServer } from '#server/testServer';
import { ArenaMsg, ExpDungeonMsg, GroupArenaMsg, RatingMsg, TowerMsg, TrialMsg } from '#src/proto';
import { dailyUses } from './challenges';

test('challenges that were bought before an update are still there after it', async () => {
  const { enter, game } = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  const ann = await enter('ann');
  await ann.gm('develop');
  const states = keptStates.get(game.worlds.get(1)!.playerOfAccount('ann')!)!;
  for (const buy of [
    TowerMsg.buyChallenge,
    ExpDungeonMsg.buyChallenge,
    ArenaMsg.REQ_BUY_CHALLENGE_NUM,
    TrialMsg.REQ_BUY_CHALLENGE_COUNT,
    GroupArenaMsg.buyChallenge,
    RatingMsg.buyChallenge,
  ] as const) {
    const left = async (): Promise<number> => {
      const reply = await ann.ask(buy, {});
      return 'total_innum' in reply ? reply.total_innum : reply.challenge_num;
    };
    const before = await left();
    // Older saves count only the purchases.
    for (const name of states.keys()) if (name.endsWith('.extra')) states.delete(name);
    expect(await left()).toBe(before + 1);
  }
});

test('an older save has only those extra uses left that were not used', async () => {
  const { enter, game } = await startTestServer();
  const [names, free] = [['test.all', 'test.some', 'test.free'], 3];
  await enter('ann');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const day = (count: number) => ({ state: { count }, until: Number.POSITIVE_INFINITY });
  const left = names.map((name, index) => {
    const uses = dailyUses(name, () => free);
    const states = { usedToday: [6, 4, 1][index]!, boughtToday: 2, grantedToday: 1 };
    for (const [kind, count] of Object.entries(states)) keptStates.get(player)!.set(`${name}.${kind}`, day(count));
    const before = uses.left(player);
    uses.giveBack(player, 1);
    return [before, uses.left(player)];
  });
  expect(left).toEqual([
    [0, 1],
    [2, 3],
    [5, 6],
  ]);
});
