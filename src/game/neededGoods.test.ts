/** Presses what gives goods away, with one of everything that a task, a recipe or a hero still needs. */
import { uniqBy } from 'es-toolkit';
import { beforeEach, expect, test, vi } from 'vitest';
import { usesOf } from '#content/features/itemUses';
import type { DisplayNode } from '#engine';
import { bagOf, giveItems, stillNeeded } from '#server/features/bag/index';
import { isSpare } from '#server/features/bag/needs';
import { holesOf } from '#server/features/energyStones/HeroStones';
import { stoneBagOf } from '#server/features/energyStones/StoneBag';
import { wornBy } from '#server/features/equipment/worn';
import { changeBag, genesOf } from '#server/features/genes/Genes';
import { giveGenes } from '#server/features/genes/gains';
import { slotOf } from '#server/features/genes/HeroGenes';
import { heroesOf } from '#server/features/heroes/Hero';
import type { Player } from '#server/game/Player';
import { complete } from '#server/simulation/completion';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { ItemType } from '#src/config/itemKinds';
import { DRAW_ITEM } from '#src/config/treasures';
import { giveBelongings } from './testBelongings';
import { type Client, openDevelopedClient, press, textsOf } from './testClient';
import { drawn, listens } from './testControls';
import { Visitor } from './testVisitor';
import { openableWindows } from './testWindows';

let client: Client;
let player: Player;
let visitor: Visitor;
/**
 * Gets the text of each question in place of the dialog. Nobody answers, so an action that asks
 * first doesn't go through. That is why the tests also check that the goods are still there.
 */
const ask = vi.fn<(question: string) => void>();

beforeEach(async () => {
  client = await openDevelopedClient();
  player = client.player;
  // Given before the reload, so that the page starts with the belongings.
  giveBelongings(player);
  await client.reload();
  visitor = new Visitor(client);
  vi.spyOn(m.common_tips, 'showTipsDialog').mockImplementation(async ({ content = '' }) => ask(content));
});

/**
 * Finds what can be pressed by its caption. The limit on children leaves out large containers that
 * listen as well and have the caption somewhere inside.
 */
const captioned = (caption: RegExp): DisplayNode[] =>
  visitor.panels
    .flatMap(drawn)
    .filter((node) => listens(node) && node.children.length < 9 && textsOf(node).some((text) => caption.test(text)));

/** Presses what has such a caption. Returns what is wrong unless that leads to a question. */
async function pressAndAsk(caption: RegExp): Promise<string> {
  // Collected before the first press, since a press may change what is drawn.
  const buttons = captioned(caption);
  ask.mockClear();
  for (const button of buttons) {
    press(button);
    await visitor.settle();
  }
  // An empty string means that a question came up. A missing button is reported first, because
  // without one there can't be a question either.
  return buttons.length === 0 ? 'no button' : ask.mock.calls.length === 0 ? 'no question' : '';
}

/** Returns the last piece of each part. No recipe takes it, so only heroes need it. */
const bestPieces = () => uniqBy([...m.st.table.cfg_itemequip.rows.values()].reverse(), ({ parts }) => parts);

/** Replaces what the bag has of the items. */
function hold(...kinds: readonly number[]): void {
  // Takes each kind away completely before giving one: from 7 of an item, exactly 1 is left.
  // Selling that one would bring the count to 0, which the tests can see.
  const bag = bagOf(player);
  for (const kind of kinds) bag.takeKinds([[kind, bag.count(kind)]]);
  giveItems(
    player,
    kinds.map((kind) => [kind, 1]),
  );
}

test('needed items and pieces are sold only after a question', async () => {
  const { cfg_item, cfg_itemequip } = m.st.table;
  // Items that have a price and at least one use. Equipment is left to `bestPieces`, because
  // heroes need it for another reason.
  const items = [...cfg_item.rows.values()].filter(
    ({ id, price, type }) => price && type !== ItemType.Equipment && usesOf(id).length > 0,
  );
  // For heroes who wear nothing, each first piece is better.
  for (const hero of heroesOf(player)) wornBy(player, hero).clear();
  // Clears the pieces from the bag, so that none competes with the one under test.
  bagOf(player).clear(bagOf(player).all.filter(({ kind }) => cfg_itemequip.row(kind)));
  const pieces = bestPieces();
  const faults: string[] = [];
  for (const { id } of [...items, ...pieces]) {
    hold(id);
    // The heroes may have all the fashions that a pattern is for.
    if (stillNeeded(player, id) === 0 && !cfg_itemequip.row(id)) continue;
    await client.idle();
    void m.bag_m.showDetail(m.bag_m.getBagItemByItemId(id)!.id, id, BagPopType.bagPop);
    await visitor.settle();
    // Captions of two characters may have a space between them, which the pattern allows for.
    const fault = await pressAndAsk(/^出 ?售$/);
    // Two ways to fail: no question came up, or the item went in spite of it.
    if (fault || bagOf(player).count(id) === 0) faults.push(`${m.st.GetItemName(id)}: ${fault}`);
    m.tip_m.hideDetail();
  }
  expect(faults).toEqual([]);
  expect(items.length).toBeGreaterThan(40);
});

