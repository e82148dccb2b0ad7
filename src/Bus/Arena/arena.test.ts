/*
 * Tests the arena model, its popup and the last season's page through a test client. The simpler
 * tests stub single replies and inspect what was sent. The search tests run against a simulated
 * server, whose clock is separate from the client's timers, so a test has to move each of them
 * forward and let pending work settle with `idle` in between. `client` is shared: `beforeEach`
 * opens a new one, and `search` and `openWithCuts` replace it with a client that has such a
 * server.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { passSecond } from '#server/game/moments';
import type { Session } from '#server/net/Session';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import type { FixtureRows } from '#src/config/fixture';
import { LanguageId } from '#src/config/LanguageId';
import { onPush } from '#src/framework/network/onPush';
import { type Client, openClient, openDevelopedClient, override, pass } from '#src/game/testClient';
import { withCuts } from '#src/game/testCuts';
import { ArenaMsg } from '#src/proto';
import { ArenaSeasonLastUIView } from './ArenaSeasonLastUIView';
import { ArenaPanel } from './arenaTypes';

const text = (id: number, zh: string) => ({ id, zh });
/**
 * Two adjoining tiers, 1 to 999 and 1000 to 1999, leave scores on both sides uncovered. The price
 * list holds pairs of a purchase number and its price, and ends at the second purchase.
 */
const rows: FixtureRows = {
  cfg_arenamatching: [
    { id: 1, ranking: [1, 999], name: '', award: 20 },
    { id: 2, ranking: [1000, 1999], name: '', award: 40 },
  ],
  cfg_instance: [
    {
      instance_type: 101,
      instance_name: '',
      challenge_price: [
        [1, 20],
        [2, 50],
      ],
    },
  ],
  cfg_language: [
    text(LanguageId.COM_BUYCHALLENGE, "[color='#2CE402']{0}[-]"),
    text(LanguageId.COM_BUYNUM, '{0}'),
    text(LanguageId.COM_LACKBUYNUM, 'sold out'),
  ],
};

let client: Client;

beforeEach(async () => {
  client = await openClient(rows, { main_m: { curViewState: MainViewState.MAIN_CITY } });
  // The spy still calls the real dialog; it is there so that a test can read the dialog's options
  // and press its button.
  vi.spyOn(m.common_tips, 'showTipsDialog');
});

const sentIds = () => client.line.sent.map(([id]) => id);
/**
 * Two of ten challenges are left, and one of five purchases is used.
 */
const counts = { challenge_num: 2, challenge_total: 10, buy_num: 1, buy_total: 5 };
/**
 * `last_daily_time` is not 0 by default, which stands for a day that has been settled.
 */
const standing = (rank_score: number, last_daily_time = 9) => ({ rank: 1, rank_num: 7, rank_score, last_daily_time });

test('the red dot shows once the challenge counts have arrived', async () => {
  const { arena_m } = m;
  // Holds replies back, so that the state before the counts arrive can be observed.
  client.line.hold();
  // The order inside the array matters: asking for the red dot is what sends the request that
  // `sentIds` then finds.
  expect([arena_m.displayRedDot(), sentIds()]).toEqual([false, [ArenaMsg.REQ_MAIN_DATA]]);
  client.line.stubReply(ArenaMsg.REQ_MAIN_DATA, { ...counts, arena_data: standing(0) });
  await client.line.release();
  expect([arena_m.displayRedDot(), arena_m.isFirstShow]).toEqual([true, true]);
  // The standing has a score of 0, so the model does not even ask for a daily reward.
  expect(sentIds(), 'no reward without a score').not.toContain(ArenaMsg.REQ_YESTERDAY_CAN_GET);
});

