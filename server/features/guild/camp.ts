/** The guild camp: who may enter it, its level and settings, and the bots that keep a player company. */

import { heroesOf } from '#server/features/heroes/Hero';
import { enterMap, guardMaps, leaveMap, moveTo, placeOf, playersOn, splitMaps } from '#server/features/scene';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { World } from '#server/game/World';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { GuildCampMsg } from '#src/proto';
import { type Guild, guildOf, membership, onMembership } from './Guild';

/** The points of the map where bots stand. */
const SEATS = 49001;

export const settingsOf = keptState('guild.campSettings', (_: Player) => ({ autoEnter: false, autoAccept: false }));

export const campRow = ({ world, campLevel }: Guild) =>
  world.game.tables.cfg_sectCamp.row(campLevel) ?? refuse(Code.notOpen);

/** Returns the experience that the camp gives at the level of the player's leader. */
export const experienceRow = (player: Player) => player.game.tables.cfg_sectCampAward.row(heroesOf(player)[0].level);

export const isInCamp = (player: Player): boolean => placeOf(player)?.map === GUILD_CAMP_MAP;

export const matesInCamp = (guild: Guild): Player[] =>
  playersOn(guild.world, GUILD_CAMP_MAP).filter((player) => guildOf(player) === guild);

/** Returns the real players in the camp. */
export const campers = (world: World): Player[] =>
  playersOn(world, GUILD_CAMP_MAP).filter((player) => player.isOnline && guildOf(player));

/** Returns the guild of a player who is in its camp, and refuses any other. */
export function hostOf(player: Player): Guild {
  const { guild } = membership(player);
  if (!isInCamp(player)) refuse(Code.notInCamp);
  return guild;
}

function leaveCamp(player: Player): void {
  if (isInCamp(player)) leaveMap(player);
}

guardMaps((player, map) => {
  if (map === GUILD_CAMP_MAP) membership(player);
});
splitMaps((player, map) => (map === GUILD_CAMP_MAP ? guildOf(player)?.id : undefined));
onMembership(leaveCamp);
handle(GuildCampMsg.leave, leaveCamp);

handle(GuildCampMsg.info, (player) => {
  const { autoEnter, autoAccept } = settingsOf(player);
  const { guild } = membership(player);
  return { camp_lv: guild.campLevel, auto_enter: Number(autoEnter), auto_accept: Number(autoAccept) };
});

handle(GuildCampMsg.setAutoEnter, (player, { auto_enter }) => {
  settingsOf(player).autoEnter = auto_enter === 1;
});

handle(GuildCampMsg.setAutoAccept, (player, { auto_accept }) => {
  settingsOf(player).autoAccept = auto_accept === 1;
});

// Bots come to the fire while a real player of their guild is there.
second.on((world) => {
  const guilds = [...new Set(campers(world).map((player) => guildOf(player)!))];
  const seats = world.game.maps(GUILD_CAMP_MAP)?.itemData[SEATS] ?? [];
  for (const player of playersOn(world, GUILD_CAMP_MAP)) {
    if (player.isBot && !guilds.includes(guildOf(player)!)) leaveMap(player);
  }
  for (const { members } of guilds) {
    const bots = members.flatMap(({ player }) => (player.isBot ? player : []));
    for (const [index, { x, y }] of seats.entries()) {
      const bot = bots[index];
      if (!bot || isInCamp(bot)) continue;
      enterMap(bot, GUILD_CAMP_MAP);
      moveTo(bot, x, y);
    }
  }
});
