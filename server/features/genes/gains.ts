import { partition, sumBy } from 'es-toolkit';
import { heroesOf } from '#server/features/heroes/Hero';
import { knownGoods } from '#server/features/knownGoods';
import type { Player } from '#server/game/Player';
import { sumPairs } from '#server/game/sumPairs';
import { isStrengthened } from '#src/config/genes';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { changeBag, demandRoom, type Gene, genesOf, makeGenes } from './Genes';
import { absorbed } from './HeroGenes';

/** Returns the items gained by decomposing the genes. */
export const remainsOf = ({ game }: Player, genes: readonly Pick<Gene, 'base_id'>[]): Pair[] =>
  sumPairs(genes.flatMap(({ base_id }) => [game.st.GetGeneResolveGain(base_id)].filter((gain) => gain !== undefined)));

/** Refuses unless all these genes fit in the bag. */
export function demandRoomFor(player: Player, entries: readonly GeneEntry[]): void {
  const count = sumBy(entries, ([, , , each]) => each);
  if (count > 0) demandRoom(player, genesOf(player).bag, count);
}

/** Adds genes to the bag, also those that automatic decomposing would take. Refuses unless all fit. */
export function giveGenes(player: Player, entries: readonly GeneEntry[]): void {
  demandRoomFor(player, entries);
  const genes = entries.flatMap((entry) => makeGenes(player, entry));
  changeBag(player, [], genes);
}

/** Returns the new genes that stay, and the items gained from those that are decomposed automatically. */
export function siftGenes(player: Player, entries: readonly GeneEntry[]): { kept: GeneEntry[]; remains: Pair[] } {
  const { bag, decomposesByItself } = genesOf(player);
  const known = new Set([...bag, ...heroesOf(player).flatMap(absorbed)].map(({ base_id }) => base_id));
  const [needless, kept] = partition(
    knownGoods(player, 'cfg_gene', entries),
    ([kind, star_rank, strg_rank]) =>
      Boolean(decomposesByItself) && star_rank === 0 && !isStrengthened({ strg_rank }) && known.has(kind),
  );
  const gone = needless.flatMap(([base_id, , , count]) => Array<Pick<Gene, 'base_id'>>(count).fill({ base_id }));
  return { kept, remains: remainsOf(player, gone) };
}
