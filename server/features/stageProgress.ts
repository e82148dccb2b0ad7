import type { Player } from '../game/Player';
import { stateOf } from '../game/stateOf';

/** The main-line stage that a player is at: its place in the table, from 0. */
const progressOf = stateOf((_: Player) => ({ cleared: 0 }));

export const clearedStages = (player: Player): number => progressOf(player).cleared;

export const currentStage = (player: Player) => {
  const stages = player.game.st.getMainline_arr();
  return stages[clearedStages(player)] ?? stages.at(-1);
};
