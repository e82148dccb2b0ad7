/*
 * Plays one player's day at the money tree through the real handlers, with two rows of prices and
 * a limit of two paid shakes. The steps build on each other: the diamonds spent, the paid shakes
 * used and the moved clock all carry over to the next expectation.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import { MoneyTreeMsg } from '#src/proto';
import { Currency, giveAssets } from './assets';

test('the money tree gives free shakes at intervals, and a daily number of paid ones', async () => {
  const { enter, clock, game } = await startTestServer({
    cfg_tree: [
      { id: 1, consume: 60, gold: 100 },
      { id: 2, consume: 70, gold: 200, crit_three: 10_000 },
    ],
    cfg_viplv: [{ lvl: 0, exp_need: 1, tree_top: 2 }],
  });
  const ann = await enter('ann');
  const shake = () => ann.ask(MoneyTreeMsg.shake, { id: 1 });
  const { tree_msg } = await ann.ask(MoneyTreeMsg.info, { id: 1 });
  expect(tree_msg).toMatchObject({ free_time: 0, surplus_innum: 2, consume: 60, least_gold: 100 });
  // The free shake leaves both paid ones. The next costs 60 diamonds and moves the tree on to the
  // second row.
  expect(await shake()).toMatchObject({ drop_gold: 100, tree_msg: { free_time: 1800, surplus_innum: 2 } });
  expect(await shake()).toMatchObject({ drop_gold: 100, tree_msg: { surplus_innum: 1, consume: 70, least_gold: 200 } });
  expect((await shake()).res.result, '40 diamonds are left').toBe(20);
  giveAssets(game.worlds.get(1)!.playerByName('ann')!, [[Currency.diamond, 1000]]);
  expect([(await shake()).res.result, (await shake()).res.result], 'two a day').toEqual([1, 42]);
  for (let i = 0; i < 2; i++) {
    clock.now += 1_800_000;
    // The second row's 200 gold, times three.
    expect(await shake()).toMatchObject({ drop_gold: 600, dorp_multiple: 3 });
  }
  // No further free shake today, after three of them.
  expect((await ann.ask(MoneyTreeMsg.info, { id: 1 })).tree_msg?.free_time).toBe(-1);
  clock.now += 86_400_000;
  expect((await ann.ask(MoneyTreeMsg.info, { id: 1 })).tree_msg).toMatchObject({ free_time: 0, surplus_innum: 2 });
});
