import { MOST_CLASS_GENES } from '#src/config/genes';
import type { Id, Pt_GeneMsg } from '#src/proto';

/** The slot for which a gene is being chosen. */
export interface SlotStore {
  readonly hid: Id;
  readonly pos: number;
  readonly heroGrade: number;
  /** The gene currently in the slot. */
  readonly posGene?: Pt_GeneMsg | null;
  /** Number of class-specific genes in the hero's other slots. */
  readonly profession_num: number;
}

/** Returns the hero level required to absorb the gene. */
export const absorbLevel = ({ strg_rank }: Pt_GeneMsg): number => m.st.getGeneWearGrade(strg_rank) ?? 0;

/** Returns whether the gene would improve the slot. */
export function isGain(gene: Pt_GeneMsg, { posGene, profession_num, heroGrade }: SlotStore): boolean {
  if (!posGene) return !gene.limit_id || profession_num < MOST_CLASS_GENES;
  if (heroGrade < absorbLevel(gene)) return false;
  const fits = posGene.star_rank
    ? gene.base_id === posGene.base_id
    : !gene.limit_id || gene.limit_id === posGene.limit_id;
  if (!fits) return false;
  return gene.star_rank === posGene.star_rank ? gene.strg_rank > posGene.strg_rank : gene.star_rank > posGene.star_rank;
}

/** For an empty slot, only the first gene of the list is checked. */
export const hasGain = (genes: readonly Pt_GeneMsg[], slot: SlotStore): boolean =>
  (slot.posGene ? genes : genes.slice(0, 1)).some((gene) => isGain(gene, slot));
