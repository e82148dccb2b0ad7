/*
 * Plays group PvP through the real client screens against a server in the same process, with only
 * the 3D replay and some scene calls replaced. Two clocks have to be moved separately: `settle`
 * runs the client's timers, while `serverSeconds` moves the server's clock and fires its
 * per-second work. Each test starts with a developed player, the mode's window open and no fight
 * running. The helpers then lead from the challenge through the order screen to the bouts and the
 * result.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, hitTest, NodeEvent, stage } from '#engine';
import { rivalsOf } from '#server/features/duels/rivals';
import { develop } from '#server/features/gm/developed';
import { seatOf } from '#server/features/groupPvp/match';
import { standingOf } from '#server/features/groupPvp/season';
import { assistantsOf, sparesOf } from '#server/features/heroes/lineUp';
import { found, join } from '#server/features/teams/roster';
import { joinedTeam } from '#server/features/teams/Team';
import { second } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { MainButton } from '#src/config/buttonIds';
import { EGroupPVPStatus, groupPVPCopyId } from '#src/config/groupPvp';
import { type Client, openDevelopedClient, override, pass, press, textsOf } from '#src/game/testClient';
import { withCuts } from '#src/game/testCuts';
import { GroupArenaMsg, LoginMsg, MailMsg, TeamMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { GROUP_PVP_WINDOW } from './groupPVPTypes';
import { GroupPVPBattle } from './ui/GroupPVPBattle';
import { GroupPVPBattleNext } from './ui/GroupPVPBattleNext';
import { GroupPVPPointReward } from './ui/GroupPVPPointReward';
import { GroupPVPRank } from './ui/GroupPVPRank';
import { GroupPVPResult } from './ui/GroupPVPResult';
import { GroupPVPTeamSeq } from './ui/GroupPVPTeamSeq';
import { GroupPVPView } from './ui/GroupPVPView';

let client: Client;
let line: Awaited<ReturnType<typeof withCuts>>;
/** Stands in for the 3D replay, which like the real one refuses a set-up during a fight. */
let replay: { isReady: boolean; isFightEnd: boolean; end?: (() => void) | undefined; starts: number };

beforeEach(async () => {
  client = await openDevelopedClient();
  line = await withCuts(client);
  replay = { isReady: false, isFightEnd: true, starts: 0 };
  // Getters are mocked, not values, so the client sees each later change to `replay` at its next
  // read.
  vi.spyOn(m.battle_m.cmdFightCtrl, 'isReady', 'get').mockImplementation(() => replay.isReady);
  vi.spyOn(m.battle_m.cmdFightCtrl, 'isFightEnd', 'get').mockImplementation(() => replay.isFightEnd);
  override({
    maincity_m: { hide: vi.fn() },
    main_m: { showMainView: vi.fn() },
    battle_m: {
      initPvpCmdFightByCmd: async () => {
        replay.isReady = replay.isFightEnd;
      },
      startPvpCmdFight: (_, end) =>
        void Object.assign(replay, { isReady: false, isFightEnd: false, end, starts: replay.starts + 1 }),
      // Ends the fight without calling `end`, unlike `endReplay`, which plays a replay that runs
      // to its finish.
      stopCommandFight: (done) => {
        replay.isFightEnd = true;
        done?.();
      },
    },
  });
  m.groupPvp.showView();
  await settle();
});

const shows = (view: ViewClass) => m.uiMgr.isShowing(view);
const main = () => m.uiMgr.getUI(GroupPVPView)!.ui;
const order = () => m.uiMgr.getUI(GroupPVPTeamSeq)!.ui;
const dialog = () => vi.mocked(m.common_tips.showTipsDialog).mock.lastCall![0];

/**
 * The first `idle` lets pending replies arrive, `pass` fires the timers they have set, and the
 * second `idle` waits for what those timers have sent.
 */
async function settle(ms = 40): Promise<void> {
  await client.idle();
  pass(ms);
  await client.idle();
}

/**
 * Goes second by second, so work that counts ticks or compares times sees each one. Tests that
 * only need a deadline to pass jump by 100 seconds a tick instead.
 */
async function serverSeconds(count: number): Promise<void> {
  for (let i = 0; i < count; i++) {
    client.server.clock.now += 1000;
    second.happen(client.world);
  }
  await settle();
}

