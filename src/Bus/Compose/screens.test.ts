/*
 * Drives the compose and forge screens of a developed player by tapping cells and pressing
 * buttons, and compares what is displayed with the models and the bag. Each test opens its own
 * client, goes to a page, and waits for idle after a step before it reads the nodes. Where timing
 * matters, the connection is held so that a reply arrives after a further action of the player.
 */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { bagOf, giveItems } from '#server/features/bag/index';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { openDevelopedClient, pass, press, tapCell, textsOf } from '#src/game/testClient';
import { middleOf } from '#src/game/testFinger';
import { ComposeType } from './ComposeConst';
import { ComposeFinishedUIView } from './ComposeFinishedUIView';
import { ComposeSelectedUIView } from './ComposeSelectedUIView';
import { ComposeUIView } from './ComposeUIView';

const itemNamed = (wanted: string) => [...m.st.table.cfg_item.rows.values()].find(({ name }) => name === wanted)!;

test('a mecha is composed of two chosen pieces, celebrated and shown as the result', async () => {
  const { player, idle } = await openDevelopedClient();
  // Time has to pass between the two waits: what becomes due while it runs may start new work,
  // which the second wait lets finish.
  const settle = async () => {
    await idle();
    pass(500);
    await idle();
  };
  // The main screen watches for new mechas.
  await m.main_m.showMainView(MainViewState.MAIN_CITY);
  await m.compose_m.showComposeUIView(0, 0, ComposeType.WING);
  await settle();
  const { item_id, equipments = [], props = [] } = m.compose_m.selectedObject!;
  const { parentList, costList, composeBtn } = m.uiMgr.getUI(ComposeUIView)!.ui;
  // Gives the items of the recipe and, for each equipment slot, one piece of the first kind it
  // accepts.
  giveItems(player, [...props, ...equipments.map(([id]) => [id!, 1] as const)]);
  await settle();
  // Closes any celebration that the gifts may have opened, so that the one read later belongs to
  // the composed result.
  m.uiMgr.hideUI('CommonActiveView');
  await settle();

  tapCell(parentList.getCell(0)!.getChildByName('childBoxList') as List, 0);
  const offerCounts: number[] = [];
  // Tapping a slot opens the window with the offers, and pressing `selected` in its first cell
  // chooses that piece. The number of offers is noted before each choice, so the second must be
  // one lower.
  for (const slot of equipments.keys()) {
    tapCell(costList, slot);
    await settle();
    const { selectedList } = m.uiMgr.getUI(ComposeSelectedUIView)!.ui;
    offerCounts.push(selectedList.array.length);
    press(selectedList.getCell(0)!.getChildByName('selected')!);
  }
  expect(offerCounts[1], 'a chosen piece is not offered again').toBe(offerCounts[0]! - 1);
  press(composeBtn);
  await settle();

  const { name } = m.st.GetItemData(item_id)!;
  const celebration = m.uiMgr.getUI('CommonActiveView')!.ui;
  expect([m.bag_m.getNumByTabId(item_id), celebration.txt_name.text]).toEqual([1, name]);
  // The result window is checked after the celebration has been confirmed, as the player would see
  // them in turn.
  press(celebration.btn_ok);
  await settle();
  expect(m.uiMgr.isShowing(ComposeFinishedUIView)).toBe(true);
  expect(textsOf(m.uiMgr.getUI(ComposeFinishedUIView)!.ui.item)).toEqual([name]);
});

test('the price of a batch is the one that is shown', async () => {
  const { idle } = await openDevelopedClient();
  await m.compose_m.showComposeUIView(0, 0, ComposeType.ITEM);
  await idle();
  // Looks for a category that allows batches and whose first recipe costs something, as the test
  // needs both.
  const priced = m.compose_m.categories.findIndex(
    ({ composeAllCfg, composeSmallItems }) => composeAllCfg.batch && composeSmallItems[0]?.composeCfg.cost,
  );
  const { parentList, _add, gold_coin, composeBtn } = m.uiMgr.getUI(ComposeUIView)!.ui;
  tapCell(parentList.getCell(priced)!.getChildByName('childBoxList') as List, 0);
  const [currency, price] = m.compose_m.selectedObject!.cost!;
  const before = m.YMain.getCoinById(currency)!;
  // The count starts at 1, so two taps make it 3. Both the displayed price and the amount actually
  // deducted must be three times the price of one.
  for (let taps = 0; taps < 2; taps++) press(_add);
  expect(textsOf(gold_coin)).toContain(String(3 * price));
  press(composeBtn);
  await idle();
  expect(before - m.YMain.getCoinById(currency)!).toBe(3 * price);
});

