/*
 * Plays the guild features from the client's side against a test server, from founding and
 * membership to donations, skills, the shop, boxes and missions. Each test starts a server of its
 * own, so nothing carries over from one to the next. Test clients send a message and read the full
 * reply with `ask` or just the result code with `try`, and wait with `pushed` for what the server
 * sends unasked. Time moves by hand: a test adds milliseconds to `clock.now`, and calls
 * `passSecond` where the work that the server does every second must run. Steps within a test
 * build on each other, so their order matters.
 */
import { range } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { amountOf, Currency } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import { rivalsOf } from '#server/features/duels/rivals';
import { totalPower } from '#server/features/heroes/attributes';
import { passSecond } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { startTestServer, type TestClient } from '#server/testServer';
import {
  EpithetMsg,
  GuildBoxMsg,
  GuildHallMsg,
  GuildMissionMsg,
  GuildMsg,
  GuildShopMsg,
  GuildSkillMsg,
  LoginMsg,
  MailMsg,
  PaymentMsg,
  type Replies,
} from '#src/proto';
import { guildOf, join } from './Guild';
import { guildRows } from './guildRows';

/**
 * Posts as the protocol numbers them. The master has the lowest valid number, and 0 is refused as
 * a post.
 */
const [MASTER, DEPUTY, MEMBER] = [1, 2, 4];

/**
 * Enters the players one after another, so `clients` has the order of `names` and tests can
 * destructure it by position. `idOf` looks a name up in world 1 when it is called, and throws for
 * a name that never entered.
 */
async function start(...names: readonly string[]) {
  const server = await startTestServer(guildRows);
  const clients: TestClient[] = [];
  for (const name of names) clients.push(await server.enter(name));
  const idOf = (name: string): number => server.game.worlds.get(1)!.playerByName(name)!.id;
  return { ...server, clients, idOf };
}

/**
 * Returns the code instead of asserting success, so that a test can also use it for a founding
 * that must fail. A refused founding may list no guild, and then the id is 0. Two calls without a
 * name compete for the same one.
 */
async function found(master: TestClient, faction_name = '晨星') {
  const { res, info_list } = await master.ask(GuildMsg.CS_GUILD_CREATE, { faction_name });
  return { code: res.result, id: info_list[0]?.faction_id ?? 0 };
}

// Nobody founds a guild here, so whatever the list holds was there from the start. The guild that
// asks for power is tried first, while ann is still without a guild and only her power can be the
// reason for the refusal.
test('a single player finds bot guilds and can join one', async () => {
  const { clients } = await start('ann');
  const ann = clients[0]!;
  const { faction_list } = await ann.ask(GuildMsg.CS_GUILD_LIST_INFO, {});
  const open = faction_list.find(({ apply_state }) => apply_state === 1)!;
  const closed = faction_list.find(({ need_combat }) => need_combat > 0)!;
  expect(await ann.try(GuildMsg.CS_GUILD_APPLY, { faction_id: closed.faction_id })).toBe(Code.powerTooLow);
  expect(await ann.try(GuildMsg.CS_GUILD_APPLY, { faction_id: open.faction_id })).toBe(Code.success);
  const state = await ann.pushed(GuildMsg.SC_GUILD_STATE);
  expect(state).toMatchObject({ faction_id: open.faction_id, position: MEMBER, state: 3 });
  expect(await ann.try(GuildMsg.CS_GUILD_DIS, {}), 'only the master dissolves it').toBe(Code.noRight);
});

