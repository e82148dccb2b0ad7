/*
 * Plays world bosses and the jungle through a test server, with clients that send requests and
 * check the reply codes and pushes. Small fixture tables fix HP, damage and waiting times, so
 * outcomes can be counted in whole seconds. A fight moves on when a test calls `pass`, so the
 * usual order is to send requests, let seconds pass and then read the pushes. Bots depend on
 * `game.random`; tests that count exact blows mock it to keep them out.
 */
import { expect, test, vi } from 'vitest';
import { passSecond } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { startTestServer, type TestClient } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { BagMsg, JungleMsg, SceneMsg, WorldBossMsg } from '#src/proto';

const [PRIZE, TONIC] = [200102, 200104];
const [CAMP, CLEARING] = [1, 401001];
/**
 * Shared by all boss rows, which override what their test needs. `minus_hp` is the boss's damage
 * per second: at 1 a player of 110 HP lasts long, at 100,000 the player falls in the first second.
 */
const boss = { name: '', map_boss_id: 1, boss_id: [9], blood_num: 1, minus_hp: 1, reborn_cd: 60, award: [600101] };
/**
 * A fallen player has to wait 5 seconds, and has 3 more before being moved away. That is why the
 * tests pass 5 seconds to revive and 8 to be sent to the safe zone.
 */
const revival = { reborn_time: [[1, 5]], reborn_lag: 3, reborn_cost: [[1, 20]] } as const;

const rows: FixtureRows = {
  // HP and attack.
  cfg_hero: [1, 2].map((id) => ({
    id,
    name: `${id}`,
    attribute: [
      [11001, 100],
      [11009, 10],
    ],
  })),
  cfg_instance: [
    { instance_type: 2, instance_name: '', tired_limit: 1, ...revival },
    {
      instance_type: 7,
      instance_name: '',
      challenge_num: 3,
      radiation_limit: 5,
      ...revival,
      item_cost: [
        [TONIC, 1],
        [TONIC, 1],
      ],
    },
  ],
  cfg_inspire: [{ id: 3, inspire1: [[1, 10]], property: [[12003, 10_000]] }],
  cfg_instanceBossWorld: [
    { ...boss, id: 2001, sort: 1, map_safety_id: CAMP, hp_limit: 30 },
    { ...boss, id: 2002, sort: 1, map_safety_id: CAMP, hp_limit: 100_000, minus_hp: 100_000 },
    { ...boss, id: 2003, sort: 2, map_safety_id: CAMP, hp_limit: 9, lvl_limit: [1, 50] },
    { ...boss, id: 2004, sort: 2, map_safety_id: CAMP, hp_limit: 100_000 },
    // Two attackers and the boss strike a player of 110 HP one after the other: 10 + 10 + 3 or 2 a second.
    { ...boss, id: 2005, sort: 2, map_safety_id: CAMP, hp_limit: 100_000, minus_hp: 3 },
    { ...boss, id: 2006, sort: 2, map_safety_id: CAMP, hp_limit: 100_000, minus_hp: 2 },
    { ...boss, id: 2007, sort: 2, map_safety_id: CAMP, hp_limit: 70, minus_hp: 100_000 },
  ],
  cfg_instanceBossRadiation: [
    { ...boss, id: 7001, sort: 'edge', map_safety_id: CLEARING, hp_limit: 100_000, radiation_add: 2 },
  ],
};

async function start() {
  const server = await startTestServer(rows);
  return {
    ...server,
    // Steps one second at a time, since the clock has to move along with each call of
    // `passSecond`. A single jump of 60 seconds would play only one second of the fights.
    pass(seconds = 1): void {
      for (let i = 0; i < seconds; i++) {
        server.clock.now += 1000;
        passSecond(server.game);
      }
    },
  };
}
/**
 * The part that most boss requests have in common; some tests add fields to it.
 */
const at = (id: number) => ({ ser_num: 1, id });

