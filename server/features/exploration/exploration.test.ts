/*
 * Plays the exploration through a client on a test server with the real content, and checks
 * replies, energy, wounds and rewards. Most tests begin with explorer, which prepares a team, puts
 * the run on a stage and has its cards dealt. They then send requests as the client would, and
 * reach into the state of runOf where a situation would take long to play out. Many repeat a
 * request on purpose, to show that nothing is fought, charged or paid twice.
 */
import { existsSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { amountOf, Currency, pay } from '#server/features/assets';
import { giveItems } from '#server/features/bag/index';
import { rivalsOf } from '#server/features/duels/rivals';
import { totalPower } from '#server/features/heroes/attributes';
import { assistantsOf } from '#server/features/heroes/lineUp';
import { addHero } from '#server/features/heroes/team';
import { readContent } from '#server/game/content';
import { passSecond } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import { SkarnvelChoiceType } from '#src/config/exploration';
import { ExploreMsg, FriendMsg, MailMsg, ReagentMsg } from '#src/proto';
import { runOf } from './Run';

const { PVE, PVP, WISH, AWARD_BOX } = SkarnvelChoiceType;
const [MINUTE, DAY] = [60_000, 86_400_000];
const SHARDS = 5;
/** Raises the heroes' attack by a share. */
const REAGENT = 200184;
/**
 * Rows of cfg_instanceRougelikeChoice. Each stage deals its own selection, so a test must start on
 * a stage that has the card it takes.
 */
const card = {
  tower: 101,
  crate: 111,
  medic: 121,
  camp: 122,
  pack: 201,
  elite: 202,
  rival: 203,
  boss: 205,
  radio: 214,
};
/**
 * The ways on after a defeat. They are rows of the same table as the cards, which is where the
 * bribe's price is read.
 */
const way = { help: 902, quit: 903, back: 904, highBribe: 905 };

async function explorer(stage = 1, commands = ['develop']) {
  const server = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  const client = await server.enter('ann');
  for (const command of commands) await client.gm(command);
  const player = server.game.worlds.get(1)!.playerOfAccount('ann')!;
  // The stage has to be set before the first look. Once cards are dealt, deal() returns early and
  // would leave those of stage 1 on the table.
  runOf(player).stage = stage;
  const ask = client.ask.bind(client);
  const look = () => ask(ExploreMsg.stage, {});
  const take = (choice_id: number) => ask(ExploreMsg.takeCard, { choice_id });
  const home = () => ask(ExploreMsg.home, {});
  /** Loses a fight by leaving the team almost no HP. */
  const lose = async (id: number) => {
    // The share is stored for each hero in the line-up, since a position without an entry counts
    // as unhurt.
    for (const hero of (await look()).hero_info_list) runOf(player).health.set(hero.id, 0.001);
    expect((await take(id)).war_command?.war_res).toBe(2);
  };
  await look();
  return { server, player, ask, look, take, home, lose };
}

test('a won fight survives a reload, costs the heroes HP and pays its reward once', async () => {
  const { player, ask, look, take, home } = await explorer(2);
  const first = await take(card.pack);
  expect([first.event_result, first.war_command?.war_res]).toEqual([PVE, 1]);
  const reloaded = await look();
  expect(reloaded.choice_info.map(({ choice_id }) => choice_id)).toEqual([card.pack]);
  expect(reloaded.hero_info_list.some((hero) => hero.hero_now_hp < hero.hero_hp)).toBe(true);
  // A card that has been taken blocks the others until its reward is settled.
  expect((await take(card.elite)).res.result).toBe(Code.cardGone);
  // Taking the card again returns the stored report. A new fight would let a player reload until
  // the result is good.
  expect((await take(card.pack)).war_command).toEqual(first.war_command);
  // The fight cost 8 of 240 energy, and neither repeating it nor the refused card cost more.
  expect((await home()).energy).toBe(232);

  const before = amountOf(player, SHARDS);
  const claim = async (type_id: number) => (await ask(ExploreMsg.claimReward, { cur_id: 2, type_id })).res.result;
  // The first type is not among the card's rewards and must not use up the claim. The valid claim
  // ends the stage, so the third finds no card.
  expect([await claim(1), await claim(SHARDS), await claim(SHARDS)]).toEqual([Code.badRequest, 1, Code.cardGone]);
  expect(amountOf(player, SHARDS) - before).toBe(10);
  expect(await look()).toMatchObject({ cur_id: 3, goods_list: [{ base_id: SHARDS, num: 10 }] });
});

test('a wish raises the power once, and a box ends its stage', async () => {
  const { player, ask, look, take } = await explorer();
  giveItems(player, [[REAGENT, 2]]);
  // This leaves the attributes with fractions, which fighters don't have.
  for (let i = 0; i < 2; i++) await ask(ReagentMsg.use, { reagent_id: REAGENT });
  const { fighting } = await look();
  expect(fighting, 'as on the main screen').toBe(totalPower(player));
  const wish = async (select_buff: number) =>
    (await ask(ExploreMsg.wish, { choice_id: card.tower, select_buff })).res.result;
  expect(await wish(1)).toBe(Code.cardGone);
  expect((await take(card.tower)).event_result).toBe(WISH);
  // A wish that doesn't exist is refused without losing the card, the valid one ends the stage,
  // and a repeat comes too late.
  expect([await wish(4), await wish(1), await wish(1)]).toEqual([Code.badRequest, 1, Code.cardGone]);
  expect((await look()).fighting).toBeGreaterThan(fighting);

  // Goes back to stage 1 for its other card. The list of dealt cards must be emptied too, or the
  // next look would keep the cards of stage 2.
  Object.assign(runOf(player), { stage: 1, dealt: [] });
  await look();
  expect((await take(card.crate)).event_result).toBe(AWARD_BOX);
  expect((await look()).goods_list).not.toEqual([]);
  // The box paid at once and finished the stage, so its card is no longer on the table.
  expect((await take(card.crate)).res.result).toBe(Code.cardGone);
});

test.each([3, 6, 8])('refreshing the healing card of boss stage %i keeps its number of uses', async (stage) => {
  const { player, ask, look } = await explorer(stage);
  // A new card starts with 0 cures. The refresh has to carry the count over, or each one would
  // renew the healing.
  runOf(player).cards[1]!.cures = 1;
  expect((await ask(ExploreMsg.replaceCard, { choice_id: card.medic })).option_id).toBe(card.camp);
  expect((await look()).choice_info[1]?.use_cure_times).toBe(1);
});

test('a friend cannot be called to help against their own team', async () => {
  const { player, ask, look, lose } = await explorer(2);
  const { friend_role_id } = (await look()).help_list[0]!;
  // Puts the team of a possible helper on the rival card. Object.assign gets past the readonly
  // field.
  Object.assign(runOf(player).cards[2]!, { rival: friend_role_id });
  await lose(card.rival);
  expect((await look()).help_list.map((one) => one.friend_role_id)).not.toContain(friend_role_id);
  // Leaving the friend out of the list is not enough, as a client can send any id. The request
  // itself must be refused.
  const reply = await ask(ExploreMsg.fightWithFriend, { cur_id: 2, choice_id: card.rival, friend_role_id });
  expect(reply.res.result).toBe(Code.badRequest);
});

test('a player with a weak friend is still offered strong helpers, and strong players as friends', async () => {
  const { server, player, ask, look } = await explorer(2);
  // The rivals are sorted by power, weakest first.
  const weakest = rivalsOf(player.world)[0]!;
  await ask(FriendMsg.apply, { role_id: weakest.id });
  passSecond(server.game);
  const { help_list } = await look();
  // The logarithm treats stronger and weaker alike: the power may be up to 1.5 times higher or
  // lower. For a player with 900, that is between 600 and 1350.
  const isEqual = (power: number) => Math.abs(Math.log(power / totalPower(player))) < Math.log(1.5);
  // The weak friend comes last and does not push out the three helpers of similar power.
  expect(help_list.map(({ combat_power }) => isEqual(combat_power))).toEqual([true, true, true, false]);
  expect(help_list.at(-1)?.friend_role_id).toBe(weakest.id);
  const { search_info_list } = await ask(FriendMsg.suggestions, {});
  const powers = search_info_list.map(({ role_id }) => totalPower(player.world.playerById(role_id)!));
  expect([powers.length, isEqual(powers[0]!)]).toEqual([10, true]);
});

test('refreshing never deals the same card twice, and ends when all were dealt', async () => {
  const { ask, look } = await explorer();
  const seen = (await look()).choice_info.map(({ choice_id }) => choice_id);
  // Replaces the newest card each time, because the one before it has already left the table.
  const refresh = () => ask(ExploreMsg.replaceCard, { choice_id: seen.at(-1)! });
  for (let turn = 0; turn < 3; turn++) seen.push((await refresh()).option_id);
  // Three cards dealt and three refreshed give six different ids. A repeated card would make the
  // set smaller.
  expect(new Set(seen).size).toBe(6);
  // drawCard leaves out every card the stage has dealt, so now its pool is empty.
  expect((await refresh()).res.result).toBe(Code.noOtherCard);
});

test('a player card leads to a fight against the team that it shows', async () => {
  const { look, take } = await explorer(2);
  const shown = (await look()).choice_info.find(({ choice_id }) => choice_id === card.rival)!;
  const { event_result, role_hero_data, war_command } = await take(card.rival);
  expect(event_result).toBe(PVP);
  expect(role_hero_data.map(({ h_name }) => h_name)).toEqual(shown.pvp_role_list.map((hero) => hero.pvp_hero_name));
  const enemies = war_command!.war_heros.filter(({ camp_type }) => camp_type === 2);
  // The report lists the enemies in the opposite order to the reply, hence the reversal.
  expect(enemies.map(({ heroatt }) => heroatt.hid).reverse()).toEqual(role_hero_data.map(({ hid }) => hid));
});

test.each([
  [way.back, 2, 0.5],
  [way.quit, 3, 0.3],
])('after a defeat, option %i leads to stage %i with partly healed heroes', async (choice_id, stage, share) => {
  const { ask, look, lose } = await explorer(2);
  await lose(card.elite);
  // A lost fight leaves a pending card too, but without a victory or a bribe it pays nothing.
  expect((await ask(ExploreMsg.claimReward, { cur_id: 2, type_id: SHARDS })).res.result).toBe(Code.badRequest);
  await ask(ExploreMsg.chooseWayOn, { choice_id });
  const { cur_id, hero_info_list } = await look();
  expect(cur_id).toBe(stage);
  // Going back heals to half. Quitting finishes the stage, where finishStage raises a wholly
  // fallen team to 0.3. Two digits allow a deviation below 0.005, enough for rounded HP.
  for (const hero of hero_info_list) expect(hero.hero_now_hp / hero.hero_hp).toBeCloseTo(share, 2);
});

test('a bribe is charged once and buys the reward, but a boss cannot be bribed', async () => {
  const { player, ask, look, lose } = await explorer(2);
  const bribe = async () => (await ask(ExploreMsg.chooseWayOn, { choice_id: way.highBribe })).res.result;
  await lose(card.elite);
  const [[, price]] = player.game.tables.cfg_instanceRougelikeChoice.row(way.highBribe)!.gold_cost!;
  // Leaves exactly the price of one bribe. With a price of 2000 and 5000 gold, 3000 would be paid
  // away here.
  pay(player, [[Currency.gold, amountOf(player, Currency.gold) - price]]);
  // The second bribe succeeds as well, but takes no gold.
  expect([await bribe(), await bribe(), amountOf(player, Currency.gold)]).toEqual([1, 1, 0]);
  const before = amountOf(player, SHARDS);
  await ask(ExploreMsg.claimReward, { cur_id: 2, type_id: SHARDS });
  expect(amountOf(player, SHARDS)).toBeGreaterThan(before);
  // The team had fallen in the lost fight. Without the reserve it would enter the next stage with
  // no hero standing.
  expect((await look()).hero_info_list.every((hero) => hero.hero_now_hp > 0)).toBe(true);
  await lose(card.boss);
  expect(await bribe()).toBe(Code.badRequest);
});

test('help needs a defeat or a help card, and is limited each day', async () => {
  const { player, ask, look, take, home, lose } = await explorer(5);
  const friend_role_id = (await look()).help_list[0]!.friend_role_id;
  const help = async (choice_id: number, from = friend_role_id) =>
    (await ask(ExploreMsg.fightWithFriend, { cur_id: 5, choice_id, friend_role_id: from })).res.result;
  // The card lies on the table but has not been taken, so there is no defeat to help with yet.
  expect(await help(212)).toBe(Code.cardGone);
  await take(card.radio);
  expect(await help(card.radio, rivalsOf(player.world).at(-1)!.id), 'the strongest bot offers none').toBe(360);
  // Neither taking the help card nor the refused request has cost energy. Only the fight with the
  // friend does, 8 of 240.
  expect((await home()).energy).toBe(240);
  expect([await help(card.radio), (await home()).energy, (await look()).leave_help_times]).toEqual([1, 232, 2]);

  // Clears the won fight, which would block the next card, and uses up the day's three helps.
  Object.assign(runOf(player), { pending: undefined, helpsUsed: 3 });
  await lose(212);
  expect((await ask(ExploreMsg.waysOn, { choice_id: 212 })).choice_ids).not.toContain(way.help);
  // The option is hidden, and a request sent anyway is refused.
  expect(await help(212)).toBe(Code.noTriesLeft);
});

test('a healing card works twice without ending the stage, and cards cost energy', async () => {
  const { player, look, take } = await explorer(3);
  // With nobody hurt the card is refused, so no use is wasted.
  expect((await take(card.medic)).res.result).toBe(Code.allHealthy);
  const run = runOf(player);
  run.health.set((await look()).hero_info_list[0]!.id, 0);
  await take(card.medic);
  const [hero] = (await take(card.medic)).hero_info_list;
  // Two uses together bring the fallen hero from 0 to 80%.
  expect(hero!.hero_now_hp / hero!.hero_hp).toBeCloseTo(0.8, 2);
  // The used-up card disappears while the stage goes on with the boss.
  expect((await look()).choice_info.map(({ choice_id }) => choice_id)).toEqual([card.boss]);
  // Leaves 10 of 240 energy, less than the boss costs.
  run.energySpent = 230;
  expect((await take(card.boss)).res.result).toBe(Code.notEnoughEnergy);
});

test('an assistant neither heals a position nor takes its wounds away', async () => {
  const { player, look, take } = await explorer(2);
  const assistant = addHero(player, 1);
  const { slots, active } = assistantsOf(player);
  // A place among the assistants changes nothing yet. Only the entry in active puts the hero into
  // the position.
  slots[0] = assistant.id;
  const leader = async () => {
    const [hero] = (await look()).hero_info_list;
    return { id: hero!.id, share: hero!.hero_now_hp / hero!.hero_hp };
  };
  const own = await leader();
  // Wounds are kept under the position's own hero, also while an assistant fights there.
  runOf(player).health.set(own.id, 0.5);
  active[0] = assistant.id;
  // The hero shown is the assistant, but the share of HP is still that of the position.
  expect(await leader()).toEqual({ id: assistant.id, share: expect.closeTo(0.5, 2) });
  await take(card.pack);
  const { share } = await leader();
  expect(share).toBeLessThan(0.5);
  active[0] = 0;
  // The wounds from the assistant's fight stay with the position when its own hero returns.
  expect(await leader()).toEqual({ id: own.id, share: expect.closeTo(share, 2) });
});

test('a run that a new day has reset is reported as reset once', async () => {
  const { server, look } = await explorer(2);
  server.clock.now += DAY;
  expect(await look()).toMatchObject({ is_reset: true, cur_id: 1 });
  // The first look reports the reset and uses up the notice.
  expect((await look()).is_reset).toBe(false);
});

test('an unclaimed reward arrives by mail once when a new day begins', async () => {
  const { server, ask, look, take } = await explorer(2);
  const letters = async () => (await ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})).total_count;
  await take(card.pack);
  const before = await letters();
  server.clock.now += DAY;
  // The first look of the new day replaces the run and mails the pending award. The second must
  // not send it again.
  await look();
  await look();
  expect(await letters()).toBe(before + 1);
});