test('a guild can be founded, admit members, appoint officers and be dissolved', async () => {
  const { clients, idOf } = await start('ann', 'bob', 'cat');
  const [ann, bob, cat] = clients as [TestClient, TestClient, TestClient];
  const guild = await found(ann);
  // The calls run in the order of the array. The second attempt by ann breaks two rules, since she
  // is in a guild and the name is taken, and the reply must name the first. Bob has no guild, so
  // for him the name decides.
  expect([guild.code, (await found(ann)).code, (await found(bob)).code]).toEqual([
    Code.success,
    Code.inGuild,
    Code.guildNameTaken,
  ]);

  // State 2 is an application that waits for an officer. The new guild does not admit by itself,
  // as `auto_examine` 0 confirms below.
  expect(await bob.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: guild.id })).toMatchObject({ apply_state: 2 });
  expect(await cat.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: guild.id })).toMatchObject({ apply_state: 2 });
  expect(
    (await ann.pushed(GuildMsg.CS_GUILD_APPLY_LIST, ({ apply_list }) => apply_list.length === 2)).auto_examine,
  ).toBe(0);
  // In this message `id` 1 admits the applicant and 0 turns them down. Bob has only applied so
  // far, so he counts as a player without a guild.
  expect(await bob.try(GuildMsg.CS_GUILD_AGREE, { id: 1, apply_id: idOf('cat') }), 'strangers decide nothing').toBe(
    Code.noGuild,
  );
  // Two officers may press the button at nearly the same time. The second approval finds bob
  // already in this guild and must succeed as well, not report an error.
  for (const officer of ['the first officer', 'another one, who was as fast']) {
    expect(await ann.try(GuildMsg.CS_GUILD_AGREE, { id: 1, apply_id: idOf('bob') }), officer).toBe(Code.success);
  }
  // Admission used up the application, so there is nothing left to turn down, and bob stays a
  // member.
  expect(await ann.try(GuildMsg.CS_GUILD_AGREE, { id: 0, apply_id: idOf('bob') })).toBe(Code.noApplication);
  expect(await bob.pushed(GuildMsg.SC_GUILD_STATE, ({ state }) => state > 0)).toMatchObject({
    faction_id: guild.id,
    state: 3,
  });

  // This applicant has meanwhile founded another guild.
  expect((await found(cat, '夜航')).code).toBe(Code.success);
  // Founding a guild withdraws cat's application here, and ann's list is updated without her
  // asking. An officer whose client still shows the old list gets a reason that fits, not just a
  // missing application.
  await ann.pushed(GuildMsg.CS_GUILD_APPLY_LIST, ({ apply_list }) => apply_list.length === 0);
  expect(await ann.try(GuildMsg.CS_GUILD_AGREE, { id: 1, apply_id: idOf('cat') })).toBe(Code.inOtherGuild);
  expect((await ann.ask(GuildMsg.CS_GUILD_APPLY_LIST, {})).apply_list).toEqual([]);

  // `sum` tells an ordinary appointment (2) from handing the guild over (1). That is why making
  // bob the master fails with the default and succeeds with 1.
  const appoint = (from: TestClient, name: string, position: number, sum = 2) =>
    from.try(GuildMsg.appoint, { sum, role_id: idOf(name), position });
  expect(await appoint(bob, 'ann', MEMBER)).toBe(Code.noRight);
  expect(await appoint(ann, 'bob', MASTER)).toBe(Code.badRequest);
  expect(await appoint(ann, 'bob', 0), 'no post is above the master').toBe(Code.badRequest);
  expect(await appoint(ann, 'bob', DEPUTY)).toBe(Code.success);
  expect(await appoint(ann, 'bob', MASTER, 1)).toBe(Code.success);
  // Handing over makes the old master a plain member, not a deputy. The two refusals that follow
  // depend on this swap: ann can no longer expel anyone, and bob can no longer just quit.
  expect(await ann.pushed(GuildMsg.SC_GUILD_STATE, ({ position }) => position === MEMBER)).toMatchObject({
    faction_id: guild.id,
  });
  expect(await ann.try(GuildMsg.expel, { role_id: idOf('bob') })).toBe(Code.noRight);
  expect(await bob.try(GuildMsg.CS_GUILD_QUIT, {}), 'a master hands the guild over first').toBe(Code.noRight);

  expect(await bob.try(GuildMsg.CS_GUILD_DIS, {})).toBe(Code.success);
  // Members learn of the end by a push: state 1 with guild 0 means that they are in no guild now.
  expect(await ann.pushed(GuildMsg.SC_GUILD_STATE, ({ state }) => state === 1)).toMatchObject({ faction_id: 0 });
  expect(
    (await ann.ask(GuildMsg.CS_GUILD_LIST_INFO, {})).faction_list.map(({ faction_name }) => faction_name),
  ).not.toContain('晨星');
});