// A `num` of 0 is ambiguous by itself. With a settled day it means that the reward has been taken;
// with `last` at 0 there was nothing to take, so the flag stays false. Only a positive `num`
// brings the red dot.
test.each([
  { num: 3, last: 9, isTaken: false, isDotted: true },
  { num: 0, last: 9, isTaken: true, isDotted: false },
  { num: 0, last: 0, isTaken: false, isDotted: false },
])(
  'a daily reward of $num, settled at $last, is claimed: $isTaken, has a red dot: $isDotted',
  async ({ num, last, isTaken, isDotted }) => {
    client.line.stubReply(ArenaMsg.REQ_MAIN_DATA, { ...counts, arena_data: standing(50, last) });
    client.line.stubReply(ArenaMsg.REQ_YESTERDAY_CAN_GET, { num });
    void m.arena_m.send_ChallengeNum();
    await client.idle();
    expect(m.arena_m.arenaItem.challengeDatas.arena_data.rank_award_flag).toBe(isTaken);
    expect(m.arena_m.displayRedDotGetAward()).toBe(isDotted);
  },
);

test('the next challenge is offered at its price, in red if the player cannot afford it', async () => {
  const { arena_m, common_tips, YMain } = m;
  const offer = () => vi.mocked(common_tips.showTipsDialog).mock.lastCall?.[0];
  const { challengeDatas } = arena_m.arenaItem;
  // Four purchases are made, so the fifth is on offer. The price list ends at the second, hence
  // 50, and 5 - 4 leaves the 1 at the end of the text.
  Object.assign(challengeDatas, { buy_num: 4, buy_total: 5 });
  // Exactly the price, which is still enough; 49 below is the first amount that falls short.
  vi.spyOn(YMain, 'Diamond', 'get').mockReturnValue(50);
  arena_m.popupBuyDialog();
  expect(offer()?.content, 'the last price applies beyond the list').toBe("[color='#2CE402']50[-]<br>1");
  vi.spyOn(YMain, 'Diamond', 'get').mockReturnValue(49);
  arena_m.popupBuyDialog();
  expect(offer()?.content).toContain('#FD3F3F');
  // The reply says 0 challenges, yet 1 is expected afterwards: the purchased one is added to the
  // number from the reply. `buy_num` rises from 4 to 5 and reaches the limit, so the next attempt
  // is answered with the sold-out tip.
  client.line.stubReply(ArenaMsg.REQ_BUY_CHALLENGE_NUM, { challenge_num: 0, challenge_total: 10 });
  offer()?.sureBtn?.cb?.();
  await client.idle();
  expect([challengeDatas.challenge_num, challengeDatas.buy_num]).toEqual([1, 5]);
  arena_m.popupBuyDialog();
  expect(client.showTip).toHaveBeenLastCalledWith('sold out', 26, true);
});

test("the last season's board shows the place and points that the player had then, also beyond its end", async () => {
  const row = {
    role_id: m.YMain.plyId,
    nickname: '',
    hero_id: 1,
    role_rank_id: 5,
    role_rank: 2,
    role_rank_score: 1234,
  };
  const best = { ...row, role_id: 1, role_rank_id: 1 };
  const own = { ...row, role_rank_id: 87 };
  const shown: string[][] = [];
  // The player is found in the board itself, then only in the separate `own` row, then nowhere. In
  // the first case he is second in the list but place 5 is expected, so the place must come from
  // his row and not from its position.
  for (const reply of [{ rank_data: [best, row] }, { rank_data: [best], own }, { rank_data: [best] }]) {
    client.line.stubReply(ArenaMsg.REQ_GET_LAST_RANK, { ...reply, end_time: 1 });
    const view = (await m.uiMgr.showUI(ArenaSeasonLastUIView))!;
    const { ui } = view;
    // Showing the page starts its update without waiting for it, so the test awaits one itself
    // before it reads the labels.
    await view.onUpdateUI();
    shown.push([ui.lab_myRank.text, ui.lab_myScore.text]);
  }
  const none = m.st.getLanguage(LanguageId.ARENA_SEASON_NUN);
  expect(shown).toEqual([
    ['5', '1234'],
    ['87', '1234'],
    [none, none],
  ]);
});

