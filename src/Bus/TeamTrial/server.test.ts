/*
 * Checks the server's side of the trial through raw protocol messages, without any screens.
 * Players join a fresh test server, enter the trial, start the layer and fight its passes, while
 * the tests move the server's clock by hand. Replies are checked by their codes, where 1 means
 * success, and layer ends by the messages that the server pushes. The helpers share one client,
 * replaced before each test, and build on each other: a player has to join before entering, and
 * enter before fighting.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { runCommand } from '#server/features/gm/commands';
import { second } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { restore, snapshot } from '#server/saves/snapshot';
import { startTestServer, type TestClient } from '#server/testServer';
import { gmOrderOf } from '#src/config/gmLine';
import { STEP_MS } from '#src/config/units';
import { type Client, openClient } from '#src/game/testClient';
import { LoginMsg, MailMsg, SceneMsg, TeamMsg, TrialMsg } from '#src/proto';

const TRIAL = 11;
const [SWARM, ELITE, BOSS] = [225101, 225102, 225103];
/** Between the ids of a pass and the same one a layer further. */
const NEXT_LAYER = 100;
const HALL = 407101;
const DAY = 86_400_000;

let client: Client;

beforeEach(async () => {
  client = await openClient();
});

/**
 * The commands run on the player in the world, so the login has to come first. An empty list
 * serves a newcomer or somebody who logs in again and should keep what the account has.
 */
async function join(name: string, commands = ['develop']): Promise<TestClient> {
  const player = await client.server.enter(name);
  for (const command of commands) runCommand(client.world.playerByName(name)!, gmOrderOf(command));
  return player;
}

/**
 * Closing a socket takes effect on the server only later, so this waits until the player counts as
 * offline. Otherwise time could pass while the server still sees somebody there.
 */
async function hangUp(player: TestClient, name: string): Promise<void> {
  player.socket.close();
  await vi.waitFor(() => expect(client.world.playerByName(name)!.isOnline).toBe(false));
}

/**
 * Raises the second event once for each second instead of jumping ahead, so that what the server
 * does by the second gets its turn as often as in real play.
 */
function passSeconds(count: number): void {
  for (let i = 0; i < count; i++) {
    client.server.clock.now += 1000;
    second.happen(client.world);
  }
}

/**
 * Can be repeated during a layer: the tests also use its reply to read the time used and the
 * progress of the passes.
 */
const start = (player: TestClient) => player.ask(TrialMsg.REQ_START_COPY, {});
const left = async (player: TestClient) => (await player.ask(TrialMsg.REQ_TRIAL_COUNT, {})).challenge_num;
const trialMails = async (player: TestClient) =>
  (await player.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})).mail_list.filter(({ title }) => title[0] === '异种试炼奖励');

async function enter(player: TestClient, enter_type = 1): Promise<void> {
  expect(await player.try(TrialMsg.REQ_ENTER_TRIAL, { enter_type })).toBe(1);
  await start(player);
}

/** Fights to the end of the report, and claims far more kills than the pass has. */
async function fight(player: TestClient, pass_id: number): Promise<void> {
  const { res, bs } = await player.ask(TrialMsg.REQ_START_FIGHT, { pass_id });
  expect(res.result).toBe(1);
  // Steps are rounded up to whole seconds, so the fight is over for certain: if a step took 500
  // ms, 5 steps would make 2.5 and pass 3 seconds. A reply without a report passes no time.
  passSeconds(Math.ceil(((bs?.bs.length ?? 0) * STEP_MS) / 1000));
  player.send(TrialMsg.NOTIFY_KILL_MONSTER, { pass_id, mid: Array(20).fill(1) });
  // The kill notice is sent without waiting for an answer, so this request after it makes sure
  // that the server has handled it.
  await start(player);
}

