/** The guild's shop: goods for contribution. */
import { sortBy } from 'es-toolkit';
import { amountOf, Currency } from '#server/features/assets';
import { sell } from '#server/features/bag/index';
import { dailyState } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { GuildShopMsg } from '#src/proto';
import { membership } from './Guild';

/** What the player has bought today, by item. */
const boughtToday = dailyState('guild.boughtToday', () => new Map<number, number>());

type Goods = Tables['cfg_sectShopItem'];

/**
 * An item without a limit_num counts as limited to 0, so it can't be bought. With a limit of 5 and
 * 2 bought today, 3 are left.
 */
const leftOf = (player: Player, { item, limit_num = 0 }: Goods): number =>
  limit_num - (boughtToday(player).get(item) ?? 0);

/**
 * Holds the goods of every shop level, lowest first, including those the guild can't buy yet; the
 * buy handler checks the level. The reply to a shop upgrade sends this list as well.
 */
export const goodsList = (player: Player) =>
  sortBy([...player.game.tables.cfg_sectShopItem.rows.values()], ['sect_shop_lvl']).map((goods) => ({
    shop_id: goods.item,
    bug_sum: leftOf(player, goods),
  }));

handle(GuildShopMsg.info, (player) => {
  const { guild } = membership(player);
  return {
    shop_list: goodsList(player),
    shop_lv: guild.shopLevel,
    faction_hall_lv: guild.level,
    my_contribute: amountOf(player, Currency.contribution),
    faction_gold: guild.funds,
  };
});

handle(GuildShopMsg.buy, (player, { shop_id }) => {
  const { guild } = membership(player);
  const goods = player.game.st.getGuildShopItemById(shop_id) ?? refuse(Code.badRequest);
  if (guild.shopLevel < (goods.sect_shop_lvl ?? 1)) refuse(Code.guildShopTooLow);
  if (leftOf(player, goods) <= 0) refuse(Code.soldOut);
  // Each request buys a single piece. The purchase is counted only after sell has returned, so one
  // that is refused there uses up none of the day's limit.
  sell(player, [shop_id, 1], goods.contribution_cost);
  const bought = boughtToday(player);
  bought.set(shop_id, (bought.get(shop_id) ?? 0) + 1);
  did(player, Deed.guildShop);
  // The count has been raised by now, so leftOf gives what remains after this purchase.
  return { shop_id, bug_sum: leftOf(player, goods), my_contribute: amountOf(player, Currency.contribution) };
});
