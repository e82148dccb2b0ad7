import { sortBy } from 'es-toolkit';
import { func } from '#content/features/tasks/ids';
import { Channel } from '#server/features/chat';
import { guildOf } from '#server/features/guild/Guild';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import {
  ChatMsg,
  FriendMsg,
  GuildBoxMsg,
  GuildCampMsg,
  GuildHallMsg,
  GuildMsg,
  GuildShopMsg,
  GuildSkillMsg,
  SceneMsg,
  TeamMsg,
} from '#src/proto';
import { seconds } from '../seconds';
import { whenOpen } from './Move';

const GOLD_DONATION = 1;

export const befriend = whenOpen(func.friends, (me) =>
  (me.ask(FriendMsg.suggestions, {})?.search_info_list ?? []).some(({ role_id }) =>
    me.tap(FriendMsg.apply, { role_id }, seconds.screen),
  ),
);

export const joinGuild = whenOpen(func.guild, (me) => {
  if (guildOf(me.player) || !me.ask(GuildMsg.CS_GUILD_LIST_INFO, {})) return false;
  return !!me.tap(GuildMsg.CS_GUILD_ONE_APPLY, {}, seconds.screen);
});

export const eatAtFeast = whenOpen(func.guild, (me) => {
  if (!me.ask(SceneMsg.enter, { map_id: GUILD_CAMP_MAP })) return false;
  const hasEaten = !!me.ask(GuildCampMsg.enter, {}) && !!me.tap(GuildCampMsg.eat, {}, seconds.aroundFight);
  me.send(SceneMsg.leave, {});
  return hasEaten;
});

export const donate = whenOpen(func.guildHall, (me) => !!me.tap(GuildHallMsg.donate, { type: GOLD_DONATION }));

export const takeGuildBoxes = whenOpen(func.guildBoxes, (me) => !!me.tap(GuildBoxMsg.takeAll, {}));

/** Learns the cheapest technology for one hero. */
export const research = whenOpen(func.guildResearch, (me) =>
  (me.ask(GuildSkillMsg.list, {})?.hero_skill_list ?? []).some(({ hero_id, skill_list }) =>
    sortBy(skill_list, ['skill_lv']).some(({ skill_id }) => me.tap(GuildSkillMsg.upgrade, { hero_id, skill_id })),
  ),
);

export const buyFromGuild = whenOpen(func.guildShop, (me) =>
  (me.ask(GuildShopMsg.info, {})?.shop_list ?? []).some(({ shop_id }) => me.tap(GuildShopMsg.buy, { shop_id })),
);

export const chat = whenOpen(
  func.chat,
  (me) => !!me.tap(ChatMsg.ChatProto, { chat_type: Channel.nation, type: 0, msg: '大家好' }, seconds.screen),
);

/** Founds a team and leaves it again, since the copies are played alone. */
export const formTeam = whenOpen(func.teams, (me) => {
  const { instance_type } = me.rows('cfg_instance').find(({ form_team }) => form_team) ?? {};
  return !!me.tap(TeamMsg.create, { instance_id: instance_type }, seconds.screen) && !!me.tap(TeamMsg.leave, {});
});
