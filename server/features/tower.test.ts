/*
 * Plays the tower through a client's requests on a tiny set of tables with three levels. Each
 * level holds two monsters worth 7 experience, so a won level pays 14, and the totals below are
 * multiples of that. A level has to be fought before it can be settled, and settling moves the
 * climb on or ends it. Fights run for real unless a test queues a lost report for the next one.
 */
import { expect, test, vi } from 'vitest';
import { fight } from '#server/fights/fight';
import { startTestServer } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { LoginMsg, type Pt_war_command, TowerMsg } from '#src/proto';

// The spy keeps the real function, so only calls with a queued result are replaced.
vi.mock('#server/fights/fight', { spy: true });

/**
 * Ids 101 to 103 become levels 1 to 3, and 103 is the tier's last. As jump_lv equals the level's
 * own number, a new climb starts at the best level won.
 */
const level = (id: number) => ({
  id,
  instance_type: 1,
  instance_tier: 1,
  instance_lv: id - 100,
  lv_type: id === 103 ? 2 : 1,
  jump_lv: id - 100,
  map_afk: 401001,
  challenge_time: 5,
  afk_monster: [[1, 2]],
});
/**
 * Two challenges a day: enough for a second climb, while a third is refused.
 */
const rows: FixtureRows = {
  cfg_instance: [{ instance_type: 1, instance_name: '', challenge_num: 2, challenge_buy: 0 }],
  cfg_instanceTower: [101, 102, 103].map(level),
  cfg_monster: [{ id: 1, monstername: '', monstertype: 1, profession: 2, lv: 1, monsterexp: 7 }],
};

async function openTower(tables: FixtureRows = {}) {
  const server = await startTestServer({ ...rows, ...tables });
  const client = await server.enter('ann');
  const climb = () => client.ask(TowerMsg.start, { instance_tier: 1, is_open_vip_challage: false });
  const pass = async (instance_id: number) => {
    await client.ask(TowerMsg.fightFloor, { instance_id });
    return client.ask(TowerMsg.settleFloor, { instance_id });
  };
  return { ...server, client, climb, pass };
}

test('a tower run goes floor by floor, and the next one starts at the highest floor reached', async () => {
  const { client, climb, pass } = await openTower();
  expect(await climb()).toMatchObject({ instance_id: 101, jump: 0, total_exp: 0, top_instance_id: 0 });
  // Code 6 is Code.badRequest. Neither refusal changes the climb, which goes on at 101 below.
  expect(await client.try(TowerMsg.settleFloor, { instance_id: 101 }), 'not fought yet').toBe(6);
  expect(await client.try(TowerMsg.fightFloor, { instance_id: 102 }), 'another level').toBe(6);
  expect(await pass(101)).toMatchObject({ is_over: false, next_instance_id: 102, total_exp: 14 });
  expect(await pass(102)).toMatchObject({ next_instance_id: 103, total_exp: 28 });
  const { war_command } = await client.ask(TowerMsg.fightRewardFloor, { instance_id: 103 });
  expect(war_command).toMatchObject({ war_res: 1 });
  expect(await client.ask(TowerMsg.settleRewardFloor, { instance_id: 103 })).toMatchObject({ total_exp: 42 });
  // The best level is now 103, so 101 and 102 are skipped and paid at once: 2 × 14 = 28.
  expect(await climb()).toMatchObject({ instance_id: 103, jump: 3, total_exp: 28, top_instance_id: 103 });
  await client.ask(TowerMsg.leave, { id: 1 });
  // Both challenges are spent, and leaving gives none back. Code 42 is Code.noTriesLeft.
  expect(await client.try(TowerMsg.start, { instance_tier: 1, is_open_vip_challage: false })).toBe(42);
});

