/*
 * Tests the gene module through the global m, with a test client in place of the real connection.
 * Before each test a new client is opened with small config tables, and the bag counts and the
 * view manager are replaced by mocks. Most tests then call have to push a hero and a bag as the
 * server would, and check the module's answers or the names of the views it asked to open. The
 * first test instead uses the genes the test server supplies and sends real requests to it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Box, Image } from '#engine';
import { geneRows } from '#server/features/genes/testRows';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { type Client, openClient, override } from '#src/game/testClient';
import { GeneMsg, type Id, type Pt_GeneMsg } from '#src/proto';

/**
 * Item counts that the mocked bag reads at each call. A test can therefore change them halfway,
 * and an item not listed counts as 0.
 */
const items = new Map<number, number>();
const showAndUpdateUI = vi.fn();
const HERO = 7;

let client: Client;

// The client is opened before the overrides, which replace parts of the modules it has set up.
// mockReset drops the calls and the return value of the previous test.
beforeEach(async () => {
  items.clear();
  client = await openClient({
    ...geneRows,
    cfg_functionopen: [],
    cfg_item: [1001, 2003, 200102, 200104].map((id) => ({ id, name: `${id}`, overlay_num: 999 })),
  });
  override({
    bag_m: { getBagNumByItemId: (id) => items.get(id) ?? 0 },
    uiMgr: { showAndUpdateUI: showAndUpdateUI.mockReset().mockResolvedValue({}) },
  });
});

let lastId = 100;
/**
 * Each call gives a new id, so two genes with equal values remain different genes to the store.
 * The defaults describe a plain gene: no stars, level 1, no class limit.
 */
const gene = (base_id: number, star_rank = 0, strg_rank = 1, limit_id = 0): Pt_GeneMsg => ({
  id: ++lastId,
  base_id,
  star_rank,
  strg_rank,
  limit_id,
  num: 1,
});

/** Puts these genes into the hero's slots and the others into the bag. */
async function have(
  slots: readonly (Pt_GeneMsg | null)[],
  bag: readonly Pt_GeneMsg[] = [],
  hid: Id = HERO,
): Promise<void> {
  // Grade 5 is the hero level that the wearing checks compare with, and hero_id 1 is the class
  // that limit_id has to match.
  const hero = { id: hid, hero_id: 1, index_id: 1, grade: 5, hero_name: '' };
  m.role_m.rolesMapInit({ hero_list: [hero], military_lv: 1 });
  // Slot positions count from 1, so the first entry of slots becomes pos_id 1. A null entry is an
  // unlocked but empty slot.
  const hero_genes_info = slots.map((gene_item, i) => ({ pos_id: i + 1, gene_item }));
  await client.push(GeneMsg.ListenRoleGeneProto, {
    hero_gene_list: [{ hid, hero_id: 1, talent_lv: 1, hero_genes_info, hero_genes_aff: [] }],
  });
  await client.push(GeneMsg.ListenGeneBagInitProto, {
    bag_msg: [...bag],
    entrepot_msg: [],
    if_atuo_resolve: 0,
    type: 0,
  });
}

test('wearing, unlocking and fusing on the server updates the genes of the client', async () => {
  const { gene_m } = m;
  const [hid] = m.role_m.getAllHeroids();
  const leopard = gene_m.gene_bag()[0]!;
  expect([gene_m.gene_bag_num(), leopard.star_rank]).toEqual([4, 1]);

  await gene_m.GeneWearProto(hid!, leopard.id, 1);
  await gene_m.GeneUnlockPosProto(hid!);
  // A function, because the slots are read again after each request.
  const slots = () => gene_m.getRoleGene(hid)!.hero_genes_info.map(({ gene_item }) => gene_item?.star_rank);
  // Wearing takes one gene out of the bag, 4 to 3, and unlocking adds a second slot that is still
  // empty.
  expect([slots(), gene_m.gene_bag_num()]).toEqual([[1, undefined], 3]);

  const other = gene_m.findExcludeGene(41002, 0)[0]!;
  await gene_m.GeneFuseProto(hid!, leopard.id, 1, [other.id]);
  // The worn gene rises from one star to two. The bag falls from 3 to 1 although a single id was
  // passed.
  expect([slots(), gene_m.gene_bag_num()]).toEqual([[2, undefined], 1]);
  const opened = showAndUpdateUI.mock.calls.map(([view]) => view);
  expect(opened, 'the new form, and nothing over it').toEqual(['GeneUnlockShowUIView']);
  // The mutation view waits behind the new form and opens when that form is hidden.
  gene_m.hideHerosPopup();
  expect(showAndUpdateUI.mock.lastCall?.[0]).toBe('GeneMutationUIView');
});