/**
 * Presses twice, as an impatient player would. A button that acted on both would show up in the
 * results: a challenge would leave 1/3 instead of the expected 2/3.
 */
async function tap(node: DisplayNode): Promise<void> {
  press(node);
  press(node);
  await settle();
}

/**
 * Four server seconds finish the search and bring up the order screen. The 2200 ms after the
 * confirmation are client time, in which the first replay starts.
 */
async function enterFirstBout(): Promise<void> {
  await tap(main().btn_challenge);
  await serverSeconds(4);
  await tap(order().btn_do);
  await settle(2200);
}

async function endReplay(): Promise<void> {
  replay.isFightEnd = true;
  replay.end?.();
  await settle(1100);
}

async function watchToResult(): Promise<void> {
  await endReplay();
  // One bout is over before the loop, which adds four at most. Five are enough for three against
  // three: two may fall on each side before the fifth bout decides.
  for (let bouts = 1; bouts < 5 && shows(GroupPVPBattleNext); bouts++) {
    await tap(m.uiMgr.getUI(GroupPVPBattleNext)!.ui.btn_ok);
    await endReplay();
  }
  expect(shows(GroupPVPResult)).toBe(true);
}

/**
 * The drop goes to the stage and not to the target, so the mouse position alone tells the client
 * where the hero lands. The point (10, 10) lies inside the target's own area.
 */
function drag(from: DisplayNode, to: DisplayNode): void {
  from.event(NodeEvent.DOWN);
  const { x, y } = to.localToGlobal({ x: 10, y: 10 });
  Object.assign(stage, { mouseX: x, mouseY: y });
  stage.event(NodeEvent.UP);
}

/**
 * Makes a full team of the client's player, a second real connection and a bot that has no team.
 * Bob is developed first, since a new player has not opened the mode. The joins are made directly
 * on the server.
 */
async function addMate() {
  const mate = await client.server.enter('bob');
  const bob = client.world.playerOfAccount('bob')!;
  develop(bob);
  const team = found(client.player, groupPVPCopyId);
  join(team, bob);
  join(team, rivalsOf(client.world).find((bot) => !joinedTeam(bot))!);
  await m.team_m.checkTeamIdentity();
  return { mate, bob };
}

test('an assistant who leads the heroes is in the line-up and in the bout', async () => {
  const { cache } = m.groupPvp;
  await client.gm('add_hero 7');
  const { id, classId } = sparesOf(client.player)[0]!;
  assistantsOf(client.player).slots.push(id);
  await m.assister_m.sendPlay(0, id);
  await tap(main().btn_challenge);
  await serverSeconds(4);
  expect(cache.isLeader).toBe(true);
  // The player stands third at first. The drag brings them to the front, hence the index 0
  // expected below.
  drag(order().ui_team2.img_skin, order().ui_team0.img_skin);
  await tap(order().btn_do);
  await settle(2200);
  expect([cache.warSelf[0]?.hid, cache.indexSelf]).toEqual([id, 0]);
  expect(cache.teamSelf(true)[0]).toMatchObject({ class_id: classId, hlv: 60 });
});