// One guild's funds and one player's contribution are spent down to zero step by step, so each
// expected number depends on the purchases before it.
test('donations upgrade the guild, and heroes lose their guild skills when the player leaves it', async () => {
  const { clients, idOf, game } = await start('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  const { id } = await found(ann);
  // Waits for a push of assets that includes type 2, the gold, because other pushes of this kind
  // may carry different assets.
  const goldOf = async () =>
    (await ann.pushed(LoginMsg.unpdateCurrentProto, ({ asset }) => asset.some(({ asset_type }) => asset_type === 2)))
      .asset;

  // Each donation adds 50 to the funds, and the day allows two. The resulting 100 is just what the
  // hall upgrade below uses up.
  const donate = () => ann.ask(GuildHallMsg.donate, { type: 1 });
  expect((await donate()).donate_list).toEqual([expect.objectContaining({ times: 1, fund: 50 })]);
  expect((await ann.pushed(EpithetMsg.gained)).epithet_list).toMatchObject([{ epithet_id: 4, surplus_time: -1 }]);
  expect((await donate()).donate_list).toEqual([expect.objectContaining({ times: 2, fund: 100 })]);
  expect(await goldOf(), 'the first one is free').toMatchObject([{ asset_num: 900 }]);
  expect((await donate()).res.result).toBe(Code.noTriesLeft);

  expect(await ann.try(GuildSkillMsg.upgradeCentre, {}), 'the hall comes first').toBe(Code.hallTooLow);
  // The upgrade leaves the funds at 0, so the shop upgrade that follows fails for lack of funds
  // and not for the level of the hall.
  expect(await ann.ask(GuildHallMsg.upgrade, {})).toMatchObject({ lv: 2, funds: 0 });
  expect(await ann.try(GuildShopMsg.upgrade, {})).toBe(Code.notEnoughFunds);

  const { hero_skill_list } = await ann.ask(GuildSkillMsg.list, {});
  const [{ hero_id } = { hero_id: 0 }] = hero_skill_list;
  const power = () => totalPower(game.worlds.get(1)!.playerByName('ann')!);
  // Taken before any guild skill is learned. The last line of the test compares with this exact
  // number, so nothing else in between may change the power of ann's heroes.
  const before = power();
  expect(await ann.ask(GuildSkillMsg.upgrade, { hero_id, skill_id: 101 })).toMatchObject({
    skill_lv: 1,
    my_contribute: 20,
  });
  expect(power()).toBeGreaterThan(before);
  expect(await ann.try(GuildSkillMsg.upgrade, { hero_id, skill_id: 101 })).toBe(Code.highestLevel);
  expect(await ann.try(GuildSkillMsg.upgrade, { hero_id, skill_id: 102 })).toBe(Code.notOpen);

  // The skill left 20 contribution and this purchase takes all of it. The repeat must still say
  // that the goods are sold out, although ann could not pay for them either.
  expect(await ann.ask(GuildShopMsg.buy, { shop_id: 200102 })).toMatchObject({ bug_sum: 0, my_contribute: 0 });
  expect(await ann.try(GuildShopMsg.buy, { shop_id: 200102 })).toBe(Code.soldOut);
  expect(await ann.try(GuildShopMsg.buy, { shop_id: 200104 })).toBe(Code.guildShopTooLow);

  // A master cannot quit, so ann needs a successor before she can leave. Dissolving the guild
  // would test another path.
  await bob.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
  await ann.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  await ann.ask(GuildMsg.appoint, { sum: 1, role_id: idOf('bob'), position: MASTER });
  await ann.ask(GuildMsg.CS_GUILD_QUIT, {});
  expect(power()).toBe(before);
});

test('a member can take each guild box once, and the points earn rewards', async () => {
  const { clients, clock, game } = await start('ann');
  const ann = clients[0]!;
  await found(ann);
  const player = game.worlds.get(1)!.playerByName('ann')!;
  const goods = () => [amountOf(player, Currency.gold), bagOf(player).count(200104)];
  const [gold = 0, potions = 0] = goods();
  // A new guild already holds two boxes for the day. One is taken by its id and the other by
  // `takeAll`, so both ways are covered.
  const { put_num, state_list } = await ann.ask(GuildBoxMsg.list, {});
  expect(put_num).toBe(2);
  const uuid = state_list[0]!.uuid;
  expect([await ann.try(GuildBoxMsg.take, { uuid }), await ann.try(GuildBoxMsg.take, { uuid })]).toEqual([
    Code.success,
    Code.alreadyClaimed,
  ]);
  expect(await ann.try(GuildBoxMsg.claimPointsReward, { integral_id: 1 })).toBe(Code.success);
  expect(await ann.try(GuildBoxMsg.claimPointsReward, { integral_id: 1 })).toBe(Code.alreadyClaimed);
  expect(await ann.try(GuildBoxMsg.takeAll, {})).toBe(Code.success);
  expect(await ann.ask(GuildBoxMsg.points, {})).toMatchObject({
    treasure_integral: 20,
    integral_state: [{ integral_id: 1 }],
  });
  expect(await ann.try(GuildBoxMsg.claimPointsReward, { integral_id: 2 })).toBe(Code.scoreTooLow);
  // The whole gain is 60 gold and one item 200104. It would be higher if one of the refused second
  // claims had paid out anyway.
  expect(goods()).toEqual([gold + 2 * 30, potions + 1]);
  clock.now += 86_400_000;
  expect((await ann.ask(GuildBoxMsg.list, {})).put_num, 'a new day brings new ones').toBe(2);
});

test('guild point rewards that were not claimed come by mail when the week ends or the member leaves', async () => {
  const { clients, clock } = await start('ann');
  const ann = clients[0]!;
  const rewards = async () =>
    (await ann.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})).mail_list.filter(({ title }) => title[0] === '兵团宝箱积分');
  // Besides crossing into the next week, this takes the boxes of that new week. Every call
  // therefore leaves fresh points behind, whose reward is unclaimed when the next week ends.
  const endWeek = async () => {
    clock.now += 7 * 86_400_000;
    await ann.ask(GuildBoxMsg.takeAll, {});
  };
  await found(ann);
  await ann.ask(GuildBoxMsg.takeAll, {});
  await ann.ask(GuildBoxMsg.claimPointsReward, { integral_id: 1 });
  await endWeek();
  // The first week's reward was claimed by hand, so no mail comes. The second week's was not and
  // brings the first mail. The third week's points are still open when the guild is dissolved,
  // which brings the second.
  expect(await rewards(), 'it was claimed').toEqual([]);
  await endWeek();
  expect(await rewards()).toHaveLength(1);
  await ann.ask(GuildMsg.CS_GUILD_DIS, {});
  expect(await rewards()).toHaveLength(2);
});

