/*
 * Builds a snapshot of the player from several managers and hands it to `m.platform`, which
 * forwards it if the channel takes role reports. Without a player manager nothing is sent; a
 * missing guild or VIP manager only leaves default values.
 */
import { ServerTime } from '../time/ServerTime';

/**
 * The numeric value goes into the report (create 0, login 1, uplv 2), so reordering the members
 * changes what the channel receives.
 */
export enum ERecortRoleType {
  create,
  login,
  uplv,
}

const DIAMONDS = 1;

/** Data about the player's character that is reported to the channel. Times are in seconds. */
export interface RoleReport {
  readonly type: ERecortRoleType;
  readonly serverId: number;
  readonly serverName: string;
  readonly roleId: string;
  readonly roleName: string;
  readonly roleLv: number;
  readonly balance: number;
  readonly partyName: string;
  readonly vipLv: number;
  readonly creatTime: number;
  /** Time of the last level-up, or −1. */
  readonly upTime: number;
}

/** Reports the player's character to the channel. */
export class Record {
  static readonly inst = new Record();

  afterLogin(): void {
    // A new player yields two reports, creation first and then the login.
    if (m.YMain?.isNewPlayer()) this.recordRole(ERecortRoleType.create);
    this.recordRole(ERecortRoleType.login);
  }

  recordRole(type: ERecortRoleType): void {
    const player = m.YMain;
    if (!player) return;
    const upTimes = {
      [ERecortRoleType.create]: -1,
      [ERecortRoleType.login]: player.upLevelTime || -1,
      [ERecortRoleType.uplv]: ServerTime.serverTimeSec,
    };
    // The role id is sent as text because `JSON.stringify` throws on a bigint. A creation time of
    // 0 becomes 1.
    const report: RoleReport = {
      type,
      serverId: player.curServer?.server_id ?? 0,
      serverName: player.curServer?.name ?? '',
      roleId: String(player.plyId),
      roleName: player.nickName,
      roleLv: player.plyLv,
      balance: player.getMoney(DIAMONDS),
      partyName: m.guild_m?.guildName ?? '',
      vipLv: m.vip?.vipGrade ?? 0,
      creatTime: player.createTime || 1,
      upTime: upTimes[type],
    };
    ELog.i(`上报角色：${JSON.stringify(report)}`);
    m.platform.recordRole(report);
  }
}
