import { sortBy } from 'es-toolkit';
import { func } from '#content/features/tasks/ids';
import { genesOf } from '#server/features/genes/Genes';
import { affinityRow, slotOf, stageOf } from '#server/features/genes/HeroGenes';
import { GeneMsg } from '#src/proto';
import type { SimulatedPlayer } from '../SimulatedPlayer';
import { whenOpen } from './Move';

/** With more genes than this in the bag, those without a star are decomposed. */
const CROWDED = 30;

const slotsOf = (me: SimulatedPlayer) =>
  me.heroes.flatMap((hero) =>
    Array.from({ length: stageOf(hero) }, (_, index) => ({ hero, pos_id: index + 1, ...slotOf(hero, index + 1) })),
  );

/** Fills an empty slot with the best gene that fits. */
export const absorbGene = whenOpen(func.genes, (me) => {
  const bestFirst = sortBy(genesOf(me.player).bag, [({ star_rank }) => -star_rank]);
  return slotsOf(me).some(
    ({ hero, pos_id, gene }) =>
      !gene && bestFirst.some(({ id }) => me.tap(GeneMsg.GeneWearProto, { hero_id: hero.id, gene_id: id, pos_id })),
  );
});

export const openGeneSlot = whenOpen(func.genes, (me) =>
  me.heroes.some(({ id }) => me.tap(GeneMsg.GeneUnlockPosProto, { id })),
);

export const strengthenGene = whenOpen(func.genes, (me) =>
  sortBy(slotsOf(me), [({ gene }) => gene?.strg_rank]).some(
    ({ hero, pos_id, gene }) =>
      gene && me.hold(GeneMsg.GeneStrengProto, { hero_id: hero.id, gene_id: gene.id, pos_id, flag: 1 }),
  ),
);

export const raiseAffinity = whenOpen(func.genes, (me) =>
  sortBy(slotsOf(me), [({ affinity }) => affinity.lv]).some(({ hero, pos_id, affinity }) =>
    affinityRow(me.player, hero, affinity.lv)?.item_need?.some(([item_id]) =>
      me.hold(GeneMsg.GeneAffineProto, { id: hero.id, pos_id, item_id }),
    ),
  ),
);

export const decomposeGenes = whenOpen(func.genes, (me) => {
  const { bag } = genesOf(me.player);
  const gene_id_list = bag.filter(({ star_rank }) => star_rank === 0).map(({ id }) => id);
  return bag.length > CROWDED && !!me.tap(GeneMsg.GeneResolveProto, { gene_id_list, agreed: true });
});
