/*
 * Plays the guild's activities through the client's own views against a game server held in the
 * same process, then checks what the player sees, which messages went out and what the server
 * recorded. Before each test a fresh client joins a guild, with battle, scene and main-screen
 * calls replaced so that no real scene has to load. Time moves by hand: `wait` advances the server
 * second by second, and `pass` runs the client's timers. Most steps end in `client.idle()`,
 * because a view or reply is ready only after pending work has settled. Double taps recur on
 * purpose, to show that one action is sent or paid once.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { amountOf, Currency } from '#server/features/assets';
import { Schedule } from '#server/features/guild/feast';
import { type Guild, guildsOf, leave, memberIn, Post } from '#server/features/guild/Guild';
import { admit } from '#server/features/guild/membership';
import { Event, pushState } from '#server/features/guild/messages';
import { setOut } from '#server/features/guild/missions';
import { enterMap, placeOf } from '#server/features/scene';
import { passSecond } from '#server/game/moments';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import { TaskDialogUIView } from '#src/Bus/Task/TaskDialogUIView';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { type Client, openDevelopedClient, override, pass, press, textsOf } from '#src/game/testClient';
import { GuildBossMsg, GuildCampMsg } from '#src/proto';
import { StoryNoNPCUI } from '#src/story/StoryNoNPCUI';
import { childrenOf } from '#src/ui/children';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import type { UIPanel } from '#src/ui/view/UIPanel';
import { BossState } from './boss/bossRecords';
import { GuildBossBattleView } from './boss/GuildBossBattleView';
import { GuildBossCheerView } from './boss/GuildBossCheerView';
import { GuildBossView } from './boss/GuildBossView';
import { GuildCampCheerView } from './camp/GuildCampCheerView';
import { GuildCampInviteView } from './camp/GuildCampInviteView';
import { GuildCampQuestionView } from './camp/GuildCampQuestionView';
import { GuildCampRollView } from './camp/GuildCampRollView';
import { GuildCampsiteView } from './camp/GuildCampsiteView';
import { GuildCampView } from './camp/GuildCampView';
import { GuildMissionView } from './GuildMissionView';
import { GuildQuickenDialog } from './GuildQuickenDialog';
import { GuildSystemView } from './GuildSystemView';
import { GuildTipDialog } from './GuildTipDialog';

const BOSS = 12001;
const res = { result: 1, param: [] };

let client: Client;
let guild: Guild;
/**
 * Shared by the tests as the sign that the player went back to the main scene. It is cleared
 * before each test, so the call counts start from zero.
 */
const goHome = vi.fn(async () => {});

beforeEach(async () => {
  client = await openDevelopedClient();
  const done = async () => {};
  override({
    main_m: { showMainScene: goHome.mockClear(), showMainView: done, noField: false },
    battle_m: {
      startMutiPlayerBossFight: done,
      stopMpBossFight: done,
      onMutiPlayerBossDead: done,
      onBossFightPlayerEnter: vi.fn(),
      onBossFightPlayerLeave: vi.fn(),
    },
    ecsCtrl: {
      // Read from the server's record of the player on every access, so a test that moves the
      // player there changes the client's map too. It is 0 while the player has no place.
      get curMapId() {
        return placeOf(client.player)?.map ?? 0;
      },
      updateBossHp: vi.fn(),
      // The walk ends at once, so whatever waits for the arrival runs within the same call.
      gotoNPC: (_, arrive) => arrive?.(),
      // Stands in for loading the scene: it moves the player on the server and reports success.
      // The test of a failed entry replaces it with one that returns false.
      onEnterSafeMap: async (map) => {
        enterMap(client.player, map);
        return true;
      },
    },
  });
  // The replaced `startMutiPlayerBossFight` loads nothing, and entering a fight checks `isReady`
  // right after it. If this were false, the client would send a leave message and close the
  // overlay again.
  vi.spyOn(m.battle_m.mpBossBattle, 'isReady', 'get').mockReturnValue(true);
  await client.unlock(391901, 391903);
  guild = guildsOf(client.world)[1]!;
  admit(guild, client.player);
  await client.idle();
});

