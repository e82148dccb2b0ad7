/*
 * Lets two new players claim from a table of two level rewards, one with a quota of 1 and one
 * unlimited. States and refusal codes are checked while the quota lasts, after it has run out, and
 * after the clock has passed the campaign's end.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import { AppraiseMsg, LevelAwardMsg } from '#src/proto';
import { bagOf } from './bag';

const POTION = 200104;
const DAY = 86_400_000;

test('a level reward can be claimed by strong enough heroes until the campaign ends or none is left', async () => {
  const { enter, clock, game } = await startTestServer({
    cfg_item: [{ id: POTION, overlay_num: 99 }],
    cfg_levelAward: [
      { id: 1, level: [1, 1], awards: [[POTION, 1]], quota: 1 },
      { id: 2, level: [1, 2], awards: [[POTION, 1]], quota: -1 },
    ],
  });
  const [ann, bob] = [await enter('ann'), await enter('bob')];
  expect(await ann.pushed(AppraiseMsg.campaignChanged, ({ campaign_id }) => campaign_id === 11)).toMatchObject({
    campaign_id: 11,
    is_open: 1,
  });
  const states = async (client: typeof ann) =>
    (await client.ask(LevelAwardMsg.list, { id: 1 })).state_info.map(({ reward_state, role_num }) => [
      reward_state,
      role_num,
    ]);
  expect(await states(ann)).toEqual([
    [3, 1],
    [1, -1],
  ]);
  const claim = (client: typeof ann, stall_id: number) => client.try(LevelAwardMsg.claim, { stall_id });
  const bag = bagOf(game.worlds.get(1)!.playerByName('ann')!);
  const before = bag.count(POTION);
  // The claims run one after another, so Ann has the only potion before she asks again and before
  // Bob tries. Her last claim fails on the level.
  expect([await claim(ann, 1), await claim(ann, 1), await claim(bob, 1), await claim(ann, 2)]).toEqual([1, 32, 77, 23]);
  expect(bag.count(POTION) - before).toBe(1);
  expect((await bob.pushed(LevelAwardMsg.list)).state_info[0], 'bob is told that none is left').toMatchObject({
    reward_state: 2,
  });
  expect(await states(bob)).toEqual([
    [2, 0],
    [1, -1],
  ]);
  // Bob's level is still too low for the second reward, so the code below also shows that the end
  // is checked before the level.
  clock.now += 14 * DAY;
  expect(await claim(bob, 2)).toBe(480);
});
