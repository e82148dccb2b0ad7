/*
 * Plays the ranking list, the races with their shop, and the rating list through a test client, on
 * a small set of fixture rows. Each test starts its own server, so rewards and purchases do not
 * carry over. Time passes only where a test moves the clock, which is how races end and new rounds
 * begin. Many expected numbers follow directly from the fixture rows, so changing a row means
 * working out the results again.
 */
import { expect, test } from 'vitest';
import { amountOf, Currency } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { MailMsg, PaymentMsg, RaceMsg, RatingMsg } from '#src/proto';

const [NANO, CARD] = [200102, 200104];
/**
 * In milliseconds, like the test clock. Race times are in seconds.
 */
const DAY = 86_400_000;
/**
 * Drop 1 holds one NANO and drop 2 holds two, so the amount shows which reward was paid. On board
 * 101 the targets ask for one hero of level 1 and one of level 9, and a newcomer meets just the
 * first. On board 102 places 1 to 999 all earn drop 2. Its shop sells one package for 60 of
 * currency 1 and one, without a currency, for money.
 */
const rows: FixtureRows = {
  cfg_item: [
    { id: 1, type: 13 },
    { id: NANO, overlay_num: 99 },
    { id: CARD, overlay_num: 99 },
  ],
  cfg_drop: [1, 2].map((id) => ({ id, show_item: [[NANO, id]] })),
  cfg_ranking: [{ id: 102, ranking_name: '', diamond_packages: [[NANO, 1, 60], [301]] }],
  cfg_recharge: [{ id: 301, type: 3, charge_count: 600, gift: [[CARD, 5]] }],
  cfg_rankingActivityAwards: [
    { id: 10101, ranking_id: 101, award_types: 2, awards: [1], reach_Parameters: [1, 1] },
    { id: 10102, ranking_id: 101, award_types: 2, awards: [1], reach_Parameters: [1, 9] },
    { id: 10251, ranking_id: 102, award_types: 1, awards: [2], ranking_area: [1, 999] },
  ],
  cfg_instance: [{ instance_type: 19, instance_name: '', challenge_num: 1 }],
  cfg_general: [
    { id: 1, value: 9 },
    { id: 99, value2: [[20]] },
    { id: 100, value2: [[10]] },
  ],
};

test('a ranking lists the best players and the place of the player', async () => {
  const { enter } = await startTestServer(rows);
  const client = await enter('ann');
  const { role_list, rank_id, score } = await client.ask(RaceMsg.ranking, { id: 102 });
  expect(role_list).toHaveLength(50);
  // Each map call makes a new array, so sorting the second one in place cannot disturb the first.
  expect(role_list.map(({ score }) => score)).toEqual(role_list.map(({ score }) => score).sort((a, b) => b - a));
  // The newcomer is outside the 50 that are sent, yet still gets a place and a score.
  expect([rank_id > 50, score > 0, score < role_list.at(-1)!.score], 'a newcomer').toEqual([true, true, true]);
  expect(await client.ask(RaceMsg.ranking, { id: 105 }), 'nobody has a score').toMatchObject({
    role_list: [],
    rank_id: 0,
  });
});

test('a race pays for reached targets while it runs, and for ranks after its end', async () => {
  const { enter, clock, game } = await startTestServer(rows);
  const client = await enter('ann');
  const bag = bagOf(game.worlds.get(1)!.playerByName('ann')!);
  const before = bag.count(NANO);
  const race = async (board: number) =>
    (await client.ask(RaceMsg.list, {})).activity_list.find(({ current_id }) => current_id === board);
  const target = (finish_id: number) => client.try(RaceMsg.claimTargetReward, { finish_id });
  // On the level board the score is a row id, not a level: 10101 is reached and 10102 is not.
  expect((await race(101))?.score, 'the highest row whose heroes are there').toBe(10101);
  // Paid, then already claimed, then not reached.
  expect([await target(10101), await target(10101), await target(10102)]).toEqual([1, 32, 31]);
  expect(await client.try(RaceMsg.claimRankReward, { current_id: 102 }), 'the race still runs').toBe(78);
  // The power race ends three days after the opening, while its round lasts nine, so the place
  // reward can now be claimed.
  clock.now += 3 * DAY;
  expect([
    await client.try(RaceMsg.claimRankReward, { current_id: 102 }),
    await client.try(RaceMsg.claimRankReward, { current_id: 102 }),
  ]).toEqual([1, 32]);
  expect((await race(102))?.flag).toBe(true);
  // Target 10101 opens drop 1 and the rank reward opens drop 2: 1 + 2 = 3. The refused claims must
  // add nothing.
  expect(bag.count(NANO) - before, 'one for the target and two for the rank').toBe(3);
});