test('the owner of a defeated boss gets its drops and fatigue, and its followers are notified when it respawns', async () => {
  const { enter, pass } = await start();
  const [ann, bob] = [await enter('ann'), await enter('bob')];
  expect(await ann.try(WorldBossMsg.WdBEntryProto, at(2003)), 'needs level 50').toBe(23);
  // Following this boss is what brings bob the push about its respawn at the end of the test.
  expect((await bob.ask(WorldBossMsg.WorldBossFocusOn, at(2001))).focus_falg).toBe(1);
  await ann.ask(WorldBossMsg.WdBEntryProto, at(2001));
  await bob.ask(WorldBossMsg.WdBEntryProto, at(2001));
  pass();
  const { boss_info, bel_role_info, com_role_info } = await ann.pushed(WorldBossMsg.WBWarAdProto);
  expect([boss_info.init_hp, boss_info.now_hp < 30, bel_role_info?.nickname]).toEqual([30, true, 'ann']);
  expect(com_role_info.map(({ nickname }) => nickname)).toContain('bob');
  // Two players with 10 damage a second each take the 30 HP within two seconds, so this is ample
  // time for the boss to die.
  pass(3);
  expect((await ann.pushed(WorldBossMsg.bossDied)).base_goods_list).toEqual([{ base_id: PRIZE, num: 5 }]);
  expect((await bob.pushed(WorldBossMsg.bossDied)).base_goods_list).toEqual([]);

  // One set of drops brings the fatigue to 1, which is the `tired_limit` of the fixture. Ann is
  // therefore turned away from another boss that is still alive.
  const { fatigue_value, boss_msg_list } = await ann.ask(WorldBossMsg.WorldBossInfo, {});
  expect([fatigue_value, boss_msg_list[0]]).toMatchObject([
    1,
    { boss_alive: 0, role_info_list: [{ nickname: 'ann' }] },
  ]);
  expect(await ann.try(WorldBossMsg.WdBEntryProto, at(2004)), 'too tired').toBe(42);
  expect(await bob.try(WorldBossMsg.WdBEntryProto, at(2001)), 'still dead').toBe(667);
  pass(60);
  expect(await bob.pushed(WorldBossMsg.bossRevived)).toEqual({ fuben_id: 2001, fuben_type: 2 });
});

test('fallen players can revive only after a delay, and are moved to the safe zone if they wait too long', async () => {
  const { enter, pass } = await start();
  const ann = await enter('ann');
  await ann.ask(WorldBossMsg.WdBEntryProto, at(2002));
  // This boss deals 100,000 a second, so one second is enough for ann to fall.
  pass();
  expect(await ann.pushed(WorldBossMsg.WBDeadProto)).toEqual({ over_num: 1, kill_name: '首领' });
  const revive = (relife_type: number) => ann.try(WorldBossMsg.revive, { ser_num: 1, fuben_id: 2002, relife_type });
  expect(await revive(1), 'not yet').toBe(85);
  expect(await ann.try(WorldBossMsg.WdBEntryProto, at(2004)), 'nor by entering anew').toBe(85);
  await ann.ask(WorldBossMsg.WBExitProto, at(2002));
  expect(await ann.try(WorldBossMsg.WdBEntryProto, at(2004)), 'nor after an exit').toBe(85);
  // The 5 seconds of `reborn_time` are over, and entering anew works like a revival.
  pass(5);
  expect(await ann.try(WorldBossMsg.WdBEntryProto, at(2002))).toBe(1);
  pass();
  // Ann has fallen again in the second before. These 8 seconds are the delay of 5 plus the 3 of
  // `reborn_lag`, after which she is no longer in the fight.
  pass(8);
  await ann.pushed(WorldBossMsg.movedToSafeZone);
  expect(await revive(1), 'no longer there').toBe(6);
});