// The week ends without any request about boxes, and bob joins before there is one. Last week's
// points must be settled for those who earned them, not for whoever is a member when the change is
// noticed.
test('who joins a guild that nobody has visited since last week gets no reward for it', async () => {
  const { clients, clock } = await start('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  const { id } = await found(ann);
  await ann.ask(GuildBoxMsg.takeAll, {});
  clock.now += 7 * 86_400_000;
  await bob.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
  await ann.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  await ann.ask(GuildBoxMsg.list, {});
  const mailsOf = async (client: TestClient) =>
    (await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})).mail_list.map(({ title }) => title[0]);
  expect(await mailsOf(ann)).toContain('兵团宝箱积分');
  expect(await mailsOf(bob)).not.toContain('兵团宝箱积分');
});

test('a member who buys without end does not fill the guild with boxes', async () => {
  // `start` offers only the common rows, and this test also needs something to buy.
  const { enter } = await startTestServer({ ...guildRows, cfg_recharge: [{ id: 101, type: 1, charge_count: 600 }] });
  const ann = await enter('ann');
  await found(ann);
  const boxes = async () => (await ann.ask(GuildBoxMsg.list, {})).put_num;
  const before = await boxes();
  for (const _ of range(120)) {
    const { order_id } = await ann.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id: 101 });
    // Purchases past the limit must still go through for the buyer. Only the boxes for the guild
    // stop: 120 orders add 100.
    expect(await ann.try(PaymentMsg.confirmOrder, { order_id })).toBe(Code.success);
  }
  expect((await boxes()) - before).toBe(100);
});

test('bots take the boxes of their guild, which earns it points', async () => {
  const { clients, game } = await start('ann');
  const ann = clients[0]!;
  const { faction_list } = await ann.ask(GuildMsg.CS_GUILD_LIST_INFO, {});
  const { faction_id } = faction_list.find(({ apply_state }) => apply_state === 1)!;
  await ann.ask(GuildMsg.CS_GUILD_APPLY, { faction_id });
  // Fixes the dice of this game, so that the result of the single second below does not depend on
  // luck.
  vi.spyOn(game, 'random').mockReturnValue(0);
  passSecond(game);
  // Ann opens nothing herself, so the points come from other members. The two boxes of a fresh
  // guild are worth 20 in all, and the bots must bring more than that.
  expect((await ann.ask(GuildBoxMsg.points, {})).treasure_integral).toBeGreaterThan(20);
});

