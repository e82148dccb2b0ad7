import { UEConst } from '#src/ui/effects/UEConst';

/** Copy types. */
export enum ECopy {
  Dungeons = 1,
  WorldBoss = 2,
  RedJungle = 7,
  NeutralBoss = 10,
  TeamTrial = 11,
  GuildBoss = 12,
  DungeonsExp = 13,
  Hangouts = 14,
  GroupPVP = 18,
  Arena = 101,
}

export enum chatChannelType {
  /** All channels combined. */
  allChannel,
  nation,
  sect,
  team,
  friends,
  crossZone,
  system,
}

/** Fields of the role record in the login reply. */
export enum plyDataType {
  role_id,
  nickname,
  exp_pool,
  vip_grade,
  vip_exp,
  fighting,
  hero_list,
}

/** Names of the currencies that a reward may contain besides items. */
export const AwardCoinName: Readonly<Record<number, string>> = { 1: '钻石', 2: '金币', 3: '经验值' };

/** UI effect of a flying drop, by quality. Note that green comes before white here. */
export const rareDropBallEffect: readonly number[] = [
  UEConst.UE_DROPBALL_GREEN,
  UEConst.UE_DROPBALL_WHITE,
  UEConst.UE_DROPBALL_BLUE,
  UEConst.UE_DROPBALL_PURPLE,
  UEConst.UE_DROPBALL_GOLDEN,
  UEConst.UE_DROPBALL_RED,
];

/** A value before and after its change. */
export interface Change {
  readonly old: number;
  readonly now: number;
}
