import { giveAssets } from '#server/features/assets';
import { giveItems } from '#server/features/bag/index';
import { giveGenes } from '#server/features/genes/gains';
import { giveExperience } from '#server/features/heroes/experience';
import type { Player } from '#server/game/Player';
import type { MissionRow } from '#src/config/rows/mission';

/** Refuses, and gives nothing, when the bag is too full. */
export function giveAwards(player: Player, row: MissionRow): void {
  const { award_gene = [], award_item = [], award_gold = [], award_exp = 0 } = row;
  const genes = award_gene.map(([id = 0, level = 1, star = 0]) => [id, star, level, 1] as const);
  giveGenes(player, genes, (remains) => giveItems(player, [...award_item, ...remains]));
  giveAssets(player, award_gold);
  giveExperience(player, award_exp);
}

/** How often the task's deed has to be done. */
export const aimOf = ({ progress_detection: [aim = 0] = [] }: MissionRow): number => aim;