test('bots leave a guild whose players have all been away for days', async () => {
  const { clients, game, clock } = await start('ann', 'bob', 'cat');
  const world = game.worlds.get(1)!;
  await found(clients[0]!);
  const bot = rivalsOf(world)[4]!;
  const guild = guildOf(world.playerByName('ann')!)!;
  // Calls `join` directly, since a bot has no client that could apply. Cat stays online but
  // outside the guild, which shows that only the guild's own players keep its bots.
  for (const member of [world.playerByName('bob')!, bot]) join(guild, member);
  // The server notices a closed socket a little later. The count is read before closing, so the
  // wait ends when exactly this player is gone and the clock is not moved too early.
  const leaveGame = async (client: TestClient) => {
    const { length } = world.online;
    client.socket.close();
    await vi.waitFor(() => expect(world.online).toHaveLength(length - 1));
  };
  // Days add up over the calls. Four days pass while bob is online and the bot stays. After he
  // leaves, it still stays after 1 day and is gone after 1 + 3 = 4.
  const guildAfter = (days: number) => {
    clock.now += days * 86_400_000;
    passSecond(game);
    return guildOf(bot)?.name;
  };
  await leaveGame(clients[0]!);
  expect(guildAfter(4), 'bob is there').toBe(guild.name);
  await leaveGame(clients[1]!);
  expect([guildAfter(1), guildAfter(3)]).toEqual([guild.name, undefined]);
});

test("a player who changes guilds can take the rest of a day's boxes, and no more", async () => {
  const { clients, clock } = await start('ann', 'bob', 'cat');
  const [ann, bob, cat] = clients as [TestClient, TestClient, TestClient];
  await found(ann);
  const [second, third] = [await found(bob, '夜航'), await found(cat, '长庚')];
  // Joins ann to another guild and returns the boxes that she sees there. She must have left her
  // old guild before, and in the first case she dissolves it, because she is its master.
  const moveTo = async ({ id }: Awaited<ReturnType<typeof found>>, master: TestClient) => {
    await ann.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
    await master.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
    return ann.ask(GuildBoxMsg.list, {});
  };
  const { state_list } = await ann.ask(GuildBoxMsg.list, {});
  await ann.ask(GuildBoxMsg.take, { uuid: state_list[0]!.uuid });
  await ann.ask(GuildMsg.CS_GUILD_DIS, {});
  // Ann has used one of the day's two boxes, so one is left to her in any guild. Merely looking at
  // it in the second and third guild does not use it up.
  expect(await moveTo(second, bob)).toMatchObject({ put_num: 1, state_list: [{ state: 0 }] });
  await ann.ask(GuildMsg.CS_GUILD_QUIT, {});
  expect((await moveTo(third, cat)).put_num).toBe(1);
  await ann.ask(GuildMsg.CS_GUILD_QUIT, {});
  expect((await moveTo(second, bob)).put_num).toBe(1);
  await ann.ask(GuildBoxMsg.takeAll, {});
  // State 1 marks a box that she has taken, and it still shows in the guild where she took it. In
  // the third guild nothing is left, so the list is empty until the next day brings two again.
  expect(await ann.ask(GuildBoxMsg.list, {})).toMatchObject({ put_num: 0, state_list: [{ state: 1 }] });
  await ann.ask(GuildMsg.CS_GUILD_QUIT, {});
  expect(await moveTo(third, cat)).toMatchObject({ put_num: 0, state_list: [] });
  expect(await ann.try(GuildBoxMsg.takeAll, {})).toBe(Code.nothingInBoxes);
  clock.now += 86_400_000;
  expect((await ann.ask(GuildBoxMsg.list, {})).put_num).toBe(2);
});