/**
 * Passes 20 ms first, so that work the view put off to a later frame is done before its nodes are
 * read. It throws if the view isn't shown, which makes it an implicit check that the view is open.
 */
const uiOf = <View extends UIPanel>(view: ViewClass<View>): View['ui'] => {
  pass(20);
  return m.uiMgr.shownUI(view)!.ui;
};
const diamonds = (): number => amountOf(client.player, Currency.diamond);

/**
 * Presses all nodes before anything settles. Passing the same node twice is therefore a double tap
 * whose second press comes before the reply to the first.
 */
async function tap(...nodes: Parameters<typeof press>[0][]): Promise<void> {
  for (const node of nodes) press(node);
  await client.idle();
}

/** Lets seconds pass on the server, and with `onClient` on both ends. */
async function wait(seconds: number, onClient = false): Promise<void> {
  // Goes one second at a time, because the server's game works per second; a single jump of the
  // clock would run `passSecond` once instead of `seconds` times.
  for (let second = 0; second < seconds; second++) {
    client.server.clock.now += 1000;
    passSecond(client.server.game);
    if (onClient) pass(1000);
  }
  await client.idle();
}

/**
 * Opens the boss list and enters the fight with a double tap. The first test checks that this
 * sends a single join message.
 */
async function enterFight(): Promise<void> {
  await m.guild_m.showGuildBossView();
  await client.idle();
  const { btn_go } = uiOf(GuildBossView);
  await tap(btn_go, btn_go);
}

async function enterCamp(): Promise<void> {
  const { clock, game } = client.server;
  // Moves the clock to the start of the next round of the schedule. With 30 seconds gone in a
  // round, the step is `Schedule.round` minus 30; with 0 gone it is a whole round. The clock alone
  // triggers nothing, so the `wait(1)` below lets the server act on it.
  clock.now += 1000 * (Schedule.round - (game.seconds % Schedule.round));
  await wait(1);
  await m.guild_m.showGuildListView();
  await client.idle();
  await tap(uiOf(GuildSystemView).guild_activity);
  await tap(uiOf(GuildCampsiteView).btn_enter);
}

test('a member cheers, the guild ranks first, and the defeated boss pays and respawns', async () => {
  const offer = vi.spyOn(m.bossCommon_m, 'addOneBossRelifeUI').mockResolvedValue();
  await enterFight();
  expect(client.line.bodies(GuildBossMsg.join)).toEqual([{ id: BOSS }]);
  const ui = uiOf(GuildBossBattleView);
  // The first button of the side bar asks for the state of the cheers, and the reply opens the
  // cheer popup that the next line reads.
  await tap(childrenOf(ui.right_light.getCell(0)!).click);
  // The balance has to be taken before the purchase, since the later sums count from it.
  const [before, { btn_cheer, limit }] = [diamonds(), uiOf(GuildBossCheerView)];
  await tap(btn_cheer, btn_cheer);
  // Two presses cost 10 diamonds and count as 1 of 10 cheers, so the second press bought nothing.
  expect([before - diamonds(), limit.text]).toEqual([10, '个人可鼓舞次数(1/10)']);

  await wait(20);
  pass(20);
  expect(textsOf(ui.list_rank).slice(0, 2)).toEqual(['1', guild.name]);
  const { funds } = guild;
  // Leaves the question about exiting open on purpose, to see that the result panel closes it when
  // the boss dies.
  await tap(ui.btn_exit);
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2)).toBe(true);
  // The moment of death depends on the damage dealt, so the loop polls in steps of five seconds.
  // It has no limit of its own.
  while (!ui.battle_win.visible) await wait(5);
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2), 'over the result').toBe(false);
  expect([ui.guild_dps_rank.text, ui.guild_num.text, guild.funds - funds, ui.paid.visible]).toEqual([
    '1',
    '5',
    100,
    false,
  ]);
  // The cheer took 10 and the win paid 20, so the balance is 10 above the start. A second cheer at
  // 15 would have left it 5 below.
  expect(diamonds()).toBe(before - 10 + 20);
  // The first press clears `isBattle` before the second one arrives, so the second returns early
  // and the main scene is opened once. Closing the result sends no leave message, as the empty
  // list below confirms.
  await tap(ui.confirm, ui.confirm);
  expect([m.guild_m.isBattle, goHome.mock.calls.length, client.line.bodies(GuildBossMsg.leave)]).toEqual([
    false,
    1,
    [],
  ]);

  // Long enough for the boss to respawn. The respawn isn't offered this time, yet the boss is
  // listed as open when the view is fetched again.
  await wait(70);
  expect(offer, 'it pays once a day').not.toHaveBeenCalled();
  await m.guild_m.showGuildBossView();
  await client.idle();
  expect(m.guild_m.state.bosses).toContainEqual(expect.objectContaining({ boss_id: BOSS, type: BossState.open }));
});

