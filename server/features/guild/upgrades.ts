/** Upgrading the guild's buildings, which the funds pay for. The hall comes first, as the others need its level. */

import { sortBy } from 'es-toolkit';
import { handle } from '#server/game/handlers';
import { Code, refuse } from '#server/game/Refusal';
import { GuildCampMsg, GuildHallMsg, GuildShopMsg, GuildSkillMsg } from '#src/proto';
import { type Guild, officeOf, Post } from './Guild';
import { pushHall } from './hall';
import { goodsList } from './shop';
import { skillLists } from './technology';

/**
 * These are the names of the guild's own level fields, which lets upgrade raise one by its name.
 */
type Building = 'level' | 'centreLevel' | 'shopLevel' | 'campLevel';

/**
 * The price and the hall level come from the row of the building's present level, while next is
 * the row after it and shows only whether there is a further level.
 */
interface Step {
  readonly building: Building;
  readonly next: object | undefined;
  readonly funds: number | undefined;
  /** The hall's level that the building needs. */
  readonly hallLevel?: number | undefined;
}

/** Returns what the next level of each building takes. */
function stepsOf({ world, level, centreLevel, shopLevel, campLevel }: Guild): readonly Step[] {
  const { cfg_sect, cfg_sectTechnology, cfg_sectShop, cfg_sectCamp } = world.game.tables;
  // A level without a row leaves the price undefined, which upgrade treats like the highest level.
  const hall = cfg_sect.row(level);
  const centre = cfg_sectTechnology.row(centreLevel);
  const shop = cfg_sectShop.row(shopLevel);
  const camp = cfg_sectCamp.row(campLevel);
  return [
    { building: 'level', next: cfg_sect.row(level + 1), funds: hall?.sect_money_cost },
    {
      building: 'centreLevel',
      next: cfg_sectTechnology.row(centreLevel + 1),
      funds: centre?.sect_money_cost,
      hallLevel: centre?.need_sect_lv,
    },
    {
      building: 'shopLevel',
      next: cfg_sectShop.row(shopLevel + 1),
      funds: shop?.sect_money_cost,
      hallLevel: shop?.sect_lvl_need,
    },
    {
      building: 'campLevel',
      next: cfg_sectCamp.row(campLevel + 1),
      funds: camp?.sect_gold_cost,
      hallLevel: camp?.sect_lvl_need,
    },
  ];
}

function upgrade(guild: Guild, wanted: Building): void {
  const { next, funds, hallLevel = 0 } = stepsOf(guild).find(({ building }) => building === wanted)!;
  // A missing next row, a missing price and a price of 0 all end in the same refusal.
  const cost = (next && funds) || refuse(Code.highestLevel);
  // The hall's own step names no hall level, so the default of 0 lets it pass.
  if (guild.level < hallLevel) refuse(Code.hallTooLow);
  guild.spend(cost);
  // The level rises only after the funds have been spent, and pushHall comes last so that it sees
  // both changes.
  guild[wanted]++;
  pushHall(guild);
}

/** Upgrades the building whose next level is the cheapest, as soon as the funds suffice. */
export function upgradeAsBot(guild: Guild): void {
  // These are the same conditions that upgrade checks, so a building picked here is not refused
  // for its level or the hall's.
  const open = stepsOf(guild).filter(({ next, funds, hallLevel = 0 }) => next && funds && hallLevel <= guild.level);
  const [cheapest] = sortBy(open, ['funds']);
  // If the cheapest is out of reach, so are the others. With steps at 300 and 500 and funds of
  // 400, the one at 300 is built.
  if (cheapest?.funds && cheapest.funds <= guild.funds) upgrade(guild, cheapest.building);
}

handle(GuildHallMsg.upgrade, (player) => {
  const guild = officeOf(player, Post.deputy);
  upgrade(guild, 'level');
  return { funds: guild.funds, lv: guild.level };
});

handle(GuildSkillMsg.upgradeCentre, (player) => {
  const guild = officeOf(player, Post.deputy);
  upgrade(guild, 'centreLevel');
  // A higher centre can unlock a technology, so the reply carries the skill lists of all the
  // player's heroes again.
  return { funds: guild.funds, build_lv: guild.centreLevel, hero_skill_list: skillLists(player, guild) };
});

handle(GuildShopMsg.upgrade, (player) => {
  const guild = officeOf(player, Post.deputy);
  upgrade(guild, 'shopLevel');
  return { faction_shop_lv: guild.shopLevel, faction_gold: guild.funds, shop_list: goodsList(player) };
});

handle(GuildCampMsg.upgrade, (player) => {
  const guild = officeOf(player, Post.deputy);
  upgrade(guild, 'campLevel');
  return { camp_lv: guild.campLevel };
});
