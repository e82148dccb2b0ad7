/*
 * Drives the tactics screens through a test client and compares the requests they send and the
 * texts they show. `know` puts a record straight into the cache, so no server reply is needed;
 * `open` shows the main page, and `requests` reads what the client has sent. The item count
 * `books` decides whether an upgrade is affordable, at a price of 5 per level.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, stage } from '#engine';
import { type Client, openClient, override, pass, press, tapCell } from '#src/game/testClient';
import { type Pt_TacticsPosInfo, TacticsMsg } from '#src/proto';
import { TacticsChangeView } from './TacticsChangeView';
import { TacticsMain } from './TacticsMain';
import { TacticsTip } from './TacticsTip';

/**
 * An item, an attribute and two heroes.
 */
const [BOOK, ATTACK, ANN, BOB] = [9001, 11009, 70, 71];
const [OLD, NEW] = [1, 2];

/**
 * Reads `client` at each call, because every test gets a new one.
 */
const requests = () => client.line.sent;
const itemTip = vi.fn();
/**
 * Read by the bag override below at call time, so a test can change it midway.
 */
let books = 0;

/** Three levels: the last one is a breakthrough. */
const tactic = (type: number) =>
  [1, 2, 3].map((lv) => ({
    id: 100 * type + lv,
    name: `${type}`,
    type,
    icon: '',
    lv,
    break: Number(lv === 3),
    stuff: [[BOOK, 5]] as const,
    attribute_all: [[ATTACK, 10 * lv]] as const,
  }));
/**
 * Makes the tactic with this row id the known and active one. Id 103 is type 1 at level 3.
 */
const know = (id: number, ...pos_info: Pt_TacticsPosInfo[]): void =>
  m.tacTics.cache.updateInfo([{ tactics_id: id, pos_info }], id);

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  books = 5;
  client = await openClient({
    cfg_language: [{ id: 10126, zh: '{0}' }],
    cfg_item: [{ id: BOOK, name: '', src: '', rare: 1 }],
    cfg_attribute: [{ id: ATTACK, display_name: 'AT' }],
    cfg_tactics: [...tactic(OLD), ...tactic(NEW)],
  });
  const hero_list = [ANN, BOB].map((id) => ({ id, hero_id: 1, index_id: id, grade: 1, hero_name: `${id}` }));
  m.role_m.rolesMapInit({ hero_list, military_lv: 1 });
  override({ bag_m: { getBagNumByItemId: () => books } });
  // Gets the real detail view once, then serves it with `items` replaced by a spy, so that opening
  // an item tip can be observed.
  const details = await m.tip_m.showDetail();
  m.tip_m.hideDetail();
  itemTip.mockClear();
  override({ tip_m: { showDetail: async () => Object.assign(details, { items: itemTip }) } });
  // The tactics of these tests exist on the client only.
  client.line.hold();
  m.uiMgr.registUI(TacticsMain);
});

async function open() {
  const { ui } = (await m.uiMgr.showUI(TacticsMain))!;
  pass(20);
  return ui;
}

/** Presses a node, moves by the given offset and releases. */
function drag(node: DisplayNode, right: number, down: number): void {
  const { x, y } = node.localToGlobal({ x: node.width / 2, y: node.height / 2 });
  stage.pointer.press(x, y);
  stage.pointer.move(x + right, y + down);
  stage.pointer.release(x + right, y + down);
}

test('a hero dropped near another position moves there, and the end of a drag does not count as a tap', async () => {
  know(101, { pos_id: 1, hero_id: ANN });
  const { box_pos1, box_pos3, box_pos4 } = await open();
  const [right, down] = [box_pos3.x - box_pos1.x, box_pos3.y - box_pos1.y];
  // A drop 60 off in both directions misses, while one 30 off still counts.
  const missed = 60;
  drag(box_pos1, right + missed, down + missed);
  // Position 4 has no hero, so there is nothing to drag.
  drag(box_pos4, right, down);
  expect(requests()).toEqual([]);
  drag(box_pos1, right + 30, down + 30);
  expect(requests()).toEqual([[TacticsMsg.CS_TATICS_POS_CHANGE, { tactics_id: 101, pos1: 1, pos2: 3 }]]);
  drag(box_pos1, 20, 0);
  // Gives pending promises a turn, so a popup opened by mistake could show before the check.
  await new Promise(setImmediate);
  expect(m.uiMgr.isShowing(TacticsChangeView)).toBe(false);
  press(box_pos1);
  await vi.waitFor(() => expect(m.uiMgr.isShowing(TacticsChangeView)).toBe(true));
});

