/*
 * Plays the guild boss and the guild camp through client messages, with two members of one guild
 * and one of another. The tests move game time by hand: `wait` also runs the server's work for
 * each second, while a bare change of the clock skips it. The server and its three clients are set
 * up anew before each test, and a test that reconnects a client must store the new one. Results
 * are read from replies, pushed messages, mails and the server's own player objects.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { amountOf, Currency } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import { rivalsOf } from '#server/features/duels/rivals';
import { placeOf } from '#server/features/scene';
import { readContent } from '#server/game/content';
import { passSecond } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { startTestServer, type TestClient } from '#server/testServer';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { GuildBossMsg, GuildCampMsg, MailMsg, SceneMsg } from '#src/proto';
import { Schedule } from './feast';
import { found, guildOf, guildsOf, join, leave, membership } from './Guild';

const BOSS = 12001;
const SHARD = 200103;

let server: Awaited<ReturnType<typeof startTestServer>>;
let ann: TestClient;
let bob: TestClient;
/** A member of another guild. */
let eve: TestClient;

/**
 * Also finds a player whose client has disconnected, as the tests with lost connections need.
 */
const playerOf = (account: string) => server.game.worlds.get(1)!.playerOfAccount(account)!;

/**
 * `guild` is an index into `guildsOf`, not a guild's id. Calling `join` directly skips any
 * application or power check and gives the post of an ordinary member.
 */
async function member(account: string, guild: number): Promise<TestClient> {
  const client = await server.enter(account);
  await client.gm('open_function 381708');
  await client.gm('get_item 1 5000');
  const player = playerOf(account);
  join(guildsOf(player.world)[guild]!, player);
  return client;
}

/**
 * Steps through the seconds one by one, because a single jump with one `passSecond` would give the
 * fight only one second of blows.
 */
function wait(seconds: number): void {
  for (let second = 0; second < seconds; second++) {
    server.clock.now += 1000;
    passSecond(server.game);
  }
}

const boss = async () => (await ann.ask(GuildBossMsg.list, { boss_id: BOSS })).list[0]!;

async function killBoss(): Promise<void> {
  // Type 2 is a living boss within its hours. The loop also ends at type 1, when those hours are
  // over. A step longer than the revival time could miss the death altogether.
  while ((await boss()).type === 2) wait(10);
}

/** How many mails with the boss's rewards the player has. */
async function bossMails(client: TestClient): Promise<number> {
  const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  return mail_list.filter(({ title }) => title.includes('兵团首领奖励')).length;
}

async function enterCamp(): Promise<void> {
  // Jumps to the next multiple of `Schedule.round`. With 100 seconds of a round gone it adds the
  // round less 100, and exactly on a boundary it adds a whole round.
  server.clock.now += 1000 * (Schedule.round - (server.game.seconds % Schedule.round));
  for (const client of [ann, bob, eve]) await client.ask(SceneMsg.enter, { map_id: GUILD_CAMP_MAP });
  wait(1);
}

beforeEach(async () => {
  server = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  [ann, bob, eve] = [await member('ann', 1), await member('bob', 1), await member('eve', 2)];
});