test('a score outside all tiers counts as the first tier', () => {
  // 0 lies below the first range and 5000 above the last, and both fall back to tier 1; 1500 lies
  // inside tier 2.
  expect([0, 1500, 5000].map((score) => m.arena_m.getCurCfgByScore(score)?.id)).toEqual([1, 2, 1]);
});

test('an opponent who arrives after the search was cancelled starts no fight', async () => {
  client.line.stubReply(ArenaMsg.REQ_START_PP, {});
  client.line.stubReply(ArenaMsg.REQ_CANCEL_PP, {});

  const onEnemy = vi.fn();
  m.arena_m.send_StartMatch({ onEnemy });
  // Lets the start request be answered first, so that the cancellation meets a search that is
  // already waiting for an opponent.
  await client.idle();
  m.arena_m.send_CancelMatch();
  await client.idle();
  await client.push(ArenaMsg.REQ_INTO_FIGHT, { role_name: 'late' });
  expect([onEnemy.mock.calls.length, m.arena_m.isBattleing]).toEqual([0, false]);
  // The second search proves that the push was ignored because of the cancellation, and not
  // because such pushes are never handled.
  m.arena_m.send_StartMatch({ onEnemy });
  await client.idle();
  await client.push(ArenaMsg.REQ_INTO_FIGHT, { role_name: 'bob' });
  expect([onEnemy.mock.calls.length, m.arena_m.isBattleing]).toEqual([1, true]);
});

test('the overlay reuses the report request that the popup has already sent', async () => {
  client.line.stubReply(ArenaMsg.REQ_FIGHT_COMMAND, {});
  // Deliberately not awaited: the next call has to find this request under way and share its
  // reply, which leaves a single id in the list.
  void m.arena_m.requestFight();
  expect(await m.arena_m.send_Battle_Normal(1)).toBeTruthy();
  expect(sentIds()).toEqual([ArenaMsg.REQ_FIGHT_COMMAND]);
});

test('a friend cannot be challenged during another fight', async () => {
  const { arena_m } = m;
  client.line.stubReply(ArenaMsg.fightFriend, { is_win: 1, role_name: 'bob' });
  arena_m.send_Fight_With_Friend(5);
  await client.idle();
  expect([arena_m.popupType, arena_m.arenaItem.enemyDatas.role_name]).toEqual([ArenaPanel.vs, 'bob']);
  // This view state marks a running fight. The second challenge must end in the tip without a
  // request, so just the first one is on the line.
  override({ main_m: { curViewState: MainViewState.UN_SHOW_ALL } });
  arena_m.send_Fight_With_Friend(5);
  await client.idle();
  expect(sentIds()).toEqual([ArenaMsg.fightFriend]);
  expect(client.showTip).toHaveBeenLastCalledWith('正在战斗中！', 36, true);
});

/**
 * Opens the matching popup on a client with a simulated server. `prepare` stands in for the
 * loading of the fight's files: by default it sends at once, but a test can pass a function that
 * keeps `send` and calls it later.
 */
async function search(prepare = (send: () => void) => send()) {
  client = await openDevelopedClient({}, { main_m: { showMainScene: async () => {}, showMainView: async () => {} } });
  override({ netMgr: { prepare: (_, send) => prepare(send) } });
  await m.arena_m.showPopup(ArenaPanel.matching);
  await client.idle();
  return {
    findRival: async () => {
      // Moves the server 3 seconds ahead and runs one tick of its game, after which a waiting
      // search gets its opponent. The client's own timers do not move.
      client.server.clock.now += 3000;
      passSecond(client.server.game);
      await client.idle();
    },
    searches: () => client.line.bodies(ArenaMsg.REQ_START_PP).length,
  };
}

test('a search does not begin if its popup arrives during another fight', async () => {
  // Simulates another fight. The popup must neither stay open nor send a request.
  override({ main_m: { noField: true } });
  await m.arena_m.showPopup(ArenaPanel.matching);
  await client.idle();
  expect([sentIds(), m.uiMgr.isShowing('ArenaPopup')]).toEqual([[], false]);
});

