/*
 * Tests the gene screens through a test client with small config tables and a server line that the
 * tests control. A test pushes the genes as the server would, opens a view, presses its nodes, and
 * then checks both what is shown and which requests were sent. The line is held after the setup,
 * so a request stays unanswered until a test stubs a reply and releases the line. Time moves on
 * through `pass`, which lets the tests check the delays of held buttons exactly.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, NodeEvent, stage } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import {
  type Client,
  openClient,
  openDevelopedClient,
  override,
  pass,
  press,
  tapCell,
  textsOf,
} from '#src/game/testClient';
import { type Draft, GeneBookMsg, GeneMsg, type Pt_GeneMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { GeneAffineUIView } from './GeneAffineUIView';
import { GeneBagUIView } from './GeneBagUIView';
import { GeneBookView } from './GeneBookView';
import { GeneLotResolveUIView } from './GeneLotResolveUIView';
import { GeneStorageUIView } from './GeneStorageUIView';
import { GeneStrongUIView } from './GeneStrongUIView';
import { GeneUnlockUIView } from './GeneUnlockUIView';

const [HERO, CLASS] = [70, 1];
const [SHARD, SERUM] = [50, 51];
/**
 * The bag of the tests. The override in the setup reads it at each call, so a test changes an
 * amount here and then dispatches `item_num_change` if the open screen has to notice.
 */
const counts: Record<number, number> = {};

/**
 * By default a general gene (`limit_id` 0) of kind 1 without stars at level 1.
 */
const gene = (id: number, base_id = 1, star_rank = 0, strg_rank = 1): Draft<Pt_GeneMsg> => ({
  id,
  base_id,
  star_rank,
  strg_rank,
  limit_id: 0,
  num: 1,
});
/**
 * Presses without releasing. The button counts as held until letGo sends the matching event.
 */
const hold = (node: DisplayNode): void => void node.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN });
const letGo = (node: DisplayNode): void => void node.event(NodeEvent.UP, { kind: NodeEvent.UP });
/** Leaves out the requests for the book, which the red dots send. */
const requests = () => client.line.sent.filter(([id]) => id !== GeneBookMsg.info);
/**
 * Delivers one reply and holds the line again, so that requests sent in response to it wait for
 * the next call.
 */
async function replyWith(...reply: Parameters<Client['line']['stubReply']>): Promise<void> {
  client.line.stubReply(...reply);
  await client.line.release();
  client.line.hold();
}

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();

  // Restored before each test, since some tests lower the shards. 10 shards are exactly the price
  // of the first stage in `cfg_geneunlock`.
  Object.assign(counts, { [SHARD]: 10, [SERUM]: 100 });
  client = await openClient({
    cfg_general: [{ id: 3, value: 2 }],
    cfg_item: [
      { id: SHARD, name: 'shard' },
      { id: SERUM, name: 'serum' },
    ],
    cfg_hero: [{ id: CLASS, name: 'fighter' }],
    cfg_gene: [1, 2].map((id) => ({
      id,
      name: `gene ${id}`,
      icon: '',
      show_gene: 1,
      resolve_needs: 1,
      resolve_item: [SHARD, id],
    })),
    cfg_genelv: Array.from({ length: 30 }, (_, i) => ({ lv: i + 1, hero_lv: 1, quality: 1, cost_item: [[SERUM, 1]] })),
    cfg_geneunlock: [
      { id: 100_101, lv: 1, cost_item: [[SHARD, 10]], need_lv: 5, wear_unlock: 1 },
      { id: 100_102, lv: 2 },
    ],
    cfg_geneaffinity: [
      {
        id: 1_001_000,
        affinity_need: 50,
        item_need: [
          [SHARD, 5],
          [SERUM, 10],
        ],
        skill: 20_000,
      },
    ],
  });
  m.role_m.rolesMapInit({
    hero_list: [{ id: HERO, hero_id: CLASS, index_id: 1, grade: 5, hero_name: 'ann' }],
    military_lv: 1,
  });
  override({ bag_m: { getBagNumByItemId: (id) => counts[Number(id)] ?? 0 } });
  // The server knows nothing of the state that these tests make up.
  client.line.hold();
});

