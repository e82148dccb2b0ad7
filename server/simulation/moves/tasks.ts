/*
 * Turns whatever the main task asks for into one simulated action. The task row's target1_type is
 * a deed number, and the table of moves holds a move for each deed that a task may name.
 * followTask reads the held task afresh on every call, runs the matching move and returns its
 * result, so a caller repeats it to get through a task. Once no task is held, the same call hands
 * the current one in. Talks and task fights are written out here because they need the task
 * itself, while the other moves come from the neighbouring modules.
 */
import { func } from '#content/features/tasks/ids';
import { currentTask, heldTask } from '#server/features/tasks/mainLine';
import { Deed } from '#src/config/deeds';
import { TaskMsg } from '#src/proto';
import type { SimulatedPlayer } from '../SimulatedPlayer';
import { seconds } from '../seconds';
import { beatGuildBoss, beatJungleBoss, beatNeutralBoss, beatPersonalBoss, beatWorldBoss } from './bosses';
import { breakBarrier, clearCave, climbLair, climbTower, runDungeon } from './copies';
import { fightForRating, fightInArena, fightInGroup } from './duels';
import { activateSuit, composeAnything, craft, installParts, refineMecha, strengthen, wear } from './equipment';
import { explore, takeTrial } from './expeditions';
import { absorbGene, strengthenGene } from './genes';
import { learnTalent, levelUp, promote, recruit, takeReagent, unlockAssistSlot } from './heroes';
import {
  answerQuestionnaire,
  appraise,
  buy,
  buyIn,
  claimAchievement,
  claimDailyTask,
  claimLevelAward,
  claimRaceTarget,
  collectIdle,
  quickBattle,
  shakeTree,
  signIn,
  takeWish,
  useVipCard,
  wish,
} from './income';
import { firstOf, type Move } from './Move';
import {
  befriend,
  buyFromGuild,
  chat,
  donate,
  eatAtFeast,
  formTeam,
  joinGuild,
  research,
  takeGuildBoxes,
} from './social';
import { winStage } from './stages';
import {
  activateDrone,
  activateFashion,
  analyseMachine,
  insertStone,
  learnTactic,
  masterMounts,
  raiseBloodline,
  refitMount,
  ride,
} from './training';

/** A radio call or a visit to a screen takes about as long as a walk. */
function walkAndRead(me: SimulatedPlayer, { mis_id, mis_dialog = '' }: Tables['cfg_mission']): void {
  // The table is searched by the task's id in its term column. A task without a row there leaves
  // an empty call, which adds no reading time.
  const call = me.rows('cfg_no_npc_talk').find(({ term }) => term === mis_id)?.talk ?? '';
  // Dialogue and call are charged per character on top of the walk: 40 and 10 characters take 8 +
  // 0.16 * 50 = 16 seconds. String() gives a length to a talk that is not text.
  me.wait(seconds.walk + seconds.reading * (mis_dialog.length + String(call).length));
}

/**
 * The task is read before the report, because success means that a different task, or none, is
 * held afterwards. The comparison is by identity, so it relies on heldTask returning the same
 * object while nothing has changed. A task must be held on entry, which followTask has checked.
 */
const talk: Move = (me) => {
  const task = heldTask(me.player)!;
  walkAndRead(me, task);
  me.send(TaskMsg.reportStep, { task_id: task.mis_id });
  return heldTask(me.player) !== task;
};

/**
 * Needs a held task, like talk. The settling message goes out only after watch has accepted the
 * report, so a fight that fails there returns false and leaves the task as it was.
 */
const fightForTask: Move = (me) => {
  const task = heldTask(me.player)!;
  walkAndRead(me, task);
  // The copy to fight in is the second number of the first parameter, so [[1, 5]] asks for 5.
  // Missing parameters send undefined.
  const report = me.ask(TaskMsg.fight, { mis_instance_id: task.target1_type_parameter?.[0]?.[1] })?.war_command;
  return me.watch(report) && !!me.tap(TaskMsg.settleFight, { task_id: task.mis_id });
};

/**
 * Kept apart from the other moves because isCrafting tests a task's type against these keys. It
 * uses 0 when no task is held, so 0 must not become a key here.
 */
const crafts = {
  [Deed.composeEquipment]: craft(func.composeEquipment),
  [Deed.composeMecha]: craft(func.composeMecha),
  [Deed.composeItem]: craft(func.composeItems),
  [Deed.forgeWeapon]: craft(func.forgeWeapons),
  [Deed.forgeJewellery]: craft(func.forgeJewellery),
  [Deed.suit]: activateSuit,
};

/** Whether the main task asks for something to be made. */
export const isCrafting = ({ player }: SimulatedPlayer): boolean => (heldTask(player)?.target1_type ?? 0) in crafts;

/** These deeds happen automatically, so no main task may ask for them. */
type PassiveDeed = typeof Deed.mainTask | typeof Deed.logIn;

