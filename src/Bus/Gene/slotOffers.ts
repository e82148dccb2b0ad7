import { MOST_CLASS_GENES } from '#src/config/genes';
import type { Id, Pt_GeneMsg } from '#src/proto';

/** A slot that waits for a gene. */
export interface SlotStore {
  readonly hid: Id;
  readonly pos: number;
  readonly heroGrade: number;
  /** The gene in it now. */
  readonly posGene?: Pt_GeneMsg | null;
  /** Genes of the hero's own class in its other slots. */
  readonly profession_num: number;
}

/** The hero level that it takes to absorb the gene. */
export const absorbLevel = ({ strg_rank }: Pt_GeneMsg): number => m.st.getGeneWearGrade(strg_rank) ?? 0;

/** Whether the gene would be a gain for the slot. */
export function isGain(gene: Pt_GeneMsg, { posGene, profession_num, heroGrade }: SlotStore): boolean {
  if (!posGene) return !gene.limit_id || profession_num < MOST_CLASS_GENES;
  if (heroGrade < absorbLevel(gene)) return false;
  const fits = posGene.star_rank
    ? gene.base_id === posGene.base_id
    : !gene.limit_id || gene.limit_id === posGene.limit_id;
  if (!fits) return false;
  return gene.star_rank === posGene.star_rank ? gene.strg_rank > posGene.strg_rank : gene.star_rank > posGene.star_rank;
}

/** An empty slot asks only for the first one of a list. */
export const hasGain = (genes: readonly Pt_GeneMsg[], slot: SlotStore): boolean =>
  (slot.posGene ? genes : genes.slice(0, 1)).some((gene) => isGain(gene, slot));
