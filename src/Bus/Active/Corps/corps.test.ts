/*
 * Checks the Corps page against a test server whose state is prepared by commands: the standing
 * texts, the countdown, the change to the next settlement and the button to the stages. openPage()
 * waits for the reply and lets a moment pass before the labels are read. One test holds the line,
 * so that the reply comes after the window has closed.
 */
import { expect, test, vi } from 'vitest';
import { passSecond } from '#server/game/moments';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, openDevelopedClient, override, pass, press, textsOf } from '#src/game/testClient';
import { MailMsg } from '#src/proto';
import { CorpsView } from './CorpsView';

/** Row of cfg_mail. */
const AWARD_MAIL = 147;

async function openPage({ idle }: Client) {
  await m.active_m.showCorpsView();
  await idle();
  pass(40);
  return m.uiMgr.getUI(CorpsView)!.ui;
}

// The three commands lead to the three texts of standingText(): not taking part, ahead of a share
// of the players, and first.
test.each([
  ['open_function 382012', /^未参加$/],
  ['pass_stage 4', /^超过[1-9]\d\.\d\d%$/],
  ['develop', /^第一名$/],
])('after "%s" the page shows %s and counts down to the first settlement', async (command, standing) => {
  const client = await openClient({}, {}, [command]);
  expect(m.active_m.corpsRedDot()).toBe(true);
  const ui = await openPage(client);
  expect(ui.txt_rank.text).toMatch(standing);
  expect(ui.txt_settlement.text).toBe('2日结算');
  expect(ui.txt_time.text).toMatch(/^剩余时间：\d\d:\d\d:\d\d$/);
  // Fetching the rankings for the page has cleared the red dot that the opening of the campaign
  // set.
  expect(m.active_m.corpsRedDot()).toBe(false);
  await m.active_m.reqRank();
  expect(m.map.rank).toBe(CorpsView.data[0]?.info.rank);
});

test('a settlement mails its award once, and the page moves on to the next one', async () => {
  const client = await openDevelopedClient();
  const awards = async () => {
    const { mail_list } = await ask(MailMsg.CS_GET_MAIL_LIST_INFO, { id: 1 });
    return mail_list.filter(({ config_id }) => config_id === AWARD_MAIL).length;
  };
  // The first settlement ends here, and the server mails its award in the tick that follows.
  await client.gm('pass_time 2');
  passSecond(client.server.game);
  const ui = await openPage(client);
  expect(await awards()).toBe(1);
  expect(ui.txt_settlement.text).toBe('5日结算');
  // A finished settlement can still be viewed through its tab, with its final standing and leader.
  press(ui.list_tab.getCell(0)!);
  pass(40);
  expect([ui.txt_time.text, ui.txt_rank.text]).toEqual(['活动已结束', '第一名']);
  expect(textsOf(ui.list_award.getCell(0)!)).toEqual(expect.arrayContaining(['第1名', '安安']));
});

test('a page whose reply comes after its window has closed stays hidden', async () => {
  const { line, idle } = await openDevelopedClient();
  line.hold();
  // Not awaited, since the held reply would keep the promise open while the window is closed.
  void m.active_m.showCorpsView();
  await idle();
  m.common_tab.hideETabView();
  await line.release();
  expect(m.uiMgr.isShowing(CorpsView)).toBe(false);
});

test('the challenge button leads to the next stage, also from the field', async () => {
  const client = await openClient({}, {}, ['pass_stage 4', 'open_function 382012']);
  const goMatchDetailsUI = vi.fn();
  // The battle entry is replaced by a spy, so the test sees the call without starting a battle.
  override({ battle_m: { goMatchDetailsUI } });
  press((await openPage(client)).btn_go);
  expect(goMatchDetailsUI).toHaveBeenCalled();
});

test('once all stages are passed, the way to them leaves the page open', async () => {
  const client = await openDevelopedClient();
  press((await openPage(client)).btn_go);
  await client.idle();
  // With no stage left, the player gets a tip and the page is not closed.
  expect([client.tips(), m.uiMgr.isShowing(CorpsView)]).toEqual([['已通关'], true]);
});
