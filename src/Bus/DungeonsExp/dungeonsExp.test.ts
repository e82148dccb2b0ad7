/*
 * Exercises the rating, amount formatting and layer choice as plain functions, and the dungeon
 * module and battle view through a test client with stubbed replies. Before a test runs, a new
 * client is opened on the same small config tables and parts of the global `m` are overridden. A
 * test stubs the replies it needs, triggers the requests, then checks the messages sent, the tips
 * or the views on screen. The counts are requested as a side effect of `displayRedDot`, so tests
 * that need them wait for the reply.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import { BrushMonsterBattle } from '#src/battle/field/BrushMonsterBattle';
import type { FixtureRows } from '#src/config/fixture';
import { LanguageId } from '#src/config/LanguageId';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { DateUtil } from '#src/framework/time/DateUtil';
import { type Client, openClient, override, pass, press } from '#src/game/testClient';
import { BagMsg, ExpDungeonMsg } from '#src/proto';
import { DungeonsExpBattle } from './DungeonsExpBattle';
import { DungeonsExpPopup } from './DungeonsExpPopup';
import { DungeonsExpRating, rateRun } from './DungeonsExpRating';
import { DungeonsExpUtil } from './DungeonsExpUtil';
import { ownLayer } from './expLayers';

const text = (id: number, zh: string) => ({ id, zh });
/**
 * In `rows` the two level ranges meet at 10, which lets a test check which layer owns a shared
 * boundary.
 */
const layer = (id: number, open: number, close: number) => ({
  id,
  map_afk: 1,
  challenge_time: 60,
  afk_monster: [[1, 1, 1]],
  open_lv: [1, open] as const,
  close_lv: [1, close] as const,
});
const rows: FixtureRows = {
  cfg_instance: [
    {
      instance_type: 13,
      instance_name: '',
      challenge_cd: 100,
      award_buy: [1, 50],
      challenge_price: [
        [1, 20],
        [2, 50],
      ],
    },
  ],
  cfg_general: [{ id: 34, value: 2 }],
  cfg_instanceBrushMonster: [layer(1, 5, 10), layer(2, 10, 20)],
  cfg_language: [
    text(LanguageId.COM_BUYCHALLENGE, "[color='#2CE402']{0}[-]"),
    text(LanguageId.COM_MILLION, 'w'),
    text(LanguageId.COM_BILLION, 'y'),
    text(LanguageId.COM_LACKDIAMON, 'too dear'),
    text(LanguageId.DUN_EXP_COOLTIME, 'too soon'),
  ],
};

/**
 * Flattens the id and body into one object so that a test can match both at once. A body field
 * named `id` would replace the message id here.
 */
const requests = () => client.line.sent.map(([id, body]) => ({ id, ...body }));

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  // Redrawing the button evaluates the red dot again, as in the game. The test on refused counts
  // needs this loop to show that a redraw sends no second request.
  override({
    YMain: {
      // A getter, because later tests change the balance through a spy on its `get` access.
      get Diamond() {
        return 0;
      },
    },
    main_m: { updateBtnById: () => void m.dungeons_exp_m.displayRedDot() },
  });
  // The spy still runs the real dialog code; it just records the content passed in.
  vi.spyOn(m.common_tips, 'showTipsDialog');
});

/**
 * `buy_num` 5 lies beyond the two entries of `challenge_price`, which the price test relies on.
 */
const counts = { challenge_num: 2, challenge_total: 3, buy_num: 5, buy_total: 6 };

test.each([
  [2, 'F', 1, 1, false],
  [5, 'E', 1, 5, false],
  [10, 'D', 2, 10, false],
  [25, 'C', 3, 5, false],
  [30, 'SSS', 3, 0, true],
] as const)('%i kills are rated %s', (kills, letter, exp, missing, isOverkill) => {
  // A tier is its first kill count, its end (exclusive) and its experience. So 10 kills fall into
  // the second tier, worth 2, with 20 - 10 = 10 missing to the next. Below the first tier, 2 kills
  // still earn 1 and miss 3 - 2 = 1. At 30, the end of the last tier, nothing is missing and the
  // run counts as overkill.
  const tiers = [
    [3, 10, 1],
    [10, 20, 2],
    [20, 30, 3],
  ];
  expect(rateRun(tiers, kills)).toEqual({ rating: DungeonsExpRating[letter], exp, missing, isOverkill });
});

