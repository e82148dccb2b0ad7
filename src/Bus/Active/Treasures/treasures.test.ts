/*
 * Plays the treasure board, the merchant and the caves through a test client. Some steps press the
 * real views, to check what a player sees and that double taps cost nothing. Others send messages
 * directly with `ask`, to reach refusals that the views would prevent. Both kinds share the
 * helpers below, and work on the rows of the real tables.
 */
import { expect, test, vi } from 'vitest';
import { type DisplayNode, NodeEvent } from '#engine';
import { Code } from '#server/game/Refusal';
import { isUnfinished } from '#src/Bus/Common/cutFight';
import { DRAW_ITEM, fixedPrizesOf, PrizeType, prizeRowsOf } from '#src/config/treasures';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, openDevelopedClient, override, pass, press, textsOf } from '#src/game/testClient';
import { type Pt_location, TreasureMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { TreasureShopView } from './TreasureShopView';
import { TreasuresBattleView } from './TreasuresBattleView';
import { TreasuresHoleView } from './TreasuresHoleView';
import { TreasuresView } from './TreasuresView';

const keys = (): number => m.bag_m.getNumByTabId(DRAW_ITEM);
const resultOf = async (reply: Promise<{ res: { result: number } }>): Promise<number> => (await reply).res.result;

async function openPage({ idle }: Client, key: string): Promise<void> {
  await m.common_tab.showETabViewByType('Treasures', key);
  await idle();
  pass(40);
}

/** Taps a cell, and then the button of the tip that it opens. */
async function tapWithTip({ idle }: Client, cell: DisplayNode | null): Promise<void> {
  // Stands in for the tip panel and presses its first button as soon as the buttons are set. The
  // nested promises match the two awaits in `showTipWithButton`, and the mock serves a single tap.
  const panel = { comp_BtnArray: ([button]: [[string, () => void]]) => button[1]() };
  vi.spyOn(m.tip_m, 'showDetail').mockResolvedValueOnce({ items: async () => panel } as never);
  press(cell!);
  await idle();
}

/** Returns the first prize candidates of a layer, with fake counts that the server must ignore. */
const choiceOf = (layer: number, rows = [0, 3, 4, 5]): Pt_location[] =>
  rows.map((row, place) => ({ place, type_id: prizeRowsOf(m.st.table, layer)[row]!.reward[0], number: 999 }));

/**
 * Skips the view and its checks, so even an invalid list reaches the server.
 */
const choose = (layer: number, location_list = choiceOf(layer)) =>
  ask(TreasureMsg.choosePrizes, { top_prize: { layer, location_list } });

test('a player chooses four prizes and draws until layer 2 opens', async () => {
  const client = await openDevelopedClient();
  await openPage(client, 'TreasuresView');
  const { ui } = m.uiMgr.getUI(TreasuresView)!;
  press(ui.btn_confirm);
  expect(client.tips()).toEqual(['请选择奖励']);
  for (const [index, slot] of [ui.slot0, ui.slot1, ui.slot2, ui.slot3].entries()) {
    press(slot);
    pass(40);
    // The picks are cells 0, 1, 2 and 0. The repeated 0 is no duplicate, since the grand slot has
    // its own candidates and the other three slots share theirs.
    await tapWithTip(client, ui.list_choice.getCell(index % 3));
  }
  press(ui.btn_confirm);
  // The second press comes while the first request is still running, and must not send another
  // one.
  press(ui.btn_confirm);
  await client.idle();
  expect(client.line.bodies(TreasureMsg.choosePrizes)).toHaveLength(1);
  pass(1400);

  // The view's handler calls `stopPropagation`, so the bare event has to bring one.
  childrenOf(ui.slot1).change.event(NodeEvent.CLICK, { stopPropagation() {} });
  pass(40);
  await tapWithTip(client, ui.list_choice.getCell(4));
  // Cell 4 of the chooser is row 7 here, because the candidates of slot 1 start at row 3.
  const [type_id, number] = prizeRowsOf(m.st.table, 1)[7]!.reward;
  expect(m.active_m.treasuresData?.top_prize[0]?.location_list).toContainEqual(
    expect.objectContaining({ place: 1, type_id, number }),
  );

  const before = keys();
  let draws = 0;
  // Counts the draws instead of expecting a fixed number, as the grand prize may lie under any
  // cell. Each cell is pressed twice, yet the key count below allows for one key per cell.
  while (ui.img_lock.visible) {
    const cell = ui.puzzle.children[draws++]!;
    press(cell);
    press(cell);
    await client.idle();
  }
  expect(keys()).toBe(before - draws);
  expect(childrenOf(ui.slot0).obtained.visible).toBe(true);
  press(ui.btn_layer2);
  expect([ui.btn_confirm.visible, childrenOf(ui.slot0).placeholder.visible]).toEqual([true, true]);
});

test('a layer pays each of its prizes once, with the counts of the table', async () => {
  await openDevelopedClient();
  const draw = (place: number) => ask(TreasureMsg.draw, { layer: 1, place });
  expect(await resultOf(draw(0))).toBe(Code.prizesNotChosen);
  expect(await resultOf(choose(2))).toBe(Code.layerLocked);
  // In turn: too few prizes, a duplicate, no grand prize for place 0, a second grand prize at
  // place 1, and a row that cannot be chosen at all.
  for (const rows of [
    [0, 3, 4],
    [0, 3, 3, 4],
    [3, 4, 5, 6],
    [0, 1, 3, 4],
    [0, 3, 4, 8],
  ]) {
    expect(await resultOf(choose(1, choiceOf(1, rows))), String(rows)).toBe(Code.badRequest);
  }
  await choose(1);
  const rows = prizeRowsOf(m.st.table, 1);
  // The chosen and the fixed prizes together fill the board exactly, so their indexes also serve
  // as the places to draw.
  const prizes = [...[0, 3, 4, 5].map((row) => rows[row]!.reward), ...fixedPrizesOf(m.st.table, 1)];
  const drawn = [];
  for (const place of prizes.keys()) drawn.push(await draw(place));
  // Both sides are sorted because only the set of prizes matters, not which cell held which. Equal
  // counts also prove that the 999 sent by `choiceOf` was ignored.
  expect(drawn.map(({ type_id, number }) => [type_id, number]).sort()).toEqual(prizes.sort());
  expect(await resultOf(draw(0))).toBe(Code.alreadyClaimed);
  // One past the last cell.
  expect(await resultOf(draw(prizes.length))).toBe(Code.badRequest);
  const change = { layer: 1, place: 0, type_id: rows[1]!.reward[0] };
  expect(await resultOf(ask(TreasureMsg.changePrize, change))).toBe(Code.alreadyClaimed);

  for (const layer of [1, 2]) {
    const all = prizeRowsOf(m.st.table, layer);
    const candidates = all.filter(({ type }) => type !== PrizeType.fixed);
    // `isPrizeDrawn` compares item ids only. If another row of the layer paid the same item,
    // drawing that row would mark the chosen prize as obtained too early.
    for (const { reward } of candidates) expect(all.filter((row) => row.reward[0] === reward[0])).toHaveLength(1);
  }
});

test('the merchant sells up to his limit, and a draw needs a key', async () => {
  const client = await openClient({}, {}, ['open_function 382014', 'pass_stage 1']);
  await choose(1);
  expect(await resultOf(ask(TreasureMsg.draw, { layer: 1, place: 0 }))).toBe(Code.noDrawItem);
  await openPage(client, 'TreasureShopView');
  // A function, so that each use reads the list's present cell.
  const cell = () => m.uiMgr.getUI(TreasureShopView)!.ui.list_goods.getCell(0)!;
  await tapWithTip(client, cell());
  expect(client.tips()).toEqual([expect.stringContaining('金币不足')]);
  await client.gm('get_item 2 100000');
  const gold = m.YMain.goldCoin;
  const [, price] = client.player.game.tables.cfg_treasureshop.row(1)!.price;
  // Eight purchases use up the whole limit; the gold spent must be exactly eight times the price.
  for (let i = 0; i < 8; i++) await tapWithTip(client, cell());
  pass(40);
  expect([keys(), gold - m.YMain.goldCoin]).toEqual([8, 8 * price]);
  expect(textsOf(cell())).toEqual(expect.arrayContaining(['限购(8/8)', '已售罄']));
  // Asks directly, as the limit has to hold on the server as well and not just in the shop's list.
  expect(await resultOf(ask(TreasureMsg.buy, { table_id: 1 }))).toBe(Code.soldOut);
});

/** Challenges the current cave, and lets both the replay and the clock end the fight. */
async function fightCave(client: Client) {
  // The stubbed replay calls its end handler at once, which leaves the clock steps below as the
  // only waiting time.
  override({
    maincity_m: { hide: vi.fn() },
    main_m: { showMainScene: vi.fn() },
    active_m: { initTreasuresFight: vi.fn(), startClimbFight: (_, onEnd) => onEnd?.() },
  });
  vi.spyOn(m.battle_m.cmdFightCtrl, 'isReady', 'get').mockReturnValue(true);
  await openPage(client, 'TreasuresHoleView');
  const { btn_challenge } = m.uiMgr.getUI(TreasuresHoleView)!.ui;
  press(btn_challenge);
  press(btn_challenge);
  // Replies are awaited after every step, so that timers started by a reply exist before the clock
  // moves on.
  for (const ms of [0, 5100, 2100]) {
    pass(ms);
    await client.idle();
  }
}

test('a player wins the first cave, is paid once and returns to the next floor', async () => {
  const client = await openDevelopedClient();
  const before = keys();
  await fightCave(client);
  expect(m.uiMgr.getUI(TreasuresBattleView)!.ui.txt_result.text).toBe('通过第1层，获得奖励');
  expect(isUnfinished()).toBe(false);
  // The fight has already paid, so claiming the same cave again is refused, and the key count
  // below rises by one only.
  expect(await resultOf(ask(TreasureMsg.claimRewards, { instance_id: 1 }))).toBe(Code.badRequest);
  expect(keys() - before).toBe(1);
  pass(10_100);
  await client.idle();
  expect(m.uiMgr.isShowing(TreasuresBattleView)).toBe(false);
  expect(m.uiMgr.getUI(TreasuresHoleView)!.ui.txt_floor.text).toBe('第2层');
});

test.each([TreasureMsg.fight, TreasureMsg.claimRewards] as const)(
  'a refused request %i leads back to the caves',
  async (id) => {
    const client = await openDevelopedClient();
    // Either message may fail: the start of the fight or the claim after it. Both must close the
    // battle and bring the cave page back.
    client.line.stubReply(id, Code.busy);
    await fightCave(client);
    expect([m.uiMgr.isShowing(TreasuresBattleView), m.uiMgr.isShowing(TreasuresHoleView)]).toEqual([false, true]);
  },
);

test('a strong team clears every cave, and the last one pays only once', async () => {
  await openClient({}, {}, ['develop 100']);
  const floors = [...m.st.table.cfg_treasurecaves.rows.values()];
  for (const { id } of floors) {
    await m.active_m.reqTreasuresStartBattle();
    expect(await m.active_m.reqTreasuresAward(), `floor ${id}`).toBeDefined();
  }
  expect(await resultOf(ask(TreasureMsg.fight, { instance_id: floors.at(-1)!.id }))).toBe(Code.cavesCleared);
  const { ui } = (await m.uiMgr.showUI(TreasuresHoleView))!;
  // No current cave is left, so this checks the page's fallback to the last row.
  expect([ui.txt_floor.text, ui.txt_cleared.visible, ui.box_next.visible]).toEqual([
    `第${floors.length}层`,
    true,
    false,
  ]);
});
