/*
 * Tests the tower through a test client whose server replies are stubbed. The first tests drive
 * `m.dungons` directly and check its counts, experience and level numbers, along with the requests
 * that it sends. The group for a running climb opens the real battle page on top of a faked fight,
 * and plays out a reconnection or an early exit. The last test covers the digit images alone.
 * Every test starts from a new client, but the stubbed replies stay in force within a test until
 * they are replaced.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { DisplayNode, Image } from '#engine';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import type { FixtureRows } from '#src/config/fixture';
import { LanguageId } from '#src/config/LanguageId';
import { LOGIN_END_EVENT, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { type Client, openClient, override, pass, press } from '#src/game/testClient';
import { TowerMsg } from '#src/proto';
import { DungeonsConst } from './DungeonsConst';

/**
 * Appears both in the `cfg_general` row and as the `tab_id` of the bag item below; the two must
 * agree.
 */
const TICKET = 200142;
const text = (id: number, zh: string) => ({ id, zh });
/**
 * Ids start at 101, so `instance_lv` runs from 1: level 102 has number 2.
 */
const level = (id: number, lv_type: number) => ({
  id,
  instance_tier: 1,
  instance_lv: id - 100,
  lv_type,
  map_afk: 1,
  challenge_time: 60,
  afk_monster: [],
});
const rows: FixtureRows = {
  cfg_instance: [{ instance_type: 1, instance_name: '', challenge_price: [[1, 20]] }],
  cfg_instanceTower: [level(101, 1), level(102, 1), level(103, 2)],
  cfg_general: [{ id: 112, value: TICKET }],
  cfg_language: [
    text(LanguageId.COM_LACKBUYNUM, 'sold out'),
    text(LanguageId.COM_ADDCHALLENGE, 'use {1}'),
    text(LanguageId.COM_LACKDOUBLENUM, 'too few'),
  ],
};

const ticket = { id: 5, tab_id: TICKET };
/**
 * Options of the latest dialog, or undefined if none has opened. With the optional chaining at the
 * call sites, confirming is then a no-op.
 */
const dialog = () => vi.mocked(m.common_tips.showTipsDialog).mock.lastCall?.[0];

const requests = () => client.line.sent.map(([id, body]) => ({ id, ...body }));

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  // Three is the number of challenges wanted at once, against which the cases below set the number
  // left.
  override({ vip: { getCurTimesChallenge: () => 3 }, bag_m: { useBagItem: vi.fn() } });
  vi.spyOn(m.bag_m, 'getBagItemByItemId').mockReturnValue(ticket as never);
  // Only records the calls; the dialog's own code still runs.
  vi.spyOn(m.common_tips, 'showTipsDialog');
});

/**
 * Loads the counts through the real requests. One purchase is allowed in total, so a `buy_num` of
 * 1 means the limit is reached.
 */
async function haveCounts(challenge_num: number, buy_num = 0): Promise<void> {
  client.line.stubReply(TowerMsg.challenges, { challenge_num, challenge_total: 3 });
  client.line.stubReply(TowerMsg.boughtChallenges, { buy_num, buy_total: 1 });
  await Promise.all([m.dungons.send_ChallengeNum(), m.dungons.send_BoughtdNum()]);
}

test('a ticket buys a challenge until the daily limit is reached', async () => {
  await haveCounts(0);
  m.dungons.popupBuyDialog();
  dialog()?.sureBtn?.cb?.();
  expect(m.bag_m.useBagItem).toHaveBeenCalledWith(0, ticket, undefined);
  await haveCounts(0, 1);
  m.dungons.popupBuyDialog();
  expect(client.showTip).toHaveBeenCalledWith('sold out', 26, true);
  // Still the one dialog from the first attempt: the second only led to the tip.
  expect(m.common_tips.showTipsDialog).toHaveBeenCalledTimes(1);
});