test('a new race mails the unclaimed rewards of the last one, and no day is without a race', async () => {
  const { enter, clock, game } = await startTestServer(rows);
  const client = await enter('ann');
  const target = () => client.try(RaceMsg.claimTargetReward, { finish_id: 10101 });
  expect(await target()).toBe(1);
  // Nine days are a full round, so the races begin anew.
  clock.now += 9 * DAY;
  // The new level race is running, so this refusal comes from the claimed target, which is
  // remembered across rounds.
  expect(await target(), 'a target is paid once').toBe(32);
  // The one mail is the unclaimed place reward of board 102. The reached target was claimed before
  // and the other was never reached, so neither adds a mail.
  expect(await client.pushed(MailMsg.SC_NEW_EMAIL_REMIND)).toMatchObject({ total_count: 1 });
  // Twenty days cover more than two rounds of nine, including the change from one round to the
  // next.
  for (let day = 0; day < 20; day++, clock.now += DAY) {
    const { activity_list } = await client.ask(RaceMsg.list, {});
    const running = activity_list.filter((race) => race.begin_time <= game.seconds && game.seconds < race.end_time);
    expect(running).not.toEqual([]);
  }
});

test("a race's packages are sold once each, for diamonds or for money, until it ends", async () => {
  const { clock, enter, game } = await startTestServer(rows);
  const client = await enter('ann');
  const buy = (index_id: number) => client.ask(RaceMsg.buy, { current_id: 102, index_id });
  expect((await buy(1)).res.result).toBe(1);
  expect((await buy(1)).res.result).toBe(42);
  // The package costs 60, and the refused second purchase takes nothing: 100 - 60 = 40.
  expect(amountOf(game.worlds.get(1)!.playerByName('ann')!, Currency.diamond), 'of 100').toBe(40);
  // Ordering alone does not mark a package as bought, so a second order is possible until one is
  // paid.
  const orders = [(await buy(2)).order_id, (await buy(2)).order_id];
  const pay = (order_id = '') => client.try(PaymentMsg.confirmOrder, { order_id });
  expect([await pay(orders[0]), await pay(orders[1])], 'both were paid').toEqual([1, 1]);
  expect((await buy(2)).res.result).toBe(42);
  const { activity_list } = await client.ask(RaceMsg.list, {});
  const race = activity_list.find(({ current_id }) => current_id === 102)!;
  expect(race.index_id).toEqual([1, 2]);
  // The end itself no longer belongs to the race. end_time is in seconds and the clock in
  // milliseconds, hence the factor.
  clock.now = race.end_time * 1000;
  // Package 1 is already bought, but the end of the race is checked first and decides the answer.
  expect((await buy(1)).res.result).toBe(Code.campaignOver);
});

test('a player without rating points can challenge only others without, once a day', async () => {
  const { enter } = await startTestServer(rows);
  const client = await enter('ann');
  const list = async () => (await client.ask(RatingMsg.list, {})).rank_list;
  const before = await list();
  // Rank 0 stands for having no points. Such a player is still in the list, together with a few
  // others of rank 0.
  expect(before.find(({ self }) => self)?.rank).toBe(0);
  const best = before.find(({ rank }) => rank === 1)!;
  // For the distance, rank 0 counts as place 1000, which is far more than two places from the
  // first.
  expect(await client.try(RatingMsg.challenge, { def_role_id: best.role_id }), 'too far away').toBe(6);
  const rival = before.find(({ rank, self }) => rank === 0 && !self)!;
  const fight = await client.ask(RatingMsg.challenge, { def_role_id: rival.role_id });
  expect(fight.war_command?.bs.length).toBeGreaterThan(0);
  const own = (await list()).find(({ self }) => self);
  // Two players without points count as equally placed, so a win earns the 20 of row 99. A loss
  // cannot take more than the player has, so it leaves 0, as does a draw.
  expect(own?.integral).toBe(fight.is_win === 1 ? 20 : 0);
  expect(await client.try(RatingMsg.challenge, { def_role_id: rival.role_id }), 'one challenge a day').toBe(42);
  // One fight used and one bought make 2 in total, and 4 of the 5 purchases remain.
  expect(await client.ask(RatingMsg.buyChallenge, {})).toMatchObject({ total_innum: 2, can_buy_num: 4 });
});
