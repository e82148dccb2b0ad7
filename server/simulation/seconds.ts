/** How long a person needs for things, in seconds. Fights and the server's own waits take their real time on top. */
export const seconds = {
  /** Finding a screen, reading it and closing it again. */
  screen: 6,
  tap: 1.2,
  /** One repeat of a button that is held down. */
  hold: 0.4,
  /** Reading a task's goal and taking its reward. */
  task: 5,
  /** Reading the announcement of a function and looking around on its screen. */
  novelty: 20,
  /** Loading the map, walking in, and the result screen. */
  aroundFight: 15,
  /** From one fight to the next within the same copy. */
  betweenFights: 5,
  /** From one NPC or place of the city to another. */
  walk: 8,
  story: 30,
  /** For each character of a talk. */
  reading: 0.16,
};