test('who has everything sells what is left without a question', async () => {
  complete(player);
  const { cfg_item, cfg_compound } = m.st.table;
  // He can still compose pieces with better random attributes, and draw treasures.
  const ingredients = [...cfg_compound.rows.values()].flatMap(({ props = [] }) => props.map(([kind]) => kind));
  // Asks the server's rule directly, without a page. Each item is alone in the bag, so no other
  // stock affects the answer.
  const asked = [...cfg_item.rows.values()].filter(({ id, price, type }) => {
    if (!price || type === ItemType.Equipment || id === DRAW_ITEM) return false;
    bagOf(player).clear();
    giveItems(player, [[id, 1]]);
    return !isSpare(player, id, 1);
  });
  // Whatever is still kept must be an ingredient of some recipe, and the next line limits even
  // those to fewer than five.
  expect(asked.filter(({ id }) => !ingredients.includes(id)).map(({ name }) => name)).toEqual([]);
  expect(asked.length).toBeLessThan(5);
});

/** Opens a bag's page and the details of the first thing in it. */
async function openFirst(view: string, cell: () => DisplayNode | null | undefined): Promise<void> {
  await visitor.open(openableWindows().find((window) => window.view === view)!);
  // `cell` is a function because the page exists only after the window has opened.
  press(cell()!);
  await visitor.settle();
}

test('needed genes and stones are decomposed only after a question', async () => {
  const { cfg_energystone, cfg_gene } = m.st.table;
  const heroes = heroesOf(player);
  const faults: string[] = [];
  // One stone of each subclass is enough. With holes and bag emptied before each, it is the first
  // thing in the bag and the heroes have a place for it.
  for (const { id } of uniqBy([...cfg_energystone.rows.values()], ({ subclass }) => subclass)) {
    for (const hero of heroes) for (const hole of holesOf(hero).values()) hole.stone = undefined;
    stoneBagOf(player).stones = [];
    giveItems(player, [[id, 1]]);
    await client.idle();
    const view = () => m.uiMgr.getUI('EnergyStoneBagView')!;
    await openFirst('EnergyStoneBagView', () => drawn(view().ui.list_panel).find(({ name }) => name === 'icon'));
    const fault = await pressAndAsk(/^分 ?解$/);
    if (fault || stoneBagOf(player).stones.length === 0) faults.push(`${m.st.GetItemName(id)}: ${fault}`);
  }
  for (const { id, name, role_limit } of cfg_gene.rows.values()) {
    // A gene for a class that none of the heroes has is needed by nobody, so no question is due.
    if (role_limit && !heroes.some(({ classId }) => classId === role_limit)) continue;
    // Frees the first slot of each hero, so that what he wears there is no reason to do without
    // the new gene.
    for (const hero of heroes) slotOf(hero, 1).gene = undefined;
    changeBag(player, genesOf(player).bag);
    giveGenes(player, [[id, 0, 1, 1]]);
    await client.idle();
    await m.uiMgr.showUI('GeneLotResolveUIView');
    const fault = await pressAndAsk(/^分 ?解$/);
    if (fault || genesOf(player).bag.length === 0) faults.push(`${name}: ${fault}`);
    // Hidden so that the next gene finds the window opened anew.
    m.uiMgr.hideUI('GeneLotResolveUIView');
  }
  expect(faults).toEqual([]);
});

