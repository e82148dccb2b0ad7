/*
 * Cuts the connection between a page and a real server at chosen moments, changes something
 * meanwhile, and compares both after the reconnect. Changes are made directly on the server's
 * player or through its handlers, so the page can learn of them only by logging in again. Requests
 * that were under way have to be carried out and answered once. Further tests check that open
 * pages, red dots, safe zones and fights end up as the server's state demands. Most tests first
 * let the page take in the old state, since otherwise there would be nothing to bring up to date.
 */
import { once } from 'node:events';
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { services } from '#engine';
import { Currency, giveAssets } from '#server/features/assets';
import { bagOf, giveItems } from '#server/features/bag/index';
import { develop } from '#server/features/gm/developed';
import { found, guildOf, join, leave } from '#server/features/guild/Guild';
import { giveExperience, raiseLevel } from '#server/features/heroes/experience';
import { heroesOf } from '#server/features/heroes/Hero';
import { addHero } from '#server/features/heroes/team';
import { endCheck } from '#server/features/teams/roster';
import { joinedTeam } from '#server/features/teams/Team';
import { readContent } from '#server/game/content';
import { handlerOf } from '#server/game/handlers';
import { Code } from '#server/game/Refusal';
import { snapshot } from '#server/saves/snapshot';
import { Career, HOUR } from '#server/simulation/Career';
import type { SavedCareer } from '#server/simulation/careers';
import { TestClient } from '#server/testServer';
import { BarrierBattleView } from '#src/Bus/Barrier/BarrierBattleView';
import { BloodLineModel } from '#src/Bus/BloodLine/BloodLineModel';
import { GuildInfoView } from '#src/Bus/Guild/GuildInfoView';
import { guildViews } from '#src/Bus/Guild/guildConst';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { TopFrameUIView } from '#src/Bus/MainView/TopFrameUIView';
import { RadJungleBattleUIView } from '#src/Bus/RadJungle/RadJungleBattleUIView';
import { RadJungleSafeZoneUIView } from '#src/Bus/RadJungle/RadJungleSafeZoneUIView';
import { SocialChatWinView } from '#src/Bus/Social/SocialChatWinView';
import { TaskDialogUIView } from '#src/Bus/Task/TaskDialogUIView';
import { TaskStatus } from '#src/Bus/Task/taskTypes';
import { TeamUIView } from '#src/Bus/Team/TeamUIView';
import { WorldBossBattleUIView } from '#src/Bus/WorldBoss/WorldBossBattleUIView';
import { WorldBossSafeZoneUIView } from '#src/Bus/WorldBoss/WorldBossSafeZoneUIView';
import { MatchDetailsUIView } from '#src/battle/screens/MatchDetailsUIView';
import type { Leader } from '#src/ecs/control/Leader';
import { EntitySync } from '#src/ecs/EntitySync';
import { ask, SUCCESS } from '#src/framework/network/replies';
import {
  AssistMsg,
  BagMsg,
  BloodlineMsg,
  EquipMsg,
  FriendMsg,
  JungleMsg,
  LoginMsg,
  SceneMsg,
  TeamMsg,
  WorldBossMsg,
} from '#src/proto';
import {
  type Client,
  openClient,
  openDevelopedClient,
  openSavedClient,
  override,
  pass,
  press,
  textsOf,
} from './testClient';
import { drawn, placeOf } from './testControls';
import { withCuts, withPlaces } from './testCuts';

/** A part of a hero's equipment, and an item. */
const [PART, ENERGY_STONE] = [3, 301012];

/**
 * Both are replaced before each test, and some tests replace them again. Helpers such as `marks`
 * read them when called, so they follow the page opened last.
 */
let client: Client;
let line: Awaited<ReturnType<typeof withCuts>>;

beforeEach(async () => {
  client = await openClient();
  line = await withCuts(client);
});

/**
 * The player is developed on the server while the line is down, so the page takes in the new state
 * with the reconnect. This uses up one login, which matters to tests that change the next one.
 */
async function developPlayer(): Promise<void> {
  await line.cut();
  develop(client.player);
  await line.reconnect();
}

