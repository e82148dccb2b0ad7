export enum CommandFightState {
  NONE,
  /** The scene loads and the teams are made. */
  INIT_FIGHT_START,
  /** All stand ready. */
  INIT_FIGHT_END,
  FIGHTING,
  FIGHT_END,
}