test('two members fight a guild boss together, and each is rewarded once a day', async () => {
  await ann.ask(GuildBossMsg.join, { id: BOSS });
  const { role_info } = await bob.ask(GuildBossMsg.join, { id: BOSS });
  expect(role_info.map(({ nickname }) => nickname)).toEqual(['ann']);
  await ann.pushed(GuildBossMsg.join, ({ role_info: [role] }) => role?.nickname === 'bob');
  await ann.ask(GuildBossMsg.cheer, { id: 2, boss_id: BOSS });
  // Only ann's cheer with id 2 is counted: the guild's total stays at 1, and bob's own count at 0.
  expect(await bob.ask(GuildBossMsg.cheer, { id: 1, boss_id: BOSS })).toMatchObject({ all_times: 1, times: 0 });
  expect(await eve.try(GuildBossMsg.cheer, { id: 2, boss_id: BOSS })).toBe(Code.bossDead);

  // Gives bob time to strike, so that he leaves with damage dealt and a claim to the reward.
  wait(10);
  await bob.ask(GuildBossMsg.leave, { id: BOSS });
  const start = server.game.seconds;
  await killBoss();
  // A bot deals about 1/900 of the boss's HP each second, so ten bots alone would need some 90
  // seconds.
  expect(server.game.seconds - start).toBeLessThan(120);
  const { list, init_hp } = await boss();
  // The sum must match exactly: bob's damage stays with his guild, and the last blow counts only
  // for the HP that was left.
  expect(
    list.reduce((sum, { hurt }) => sum + hurt, 0),
    'who leaves takes no damage along',
  ).toBe(init_hp);
  expect((await ann.pushed(GuildBossMsg.bossDied)).contribution).toBe(50);
  expect(await bossMails(bob), 'for his part of the fight').toBe(1);
  expect(await bob.try(GuildBossMsg.join, { id: BOSS })).toBe(Code.bossDead);

  wait(60);
  await eve.pushed(GuildBossMsg.list, ({ list: [back] }) => back?.boss_id === BOSS);
  for (const client of [ann, bob]) await client.ask(GuildBossMsg.join, { id: BOSS });
  // Taken after the first reward, so that an unchanged amount proves that the second kill on the
  // same day pays nothing.
  const diamonds = amountOf(playerOf('ann'), Currency.diamond);
  await killBoss();
  expect(amountOf(playerOf('ann'), Currency.diamond)).toBe(diamonds);
  expect((await bob.pushed(GuildBossMsg.bossDied)).contribution).toBe(0);
  expect(await bossMails(bob)).toBe(1);
});

test('however many guilds the bots have founded, five compete for a boss', async () => {
  const { world } = playerOf('ann');
  const free = rivalsOf(world).filter((bot) => !guildOf(bot));
  // `found` makes each bot the master of a new guild, on top of the guilds that exist already.
  for (const bot of free.slice(0, 5)) found(bot, `${bot.nickname}的兵团`);
  await ann.ask(GuildBossMsg.join, { id: BOSS });
  wait(10);
  expect((await boss()).list).toHaveLength(5);
});

test('who leaves a guild boss before the first blow gets no reward, unless he has paid for a cheer', async () => {
  const cid = await member('cid', 1);
  for (const client of [ann, bob, cid]) await client.ask(GuildBossMsg.join, { id: BOSS });
  await cid.ask(GuildBossMsg.cheer, { id: 2, boss_id: BOSS });
  // No second passes between joining and leaving, so neither of them has struck a blow. The cheer
  // alone sets cid apart from bob.
  for (const client of [bob, cid]) await client.ask(GuildBossMsg.leave, { id: BOSS });
  await killBoss();
  expect([await bossMails(bob), await bossMails(cid)]).toEqual([0, 1]);
});

test('a player who loses the connection resumes the guild boss fight, or gets the reward by mail', async () => {
  for (const client of [ann, bob]) await client.ask(GuildBossMsg.join, { id: BOSS });
  bob = await server.enter('bob');
  expect((await bob.pushed(GuildBossMsg.resumed)).boss?.boss_id).toBe(BOSS);
  bob.socket.close();
  // The server notices the closed socket a little later. Once bob is offline his team fights with
  // strength 0, so the mail cannot depend on damage dealt while he is away.
  await vi.waitUntil(() => !playerOf('bob').isOnline);
  await killBoss();
  bob = await server.enter('bob');
  expect(await bossMails(bob)).toBe(1);
});