test('of the steps during an outage, only the last one is sent, so that nothing else waits behind them', async () => {
  await line.cut();
  // An empty leader is enough, as only `reportPos` is used. Of the steps to x = 1, 2 and 3, the
  // server gets the one to 3.
  const sync = new EntitySync({} as Leader);
  for (const x of [1, 2, 3]) sync.reportPos({ x, y: 9 });
  await line.reconnect();
  expect(client.line.bodies(SceneMsg.move)).toEqual([{ x: 3, y: 9 }]);
});

describe('selling over a bad connection', () => {
  async function prepare() {
    const { player } = client;
    const rows = [...m.st.table.cfg_item!.rows.values()];
    // The item has to sell for gold and stack to at least 9, so that the given ones can lie in one
    // stack. A row without `overlay_num` counts as 0 and is passed over.
    const item = rows.find(({ price, overlay_num = 0 }) => price?.[0] === Currency.gold && overlay_num >= 9)!;
    giveItems(player, [[item.id, 9]]);
    await client.idle();
    const stack = bagOf(player).all.find(({ kind }) => kind === item.id)!;
    // `sold` is the difference from this count, so it doesn't matter whether the stack held more
    // than the nine. The stack is the server's own object, which makes the difference current at
    // each call.
    const before = stack.count;
    const onReply = vi.fn();
    const body = { id: stack.id, num: 1 };
    const sell = () => m.netMgr.request(BagMsg.SaleGoodsProto, body, ({ data }) => onReply(data.res.result));
    return { sold: () => before - stack.count, body, sell, onReply };
  }

  // Each case gets `sell` and decides when the line breaks. The number for `cutAfter` goes from 0,
  // before the first push, over 1, between the pushes, to 99, which is more than a sale sends.
  test.each<[string, (sell: () => void) => Promise<unknown>]>([
    ['before it is sent', (sell) => line.cut().then(sell)],
    ['before it arrives', (sell) => line.cutBefore(sell)],
    ['before its pushes', (sell) => line.cutAfter(0, sell)],
    ['between its pushes', (sell) => line.cutAfter(1, sell)],
    ['after its reply', (sell) => line.cutAfter(99, sell)],
    ['and then tapped again', (sell) => line.cutAfter(0, sell).then(sell)],
    ['twice', (sell) => line.cutAfter(0, sell).then(cutTheRepeat)],
  ])('a sale that is cut %s is carried out and confirmed once', async (_, cut) => {
    const { sold, sell, onReply } = await prepare();
    await cut(sell);
    await line.reconnect();
    const ends = line.bothEnds();
    // The count shows that the server has sold one item, and the calls show that the page has
    // heard of it once. The second tap counts as the same sale, because the first is still
    // unanswered.
    expect([sold(), onReply.mock.calls]).toEqual([1, [[SUCCESS]]]);
    expect(ends.client).toEqual(ends.server);
  });

  /** Logs in again and cuts the connection before the resent request gets a reply. */
  async function cutTheRepeat(): Promise<void> {
    // The login is done by hand here, so that the line can be cut again around the one request
    // that is repeated.
    await new Promise(m.YMain.connectNet);
    await new Promise((done) => m.YMain.loginSvr(false, done));
    await client.idle();
    // `timerOutList` holds the requests without a reply, here the sale. It is sent again and cut
    // again, so the reconnect in the test has to settle it at the third attempt.
    await line.cutAfter(0, () => m.netMgr.handleNetRequest(Object.values(m.netMgr.timerOutList)[0]!));
  }

  test('a sale on another page is no repeat, and the first page still gets its own reply', async () => {
    const { sold, body, sell, onReply } = await prepare();
    await line.cutAfter(0, sell);
    // The other page sends the same body under the same number. Only the page tells the two
    // requests apart, so the server must not take the second for a repeat of the first: two items
    // are sold, and the reconnect adds no third.
    const { frameId } = Object.values(m.netMgr.timerOutList)[0]!;
    const other = new TestClient(new WebSocket(`ws://127.0.0.1:${client.server.port}?page=other`));
    await once(other.socket, 'open');
    await other.login('ann');
    other.send(BagMsg.SaleGoodsProto, body, frameId);
    await other.until(() => other.received.find(({ id }) => id === BagMsg.SaleGoodsProto));
    expect(sold()).toBe(2);
    await line.reconnect();
    expect([sold(), onReply.mock.calls]).toEqual([2, [[SUCCESS]]]);
  });
});

