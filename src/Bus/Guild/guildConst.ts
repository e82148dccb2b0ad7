/*
 * Gathers the ids, names and posts that the guild's code shares. Request ids are taken from
 * GuildMsg rather than repeated as numbers, so they follow the protocol. Posts are compared as
 * numbers, as holds does, which makes their order part of their meaning.
 */
import { funcIds, viewIds } from '#src/config/viewIds';
import { GuildMsg } from '#src/proto';

/** Result codes, request ids and dialog modes. */
export const GuildConst = {
  SUCCES: 1,

  CS_GUILD_LIST_INFO: GuildMsg.CS_GUILD_LIST_INFO,
  CS_GUILD_CREATE: GuildMsg.CS_GUILD_CREATE,
  CS_GUILD_APPLY: GuildMsg.CS_GUILD_APPLY,
  CS_GUILD_APPLY_CANCEL: GuildMsg.CS_GUILD_APPLY_CANCEL,
  CS_GUILD_ONE_APPLY: GuildMsg.CS_GUILD_ONE_APPLY,
  CS_GUILD_QUIT: GuildMsg.CS_GUILD_QUIT,
  CS_GUILD_DIS: GuildMsg.CS_GUILD_DIS,
  CS_GUILD_AGREE: GuildMsg.CS_GUILD_AGREE,
  CS_GUILD_ALL_REJECT: GuildMsg.CS_GUILD_ALL_REJECT,
  CS_GUILD_ALL_AGREE: GuildMsg.CS_GUILD_ALL_AGREE,
  CS_GUILD_APPLY_LIST: GuildMsg.CS_GUILD_APPLY_LIST,
  CS_GUILD_APPLY_SET: GuildMsg.CS_GUILD_APPLY_SET,
  CS_GUILD_INFO: GuildMsg.CS_GUILD_INFO,
  SC_GUILD_STATE: GuildMsg.SC_GUILD_STATE,

  TIP_CREATE: 1,
  TIP_APPOINT: 2,
  TIP_BULLETIN: 3,
  TIP_APPLY_SET: 4,
  TIP_HALL_UP: 5,
  TIP_SKILL_UP: 6,
  TIP_STORE_UP: 7,
  TIP_CAMP_UP: 8,
} as const;

/** Key of the guild's window. */
export const ETabGuildType = 'Guild';

/** View names of the window's pages. */
export enum GuildPage {
  /**
   * The values must match the names under which the views are registered, since pages are opened
   * and compared by these strings. GuildInfoView, for one, is also opened by its own _name.
   */
  system = 'GuildSystemView',
  info = 'GuildInfoView',
  boss = 'GuildBossView',
  list = 'GuildListView',
}

/** Rows of cfg_uiview. */
export const guildViews = viewIds({ system: 391901, missions: 391902, boss: 391903, members: 391904, list: 391905 });

/** Rows of cfg_functionopen. */
export const guildFunctions = funcIds({ box: 381703, technology: 381704, shop: 381705, hall: 381707, boss: 381708 });

/** A smaller number is a higher post. */
export const GuildPost = { master: 1, deputy: 2, elder: 3, member: 4 } as const;

export const guildAtlas = 'res/atlas/uiRes/guild.atlas';
