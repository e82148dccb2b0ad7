/** Whether a level reward can be claimed: the `reward_state` of its entry. */
export enum LevelAwardType {
  HAS_GET,
  CAN_NOT_GET,
  CAN_GET_NO_NUM,
  CAN_GET,
}