test('a boss that the server announces is offered, and lights the dots', async () => {
  const offer = vi.spyOn(m.bossCommon_m, 'addOneBossRelifeUI').mockResolvedValue();
  // An open boss without any damage entries counts as freshly respawned. With entries it would be
  // taken for a running fight and not offered.
  await client.push(GuildBossMsg.list, { res, list: [{ boss_id: BOSS, type: BossState.open }] });
  expect(offer).toHaveBeenCalledExactlyOnceWith(BOSS, 12, expect.any(Function));
  expect(GuildBossView.checkRedDot()).toBe(true);
});

test('a refused exit keeps the overlay, and pushes about another boss leave it alone', async () => {
  await enterFight();
  // The entry bears the player's own guild name, so the overlay would show a damage of 7 if it
  // failed to compare the boss ids.
  const list = [{ name: guild.name, hurt: 7, people_num: 1 }];
  await client.push(GuildBossMsg.list, { res, list: [{ boss_id: BOSS + 1, type: 2, list }] });
  // Makes the next leave request come back with a result other than success. The overlay then has
  // to stay, because the fight is still on.
  client.line.stubReply(GuildBossMsg.leave, 40);
  await m.guild_m.model.exitQuickFight(BOSS);
  expect([uiOf(GuildBossBattleView).txt_myhurt.text, m.guild_m.isBattle]).toEqual(['', true]);
});

test('a fight that is entered again begins only once the last one has ended', async () => {
  await enterFight();
  let end = () => {};
  const startMutiPlayerBossFight = vi.fn(async () => {});
  // Hands the promise's `resolve` to `end`, so the test decides when the old fight has finished
  // stopping.
  const stopMpBossFight = () => new Promise<void>((resolve) => (end = resolve));
  override({ battle_m: { startMutiPlayerBossFight, stopMpBossFight } });
  // Not awaited, because the exit can't finish before `end` is called further down.
  void m.guild_m.model.exitQuickFight(BOSS);
  await client.idle();
  await enterFight();
  // The second fight has been joined, but it waits for the promise of the stop before it starts
  // the battle.
  expect(startMutiPlayerBossFight).not.toHaveBeenCalled();
  end();
  await client.idle();
  expect(startMutiPlayerBossFight).toHaveBeenCalledOnce();
});

