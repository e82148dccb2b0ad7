import type { BossTeam } from '../SharedBoss';
import type { Stay } from './BossField';

/** Builds the push that a player at a boss gets every second. */
export function secondMessage<Record>({ lair }: Stay, recordOf: (team: BossTeam) => Record) {
  const { owner, teams } = lair.boss;
  return {
    boss_info: lair.bossInfo,
    bel_role_info: owner && recordOf(owner),
    com_role_info: [...teams.values()].filter((team) => team !== owner).map(recordOf),
  };
}