test('only guild members share energy, until the time is up or one of them leaves the camp', async () => {
  await enterCamp();
  const [annId, bobId] = [playerOf('ann').id, playerOf('bob').id];
  const accept = () => bob.try(GuildCampMsg.answerInvitation, { invite_role_id: annId, type: 1 });
  const gained = async () => (await bob.ask(GuildCampMsg.ownState, {})).info_list[0]!;
  expect((await gained()).role_num, 'two people and two bots').toBe(4);
  expect(await eve.try(GuildCampMsg.inviteToShare, { role_id: bobId })).toBe(Code.noMateInCamp);
  expect(await accept()).toBe(Code.invitationGone);
  for (let tries = 0; tries < 3; tries++) await ann.ask(GuildCampMsg.inviteToShare, { role_id: bobId });
  // Now each has an open invitation from the other. After bob accepts, ann's answer must still
  // succeed although the sharing has already begun.
  await bob.ask(GuildCampMsg.inviteToShare, { role_id: annId });
  const invitations = bob.received.filter(({ id }) => id === GuildCampMsg.invited);
  expect(invitations, 'one popup, however often she asks').toHaveLength(1);
  expect(await accept()).toBe(1);
  expect(await ann.try(GuildCampMsg.answerInvitation, { invite_role_id: bobId, type: 1 }), 'as fast as he').toBe(1);
  expect(await bob.try(GuildCampMsg.endSharing, {})).toBe(Code.tooEarly);
  wait(10);
  // No second passes between this reading and the last one, so the added experience comes from
  // ending the sharing, not from time in the camp.
  const before = (await gained()).gain_exp;
  for (const client of [ann, bob]) expect(await client.try(GuildCampMsg.endSharing, {})).toBe(1);
  expect(await bob.try(GuildCampMsg.endSharing, {})).toBe(Code.notSharing);
  expect((await gained()).gain_exp).toBeGreaterThan(before);

  // With auto accept on, ann's next invitation needs no answer from bob.
  await bob.ask(GuildCampMsg.setAutoAccept, { auto_accept: 1 });
  await ann.ask(GuildCampMsg.inviteToShare, { role_id: bobId });
  await ann.ask(GuildCampMsg.leave, {});
  wait(1);
  await bob.pushed(GuildCampMsg.sharingFailed);
});

test('the guild camp admits only members, and limits each of its activities', async () => {
  const stranger = await server.enter('joe');
  expect(await stranger.try(SceneMsg.enter, { map_id: GUILD_CAMP_MAP })).toBe(Code.noGuild);
  expect(await ann.try(GuildCampMsg.eat, {})).toBe(Code.notInCamp);
  await enterCamp();
  await ann.ask(GuildCampMsg.answerQuestion, { choice_id: 1 });
  expect(await ann.try(GuildCampMsg.answerQuestion, { choice_id: 2 })).toBe(Code.alreadyAnswered);
  expect(await ann.try(GuildCampMsg.roll, {})).toBe(Code.tooFewAnswers);
  await earnRoll();
  for (const [id, again] of [
    [GuildCampMsg.eat, Code.alreadyClaimed],
    [GuildCampMsg.cheer, Code.noTriesLeft],
    [GuildCampMsg.roll, Code.noTriesLeft],
  ] as const) {
    // The calls run one after the other: the first uses up the allowance, and the second gets the
    // code of that activity.
    expect([await ann.try(id, {}), await ann.try(id, {})]).toEqual([1, again]);
  }
  expect(await ann.try(GuildCampMsg.upgrade, {})).toBe(Code.noRight);
  wait(Schedule.feast - Schedule.quiz);
  // Bob has not eaten yet, so this refusal comes from the time and not from an earlier claim.
  expect(await bob.try(GuildCampMsg.eat, {})).toBe(Code.noFeast);
  wait(2 * Schedule.round);
  const gained = async () => (await ann.ask(GuildCampMsg.enter, {})).info_list[0]!.gain_exp;
  const most = await gained();
  wait(Schedule.round);
  // Another round adds nothing once the limit is reached. The check for more than 0 keeps two
  // empty results from passing as equal.
  expect([most > 0, await gained()]).toEqual([true, most]);
});

/** Begins a round and answers all of its questions right. */
async function earnRoll(): Promise<void> {
  // Right after `enterCamp`, one second into a round, this waits for the rest of it. On a boundary
  // it waits a whole round.
  wait(Schedule.round - (server.game.seconds % Schedule.round));
  const { question_quantity } = server.game.tables.cfg_sectCamp.row(1)!;
  for (let asked = 0; asked < question_quantity; asked++) {
    const { question_id, question_time } = await ann.ask(GuildCampMsg.question, {});
    const { true_answer } = server.game.tables.cfg_questionsLibrary.row(question_id)!;
    await ann.ask(GuildCampMsg.answerQuestion, { choice_id: true_answer });
    // Without this wait the next pass would meet the same question and be refused as already
    // answered.
    wait(question_time);
  }
}