test('a patrol lasts as long as the energy, collects items over time, and can be finished early', async () => {
  const { server, player, ask, home } = await explorer();
  const start = async () => (await ask(ExploreMsg.startPatrol, {})).res.result;
  expect(await start()).toBe(Code.stagesLeft);
  // Stage 9 lies past the last one, so the run counts as finished, which a patrol requires. Of 240
  // energy, 150 are left.
  Object.assign(runOf(player), { stage: 9, energySpent: 90 });
  expect([await start(), await start()]).toEqual([1, Code.onPatrol]);
  expect((await ask(ExploreMsg.takeGoods, {})).res.result).toBe(Code.nothingGathered);
  await ask(ExploreMsg.setAutoPatrol, { id: 1 });
  server.clock.now += 125 * MINUTE;
  const later = await home();
  expect([later.energy, later.remain_time, later.goods_list.length > 0]).toEqual([0, 30 * 60, true]);
  // Each event needs an id of its own, since requests to fight name it by that id.
  expect(new Set(later.event_list.map(({ event_id }) => event_id)).size).toBe(5);

  server.clock.now += 4 * MINUTE;
  const shards = amountOf(player, SHARDS);
  const diamonds = amountOf(player, Currency.diamond);
  const finish = async () => (await ask(ExploreMsg.finishPatrol, {})).res.result;
  expect([await finish(), await finish()]).toEqual([1, Code.expired]);
  // Covers both attempts: the refused second one must not charge again.
  expect(diamonds - amountOf(player, Currency.diamond)).toBe(6);
  const [found] = later.goods_list;
  // Finishing early also pays for the time that was left, so the gain exceeds what the earlier
  // look had shown.
  expect(amountOf(player, SHARDS) - shards, 'with those of the time left').toBeGreaterThan(found!.num);
  expect(await home()).toMatchObject({ remain_time: 0, goods_list: [] });
});