test('a tactic shows its next level, attributes and cost in each state', async () => {
  const ui = await open();
  const shown = () => {
    pass(20);
    const cell = ui.list_attrs.getCell(0)!;
    const [name, num] = ['name', 'num'].map((child) => (cell.getChildByName(child) as typeof ui.lv_pre).text);
    return [ui.lv_next.text, name, num, ui.list_cost.visible];
  };
  // The target is level 1, so the bonus is 0, the gain 10 and the cost visible.
  expect(shown(), 'locked').toEqual(['', 'AT+0', '10', true]);
  tapCell(ui.list_cost, 0);
  await vi.waitFor(() => expect(itemTip.mock.lastCall?.[0]).toBe(BOOK));
  know(101);
  m.tacTics.updateInfo();
  expect(shown()).toEqual(['LV 2', 'AT+10', '10', true]);
  know(103);
  m.tacTics.updateInfo();
  // Level 3 is the last, so there is no gain and no cost.
  expect(shown(), 'the last level').toEqual(['', 'AT+30', '', false]);
});

test('a level is bought at once, and a breakthrough asks for confirmation', async () => {
  know(101);
  const ui = await open();
  press(ui.btn_upgrade);
  expect([requests(), ui.btn_upgrade.enabled]).toEqual([
    [[TacticsMsg.CS_TATICS_UPGRADE, { old_tactics_id: 101, new_tactics_id: 102 }]],
    false,
  ]);
  // Passes the 2000 ms for which the button stays disabled.
  pass(2100);
  expect(ui.btn_upgrade.enabled).toBe(true);
  // One short of the price, so the item's tip opens instead of a request.
  books = 4;
  press(ui.btn_upgrade);
  await vi.waitFor(() => expect(itemTip).toHaveBeenCalledWith(BOOK, null, true));

  books = 5;
  know(102);
  m.tacTics.updateInfo();
  press(ui.btn_upgrade);
  await vi.waitFor(() => expect(m.uiMgr.isShowing(TacticsTip)).toBe(true));
  press(m.uiMgr.getUI(TacticsTip)!.ui.btn_ok);
  expect([requests().at(-1), m.uiMgr.isShowing(TacticsTip)]).toEqual([
    [TacticsMsg.CS_TATICS_UPGRADE, { old_tactics_id: 102, new_tactics_id: 103 }],
    false,
  ]);
});

test('the chosen hero moves to the chosen position', async () => {
  know(101, { pos_id: 2, hero_id: ANN }, { pos_id: 4, hero_id: BOB });
  const info = m.tacTics.cache.getTacticsByType(OLD)!;
  const { ui } = (await m.uiMgr.showAndUpdateUI(TacticsChangeView, { info, position: 4 }))!;
  pass(20);
  // The order is 2, 4, 1, 3, 5, so position 4 has index 1.
  expect([ui.list_hero.selectedIndex, ui.btn_ok.visible], 'those with a hero come first').toEqual([1, true]);
  const cells = ui.box_pos.children;
  expect(cells.length).toBe(5);
  // The first cell is position 2, which becomes the target.
  press(cells[0]!.findDeep('box_head')!);
  press(ui.btn_ok);
  expect(requests()).toEqual([[TacticsMsg.CS_TATICS_POS_CHANGE, { tactics_id: 101, pos1: 4, pos2: 2 }]]);
  expect(m.uiMgr.isShowing(TacticsChangeView)).toBe(false);

  // Opened without a position, the popup forgets the earlier choice.
  await m.uiMgr.showAndUpdateUI(TacticsChangeView, { info });
  expect([ui.btn_ok.visible, ui.list_hero.selectedIndex]).toEqual([false, -1]);
});
