import { beforeEach, expect, test, vi } from 'vitest';
import { DisplayNode, Image } from '#engine';
import { openPlayer, push, showTip } from '#src/Bus/Main/testPlayer';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import type { FixtureRows } from '#src/config/fixture';
import { LanguageId } from '#src/config/LanguageId';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import type { Draft, Replies } from '#src/proto';
import { DungeonsConst } from './DungeonsConst';
import { DungeonsModule } from './DungeonsModule';

const TICKET = 200142;
const text = (id: number, zh: string) => ({ id, zh });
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

type Ids = 10190001 | 10190002 | 10190003 | 10190005 | 10190007 | 10190008 | 10190012;
/** What the server answers. */
let replies: { readonly [Id in Ids]?: Draft<Replies[Id]> };
const asked: object[] = [];
const fine = { result: 1 };
const ticket = { id: 5, tab_id: TICKET };
const dialog = () => vi.mocked(m.common_tips.showTipsDialog).mock.lastCall?.[0];

beforeEach(() => {
  openPlayer(rows);
  asked.length = 0;
  replies = {};
  Object.assign(m, {
    common_tab: { refreshETabViewBtns: vi.fn(), registETabBtn: vi.fn() },
    bag_m: { getBagItemByItemId: vi.fn(() => ticket), useBagItem: vi.fn() },
    vip: { getCurTimesChallenge: () => 3 },
    dungons: new DungeonsModule(),
  });
  vi.spyOn(m.netMgr, 'request').mockImplementation(((id: Ids, body: object, done?: (response: object) => void) => {
    asked.push({ id, ...body });
    const data = replies[id];
    if (data) done?.({ isHttp: false, route: String(id), data });
  }) as never);
});

async function haveCounts(challenge_num: number, buy_num = 0): Promise<void> {
  replies = {
    ...replies,
    10190001: { res: fine, challenge_num, challenge_total: 3 },
    10190002: { res: fine, buy_num, buy_total: 1 },
  };
  await Promise.all([m.dungons.send_ChallengeNum(), m.dungons.send_BoughtdNum()]);
}

test('a ticket pays for a challenge, unless no more can be had today', async () => {
  await haveCounts(0);
  m.dungons.popupBuyDialog();
  dialog()?.sureBtn?.cb?.();
  expect(m.bag_m.useBagItem).toHaveBeenCalledWith(0, ticket, undefined);
  await haveCounts(0, 1);
  m.dungons.popupBuyDialog();
  expect(showTip).toHaveBeenCalledWith('sold out', 26, true);
  expect(m.common_tips.showTipsDialog).toHaveBeenCalledTimes(1);
});

test.each([
  ['off', false, 1, false],
  ['more than are left', true, 1, true],
  ['none left', true, 0, false],
  ['enough left', true, 3, false],
])('several challenges at once, %s', async (_, isAutoAction, left, isWarned) => {
  await haveCounts(left);
  m.dungons.timesChanges = { type: EVipFunction.TIMES_CHANGE, isAutoAction, percent: 3 };
  m.dungons.send_EnterBattle(1);
  expect(dialog()?.content).toBe(isWarned ? 'too few' : undefined);
  dialog()?.sureBtn?.cb?.();
  expect(asked.at(-1)).toEqual({ id: 10190003, instance_tier: 1, is_open_vip_challage: isAutoAction });
});

test('the climb goes on where the server says, and is over at its last level whatever the answer', async () => {
  replies = {
    10190003: { res: fine, instance_id: 101, total_exp: 4 },
    10190005: { res: fine, next_instance_id: 103, total_exp: 9 },
    10190008: { res: { result: 6 } },
    10190012: { res: fine },
  };
  const { dungons } = m;
  dungons.send_EnterBattle(1);
  await vi.waitFor(() => expect(dungons.reward.total_exp).toBe(4));
  dungons.addExp(2);
  expect([dungons.exp, dungons.passNum, dungons.isNormalPass]).toEqual(['6', 0, true]);
  await dungons.send_Recive_Normal(101);
  expect([dungons.exp, dungons.passNum, dungons.isNormalPass]).toEqual(['9', 2, false]);
  await dungons.send_Recive_Reward(103);
  expect(dungons.reward.is_over).toBe(true);
  await dungons.send_Exit();
  expect(dungons.reward.is_over).toBe(false);
});

test('who has won the last level has passed them all', async () => {
  replies = {
    10190003: { res: fine, instance_id: 103 },
    10190007: { res: fine, war_command: { war_res: 1, war_heros: [], bs: [] } },
    10190008: { res: fine, total_exp: 9 },
  };
  const { dungons } = m;
  dungons.send_EnterBattle(1);
  await dungons.send_Battle_Reward(103);
  expect(dungons.passNum).toBe(2);
  await dungons.send_Recive_Reward(103);
  expect(dungons.passNum).toBe(3);
});

test('a climb that was cut off goes on once the game is up', async () => {
  replies = { 10190003: { res: fine, instance_id: 102 } };
  m.netMgr.getNet().isConnected = true;
  m.dungons.receive_Disconnect();
  push(10190010, { instance_id: 102, war_command: { war_res: 1, war_heros: [], bs: [] } });
  expect([m.YMain.isReconnect, asked.length]).toEqual([true, 0]);
  m.gEventMgr.event(LOGIN_END_EVENT);
  await vi.waitFor(() => expect(m.uiMgr.showUI).toHaveBeenCalledWith('DungeonsBattle'));
  expect(m.dungons.battleCommand?.war_res).toBe(1);
});

test('up to two digits are pictures', () => {
  const box = new DisplayNode();
  const digits = [0, 1].map(() => box.addChild(Object.assign(new Image(), { width: 10, height: 20 })));
  const shown = (words: string) => {
    DungeonsConst.setImgNum(box, words);
    return digits.map(({ visible, skin, x }) => visible && [skin.at(-5), x]);
  };
  expect(shown('7')).toEqual([['7', 25], false]);
  expect(shown('123')).toEqual([
    ['1', 5],
    ['2', 40],
  ]);
});
