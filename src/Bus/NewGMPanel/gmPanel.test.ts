/*
 * Drives the GM panel with key events and button presses on a test client, then checks the
 * requests, tips and game state that follow. `openPanel` passes an extra command line when it
 * opens the client and enters through the Tab key; the first test opens a client without that
 * line, and there the keys have no effect.
 */
import { expect, test, vi } from 'vitest';
import { type List, NodeEvent, stage } from '#engine';
import { openClient, pass, press } from '#src/game/testClient';
import { GmMsg } from '#src/proto';
import { KeyCode } from './KeyCode';
import { NewGMPanelUIView } from './NewGMPanelUIView';

const NANO = 200102;
const BAD = 'gm指令错误！';

/**
 * Returns the event so that a test can ask its `preventDefault` spy whether a handler took the
 * key. `repeat` is false because the module ignores repeated Tab events.
 */
function key(keyCode: KeyCode, kind: string = NodeEvent.KEY_DOWN) {
  const event = { keyCode, repeat: false, preventDefault: vi.fn() };
  stage.event(kind, event);
  return event;
}

function tapRow(list: List, index: number): void {
  pass(40);
  press(list.getCell(index)!);
}

async function openPanel() {
  const client = await openClient({}, {}, ['open_function 380101']);
  expect(key(KeyCode.KC_TAB).preventDefault).toHaveBeenCalled();
  await client.idle();
  const { ui } = m.uiMgr.getUI(NewGMPanelUIView)!;
  const send = async (line: string): Promise<void> => {
    ui.chat_input.text = line;
    press(ui.chat_send);
    await client.idle();
  };
  return { ...client, ui, send };
}

test('the keys do nothing unless the server allows GM commands', async () => {
  const { idle } = await openClient();
  key(KeyCode.KC_CONTROL);
  expect(key(KeyCode.KC_TAB).preventDefault).not.toHaveBeenCalled();
  await idle();
  expect([m.gm_m.GetState(), m.uiMgr.isShowing(NewGMPanelUIView)]).toEqual([false, false]);
});

test('a tester finds an item by name and grants it', async () => {
  const { ui, idle, tips } = await openPanel();
  const before = m.bag_m.getNumByTabId(NANO);
  press(ui.selectGMItem);
  tapRow(ui.gmItemList, 1);
  expect(ui.gmDesc.text).toBe('必要参数： 物品id 数量');
  // A lone bracket is an invalid regular expression, so the search has to end with a hidden result
  // box instead of an exception.
  ui.param1.text = '(';
  press(ui.searchBtn);
  expect(ui.box_search.visible).toBe(false);
  ui.param1.text = '^纳米材';
  press(ui.searchBtn);
  tapRow(ui.searchList, 0);
  ui.param2.text = '5';
  press(ui.upBtn);
  await idle();
  expect(m.bag_m.getNumByTabId(NANO)).toBe(before + 5);
  expect(tips()).toContain('gm指令已执行！');
});

test('the develop command gives a player heroes, levels and late functions without a reload', async () => {
  const { ui, idle } = await openPanel();
  const BARRIER_VIEW = 392901;
  expect(m.YMain.get_is_open(BARRIER_VIEW)).toBe(false);
  press(ui.selectGMItem);
  tapRow(ui.gmItemList, 0);
  press(ui.upBtn);
  await idle();
  expect([m.role_m.getRolesNum(), m.role_m.tallestLevel, m.YMain.get_is_open(BARRIER_VIEW)]).toEqual([5, 60, true]);
  // Depends on `sendGmLine` asking for the battle id after a success.
  expect(m.battle_m.getCurBattleId()).toBe(m.st.getMainline_arr().at(-1)?.id);
});

test('typed lines are checked before they are sent, and refusals are shown', async () => {
  const { send, line, tips } = await openPanel();
  // Each row holds the typed line, the request body and the tip. The first line is dropped
  // silently by the parser; the next two fail the number checks, as NaN is neither a given id nor
  // `>= 0`. The last two reach the server, which refuses them.
  for (const [typed, sent, tip] of [
    ['get_item 5', undefined, undefined],
    ['get_item x 5', undefined, BAD],
    ['get_gene 41002,x 1', undefined, BAD],
    ['nothing 3,2,7 1', { mg_name: 'nothing', id: 3, start_lv: 2, lv: 7, num: 1 }, BAD],
    ['get_item 100101 200', { mg_name: 'get_item', id: 100101, start_lv: 0, lv: 1, num: 200 }, m.st.errorCodeTips(25)],
  ] as const) {
    // Forgets the requests of earlier rows, so that index 0 below belongs to this line.
    line.forget();
    await send(typed);
    expect([line.bodies(GmMsg.GMProto)[0], tips()[0]], typed).toEqual([sent, tip]);
  }
});

test('Ctrl counts only while it is held and the window keeps the focus', async () => {
  await openPanel();
  // Ctrl is pressed anew for both ways of releasing it, so the second cannot pass on the strength
  // of the first.
  for (const release of [() => key(KeyCode.KC_CONTROL, NodeEvent.KEY_UP), () => stage.event(NodeEvent.FOCUS_CHANGE)]) {
    key(KeyCode.KC_CONTROL);
    expect(m.gm_m.GetState()).toBe(true);
    release();
    expect(m.gm_m.GetState()).toBe(false);
  }
});
