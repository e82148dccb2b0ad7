export const LevelAwardConst = {
  /** Closed by the server when the campaign ends. */
  VIEW_ID: 400501,
} as const;

/** Of a stall: `reward_state`. */
export enum LevelAwardType {
  HAS_GET,
  CAN_NOT_GET,
  CAN_GET_NO_NUM,
  CAN_GET,
}