test.each([
  ['switched off', false, 1, false],
  ['fewer left than wanted', true, 1, true],
  ['none left', true, 0, false],
  ['enough left', true, 3, false],
])('several challenges at once: %s', async (_, isAutoAction, left, isWarned) => {
  await haveCounts(left);
  m.dungons.timesChanges = { type: EVipFunction.TIMES_CHANGE, isAutoAction, percent: 3 };
  // Not awaited, because in the warned case the request goes out only after the dialog is
  // confirmed below.
  m.dungons.send_EnterBattle(1);
  // With 3 wanted, only 1 left triggers the warning. With 0 left there is none, although the
  // setting is on.
  expect(dialog()?.content).toBe(isWarned ? 'too few' : undefined);
  dialog()?.sureBtn?.cb?.();
  await client.idle();
  // All four cases end in the same request, whose flag follows the setting and not the number
  // left.
  expect(requests().at(-1)).toEqual({ id: TowerMsg.start, instance_tier: 1, is_open_vip_challage: isAutoAction });
});

test('the climb continues at the level from the server, and ends at the last one even after a refusal', async () => {
  client.line.stubReply(TowerMsg.start, { instance_id: 101, total_exp: 4 });
  client.line.stubReply(TowerMsg.settleFloor, { next_instance_id: 103, total_exp: 9 });
  // A number in place of a reply body plays the refusal.
  client.line.stubReply(TowerMsg.settleRewardFloor, 6);
  client.line.stubReply(TowerMsg.leave, {});
  const { dungons } = m;
  dungons.send_EnterBattle(1);
  await vi.waitFor(() => expect(dungons.reward.total_exp).toBe(4));
  dungons.addExp(2);
  // 4 from the start plus 2 added make 6. No row precedes 101, so no level counts as passed yet.
  expect([dungons.exp, dungons.passNum, dungons.isNormalPass]).toEqual(['6', 0, true]);
  await dungons.send_Recive_Normal(101);
  // The server's total of 9 replaces the local 6 and is not added to it. The next level is 103, so
  // the last cleared one is 102, which has number 2.
  expect([dungons.exp, dungons.passNum, dungons.isNormalPass]).toEqual(['9', 2, false]);
  dungons.addExp(2);
  dungons.dropKills();
  // The 2 added since the last settlement are taken back, from 11 to 9.
  expect(dungons.exp, 'without the kills of a level that the player leaves').toBe('9');
  await dungons.send_Recive_Reward(103);
  expect(dungons.reward.is_over).toBe(true);
  await dungons.send_Exit();
  expect(dungons.reward.is_over).toBe(false);
});

test('winning the last level counts as passing all of them', async () => {
  client.line.stubReply(TowerMsg.start, { instance_id: 103 });
  client.line.stubReply(TowerMsg.fightRewardFloor, { war_command: { war_res: 1, war_heros: [], bs: [] } });
  client.line.stubReply(TowerMsg.settleRewardFloor, { total_exp: 9 });
  const { dungons } = m;
  dungons.send_EnterBattle(1);
  await client.idle();
  await dungons.send_Battle_Reward(103);
  // Winning the fight alone does not move the climb on; that happens when the level is settled.
  expect(dungons.passNum).toBe(2);
  await dungons.send_Recive_Reward(103);
  // `passNum` looks at the row before the current level, so a result of 3 means that the climb now
  // points past 103, to an id without a row.
  expect(dungons.passNum).toBe(3);
});

test('a climb interrupted by a lost connection resumes after the login', async () => {
  client.line.stubReply(TowerMsg.start, { instance_id: 102 });
  // Keeps the battle page from opening, since only the call matters here.
  vi.spyOn(m.uiMgr, 'showUI').mockResolvedValue(undefined);
  await client.push(TowerMsg.resumed, { instance_id: 102, war_command: { war_res: 1, war_heros: [], bs: [] } });
  // The push alone sends nothing: the climb is fetched only once the login has ended.
  expect([m.YMain.isReconnect, requests().length]).toEqual([true, 0]);
  m.gEventMgr.event(LOGIN_END_EVENT);
  await vi.waitFor(() => expect(m.uiMgr.showUI).toHaveBeenCalledWith('DungeonsBattle'));
  expect(m.dungons.battleCommand?.war_res).toBe(1);
});