test('automatic cheers are not bought again after entering a second time', async () => {
  // Counters of the order, all starting at zero. The order itself is `percent: 2`, which the fight
  // reads as two cheers.
  const costs = { costDiamonds: 0, costGold: 0, countDiamonds: 0, countGold: 0 };
  m.guild_m.autoInspire = {
    type: EVipFunction.AUTON_INSPIRE,
    isAutoAction: true,
    isAutoCost: false,
    percent: 2,
    ...costs,
  };
  const before = diamonds();
  await enterFight();
  await m.guild_m.model.exitQuickFight(BOSS);
  await enterFight();
  // The first entry buys two cheers, at 10 and 15. The second asks for the state, finds 2 of 2
  // bought and buys none; otherwise more than 25 would be gone.
  expect([m.guild_m.isBattle, before - diamonds()]).toEqual([true, 10 + 15]);
});

test.each([
  ['fight', enterFight, GuildBossBattleView],
  ['camp', enterCamp, GuildCampView],
])('a member expelled in the %s returns to the main scene', async (_, enter, overlay) => {
  // The notice isn't really shown. The test keeps its arguments and later calls the confirm
  // button's callback itself, as if the player had pressed it.
  const dialog = vi.spyOn(m.common_tips, 'showTipsDialog').mockResolvedValue();
  await enter();
  leave(guild, client.player);
  pushState(client.player, Event.expelled);
  await client.idle();
  // Reading the tips also empties them, so the check below sees just those that appear while the
  // notice is open.
  client.tips();
  // The client's scene stays open until the player has read the notice.
  override({ ecsCtrl: { curMapId: GUILD_CAMP_MAP } });
  pass(11_000);
  await client.idle();
  expect(client.tips(), 'while the notice is open').toEqual([]);
  // The way home starts here, when the player confirms, and not with the expulsion itself.
  dialog.mock.calls[0]![0].sureBtn!.cb!();
  await client.idle();
  expect([m.uiMgr.isShowing(overlay), goHome.mock.calls.length]).toEqual([false, 1]);
  expect(placeOf(client.player)?.map).not.toBe(GUILD_CAMP_MAP);
});

test('a double tap on the free refresh of missions uses one of them', async () => {
  await m.guild_m.model.requestMission();
  const { btn_refresh2 } = uiOf(GuildMissionView);
  const left = () => m.guild_m.state.missions!.remain_free_times;
  // Read before the taps, so the expected value doesn't depend on how many free refreshes a new
  // member has.
  const before = left();
  await tap(btn_refresh2, btn_refresh2);
  expect(left()).toBe(before - 1);
});

test("a mate's mission that was sped up is marked as done, and is gone when the dialog opens again", async () => {
  const mates = guild.members.map(({ player }) => player).filter(({ isBot }) => isBot);
  // Sends out exactly two mates, which gives the dialog two missions to list.
  for (const mate of mates.slice(0, 2)) setOut(mate);
  await m.guild_m.requestMissionQuicken();
  await m.guild_m.showGuildQuickenDialog();
  const { list } = uiOf(GuildQuickenDialog);
  const marks = () => {
    // Gives the list time to redraw its cells, as the marks are read from the drawn nodes and not
    // from the state.
    pass(20);
    return list.cells.map((cell) => childrenOf(cell).item_get.visible);
  };
  expect(marks()).toEqual([false, false]);
  await tap(childrenOf(list.cells[0]!).btn_go);
  expect(marks()).toEqual([true, false]);
  m.uiMgr.hideUI(GuildQuickenDialog);
  await m.guild_m.showGuildQuickenDialog();
  // The finished mission is dropped on the new fetch, and the remaining one is unmarked. While the
  // dialog stays open the row is kept and only marked.
  expect(marks()).toEqual([false]);
});

