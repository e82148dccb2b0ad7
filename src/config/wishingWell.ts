/** Whether a reward for luck at the wishing well can be claimed. */
export enum PrayLuckStatus {
  CAN_GET = 1,
  CAN_NOT_GET,
  HAS_GET,
}