test('two players share one run, and the one without challenges helps for a smaller reward', async () => {
  const [bob, cid] = [await join('bob'), await join('cid')];
  // Two entries use up cid's challenges for the day, which is why the next one alone is refused
  // with 42.
  for (let entry = 0; entry < 2; entry++) {
    await enter(cid);
    await cid.ask(TrialMsg.REQ_EXIT_TRIAL, {});
  }
  expect(await cid.try(TrialMsg.REQ_ENTER_TRIAL, { enter_type: 1 })).toBe(42);
  await bob.ask(TeamMsg.create, { instance_id: TRIAL });
  await bob.ask(TeamMsg.setPowerLimit, { is_enable: true, power: 0 });
  await cid.ask(TeamMsg.apply, { t_id: (await bob.ask(TeamMsg.ownTeam, {})).t_id });
  expect(await cid.try(TrialMsg.REQ_ENTER_TRIAL, { enter_type: 2 }), 'no ready check yet').toBe(28);
  await bob.ask(TeamMsg.startReadyCheck, {});
  await cid.ask(TeamMsg.answerReadyCheck, { is_sure: 1 });
  for (const player of [bob, cid]) await enter(player, 2);
  expect(await bob.try(TeamMsg.startReadyCheck, {}), 'the team is inside').toBe(861);

  await fight(bob, SWARM);
  await fight(cid, ELITE);
  // Bob has already beaten the swarm, and passes are shared, so cid cannot fight it again.
  expect(await cid.try(TrialMsg.REQ_START_FIGHT, { pass_id: SWARM })).toBe(863);
  for (const player of [bob, cid]) await fight(player, BOSS);
  passSeconds(10);
  const { role_list } = await cid.pushed(TrialMsg.ON_PLAYER_UPDATE_IN_BOSS);
  expect(role_list.map(({ nickname }) => nickname)).toEqual(['bob', 'cid']);
  const ends = await Promise.all([bob, cid].map((player) => player.pushed(TrialMsg.ON_DROP_PUSH)));
  // Both go on to layer 2, but cid, who had no challenge left to pay with, gets 2 kinds of items
  // instead of 4.
  expect(ends.map(({ next_layer_id, drop_item }) => [next_layer_id, drop_item.length])).toEqual([
    [2, 4],
    [2, 2],
  ]);
  // Bob starts the second layer and cid asks 3 seconds later, so a time of 3 shows one common
  // clock. Bob still has 1 of 2 challenges, as only the first layer took one.
  await start(bob);
  passSeconds(3);
  expect([(await start(cid)).use_time, await left(bob)], 'the next layer is shared and free').toEqual([3, 1]);

  await hangUp(cid, 'cid');
  // The second layer's passes have ids 100 higher, so the swarm is 225201 here.
  for (const pass of [SWARM, ELITE, BOSS]) await fight(bob, pass + NEXT_LAYER);
  passSeconds(60);
  const back = await join('cid', []);
  expect((await back.pushed(TrialMsg.ON_RECONECT)).layer_id, 'who was away goes on with the others').toBe(3);
});

test('the maps need an entry, kills count only within a fight, and an exit pays once', async () => {
  const newcomer = await join('new', []);
  expect(await newcomer.try(TrialMsg.REQ_ENTER_TRIAL, { enter_type: 1 })).toBe(40);
  const bob = await join('bob');
  expect(await bob.try(SceneMsg.enter, { map_id: HALL })).toBe(40);
  expect(await bob.try(TrialMsg.REQ_OPEN_AUTO_MANAGE, { layer_id: 1 })).toBe(40);
  expect(await bob.try(TrialMsg.setMultiple, { is_open_vip_challage: true })).toBe(40);
  // The VIP experience alone does not allow the multiple; the tests that switch it on add a card
  // as well.
  const cardless = await join('cid', ['develop', 'add_vip_exp 1000000']);
  expect(await cardless.try(TrialMsg.setMultiple, { is_open_vip_challage: true })).toBe(40);
  await enter(bob);
  expect(await bob.try(SceneMsg.enter, { map_id: HALL })).toBe(1);
  expect(await bob.try(TrialMsg.REQ_ENTER_TRIAL, { enter_type: 1 })).toBe(864);
  // No fight was started, so these two kills must leave the progress at 0.
  bob.send(TrialMsg.NOTIFY_KILL_MONSTER, { pass_id: SWARM, mid: [1, 2] });
  expect((await start(bob)).msgs[0]?.prog).toBe(0);
  // Leaving a fight may be repeated without harm, whereas a second exit from the trial is refused
  // with 28.
  expect([await bob.try(TrialMsg.REQ_EXIT_FIGHT, {}), await bob.try(TrialMsg.REQ_EXIT_FIGHT, {})]).toEqual([1, 1]);
  expect([await bob.try(TrialMsg.REQ_EXIT_TRIAL, {}), await bob.try(TrialMsg.REQ_EXIT_TRIAL, {})]).toEqual([1, 28]);
  // Matching against an array also compares its length, so this demands exactly one reward mail.
  expect(await trialMails(bob)).toMatchObject([{ send_name: '曙光城指挥部' }]);
});

