import type { Key } from '../ConfigTable';
import { rareFrameSrc } from '../quality';
import type { GeneEntry, Pair } from '../rows/Row';
import type { heroLookups } from './heroes';
import type { LookupServices, TableReader } from './reader';

export interface ItemDetail {
  id: number;
  icon: string;
  rareFrame: string;
  num: number;
}

export interface GeneDetail extends ItemDetail {
  lv: number;
  star: number;
  /** Portrait of the only class that can wear it. */
  roleLimitIcon: string;
  limit_id: number | undefined;
}

export interface ItemGain {
  base_id: number;
  num: number;
}

export interface GeneGain {
  base_id: number;
  strg_rank: number;
  star_rank: number;
  limit_id: number | undefined;
}

/** Lookups for items and for the contents of drops and gifts. */
export function itemLookups(
  { row, need, field, all }: TableReader,
  { error }: LookupServices,
  { GetHeroHeadRes }: ReturnType<typeof heroLookups>,
) {
  const item = row('cfg_item');
  const drop = row('cfg_drop');
  const dropPackage = row('cfg_dropPackage');
  /** Returns the package of a drop that has exactly one. */
  const packageOf = (id: Key) => dropPackage(drop(id)?.package_id?.join(','));

  /** Returns a drop's display entries, or its packages' entries if it has none. */
  function getGiftAllItemsAndGenes(id: Key): { items?: readonly Pair[]; genes?: readonly GeneEntry[] } {
    const found = drop(id);
    if (found?.show_item || found?.show_gene) return { items: found.show_item, genes: found.show_gene };
    if (!found?.package_id) return {};
    const packages = found.package_id.flatMap((key) => dropPackage(key) ?? []);
    return {
      items: packages.flatMap((content) => content.item ?? []),
      genes: packages.flatMap((content) => content.genome ?? []),
    };
  }

  function itemDetail([id, num]: Pair): ItemDetail[] {
    const found = item(id);
    if (!found) {
      error(`找不到物品配置：id=${id}`);
      return [];
    }
    return [{ id, icon: found.src, rareFrame: rareFrameSrc[found.rare ?? 0] ?? '', num }];
  }

  function geneDetail([id, star, lv, num]: GeneEntry): GeneDetail[] {
    const found = row('cfg_gene')(id);
    if (!found) {
      error(`找不到基因配置：id=${id}`);
      return [];
    }
    const { icon, role_limit } = found;
    const roleLimitIcon = (role_limit && GetHeroHeadRes(role_limit)) || '';
    return [{ id, icon, rareFrame: '', num, lv, star, roleLimitIcon, limit_id: role_limit }];
  }

  function getDetailAllItemsAndGenes(id: Key): { items: ItemDetail[]; genes: GeneDetail[] } {
    const { items = [], genes = [] } = getGiftAllItemsAndGenes(id);
    return { items: items.flatMap(itemDetail), genes: genes.flatMap(geneDetail) };
  }

  return {
    GetItemData: item,
    getAllItem: all('cfg_item'),
    GetItemSort: field('cfg_item', 'sort'),
    ifShowUseTips: (id: Key) => Boolean(item(id)?.use_tips),
    GetItemName: (id: Key) => item(id)?.name ?? '',
    GetItemHeadIcon: (id: Key) => item(id)?.src ?? '',

    getGiftItem: drop,
    getGiftAllItemsAndGenes,
    getDetailAllItemsAndGenes,
    getDetailAllItems: (id: Key) => getDetailAllItemsAndGenes(id).items,
    getDetailAllGenes: (id: Key) => getDetailAllItemsAndGenes(id).genes,
    /** Returns what the player actually receives: items that hold a drop are replaced by its contents. */
    getDropGainDataById(gains: readonly ItemGain[]): { items: ItemGain[]; genes: GeneGain[] } {
      const items: ItemGain[] = [];
      const genes: GeneGain[] = [];
      for (const { base_id, num } of gains) {
        const dropId = item(base_id)?.dropid;
        if (!dropId) {
          items.push({ base_id, num });
          continue;
        }
        const content = getDetailAllItemsAndGenes(dropId);
        items.push(...content.items.map((detail) => ({ base_id: detail.id, num: detail.num })));
        genes.push(
          ...content.genes.map(({ id, star, limit_id }) => ({ base_id: id, strg_rank: 1, star_rank: star, limit_id })),
        );
      }
      return { items, genes };
    },
    /** Type 3 lets the player choose one item. Gifts with several packages return 0. */
    getGiftType: (id: Key) => packageOf(id)?.type ?? 0,
    /** Returns the weights of a drop's entries, for drops that draw one of them. */
    getGiftWeights: (id: Key) => packageOf(id)?.rate ?? [],
    getGiftContItem: (id: Key) => need('cfg_drop')(id)?.show_item,
    getGiftContGene: field('cfg_drop', 'show_gene'),
    getDropTipsItem: row('cfg_itemdroptips'),
  };
}
