/*
 * Checks that a hero's red dot disappears when an injection uses up the last reagent. The test
 * absorbs a gene, leaves the player a single reagent, opens the affinity view and presses the
 * inject button once.
 */
import { expect, test } from 'vitest';
import { type List, NodeEvent, stage } from '#engine';
import { giveItems, takeItems } from '#server/features/bag/index';
import { openDevelopedClient, pass } from '#src/game/testClient';
import { GeneAffineUIView } from './GeneAffineUIView';

test("the hero's red dot goes out with the last reagent, whatever stars the genes have", async () => {
  const { player, gm, idle } = await openDevelopedClient();
  // Alternates between the two because a reply may start a timer, and a timer may cause another
  // request.
  const settle = async () => {
    for (let round = 0; round < 2; round++) {
      await idle();
      pass(200);
    }
    await idle();
  };
  // A gene without a class limit suits the first hero, whatever his class.
  const own = [...m.st.table.cfg_gene!.rows.values()].find(({ role_limit }) => !role_limit)!;
  await gm(`get_gene ${own.id} 1 1 1`);
  const hid = m.role_m.getRoleByIndex(0)!.h_id;
  m.gene_m.GeneWearProto(hid, m.gene_m.findGene(own.id, 1)[0]!.id, 1);
  await settle();
  const reagents = m.gene_m.affineMaterials(hid, 1)!.map(([id]) => id);
  // Clearing the stock before giving one back makes it exactly one, whatever the player owned.
  takeItems(
    player,
    reagents.map((id) => [id, m.bag_m.getNumByTabId(id)]),
  );
  giveItems(player, [[reagents[0]!, 1]]);
  await settle();
  // A player can raise affinities long before the wardrobe opens, which also redraws the portraits.
  m.bag_m.item_num_change.remove(m.fashion_m.updateCostAndRefreshRedDot, m.fashion_m);
  await m.gene_m.showGeneAffinity();
  await settle();

  const { btn_inject } = m.uiMgr.getUI(GeneAffineUIView)!.ui;
  const [head] = (stage.findDeep('role_list') as List).cells;
  const hasDot = () => head!.findDeep('dot')!.visible;
  expect(hasDot()).toBe(true);
  for (const kind of [NodeEvent.DOWN, NodeEvent.UP]) btn_inject.event(kind, { kind });
  await settle();
  expect(hasDot()).toBe(false);
});
