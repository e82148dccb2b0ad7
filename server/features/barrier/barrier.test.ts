/*
 * Plays the barrier through a real client on a test server, against a tiny table of seven layers
 * whose rewards are known in advance. A shared setup enters one player with five heroes and hands
 * back shortcuts for naming the team and fighting a layer. Later layers and rewards depend on the
 * earlier fights, so the order of requests within a test matters. Time moves only where a test
 * sets the server's clock, and a defeat is forced by replacing the result of a single fight.
 */
import { expect, test, vi } from 'vitest';
import { giveAssets } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import { develop } from '#server/features/gm/developed';
import { heroesOf } from '#server/features/heroes/Hero';
import { addHero } from '#server/features/heroes/team';
import { fight as fightOut } from '#server/fights/fight';
import { readContent } from '#server/game/content';
import { startTestServer } from '#server/testServer';
import { attList2AttObj } from '#src/battle/rules/attributes';
import { Deed } from '#src/config/deeds';
import type { FixtureRows } from '#src/config/fixture';
import { AssistMsg, type Pt_war_command } from '#src/proto';

// Spying keeps the real fight running, so only the call after a `mockReturnValueOnce` gets a
// made-up report.
vi.mock('#server/fights/fight', { spy: true });

const WEEK = 7 * 86_400_000;
const ITEM = 7001;
/**
 * Ids of the award rows below, so a test can name the reward it expects.
 */
const award = { items: 1, attack: 2, healing: 3, offer: 4 };

/**
 * With a single candidate per layer, the random draw cannot choose a different reward.
 */
const layer = (id: number, given: number) => ({
  id,
  name: '',
  layer: id,
  map_id: 401001,
  monster_id: [[1, 1]],
  award: [given],
});
/** The lone hero falls in the first round. */
const defeat = { war_res: 2, war_heros: [], bs: [{ r: 0, pch: [], pcs: [], ds: [1] }] } as object as Pt_war_command;

/**
 * The attack buff has a limit of 1 and is offered by layers 2 and 5, so its weight on layer 5 is 0
 * once layer 2 has given it.
 */
const rows: FixtureRows = {
  cfg_monster: [{ id: 1, monstername: '', monstertype: 1, profession: 2, lv: 1 }],
  cfg_instanceSingleAward: [
    { id: award.items, type: 1, rate: 1, item_award: [[ITEM, 3]] },
    { id: award.attack, type: 2, rate: 1, buff_type: 1, attribute: [12003, 500], num_limit: 1 },
    { id: award.healing, type: 2, rate: 1, buff_type: 2, percent: 2000 },
    { id: award.offer, type: 3, rate: 1, sell_item: [ITEM, 5], sell_price: [1, 60] },
  ],
  cfg_instanceSingleRole: [
    layer(1, award.items),
    layer(2, award.attack),
    layer(3, award.healing),
    layer(4, award.offer),
    layer(5, award.attack),
    layer(6, award.items),
    layer(7, award.items),
  ],
};

/** Opens the barrier to a newcomer, or with a pack to a developed player. */
async function openBarrier(pack?: ReturnType<typeof readContent>, more: FixtureRows = {}) {
  const server = await startTestServer({ ...rows, ...more }, pack);
  const client = await server.enter('ann');
  const player = server.game.worlds.get(1)!.playerByName('ann')!;
  if (pack) develop(player);
  // A team needs exactly five different hero ids, so the missing ones are filled up here.
  while (heroesOf(player).length < 5) addHero(player, 1);
  const ids = heroesOf(player).map(({ id }) => id);
  const name = () => client.ask(AssistMsg.chooseBarrierHeroes, { hid: ids });
  // Fights and claims at once, which clears the stored fight. Tests about unclaimed rewards send
  // `fightBarrier` themselves instead.
  const fight = async (instance_id: number, hid = ids[0]!) => {
    const { war_command } = await client.ask(AssistMsg.fightBarrier, { instance_id, hid });
    return { report: war_command, ...(await client.ask(AssistMsg.barrierResult, {})) };
  };
  return { ...server, client, player, ids, name, fight };
}

