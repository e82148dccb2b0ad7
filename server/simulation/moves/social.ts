import { guildOf } from '#server/features/guild/Guild';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { FriendMsg, GuildCampMsg, GuildMsg, SceneMsg } from '#src/proto';
import { seconds } from '../seconds';
import { whenOpen } from './Move';

const GUILD = 381701;

export const befriend = whenOpen(382006, (me) =>
  (me.ask(FriendMsg.suggestions, {})?.search_info_list ?? []).some(({ role_id }) =>
    me.tap(FriendMsg.apply, { role_id }, seconds.screen),
  ),
);

export const joinGuild = whenOpen(GUILD, (me) => {
  if (guildOf(me.player) || !me.ask(GuildMsg.CS_GUILD_LIST_INFO, {})) return false;
  return !!me.tap(GuildMsg.CS_GUILD_ONE_APPLY, {}, seconds.screen);
});

export const eatAtFeast = whenOpen(GUILD, (me) => {
  if (!me.ask(SceneMsg.enter, { map_id: GUILD_CAMP_MAP })) return false;
  const hasEaten = !!me.ask(GuildCampMsg.enter, {}) && !!me.tap(GuildCampMsg.eat, {}, seconds.aroundFight);
  me.send(SceneMsg.leave, {});
  return hasEaten;
});