async function mailedRolls(): Promise<number> {
  const { mail_list } = await ann.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  return mail_list.filter(({ title }) => title.includes('篝火盛宴')).length;
}

test('who has earned the roll and never presses its button gets the award by mail', async () => {
  await enterCamp();
  await earnRoll();
  expect(await mailedRolls()).toBe(0);
  wait(Schedule.round);
  expect(await mailedRolls()).toBe(1);
  // She answers nothing in this round, so a second mail could only be the old award sent twice.
  wait(Schedule.round);
  expect(await mailedRolls()).toBe(1);
});

test.each([
  ['used', 0],
  ['not used', 1],
])(
  'a roll that was %s before everybody left brings %i mails on the next day, and leaves that day its own',
  async (use, mails) => {
    await enterCamp();
    await earnRoll();
    if (use === 'used') await ann.ask(GuildCampMsg.roll, {});
    // Jumps 24 hours without running the seconds between, as if nobody had been there. The first
    // work of the new day, in `wait(1)`, has to settle yesterday's roll.
    server.clock.now += 86_400_000;
    wait(1);
    expect(await mailedRolls()).toBe(mails);
    await earnRoll();
    expect(await ann.try(GuildCampMsg.roll, {})).toBe(1);
  },
);

test('only who is still a member returns to the camp after a lost connection', async () => {
  await enterCamp();
  // The order matters: bob must return to the camp as a member before he can lose his place there
  // by leaving the guild.
  for (const isMember of [true, false]) {
    bob.socket.close();
    await vi.waitUntil(() => !playerOf('bob').isOnline);
    if (!isMember) leave(guildOf(playerOf('bob'))!, playerOf('bob'));
    bob = await server.enter('bob');
    expect(placeOf(playerOf('bob'))?.map).toBe(isMember ? GUILD_CAMP_MAP : undefined);
  }
});

test('a feast calls members from elsewhere only until they have been to one that day', async () => {
  const calls = () =>
    Promise.all(
      [ann, bob].map(async (client) => {
        // The reply to this request comes after the messages pushed before it, so `received` is
        // complete when it is counted. The counts are totals since the client entered.
        await client.ask(GuildBossMsg.list, { boss_id: BOSS });
        return client.received.filter(({ id }) => id === GuildCampMsg.feastOpened).length;
      }),
    );
  wait(Schedule.round);
  expect(await calls()).toEqual([1, 1]);
  await ann.ask(SceneMsg.enter, { map_id: GUILD_CAMP_MAP });
  wait(1);
  await ann.ask(GuildCampMsg.leave, {});
  wait(Schedule.round);
  expect(await calls()).toEqual([1, 2]);
});

test.each([200, 1, 0])('both cheers pay contribution into a bag with %i free slots', async (free) => {
  const player = playerOf('ann');
  const bag = bagOf(player);
  bag.clear();
  // Puts each shard into a slot of its own: with `free` at 1, 199 slots are taken.
  bag.addApart(Array.from({ length: 200 - free }, () => [SHARD, 1]));
  const { member: mate } = membership(player);
  const gains: number[] = [];
  const cheer = async (ask: () => Promise<number | undefined>) => {
    const before = amountOf(player, Currency.contribution);
    expect(await ask()).toBe(1);
    gains.push(amountOf(player, Currency.contribution) - before);
  };
  await ann.ask(GuildBossMsg.join, { id: BOSS });
  for (const _ of [1, 2]) await cheer(() => ann.try(GuildBossMsg.cheer, { id: 2, boss_id: BOSS }));
  // Leaves while the boss is alive, so that no reward for a kill mixes with the contribution from
  // the cheers.
  await ann.ask(GuildBossMsg.leave, { id: BOSS });
  await enterCamp();
  await cheer(() => ann.try(GuildCampMsg.cheer, {}));
  expect(gains).toEqual([10, 10, 30]);
  // The member record grows by the same 10 + 10 + 30 as the player's currency, and the bag's count
  // shows that contribution takes no slot.
  expect([mate.contribution, bag.all.length]).toEqual([50, 200 - free]);
});
