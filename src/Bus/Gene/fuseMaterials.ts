import { set } from '#engine';
import { ENOUGH, SHORT } from '#src/Bus/Common/costCells';
import { geneFrame, showStars } from '#src/Bus/Common/geneLook';
import { itemLook } from '#src/Bus/Common/itemLook';
import type { Pt_GeneMsg } from '#src/proto';
import type { CellOf } from '#src/ui/children';
import type { GeneFuseViewUI } from '#src/ui/scenes/Gene/GeneFuseViewUI';
import { mergeMaterial } from './geneLook';

type MaterialCell = CellOf<GeneFuseViewUI['list_materials']>;

/** Placeholder id for genes of other kinds, which the player chooses. */
export const OTHER_KIND = 0;

/** A material for the next star. */
export interface Material {
  /** An item, the gene's own kind, or `OTHER_KIND`. */
  readonly id: number;
  readonly isGene: boolean;
  readonly frame: string;
  readonly skin: string;
  readonly stars: number;
  readonly have: number;
  readonly need: number;
  /** True if genes can be put in. */
  readonly canAdd: boolean;
  readonly hasRedDot: boolean;
}

/**
 * Returns the materials for a gene's next star, with the amounts that the player has. `picked` are the genes of other
 * kinds that he has chosen.
 */
export function materialsOf({ base_id, star_rank }: Pt_GeneMsg, picked: readonly Pt_GeneMsg[]): Material[] {
  // The player is only prompted to choose once there are enough genes of the same kind.
  let hasOwnKind = false;
  return mergeMaterial(base_id, star_rank).map((cost) => {
    const [first, need, kind] = cost;
    const item = { stars: 0, canAdd: false, hasRedDot: false, need, isGene: true, frame: geneFrame(0) };
    if (kind === undefined) {
      const { frame, src } = { frame: itemLook(first).frame, src: m.st.GetItemHeadIcon(first) };
      return { ...item, id: first, isGene: false, frame, skin: src, have: m.bag_m.getBagNumByItemId(first) };
    }
    if (kind === OTHER_KIND) {
      const canAdd = picked.length < need;
      const canChoose = hasOwnKind && m.gene_m.findExcludeGene(base_id, first).length >= need;
      const skin = (!canAdd && picked[0] && m.st.GetGeneItemData(picked[0].base_id)?.icon) || '';
      return {
        ...item,
        id: OTHER_KIND,
        skin,
        stars: first,
        have: picked.length,
        canAdd,
        hasRedDot: canAdd && canChoose,
      };
    }
    const have = m.gene_m.findGene(base_id, first).length;
    hasOwnKind = have >= need;
    return { ...item, id: kind, skin: m.st.GetGeneItemData(kind)?.icon ?? '', stars: first, have };
  });
}

export function drawMaterial(
  cell: MaterialCell,
  { isGene, frame, skin, stars, have, need, canAdd, hasRedDot }: Material,
): void {
  cell.frame.skin = frame;
  cell.skin.skin = skin;
  if (isGene) cell.frame.size(92, 110).pos(4, 0);
  else cell.frame.size(100, 100).pos(0, 5);
  cell.img_add.visible = canAdd;
  cell.dot.visible = hasRedDot;
  showStars(cell.stars, stars);
  set(cell.num, { text: `${have}/${need}`, color: have >= need ? ENOUGH : SHORT });
}
