/*
 * Turns the reward columns of a mission row into coloured display lines, and opens the gain popup
 * for a task. Both start from table rows: the lines look up names and colours, while the popup
 * gets objects in the protocol's shape, made from the item and gene columns alone.
 */
import { AwardCoinName } from '#src/Bus/Main/playerTypes';
import { QualityColor } from '#src/config/quality';
import type { Pt_BaseGene, Pt_BaseGoods } from '#src/proto';
import type { MissionRow, RewardLine } from './taskTypes';

const GENE_QUALITY = 3;
const ATTRIBUTE_QUALITY = 5;
const GOLD_ITEM = 2;
const EXPERIENCE_COLOR = '#bebebe';

/**
 * A quality without a colour falls back to the one for quality 0, which must therefore exist.
 */
const colorOf = (quality = 0): string => QualityColor[quality] ?? QualityColor[0]!;

/** Entries that are not in the tables are skipped. */
export function formatReward(row: MissionRow): RewardLine[] {
  const { award_gene = [], award_item = [], award_attribute = [], award_gold = [], award_exp } = row;
  const { st } = m;
  return [
    ...award_gene.flatMap(([id = 0, num = 0]) => {
      const gene = st.GetGeneItemData(id);
      return gene ? { color: colorOf(GENE_QUALITY), name: gene.name ?? '', num } : [];
    }),
    ...award_item.flatMap(([id, num]) => {
      const item = st.GetItemData(id);
      return item ? { color: colorOf(item.rare), name: item.name ?? '', num } : [];
    }),
    ...award_attribute.flatMap(([id, num]) => {
      const attribute = st.getAttrDataById(id);
      return attribute ? { color: colorOf(ATTRIBUTE_QUALITY), name: attribute.att_name ?? '', num } : [];
    }),
    ...award_gold.map(([kind, num]) => {
      // Unlike the lists above, no entry is dropped here: an unknown kind gives a line with an
      // empty name.
      return { color: colorOf(st.GetItemData(GOLD_ITEM)?.rare), name: AwardCoinName[kind] ?? '', num };
    }),
    ...(award_exp ? [{ color: EXPERIENCE_COLOR, name: '经验值', num: award_exp }] : []),
  ];
}

/** Shows the popup with the items and genes that a task has given. */
export async function showAwardGainView(taskId: number): Promise<void> {
  const { award_item = [], award_gene = [] } = m.st.getMissonItem(taskId) ?? {};
  const items: Pt_BaseGoods[] = award_item.map(([base_id, num]) => ({ base_id, num }));
  // Short entries are filled with zeros: [7, 2] gives base_id 7, strg_rank 2, star_rank 0 and
  // limit_id 0.
  const genes: Pt_BaseGene[] = award_gene.map(([base_id = 0, strg_rank = 0, star_rank = 0, limit_id = 0]) => {
    return { base_id, strg_rank, star_rank, limit_id };
  });
  if (items.length + genes.length > 0) await m.common_popUp_m.showGainGoodsV2(items, genes);
}
