import { geneFrame } from '#src/Bus/Common/geneLook';
import { itemLook } from '#src/Bus/Common/itemLook';
import { ItemType } from '#src/config/itemKinds';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_BaseGene, Pt_BaseGoods } from '#src/proto';
import type { Gains } from './popUpTypes';

const NO_GENE_ICON = 'uiRes/headicon/head_icon.png';

/** Data for a gains cell. The fields are bound to the children with the same names. */
export interface GainEntry {
  readonly kind: 'item' | 'gene';
  readonly tab_id: number;
  readonly frame: string;
  readonly skin: string;
  readonly role_skin: string;
  readonly num: string;
  readonly name: string;
  readonly ifChip?: boolean;
  readonly star_rank?: number;
  readonly strg_rank?: number;
}

export type WriteCount = (count: number) => string;
/** Abbreviates a count, such as 150000 to "15万". */
export const shortCount: WriteCount = (count) => FormatUtil.numTranfer(count);

function itemEntry({ base_id, num }: Pt_BaseGoods, write: WriteCount): GainEntry | undefined {
  const row = m.st.GetItemData(base_id);
  return (
    row && {
      kind: 'item',
      tab_id: base_id,
      frame: itemLook(base_id).frame,
      skin: row.src,
      role_skin: '',
      num: num > 1 ? `x${write(num)}` : '',
      name: '',
      ifChip: row.type === ItemType.Chip,
    }
  );
}

function geneEntry({ base_id, strg_rank, star_rank, limit_id }: Pt_BaseGene): GainEntry | undefined {
  const row = m.st.GetGeneItemData(base_id);
  return (
    row && {
      kind: 'gene',
      tab_id: base_id,
      frame: geneFrame(strg_rank),
      skin: row.icon || NO_GENE_ICON,
      role_skin: (limit_id && m.st.GetHeroHeadRes(limit_id)) || '',
      num: '',
      name: row.name,
      star_rank,
      strg_rank,
    }
  );
}

/** Returns the items, then the genes, skipping any that are missing from the tables. */
export function knownGains({ goodsList, geneList }: Gains, write: WriteCount): GainEntry[] {
  const entries = [...(goodsList ?? []).map((goods) => itemEntry(goods, write)), ...(geneList ?? []).map(geneEntry)];
  return entries.filter((entry) => entry !== undefined);
}

/** Like `knownGains`, but returns undefined if any gain is missing from the tables. */
export function gainEntries(gains: Gains, write: WriteCount): GainEntry[] | undefined {
  const known = knownGains(gains, write);
  const count = (gains.goodsList?.length ?? 0) + (gains.geneList?.length ?? 0);
  return known.length === count ? known : undefined;
}

/** Returns every single booster armour part among the goods, provided that the first item is one. */
export function boosterParts({ goodsList }: Gains): Tables['cfg_armorEquip'][] {
  const parts = (goodsList ?? []).map(({ base_id, num }) => {
    const row = m.st.table.cfg_armorEquip.row(base_id);
    return row ? Array<typeof row>(num).fill(row) : [];
  });
  return parts[0]?.length ? parts.flat() : [];
}
