import { type Gift, giftOf } from '#server/features/bag/gifts';
import { giveOrMail } from '#server/features/mails';
import type { Player } from '#server/game/Player';
import type { Draft, Pt_BaseGene, Pt_BaseGoods } from '#src/proto';

interface BossRow {
  readonly name: string;
  readonly award?: readonly number[];
}

/** Gives the player a beaten boss's drops. Items that don't fit in the bag are mailed. */
export function giveDrops(player: Player, { name, award = [] }: BossRow, times = 1): Gift | undefined {
  const [drop] = award;
  if (!drop) return undefined;
  const gift = giftOf(player, drop, times);
  giveOrMail(player, gift, '首领掉落', `背包已满，${name}的掉落随信寄上。`);
  return gift;
}

interface Drops {
  readonly base_goods_list: Pt_BaseGoods[];
  readonly base_gene_list: Draft<Pt_BaseGene>[];
}

/** Both lists are empty without a gift. */
export function dropsMessage({ game }: Player, gift?: Gift): Drops {
  const { items = [], genes = [] } = gift ?? {};
  return {
    base_goods_list: items.map(([base_id, num]) => ({ base_id, num })),
    base_gene_list: genes.map(([base_id, star_rank, strg_rank]) => ({
      base_id,
      star_rank,
      strg_rank,
      limit_id: game.st.GetGeneItemData(base_id)?.role_limit ?? 0,
    })),
  };
}