// Genes 1 and 2 differ in stars (5 and 4) but not in level, and genes 1 and 3 in level (20 and 1)
// but not in stars. Each filter thus drops one gene, and only gene 1 passes both. The count stays
// 3/2, as it is about the whole bag and not the filtered list.
test('both filters of the bag apply together, and a choice closes the menu', async () => {
  const bag_msg = [gene(1, 1, 5, 20), gene(2, 2, 4, 20), gene(3, 1, 5, 1)];
  await client.push(GeneMsg.ListenGeneBagInitProto, { bag_msg, entrepot_msg: [], if_atuo_resolve: 0, type: 0 });
  const { ui } = (await m.uiMgr.showUI(GeneBagUIView))!;
  // Picks an entry of a filter menu. The click is also sent to the stage, so the check for a
  // closed menu comes after both events.
  const choose = (button: DisplayNode, entry: number): void => {
    press(button);
    pass(140);
    press(ui.sort_list.getCell(entry)!);
    stage.event(NodeEvent.CLICK, {});
  };
  choose(ui.btn_star, 6);
  choose(ui.btn_level, 2);
  expect([ui.sort_box.visible, ui.num.text]).toEqual([false, '3/2']);
  expect(textsOf(ui.btn_star)).toEqual(['星级：4星以上']);
  expect(ui.list_gene.array).toMatchObject([{ id: 1, name: '20级  gene 1' }]);
  choose(ui.btn_level, 6);
  expect([ui.list_gene.array.length, ui.none_tips.visible]).toEqual([0, true]);
});

// The bag is empty and holds 2, so the third press is refused with a tip.
test('no more genes can be taken out of the storage than the bag can hold', async () => {
  const entrepot_msg = [gene(1), gene(2), gene(3)];
  await client.push(GeneMsg.ListenGeneBagInitProto, { bag_msg: [], entrepot_msg, if_atuo_resolve: 0, type: 0 });
  const { ui } = (await m.uiMgr.showAndUpdateUI(GeneStorageUIView))!;
  press(ui.btn_state);
  for (const index of [0, 1, 2]) press(ui.list_gene.getCell(index)!);
  expect(client.showTip).toHaveBeenLastCalledWith('数量已达到上限', 26, true);
  // Deselecting gene 1 makes room for gene 3. The request for genes 2 and 3 also proves that the
  // refused press had not selected gene 3 before.
  press(ui.list_gene.getCell(0)!);
  press(ui.list_gene.getCell(2)!);
  press(ui.btn_decompose);
  expect(requests()).toEqual([[GeneMsg.GenePullOutStorageProto, { id: [2, 3] }]]);

  // The same view is shown again, so ticks left over from the first time would be visible here.
  m.uiMgr.hideUI(GeneStorageUIView);
  await m.uiMgr.showAndUpdateUI(GeneStorageUIView);
  const ticks = [0, 1, 2].map((index) => childrenOf(ui.list_gene.getCell(index)!).tick.visible);
  expect(ticks, 'opened again').toEqual([false, false, false]);
});

// Gene 4 has two stars and is not listed, hence 3/3. A gene of kind 1 yields 1 shard and one of
// kind 2 yields 2, so all three give 1 + 2 + 2 = 5, and 4 remain without gene 1.
test('all genes start selected, the shown gain follows the selection, and the remaining genes are not selected', async () => {
  await client.push(GeneMsg.ListenGeneBagInitProto, {
    bag_msg: [gene(1, 1, 0, 5), gene(2, 2), gene(3, 2), gene(4, 1, 2)],
    entrepot_msg: [],
    if_atuo_resolve: 1,
    type: 0,
  });
  const { ui } = (await m.uiMgr.showUI(GeneLotResolveUIView))!;
  expect([ui.num.text, ui.txt_gain.innerHTML]).toEqual(['3/3', expect.stringMatching(/>5$/)]);
  press(ui.list_gene.getCell(0)!);
  expect([ui.num.text, ui.txt_gain.innerHTML]).toEqual(['2/3', expect.stringMatching(/>4$/)]);
  press(ui.btn_resolve);
  expect(requests()).toEqual([[GeneMsg.GeneResolveProto, { gene_id_list: [2, 3] }]]);
  await replyWith(GeneMsg.GeneResolveProto, { item_list: [] });
  // Only gene 1 is left. It was deselected before and must stay so, which leaves the gain line
  // with nothing after its label.
  expect([ui.num.text, ui.txt_gain.innerHTML]).toEqual(['0/1', '本次分解获得:']);
});

