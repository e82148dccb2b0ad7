/** Shortcuts through the game's progress. None of them takes anything back. */
import { tellIncome } from '#server/features/hangUp';
import { raiseLevel } from '#server/features/heroes/experience';
import { heroesOf } from '#server/features/heroes/Hero';
import { clearedStages, enterNextChapter, winStage } from '#server/features/stageProgress';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';

export function raiseTeamTo(player: Player, level: number): void {
  for (const hero of heroesOf(player)) {
    if (hero.level < level) raiseLevel(player, hero, level - hero.level);
  }
}

/** Wins stages, without their rewards, until `count` of them are won. */
export function winStagesUpTo(player: Player, count: number): void {
  enterNextChapter(player);
  while (clearedStages(player) < count) {
    winStage(player);
    enterNextChapter(player);
    did(player, Deed.stage);
  }
  tellIncome(player);
}
