/*
 * Fills pooled cells with the frame, picture and name of an item or a gene and makes a tap open
 * that entry's tip. The builders are arrow fields and keep their `this` when `DetailsView` exposes
 * them as its own. The tap handler stays on a cell until `DetailNodes` recycles it.
 */
import { type Box, NodeEvent } from '#engine';
import { geneFrame, showStars } from '#src/Bus/Common/geneLook';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { childrenOf } from '#src/ui/children';
import type { DetailNodes } from './DetailNodes';

export type GeneTriple = readonly [geneId: number, star?: number, level?: number];

/** Items and genes that a detail tip names. A tap on one opens its own tip on top. */
export class IconCells {
  constructor(private readonly nodes: DetailNodes) {}

  readonly item = ([itemId, count]: Pair): Box => {
    const item = m.st.GetItemData(itemId);
    const cell = this.nodes.getItem();
    const { img_bg, img_fg, _name, _count, stars } = childrenOf(cell);
    // `||` is used so that a rarity of 0 falls back to the frame of rarity 1, just as an unknown
    // item does.
    img_bg.skin = rareFrameSrc[item?.rare || 1] ?? '';
    img_bg.size(100, 100);
    img_fg.skin = item?.src ?? '';
    _name.text = item?.name ?? '';
    _count.text = FormatUtil.numTranfer(count);
    showStars(stars);
    return cell.on(NodeEvent.CLICK, this, async () => (await m.tip_m.showDetail()).items(itemId));
  };

  readonly gene = (triple: GeneTriple, nameRight = false): Box => {
    const [geneId, star, level] = triple;
    const gene = m.st.GetGeneItemData(geneId);
    const cell = this.nodes.getItem(nameRight);
    const { img_bg, img_fg, _name, _count, stars } = childrenOf(cell);
    img_bg.skin = geneFrame(level);
    img_bg.size(90, 100);
    img_fg.skin = gene?.icon ?? '';
    _name.text = gene?.name ?? '';
    // The pooled cell may have shown an item before, whose count would otherwise remain.
    _count.text = '';
    showStars(stars, star);
    return cell.on(NodeEvent.CLICK, this, async () => (await m.tip_m.showDetail()).gene(triple));
  };
}