/**
 * Pushes the slots of the hero, with positions counted from 1. `null` is an unlocked slot without
 * a gene, and slots past the end of the list are locked.
 */
const heroGenes = (slots: readonly (Draft<Pt_GeneMsg> | null)[], affinities: readonly number[] = []) =>
  client.push(GeneMsg.ListenRoleGeneProto, {
    hero_gene_list: [
      {
        hid: HERO,
        hero_id: CLASS,
        talent_lv: 1,
        hero_genes_aff: affinities.map((lv, index) => ({ pos_id: index + 1, lv, exp: 0 })),
        hero_genes_info: slots.map((gene_item, index) => ({ pos_id: index + 1, gene_item })) as never,
      },
    ],
  });

test('a slot can be unlocked once the bag holds enough shards', async () => {
  await heroGenes([null]);
  const showPopup = vi.spyOn(m.uiMgr, 'showAndUpdateUI');
  const { ui } = (await m.uiMgr.showUI(GeneUnlockUIView))!;
  await client.idle();
  expect([ui.txt_slot.text, ui.unlock_dot.visible]).toEqual(['第2个吸收槽', true]);
  // Replaced by a stub, so that tapping the open slot is recorded without leaving the screen.
  const showPage = vi.spyOn(m.common_tab, 'showETabViewByType').mockResolvedValue(undefined as never);
  // Drops the tips shown so far, so that the next call returns just the one for the locked slot.
  client.tips();
  tapCell(ui.list_slot, 1);
  expect([client.tips(), showPage.mock.calls.length]).toEqual([['未解锁'], 0]);
  tapCell(ui.list_slot, 0);
  expect(showPage).toHaveBeenCalledOnce();
  // One shard short of the price of 10: the dot goes out, and the button must not send anything.
  counts[SHARD] = 9;
  m.bag_m.item_num_change.dispatch([[SHARD]]);
  expect(ui.unlock_dot.visible).toBe(false);
  press(ui.btn_unlock);
  expect(requests(), 'shards are missing').toEqual([]);
  counts[SHARD] = 10;
  m.bag_m.item_num_change.dispatch([[SHARD]]);
  press(ui.btn_unlock);
  expect(requests()).toEqual([[GeneMsg.GeneUnlockPosProto, { id: HERO }]]);
  await replyWith(GeneMsg.GeneUnlockPosProto, { talent_lv: 2, pos_id: [2] });
  expect(showPopup).toHaveBeenCalledWith('IfGoUnLockUIView', { pos: [2], hid: HERO });
  // Stage 2 has no cost in the config, so it is the last one and the button gives way to the text.
  expect([ui.txt_max.visible, ui.btn_unlock.visible]).toEqual([true, false]);
});

// Gene 1 has no stars and is not listed, so gene 2 is the first entry although it sits in slot 2.
test('a held button evolves the gene after each reply, faster from the fourth on, until it is released', async () => {
  await heroGenes([gene(1, 1, 0), gene(2, 2, 1)]);
  const { ui } = (await m.uiMgr.showUI(GeneStrongUIView))!;
  await client.idle();
  expect(ui.list_gene.array).toHaveLength(1);
  const replyWithNextLevel = async (): Promise<void> => {
    // The gene starts at level 1 and each request adds one level, so after n requests the reply
    // carries level n + 1.
    const strg_rank = requests().length + 1;
    await replyWith(GeneMsg.GeneStrengProto, { gene_msg: gene(2, 2, 1, strg_rank) });
  };
  hold(ui.btn_strong);
  // Pressing sends the first request at once, and each wait starts with a reply. For a wait of
  // 400, nothing may be sent after 360, and the next request must be out after 420.
  for (const wait of [400, 400, 400, 200, 200]) {
    const before = requests().length;
    await replyWithNextLevel();
    pass(wait - 40);
    expect(requests()).toHaveLength(before);
    pass(60);
    expect(requests()).toHaveLength(before + 1);
  }
  letGo(ui.btn_strong);
  await replyWithNextLevel();
  pass(1000);
  // One request from the press and five from the loop. The reply after the release must not start
  // a seventh.
  expect(requests()).toHaveLength(6);
  expect(requests().at(-1)?.[1]).toEqual({ hero_id: HERO, gene_id: 2, pos_id: 2, flag: 1 });
});