test('changes during a lost connection arrive after the reconnect, with their signals', async () => {
  const { player } = client;
  const listeners = { coins: vi.fn(), power: vi.fn(), level: vi.fn(), hero: vi.fn() };
  m.YMain.coinItemChange.add(listeners.coins);
  m.YMain.fightPowerChange.add(listeners.power);
  m.role_m.onRoleUpGrade.add(listeners.level);
  m.role_m.onRoleAdd.add(listeners.hero);
  await line.cut();
  giveAssets(player, [[Currency.diamond, 5]]);
  giveExperience(player, 10);
  raiseLevel(player, heroesOf(player)[0]!, 2);
  addHero(player, 2);
  await line.reconnect();
  const ends = line.bothEnds();
  expect(ends.client).toEqual(ends.server);
  // No call would mean a display that stays old, and a second one that the same change is
  // announced twice.
  for (const listener of Object.values(listeners)) expect(listener).toHaveBeenCalledOnce();
});

test.each<[string, (talk: () => void) => Promise<unknown>]>([
  ['after the talk has ended', (talk) => line.cut().then(talk)],
  ['before the report arrives', (talk) => line.cutBefore(talk)],
  ['before the progress is back', (talk) => line.cutAfter(0, talk)],
])('a talk whose report is cut %s need not be repeated', async (_, cut) => {
  // The task is remembered before the cut. Afterwards the main task must still be this one, with
  // its progress at 1, though the button was pressed a single time.
  const { t_tabid } = m.task_m.mainTask!;
  await m.task_m.openDialog(t_tabid, 0);
  await cut(() => press(m.uiMgr.getUI(TaskDialogUIView)!.ui.leaveBtn));
  await line.reconnect();
  expect(m.task_m.mainTask).toMatchObject({ t_tabid, cur_num: 1, status: TaskStatus.COMPLETE });
});

test('a player who was removed from guild and team while disconnected is in neither', async () => {
  const { player, world, server } = client;
  await developPlayer();
  await client.unlock(guildViews.system);
  await server.enter('bob');
  const guild = found(world.playerOfAccount('bob')!, '测试团');
  await ask(TeamMsg.create, { instance_id: m.team_m.model.teamCopyItems[0]!.id });
  await line.cut();
  join(guild, player);
  await line.reconnect();
  // Shows that the page knew of guild and team before the second cut. Without this, the two
  // `false` below would prove nothing.
  expect([m.guild_m.isGuild, m.team_m.model.hasTeam]).toEqual([true, true]);

  await line.cut();
  leave(guild, player);
  // Runs the handler on the server alone, as if the player had left elsewhere; the page itself
  // sends nothing.
  handlerOf(TeamMsg.leave)!.run(player, {});
  await line.reconnect();
  expect([m.guild_m.isGuild, m.team_m.model.hasTeam]).toEqual([false, false]);
});

/** Which screens are open and have a red dot. Some features fetch their data when they are first asked for it. */
async function marks() {
  const views = [...m.st.table.cfg_uiview!.rows.keys()].map(Number);
  const dotted = () => views.filter(m.main_m.getViewRedDotById);
  // The result is dropped: this call only makes the features request their data, and the dots are
  // read after the replies.
  dotted();
  await client.idle();
  return { open: views.filter((id) => m.YMain.get_is_open(id)), dotted: dotted() };
}

test('after a lost connection the same screens are open and have red dots as after a new login', async () => {
  // Lets the features load their data for the undeveloped player, so that the reconnect has old
  // data to replace.
  await marks();
  await developPlayer();
  const reconnected = await marks();
  // A fresh login of an equally developed player is the measure. From here on, `marks` reads this
  // page.
  client = await openDevelopedClient();
  await withCuts(client);
  expect(reconnected).toEqual(await marks());
});

/** Saves one player after some stages, with the first guild, and on the second day. */
function playFirstHours(): SavedCareer[] {
  const career = new Career(readContent('public'), 2);
  const { me } = career;
  const keep = (name: string): SavedCareer => ({ name, save: snapshot(me.game), now: me.game.now() });
  // The steps run in order on one career, so each save goes on from the one before: "stage 5",
  // "stage 9" and "stage 15", then the guild and the first night, five in all.
  const saves = [5, 9, 15].map((stages) => {
    career.play(HOUR, () => career.stages >= stages);
    return keep(`stage ${stages}`);
  });
  career.play(2 * HOUR, () => guildOf(me.player) !== undefined && career.stages > 20);
  saves.push(keep('joining a guild'));
  career.comeBackTomorrow();
  return [...saves, keep('the first night')];
}

