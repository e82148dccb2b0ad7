/** Shortcuts through the game's progress. None of them takes anything back. */
import { updateIncome } from '#server/features/hangUp';
import { everybodyChanged } from '#server/features/heroes/attributes';
import { raiseLevel } from '#server/features/heroes/experience';
import { heroesOf, heroMessage } from '#server/features/heroes/Hero';
import { addHero } from '#server/features/heroes/team';
import { militaryRank } from '#server/features/military/rank';
import { clearedStages, enterNextChapter, winStage } from '#server/features/stageProgress';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { HeroMsg } from '#src/proto';

export function raiseTeamTo(player: Player, level: number): void {
  for (const hero of heroesOf(player)) {
    if (hero.level >= level) continue;
    raiseLevel(player, hero, level - hero.level);
    player.push(HeroMsg.OnlyOneHeroExpProto, { hero_info: { hid: hero.id, grade: level } });
  }
}

export function recruit(player: Player, classId: number): void {
  const hero_msg = heroMessage(addHero(player, classId));
  player.push(HeroMsg.createRoleProto, { hero_msg, military_lv: militaryRank(player) });
  // The client did not know the hero yet when its attributes were first pushed.
  everybodyChanged(player);
}

/** Wins stages, without their rewards, until `count` of them are won. */
export function winStagesUpTo(player: Player, count: number): void {
  enterNextChapter(player);
  while (clearedStages(player) < count) {
    winStage(player);
    enterNextChapter(player);
    did(player, Deed.stage);
  }
  updateIncome(player);
}