test('reagents go into the selected slot, and a locked slot cannot be selected', async () => {
  await heroGenes([gene(1), null]);
  const { ui } = (await m.uiMgr.showUI(GeneAffineUIView))!;
  await client.idle();
  expect([ui.txt_exp.text, ui.cur_skill.text]).toEqual(['0/50', '等级属性 + 2%']);
  press(ui.list_gene.getCell(4)!);
  expect(client.showTip).toHaveBeenLastCalledWith('当前基因未解锁', 26, true);
  // The reply reports unchanged affinity, and the line is then left open. Every request is
  // answered, and the slot never levels up during the test.
  client.line.stubReply(GeneMsg.GeneAffineProto, { gene_aff_lv: 0, gene_aff_exp: 0 });
  await client.line.release();
  // Returns the items sent while the button is held. Waiting for the client before each step of 20
  // lets replies arrive in time, and the 1000 after the release would reveal any request that
  // still follows.
  const holdFor = async (time: number): Promise<number[]> => {
    client.line.forget();
    hold(ui.btn_inject);
    for (let ms = 0; ms < time; ms += 20) {
      await client.idle();
      pass(20);
    }
    letGo(ui.btn_inject);
    pass(1000);
    return client.line.bodies(GeneMsg.GeneAffineProto).map(({ item_id }) => item_id);
  };
  expect(await holdFor(1380), 'at 0, 400, 800, 1200 and 1300').toEqual(Array(5).fill(SERUM));
  expect(requests()[0]).toEqual([GeneMsg.GeneAffineProto, { id: HERO, pos_id: 1, item_id: SERUM }]);
  press(ui.list_cost.getCell(0)!);
  expect(await holdFor(980), 'the chosen one').toEqual(Array(3).fill(SHARD));
  // Selecting the slot again after the shards are gone makes the choice fall back to the serum.
  counts[SHARD] = 0;
  press(ui.list_gene.getCell(0)!);
  expect(await holdFor(20), 'once it is used up').toEqual([SERUM]);
  press(ui.list_gene.getCell(1)!);
  expect([ui.btn_inject.visible, ui.none_tips.visible]).toEqual([false, true]);
});

// Slot 2 also has affinity 0 but is empty, and slot 1 is already at 1, so slot 3 is chosen.
test('the automatic choice selects the slot with a gene and the lowest affinity', async () => {
  await heroGenes([gene(1), null, gene(2, 2)], [1, 0, 0]);
  const { ui } = (await m.uiMgr.showUI(GeneAffineUIView))!;
  await client.idle();
  ui.check_auto.getComponent(CheckBoxComp)!.setCheck(true);
  expect([ui.txt_title.text, ui.btn_inject.visible]).toEqual(['第3吸收槽    亲和等级：0级', true]);
});

// The first reply fills the class list. The second has no entries, so the press on the other
// section only shows a tip.
test('an empty section of the book leaves the current one open', async () => {
  client.line.stubReply(GeneBookMsg.info, { customs_id: 0, gene_list: [{ hero_id: 0, yes_genes: [] }] });
  await client.line.release();
  const { ui } = (await m.uiMgr.showUI(GeneBookView))!;
  await vi.waitFor(() => expect(ui.list_role.array).toHaveLength(1));
  client.line.stubReply(GeneBookMsg.info, { customs_id: 0, gene_list: [] });
  press(ui.btn_other);
  await vi.waitFor(() => expect(client.showTip).toHaveBeenLastCalledWith('已拥有所有职业', 26, true));
  expect([ui.list_role.selectedIndex, ui.txt_progress.text]).toEqual([0, '收集进度2/2']);
});

// The first opening loads the book. At the second, the reply is held back until another class is
// chosen, so a late reply that resets the selection would be noticed.
test('a class that is chosen in the book before its reply stays', async () => {
  const { idle, line } = await openDevelopedClient();
  const { ui } = (await m.uiMgr.showUI(GeneBookView))!;
  await idle();
  m.uiMgr.hideUI(GeneBookView);
  line.hold();
  await m.uiMgr.showUI(GeneBookView);
  // Must differ from the current selection, or the test would pass even if the reply undid the
  // choice.
  const other = ui.list_role.selectedIndex === 1 ? 2 : 1;
  tapCell(ui.list_role, other);
  const progress = ui.txt_progress.text;
  await line.release();
  expect([ui.list_role.selectedIndex, ui.txt_progress.text]).toEqual([other, progress]);
});