test('in the first hours, too, the main screen is the same after a lost connection, and its buttons work', async () => {
  const faults: unknown[] = [];
  const onError = vi.spyOn(services, 'onError').mockImplementation((error) => void faults.push(error));
  // A cut logs `closeNet` by itself, so this one entry is no fault.
  const log = vi.spyOn(ELog, 'e').mockImplementation((what) => void (what !== 'closeNet' && faults.push(what)));
  // Registered at once, so that the clock and both spies are restored even if an expectation
  // fails.
  onTestFinished(() => {
    vi.useRealTimers();
    onError.mockRestore();
    log.mockRestore();
  });
  for (const { name, save, now } of playFirstHours()) {
    // Only `Date` is replaced, to match the moment of the save. Real timers keep running, and the
    // connection needs them.
    vi.useFakeTimers({ toFake: ['Date'], now });
    client = await openSavedClient(save, 'simulated', now);
    line = await withPlaces(client);
    // Replies are awaited before each second passes, since they may start something that takes
    // time. With the default, 2 × 1000 + 20 = 2020 milliseconds go by.
    const settle = async (seconds = 2) => {
      for (let second = 0; second < seconds; second++) {
        await client.idle();
        pass(1000);
      }
      await client.idle();
      pass(20);
    };
    void m.maincity_m.show();
    // Some red dots are counted only seconds after the login.
    await settle(5);
    const { ui } = m.uiMgr.getUI(TopFrameUIView)!;
    // `splice(0)` empties the list, so a look reports the errors since the last one. It stands
    // after `marks`, and thus includes what that has caused.
    const look = async () => ({
      after: name,
      place: MainViewState[m.main_m.curViewState!],
      texts: textsOf(ui),
      nodes: drawn(ui).map(placeOf),
      ...(await marks()),
      faults: faults.splice(0),
    });
    // The same button leads from the city to the field and back.
    const change = async () => {
      press(ui.maincity);
      await settle();
      return look();
    };
    const cut = async () => {
      await line.cut();
      await line.reconnect();
      await settle();
      return look();
    };

    const [city, field] = [await look(), await change()];
    // The comparisons below only ask for equality, so the two looks they go by must themselves be
    // in the right place and without errors.
    expect([city.place, field.place, city.faults, field.faults]).toEqual(['MAIN_CITY', 'FIELD', [], []]);
    // The line is cut once in the field and once in the city, and the button is pressed after each
    // cut. Each time the screen has to equal the look taken there before any cut.
    expect(await cut()).toEqual(field);
    expect(await change()).toEqual(city);
    expect(await cut()).toEqual(city);
    expect(await change()).toEqual(field);

    const startBattle = vi.fn();
    // The fight itself is replaced: what counts is that the buttons lead to its start, without a
    // tip that refuses it.
    override({ battle_m: { startBattle } });
    press(ui.goChallenge);
    await settle();
    press(m.uiMgr.getUI(MatchDetailsUIView)!.ui.btn_fight);
    expect([startBattle.mock.calls.length, client.tips()], name).toEqual([1, []]);
    client.line.close();
  }
});

test('what the player did on another device during a lost connection is known afterwards', async () => {
  const { player } = client;
  await developPlayer();
  const { id } = heroesOf(player)[0]!;
  // These read the page's models anew at each call, so the same functions show the state before
  // and after the cut.
  const wornParts = () => m.role_m.getRoleById(id)!.equips!.map(({ pos }) => pos);
  const strengthened = () => m.forge.oneRoleForgeInfo(id)!.pos_strong.length;
  const stones = () => m.energystone_m.bagData!.stone_list.length;
  expect([wornParts(), strengthened(), stones()]).toEqual([[], 0, 0]);

  await line.cut();
  handlerOf(EquipMsg.WearAllEquipsProto)!.run(player, { hid: id });
  handlerOf(EquipMsg.strengthen)!.run(player, { hid: id, pos: PART });
  giveItems(player, [[ENERGY_STONE, 1]]);
  await line.reconnect();
  // Wearing everything may fill more parts than `PART`, so the list only has to contain it.
  expect([wornParts(), strengthened(), stones()]).toEqual([expect.arrayContaining([PART]), 1, 1]);
});

