/*
 * Runs a test server and a client against the idle income and checks what experience bonuses do to
 * it. The first test sets up a small content of its own, moves the clock by hand and compares the
 * income with and without a card, online, offline and then with a worn pet. The second uses the
 * real content and holds every experience potion to the minutes named in its description. Time
 * passes only where a test moves the clock, so the order of the steps decides which bonus is
 * running.
 */
import { expect, test, vi } from 'vitest';
import { readContent } from '#server/game/content';
import { passSecond } from '#server/game/moments';
import { startTestServer } from '#server/testServer';
import { BagMsg, EquipMsg, HeroMsg, StageMsg } from '#src/proto';
import { bagOf, giveItems } from './bag';
import { experienceRate } from './experienceRate';
import { experienceOf } from './heroes/experience';
import { currentStage } from './stageProgress';

const [CARD, PET] = [200301, 110192];
/**
 * This has to be the attribute that experienceRate sums. Its values are ten-thousandths, so the
 * 5000 below means +50% for both the card and the pet.
 */
const EXPERIENCE = 13002;

test('an experience card raises the idle income for its duration, a pet while it is worn', async () => {
  const { enter, clock, game } = await startTestServer({
    cfg_item: [
      { id: CARD, type: 8, state_id: [0, 104] },
      { id: PET, type: 2 },
    ],
    cfg_stateNofight: [{ id: 104, attribute_id: EXPERIENCE, num: 5000, duration: 1800 }],
    cfg_itemequip: [{ id: PET, parts: 1, rare: 1, base_attribute: [[EXPERIENCE, 5000]] }],
    cfg_general: [
      { id: 1, value: 40 },
      { id: 42, value: 600 },
    ],
  });
  let client = await enter('ann');
  const player = [...game.worlds.values()].flatMap(({ online }) => online)[0]!;
  giveItems(player, [[PET, 1]]);
  const { goods_msg } = await client.pushed(BagMsg.ListenBagStorageProto);
  const { bag_msg } = await client.pushed(BagMsg.FirstBagStorageProto);
  /** The base income is 10 per minute. */
  const earn = async (minutes: number) => {
    // Awards accumulate, so the income of a period is the difference between two readings.
    const before = (await client.ask(StageMsg.hangUpAward, {})).arward_exp;
    clock.now += minutes * 60_000;
    passSecond(game);
    return (await client.ask(StageMsg.hangUpAward, {})).arward_exp - before;
  };
  expect(await earn(60)).toBe(600);
  const card = bag_msg.find(({ base_id }) => base_id === CARD)!;
  expect(await client.try(BagMsg.CS_USE_BUFF_ITEM, { id: card.id, hero_id: 0 })).toBe(1);
  passSecond(game);
  await client.pushed(StageMsg.ListenHangUpExpProto, ({ exp_income }) => exp_income === 15);
  // The elements are awaited in order. The card lasts 1800 s, so the first half hour brings 30 ×
  // 15 = 450 and the second, without it, 30 × 10 = 300.
  expect([await earn(30), await earn(30)]).toEqual([450, 300]);

  giveItems(player, [[CARD, 1]]);
  const { id } = bagOf(player).all.find(({ kind }) => kind === CARD)!;
  await client.ask(BagMsg.CS_USE_BUFF_ITEM, { id, hero_id: 0 });
  passSecond(game);
  const before = (await client.ask(StageMsg.hangUpAward, {})).arward_exp;
  client.socket.close();
  // Closing the socket takes effect later. Moving the clock before the player is gone would count
  // the hour as time online.
  await vi.waitUntil(() => player.world.online.length === 0);
  clock.now += 60 * 60_000;
  client = await enter('ann');
  const { arward_exp } = await client.ask(StageMsg.hangUpAward, {});
  expect(arward_exp - before, 'half an hour with the card, and half an hour without').toBe(450 + 300);

  const { hero_att_list } = await client.ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
  expect(await client.try(EquipMsg.WearEquipProto, { hid: hero_att_list[0]!.hid, eid: goods_msg[0]!.id })).toBe(1);
  passSecond(game);
  // The second card ran out during the hour offline, so the 15 per minute come from the pet alone:
  // 10 × 15 = 150.
  expect(await earn(10)).toBe(150);
});

test('an experience potion gives what its text promises, whatever bonuses run', async () => {
  const { enter, game } = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  const client = await enter('ann');
  await client.gm('develop');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const idOf = (kind: number) => bagOf(player).all.find((stack) => stack.kind === kind)!.id;
  await client.gm(`get_item ${CARD} 1`);
  await client.ask(BagMsg.CS_USE_BUFF_ITEM, { id: idOf(CARD) });
  // With a multiplier of 1, potions with and without the bonuses would give the same, and the test
  // could not tell them apart.
  expect(experienceRate(player)).toBeGreaterThan(1);
  const potions = [...game.tables.cfg_item.rows.values()].filter(({ add_exp }) => add_exp);
  // Without potions the loop would check nothing and still pass.
  expect(potions.length).toBeGreaterThan(0);
  for (const { id, name, des1 = '' } of potions) {
    await client.gm(`get_item ${id} 1`);
    const before = experienceOf(player);
    await client.ask(BagMsg.UseGoodsProto, { id: idOf(id), use_num: 1 });
    // The optional second group marks potions that pay the base income, without the multiplier. A
    // text that doesn't match leaves the minutes undefined, and the resulting NaN fails the
    // comparison.
    const [, minutes, isBase] = des1.match(/(\d+)分钟的(基础)?挂机经验/) ?? [];
    const perMinute = currentStage(player)!.drop_exp! * (isBase ? 1 : experienceRate(player));
    expect(experienceOf(player) - before, name).toBe(Number(minutes) * perMinute);
  }
});