test('a mutation is announced although its reveal cannot be shown, and so is the next one', async () => {
  const announcement = { autoPopup: true, mutationValue: 20, hero_id: 1, mutationId: 1 };
  // An undefined result stands for a view that could not be shown. mockClear below removes the
  // recorded calls but keeps this result.
  showAndUpdateUI.mockResolvedValue(undefined);
  // The second round shows that the failed reveal leaves no waiting state behind that would hold
  // back a later announcement.
  for (const count of [1, 2]) {
    showAndUpdateUI.mockClear();
    // The reveal is not awaited yet, so the announcement arrives while it is still pending.
    const reveal = m.gene_m.showHerosPopup(1, 2);
    void m.gene_m.showGeneMutation(announcement);
    await reveal;
    const opened = showAndUpdateUI.mock.calls.map(([view]) => view);
    expect(opened, `mutation ${count}`).toEqual(['GeneUnlockShowUIView', 'GeneMutationUIView']);
  }
});

// Each case gives the hero's slots, the one gene in the bag and the expected answer. The first
// slot is the one tested. In the case of the fourth gene, three worn genes already have limit_id
// 1, which is the maximum, so an empty slot does not help.
test.each([
  ['an empty slot takes a new kind', [null], gene(41002), true],
  ['an empty slot refuses a kind that the hero wears', [null, gene(41002, 1)], gene(41002), false],
  ['a gene of too high a level for the hero is refused', [null], gene(41002, 0, 3), false],
  ['a gene with a star replaces a plain one', [gene(41003)], gene(41002, 1), true],
  ['a plain gene does not replace another plain one', [gene(41003)], gene(41002, 0, 2), false],
  ['another kind does not replace a gene with a star', [gene(41003, 1)], gene(41002, 2), false],
  ['a higher level replaces the same kind with a star', [gene(41003, 1)], gene(41003, 1, 2), true],
  [
    'a fourth gene of the class is refused',
    [null, ...[1, 2, 3].map((id) => gene(id, 0, 1, 1))],
    gene(41002, 0, 1, 1),
    false,
  ],
  ['a gene of another class is refused', [null], gene(41004, 0, 1, 2), false],
])('better genes: %s', async (_, slots, offer, isBetter) => {
  await have(slots, [offer]);
  expect(m.gene_m.isBetterGene(HERO, slots[0], 1)).toBe(isBetter);
  expect(m.gene_m.redot_gene_injection()).toBe(isBetter);
  // Compares function identity: the red dot check stores the same opener that the module exposes.
  // Without a red dot nothing is stored.
  expect(m.gene_m.openView).toBe(isBetter ? m.gene_m.showGeneInjection : undefined);
});

test('a fusion needs genes of the same kind, genes of others, and items', async () => {
  const worn = gene(41002, 1);
  await have([worn], [gene(41002), gene(41003)]);
  // The genes suffice here, one of the same kind and one of another, but the item count is 0. One
  // item then turns the answer to true.
  expect(m.gene_m.redot_gene_merge(HERO)).toBe(false);
  items.set(200104, 1);
  expect(m.gene_m.redot_gene_merge(HERO)).toBe(true);
  expect(m.gene_m.redot_slot_merge({ ...worn, star_rank: 2 }), 'the highest star').toBe(false);
});

// An index of -1 switches a filter off. The levels sit on both sides of the borders: 10 falls
// under index 0 and 11 under index 1, 1000 under index 4 and 1001 under index 5.
test('genes can be filtered by stars and levels', () => {
  const genes = [gene(1, 5, 1001), gene(1, 4, 1000), gene(1, 0, 10), gene(1, 0, 11)];
  const find = (star: number, level: number) => m.gene_m.gene_filter(star, level, genes).map((g) => genes.indexOf(g));
  expect([find(-1, -1), find(4, -1), find(5, -1), find(0, 0)]).toEqual([[0, 1, 2, 3], [1], [0], [2]]);
  expect([find(-1, 1), find(-1, 4), find(-1, 5)]).toEqual([[3], [1], [0]]);
});

