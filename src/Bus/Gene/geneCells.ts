import type { DisplayNode, Image } from '#engine';
import { type CostCell, costCell } from '#src/Bus/Common/costCells';
import { geneFrame, showStars } from '#src/Bus/Common/geneLook';
import type { DetailButton } from '#src/Bus/Tip/detailTypes';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import type { Id, Pt_GeneMsg } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';

/** The children of a cell or box that show a gene. */
export interface GenePicture {
  readonly frame: Image;
  readonly skin: Image;
  readonly stars: DisplayNode;
}

const { gene, headicon, common1, common2, frame } = ResConfig.engineUIRes.atlas;
/** Atlases that the gene screens need. */
export const geneFiles = [gene, headicon, common1, common2, frame, 'res/atlas/uiRes/popup.atlas'];

/** Data for a gene cell. */
export interface GeneLook {
  readonly frame: string;
  readonly skin: string;
  readonly stars: number;
}

type Gene = Pick<Pt_GeneMsg, 'base_id' | 'star_rank' | 'strg_rank'>;

export const lookOf = ({ base_id, star_rank, strg_rank }: Gene): GeneLook => ({
  frame: geneFrame(strg_rank),
  skin: m.st.GetGeneItemData(base_id)?.icon ?? '',
  stars: star_rank,
});

export function showGene({ frame, skin, stars }: GenePicture, look: GeneLook): void {
  frame.skin = look.frame;
  skin.skin = look.skin;
  showStars(stars, look.stars);
}

/** Shows a gene's details with the given action buttons. */
export async function openGene(
  { base_id, star_rank, strg_rank }: Gene,
  buttons: readonly DetailButton[] = [],
): Promise<void> {
  const panel = await (await m.tip_m.showDetail()).gene([base_id, star_rank, strg_rank]);
  if (buttons.length > 0) panel?.comp_BtnArray(buttons);
}

/** Returns the class restriction, such as "限定职业:战士". */
export const limitText = (classId: number): string => `限定职业:${classId ? m.st.GetHeroData(classId)?.name : '通用'}`;

/** Toggles a gene's selection. Returns whether anything changed. */
export function toggleTick(selected: Set<Id>, id: Id, most: number): boolean {
  if (selected.delete(id)) return true;
  if (selected.size >= most) {
    showRefusal('数量已达到上限');
    return false;
  }
  selected.add(id);
  return true;
}

/** Returns an item cost, counting expired items as the server does. */
export const itemCost = (cost: Pair): CostCell => costCell(cost, m.bag_m.getBagNumByItemId(cost[0]));
