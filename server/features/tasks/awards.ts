import { giveAssets } from '#server/features/assets';
import { giveExperience } from '#server/features/heroes/experience';
import { giveOrMail } from '#server/features/mails';
import type { Player } from '#server/game/Player';

/** The client shows no refusal of a task's reward, so what has no room in the bag comes by mail. */
export function giveAwards(player: Player, row: Tables['cfg_mission']): void {
  const { mis_name, award_gene = [], award_item: items = [], award_gold = [], award_exp = 0 } = row;
  const genes = award_gene.map(([id = 0, level = 1, star = 0]) => [id, star, level, 1] as const);
  giveOrMail(player, { items, genes }, '任务奖励', `“${mis_name}”的奖励随信寄上。`);
  giveAssets(player, award_gold);
  giveExperience(player, award_exp);
}

/** How often the task's deed has to be done. */
export const aimOf = ({ progress_detection: [aim = 0] = [] }: Tables['cfg_mission']): number => aim;