test('windows close when the player logs in on another device, since they would not show what changes there', async () => {
  await m.bag_m.showBag();
  expect(m.uiMgr.isShowing('BagUIView')).toBe(true);
  await client.server.enter('ann');
  // The push about the other login arrives by itself, so the test waits for its dialog before it
  // looks at the windows.
  await vi.waitFor(() => expect(m.common_tips.showTipsDialog).toHaveBeenCalled());
  expect([m.uiMgr.isShowing('BagUIView'), m.common_tab.shownType]).toEqual([false, undefined]);
});

test('red dots and pages that follow pushes catch up after a lost connection', async () => {
  const { player, server, world } = client;
  await developPlayer();
  await client.unlock(guildViews.system);
  const bob = await server.enter('bob');
  const bobsPlayer = world.playerOfAccount('bob')!;
  const guild = found(player, '测试团');
  await ask(TeamMsg.create, { instance_id: m.team_m.model.teamCopyItems[0]!.id });
  await m.team_m.showTeamView();
  await m.team_m.startEnterCopy(m.team_m.model.teamCopyItems[0]!.id);
  await m.social_m.reqChatWin(bobsPlayer.id);
  await client.idle();
  // The chat and the team page must already be open here, and nothing opens them again after the
  // cut. They have to take in the new state where they are.
  const state = () => ({
    applications: GuildInfoView.checkApplyDot(),
    lines: m.uiMgr.getUI(SocialChatWinView)!.ui.list.array.length,
    isReadyCheck: m.uiMgr.getUI(TeamUIView)!.isInSureViewState(),
  });
  expect(state()).toEqual({ applications: false, lines: 0, isReadyCheck: true });

  await line.cut();
  // The three changes take different ways: the application is entered in the guild, the message
  // comes over Bob's own connection, and the ready check is ended on the server.
  guild.applications.set(bobsPlayer, 1);
  await bob.ask(FriendMsg.sendMessage, { role_id: player.id, msg: '在吗' });
  endCheck(joinedTeam(player)!, Code.expired);
  await line.reconnect();
  expect(state()).toEqual({ applications: true, lines: 1, isReadyCheck: false });
});

test('a bloodline that rose during a lost connection is in the next list', async () => {
  await developPlayer();
  const model = new BloodLineModel();
  await model.reqBloods();
  // A higher level has the next id. After the rise, the list must hold `lvId + 1` in place of
  // `lvId`, which shows that the second request isn't answered with the old list.
  const { lvId } = model.bloodIems[0]!;
  await line.cut();
  handlerOf(BloodlineMsg.REQ_UP)!.run(client.player, { id: lvId });
  await line.reconnect();
  await model.reqBloods();
  expect(model.getBloodItem(lvId)).toBeUndefined();
  expect(model.getBloodItem(lvId + 1)).toBeDefined();
});

