import { sumBy } from 'es-toolkit';
import { GENES, keepApart } from '#server/features/bag/Delivery';
import { heroesOf } from '#server/features/heroes/Hero';
import type { Player } from '#server/game/Player';
import { Code } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import { isStrengthened } from '#src/config/genes';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { changeBag, demandRoom, type Gene, genesOf, makeGenes, roomFor } from './Genes';
import { absorbed } from './HeroGenes';

/** Returns the items gained by decomposing the genes. */
export const remainsOf = ({ game }: Player, genes: readonly Pick<Gene, 'base_id'>[]): Pair[] =>
  sumPairs(genes.flatMap(({ base_id }) => [game.st.GetGeneResolveGain(base_id)].filter((gain) => gain !== undefined)));

/** Adds genes to the bag, also those that automatic decomposing would take. Refuses unless all fit. */
export function giveGenes(player: Player, entries: readonly GeneEntry[]): void {
  demandRoom(
    player,
    genesOf(player).bag,
    sumBy(entries, ([, , , count]) => count),
  );
  addGenes(player, entries);
}

const addGenes = (player: Player, entries: readonly GeneEntry[]): void =>
  changeBag(
    player,
    [],
    entries.flatMap((entry) => makeGenes(player, entry)),
  );

/** Whether a new gene is decomposed at once, since the player wants that for kinds that he has already. */
function isNeedless(player: Player, [kind, star_rank, strg_rank]: GeneEntry): boolean {
  const { bag, decomposesByItself } = genesOf(player);
  if (!decomposesByItself || star_rank > 0 || isStrengthened({ strg_rank })) return false;
  return [...bag, ...heroesOf(player).flatMap(absorbed)].some(({ base_id }) => base_id === kind);
}

keepApart(GENES, {
  room: (player) => roomFor(player, genesOf(player).bag),
  full: Code.geneBagFull,
  add: addGenes,
  sift: (player, entry) => {
    const [base_id, , , count] = entry;
    return isNeedless(player, entry) ? remainsOf(player, Array(count).fill({ base_id })) : [entry];
  },
});
