/** Whether a level award can be claimed: the `reward_state` of its stall. */
export enum LevelAwardType {
  HAS_GET,
  CAN_NOT_GET,
  CAN_GET_NO_NUM,
  CAN_GET,
}