test('a member can eat, cheer, share energy, answer the quiz, roll for a prize and see the settlement', async () => {
  await enterCamp();
  const ui = uiOf(GuildCampView);
  await tap(ui.have_eat, ui.have_eat);
  expect([ui.have_eat.text, client.line.bodies(GuildCampMsg.eat).length]).toEqual(['已食用', 1]);
  await tap(ui.btn_cheer);
  await tap(uiOf(GuildCampCheerView).on_cheer);
  expect(ui.exp_time.text).toBe('10%');

  // Gives the server time to send the member an invitation to share energy.
  await wait(20);
  await tap(uiOf(GuildCampInviteView).btn_yes);
  // An appointment pushes the membership, too.
  pushState(client.player);
  // Both ends have to advance here, since the client draws the progress itself. After ten seconds
  // it reads 100%, but the client has not asked for the end; one more second brings the closing
  // tip.
  await wait(10, true);
  expect([ui.top_text.text, client.line.bodies(GuildCampMsg.endSharing)]).toEqual(['能量共享...100%', []]);
  await wait(1, true);
  expect([client.tips().at(-1), ui.top_tip.visible]).toEqual(['传功结束', false]);

  await tap(ui.btn_question);
  for (const number of [1, 2, 3]) {
    const { choose_list, event_confirm, question_title } = uiOf(GuildCampQuestionView);
    // Answers count from 1 and cells from 0, so answer 3 is the cell at index 2.
    const { true_answer } = m.st.getQuestion(m.guild_m.state.question!.question_id)!;
    await tap(choose_list.getCell(true_answer - 1)!, event_confirm, event_confirm);
    // The list holds a single tip, so the double press on confirm was handled as one answer.
    expect([question_title.text, client.tips()]).toEqual([`第${number}题`, ['答对了']]);
    await wait(50);
  }
  await wait(80);
  // The offer is repeated after a reconnect, but only until the player has rolled.
  const isOfferedAgain = async (): Promise<boolean> => {
    m.uiMgr.hideUI(GuildCampRollView);
    m.gEventMgr.event(RECONNECTED_EVENT);
    await client.idle();
    return m.uiMgr.isShowing(GuildCampRollView);
  };
  // The entries are evaluated from left to right: the first looks at the offer the server made,
  // before `isOfferedAgain` hides it and reconnects.
  expect([m.uiMgr.isShowing(GuildCampRollView), await isOfferedAgain()]).toEqual([true, true]);
  const strongPotions = m.bag_m.getNumByTabId(200131);
  await tap(uiOf(GuildCampRollView).btn_yes);
  expect(m.bag_m.getNumByTabId(200131)).toBe(strongPotions + 1);
  expect(await isOfferedAgain()).toBe(false);
  await wait(40);
  // The same view now shows the settlement. The pattern leaves the experience open but demands
  // that it doesn't start with 0.
  expect(uiOf(GuildCampRollView).des.text).toMatch(/^挂机时间298秒, 获得经验[1-9]/);
  expect([ui.top_text.text, ui.btn_question.visible]).toEqual(['篝火盛宴尚未开启', false]);
  await tap(ui.btn_exit, ui.btn_exit);
  expect([m.uiMgr.isShowing(GuildCampView), goHome.mock.calls.length]).toEqual([false, 1]);
});

test('the quiz shows the current question after a reconnect', async () => {
  await enterCamp();
  await tap(uiOf(GuildCampView).btn_question);
  // Only the clock jumps; no server second is run and nothing is pushed. The client can learn of
  // the second question just by asking again after the reconnect.
  client.server.clock.now += 60_000;
  m.gEventMgr.event(RECONNECTED_EVENT);
  await client.idle();
  expect(uiOf(GuildCampQuestionView).question_title.text).toBe('第2题');
});

test('the feast takes a member into the camp only if automatic entry is on', async () => {
  // The order matters: with 1 first, the camp would already be open when the case for 0 expects it
  // to be closed.
  for (const auto_enter of [0, 1]) {
    await m.guild_m.model.reqCampAutoEnter(auto_enter);
    await m.guild_m.fetchCampSettings();
    await client.push(GuildCampMsg.feastOpened, { res });
    await client.idle();
    expect(m.uiMgr.isShowing(GuildCampView)).toBe(auto_enter === 1);
  }
});