test('kills count when the fight reaches them, however early they are reported', async () => {
  const bob = await join('bob');
  await enter(bob);
  const { bs } = await bob.ask(TrialMsg.REQ_START_FIGHT, { pass_id: SWARM });
  bob.send(TrialMsg.NOTIFY_KILL_MONSTER, { pass_id: SWARM, mid: Array(20).fill(1) });
  const kills = async () => (await start(bob)).msgs[0]?.prog;
  // All kills are claimed at the very start; this first sample shows what counts before any time
  // has passed.
  const seen = [await kills()];
  for (const _ of bs!.bs) {
    client.server.clock.now += STEP_MS;
    second.happen(client.world);
    seen.push(await kills());
  }
  // Units in the report are numbered from 1 and the enemies come last. With three fighters ahead
  // of them the index is 3, so units 4 and up are enemies.
  const monsters = bs!.war_heros.findIndex(({ camp_type }) => camp_type === 2);
  let fallen = 0;
  const byReport = bs!.bs.map(({ ds }) => (fallen += ds.filter((unit) => unit > monsters).length));
  // Deaths of 0, 2 and 4 in three steps would give 0, 2, 6 and a last 6. The first step counts at
  // once, so there is one more sample than steps, and the end shows the whole swarm.
  expect(seen).toEqual([...byReport, 6]);
});

test('a player whose client cannot show the trial gets the challenge back', async () => {
  const bob = await join('bob');
  const before = await left(bob);
  // Entering without the start request stands for a client that never got to show the layer, so
  // the enter helper, which sends both, does not fit here.
  expect(await bob.try(TrialMsg.REQ_ENTER_TRIAL, { enter_type: 1 })).toBe(1);
  expect((await bob.ask(TrialMsg.REQ_EXIT_TRIAL, {})).drop_item).toEqual([]);
  expect([await left(bob), await trialMails(bob)]).toEqual([before, []]);
});

test('a multiple entry takes several challenges and multiplies the reward', async () => {
  const bob = await join('bob', ['develop', 'add_vip_exp 1000000', 'add_card 2']);
  await bob.ask(TrialMsg.setMultiple, { is_open_vip_challage: true });
  await enter(bob);
  // Nobody fights, so the layer runs into its time limit, and 0 means that no further layer
  // follows.
  passSeconds(300);
  const { drop_item, next_layer_id } = await bob.pushed(TrialMsg.ON_DROP_PUSH);
  expect([await left(bob), drop_item[0]?.num, next_layer_id]).toEqual([0, 2000, 0]);
});