describe('during a climb', () => {
  const report = { war_res: 1, war_heros: [], bs: [] };
  const initClimbFight = vi.fn(async () => {});
  /** Ends the fight on screen. */
  let end: (() => void) | undefined;

  beforeEach(async () => {
    // The mock is shared by the whole group, and the last test counts its calls.
    initClimbFight.mockClear();
    override({
      battle_m: {
        initClimbFight,
        // Keeps the callback, so that each test decides when the fight ends.
        startClimbFight: (_, onEnd) => {
          end = onEnd;
        },
        // Both stops report completion at once, as no real fight has to wind down.
        stopClimbFight: (done) => void done?.(),
        stopCommandFight: (done) => void done?.(),
        cmdFightCtrl: { isFightEnd: true, isReady: true } as never,
      },
    });
    client.line.stubReply(TowerMsg.start, { instance_id: 101 });
    client.line.stubReply(TowerMsg.fightFloor, { war_command: report });
    await m.dungons.send_EnterBattle(1);
    await m.uiMgr.showUI('DungeonsBattle');
    await client.idle();
    pass(8000);
    expect(initClimbFight).toHaveBeenLastCalledWith(101, true, true, []);
    // From here on, asking for the climb again returns 102, as if another device had moved it
    // ahead.
    client.line.stubReply(TowerMsg.start, { instance_id: 102 });
  });

  const logIn = async (isRunning = true): Promise<void> => {
    // The push must come before the event. The page stores the pushed climb and reads it when the
    // event arrives; without one, it takes the climb as ended.
    if (isRunning) await client.push(TowerMsg.resumed, { instance_id: 102, war_command: report });
    m.gEventMgr.event(RECONNECTED_EVENT);
    await client.idle();
  };

  test('the page goes on at the level that another device has reached', async () => {
    await logIn();
    await vi.waitFor(() => expect(initClimbFight).toHaveBeenLastCalledWith(102, false, true, []));
  });

  test('the same holds if the level has ended on this page too', async () => {
    client.line.stubReply(TowerMsg.settleFloor, { res: { result: 2 } });
    // The lost connection has taken the request along.
    vi.spyOn(m.netMgr, 'isWaiting').mockImplementation((...ids) => ids.includes(TowerMsg.settleFloor));
    client.line.hold();
    end!();
    await logIn();
    // The single start request is the one from the setup, so the page has not followed the other
    // device yet.
    expect(client.line.bodies(TowerMsg.start), 'before the reply to that').toHaveLength(1);
    await client.line.release();
    await vi.waitFor(() => expect(initClimbFight).toHaveBeenLastCalledWith(102, false, true, []));
  });

  test('whoever leaves before the next level has arrived sees none behind his result', async () => {
    client.line.stubReply(TowerMsg.settleFloor, { next_instance_id: 102 });
    end!();
    await client.idle();
    // Holds back the next level's reply, so that the player can leave before it arrives.
    client.line.hold();
    pass(1500);
    press(m.uiMgr.getUI('DungeonsBattle')!.ui.btn_exit);
    dialog()?.sureBtn?.cb?.();
    await client.line.release();
    pass(1000);
    await client.idle();
    expect(client.line.sent.at(-1)?.[0]).toBe(TowerMsg.leave);
    // The only call is the one for level 101; the late reply has started no fight.
    expect(initClimbFight).toHaveBeenCalledOnce();
  });

  test('the page leaves a climb that another device has ended', async () => {
    await logIn(false);
    expect(m.uiMgr.isShowing('DungeonsBattle')).toBe(false);
  });
});

test('a number is shown as up to two digit images', () => {
  const box = new DisplayNode();
  const digits = [0, 1].map(() => box.addChild(Object.assign(new Image(), { width: 10, height: 20 })));
  const shown = (words: string) => {
    DungeonsConst.setImgNum(box, words);
    // Gives false for a hidden image, otherwise its position and the character before a
    // four-character ending such as ".png", which is the digit.
    return digits.map(({ visible, skin, x }) => visible && [skin.at(-5), x]);
  };
  expect(shown('7')).toEqual([['7', 25], false]);
  // There are only two images, so the third digit is dropped.
  expect(shown('123')).toEqual([
    ['1', 5],
    ['2', 40],
  ]);
});