test('a single player sets the order, watches the bouts, claims a reward and is in the ranking', async () => {
  const { cache } = m.groupPvp;
  expect(m.main_m.isBtnActive(MainButton.groupPvp)).toBe(true);
  await tap(main().btn_challenge);
  expect([main().txt_count.text, main().btn_challenge.visible]).toEqual(['2/3', false]);
  // The player fills one of the three places, so the other two still show the text for searching.
  expect(textsOf(main().list_self).filter((text) => text === '搜寻中')).toHaveLength(2);

  await serverSeconds(4);
  drag(order().ui_team2.img_skin, order().ui_team0.img_skin);
  await tap(order().btn_do);
  expect(
    cache
      .teamSelf(true)
      .map(({ role_id }) => role_id)
      .indexOf(client.player.id),
  ).toBe(0);
  await settle(2200);
  await watchToResult();
  // The side that lost is the one whose last fighter fell. Index 2 is its third and last member,
  // and as many replays must have started as there were bouts.
  const fallen = cache.warResult?.success ? cache.indexEnemy : cache.indexSelf;
  expect([replay.starts, fallen], 'the last of the losers has fought').toEqual([cache.warSeq, 2]);
  const points = cache.warResult!.get_score;
  expect(standingOf(client.player).score).toBe(points);

  await tap(m.uiMgr.getUI(GroupPVPResult)!.ui.vicbtn_confirm);
  expect([shows(GroupPVPBattle), main().btn_challenge.visible, m.groupPvp.pointDot()]).toEqual([false, true, true]);
  // A second result after the screen was closed must not bring it back.
  await client.push(GroupArenaMsg.result, { success: 1 });
  expect(shows(GroupPVPResult), 'a result shows once').toBe(false);

  await m.common_tab.showETabViewByType(GROUP_PVP_WINDOW, GroupPVPPointReward._name);
  await settle();
  const diamonds = m.YMain.Diamond;
  await tap(childrenOf(m.uiMgr.getUI(GroupPVPPointReward)!.ui.rank_list.getCell(0)!).btn_get);
  expect([m.YMain.Diamond - diamonds, m.groupPvp.groupPvpDot(), client.tips()]).toEqual([20, false, []]);

  await m.common_tab.showETabViewByType(GROUP_PVP_WINDOW, GroupPVPRank._name);
  await settle();
  expect(m.uiMgr.getUI(GroupPVPRank)!.ui.txt_score.text).toBe(String(points));
});

test('two players in one team see the same bouts, in the order of their captain', async () => {
  const { mate, bob } = await addMate();
  await m.team_m.startEnterCopy(groupPVPCopyId);
  await mate.ask(TeamMsg.answerReadyCheck, { is_sure: 1 });
  await serverSeconds(5);
  // The order as the server has it before anyone changes it. Bob's reversed order is accepted
  // without an error, yet the first bout must still follow this one, as the captain confirms it
  // unchanged.
  const ids = seatOf(bob).match!.own.members.map(({ id }) => id);
  expect(await mate.try(GroupArenaMsg.setOrder, { role_id: ids.toReversed() })).toBe(Code.success);
  expect(await mate.try(GroupArenaMsg.match, {})).toBe(Code.inMatch);
  await tap(order().btn_do);
  expect(main().txt_count.text).toBe('2/3');
  expect((await mate.pushed(GroupArenaMsg.battle)).team_self.map(({ role_id }) => role_id)).toEqual(ids);

  await settle(2200);
  await endReplay();
  await tap(m.uiMgr.getUI(GroupPVPBattleNext)!.ui.btn_ok);
  expect(m.groupPvp.cache.warSeq, 'the mate still watches').toBe(1);
  expect(await mate.try(GroupArenaMsg.result, {}), 'no result before the last bout').toBe(Code.badRequest);
  await mate.ask(GroupArenaMsg.nextBattle, { seq: 1 });
  // Sent twice on purpose: a repeated report of bout 1 must not count for bout 2, so the sequence
  // ends at 2 and not at 3.
  await mate.ask(GroupArenaMsg.nextBattle, { seq: 1 });
  await settle();
  expect(m.groupPvp.cache.warSeq).toBe(2);

  // From here the captain alone moves the bouts on, as an absent player is not waited for. Bob
  // gets the outcome at his next login, with the same score.
  mate.socket.close();
  await vi.waitFor(() => expect(bob.isOnline).toBe(false));
  await watchToResult();
  const back = await client.server.enter('bob');
  const { score } = await back.pushed(GroupArenaMsg.endedOffline);
  expect([standingOf(bob).score, standingOf(client.player).score]).toEqual([score, score]);
});

test("the season is pushed before the login's reply only if it is new to the player", async () => {
  const lastOfLogin = async () => {
    const bob = await client.server.enter('bob');
    await bob.pushed(GroupArenaMsg.seasonTimes);
    // Whichever of the two messages came last tells their order. At the first login the reply is
    // last, so the season came before it; at the second the season is last.
    return bob.received.findLast(({ id }) => id === GroupArenaMsg.seasonTimes || id === LoginMsg.LoginProto)?.id;
  };
  expect([await lastOfLogin(), await lastOfLogin()]).toEqual([LoginMsg.LoginProto, GroupArenaMsg.seasonTimes]);
});

test('a full team of three has no free slot, until it aims at a copy for four', async () => {
  await addMate();
  const { model } = m.team_m;
  await model.reqTeamMembersData();
  expect(model.members.map(Boolean)).toEqual([true, true, true]);
  model.aimAt(ECopy.TeamTrial);
  expect(model.members.map(Boolean)).toEqual([true, true, true, false]);
});

