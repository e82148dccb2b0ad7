/** Results, requests and kinds of the dialog. */
export const GuildConst = {
  SUCCES: 1,

  CS_GUILD_LIST_INFO: 10200001,
  CS_GUILD_CREATE: 10200002,
  CS_GUILD_APPLY: 10200003,
  CS_GUILD_APPLY_CANCEL: 10200004,
  CS_GUILD_ONE_APPLY: 10200005,
  CS_GUILD_QUIT: 10200006,
  CS_GUILD_DIS: 10200007,
  CS_GUILD_AGREE: 10200010,
  CS_GUILD_ALL_REJECT: 10200011,
  CS_GUILD_ALL_AGREE: 10200012,
  CS_GUILD_APPLY_LIST: 10200014,
  CS_GUILD_APPLY_SET: 10200015,
  CS_GUILD_INFO: 10200016,
  SC_GUILD_STATE: 10200017,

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

/** The pages of the window, by their names. */
export enum GuildPage {
  system = 'GuildSystemView',
  info = 'GuildInfoView',
  boss = 'GuildBossView',
  list = 'GuildListView',
}

/** Rows of cfg_uiview. */
export const guildViews = { system: 391901, missions: 391902, boss: 391903, members: 391904, list: 391905 } as const;

/** Rows of cfg_functionopen. */
export const guildFunctions = { box: 381703, technology: 381704, shop: 381705, hall: 381707, boss: 381708 } as const;

/** A smaller number is a higher post. */
export const GuildPost = { master: 1, deputy: 2, elder: 3, member: 4 } as const;

/** Buttons of the main screen. */
export const guildButtons = { guild: 307, speedUp: 501 } as const;

export const guildAtlas = 'res/atlas/uiRes/guild.atlas';
