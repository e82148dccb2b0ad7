import { type Box, NodeEvent } from '#engine';
import { geneFrame, showStars } from '#src/Bus/Common/geneLook';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { DetailNodes } from './DetailNodes';

export type GeneTriple = readonly [geneId: number, star?: number, level?: number];

/** Items and genes that a detail tip names. A tap on one opens its own tip on top. */
export class IconCells {
  constructor(private readonly nodes: DetailNodes) {}

  readonly item = ([itemId, count]: Pair): Box => {
    const item = m.st.GetItemData(itemId);
    const cell = this.nodes.getItem();
    cell.dataSource = {
      img_bg: rareFrameSrc[item?.rare || 1],
      img_fg: item?.src ?? '',
      _name: item?.name ?? '',
      _count: FormatUtil.numTranfer(count),
    };
    cell.getChildByName('img_bg')?.size(100, 100);
    showStars(cell.getChildByName('stars'));
    return cell.on(NodeEvent.CLICK, this, async () => (await m.tip_m.showDetail()).items(itemId));
  };

  readonly gene = (triple: GeneTriple, nameRight = false): Box => {
    const [geneId, star, level] = triple;
    const gene = m.st.GetGeneItemData(geneId);
    const cell = this.nodes.getItem(nameRight);
    cell.dataSource = { img_bg: geneFrame(level), img_fg: gene?.icon ?? '', _name: gene?.name ?? '', _count: '' };
    cell.getChildByName('img_bg')?.size(90, 100);
    showStars(cell.getChildByName('stars'), star);
    return cell.on(NodeEvent.CLICK, this, async () => (await m.tip_m.showDetail()).gene(triple));
  };
}
