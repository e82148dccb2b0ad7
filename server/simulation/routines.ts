/** What a player does when the main line is too hard. */
import { beatGuildBoss, beatJungleBoss, beatNeutralBoss, beatPersonalBoss, beatWorldBoss } from './moves/bosses';
import { breakBarrier, clearCave, climbLair, climbTower, runDungeon, sweepLair } from './moves/copies';
import * as duels from './moves/duels';
import { composeEquipment, installParts, melt, refineMecha, strengthen, upgradeSuit, wear } from './moves/equipment';
import { explore, takeTrial } from './moves/expeditions';
import { absorbGene, decomposeGenes, openGeneSlot, raiseAffinity, strengthenGene } from './moves/genes';
import { learnTalent, levelUp, promote, raiseTeamLevel, recruit, takeReagent } from './moves/heroes';
import * as income from './moves/income';
import { exhaust, type Move } from './moves/Move';
import * as social from './moves/social';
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
  income.collectIdle,
  income.signIn,
  income.takeMail,
  income.claimDailyTask,
  income.claimAchievement,
  income.claimLevelAward,
  raiseTeamLevel,
  income.openBox,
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
  income.quickBattle,
  sweepLair,
  beatPersonalBoss,
  runDungeon,
  climbTower,
  social.eatAtFeast,
  beatWorldBoss,
  climbLair,
  clearCave,
  beatNeutralBoss,
  beatJungleBoss,
  explore,
  takeTrial,
  breakBarrier,
  duels.fightInArena,
  beatGuildBoss,
];

const { buyIn, ...earnings } = income;

/** Whatever a player may do on any day, by name. */
export const usualDay: Readonly<Record<string, Move>> = {
  ...Object.fromEntries(dailyModes.map((mode, index) => [`daily mode ${index}`, mode])),
  ...earnings,
  ...social,
  ...duels,
};
