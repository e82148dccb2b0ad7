/*
 * Runs the stone requests of EnergyStoneModel against a test client and checks the resulting
 * holes, bag, shards, red dots and health. Each test gets a new client with the small tables
 * below, and begin must run first because it gives the stones, opens the function and waits for
 * both records. The expected numbers follow from the tables: 10 health per stone plus its level,
 * and 100 for a pair of the set.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { giveItems } from '#server/features/bag/index';
import type { FixtureRows } from '#src/config/fixture';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient } from '#src/game/testClient';
import { HeroMsg } from '#src/proto';
import { EnergyStoneModel } from './EnergyStoneModel';

const [SHARD, HP] = [300103, 11001];
/** Two fire stones of one set, a better one of the first kind, and one of ice. */
const [EMBER, LAVA, BLAZE, FROST] = [11, 12, 13, 14];

/**
 * Each stone yields 5 shards when decomposed and stops at level 3. The part decides which holes
 * take it, and two stones of one subclass exclude each other on a hero.
 */
const stone = (id: number, part: number, subclass: number, rare = 2): Partial<Tables['cfg_energystone']> => ({
  id,
  part,
  type: part,
  subclass,
  rare,
  lv_limit: 3,
  resolve_item: [[SHARD, 5]],
  conbination_property: 1,
  energystone_attribute: [[HP, 10]],
});

const rows: FixtureRows = {
  cfg_general: [
    { id: 1, value: 40 },
    { id: 24, value: 5 },
  ],
  cfg_item: [{ id: SHARD, overlay_num: 999 }, ...[EMBER, LAVA, BLAZE, FROST].map((id) => ({ id, type: 9 }))],
  cfg_energystone: [stone(EMBER, 1, 1), stone(LAVA, 1, 2), stone(BLAZE, 1, 1, 4), stone(FROST, 2, 3)],
  cfg_energystoneStrengthen: [1, 2, 3].map((lv) => ({ lv, cost: [[SHARD, 10]], attribute: [[HP, lv]] })),
  cfg_energystoneUnlock: [{ unlock_num: 0, unlock_cost: [[SHARD, 20]] }],
  cfg_energystoneConbination: [
    { id: 1, type: 1, rare: 1, energystone_id: [EMBER, LAVA, FROST], num_1: 2, attribute_1: [[HP, 100]] },
  ],
};

/** Unlocks the function and gives the player these stones. */
async function begin(...stones: number[]) {
  const { player } = client;
  giveItems(
    player,
    stones.map((kind) => [kind, 1]),
  );
  await client.gm('open_function 382011');
  m.gEventMgr.event(FUNC_OPEN_EVENT_KEY, { view_id: 392011 });
  // Both records arrive asynchronously, and the helpers below read them without checking for
  // undefined.
  await vi.waitFor(() => expect([m.energystone_m.equipData, m.energystone_m.bagData]).not.toContain(undefined));
  const { equipData, bagData } = m.energystone_m;
  return { player, hid: equipData!.energy_list[0]!.hero_id, idOf: (place: number) => bagData!.stone_list[place]!.id };
}

/**
 * Asks again on each call, so a difference between two calls shows what the steps between them
 * changed.
 */
const health = async (): Promise<number> => {
  const { hero_att_list } = await ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
  return hero_att_list[0]!.att_list.find(({ att_id }) => att_id === HP)!.att_value;
};
const bag = (): number[] => m.energystone_m.bagData!.stone_list.map(({ item_id }) => item_id);
const holes = () => m.energystone_m.equipData!.energy_list[0]!.stone_list;

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
});

test('stones fit holes of their type, one of each subclass, and activate their set', async () => {
  const { hid, idOf } = await begin(EMBER, LAVA, BLAZE, FROST);
  // The ids are read up front because places in the bag shift once a stone is absorbed.
  const [ember, lava, blaze, frost] = [0, 1, 2, 3].map(idOf) as [number, number, number, number];
  const { redDotInsert, redDotUnlock, redDotEnergy } = m.energystone_m;
  expect([redDotInsert(), redDotUnlock()]).toEqual([true, true]);
  const before = await health();

  expect(await EnergyStoneModel.reqAbsorb(frost, hid, 2), 'ice in a hole for fire').toBe(false);
  expect(await EnergyStoneModel.reqAbsorb(ember, hid, 2)).toBe(true);
  // An unstrengthened stone counts as level 1: 10 from the stone and 1 from the strengthening row
  // make 11.
  expect([(await health()) - before, bag()]).toEqual([11, [LAVA, BLAZE, FROST]]);
  expect(redDotInsert(), 'no hole is left').toBe(false);

  expect(await EnergyStoneModel.reqUnlock(hid, 5)).toBe(true);
  // With two holes open the lookup asks for row 1, and the table has only row 0.
  expect([redDotInsert(), redDotUnlock()], 'no row says what the next hole costs').toEqual([true, false]);
  expect(await EnergyStoneModel.reqAbsorb(blaze, hid, 5), 'a second one of its subclass').toBe(false);
  expect(await EnergyStoneModel.reqAbsorb(lava, hid, 5)).toBe(true);
  // Two stones give 2 × 11, and EMBER with LAVA reaches the set's first tier for another 100.
  expect((await health()) - before).toBe(122);
  expect(m.energystone_m.getEnergyCombinBySelect(EMBER, hid)).toEqual([EMBER, LAVA]);

  expect(await EnergyStoneModel.reqChange(blaze, hid, 2)).toBe(true);
  // BLAZE does not belong to the set, so the 100 is lost and 22 remains. The replaced EMBER
  // returns to the end of the bag.
  expect([(await health()) - before, bag()], 'not of the set').toEqual([22, [FROST, EMBER]]);
  expect(redDotEnergy(), 'it can be strengthened').toBe(true);
  expect(client.showTip).toHaveBeenCalledTimes(2);
});