test('a layer waits while nobody is there', async () => {
  const bob = await join('bob');
  await enter(bob);
  await hangUp(bob, 'bob');
  // Far longer than the 300 seconds of a layer, yet the player comes back to layer 1 with no time
  // used.
  passSeconds(1000);
  const again = await join('bob', []);
  expect((await again.pushed(TrialMsg.ON_RECONECT)).layer_id).toBe(1);
  expect((await start(again)).use_time).toBe(0);

  await hangUp(again, 'bob');
  // The clock jumps without second events, so the run is found to be out of date at the next
  // login. Its reward comes by mail, and there is nothing left to exit.
  client.server.clock.now += DAY;
  const late = await join('bob', []);
  expect((await late.pushed(LoginMsg.fightEnded)).text, 'but not for days').toContain('奖励请查收邮件');
  expect([await late.try(TrialMsg.REQ_EXIT_TRIAL, {}), await trialMails(late)]).toMatchObject([28, [{}]]);
});

test('a restart gives back the challenges of a running layer once, and none of a layer that was left', async () => {
  const [bob, cid] = [await join('bob', ['develop', 'add_vip_exp 1000000', 'add_card 2']), await join('cid')];
  await bob.ask(TrialMsg.setMultiple, { is_open_vip_challage: true });
  for (const player of [bob, cid]) await enter(player);
  await cid.ask(TrialMsg.REQ_EXIT_TRIAL, {});
  expect(await left(await join('bob', [])), 'a mere login gives nothing back').toBe(0);

  const { game, clock } = client.server;
  // The new server gets the old one's tables, maps and time, so the saved state is the only thing
  // carried over by the snapshot.
  const restarted = await startTestServer({}, { tables: game.tables, maps: game.maps });
  restarted.clock.now = clock.now;
  restore(restarted.game, snapshot(game));
  const counts = [];
  // Bob's double entry cost 2 challenges, and his second login must not add them again. Cid had
  // left his layer, so his one spent challenge stays spent.
  for (const name of ['bob', 'bob', 'cid']) counts.push(await left(await restarted.enter(name)));
  expect(counts).toEqual([2, 2, 1]);
});

test('the bots of a team clear a layer by themselves', async () => {
  const bob = await join('bob');
  const { teams } = await bob.ask(TeamMsg.list, {});
  await bob.ask(TeamMsg.apply, {
    t_id: teams.findLast(({ base_info }) => base_info.copy_type === TRIAL)!.base_info.t_id,
  });
  passSeconds(6);
  await bob.ask(TeamMsg.answerReadyCheck, { is_sure: 1 });
  passSeconds(3);
  await enter(bob, 2);
  // Bob starts no fight in this time, so the bots alone must have beaten the passes.
  passSeconds(100);
  expect((await bob.pushed(TrialMsg.ON_DROP_PUSH)).next_layer_id).toBe(2);
});

test('a team is not called before the trial is open to all its members, and the captain is told why', async () => {
  const [bob, cid] = [await join('bob'), await join('cid', ['open_function 382101'])];
  await bob.ask(TeamMsg.create, { instance_id: TRIAL });
  await bob.ask(TeamMsg.setPowerLimit, { is_enable: true, power: 0 });
  await cid.ask(TeamMsg.apply, { t_id: (await bob.ask(TeamMsg.ownTeam, {})).t_id });
  expect(await bob.try(TeamMsg.startReadyCheck, {})).toBe(Code.memberLocked);
  await cid.ask(TeamMsg.leave, {});

  const { teams } = await cid.ask(TeamMsg.list, {});
  const { t_id } = teams.find(({ base_info }) => base_info.copy_type === TRIAL)!.base_info;
  await cid.ask(TeamMsg.apply, { t_id });
  // A minute is ten times what the bots need to call a ready check in the test above, so the lack
  // of one is due to cid's locked trial.
  passSeconds(60);
  expect((await cid.ask(TeamMsg.ownTeam, {})).t_id).toBe(t_id);
  expect(cid.received.filter(({ id }) => id === TeamMsg.readyState || id === TeamMsg.readyCheckEnded)).toEqual([]);
  runCommand(client.world.playerByName('cid')!, gmOrderOf('open_function 381803'));
  passSeconds(6);
  await cid.pushed(TeamMsg.readyState);
  await cid.ask(TeamMsg.answerReadyCheck, { is_sure: 1 });
  await enter(cid, 2);
});