test('who strikes a rival that has fallen or left is told so', async () => {
  const { enter, game, pass } = await start();
  const [ann, bob] = [await enter('ann'), await enter('bob')];
  await ann.ask(WorldBossMsg.WdBEntryProto, at(2002));
  pass();
  await ann.pushed(WorldBossMsg.WBDeadProto);
  // No second passes after bob's entry, because this boss would strike him down too before he can
  // attack.
  await bob.ask(WorldBossMsg.WdBEntryProto, at(2002));
  const pk_play_id = game.worlds.get(1)!.playerByName('ann')!.id;
  const strike = () => bob.try(WorldBossMsg.WBDoPKProto, { ...at(2002), pk_play_id });
  expect(await strike()).toBe(Code.rivalFallen);
  // The same request now gets another code: ann is gone, not just fallen.
  await ann.ask(WorldBossMsg.WBExitProto, at(2002));
  expect(await strike()).toBe(Code.playerLeft);
});

/** Returns how often the player has fallen, by the latest push. */
async function fallsOf(client: TestClient): Promise<number> {
  // All earlier pushes arrive before the reply.
  await client.ask(WorldBossMsg.WorldBossInfo, {});
  return (await client.pushed(WorldBossMsg.WBDeadProto)).over_num;
}

test('inspires and the number of falls outlast every way out of the fight', async () => {
  const { enter, pass } = await start();
  const ann = await enter('ann');
  await ann.ask(WorldBossMsg.WdBEntryProto, at(2002));
  await ann.ask(WorldBossMsg.WBInspireProto, at(2002));
  // One round: enter, read the inspires, and fall to the boss within a second. The inspires are
  // read before the fall, so they show what survived the previous way out.
  const fall = async () => {
    await ann.ask(WorldBossMsg.WdBEntryProto, at(2002));
    const { inspire } = await ann.ask(WorldBossMsg.WBInspireInfoProto, at(2002));
    pass();
    return [inspire, await fallsOf(ann)];
  };
  expect(await fall()).toEqual([1, 1]);
  pass(5);
  // Type 1 is the free revival, possible once the delay of 5 seconds is over.
  await ann.ask(WorldBossMsg.revive, { ser_num: 1, fuben_id: 2002, relife_type: 1 });
  expect(await fall(), 'after the free revival').toEqual([1, 2]);
  // Waits until ann has been moved to the safe zone, so the next round starts with an entry from
  // outside.
  pass(8);
  expect(await fall(), 'after the count-down').toEqual([1, 3]);
  pass(8);
  // Ann has to be in the fight again before she can leave it by an exit.
  await ann.ask(WorldBossMsg.WdBEntryProto, at(2002));
  await ann.ask(WorldBossMsg.WBExitProto, at(2002));
  expect(await fall(), 'after an exit').toEqual([1, 4]);
});

test('both end when the boss dies', async () => {
  const { enter, game, pass } = await start();
  // No bots join in.
  vi.spyOn(game, 'random').mockReturnValue(0.99);
  // The first one gets the drops, and is then too tired to come again.
  const [bob, ann] = [await enter('bob'), await enter('ann')];
  // Lets the clients enter in the given order, plays one second, and returns ann's inspires from
  // before that second.
  const fight = async (...clients: readonly TestClient[]) => {
    for (const client of clients) await client.ask(WorldBossMsg.WdBEntryProto, at(2007));
    const { inspire } = await ann.ask(WorldBossMsg.WBInspireInfoProto, at(2007));
    pass();
    return inspire;
  };
  await ann.ask(WorldBossMsg.WdBEntryProto, at(2007));
  await ann.ask(WorldBossMsg.WBInspireProto, at(2007));
  // The boss has 70 HP and strikes everybody down each second, but keeps its wounds between
  // rounds. Without an inspire, three rounds of 10 + 10 would take only 60, so its death in the
  // third round depends on ann's extra damage.
  for (const falls of [1, 2]) {
    expect([await fight(bob, ann), await fallsOf(ann)]).toEqual([1, falls]);
    pass(5);
  }
  expect(await fight(bob, ann)).toBe(1);
  await ann.pushed(WorldBossMsg.bossDied);
  // Waits out the `reborn_cd` of 60 seconds.
  pass(60);
  // Against the respawned boss ann starts with no inspires, and her falls count from 1 again.
  expect(await fight(ann)).toBe(0);
  expect(await fallsOf(ann)).toBe(1);
});