/**
 * The type demands a move for every deed but the passive ones, so a new deed does not compile
 * until it is added here or excluded. Numeric keys are enumerated in ascending order, which makes
 * allMoves follow the deed numbers and not the order written here. It also lists levelUp twice, as
 * two deeds share it.
 */
const moves: Record<Exclude<(typeof Deed)[keyof typeof Deed], PassiveDeed>, Move> = {
  ...crafts,
  [Deed.talk]: talk,
  [Deed.battle]: fightForTask,
  [Deed.levelUp]: levelUp,
  [Deed.stage]: winStage,
  [Deed.wear]: wear,
  [Deed.absorb]: absorbGene,
  [Deed.train]: quickBattle,
  [Deed.signIn]: signIn,
  [Deed.arena]: fightInArena,
  [Deed.rating]: fightForRating,
  [Deed.worldBoss]: beatWorldBoss,
  [Deed.personalBoss]: beatPersonalBoss,
  [Deed.jungle]: beatJungleBoss,
  [Deed.strengthen]: strengthen,
  [Deed.compose]: composeAnything,
  [Deed.buy]: buy,
  [Deed.collect]: collectIdle,
  [Deed.befriend]: befriend,
  [Deed.createHero]: recruit,
  [Deed.lair]: climbLair,
  [Deed.teamTrial]: takeTrial,
  [Deed.neutralBoss]: beatNeutralBoss,
  [Deed.explore]: explore,
  [Deed.groupPvp]: fightInGroup,
  [Deed.guildBoss]: firstOf(joinGuild, beatGuildBoss),
  [Deed.guildMeal]: firstOf(joinGuild, eatAtFeast),
  [Deed.refineMecha]: firstOf(refineMecha, wear),
  [Deed.heroLevel]: levelUp,
  [Deed.ride]: ride,
  [Deed.mountMastery]: masterMounts,
  [Deed.refitMount]: refitMount,
  [Deed.dailyTask]: claimDailyTask,
  [Deed.strengthenGene]: strengthenGene,
  [Deed.chat]: chat,
  [Deed.achievement]: claimAchievement,
  [Deed.expDungeon]: runDungeon,
  [Deed.reagent]: takeReagent,
  [Deed.moneyTree]: shakeTree,
  [Deed.wish]: wish,
  [Deed.tower]: climbTower,
  [Deed.joinGuild]: joinGuild,
  [Deed.donate]: donate,
  [Deed.talent]: learnTalent,
  [Deed.trade]: buyIn(func.blackMarket),
  [Deed.joinTeam]: formTeam,
  [Deed.bloodline]: raiseBloodline,
  [Deed.treasureCave]: clearCave,
  [Deed.energyStone]: insertStone,
  [Deed.tactic]: learnTactic,
  [Deed.fashion]: activateFashion,
  [Deed.drone]: activateDrone,
  [Deed.soulMachine]: analyseMachine,
  [Deed.armorPart]: installParts,
  [Deed.assistSlot]: unlockAssistSlot,
  [Deed.barrier]: breakBarrier,
  [Deed.levelAward]: claimLevelAward,
  [Deed.promote]: promote,
  [Deed.vipExperience]: useVipCard,
  [Deed.raceTarget]: claimRaceTarget,
  [Deed.appraise]: appraise,
  [Deed.talentShop]: buyIn(func.talentShop),
  [Deed.waterShop]: buyIn(func.waterShop),
  [Deed.questionnaire]: answerQuestionnaire,
  [Deed.takeWish]: takeWish,
  [Deed.guildBox]: firstOf(joinGuild, takeGuildBoxes),
  [Deed.guildResearch]: firstOf(joinGuild, research, donate),
  [Deed.guildShop]: firstOf(joinGuild, buyFromGuild, donate),
};

/** Every move that a task may ask for, but those that belong to one task. */
export const allMoves: readonly Move[] = Object.entries(moves).flatMap(([deed, move]) =>
  Number(deed) === Deed.talk || Number(deed) === Deed.battle ? [] : move,
);

/** Does once what the main task asks for, or hands it in. */
export const followTask: Move = (me) => {
  const task = heldTask(me.player);
  // Handing in costs the time for reading a goal and taking a reward, 5 seconds, and opens no
  // screen.
  if (!task) return !!me.tap(TaskMsg.handIn, { task_id: currentTask(me.player) }, seconds.task);
  // The cast lets any number from the task table serve as a key, so the annotation adds undefined
  // for the check below.
  const move: Move | undefined = moves[task.target1_type as keyof typeof moves];
  // Throws because false would pass for an ordinary failed attempt, which callers such as
  // playWithoutGrowing count as a defeat and try again.
  if (!move) throw new Error(`no move does what task ${task.mis_id} asks for`);
  me.openScreen();
  return move(me);
};