test('a full guild admits no more members', async () => {
  const { clients, idOf } = await start('ann', 'bob', 'cat', 'dan');
  const [ann, ...others] = clients as [TestClient, ...TestClient[]];
  const { id } = await found(ann);
  for (const other of others) await other.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
  // The test tables allow three members. Approving everybody admits bob and cat beside ann, then
  // reports that the guild is full. Those two stay admitted in spite of the refusal, and dan's
  // application is kept for later.
  expect(await ann.try(GuildMsg.CS_GUILD_ALL_AGREE, {})).toBe(Code.guildFull);
  expect((await ann.pushed(GuildMsg.CS_GUILD_APPLY_LIST)).apply_list).toMatchObject([{ apply_name: 'dan' }]);
  expect(await ann.try(GuildMsg.CS_GUILD_AGREE, { id: 1, apply_id: idOf('dan') })).toBe(Code.guildFull);
  expect((await ann.ask(GuildMsg.CS_GUILD_INFO, { faction_id: id })).role_list).toHaveLength(3);
});

test('guild mates speed up a mission that calls for help', async () => {
  const { clients, clock } = await start('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  const { id } = await found(ann);
  await bob.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
  await ann.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});

  const [first, second] = (await ann.ask(GuildMissionMsg.list, {})).task_list;
  // Code 1 takes a mission and 3 calls for help; the replies carry codes of their own, 2 and 6.
  // The default makes the first mission the usual target.
  const act = (falg_id: number, { uuid } = first!) =>
    ann.ask(GuildMissionMsg.takeOrAbandon, { falg_id, uuid, task_id: 1 });
  expect(await act(1)).toMatchObject({ falg_id: 2, end_time: 600 });
  // One running mission is the limit here, so the second one is refused and the rest of the test
  // deals with the first alone.
  expect((await act(1, second)).res.result).toBe(Code.missionsFull);
  expect((await bob.ask(GuildMissionMsg.matesMissions, {})).accelerate_list).toEqual([]);
  expect(await act(3)).toMatchObject({ falg_id: 6 });
  const [call] = (await bob.pushed(GuildMissionMsg.matesMissions)).accelerate_list;
  expect(await bob.ask(GuildMissionMsg.speedUp, { uuid: call!.uuid, role_id: call!.send_id })).toMatchObject({
    my_contribute: 10,
  });
  expect(await bob.try(GuildMissionMsg.speedUp, { uuid: call!.uuid, role_id: call!.send_id })).toBe(Code.notSpedUp);
  // `end_time` counts the seconds that are left. One helper cuts 600 to 100, and bob cannot help
  // the same mission twice, so the 100 seconds that pass below are exactly what it still needs.
  expect((await ann.pushed(GuildMissionMsg.refresh)).task_list).toMatchObject([{ end_time: 100, accelerate_times: 1 }]);

  expect(await ann.try(GuildMissionMsg.claimReward, { uuid: first!.uuid })).toBe(Code.taskNotDone);
  clock.now += 100_000;
  const { task_list } = await ann.ask(GuildMissionMsg.claimReward, { uuid: first!.uuid });
  expect(task_list).toHaveLength(5);
  expect(await ann.try(GuildMissionMsg.refresh, { falg_id: 1 })).toBe(Code.success);
  expect(await ann.try(GuildMissionMsg.refresh, { falg_id: 1 })).toBe(Code.noFreeRefresh);
});

test('owners are told at once when the help of a mate ends their missions', async () => {
  const { clients, clock } = await start('ann', 'bob', 'cat');
  const [ann, bob, cat] = clients as [TestClient, TestClient, TestClient];
  const { id } = await found(ann);
  for (const mate of [bob, cat]) await mate.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
  await ann.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  const callForHelp = async (owner: TestClient) => {
    const { uuid } = (await owner.ask(GuildMissionMsg.list, {})).task_list[0]!;
    for (const falg_id of [1, 3]) await owner.ask(GuildMissionMsg.takeOrAbandon, { falg_id, uuid, task_id: 1 });
    return uuid;
  };
  const owners = [ann, bob];
  const missions = [await callForHelp(ann), await callForHelp(bob)];
  // Of the 600 seconds 500 are left now, which is as much as one helper takes off. Cat's help
  // therefore ends both missions at that moment, with no further wait.
  clock.now += 100_000;
  await cat.ask(GuildMissionMsg.speedUpAll, {});
  // This sends everybody the list of calls.
  await callForHelp(cat);
  // Code 5 reports the end of a mission. The results keep the order of `owners`, so each owner
  // must be told of their own mission and not of the other's.
  const ended = owners.map((owner) => owner.pushed(GuildMissionMsg.takeOrAbandon, ({ falg_id }) => falg_id === 5));
  expect((await Promise.all(ended)).map(({ uuid }) => uuid)).toEqual(missions);
  const [last] = (await ann.pushed(GuildMissionMsg.refresh)).task_list;
  expect(last).toMatchObject({ task_state: 5, end_time: 0 });
});