test('a duel that is called off during its prelude brings the main screen back', async () => {
  await openDevelopedClient();
  // This view serves as the sign of whether the main screen is up.
  const shown = (): boolean => m.uiMgr.isShowing('TopFrameUIView' as ViewName);
  await m.main_m.showMainView(MainViewState.MAIN_CITY);
  await m.arena_m.showPopup(ArenaPanel.vs);
  // Falls between two steps of the prelude: the main screen is set aside at 300 ms, and the arena
  // opens at 1100 ms.
  pass(1000);
  expect(shown()).toBe(false);
  m.uiMgr.hideUI('ArenaPopup');
  // The screen comes back through promises, so it is not there yet right after the hiding.
  await vi.waitFor(() => expect(shown()).toBe(true));
});

test('hiding the search ends it, also after an opponent was found', async () => {
  const { findRival } = await search();
  const onEnemy = vi.fn();
  // An extra listener, independent of the search. It would hear the push even if the search
  // ignored it, so its silence shows that the server has stopped too.
  onPush(ArenaMsg.REQ_INTO_FIGHT, onEnemy);
  m.uiMgr.hideUI('ArenaPopup');
  await client.idle();
  await findRival();
  expect([m.arena_m.isBattleing, m.uiMgr.isShowing('ArenaPopup')]).toEqual([false, false]);
  expect(onEnemy, 'the server searches no longer').not.toHaveBeenCalled();

  await m.arena_m.showPopup(ArenaPanel.matching);
  await client.idle();
  await findRival();
  expect(m.arena_m.isBattleing).toBe(true);
  // Now the opponent is already found, and hiding has to call off the coming fight. The 3000 ms
  // after it give the client's timers time to request the fight if they were still running.
  m.uiMgr.hideUI('ArenaPopup');
  await client.idle();
  pass(3000);
  expect([m.arena_m.isBattleing, sentIds()]).toEqual([false, expect.not.arrayContaining([ArenaMsg.REQ_FIGHT_COMMAND])]);
});

/**
 * Prepares a client whose line can be cut and restored. The fight itself is replaced by stubs that
 * finish at once, so the tests reach the result without playing a battle.
 */
async function openWithCuts() {
  client = await openDevelopedClient({}, { main_m: { showMainScene: async () => {}, showMainView: async () => {} } });
  const { server, idle } = client;
  const cuts = await withCuts(client);
  override({ battle_m: { initPvpCmdFight: async () => {}, stopCommandFight: (done) => done?.() } });
  const passSeconds = async (count: number) => {
    // Goes second by second, the server first and then the client's timers, with `idle` after
    // each, so that messages are handled at the moment they would arrive and not after one big
    // jump.
    for (let second = 0; second < count; second++) {
      server.clock.now += 1000;
      passSecond(server.game);
      await idle();
      pass(1000);
      await idle();
    }
  };
  return { ...cuts, passSeconds };
}

// Each row kills the line at another stage. `isHeard` tells whether the start request reaches the
// server, `seconds` how long the server runs before the cut. The third second is when it finds an
// opponent.
test.each<[when: string, seconds: number, isHeard: boolean]>([
  ['before the server hears of the search', 0, false],
  ['before the page hears that it has begun', 0, true],
  ['while the server searches', 1, true],
  ['as the server finds an opponent', 3, true],
])('a line that dies %s costs one fight', async (_, seconds, isHeard) => {
  const { cut, reconnect, passSeconds } = await openWithCuts();
  const { player, idle, line } = client;
  await m.arena_m.send_ChallengeNum();
  const { challenge_num } = m.arena_m.arenaItem.challengeDatas;

  const session = player.client as Session;
  // Replacing `send` loses what the server says, and replacing `receive` loses what the client
  // says. With 0 seconds and `isHeard` true, the server therefore begins a search of which the
  // page never learns.
  if (seconds === 0) session.send = () => {};
  if (!isHeard) session.receive = () => {};
  await m.arena_m.showPopup(ArenaPanel.matching);
  await idle();
  // From here the server is mute in every case, so an opponent found after 3 seconds is announced
  // to nobody.
  session.send = () => {};
  await passSeconds(seconds);
  await cut();
  await reconnect();
  // Long enough for the search to be repeated, the opponent to be found and the result to appear.
  await passSeconds(20);
  expect(m.arena_m.popupType).toBe(ArenaPanel.victory);
  await m.arena_m.send_ChallengeNum();
  // The counts are fetched anew on both sides of the fight, so the difference is what the server
  // charged, even if the client had sent the search twice.
  expect(challenge_num - m.arena_m.arenaItem.challengeDatas.challenge_num).toBe(1);
  expect(line.bodies(ArenaMsg.REQ_FIGHT_COMMAND)).toHaveLength(1);
});

