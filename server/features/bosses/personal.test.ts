/*
 * Plays the personal bosses through a test client and checks replies, pushes, bag and mail. Each
 * test starts a server of its own, some with replaced table rows, so nothing carries over between
 * them. Fights take no real time: the tests move the server's clock, which counts in milliseconds,
 * while the replies count in seconds.
 */
import { expect, test } from 'vitest';
import { bagOf, takeItems } from '#server/features/bag/index';
import { heroesOf } from '#server/features/heroes/Hero';
import { LARGEST_TEAM } from '#server/features/heroes/lineUp';
import { addHero } from '#server/features/heroes/team';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import { BagMsg, MailMsg, PersonalBossMsg } from '#src/proto';

const [PASS, PRIZE] = [200104, 200102];

// Follows one boss from the first fight to the last sweep. The fight leaves 2 passes, two sweeps
// use them up, and the third is refused. `try` returns the reply's code, which is 1 for a success.
test('a personal boss costs a pass, takes its full time, and can be swept once beaten', async () => {
  const { enter, clock } = await startTestServer();
  const client = await enter('ann');
  const bossOf = async (type_id: number) => (await client.ask(PersonalBossMsg.list, { type_id })).boss_msg;
  expect((await bossOf(1)).map(({ boss_id, enter_type }) => [boss_id, enter_type])).toEqual([
    [101, 1],
    [102, 1],
  ]);
  // Neither refusal may cost a pass, or the count of 2 below would not hold.
  expect(await client.try(PersonalBossMsg.sweep, { boss_id: 101 }), 'not beaten yet').toBe(40);
  expect(await client.try(PersonalBossMsg.challenge, { boss_id: 102 }), 'needs level 50').toBe(23);
  expect(await client.ask(PersonalBossMsg.challenge, { boss_id: 101 })).toMatchObject({
    war_time: 20,
    war_rate_time: 0,
  });
  const { goods_msg } = await client.pushed(BagMsg.ListenBagStorageProto);
  expect(goods_msg).toMatchObject([{ base_id: PASS, num: 2 }]);
  expect(await client.try(PersonalBossMsg.claimRewards, { boss_id: 101 }), 'claimed before the boss has fallen').toBe(
    41,
  );

  // Disconnects 15 seconds into a fight of 20. Only the starting second is stored, so the fight
  // resumes at 15 and the 5 seconds added next complete it.
  clock.now += 15_000;
  client.socket.close();
  const again = await enter('ann');
  expect(await again.pushed(PersonalBossMsg.resumed)).toMatchObject({ boss_id: 101, war_time: 20, war_rate_time: 15 });
  clock.now += 5000;
  const { base_goods_list } = await again.ask(PersonalBossMsg.claimRewards, { boss_id: 101 });
  expect(base_goods_list).toMatchObject([{ base_id: PRIZE, num: 5 }]);
  // The first claim ended the running fight, so there is nothing left to claim.
  expect(await again.try(PersonalBossMsg.claimRewards, { boss_id: 101 }), 'claimed twice').toBe(6);

  // The boss is now listed with 2, for a sweep, instead of 1, for a fight.
  expect((await again.ask(PersonalBossMsg.list, { type_id: 1 })).boss_msg[0]?.enter_type).toBe(2);
  expect(await again.try(PersonalBossMsg.sweep, { boss_id: 101 })).toBe(1);
  expect(await again.try(PersonalBossMsg.sweep, { boss_id: 101 })).toBe(1);
  expect(await again.try(PersonalBossMsg.sweep, { boss_id: 101 }), 'no pass is left').toBe(22);
});

// Each swap takes a pass for the new boss and gives back that of the old one, so after any number
// of swaps just one pass is missing.
test('a fight that another one replaces costs nothing', async () => {
  const { enter, game } = await startTestServer();
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerByName('ann')!;
  const [first, second] = game.tables.cfg_instanceBossPerson.rows.values();
  // Raises the hero to the level that the second boss asks for, since admission would refuse the
  // swap otherwise.
  heroesOf(player)[0]!.level = second!.lv![1];
  const passes = () => bagOf(player).count(PASS);
  const before = passes();
  for (const { id } of [first!, second!, first!]) {
    await client.ask(PersonalBossMsg.challenge, { boss_id: id });
    expect(passes()).toBe(before - 1);
  }
});

test('a player may fight the bosses of every class that they own, also of a hero who only assists', async () => {
  // The row has no level limit and no ticket, which leaves the class as the only condition that
  // differs between the two attempts.
  const boss = { id: 101, classify: 2, name: '', map_boss_id: 1, monster_id: [1], award: [600101] };
  const { enter, game } = await startTestServer({ cfg_instanceBossPerson: [boss] });
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerByName('ann')!;
  // Fills the team with class 1 first, so that the hero of class 2 finds no place among the
  // fighters.
  while (heroesOf(player).length < LARGEST_TEAM) addHero(player, 1);
  expect(await client.try(PersonalBossMsg.challenge, { boss_id: 101 })).toBe(Code.noSuchRole);
  addHero(player, 2);
  expect(await client.try(PersonalBossMsg.challenge, { boss_id: 101 })).toBe(1);
});

test('drops that do not fit in the bag arrive by mail', async () => {
  const { enter, clock, game } = await startTestServer({ cfg_general: [{ id: 1, value: 1 }] });
  const client = await enter('ann');
  takeItems(game.worlds.get(1)!.playerByName('ann')!, [[PRIZE, 20]]);
  await client.ask(PersonalBossMsg.challenge, { boss_id: 101 });
  // The whole 20 seconds have to pass, or the claim would come too soon.
  clock.now += 20_000;
  await client.ask(PersonalBossMsg.claimRewards, { boss_id: 101 });
  // Waits until exactly one mail is reported, so that it is there when it is read. It has to hold
  // all 5 prizes.
  await client.pushed(MailMsg.SC_NEW_EMAIL_REMIND, ({ total_count }) => total_count === 1);
  expect(await client.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: 1 })).toMatchObject({
    goods: [{ base_id: PRIZE, num: 5 }],
  });
});