test('a player who defeats the owner of a boss becomes its owner', async () => {
  const { enter, pass } = await start();
  const [ann, bob] = [await enter('ann'), await enter('bob')];
  // Ann is first to arrive and so owns the boss. At 1 HP a second she loses 15 HP before bob comes
  // with his full 110, which lets him outlast her although both strike for 10.
  await ann.ask(WorldBossMsg.WdBEntryProto, at(2004));
  // The boss has weakened its owner, who strikes back.
  pass(15);
  await bob.ask(WorldBossMsg.WdBEntryProto, at(2004));
  // Bob needs a push of the fight's state to learn the owner's id, which his attack has to name.
  pass();
  const { bel_role_info } = await bob.pushed(WorldBossMsg.WBWarAdProto);
  expect(await bob.try(WorldBossMsg.WBDoPKProto, { ...at(2004), pk_play_id: bel_role_info!.play_id })).toBe(1);
  expect(await ann.pushed(WorldBossMsg.WBSufferPKOrEndProto)).toMatchObject({ flag: 1, nickname: 'bob' });
  // Far more than needed: at about 11 HP a second ann falls within ten seconds.
  pass(40);
  // Flag 1 tells a player of an attack, flag 2 tells the winner that the rival has fallen.
  expect(await bob.pushed(WorldBossMsg.WBSufferPKOrEndProto, ({ flag }) => flag === 2)).toMatchObject({
    nickname: 'ann',
  });
  expect(await ann.pushed(WorldBossMsg.WBDeadProto)).toMatchObject({ kill_name: 'bob' });
  await bob.pushed(WorldBossMsg.WBWarAdProto, ({ bel_role_info: owner }) => owner?.nickname === 'bob');
});

test.each([
  { striker: 'another player', bossId: 2005, winner: 'cid', other: 'bob' },
  { striker: 'the boss', bossId: 2006, winner: 'bob', other: 'cid' },
])('one of two attackers wins the boss when its owner falls to $striker', async ({ bossId, winner, other }) => {
  const { enter, game, pass } = await start();
  // No bots join in.
  vi.spyOn(game, 'random').mockReturnValue(0.99);
  const clients = new Map<string, TestClient>();
  for (const name of ['ann', 'bob', 'cid', 'dan']) clients.set(name, await enter(name));
  // The order of entry matters, because the blows of a second fall in that order: bob strikes
  // before cid.
  for (const client of clients.values()) await client.ask(WorldBossMsg.WdBEntryProto, at(bossId));
  const pk_play_id = game.worlds.get(1)!.playerByName('ann')!.id;
  for (const name of ['bob', 'cid'])
    await clients.get(name)!.ask(WorldBossMsg.WBDoPKProto, { ...at(bossId), pk_play_id });
  // Ann falls in the fifth second. Against boss 2005 she has lost 4 × 23 = 92 HP, so bob leaves 8
  // of her last 18 and cid strikes the last blow. Against boss 2006 she has lost 88, so 2 of her
  // last 22 HP are left for the boss.
  pass(5);
  const ended = (name: string) => clients.get(name)!.pushed(WorldBossMsg.WBSufferPKOrEndProto, ({ flag }) => flag > 1);
  // When the boss strikes the last blow, bob wins as the first of the two attackers. Dan gets
  // nothing, although he has been hitting the boss all the time.
  expect(await ended(winner)).toMatchObject({ flag: 2, nickname: 'ann' });
  expect(await ended(other)).toMatchObject({ flag: 4, nickname: 'ann' });
  // The flags differ by role: 2 for the winner, 3 for the one who fell, 4 for a fight that ended
  // without either.
  expect(await ended('ann')).toMatchObject({ flag: 3, nickname: winner });
  await clients.get('dan')!.pushed(WorldBossMsg.WBWarAdProto, ({ bel_role_info: owner }) => owner?.nickname === winner);
});