test('a patrol battle is fought once and paid once', async () => {
  const { server, player, ask, home } = await explorer(9);
  await ask(ExploreMsg.startPatrol, {});
  const { event_id } = (await home()).event_list[0]!;
  const fight = async () => (await ask(ExploreMsg.fightEvent, { event_id })).war_command;
  const report = await fight();
  // Fixes all further rolls, so that a battle fought anew would not follow the rolls of the first
  // one.
  vi.spyOn(server.game, 'random').mockReturnValue(0.7);
  expect(await fight()).toEqual(report);
  const before = amountOf(player, SHARDS);
  const settle = async () => (await ask(ExploreMsg.settleEvent, {})).res.result;
  expect([await settle(), await settle()]).toEqual([1, Code.expired]);
  // The sum spans both requests, so a second payment would show up as more than 20.
  expect(amountOf(player, SHARDS) - before).toBe(20);
});

test.each([
  ['one new hero', ['open_function 384201', 'pass_stage 3', 'set_level 8']],
  ['a developed team', ['develop']],
])('%s completes all stages of a day with energy left for a patrol', async (_, commands) => {
  const { server, ask, look, take, home } = await explorer(1, commands);
  const rowOf = (id: number) => server.game.tables.cfg_instanceRougelikeChoice!.row(id)!;
  // Each look deals the next stage. The loop ends when the reply no longer names a stage above 0.
  for (let stage = await look(); stage.cur_id > 0; stage = await look()) {
    const { choice_id } = stage.choice_info[0]!;
    // Heals before the fight where possible. The reply is ignored, because an unhurt team is
    // refused.
    if (stage.choice_info.some((one) => one.choice_id === card.medic)) await take(card.medic);
    const { res, event_result, war_command } = await take(choice_id);
    expect(res.result).toBe(1);
    // Each kind of card needs its own conclusion before the run moves on. A defeat goes back with
    // half the HP and tries the same stage again, and a victory claims the first reward listed.
    if (event_result === WISH) await ask(ExploreMsg.wish, { choice_id, select_buff: 1 });
    else if (war_command?.war_res !== 1) await ask(ExploreMsg.chooseWayOn, { choice_id: way.back });
    else await ask(ExploreMsg.claimReward, { cur_id: stage.cur_id, type_id: rowOf(choice_id).victory_award![0]![0] });
  }
  expect((await home()).energy).toBeGreaterThanOrEqual(60);
});

test('everybody who speaks in an event has a portrait', () => {
  const { cfg_expeditionEvent: events, cfg_expeditionNPCEvent: talks } = readContent('public').tables;
  const portraits = [
    ...Array.from(events!.rows.values(), (row) => row.path),
    ...Array.from(talks!.rows.values(), (row) => row.pic_path),
  ];
  // Paths are relative to the working directory, so the tests must run from the project's root.
  // Comparing the list of missing files with an empty one names them when the test fails.
  expect(portraits.filter((file) => !existsSync(`public/${file}`))).toEqual([]);
});