test('large amounts of experience are shortened with a unit', () => {
  // The unit is chosen before rounding: 99,999,999 is still below the larger unit, so it becomes
  // 10000w and not 1y. 15,000 is 1.5w and rounds up to 2w. Beyond the largest unit the number
  // simply grows.
  const written = [9999, 15_000, 99_999_999, 2.4e8, 5e12].map((exp) => DungeonsExpUtil.formatExp(exp));
  expect(written).toEqual(['9999', '2w', '10000w', '2y', '50000y']);
});

test('the layer follows from the levels of the heroes', () => {
  const ids = [4, 5, 10, 20].map((own) => {
    // Stands for heroes of level `own`. The opening level is inclusive and the closing one
    // exclusive: 10 leaves layer 1 for layer 2, and 20 is past both.
    override({ role_m: { lvLimit: (asked: number) => own >= asked } });
    return ownLayer()?.id;
  });
  expect(ids).toEqual([undefined, 1, 2, undefined]);
});

test('counts that the server refuses are requested once, though each reply redraws the red dot', async () => {
  expect(m.dungeons_exp_m.displayRedDot()).toBe(false);
  // No reply is stubbed for the counts, so the request fails. Waiting until idle gives a repeated
  // request the chance to show up in the next check.
  await client.idle();
  expect(requests()).toHaveLength(1);
});

test("a run counts kills with the world level's bonus, reports whole points and starts a cooldown", async () => {
  client.line.stubReply(BagMsg.CS_GET_WORD_LIST, { ratio: 15_000 });
  // Entry times are server times in seconds, hence the division. An entry made just now puts the
  // player inside the cooldown of 100 set in `rows`.
  const now = Math.floor(DateUtil.serverTime / 1000);
  // A copy, so that counting down a kept reply cannot change `counts` for later tests.
  client.line.stubReply(ExpDungeonMsg.challenges, { ...counts });
  client.line.stubReply(ExpDungeonMsg.enter, { enter_time: now });
  client.line.stubReply(ExpDungeonMsg.finish, { total_exp: 9, old_max_exp: 5 });
  const { dungeons_exp_m } = m;
  dungeons_exp_m.displayRedDot();
  // The run must not start before the counts have arrived, or there would be no 2 to count down to
  // the 1 checked below.
  await vi.waitFor(() => expect(dungeons_exp_m.displayRedDot()).toBe(true));
  await dungeons_exp_m.send_EnterBattle(2, 1);
  for (const exp of [3, 4]) dungeons_exp_m.addExp(exp);
  // The ratio is in ten-thousandths, so 15,000 multiplies by 1.5: (3 + 4) * 1.5 = 10.5.
  expect(dungeons_exp_m.reward).toMatchObject({ total_exp: 10.5, kill_monster_num: 2 });
  await dungeons_exp_m.send_Fight_over();
  // The fraction is dropped from the report, 10.5 becoming 10. Afterwards the server's 9 replaces
  // the client's count, and it is a record because it exceeds 5.
  expect(requests().at(-1)).toEqual({ id: ExpDungeonMsg.finish, client_exp: 10 });
  expect(dungeons_exp_m.reward).toMatchObject({ total_exp: 9, is_over: true, isNewRecord: true });
  expect([dungeons_exp_m.challenge.challenge_num, dungeons_exp_m.isCoolTime]).toEqual([1, true]);
  await dungeons_exp_m.send_EnterBattle(2, 1);
  expect(client.showTip).toHaveBeenCalledWith('too soon', 26, true);
  // The last message is still the report of the first run, so the refused entry never reached the
  // server.
  expect(requests().at(-1)).toMatchObject({ id: ExpDungeonMsg.finish });
});

test('the last price applies beyond the list, in red if the player cannot afford it', async () => {
  client.line.stubReply(ExpDungeonMsg.challenges, { ...counts });
  m.dungeons_exp_m.displayRedDot();
  await vi.waitFor(() => expect(m.dungeons_exp_m.challenge.buy_num).toBe(5));
  const question = () => {
    m.dungeons_exp_m.popupBuyDialog();
    return vi.mocked(m.common_tips.showTipsDialog).mock.lastCall?.[0].content;
  };
  // With `buy_num` at 5 the last listed price, 50, still applies, and a balance of 0 cannot pay
  // it.
  expect(question()).toContain("[color='#FD3F3F']50[-]");
  // Exactly the price is enough to turn the number green.
  vi.spyOn(m.YMain, 'Diamond', 'get').mockReturnValue(50);
  expect(question()).toContain("[color='#2CE402']50[-]");
});