test('a late reply leaves the count that the player has chosen meanwhile', async () => {
  const { player, idle, line } = await openDevelopedClient();
  await m.compose_m.showComposeUIView(0, 0, ComposeType.ITEM);
  await idle();
  const { parentList, _add, _num, composeBtn } = m.uiMgr.getUI(ComposeUIView)!.ui;
  const batch = m.compose_m.categories.findIndex(({ composeAllCfg }) => composeAllCfg.batch);
  tapCell(parentList.getCell(batch)!.getChildByName('childBoxList') as List, 0);
  // Materials for nine keep the count from being limited by the bag: the first round uses up two
  // and still leaves enough for the 3 of the second.
  giveItems(
    player,
    m.compose_m.selectedObject!.props!.map(([id, count]) => [id, 9 * count]),
  );
  await idle();
  const counts: string[] = [];
  // In the first round the count goes from 1 to 2 and returns to 1 with the reply. In the second
  // it goes to 2, is sent, and is raised to 3 before the reply, which must then leave it alone.
  for (const changes of [false, true]) {
    press(_add);
    line.hold();
    press(composeBtn);
    if (changes) press(_add);
    await line.release();
    counts.push(_num.text);
  }
  expect(counts).toEqual(['1', '3']);
});

test('forging leads on to the next recipe, unless the player has chosen another one meanwhile', async () => {
  const { player, idle, line } = await openDevelopedClient();
  const { composeForge_m: forge } = m;
  await forge.showComposeForgeEquipUIView(0, 0, ComposeType.WEAPON);
  await idle();
  // Supplies every recipe of the category, with two of each piece because the first recipe is
  // forged twice below. The cost is given like an item.
  for (const { composeCfg } of forge.category!.composeSmallItems) {
    const { equipments = [], props = [], cost } = composeCfg;
    giveItems(player, [...props, ...equipments.map(([id]) => [id!, 2] as const), ...(cost ? [cost] : [])]);
  }
  await idle();
  // Forges the recipe at `entry` while the reply is held back, and optionally selects and fills
  // another recipe before it arrives. Returns the selected position and whether any slot still has
  // a piece.
  const forgeAt = async (entry: number, chosen?: number) => {
    forge.setSelectItem(0, entry);
    forge.autoSelect();
    line.hold();
    const forging = forge.wingComposeForge();
    if (chosen !== undefined) {
      forge.setSelectItem(0, chosen);
      forge.autoSelect();
    }
    await line.release();
    await forging;
    return [forge.curSmallSelectIndex, forge.selectedConditions.some(({ selected_data }) => selected_data)];
  };
  // Position 1 is expected both times, so the second value tells the cases apart: moving on by
  // itself leaves the slots empty, while the player's own choice keeps its pieces.
  expect(await forgeAt(0)).toEqual([1, false]);
  expect(await forgeAt(0, 1)).toEqual([1, true]);
});

