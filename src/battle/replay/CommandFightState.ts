export enum CommandFightState {
  NONE,
  /** The scene is loading and the teams are being built. */
  INIT_FIGHT_START,
  /** Both teams are ready. */
  INIT_FIGHT_END,
  FIGHTING,
  FIGHT_END,
}
