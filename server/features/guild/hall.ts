/** The hall: its level is the guild's, and members donate to its funds. */

import { Currency, giveAssets, onGain, pay } from '#server/features/assets';
import { giveTitle } from '#server/features/titles';
import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { GuildHallMsg } from '#src/proto';
import { type Guild, guildOf, memberIn, membership } from './Guild';
import { pushSummary, summaryOf } from './messages';

/** Id of the title for contributing to a guild. */
const BACKBONE = 4;
/** The donation type for gold. */
const GOLD = 1;
const counts = { gold: dailyCount('guild.gold'), diamond: dailyCount('guild.diamond') };

const hallMessage = (player: Player, { name, level, funds }: Guild) => ({
  name,
  lv: level,
  fund: funds,
  currency_times: counts.gold(player).count,
  diamond_times: counts.diamond(player).count,
});

/** Each member gets a separate message, since the donation counts are per player. */
export function pushHall(guild: Guild): void {
  for (const player of guild.online) {
    player.push(GuildHallMsg.info, { hall_list: [hallMessage(player, guild)] });
  }
  pushSummary(guild);
}

// Contribution is a currency, and also counts towards the member's public total.
onGain(Currency.contribution, (player, amount) => {
  const guild = guildOf(player);
  if (!guild || amount <= 0) return;
  memberIn(guild, player)!.contribution += amount;
  pushSummary(guild);
  giveTitle(player, BACKBONE);
});

export const contribute = (player: Player, amount: number): void =>
  giveAssets(player, [[Currency.contribution, amount]]);

handle(GuildHallMsg.info, (player) => ({ hall_list: [hallMessage(player, membership(player).guild)] }));

handle(GuildHallMsg.donate, (player, { type }) => {
  const { guild } = membership(player);
  const { row } = guild;
  const isGold = type === GOLD;
  const today = (isGold ? counts.gold : counts.diamond)(player);
  if (today.count >= ((isGold ? row.gold_num : row.diamond_num) ?? 0)) refuse(Code.noTriesLeft);
  // The first gold donation of a day is free.
  if (!isGold || today.count > 0) pay(player, (isGold ? row.gold_cost : row.diamond_cost) ?? []);
  today.count++;
  guild.funds += (isGold ? row.gold_sect_money : row.diamond_sect_money) ?? 0;
  const [[, contribution = 0] = []] = (isGold ? row.gold_contribution : row.diamond_contribution) ?? [];
  contribute(player, contribution);
  did(player, Deed.donate);
  pushHall(guild);
  return { donate_list: [{ type, times: today.count, fund: guild.funds }] };
});

handle(GuildHallMsg.summary, (player) => {
  const { guild } = membership(player);
  return { ...summaryOf(guild), hall_lv: guild.level };
});