describe.each([
  ['world boss', WorldBossBattleUIView, WorldBossMsg.resumed, WorldBossSafeZoneUIView],
  ['jungle', RadJungleBattleUIView, JungleMsg.resumed, RadJungleSafeZoneUIView],
] as const)('a fight in the mode "%s"', (_, overlay, resumed, safeZone) => {
  function resumeAtLogin(): void {
    const login = handlerOf(LoginMsg.LoginProto)!;
    // Kept before the spy takes its place, as the mock calls it. The mock serves a single login
    // and sends `resumed` before the reply is returned; later logins run as usual.
    const { run } = login;
    vi.spyOn(login, 'run').mockImplementationOnce((session, body) => {
      const reply = run(session, body);
      client.player.push(resumed, {});
      return reply;
    });
  }

  test('a player who reconnects in the safe zone, whose map is still open, gets its buttons back', async () => {
    await developPlayer();
    // Returns `false`, though the map state says that the player is inside. The page has to go by
    // that state and show the buttons, not take the result for a failure.
    const onEnterSafeMap = async (mapId: number) => {
      override({ ecsCtrl: { curMapId: mapId, isInMutiSafeMap: true } });
      return false;
    };
    override({ ecsCtrl: { onEnterSafeMap } });
    client.player.push(resumed, {});
    await client.idle();
    expect(m.uiMgr.isShowing(safeZone)).toBe(true);
  });

  test('a page in the safe zone goes on there after another device has played, without being loaded anew', async () => {
    await developPlayer();
    override({ ecsCtrl: { onEnterSafeMap: async () => true }, main_m: { curViewState: MainViewState.NONE } });
    await m.uiMgr.showUI(safeZone);
    await line.cut();
    (await client.server.enter('ann')).socket.close();
    // The other device has to be gone from the server before the page comes back.
    await vi.waitFor(() => expect(client.player.isOnline).toBe(false));
    // Prepared only now, because the login as `ann` above would have used it up.
    resumeAtLogin();
    await line.reconnect();
    expect(m.preLoad.reload).not.toHaveBeenCalled();
    expect(m.uiMgr.isShowing(safeZone)).toBe(true);
  });

  test.each([
    ['to its safe zone', true, true],
    ['home if the safe zone cannot be entered', true, false],
    ['nowhere if a second login has begun to enter the safe zone again', true, undefined],
    ['home after a long absence', false, false],
  ])('a reconnect closes the fight and leads %s', async (_, isResumed, isEntered) => {
    await developPlayer();
    const [stopMpBossFight, hideBossHpUI, onEnterSafeMap] = [vi.fn(), vi.fn(), vi.fn(async () => isEntered)];
    override({ battle_m: { stopMpBossFight }, bossCommon_m: { hideBossHpUI }, ecsCtrl: { onEnterSafeMap } });
    await m.uiMgr.showUI(overlay);
    await line.cut();
    // Has to follow `developPlayer`, whose own reconnect would otherwise get the push.
    if (isResumed) resumeAtLogin();
    await line.reconnect();
    expect(m.uiMgr.isShowing(overlay)).toBe(false);
    expect(stopMpBossFight).toHaveBeenCalled();
    expect(hideBossHpUI).toHaveBeenCalled();
    expect(onEnterSafeMap).toHaveBeenCalledTimes(isResumed ? 1 : 0);
    // Only `false` leads home: `true` means that the safe zone is entered, and `undefined` that
    // another login is already seeing to it. In the last case nothing is resumed and
    // `onEnterSafeMap` isn't called, so `false` merely names the expected way there.
    expect(m.main_m.showMainScene).toHaveBeenCalledTimes(isEntered === false ? 1 : 0);
  });
});

test.each([
  ['world bosses', WorldBossSafeZoneUIView],
  ['jungle', RadJungleSafeZoneUIView],
])('who was turned out of the safe zone of the %s while away goes home', async (_, safeZone) => {
  // No `resumed` push is prepared here. Its absence after the login has to be enough for the page
  // to leave the safe zone.
  await m.uiMgr.showUI(safeZone);
  await line.cut();
  await line.reconnect();
  expect(m.uiMgr.isShowing(safeZone)).toBe(false);
  expect(m.main_m.showMainScene).toHaveBeenCalledOnce();
});

test('a barrier fight is resumed, unless the page still plays it', async () => {
  await developPlayer();
  // The promise never settles, so the fight is still being played at the second cut.
  const initCommandFight = vi.fn(() => new Promise<never>(() => {}));
  override({ battle_m: { initCommandFight }, main_m: { showMainView: vi.fn() } });
  const hids = [...m.role_m.getAllHeroids()];
  await ask(AssistMsg.chooseBarrierHeroes, { hid: hids });
  await ask(AssistMsg.fightBarrier, { instance_id: 1, hid: hids[0]! });
  // The first reconnect has to start the fight, and the second must leave the running one alone.
  // Hence both calls are expected once after two cuts.
  for (let cuts = 0; cuts < 2; cuts++) {
    await line.cut();
    await line.reconnect();
    await vi.waitFor(() => expect(m.uiMgr.isShowing(BarrierBattleView)).toBe(true));
  }
  expect(initCommandFight).toHaveBeenCalledOnce();
  expect(m.main_m.showNoneMainView).toHaveBeenCalledOnce();
});