test('a tower fight resumes after a lost connection and costs no second challenge', async () => {
  const { client, climb, enter, game } = await openTower();
  await climb();
  const { war_command } = await client.ask(TowerMsg.fightFloor, { instance_id: 101 });
  client.socket.close();
  // A second fight would take another course.
  vi.spyOn(game, 'random').mockReturnValue(0.7);
  const again = await enter('ann');
  // The same report proves that the stored fight was sent again.
  expect(await again.pushed(TowerMsg.resumed)).toEqual({ instance_id: 101, war_command });
  await again.ask(TowerMsg.start, { instance_tier: 1, is_open_vip_challage: false });
  expect(await again.ask(TowerMsg.challenges, {})).toMatchObject({ challenge_num: 1 });
});

test('a climb waits until its day is over. Then it is fought to its end, and the player hears how it went', async () => {
  const { client, climb, pass, enter, clock, game } = await openTower();
  const hangUp = async ({ socket }: typeof client) => {
    socket.close();
    // The server notices a closed socket only after a while, so this waits until the player is
    // offline.
    await vi.waitFor(() => expect(game.worlds.get(1)!.online).toEqual([]));
  };
  await climb();
  await pass(101);
  await client.ask(TowerMsg.fightFloor, { instance_id: 102 });
  await hangUp(client);
  // An hour later the climb still waits, and the fight at 102 is resumed.
  clock.now += 3_600_000;
  const again = await enter('ann');
  expect((await again.pushed(TowerMsg.resumed)).instance_id).toBe(102);
  await hangUp(again);
  // A day later it no longer does. At login the server settles 102 and fights 103, which makes 14
  // + 28 = 42 experience and level 3.
  clock.now += 86_400_000;
  const late = await enter('ann');
  expect((await late.pushed(LoginMsg.fightEnded)).text).toMatch(/第3关.*42经验/);
  expect(await late.ask(TowerMsg.start, { instance_tier: 1, is_open_vip_challage: false })).toMatchObject({
    instance_id: 103,
    top_instance_id: 103,
  });
});

test('a lost floor ends the tower run and pays nothing', async () => {
  const { client, climb, pass } = await openTower();
  await climb();
  await pass(101);
  await pass(102);
  vi.mocked(fight).mockReturnValueOnce({ war_res: 2, war_heros: [], bs: [] } as Pt_war_command);
  await client.ask(TowerMsg.fightRewardFloor, { instance_id: 103 });
  expect(await client.ask(TowerMsg.settleRewardFloor, { instance_id: 103 })).toMatchObject({ total_exp: 28 });
  // The defeat at 103 left 102 as the best level, so the new climb skips only 101.
  expect(await climb()).toMatchObject({ instance_id: 102, jump: 2 });
});

test('a victory ray wins a floor that would be lost, as long as one is left', async () => {
  // The player's grade grants one ray, which the climb receives when it begins.
  const { client, climb } = await openTower({ cfg_viplv: [{ lvl: 0, exp_need: 10, tree_top: 0, open_light: 1 }] });
  const lost = { war_res: 2, war_heros: [], bs: [] } as Pt_war_command;
  await climb();
  // Only the first fight is lost. The ray has it fought again, this time for real, against
  // monsters with 1 HP.
  vi.mocked(fight).mockReturnValueOnce(lost);
  const saved = await client.ask(TowerMsg.fightFloor, { instance_id: 101 });
  expect(saved).toMatchObject({ use_winray: true, sur_winray: 0, war_command: { war_res: 1 } });
  expect(await client.ask(TowerMsg.settleFloor, { instance_id: 101 })).toMatchObject({ next_instance_id: 102 });
  // No ray is left now, so this defeat stands and ends the climb.
  vi.mocked(fight).mockReturnValueOnce(lost);
  expect(await client.ask(TowerMsg.fightFloor, { instance_id: 102 })).toMatchObject({
    use_winray: false,
    war_command: { war_res: 2 },
  });
  expect(await client.ask(TowerMsg.settleFloor, { instance_id: 102 })).toMatchObject({ is_over: true });
});