test('five different heroes are chosen once, and fight the layers in order', async () => {
  const { client, player, ids, name, fight } = await openBarrier();
  expect(await client.ask(AssistMsg.barrierSeason, {})).toMatchObject({ id: 1, hero_blood: [], clearance: false });
  // Four heroes are too few, and in the next request five ids name only four heroes. Neither
  // refusal may store a team, or the valid choice after them would fail.
  expect(await client.try(AssistMsg.chooseBarrierHeroes, { hid: ids.slice(1) })).toBe(6);
  expect(await client.try(AssistMsg.chooseBarrierHeroes, { hid: [...ids.slice(1), ids[1]!] })).toBe(6);
  expect((await name()).hero_blood.map(({ hid }) => hid)).toEqual(ids);
  expect(await client.try(AssistMsg.chooseBarrierHeroes, { hid: ids }), 'again').toBe(6);
  expect(await client.try(AssistMsg.fightBarrier, { instance_id: 2, hid: ids[0]! }), 'a later layer').toBe(6);

  expect(await fight(1)).toMatchObject({ success: 1, award_config_id: award.items });
  expect(bagOf(player).count(ITEM)).toBe(3);
  expect(await client.try(AssistMsg.barrierResult, {}), 'paid once').toBe(6);
  await fight(2);
  // The next layer is 3, while the ranking below counts the last layer won, 2.
  expect(await client.ask(AssistMsg.barrierSeason, {})).toMatchObject({
    id: 3,
    att_list: [{ att_id: 12003, att_value: 500 }],
  });
  const { rank_list } = await client.ask(AssistMsg.barrierRanking, {});
  expect(rank_list.find(({ role_id }) => role_id === player.id)).toMatchObject({ role_rank: 2 });
});

test('leaving a barrier fight forfeits its reward, and a fallen hero rests until healed', async () => {
  const { client, player, ids, name, fight } = await openBarrier();
  await name();
  await client.ask(AssistMsg.fightBarrier, { instance_id: 1, hid: ids[0]! });
  // The victory counted as soon as it was fought, so leaving loses the items but layer 2 is open
  // next.
  await client.ask(AssistMsg.leaveBarrier, {});
  expect(await client.try(AssistMsg.barrierResult, {})).toBe(6);
  expect(bagOf(player).count(ITEM)).toBe(0);
  for (const id of [2, 3]) await fight(id);
  expect(await client.try(AssistMsg.useBarrierBuff, { id: award.healing }), 'nobody is hurt').toBe(871);
  for (const id of [4, 5, 6]) await fight(id);
  // The report lists unit 1 among the fallen, which sets the first hero's health to 0.
  vi.mocked(fightOut).mockReturnValueOnce(defeat);
  expect(await fight(7)).toMatchObject({ success: 0, award_config_id: 0 });
  const { hero_blood } = await client.ask(AssistMsg.barrierSeason, {});
  expect(hero_blood.map(({ blood }) => blood > 0)).toEqual([false, true, true, true, true]);
  expect(await client.try(AssistMsg.fightBarrier, { instance_id: 7, hid: ids[0]! })).toBe(870);
  const healed = await client.ask(AssistMsg.useBarrierBuff, { id: award.healing });
  // The buff adds 2000 of 10000, a fifth of full health, to a hero who had none left.
  expect(healed.hero_blood[0]!.blood).toBe(Math.ceil(healed.hero_blood[0]!.blood_max / 5));
  // Four heroes are healthy but the first is not, so the refusal comes from the empty stock of
  // buffs.
  expect(await client.try(AssistMsg.useBarrierBuff, { id: award.healing }), 'used up').toBe(26);
});

test('a hero goes into the next barrier fight with the HP that the last one has left', async () => {
  // Real tables and a developed player give fights that wound the hero without felling him.
  const { client, name, fight } = await openBarrier(readContent('public'));
  await name();
  for (const layer of [1, 2]) await fight(layer);
  const [hurt] = (await client.ask(AssistMsg.barrierSeason, {})).hero_blood;
  const left = hurt!.blood / hurt!.blood_max;
  expect([left > 0, left < 1]).toEqual([true, true]);
  const { report } = await fight(3);
  const { now_hp = 0, hp = 0 } = attList2AttObj(report!.war_heros[0]!.heroatt.att_list);
  // Both sides round hit points up, and a buff may raise the maximum, so only the shares are
  // compared, and not exactly.
  expect(now_hp / hp).toBeCloseTo(left, 2);
});

test('a barrier shop offer costs its price and is sold once', async () => {
  const { client, player, name, fight } = await openBarrier();
  await name();
  for (const id of [1, 2, 3, 4]) await fight(id);
  expect((await client.ask(AssistMsg.barrierShop, {})).shop_list).toEqual([award.offer]);
  giveAssets(player, [[1, -60]]);
  expect(await client.try(AssistMsg.buyBarrierGoods, { id: award.offer })).toBe(20);
  // The refused purchase must leave the offer in the list, since the same one is bought now.
  giveAssets(player, [[1, 60]]);
  await client.ask(AssistMsg.buyBarrierGoods, { id: award.offer });
  // Three pieces came from layer 1 and five from the offer.
  expect(bagOf(player).count(ITEM)).toBe(8);
  expect(await client.try(AssistMsg.buyBarrierGoods, { id: award.offer })).toBe(830);
});