test('extra experience needs diamonds, by the check of the client and of the server', async () => {
  expect(await m.dungeons_exp_m.send_GetAgain()).toBe(false);
  // With no diamonds the client refuses by itself and sends nothing.
  expect(requests()).toEqual([]);
  // 60 covers the price of 50, so this time the request goes out and the refusal comes from the
  // stubbed reply. Both paths show the same tip.
  vi.spyOn(m.YMain, 'Diamond', 'get').mockReturnValue(60);
  client.line.stubReply(ExpDungeonMsg.buyExtraExp, 8);
  expect(await m.dungeons_exp_m.send_GetAgain()).toBe(false);
  expect(client.showTip.mock.calls.map(([words]) => words)).toEqual(['too dear', 'too dear']);
});

/** Shows a run whose fight has begun, and returns what ends it. */
async function beginFight(): Promise<() => void> {
  // Does nothing until `start` runs and stores its resolver here. The function returned below
  // therefore reads `end` when called, not when it is created.
  let end = () => {};
  const start = () => new Promise<void>((resolve) => (end = resolve));
  const acts = { init: async () => true, start, stopFight() {}, exitFight() {} };
  // Replaces just these four methods on a real instance, so the fight lasts until the test
  // resolves it.
  const brushFight = Object.assign(new BrushMonsterBattle(), acts);
  override({
    maincity_m: { hide() {} },
    battle_m: { hide: async () => {}, stopAllFieldFight: async () => {}, brushFight },
  });
  await m.uiMgr.showUI(DungeonsExpBattle);
  await client.idle();
  // Lets the time before the fight pass, so that `start` has been called and `end` can finish the
  // run.
  pass(5000);
  return () => end();
}

test('the question whether to leave does not cover the result', async () => {
  const end = await beginFight();
  press(m.uiMgr.getUI(DungeonsExpBattle)!.ui.btn_exit);
  await client.idle();
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2)).toBe(true);
  client.line.stubReply(ExpDungeonMsg.finish, { total_exp: 9 });
  // The fight ends while the question is still open, which is the overlap under test.
  end();
  await client.idle();
  pass(1000);
  await client.idle();
  expect([DungeonsExpPopup, TipsDialogUIViewV2].map((view) => m.uiMgr.isShowing(view))).toEqual([true, false]);
});

test.each(['at the reconnect', 'at its end'])('a run that another device has interrupted closes %s', async (moment) => {
  const showMainScene = vi.fn(async () => {});
  override({ main_m: { showMainScene, updateBtnById() {} }, YMain: { isLoginEnd: true } });
  // The same entry time as in the reply to `enter`, so at the first reconnect the server still
  // knows this run.
  client.line.stubReply(ExpDungeonMsg.challenges, { ...counts, enter_time: 5 });
  client.line.stubReply(ExpDungeonMsg.enter, { enter_time: 5 });
  m.dungeons_exp_m.displayRedDot();
  await m.dungeons_exp_m.send_EnterBattle(2, 1);
  const end = await beginFight();
  m.gEventMgr.event(RECONNECTED_EVENT);
  await client.idle();
  expect(m.uiMgr.isShowing(DungeonsExpBattle), 'the run still counts').toBe(true);

  // An entry time of 0 no longer matches the run's 5, which tells the client that its run is void.
  // The report is refused as well, covering the case where the fight ends before a reconnect.
  client.line.stubReply(ExpDungeonMsg.challenges, { ...counts, enter_time: 0 });
  client.line.stubReply(ExpDungeonMsg.finish, 28);
  if (moment === 'at its end') end();
  else m.gEventMgr.event(RECONNECTED_EVENT);
  await client.idle();
  const isShowing = [DungeonsExpBattle, DungeonsExpPopup, TipsDialogUIViewV2].map((view) => m.uiMgr.isShowing(view));
  // A dialog takes the place of the result popup, and the player returns to the main scene a
  // single time.
  expect(isShowing).toEqual([false, false, true]);
  expect(showMainScene).toHaveBeenCalledOnce();
});
