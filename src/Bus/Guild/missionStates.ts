/** States of a guild mission. */
export enum MissionState {
  /** Client-side only: no more missions can be accepted. */
  locked = 0,
  open = 1,
  running = 2,
  waiting = 3,
  done = 5,
  /** In progress, and guild mates can speed it up. */
  helped = 6,
}

export const isAccepted = ({ task_state }: { readonly task_state: number }): boolean =>
  task_state >= MissionState.running;
