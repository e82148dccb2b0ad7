/*
 * Gathers the guild's request functions, which live in separate modules by topic, under one class
 * that GuildModule offers as its model. The class keeps no replies itself: its two getters read
 * them from the membership lists and from the guild state. The other members are plain references,
 * so behaviour is changed in the request modules, not here.
 */
import type { Pt_Faction_info, Sc_10200014 } from '#src/proto';
import * as boss from './requests/boss';
import * as boxes from './requests/boxes';
import * as buildings from './requests/buildings';
import * as camp from './requests/camp';
import * as membership from './requests/membership';
import * as missions from './requests/missions';

/**
 * This keeps the object, not its contents. The getter below reads guilds from it on each access,
 * so a newly assigned list is seen as long as the object itself stays the same.
 */
const { lists } = membership;

/** All guild requests. Each one stores its reply and shows or redraws the matching page. */
export class GuildModel {
  static get guildListData(): Pt_Faction_info[] | undefined {
    return lists.guilds;
  }
  /** The pending applications and the requirements for joining. */
  static get applyListData(): Sc_10200014 | undefined {
    // Read through m.guild_m.state each time, because clearGuildDate replaces the whole state
    // object when the guild changes. A kept reference would go on showing the former guild's
    // applications.
    return m.guild_m.state.applyListData;
  }

  // ── Membership ──

  static readonly requestGuildList = membership.requestGuildList;
  static readonly requestCreateGuild = membership.requestCreateGuild;
  static readonly requestSystemInfo = membership.requestSystemInfo;
  static readonly fetchGuildInfo = membership.fetchGuildInfo;
  static readonly requestGuildInfo = membership.requestGuildInfo;
  static readonly requestApplyGuild = membership.requestApplyGuild;
  static readonly requestApplyCancel = membership.requestApplyCancel;
  static readonly requestOneApplyGuild = membership.requestOneApplyGuild;
  static readonly requestQuitGuild = membership.requestQuitGuild;
  static readonly requestDisGuild = membership.requestDisGuild;

  // ── Posts and applications ──

  static readonly requestApplyList = membership.requestApplyList;
  static readonly requestDealApply = membership.requestDealApply;
  static readonly requestAllAgree = membership.requestAllAgree;
  static readonly requestAllReject = membership.requestAllReject;
  static readonly requestApplySet = membership.requestApplySet;
  static readonly requestSetGuildPosi = membership.requestSetGuildPosi;
  static readonly requestSetBulletin = membership.requestSetBulletin;
  static readonly requestSackMember = membership.requestSackMember;

  // ── Buildings ──

  static readonly requestHallInfo = buildings.requestHallInfo;
  static readonly requestHallDonate = buildings.requestHallDonate;
  static readonly requestHallUp = buildings.requestHallUp;
  /**
   * GuildModule passes this and the other requests that open a building to openBuilding as bare
   * functions, so they must not rely on `this`. They run once the buildings page is showing.
   */
  static readonly requestGuildSkill = buildings.requestGuildSkill;
  static readonly requestGuildSkillUp = buildings.requestGuildSkillUp;
  static readonly requestGuildSkillBuildUp = buildings.requestGuildSkillBuildUp;
  static readonly fetchGuildShop = buildings.fetchGuildShop;
  static readonly requestGuildShop = buildings.requestGuildShop;
  static readonly requestGuildShopUp = buildings.requestGuildShopUp;
  static readonly requestGuildShopbuy = buildings.requestGuildShopbuy;

  // ── Boxes ──

  static readonly requestGuildBox = boxes.requestGuildBox;
  static readonly requestBoxGet = boxes.requestBoxGet;
  static readonly requestBoxAllGet = boxes.requestBoxAllGet;
  static readonly requestBoxAchi = boxes.requestBoxAchi;
  static readonly requestGetAchi = boxes.requestGetAchi;

  // ── Missions ──

  static readonly requestMission = missions.requestMission;
  /**
   * The mission view passes 1 for a free refresh and 2 for a paid one. After a free one it fetches
   * the list again, since this reply lacks the number of free refreshes left.
   */
  static readonly requestMissionRefresh = missions.requestMissionRefresh;
  /**
   * Takes the action first, then the mission's uuid and task_id. The mission view sends 1 to
   * accept, 2 to abandon and 3 to call for help.
   */
  static readonly requestMissionBnt = missions.requestMissionBnt;
  static readonly requestMissionGetReward = missions.requestMissionGetReward;
  static readonly requestQuicken = missions.requestQuicken;
  static readonly requestAllQuicken = missions.requestAllQuicken;

  // ── Bosses ──

  static readonly reqBossView = boss.reqBossView;
  static readonly reqStartFight = boss.reqStartFight;
  static readonly exitQuickFight = boss.exitQuickFight;

  // ── Camp ──

  static readonly reqGuildCamp = camp.reqGuildCamp;
  static readonly reqGuildCampUp = camp.reqGuildCampUp;
  static readonly reqEnterCamp = camp.reqEnterCamp;
  static readonly reqExitCamp = camp.reqExitCamp;
  static readonly reqCampCheer = camp.reqCampCheer;
  static readonly reqCampCheerView = camp.reqCampCheerView;
  static readonly reqCampEat = camp.reqCampEat;
  static readonly reqCampQues = camp.reqCampQues;
  static readonly reqCampAnswer = camp.reqCampAnswer;
  static readonly reqCampRoll = camp.reqCampRoll;
  static readonly reqCampAutoEnter = camp.reqCampAutoEnter;
  static readonly reqCampAutoAccept = camp.reqCampAutoAccept;
  /**
   * GuildModule copies this reference into a field of the same name, so a change to its parameters
   * reaches callers there too.
   */
  static readonly reqLinkApply = camp.reqLinkApply;
  static readonly reqLinkAccept = camp.reqLinkAccept;
  static readonly reqLinkEnd = camp.reqLinkEnd;
}