test('a material leads to its recipe, wherever the list was left, and a tab begins with its first category', async () => {
  const { idle } = await openDevelopedClient();
  await m.compose_m.showComposeUIView(0, 0, ComposeType.EQUIP);
  await idle();
  const { parentPanel, parentList } = m.uiMgr.getUI(ComposeUIView)!.ui;
  // Takes the last category, the one most likely to need scrolling, and presses its title so that
  // the list is left in a different state before the material leads there.
  const place = m.compose_m.categories.length - 1;
  const { composeCfg } = m.compose_m.categories[place]!.composeSmallItems[0]!;
  press(parentList.getCell(place)!.getChildByName('titleBox')!);
  const material = m.st.GetItemData(composeCfg.equipments![0]![0]!)!;
  // `compose_ui` is overridden so that the material leads to exactly this recipe, whatever its own
  // configuration says.
  await m.compose_m.showComposeUIViewByBagBtn({ ...material, compose_ui: composeCfg.item_id });
  await idle();
  expect(m.compose_m.selectedObject).toBe(composeCfg);
  const recipes = parentList.getCell(place)!.getChildByName('childBoxList') as List;
  // The middle of the recipe's cell, measured from the top of the panel. A value between 0 and the
  // panel's height means that the recipe is in view without scrolling by hand.
  const y = middleOf(recipes.getCell(0)!).y - parentPanel.localToGlobal({ x: 0, y: 0 }).y;
  expect([recipes.visible, y > 0, y < parentPanel.height]).toEqual([true, true, true]);

  await m.common_tab.showETabViewByType('ComposeUIView', 'ComposeItemUIView');
  await idle();
  expect(parentPanel.vScrollBar!.value).toBe(0);
});

test("a mount's parts lead to their own recipe, and nowhere once the player has its mount", async () => {
  const { player, idle, tips } = await openDevelopedClient();
  const card = itemNamed('座驾卡·赤焰铁骑');
  const recipe = [...m.st.table.cfg_compound.rows.values()].find(({ item_id }) => item_id === card.id)!;
  const parts = m.st.GetItemData(recipe.props![0]![0])!;
  const isOpen = (view: ViewName) => m.uiMgr.isShowing(view);
  // Opens the bag first each time, because whether it closes shows if the compose page has taken
  // over.
  const compose = async (item: typeof parts) => {
    await m.bag_m.showBag();
    await idle();
    expect(isOpen('BagUIView')).toBe(true);
    await m.compose_m.showComposeUIViewByBagBtn(item);
    await idle();
  };
  await compose({ ...parts, compose_ui: card.id });
  expect([isOpen('BagUIView'), m.compose_m.selectedObject?.item_id]).toEqual([false, card.id]);

  giveItems(player, [[card.id, 1]]);
  await idle();
  // Uses the card, since it is the mount itself, and not just its card, that the second attempt is
  // about.
  m.bag_m.model.useActivate(m.bag_m.getBagItemByItemId(card.id)!.id, 1, card.id);
  await idle();
  await compose({ ...parts, compose_ui: card.id });
  // The bag stays open this time, and a tip says that the card is of no more use.
  expect(isOpen('BagUIView')).toBe(true);
  expect(tips().at(-1)).toContain(`已经用不上更多${card.name}`);
});

test('the recipe of a mount leaves the list, and its window closes, once the player has the mount', async () => {
  const { player, idle } = await openDevelopedClient();
  const card = itemNamed('座驾卡·赤焰铁骑');
  const held = bagOf(player).count(card.id);
  // Removes cards that the player may already hold, since a held card can take the recipe off the
  // list before the test begins.
  if (held > 0) bagOf(player).takeKinds([[card.id, held]]);
  await m.compose_m.showComposeUIViewByBagBtn({ ...card, compose_ui: card.id });
  await idle();
  const recipes = () => m.compose_m.categories.flatMap(({ composeSmallItems }) => composeSmallItems);
  // Noted before the gift, as the list shrinks and positions may shift afterwards.
  const [before, place] = [recipes().length, m.compose_m.curSmallSelectIndex];
  const { parentList, composeBtn, equipView } = m.uiMgr.getUI(ComposeUIView)!.ui;
  tapCell(parentList.getCell(m.compose_m.curBigSelectIndex)!.getChildByName('childBoxList') as List, place);
  expect(m.compose_m.selectedObject?.item_id).toBe(card.id);

  giveItems(player, [[card.id, 1]]);
  await idle();
  m.bag_m.model.useActivate(m.bag_m.getBagItemByItemId(card.id)!.id, 1, card.id);
  await idle();
  // Presses the button although the recipe has just become pointless; the recipe must be gone from
  // the list and its window closed.
  press(composeBtn);
  await idle();
  expect([recipes().length, equipView.visible]).toEqual([before - 1, false]);
});
