/** Whether a tactic is locked, unlocked, or could be unlocked now. */
export enum ETacTicsState {
  NO_ACT = 0,
  ACT = 1,
  CAN_ACT = 2,
}
