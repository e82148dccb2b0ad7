/*
 * Plays a fusion through the screens: a one-star gene is absorbed, fusing fails while nothing is
 * selected, then a spare gene of another kind is ticked and the fusion succeeds. At the end the
 * worn gene must have two stars and only the ticked spare may be gone.
 */
import { expect, test } from 'vitest';
import { giveItems } from '#server/features/bag/index';
import { openDevelopedClient, pass, press, tapCell, textsOf } from '#src/game/testClient';
import { type Material, OTHER_KIND } from './fuseMaterials';
import { GeneFuseUIView } from './GeneFuseUIView';
import { SelGeneFuseUIView } from './SelGeneFuseUIView';

test('a worn gene gains a star for the genes that the player selects', async () => {
  const { player, gm, idle, tips } = await openDevelopedClient();
  const settle = async () => {
    await idle();
    pass(100);
  };
  const [own, other] = [...m.st.table.cfg_gene!.rows.values()].filter(({ role_limit }) => !role_limit);
  const { cost_self_gene, cost_other_gene, cost_item } = m.st.getGeneFuseItem(1)!;
  await gm(`get_gene ${own!.id} 1 1 1`);
  // The cost holds the star before the count, but the command takes the count first, hence the
  // swapped indices.
  await gm(`get_gene ${own!.id} ${cost_self_gene![1]} ${cost_self_gene![0]} 1`);
  // One gene more than needed, so that the player has a choice.
  await gm(`get_gene ${other!.id} ${cost_other_gene![1] + 1} ${cost_other_gene![0]} 1`);
  giveItems(player, cost_item!);
  const hid = m.role_m.getRoleByIndex(0)!.h_id;
  m.gene_m.GeneWearProto(hid, m.gene_m.findGene(own!.id, 1)[0]!.id, 1);
  await settle();
  await m.gene_m.showGeneMerge();
  await settle();
  const { btn_fuse, list_materials, gene_item } = m.uiMgr.getUI(GeneFuseUIView)!.ui;
  expect(textsOf(gene_item)).toContain(`1星 ${own!.name} `);
  tips();
  press(btn_fuse);
  expect(tips(), 'nothing is ticked yet').toEqual(['材料不足']);

  const spares = () => m.gene_m.findExcludeGene(own!.id, cost_other_gene![0]).map(({ id }) => id);
  // Remembered before the fusion to tell afterwards which gene was consumed.
  const offered = spares();
  tapCell(
    list_materials,
    list_materials.array.findIndex((one) => (one as Material).id === OTHER_KIND),
  );
  await settle();
  const { list_gene, num, btn_sure } = m.uiMgr.getUI(SelGeneFuseUIView)!.ui;
  // Ticks the second gene first, which fills the limit of one, so the tap on the first is refused.
  // A fusion that simply took the first spare would fail the last check.
  tapCell(list_gene, 1);
  tapCell(list_gene, 0);
  expect(num.text, 'the second tick is one too many').toBe('1/1');
  press(btn_sure);
  press(btn_fuse);
  await settle();

  expect(textsOf(gene_item)).toContain(`2星 ${own!.name} `);
  expect(spares()).toEqual(offered.filter((id) => id !== offered[1]));
});
