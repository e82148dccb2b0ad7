/** What a player does when the main line is too hard. */
import { beatGuildBoss, beatJungleBoss, beatNeutralBoss, beatPersonalBoss, beatWorldBoss } from './moves/bosses';
import { breakBarrier, clearCave, climbLair, climbTower, runDungeon, sweepLair } from './moves/copies';
import { fightInArena } from './moves/duels';
import { composeEquipment, installParts, melt, refineMecha, strengthen, upgradeSuit, wear } from './moves/equipment';
import { explore, takeTrial } from './moves/expeditions';
import { absorbGene, decomposeGenes, openGeneSlot, raiseAffinity, strengthenGene } from './moves/genes';
import { learnTalent, levelUp, promote, raiseTeamLevel, recruit, takeReagent } from './moves/heroes';
import {
  claimAchievement,
  claimDailyTask,
  claimLevelAward,
  collectIdle,
  openBox,
  quickBattle,
  signIn,
  takeMail,
} from './moves/income';
import { exhaust, type Move } from './moves/Move';
import { eatAtFeast } from './moves/social';
import {
  activateDrone,
  activateMount,
  analyseMachine,
  insertStone,
  learnTactic,
  masterMounts,
  openHole,
  raiseBloodline,
  refitMount,
} from './moves/training';
import type { SimulatedPlayer } from './SimulatedPlayer';

const claims: readonly Move[] = [
  collectIdle,
  signIn,
  takeMail,
  claimDailyTask,
  claimAchievement,
  claimLevelAward,
  raiseTeamLevel,
  openBox,
];

/** The advice after a defeat, then whatever else shows a red dot. */
const upgrades: readonly Move[] = [
  recruit,
  levelUp,
  wear,
  composeEquipment,
  wear,
  strengthen,
  openGeneSlot,
  absorbGene,
  strengthenGene,
  raiseAffinity,
  decomposeGenes,
  promote,
  takeReagent,
  learnTalent,
  learnTactic,
  raiseBloodline,
  refineMecha,
  upgradeSuit,
  installParts,
  openHole,
  insertStone,
  activateMount,
  masterMounts,
  refitMount,
  analyseMachine,
  activateDrone,
  melt,
];

/** Claims all pending rewards, and spends everything on the heroes. */
export function grow(me: SimulatedPlayer): void {
  for (const move of [levelUp, ...claims, ...upgrades]) exhaust(me, move);
}

/** The modes that earn something, those that pay best for their time first. */
export const dailyModes: readonly Move[] = [
  quickBattle,
  sweepLair,
  beatPersonalBoss,
  runDungeon,
  climbTower,
  eatAtFeast,
  beatWorldBoss,
  climbLair,
  clearCave,
  beatNeutralBoss,
  beatJungleBoss,
  explore,
  takeTrial,
  breakBarrier,
  fightInArena,
  beatGuildBoss,
];