test('a stone is strengthened up to its limit, and taking it out refunds the cost', async () => {
  const { hid, idOf } = await begin(EMBER);
  const shards = () => m.bag_m.getNumByTabId(SHARD);
  await EnergyStoneModel.reqAbsorb(idOf(0), hid, 2);
  // Three presses would cost 30, so with more than that the third one is refused for the level and
  // not for lack of shards.
  await vi.waitFor(() => expect(shards()).toBeGreaterThan(30));
  const before = shards();
  const results = [];
  for (let presses = 0; presses < 3; presses++) results.push(await EnergyStoneModel.reqStrong(hid, 2));
  // Levels go from 1 to 3, which is strong_lv 2, for 2 × 10 shards. The third press meets
  // lv_limit.
  expect([results, holes()[0]!.strong_lv, before - shards()]).toEqual([[true, true, false], 2, 20]);
  expect(m.energystone_m.redDotIntensify()).toBe(false);
  expect(await EnergyStoneModel.reqRemove(hid, 2)).toBe(true);
  // The hole stays open with zeros in it, and the stone is back in the bag.
  expect([holes()[0], shards(), bag()]).toEqual([{ id: 0, item_id: 0, strong_lv: 0, hole_id: 2 }, before, [EMBER]]);
});

test('new stones of low quality are decomposed automatically, and a full bag refuses more', async () => {
  const { player, idOf } = await begin(EMBER);
  expect(await EnergyStoneModel.reqAuto(true, 2)).toBe(true);
  const shards = m.bag_m.getNumByTabId(SHARD);
  giveItems(player, [
    [LAVA, 2],
    [BLAZE, 4],
  ]);
  await vi.waitFor(() => expect(bag()).toEqual([EMBER, BLAZE, BLAZE, BLAZE, BLAZE]));
  // Both LAVA are of quality 2 and turn into 5 shards each; BLAZE is of quality 4 and stays.
  expect(m.bag_m.getNumByTabId(SHARD) - shards).toBe(10);
  // The bag already holds five stones.
  expect(() => giveItems(player, [[BLAZE, 1]])).toThrow('67');
  expect(await EnergyStoneModel.reqDecom([idOf(0), m.energystone_m.bagData!.stone_list[1]!.id])).toBe(true);
  // Decomposing EMBER and one BLAZE by hand adds another 10 shards.
  expect([bag().length, m.bag_m.getNumByTabId(SHARD) - shards]).toEqual([3, 20]);
});

test('automatic decomposing leaves a stone that a hero needs, and takes it once the bag has one as good', async () => {
  const { player, hid } = await begin(FROST);
  // The limit of 4 covers BLAZE too, so quality alone spares none of the stones given below.
  expect(await EnergyStoneModel.reqAuto(true, 4)).toBe(true);
  const shards = m.bag_m.getNumByTabId(SHARD);
  giveItems(player, [[EMBER, 3]]);
  // One EMBER is kept for the empty hole 2, and the other two give 10 shards.
  await vi.waitFor(() => expect([bag(), m.bag_m.getNumByTabId(SHARD) - shards]).toEqual([[FROST, EMBER], 10]));
  giveItems(player, [[LAVA, 1]]);
  // LAVA would fit the same hole but is no better than the EMBER in the bag, so it is decomposed.
  await vi.waitFor(() => expect(m.bag_m.getNumByTabId(SHARD) - shards).toBe(15));
  expect(await EnergyStoneModel.reqAbsorb(m.energystone_m.bagData!.stone_list[1]!.id, hid, 2)).toBe(true);
  giveItems(player, [[BLAZE, 2]]);
  // With EMBER worn, one BLAZE is kept as the better stone and the second becomes 5 shards.
  await vi.waitFor(() => expect([bag(), m.bag_m.getNumByTabId(SHARD) - shards]).toEqual([[FROST, BLAZE], 20]));
});