test('all genes but the best of each kind are offered for decomposing', async () => {
  await have([gene(41002, 0, 2)], [gene(41002, 0, 2), gene(41002), gene(41003, 1), gene(41003)]);
  const offered = (rule: number) =>
    m.gene_m.decompose_filter(rule).map(({ base_id, strg_rank }) => [base_id, strg_rank]);
  // The hero already wears a 41002 of level 2, so both copies in the bag are offered. Of the two
  // 41003 genes one is held back.
  expect(offered(-1)).toEqual([
    [41002, 2],
    [41002, 1],
    [41003, 1],
  ]);
  expect([offered(1), offered(2), offered(9)]).toEqual([
    [
      [41002, 1],
      [41003, 1],
    ],
    [[41002, 1]],
    [],
  ]);
});

test('a useful new gene opens its popup where the player can see it', async () => {
  await have([]);
  const pushGenes = (gene_msg: Pt_GeneMsg[]) =>
    client.push(GeneMsg.ListenGeneBagOneItemProto, { location: 1, gene_msg });
  const shown = () => showAndUpdateUI.mock.calls.length;
  const [plain, starred] = [gene(41003), gene(41002, 1)];
  const stand = (curViewState: MainViewState) => override({ main_m: { curViewState } });
  stand(MainViewState.NONE);
  await pushGenes([plain, starred]);
  // The genes are stored, with the starred one sorted first, but in this view state no popup
  // opens.
  expect([m.gene_m.gene_bag(), shown()]).toEqual([[starred, plain], 0]);
  stand(MainViewState.FIELD);
  // The count is read without waiting, so the view has to be requested before showNewGene first
  // yields.
  void m.gene_m.showNewGene();
  expect(shown()).toBe(1);
  m.role_m.setRoleLv(HERO, 6);
  // A count of 0 removes the gene from the bag, so the next push brings in a new plain gene
  // instead of changing this one.
  await pushGenes([{ ...plain, num: 0 }]);
  await pushGenes([gene(41003)]);
  expect([m.gene_m.gene_bag_num(), shown()], 'the hero is past plain genes').toEqual([2, 1]);
  await pushGenes([gene(41003, 1)]);
  expect(shown()).toBe(2);
});

test('the gains of decomposed genes are summed up by item', async () => {
  await have([]);
  const item_list = [
    { id: 2003, num: 1 },
    { id: 1001, num: 2 },
    { id: 1001, num: 3 },
  ];
  client.line.stubReply(GeneMsg.GeneResolveProto, { item_list });
  m.gene_m.reqResolveGene([1]);
  await client.idle();
  // The two entries of item 1001 are merged, 2 + 3 = 5. The item rows use the id as name, which is
  // why the text shows 1001.
  expect(client.showTip.mock.calls).toEqual([['恭喜获得1001*5', 26]]);
  m.gene_m.GenePullToBag([]);
  expect(client.toast).toHaveBeenLastCalledWith('未选中要取出的基因！');
});

// Up to three stars are shown as grey images. Above three, all images are visible and the surplus
// is lit: 4 - 3 = 1 and 6 - 3 = 3.
test.each([
  [0, [], 0],
  [1, [0], 0],
  [2, [1, 2], 0],
  [3, [0, 1, 2], 0],
  [4, [0, 1, 2], 1],
  [6, [0, 1, 2], 3],
])('%i stars show the images %j, %i of them lit', (count, places, lit) => {
  const box = new Box();
  const stars = [0, 1, 2].map(() => box.addChild(new Image()));
  m.gene_m.setStars(box, count);
  const shown = stars.filter(({ visible }) => box.visible && visible);
  expect(shown.map((star) => stars.indexOf(star))).toEqual(places);
  expect(shown.filter(({ gray }) => !gray)).toHaveLength(lit);
  // Two stars use the second and third image, moved to these places.
  if (count === 2) expect(shown.map(({ x }) => x)).toEqual([7, 47]);
});