test('a member who leaves takes the call for help along', async () => {
  const { clients } = await start('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  const { id } = await found(ann);
  await bob.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
  await ann.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  const { uuid } = (await bob.ask(GuildMissionMsg.list, {})).task_list[0]!;
  for (const falg_id of [1, 3]) await bob.ask(GuildMissionMsg.takeOrAbandon, { falg_id, uuid, task_id: 1 });
  await ann.pushed(GuildMissionMsg.matesMissions, ({ accelerate_list }) => accelerate_list.length === 1);
  // Forgets the list that still had bob's call, so that the wait below can only be met by one sent
  // after he quit.
  ann.received.length = 0;
  await bob.ask(GuildMsg.CS_GUILD_QUIT, {});
  expect((await ann.pushed(GuildMissionMsg.matesMissions)).accelerate_list).toEqual([]);
});

test('mates no longer see a mission that was given up or is done', async () => {
  const { clients, clock, game } = await start('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  const { id } = await found(ann);
  await bob.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
  await ann.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  const { uuid } = (await ann.ask(GuildMissionMsg.list, {})).task_list[0]!;
  const act = (falg_id: number) => ann.ask(GuildMissionMsg.takeOrAbandon, { falg_id, uuid, task_id: 1 });
  const callsOfBob = async () => {
    // All earlier pushes arrive before this reply.
    await bob.ask(GuildMsg.summary, {});
    return (await bob.pushed(GuildMissionMsg.matesMissions)).accelerate_list.length;
  };
  const [accept, giveUp, callHelp] = [1, 2, 3];
  const counts = [];
  // Gives up the mission and takes the same one again, so the second call shows that giving up
  // left nothing behind that blocks a new one. Taking a mission is not counted, since it makes no
  // call.
  for (const action of [accept, callHelp, giveUp, accept, callHelp]) {
    await act(action);
    if (action !== accept) counts.push(await callsOfBob());
  }
  // The full 600 seconds pass and the server's own second ends the mission. Ann sends nothing, so
  // the call must vanish without her claiming the reward.
  clock.now += 600_000;
  passSecond(game);
  expect([...counts, await callsOfBob()]).toEqual([1, 0, 1, 0]);
});

test('a player who is offline reads in a mail that a guild has admitted or expelled them', async () => {
  const { clients, enter, idOf, game } = await start('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  const { id } = await found(ann);
  await bob.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
  bob.socket.close();
  // Both decisions must fall while the server already counts bob as offline, or they would not be
  // the case under test.
  await vi.waitFor(() => expect(game.worlds.get(1)!.playerByName('bob')!.isOnline).toBe(false));
  await ann.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  await ann.ask(GuildMsg.expel, { role_id: idOf('bob') });
  const again = await enter('bob');
  const { mail_list } = await again.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  const texts: string[] = [];
  for (const { id: mail_id, title } of mail_list)
    if (title[0] === '兵团通知') texts.push(...(await again.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id })).content);
  // Sorted, because the order of the two mails in the list is not what matters here. There must be
  // exactly one for the admission and one for the expulsion.
  expect(texts.sort()).toEqual(['你已被移出兵团“晨星”。', '你的申请已通过，欢迎加入兵团“晨星”。']);
});

test('members see at once who leaves and comes back', async () => {
  const { clients, enter } = await start('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  const { id } = await found(ann);
  await bob.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: id });
  await ann.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  // In this message 0 means online. Bob joined after ann, so his is the second entry, and a list
  // without him counts as not online.
  const isOnline = ({ role_list }: Replies[GuildMsg.membersChanged]) => role_list[1]?.is_online === 0;
  await ann.pushed(GuildMsg.membersChanged, isOnline);
  bob.socket.close();
  await ann.pushed(GuildMsg.membersChanged, (list) => !isOnline(list));
  // An older list that shows bob online would meet the last wait at once, so it is dropped before
  // he comes back.
  ann.received.length = 0;
  await enter('bob');
  await ann.pushed(GuildMsg.membersChanged, isOnline);
});