test.each(['leaves', 'loses the line'])('an attacked player strikes back until the attacker %s', async (end) => {
  const { enter, game, pass } = await start();
  vi.spyOn(game, 'random').mockReturnValue(0.99);
  const [ann, bob] = [await enter('ann'), await enter('bob')];
  for (const client of [ann, bob]) await client.ask(WorldBossMsg.WdBEntryProto, at(2004));
  const pk_play_id = game.worlds.get(1)!.playerByName('ann')!.id;
  await bob.ask(WorldBossMsg.WBDoPKProto, { ...at(2004), pk_play_id });
  pass();
  // Skips states that list no rival.
  const { com_role_info } = await ann.pushed(
    WorldBossMsg.WBWarAdProto,
    ({ com_role_info: [rival] }) => rival !== undefined,
  );
  // Ann has sent no attack of her own, so the 10 HP show that she strikes back in the same second.
  expect(com_role_info[0]!.role_now_hp, 'hit by the boss and by ann').toBe(110 - 1 - 10);
  // An exit and a closed connection must both end the fight for ann.
  if (end === 'leaves') await bob.ask(WorldBossMsg.WBExitProto, at(2004));
  else bob.socket.close();
  expect(await ann.pushed(WorldBossMsg.WBSufferPKOrEndProto, ({ flag }) => flag > 1)).toMatchObject({ flag: 4 });
});

test('a bot lets go of its victim when another player attacks it', async () => {
  const { enter, game, pass } = await start();
  const [ann, bob] = [await enter('ann'), await enter('bob')];
  for (const client of [ann, bob]) await client.ask(WorldBossMsg.WdBEntryProto, at(2004));
  // With 0 instead of 0.99 a bot does join in and attacks ann.
  vi.spyOn(game, 'random').mockReturnValue(0);
  pass();
  const { play_id } = await ann.pushed(WorldBossMsg.WBSufferPKOrEndProto, ({ flag }) => flag === 1);
  // The id comes from the push about the attack, so bob strikes the very bot that has chosen ann.
  await bob.ask(WorldBossMsg.WBDoPKProto, { ...at(2004), pk_play_id: play_id });
  await ann.pushed(WorldBossMsg.WBSufferPKOrEndProto, ({ flag }) => flag === 4);
});

test('the jungle costs tonics from the second entry on, and full radiation sends the player out', async () => {
  const { enter, pass } = await start();
  const ann = await enter('ann');
  // Leaves the current scene first, so that each call is a new entry, and returns the reply code.
  const goIn = () => {
    ann.send(SceneMsg.leave, {});
    return ann.try(SceneMsg.enter, { map_id: CLEARING });
  };
  expect(await ann.try(JungleMsg.fight, { fuben_id: 7001 }), 'from outside').toBe(6);
  expect(await goIn()).toBe(1);
  pass();
  expect((await ann.pushed(JungleMsg.ownState)).role_info.radiation).toBe(1);
  await ann.ask(JungleMsg.fight, { fuben_id: 7001 });
  pass();
  // One second near the boss adds the 2 of `radiation_add`, which makes 1 + 2 = 3.
  expect((await ann.pushed(JungleMsg.fightState)).bel_role_info?.radiation, 'more of it near a boss').toBe(3);
  await ann.ask(JungleMsg.leaveFight, { fuben_id: 7001 });
  expect(await goIn(), 'back from the fight').toBe(1);
  // Two seconds away from the boss add 1 each and bring the radiation from 3 to the limit of 5.
  pass(2);
  await ann.pushed(JungleMsg.radiationFull);

  // This is the second entry that counts, and it costs the first tonic. Coming back from the fight
  // was free, or fewer than 2 would be left.
  expect(await goIn()).toBe(1);
  expect((await ann.pushed(BagMsg.ListenBagStorageProto)).goods_msg, 'the first of three').toMatchObject([
    { base_id: TONIC, num: 2 },
  ]);
  await ann.ask(JungleMsg.leave, {});
  // The third entry uses up the `challenge_num` of 3, so the next one is refused.
  expect([await goIn(), (await ann.ask(JungleMsg.challenges, {})).challenge_num]).toEqual([1, 3]);
  await ann.ask(JungleMsg.leave, {});
  expect(await goIn(), 'three a day').toBe(42);
});
