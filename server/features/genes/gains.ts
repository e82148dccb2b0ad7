import { partition } from 'es-toolkit';
import { giveItems } from '#server/features/bag/stores';
import { heroesOf } from '#server/features/heroes/Hero';
import type { Player } from '#server/game/Player';
import { sumPairs } from '#server/game/sumPairs';
import { isStrengthened } from '#src/config/genes';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { changeBag, demandRoom, type Gene, genesOf, makeGenes } from './Genes';
import { absorbed } from './HeroGenes';

/** Returns the items gained by decomposing the genes. */
export const remainsOf = ({ game }: Player, genes: readonly Gene[]): Pair[] =>
  sumPairs(genes.flatMap(({ base_id }) => [game.st.GetGeneResolveGain(base_id)].filter((gain) => gain !== undefined)));

/** Adds genes to the bag, whatever the player wants to be decomposed. Refuses unless all fit. */
export function keepGenes(player: Player, entries: readonly GeneEntry[]): void {
  const genes = entries.flatMap((entry) => makeGenes(player, entry));
  demandRoom(player, genesOf(player).bag, genes.length);
  changeBag(player, [], genes);
}

/**
 * Adds genes to the bag. Unwanted ones are decomposed right away, and `giveRemains` gives the resulting items with any
 * others of the same reward. Refuses and gives nothing unless everything fits. Returns the genes that stay.
 */
export function giveGenes(
  player: Player,
  entries: readonly GeneEntry[],
  giveRemains: (remains: readonly Pair[]) => unknown = (remains) => giveItems(player, remains),
): readonly GeneEntry[] {
  const { bag, decomposesByItself } = genesOf(player);
  const known = new Set([...bag, ...heroesOf(player).flatMap(absorbed)].map(({ base_id }) => base_id));
  const isNeedless = (gene: Gene) =>
    Boolean(decomposesByItself) && gene.star_rank === 0 && !isStrengthened(gene) && known.has(gene.base_id);
  const genes = entries.flatMap((entry) => makeGenes(player, entry));
  const [needless, kept] = partition(genes, isNeedless);
  if (kept.length > 0) demandRoom(player, bag, kept.length);
  giveRemains(remainsOf(player, needless));
  changeBag(player, [], kept);
  return needless.length === 0
    ? entries
    : kept.map(({ base_id, star_rank, strg_rank }) => [base_id, star_rank, strg_rank, 1]);
}
