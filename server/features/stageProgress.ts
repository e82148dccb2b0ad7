import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';

const progressOf = keptState('stageProgress.progress', (_: Player) => ({ won: 0, chapter: 1 }));

/** How many main-line stages the player has won. The pack may have lost some since. */
export const clearedStages = (player: Player): number =>
  Math.min(progressOf(player).won, player.game.st.getMainline_arr().length);

export const hasWonStage = (player: Player, id: number): boolean =>
  player.game.st.getMainline_arr().findIndex((stage) => stage.id === id) < clearedStages(player);

const nextStage = (player: Player): Tables['cfg_instanceplot'] | undefined =>
  player.game.st.getMainline_arr()[clearedStages(player)];

/** Whether the chapter is won. Its last stage stays the current one until the player moves on. */
export function isChapterWon(player: Player): boolean {
  const next = nextStage(player);
  return !next || next.chapter > progressOf(player).chapter;
}

export const currentStage = (player: Player): Tables['cfg_instanceplot'] | undefined =>
  isChapterWon(player) ? player.game.st.getMainline_arr()[clearedStages(player) - 1] : nextStage(player);

/** Returns the idle income of the current stage, without bonuses. */
export function earningsOf(player: Player, seconds: number): { exp: number; gold: number } {
  const { drop_exp = 0, drop_gold = 0 } = currentStage(player) ?? {};
  return { exp: Math.floor((drop_exp * seconds) / 60), gold: Math.floor((drop_gold * seconds) / 60) };
}

export function winStage(player: Player): void {
  progressOf(player).won++;
}

/** Returns false after the last chapter, and while the current one isn't won. */
export function enterNextChapter(player: Player): boolean {
  const next = nextStage(player);
  if (!next || !isChapterWon(player)) return false;
  progressOf(player).chapter = next.chapter;
  return true;
}
