/*
 * Drives the daily sign-in and the gift codes through client messages. The sign-in test moves the
 * clock across a short round and checks codes, state and gold after each step, so its steps depend
 * on all earlier ones. The gift code test uses the real content and reads the letters that arrive.
 */
import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import { startTestServer } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { HeroMsg, MailMsg, SignInMsg } from '#src/proto';
import { amountOf } from './assets';

const [DIAMOND, GOLD] = [1, 2];
const DAY = 86_400_000;

/**
 * A round of three days, where day n gives n gold. Day 2 alone has a cumulative reward, which is
 * therefore number 1 in a claim. A made-up day costs 60 diamonds.
 */
const rows: FixtureRows = {
  cfg_item: [DIAMOND, GOLD].map((id) => ({ id, type: 13 })),
  cfg_activity: [{ id: 1, type: 1, cost: [DIAMOND, 60] }],
  cfg_signIn: [1, 2, 3].map((id) => ({
    id,
    state: '',
    award: [GOLD, id] as const,
    ...(id === 2 && { add_award: [GOLD, 100] as const }),
  })),
};

test('the player signs in once a day, can pay for missed days, and starts a new round after the last one', async () => {
  const { enter, clock, game } = await startTestServer(rows);
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerByName('ann')!;
  const gold = amountOf(player, GOLD);
  const sign = () => client.try(SignInMsg.CS_SIGNIN_ACTION, { login: 1 });
  const claim = (reward: number) => client.try(SignInMsg.CS_SIGNIN_REWARD, { reward });
  const state = async () => {
    const { sign_num, repair_num, flag, reward_num } = await client.ask(SignInMsg.CS_SIGNIN_MAIN_DATA, { login: 1 });
    return [sign_num, repair_num, flag, reward_num.length];
  };
  expect(await state()).toEqual([0, 0, 0, 0]);
  // With no missed day, a second sign-in is refused. The claim fails because one day is signed and
  // the reward needs two.
  expect([await sign(), await sign(), await claim(1)]).toEqual([1, 32, 31]);
  clock.now += 2 * DAY;
  // Two days have passed and one was signed, which leaves one to make up besides today's own
  // sign-in.
  expect(await state()).toEqual([1, 1, 0, 0]);
  expect([await sign(), await state()]).toEqual([1, [2, 1, 1, 0]]);
  expect([await claim(1), await claim(1), await claim(2)]).toEqual([1, 32, 6]);
  expect([await sign(), await state()], 'the missed day').toEqual([1, [3, 0, 1, 1]]);
  expect(await sign()).toBe(32);
  expect(amountOf(player, GOLD) - gold).toBe(1 + 2 + 3 + 100);
  // The round was completed yesterday, so asking for the state now starts a new one. The two days
  // added next are counted from here.
  clock.now += DAY;
  expect(await state()).toEqual([0, 0, 0, 0]);
  clock.now += 2 * DAY;
  expect([await sign(), await sign()], 'too few diamonds are left').toEqual([1, 20]);
});

test('a gift code sends its gift by mail, once per player', async () => {
  const { enter } = await startTestServer({}, readContent('public'));
  for (const name of ['ann', 'bob']) {
    const client = await enter(name);
    const redeem = (redeem_code: string) => client.try(HeroMsg.redeemCode, { redeem_code });
    // Spaces around a code and its case make no difference, so the third attempt counts as a
    // repetition.
    expect([await redeem('x'), await redeem(' dawn666 '), await redeem('DAWN666')]).toEqual([75, 1, 76]);
    expect(await redeem('firstlight')).toBe(1);
    const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
    const letters = mail_list.filter(({ config_id }) => [72, 73].includes(config_id));
    const gifts = letters.map(async ({ id, config_id }) => {
      const { goods } = await client.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: id });
      return [config_id, ...goods.map(({ base_id }) => base_id)];
    });
    expect(await Promise.all(gifts), 'only the first letter announces the second code').toEqual([
      [72, 200113, 200104],
      [73, 200116],
    ]);
  }
});