test('no other copy can be entered between the challenge and the first bout', async () => {
  // Checks two separate barriers: the cover must be the topmost node at that point of the screen,
  // and the client must count as held by a copy.
  const isHeld = () => [hitTest(stage, 700, 40)?.name === 'matchCover', isHeldByCopy()];
  vi.spyOn(m.main_m, 'noField', 'get').mockReturnValue(false);
  await tap(main().btn_challenge);
  expect(isHeld()).toEqual([true, true]);
  await serverSeconds(4);
  await tap(order().btn_do);
  expect(isHeld()).toEqual([false, false]);
});

test('a team needs a challenge from each of its players', async () => {
  const { mate } = await addMate();
  const { challenge_num } = await mate.ask(GroupArenaMsg.season, {});
  for (let i = 0; i < challenge_num; i++) {
    await mate.ask(GroupArenaMsg.match, {});
    // Nobody reports a bout as watched, so the match has to run out by its time limits. Nine steps
    // of 100 seconds give it 900 seconds before the next challenge.
    for (let steps = 0; steps < 9; steps++) {
      client.server.clock.now += 100_000;
      second.happen(client.world);
    }
  }
  expect(await mate.try(GroupArenaMsg.match, {})).toBe(Code.noTriesLeft);
  await m.team_m.startEnterCopy(groupPVPCopyId);
  expect(client.tips().join()).toContain('有队员的挑战次数不足');
});

test('the server takes only an order of the three members', async () => {
  await tap(main().btn_challenge);
  await serverSeconds(4);
  const { own, enemy } = seatOf(client.player).match!;
  const [one, two] = own.members.map(({ id }) => id) as [number, number];
  // Three ways to be wrong: too short, one member named twice, and a member of the other team.
  // Each costs one tip, and the state stays at setting the order.
  for (const ids of [
    [one, two],
    [one, two, two],
    [one, two, enemy.members[0]!.id],
  ])
    void m.groupPvp.proxy.teamSeqReq(ids);
  await settle();
  expect([client.tips().length, m.groupPvp.cache.status]).toEqual([3, EGroupPVPStatus.setSeq]);
});

test('a bout that outlasts its timer is stopped, and the next one closes the screen that waits for a tap', async () => {
  await enterFirstBout();
  await settle(65_100);
  expect([shows(GroupPVPBattleNext), replay.isFightEnd]).toEqual([true, false]);
  await serverSeconds(95);
  expect([shows(GroupPVPBattleNext), replay.starts]).toEqual([false, 2]);
});

test.each([
  [GroupArenaMsg.nextBattle, true],
  [GroupArenaMsg.nextBattle, false],
  [GroupArenaMsg.result, false],
] as const)(
  'a refused request %i leads back to the main scene, with another bout to come: %s',
  async (id, has_next) => {
    await enterFirstBout();
    await client.push(GroupArenaMsg.battle, { ...seatOf(client.player).match!.bout!, seq: 3, has_next });
    // Both stubs matter in the case of a refused result: the report of the last bout has to
    // succeed before the client asks for the result at all.
    client.line.stubReply(GroupArenaMsg.nextBattle, {});
    client.line.stubReply(id, { res: { result: Code.busy } });
    await endReplay();
    if (has_next) await tap(m.uiMgr.getUI(GroupPVPBattleNext)!.ui.btn_ok);
    expect([shows(GroupPVPBattle), shows(GroupPVPResult), shows(GroupPVPView)]).toEqual([false, false, true]);
  },
);

test('a bout continues after a short disconnection, and a long one ends with the result in the main scene', async () => {
  await enterFirstBout();
  await line.cut();
  await line.reconnect();
  await settle(2200);
  // Still one start: the running replay goes on and is not begun anew after the reconnection.
  expect([shows(GroupPVPBattle), replay.starts]).toEqual([true, 1]);

  await line.cut();
  // Ten minutes are enough for the match to end without the player, so the result comes as a
  // dialog and not on the battle screen.
  client.server.clock.now += 600_000;
  await line.reconnect();
  expect([shows(GroupPVPBattle), m.groupPvp.cache.status]).toEqual([false, EGroupPVPStatus.default]);
  expect(m.main_m.showMainScene).toHaveBeenCalledOnce();
  expect(dialog().content).toContain(`获得积分：${standingOf(client.player).score}`);
});