test.each([
  ['dialogue', TaskDialogUIView],
  ['radio call', StoryNoNPCUI],
])('the feast waits for the end of a %s before it takes the member away', async (_, talk) => {
  await m.guild_m.model.reqCampAutoEnter(1);
  await m.guild_m.fetchCampSettings();
  await m.uiMgr.showUI(talk);
  await client.push(GuildCampMsg.feastOpened, { res });
  // Ten seconds go by with the talk still open, which shows that the entry waits for its end and
  // not for a timeout of that length.
  pass(10_000);
  await client.idle();
  expect([m.uiMgr.isShowing(talk), m.uiMgr.isShowing(GuildCampView)]).toEqual([true, false]);
  m.uiMgr.hideUI(talk);
  pass(10_000);
  await client.idle();
  expect(m.uiMgr.isShowing(GuildCampView)).toBe(true);
});

test('a member whom the feast cannot take into the camp has the main screen again', async () => {
  await m.guild_m.model.reqCampAutoEnter(1);
  await m.guild_m.fetchCampSettings();
  const goBack = vi.fn(async () => {});
  // The server-side move is refused, and `setAside` returns the function that brings the main
  // screen back. Its single call is what the test looks for.
  override({ ecsCtrl: { onEnterSafeMap: async () => false }, main_m: { setAside: async () => goBack } });
  await client.push(GuildCampMsg.feastOpened, { res });
  await client.idle();
  expect([goBack.mock.calls.length, m.uiMgr.isShowing(GuildCampView)]).toEqual([1, false]);
});

test('invitations wait behind the shown one, and markup in names is escaped', async () => {
  await enterCamp();
  // The index serves as the role id, so each invitation comes from a different player.
  for (const [role_id, invite_role_name] of ['<b>甲', '乙', '丙'].entries()) {
    await client.push(GuildCampMsg.invited, { role_id, invite_role_name });
  }
  const { des, btn_no } = uiOf(GuildCampInviteView);
  // The first invitation stays on screen; of those behind it, the latest comes next. Arrivals 甲,
  // 乙, 丙 are thus answered as 甲, 丙, 乙.
  for (const name of ['&lt;b>甲', '丙', '乙']) {
    expect(des.innerHTML).toContain(name);
    await tap(btn_no);
  }
  expect(m.uiMgr.isShowing(GuildCampInviteView)).toBe(false);
});

test('an energy share closes the invitations', async () => {
  await enterCamp();
  await client.push(GuildCampMsg.invited, { role_id: 1, invite_role_name: '乙' });
  await client.push(GuildCampMsg.sharingStarted, { res, role_name: '甲' });
  expect(m.uiMgr.isShowing(GuildCampInviteView)).toBe(false);
});

test('energy sharing ends even if the server refuses the request for it', async () => {
  await enterCamp();
  await client.push(GuildCampMsg.sharingStarted, { res, role_name: '甲' });
  // One second more than a sharing takes. The sharing exists only as a push to the client, so the
  // server has none to end.
  await wait(11, true);
  expect([client.tips().at(-1), m.uiMgr.shownUI(GuildCampView)!.inLink]).toEqual([
    expect.stringContaining('能量共享已中断'),
    false,
  ]);
});

test('a deputy upgrades the camp and sees the next price', async () => {
  // The post is changed on the server, so the state has to be pushed before the client knows of
  // the new rights.
  memberIn(guild, client.player)!.post = Post.deputy;
  pushState(client.player);
  await m.guild_m.showGuildCampsite();
  await client.idle();
  const { btn_up, camp_lv } = uiOf(GuildCampsiteView);
  await tap(btn_up);
  const { btn_ok, camp_res } = uiOf(GuildTipDialog);
  // The second press must not buy another level: the camp ends at 2, and the open dialog already
  // shows the price of the next one.
  await tap(btn_ok, btn_ok);
  expect([camp_lv.text, camp_res.text]).toEqual(['Lv.2', '2000/1500']);
});
