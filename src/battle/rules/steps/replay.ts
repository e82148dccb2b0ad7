/*
 * Re-enacts one round of a battle report on the local entities. Buffs and cooldowns advance first,
 * then the commands play in order, and the dead that the round names are buried last. A command
 * moves its actor, starts a skill or lands its hit, releases passives, and then overwrites HP and
 * power with the values in its logs. Fighters are addressed by their position in `units`, so that
 * array must keep its order and may only grow at its end.
 */
import { set } from '#engine';
import { STEP_MS, WHOLE } from '#src/config/units';
import {
  EAFCompType,
  type ECSWorld,
  type Entity,
  type FighterComp,
  HurtEffectType,
  MovementSystem,
  port,
  RoleInfoComp,
  RoleStateComp,
} from '#src/ecs/core';
import type { Pt_b, Pt_c, Pt_skill_log } from '#src/proto';
import { BattleLogCompare } from '../BattleLogCompare';
import { BuffProcceser } from '../BuffProcceser';
import { setRotation } from '../facing';
import { fightPort } from '../fightPort';
import { MathUtil } from '../MathUtil';
import { MoveAI } from '../MoveAI';
import type { SkillItem } from '../SkillItem';
import { SkillProcceser } from '../SkillProcceser';
import { getSkillById } from '../SkillState';
import type { SpecialEfConfig } from '../SpecialEfConfig';
import { SkillType } from '../skillEnums';
import { dealFighterDead } from './hitsAndDeaths';

/** How far from its point a fighter may stand without walking there. */
const TOLERANCE = 0.02;

interface Replay {
  /** Fighters in the report's index order, which starts at 1. Summons are appended. */
  units: Entity[];
  /**
   * Passed on to the skill and death code; the functions here do not read it themselves.
   */
  world: ECSWorld;
  budget: SpecialEfConfig | null | undefined;
  /** Position in the report, for the log. */
  place: string;
}

/** Plays one round of a report. Choices, seeds, HP and power come from the report; the client computes the visuals. */
export function playOnRoundV2(
  units: Entity[],
  round: Pt_b,
  roundIndex: number,
  world: ECSWorld,
  budget?: SpecialEfConfig | null,
  step = STEP_MS,
): void {
  BattleLogCompare.onRoundStart(roundIndex);
  // The seed is set here and again before each command, so an extra or missing draw in one command
  // cannot shift the results of the next.
  MathUtil.seed = round.r;
  // Walks a copy, because both calls receive the live array; an entity appended meanwhile is not
  // visited in this pass.
  for (const entity of [...units]) {
    BuffProcceser.dealBuffTime(entity, units);
    // Checked after the buffs have run, so a fighter that is dead by then no longer cools its
    // skills.
    if (!entity[EAFCompType.Fighter]?.isDead) SkillProcceser.coolSkillCd(entity, step, units);
  }
  round.pcs.forEach((command, index) => {
    MathUtil.seed = command.r;
    playCommand({ units, world, budget, place: `round:${roundIndex},commandIndex:${index}` }, command);
  });
  // Runs after the commands, so a fighter listed in `ds` can still act and be hit in its last
  // round.
  bury(units, round.ds, world);
  BattleLogCompare.onRoundEnd(roundIndex);
}

function playCommand(replay: Replay, command: Pt_c): void {
  const { units, place } = replay;
  // Report numbers start at 1: `s` = 3 picks `units[2]`. A number outside the array gives
  // undefined and ends in the error branch.
  const actor = units[command.s - 1];
  const fighter = actor?.[EAFCompType.Fighter];
  if (!actor || !fighter) {
    port.log.e(`entity is null,${place},entityId:${command.s}`);
    return;
  }
  // Numbers without an entity are dropped, so this list can be shorter than `command.t`. The first
  // one left is the main target.
  const targets = command.t.map((number) => units[number - 1]).filter((entity) => entity !== undefined);
  if (command.t.length === 0) port.log.w('目标数量为空', command);
  // A fighter stops to strike, which reports do not mention.
  if (command.k && !command.h && actor[EAFCompType.MotionCtrl]?.isTarMove) MovementSystem.stopTarMove(actor);
  // Comes before the skill, which then turns the actor from its walking direction to its target.
  move(actor, fighter, targets[0], command);
  // An unknown skill ends the command here, with its passives and logs unapplied. A command
  // without a skill or without targets skips only the skill.
  if (targets.length > 0 && command.k && !useSkill(replay, actor, fighter, targets, command)) return;
  releasePassives(replay, actor, fighter, command.p);
  BattleLogCompare.onCommand(command);
  // Follows the skill and the passives, so that the report's HP and power replace what those calls
  // left behind.
  for (const log of command.fight_log?.skill_logs ?? []) applyLog(units, log);
}

function move(actor: Entity, fighter: FighterComp, target: Entity | undefined, { x = 0, y = 0, f, k }: Pt_c): void {
  const transform = actor[EAFCompType.Transform];
  // Missing coordinates default to 0, and the point (0, 0) means no movement. A single zero is a
  // real coordinate: (0, 3) still moves the fighter.
  if ((!x && !y) || !transform) return;
  const point = { x, y };
  const lookAt = target?.[EAFCompType.Transform];
  if (f && k) {
    const skill = getSkillById(fighter.skillState, k);
    if (skill) MoveAI.flashToPos(actor, point, skill, lookAt);
    else port.log.e(`战报闪现,技能${k}不存在`);
  } else if (Math.abs(transform.x - x) > TOLERANCE || Math.abs(transform.y - y) > TOLERANCE) {
    // One axis beyond the tolerance is enough: from (1, 1), the point (1.01, 1.05) starts a walk,
    // while (1.01, 1.01) does not.
    setRotation(transform, point);
    MovementSystem.setLookTarMove(actor, point, lookAt);
  }
}