test('pieces that heroes wear or need, and items that another growth needs, are not melted or composed by one tap', async () => {
  const { cfg_compound, cfg_itemequip } = m.st.table;
  const heroes = heroesOf(player);
  const bag = bagOf(player);
  for (const hero of heroes) wornBy(player, hero).clear();
  bag.clear(bag.all.filter(({ kind }) => cfg_itemequip.row(kind)));
  const needed = bestPieces().map(({ id }) => id);
  hold(...needed);
  await client.idle();
  await m.equip_m.showEquipMelt();
  await visitor.settle();
  // The answer is ignored here: a question is as good as none, as long as the pieces are still in
  // the bag.
  await pressAndAsk(/^回 ?收$/);
  expect(needed.filter((id) => bag.count(id) === 0)).toEqual([]);

  const faults: string[] = [];
  for (const { item_id, equipments = [], props = [], choose_wear } of cfg_compound.rows.values()) {
    const isNeededElsewhere = props.some(([id]) => usesOf(id).some(({ ends }) => ends));
    // Leaves recipes that neither take worn pieces nor use an item with another use marked by
    // `ends`.
    if (!choose_wear && !isNeededElsewhere) continue;
    for (const [kind, count] of props) {
      hold(kind);
      // `hold` has left one, so this makes up the exact amount: for 5 it adds 4.
      giveItems(player, [[kind, count - 1]]);
    }
    // The product is removed as well, so that finding one at the end can only mean that it was
    // composed.
    bag.clear(bag.all.filter(({ kind }) => kind === item_id || cfg_itemequip.row(kind)));
    for (const hero of heroes) wornBy(player, hero).clear();
    for (const [index, [kind = 0]] of equipments.entries()) {
      const piece = { id: player.game.nextId(), kind, count: 1 };
      // With `choose_wear` the pieces are spread over the heroes, the first on the first hero and
      // so on. Otherwise they lie in the bag.
      if (choose_wear) wornBy(player, heroes[index]!).set(cfg_itemequip.row(kind)!.parts, piece);
      else bag.put(piece);
    }
    // The worn pieces were changed directly on the server, so the page has to fetch them again.
    m.equip_m.refetchWorn();
    await client.idle();
    // The cast allows an item with nothing but `compose_ui`, which names the recipe to show.
    void m.compose_m.showComposeUIViewByBagBtn({ compose_ui: item_id } as Tables['cfg_item']);
    await visitor.settle();
    await visitor.settle();
    const name = m.st.GetItemName(item_id);
    // The window of composing opens a recipe with a tap on its name.
    for (const entry of captioned(new RegExp(`^${name}$`)).slice(0, 1)) press(entry);
    await visitor.settle();
    for (const button of captioned(/^自动选择$/)) press(button);
    await visitor.settle();
    const fault = await pressAndAsk(/^(合 ?成|打 ?造)$/);
    // The tips go into the fault, as they may tell why no question came up.
    if (fault || bag.count(item_id) > 0) faults.push(`${name}: ${fault} ${client.tips().join()}`);
  }
  expect(faults).toEqual([]);
});

test('pieces that a recipe still needs are not offered for melting, and sold only after a question', async () => {
  const { cfg_compound, cfg_itemequip } = m.st.table;
  const bag = bagOf(player);
  const recipes = [...cfg_compound.rows.values()].filter(({ equipments = [] }) => equipments.length > 0);
  const faults: string[] = [];
  for (const { item_id, equipments = [] } of recipes) {
    const kinds = equipments.map(([kind = 0]) => kind);
    const left = () => bag.all.filter(({ kind }) => kinds.includes(kind)).length;
    const makePiece = (kind: number) => ({ id: player.game.nextId(), kind, count: 1, luck: 0 });
    bag.clear(bag.all.filter(({ kind }) => cfg_itemequip.row(kind)));
    // The heroes wear the same, so they have no use for one more.
    for (const hero of heroesOf(player))
      for (const kind of kinds) wornBy(player, hero).set(cfg_itemequip.row(kind)!.parts, makePiece(kind));
    // One piece of each kind and a second of the first: for kinds A and B the bag holds A, B and
    // A. Melting may take the spare A and must leave two.
    bag.put(...[...kinds, kinds[0]!].map(makePiece));
    await client.idle();
    await m.equip_m.showEquipMelt();
    await visitor.settle();
    const melting = await pressAndAsk(/^回 ?收$/);
    // Counted before the sale, so that a loss can be put down to the right step.
    const spared = left();
    m.equip_m.hideMeltUI();
    // If melting has taken everything, the zeros let the test go on and report a fault instead of
    // throwing.
    const { id, kind } = bag.all.find((piece) => kinds.includes(piece.kind)) ?? { id: 0, kind: 0 };
    void m.bag_m.showDetail(id, kind, BagPopType.bagPop);
    await visitor.settle();
    const sale = await pressAndAsk(/^出 ?售$/);
    m.tip_m.hideDetail();
    // For two kinds this wants melting without a question, 2 pieces spared, a question before the
    // sale, and still 2 pieces after it.
    const isFine = melting === 'no question' && spared === kinds.length && !sale && left() === spared;
    const outcome = [melting, spared, sale, left()].join();
    if (!isFine) faults.push(`${m.st.GetItemName(item_id)}: ${outcome}, for ${kinds.length} pieces`);
  }
  expect(faults).toEqual([]);
  expect(recipes.length).toBeGreaterThan(30);
});