test('a search whose reply was lost is not repeated inside a fight that another device has begun', async () => {
  const { cut, reconnect, passSeconds } = await openWithCuts();
  const { player, server, idle } = client;
  // The server never hears this client's search, so the request is still waiting for a reply when
  // the line is cut.
  (player.client as Session).receive = () => {};
  await m.arena_m.showPopup(ArenaPanel.matching);
  await idle();
  await cut();

  // A second session of the same account searches and starts a fight. After the reconnect the
  // first client has to join that fight instead of repeating its own search.
  const other = await server.enter(player.account!);
  await other.ask(ArenaMsg.REQ_START_PP, { multi_flag: false });
  server.clock.now += 3000;
  passSecond(server.game);
  await other.ask(ArenaMsg.REQ_FIGHT_COMMAND, {});
  await reconnect();
  await passSeconds(20);
  expect(m.arena_m.popupType).toBe(ArenaPanel.victory);
  await m.arena_m.send_ChallengeNum();
  const { challenge_num, challenge_total } = m.arena_m.arenaItem.challengeDatas;
  // One challenge spent in total. A repeated search would have led to a second fight and a
  // difference of 2.
  expect(challenge_total - challenge_num).toBe(1);
});

test('a search that waits for its files longer than a search may last still finds an opponent', async () => {
  const loading: (() => void)[] = [];
  const { findRival, searches } = await search((send) => void loading.push(send));
  // A minute passes with the request still held back. The popup must stay open, as the time limit
  // of a search does not cover the loading.
  pass(60_000);
  expect(m.uiMgr.isShowing('ArenaPopup')).toBe(true);
  for (const send of loading) send();
  await client.idle();
  await findRival();
  expect([searches(), m.arena_m.isBattleing]).toEqual([1, true]);
});

test('a search that was left while its files were loading begins no fight', async () => {
  const loading: (() => void)[] = [];
  const { findRival } = await search((send) => void loading.push(send));
  // Requests from now on go out at once, such as a cancellation. The held ones stay in `loading`
  // until the loop below releases them.
  override({ netMgr: { prepare: (_, send) => send() } });
  m.uiMgr.hideUI('ArenaPopup');
  await client.idle();
  // The start request goes out after the player has left, so the search it begins must be
  // cancelled and must not lead to a fight.
  for (const send of loading) send();
  await client.idle();
  await findRival();
  pass(3000);
  await client.idle();
  expect([m.arena_m.isBattleing, m.uiMgr.isShowing('ArenaPopup')]).toEqual([false, false]);
  expect(sentIds()).not.toContain(ArenaMsg.REQ_FIGHT_COMMAND);
});

test('a fight whose scene cannot be shown still brings its result, and the next one can begin', async () => {
  const { findRival } = await search();
  // The battle stubs do nothing but report completion, so the result cannot depend on a scene
  // being shown.
  override({ battle_m: { initPvpCmdFight: async () => {}, stopCommandFight: (done) => done?.() } });
  await findRival();
  // Longer than the prelude, which ends at 2100 ms.
  pass(4000);
  await client.idle();
  pass(3000);
  await vi.waitFor(() => expect(m.arena_m.popupType).toBe(ArenaPanel.victory));
  // The flag must be cleared again, or the next search would be taken for one during a fight.
  expect(m.arena_m.isBattleing).toBe(false);
});