test('a new week resets the heroes and skips the first layers', async () => {
  const { client, clock, name, fight } = await openBarrier();
  await name();
  for (const id of [1, 2, 3, 4, 5, 6]) await fight(id);
  clock.now += WEEK;
  expect(await client.ask(AssistMsg.barrierSeason, {})).toMatchObject({ id: 1, hero_blood: [], att_list: [] });
  await name();
  // Six layers were won last week and a window starts five below that, so layer 1 is skipped and
  // its reward paid.
  expect(await client.pushed(AssistMsg.barrierSwept)).toEqual({ id: 1, award_config_id: [award.items] });
  const { id, date_end } = await client.ask(AssistMsg.barrierSeason, {});
  expect(id).toBe(2);
  // The end is given in seconds and the clock runs in milliseconds. At that very moment the
  // barrier is already closed: the shop can still be viewed, but buying is refused.
  clock.now = date_end * 1000;
  expect(await client.try(AssistMsg.barrierShop, {})).toBe(1);
  expect(await client.try(AssistMsg.buyBarrierGoods, { id: award.offer }), 'closed').toBe(40);
});

test('a fight that goes on as the week ends still has its result, won or lost', async () => {
  const { client, clock, ids, name } = await openBarrier();
  for (const isLost of [false, true]) {
    await name();
    if (isLost) vi.mocked(fightOut).mockReturnValueOnce(defeat);
    await client.ask(AssistMsg.fightBarrier, { instance_id: 1, hid: ids[0]! });
    // The unclaimed fight moves into the new week's run, whose team is still empty, so the second
    // round can name heroes again.
    clock.now += WEEK;
    expect(await client.ask(AssistMsg.barrierResult, {})).toMatchObject({
      res: { result: 1 },
      success: Number(!isLost),
      award_config_id: isLost ? 0 : award.items,
    });
  }
});

test('a defeat that nobody has seen to its end is over with the week', async () => {
  const { client, clock, enter, ids, name } = await openBarrier();
  await name();
  vi.mocked(fightOut).mockReturnValueOnce(defeat);
  const fight = { instance_id: 1, hid: ids[0]! };
  await client.ask(AssistMsg.fightBarrier, fight);
  clock.now += WEEK;
  const page = await enter('ann');
  await page.ask(AssistMsg.barrierSeason, {});
  // Login replays a carried-over fight only if it has a reward or the new team is chosen, and
  // neither is true here.
  expect(page.received.map(({ id }) => id)).not.toContain(AssistMsg.barrierBattle);
  await page.ask(AssistMsg.chooseBarrierHeroes, { hid: ids });
  // The request equals last week's. Choosing the team has dropped the old fight, so this is not
  // answered as a repeat.
  await page.ask(AssistMsg.fightBarrier, fight);
  expect(await page.ask(AssistMsg.barrierResult, {}), 'a new fight').toMatchObject({ success: 1 });
});

test('the first fight of a week is a new one, also if nobody has claimed the last victory', async () => {
  const { client, clock, player, ids, name, fight } = await openBarrier();
  await name();
  await client.ask(AssistMsg.fightBarrier, { instance_id: 1, hid: ids[0]! });
  clock.now += WEEK;
  await name();
  // Naming the new team paid out last week's victory.
  expect(bagOf(player).count(ITEM)).toBe(3);
  await fight(1);
  expect((await client.ask(AssistMsg.barrierSeason, {})).id).toBe(2);
});

test('whose main task needs the barrier can fight there while it is closed', async () => {
  const task = { mis_id: 310001, mis_line: 1, mis_name: '', target1_type: Deed.barrier, progress_detection: [1] };
  const { client, clock, name, fight } = await openBarrier(undefined, { cfg_mission: [task] });
  // One o'clock on a Monday is after the midnight closing and four hours before the next window
  // starts at five.
  clock.now = new Date(2023, 10, 20, 1).getTime();
  const secondsLeft = async () => (await client.ask(AssistMsg.barrierSeason, {})).date_end - clock.now / 1000;
  expect(await secondsLeft()).toBe(4 * 3600);
  await name();
  expect(await fight(1)).toMatchObject({ success: 1, award_config_id: award.items });
  // The fight fulfilled the task, so the normal end applies again, and that was an hour ago.
  expect(await secondsLeft()).toBe(-3600);
});
