import { currentTask, heldTask } from '#server/features/tasks/mainLine';
import { Deed } from '#src/config/deeds';
import type { MissionRow } from '#src/config/rows/mission';
import { TaskMsg } from '#src/proto';
import type { SimulatedPlayer } from '../SimulatedPlayer';
import { seconds } from '../seconds';
import { beatGuildBoss, beatJungleBoss, beatNeutralBoss, beatPersonalBoss, beatWorldBoss } from './bosses';
import { climbLair } from './copies';
import { fightForRating, fightInArena, fightInGroup } from './duels';
import { composeAnything, strengthen, wear } from './equipment';
import { explore, takeTrial } from './expeditions';
import { absorbGene } from './genes';
import { levelUp, recruit } from './heroes';
import { buy, collectIdle, quickBattle, signIn } from './income';
import { firstOf, type Move } from './Move';
import { befriend, eatAtFeast, joinGuild } from './social';
import { winStage } from './stages';

function walkAndRead(me: SimulatedPlayer, { mis_dialog = '' }: MissionRow): void {
  me.wait(seconds.walk + seconds.reading * mis_dialog.length);
}

const talk: Move = (me) => {
  const task = heldTask(me.player)!;
  walkAndRead(me, task);
  me.send(TaskMsg.reportStep, { task_id: task.mis_id });
  return heldTask(me.player) !== task;
};

const fightForTask: Move = (me) => {
  const task = heldTask(me.player)!;
  walkAndRead(me, task);
  const report = me.ask(TaskMsg.fight, { mis_instance_id: task.target1_type_parameter?.[0]?.[1] })?.war_command;
  return me.watch(report) && !!me.tap(TaskMsg.settleFight, { task_id: task.mis_id });
};

/** These happen by themselves, so no main task may ask for them. */
type PassiveDeed = typeof Deed.mainTask | typeof Deed.logIn;

const moves: Record<Exclude<(typeof Deed)[keyof typeof Deed], PassiveDeed>, Move> = {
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
};

/** Does once what the main task asks for, or hands it in. */
export const followTask: Move = (me) => {
  const task = heldTask(me.player);
  if (!task) return !!me.tap(TaskMsg.handIn, { task_id: currentTask(me.player) }, seconds.task);
  const move: Move | undefined = moves[task.target1_type as keyof typeof moves];
  if (!move) throw new Error(`no move does what task ${task.mis_id} asks for`);
  return move(me);
};
