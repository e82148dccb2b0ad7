/** Group PvP constants shared by client and server. */

/** Row of cfg_instance. */
export const groupPVPCopyId = 18;
/** Row of cfg_functionopen. */
export const GROUP_PVP_FUNCTION: FuncId = 384001;
export const GROUP_SIZE = 3;
/** Time limits in seconds for matchmaking and for setting the fighting order. */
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

/** The winner of a bout. */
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