test('a match that another device has begun meanwhile is shown from its first bout, with its own fighters', async () => {
  const { player, server, world } = client;
  const seat = () => seatOf(player);
  // Gives up quietly after 20 steps, or 2000 seconds. A condition that is never met shows only in
  // the expectations that follow.
  const passUntil = (isDone: () => boolean): void => {
    for (let steps = 0; steps < 20 && !isDone(); steps++) {
      server.clock.now += 100_000;
      second.happen(world);
    }
  };
  await enterFirstBout();
  await line.cut();
  // Reports bout 1 of the old match while the line is cut. The new match has a bout 1 too, and a
  // late report must not move that one on, so `seq` is expected to be 1.
  void m.groupPvp.proxy.battleNextReq(1);
  const device = await server.enter('ann');
  passUntil(() => !seat().match);
  vi.spyOn(server.game, 'random').mockReturnValue(0.9);
  expect(await device.try(GroupArenaMsg.match, {})).toBe(Code.success);
  passUntil(() => Boolean(seat().match?.bout));
  device.socket.close();
  await vi.waitFor(() => expect(player.isOnline).toBe(false));

  vi.spyOn(m.battle_m, 'initPvpCmdFightByCmd');
  await line.reconnect();
  await settle(2200);
  const { seq, role_enemy } = seat().match!.bout!;
  const [, , enemies] = vi.mocked(m.battle_m.initPvpCmdFightByCmd).mock.lastCall!;
  // Two starts: one for the old match and one for the new. The enemies handed to the second set-up
  // must be those of the server's current bout, not ones left in the cache.
  expect([seq, replay.starts, enemies.map(({ hid }) => hid)]).toEqual([1, 2, role_enemy!.map(({ hid }) => hid)]);
});

test('challenges are bought up to the limit, and not without diamonds', async () => {
  const diamonds = m.YMain.Diamond;
  const buy = async () => {
    await tap(main().btn_add);
    dialog().sureBtn?.cb?.();
    await settle();
  };
  // One diamond less than the price of 20, so the purchase fails with a tip and the count stays at
  // 3/3.
  const purse = vi.spyOn(m.YMain, 'Diamond', 'get').mockReturnValue(19);
  await buy();
  expect([main().txt_count.text, client.tips().length]).toEqual(['3/3', 1]);
  purse.mockRestore();
  for (let i = 0; i < 3; i++) await buy();
  expect([main().txt_count.text, diamonds - m.YMain.Diamond]).toEqual(['6/3', 3 * 20]);
  // The fourth purchase is beyond the limit of three and must leave the count at 6/3.
  await buy();
  expect(main().txt_count.text).toBe('6/3');
});

test('a season ends with its month: both rankings and unclaimed points pay by mail once, and the points are reset', async () => {
  const { dateEnd } = m.groupPvp.cache;
  expect([dateEnd.getDate(), dateEnd.getHours()]).toEqual([1, 5]);
  await line.cut();
  client.server.clock.now = dateEnd.getTime() - 1000;
  await line.reconnect();
  const bob = await client.server.enter('bob');
  standingOf(client.world.playerOfAccount('bob')!).score = 9000;
  const mails = async () => (await bob.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})).mail_list.length;
  const before = await mails();
  // Two seconds cross the end, which was one second away, and tick once more after it. Still only
  // three mails may come: one for each ranking and one for the unclaimed points.
  await serverSeconds(2);
  expect([(await mails()) - before, m.groupPvp.cache.dateBegin]).toEqual([3, dateEnd]);
  expect((await bob.ask(GroupArenaMsg.lastRanking, {})).rank_item[0]).toMatchObject({ nickname: 'bob', role_rank: 7 });
  expect(await bob.try(GroupArenaMsg.match, {}), 'a new player has not opened the mode').toBe(Code.notOpen);
  develop(client.world.playerOfAccount('bob')!);
  // Bob had 9000 points before the end, so this refusal shows that the new season has reset them.
  expect(await bob.try(GroupArenaMsg.claimPointsReward, { id: 1 })).toBe(Code.notEnoughPoints);
});
