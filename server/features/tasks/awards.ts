import type { MissionRow } from '../../../src/config/rows/mission';
import type { Player } from '../../game/Player';
import { giveAssets } from '../assets';
import { giveItems } from '../bag';
import { giveGenes } from '../genes/gains';
import { giveExperience } from '../heroes/experience';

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
