import type {
  Pt_faction_boss,
  Sc_10200014,
  Sc_10200016,
  Sc_10200017,
  Sc_10200020,
  Sc_10230001,
  Sc_10240001,
  Sc_10250001,
  Sc_10270001,
  Sc_10270004,
  Sc_10300003,
  Sc_10310001,
  Sc_10310004,
  Sc_10410001,
  Sc_10410011,
  Sc_10410015,
} from '#src/proto';

/**
 * What the client knows about the player's guild: the latest reply or push of each kind. `m.guild_m.state` is replaced
 * when the player leaves or joins a guild, so that nothing of the former one is left.
 */
export class GuildState {
  /** The player's membership. Undefined until guilds are unlocked; without a guild, its `faction_id` is 0. */
  myGuildState?: Sc_10200017;
  /** Name, level and funds. */
  guildSystemInfo?: Sc_10200020;
  /** The members. */
  myGuildData?: Sc_10200016;
  /** The pending applications and the requirements for joining. */
  applyListData?: Sc_10200014;

  hall?: Sc_10250001;
  skills?: Sc_10230001;
  shop?: Sc_10240001;
  boxData?: Sc_10270001;
  /** The score that the boxes have earned the guild. */
  achieData?: Sc_10270004;
  missions?: Sc_10310001;
  /** Missions of guild mates that the player can speed up. */
  calls?: Sc_10310004;

  bosses?: Pt_faction_boss[];
  cheers?: Sc_10300003;

  /** The camp's level and the player's settings for it. */
  camp?: Sc_10410001;
  /** The current question of the feast's quiz. */
  question?: Sc_10410011;
  /** Invitations to share energy that are not shown yet, the newest last. */
  invite_list: Sc_10410015[] = [];
}
