/** What the client and the server both know of group PvP. */

/** Row of cfg_instance. */
export const groupPVPCopyId = 18;
/** Row of cfg_functionopen. */
export const GROUP_PVP_FUNCTION = 384001;
export const GROUP_SIZE = 3;
/** Seconds of the search, and of setting the fighting order. */
export const groupPVPMatchTotal = 99;
export const groupPVPTeamSeqTotal = 10;

export enum EGroupPVPRank {
  local,
  cross,
  last,
}

export enum EGroupPVPStatus {
  default,
  match,
  setSeq,
  pk,
  wait,
}

/** Who has won a bout. */
export enum WarResult {
  attackers = 1,
  defenders,
  draw,
}

/** The `type` of a row of cfg_groupSeasonAward. */
export enum SeasonBoard {
  local = 1,
  cross,
}