/** Starts a skill or deals its hit. Returns false if the fighter does not have the skill. */
function useSkill(
  { units, world, budget, place }: Replay,
  actor: Entity,
  fighter: FighterComp,
  targets: readonly Entity[],
  command: Pt_c,
): boolean {
  const { skillState } = fighter;
  const skill = getSkillById(skillState, command.k);
  if (!skill) {
    port.log.e(`skillItem is null,${place},skillItemId:${command.k}`);
    return false;
  }
  const targetIds = targets.map(({ id }) => id);
  // `releaseSkill` is passed no targets, only this state, so the report's choice has to be stored
  // before the call.
  set(skillState, { nowSkillId: command.k, targetEId: targetIds[0], targetIds });
  // The caller checks that there is at least one target, which the assertion relies on.
  const target = targets[0]!;
  const [from, to] = [actor[EAFCompType.Transform], target[EAFCompType.Transform]];
  // A fighter that targets itself keeps its rotation, as there is no direction from a point to
  // itself.
  if (target !== actor && from && to) setRotation(from, to);
  if (command.h) SkillProcceser.onHitCalculate(actor, skill, targetIds, world, units);
  else SkillProcceser.releaseSkill(skillState, fighter, actor, units, world, true, budget);
  if (command.pet) {
    // Summons are recognised by position: with 6 units before the call, `slice(6)` holds just
    // those that it appended.
    const count = units.length;
    fightPort.createCallerFighterByServer(command, units, world);
    // A summon's HP also comes from the report.
    for (const summon of units.slice(count)) summon.lock = true;
  }
  return true;
}

function releasePassives({ units, place }: Replay, actor: Entity, fighter: FighterComp, ids: readonly number[]): void {
  const { skillState } = fighter;
  // Unknown ids are logged and left out; the remaining passives are released together in one call.
  const passives = ids.flatMap((id): SkillItem[] => {
    const skill = getSkillById(skillState, id);
    if (!skill) port.log.e(`skillItem is null,${place},skillItemId:${id}`);
    return skill ? [skill] : [];
  });
  if (passives.length > 0) {
    SkillProcceser.releasePassiveSkill(skillState, passives, fighter, actor, undefined, units);
  }
}

// ── Server values ──

function applyLog(units: readonly Entity[], log: Pt_skill_log): void {
  const actor = units[log.self_id - 1];
  const target = units[log.tar_id - 1];
  const attacker = actor?.[EAFCompType.Fighter];
  const victim = target?.[EAFCompType.Fighter];
  if (!actor || !target || !attacker || !victim) return;
  // These are absolute values, not differences, so local deviations do not add up. If a fighter is
  // its own target, both writes go to the same data and the `tar_` values stay.
  set(attacker.baseData, { now_hp: log.self_nhp, now_power: log.self_np });
  set(victim.baseData, { now_hp: log.tar_nhp, now_power: log.tar_np });

  const skill = getSkillById(attacker.skillState, log.skill_id);
  // Has to be set before the end of the round, when `bury` shows the death.
  if (skill && log.tar_nhp <= 0) victim.deadEffect = skill.kill_eff;
  // A passive named by a log is released here as well, but only if its cooldown has run out.
  if (skill?.skill_type === SkillType.PassiveSkill && skill.now_cd <= 0) {
    SkillProcceser.releasePassiveSkill(attacker.skillState, [skill], attacker, actor, undefined, units);
  }
  port.updateState(actor.id, target.id, log.hurt);
  showLog(actor, attacker, target, victim, log);
}

function showLog(
  actor: Entity,
  attacker: FighterComp,
  target: Entity,
  victim: FighterComp,
  { hurt, hurt_type }: Pt_skill_log,
): void {
  const { vampire_rate = 0 } = attacker.baseData;
  refreshBars(actor, attacker);
  // Damage is negative. With a rate of a tenth of `WHOLE` and a `hurt` of -250, 25 floats over the
  // attacker. This is display only: `applyLog` has already set the HP.
  if (vampire_rate && hurt < 0) {
    const stolen = Math.floor((vampire_rate * -hurt) / WHOLE);
    actor[EAFCompType.RoleHUDComp]?.uiCtrl?.floatText(undefined, attacker.campType, stolen);
  }
  refreshBars(target, victim);
  // The report's type is one higher than the key: type 1 looks up `HurtEffectType[0]`.
  target[EAFCompType.RoleHUDComp]?.uiCtrl?.floatText(HurtEffectType[hurt_type - 1], victim.campType, hurt);
}

function refreshBars(entity: Entity, fighter: FighterComp): void {
  const { now_hp = 0, hp = 0, now_power = 0 } = fighter.baseData;
  // The HUD redraws its bars from these values whenever power regenerates.
  RoleInfoComp.updateHp(entity, now_hp, hp);
  RoleInfoComp.updateMp(entity, now_power);
  entity[EAFCompType.RoleHUDComp]?.uiCtrl?.refreshPowerBar(fighter);
}

function bury(units: readonly Entity[], numbers: readonly number[], world: ECSWorld): void {
  const dead = numbers.map((number) => units[number - 1]).filter((entity) => entity !== undefined);
  // `dealFighterDead` passes over fighters whose `isDead` is not set, so they must be marked
  // first. Its last argument makes it announce the dead enemies at once.
  for (const entity of dead) RoleStateComp.setFighterDeadAndShowDead(entity);
  dealFighterDead(dead, world, true);
}
