import { BuffProcceser } from '#src/battle/rules/BuffProcceser';
import { besideMaster, getCallerConfig } from '#src/battle/rules/callers';
import type { SkillEntry } from '#src/battle/rules/FighterConfig';
import type { Point } from '#src/battle/rules/facing';
import { rowOf } from '#src/battle/rules/fightTables';
import { MoveAI } from '#src/battle/rules/MoveAI';
import type { SkillItem } from '#src/battle/rules/SkillItem';
import { SkillProcceser } from '#src/battle/rules/SkillProcceser';
import { canFight, chooseSkill, isReadyToRelease, releaseSkill, timePassives } from '#src/battle/rules/steps/decisions';
import { dealFighterDead, takeDueHits, waitForSummon } from '#src/battle/rules/steps/hitsAndDeaths';
import { STEP_MS } from '#src/config/units';
import { EAFCompType, type Entity, moveEntity, port } from '#src/ecs/core';
import { type Pt_b, type Pt_c, type Pt_WarHeroAtt, skarnvel_pt } from '#src/proto';
import type { Battlefield } from './Battlefield';
import { FightWorld } from './FightWorld';
import { attributeList } from './fighters';
import { Report } from './Report';

const TICKS_PER_STEP = 6;
/** A walking unit corrects its goal constantly. Changes below this distance are left out of the report. */
const SAME_PLACE = 0.1;

/** One fight, stepped with the client's combat rules. */
export class Battle {
  private readonly world: FightWorld;
  /** The units in the order of their numbers in the report. */
  readonly units: Entity[] = [];
  private readonly unitOf = new Map<Pt_WarHeroAtt, Entity>();
  /** The round in which each unit fell. */
  private readonly fallen = new Map<Entity, number>();
  /** Each unit's last goal written to the report. */
  private readonly goals = new Map<Entity, Point>();
  private readonly report: Report;

  constructor(field: Battlefield, heroes: readonly Pt_WarHeroAtt[]) {
    this.world = new FightWorld(field.mapId);
    port.checkCanMove = (x, y) => field.canStand(x, y);
    MoveAI.posRangeCircle = { pos: field.center, radius: 10 };
    const isPvp = heroes.some(({ camp_type, heroatt }) => camp_type === 2 && rowOf('cfg_hero', heroatt.hero_id));
    for (const camp of [1, 2] as const) {
      // Leaders come last in the list, and are the first to take their places.
      const team = heroes.filter(({ camp_type }) => camp_type === camp).reverse();
      const places = field.takePlaces(
        camp,
        team.map(({ heroatt }) => heroatt.hero_id),
        isPvp,
      );
      for (const [index, hero] of team.entries()) {
        const unit = this.world.addFighter(hero, places[index]!);
        if (!unit) continue;
        this.unitOf.set(hero, unit);
        // Attackers come with the HP that they have left; the dead among them take no part.
        const { baseData } = unit[EAFCompType.Fighter]!;
        const isFit = (baseData.now_hp ?? 0) > 0;
        if (!isFit && camp === 2) baseData.now_hp = baseData.hp;
        if (isFit || camp === 2) this.units.push(unit);
      }
    }
    this.report = new Report(this.units);
  }

  get rounds(): Pt_b[] {
    return this.report.rounds;
  }

  get isOver(): boolean {
    return !this.isAlive(1) || !this.isAlive(2);
  }

  /** A fight is won only once all enemies are dead. */
  get isWon(): boolean {
    return this.isAlive(1) && !this.isAlive(2);
  }

  /** Returns the share of its HP that a fighter has left. */
  healthOf(hero: Pt_WarHeroAtt): number {
    const unit = this.unitOf.get(hero);
    if (!isStanding(unit)) return 0;
    const { now_hp = 0, hp = 1 } = unit[EAFCompType.Fighter]!.baseData;
    return Math.min(1, Math.max(0, now_hp / hp));
  }

  /** Returns the milliseconds into the fight at which a fighter falls, and infinity for one that doesn't. */
  fallOf(hero: Pt_WarHeroAtt): number {
    const unit = this.unitOf.get(hero);
    return ((unit && this.fallen.get(unit)) ?? Number.POSITIVE_INFINITY) * STEP_MS;
  }

  private isAlive(camp: number): boolean {
    return this.units.some((unit) => unit[EAFCompType.Fighter]?.campType === camp && isStanding(unit));
  }

  playRound(): void {
    const { units, report } = this;
    const places = units.map((unit) => [unit, placeOf(unit)] as const);
    report.startRound(() => this.passTime());
    const living = units.filter(isStanding);
    for (const unit of living) this.decide(unit, living);
    for (const unit of living) this.dealHits(unit);
    const dead = units.filter((unit) => !isStanding(unit) && !this.fallen.has(unit));
    dealFighterDead(dead, this.world);
    for (const unit of dead) this.fallen.set(unit, this.rounds.length - 1);
    report.endRound(dead);
    // A passive skill may have teleported a fighter. Its walk back must be reported, even to the goal it had before.
    for (const [unit, place] of places) if (distance(place, placeOf(unit)) > 0) this.goals.delete(unit);
    for (let tick = 0; tick < TICKS_PER_STEP; tick++) {
      for (const unit of units) if (isStanding(unit)) moveEntity(unit, STEP_MS / 1000 / TICKS_PER_STEP);
    }
  }

  private passTime(): void {
    for (const unit of [...this.units]) {
      BuffProcceser.dealBuffTime(unit, this.units);
      if (isStanding(unit)) SkillProcceser.coolSkillCd(unit, STEP_MS, this.units);
      SkillProcceser.subSkillHitDelay(unit, STEP_MS);
    }
  }

  // ── A fighter's actions ──

  private decide(unit: Entity, living: readonly Entity[]): void {
    const { world, units, report } = this;
    const fighter = unit[EAFCompType.Fighter]!;
    const passives = timePassives(fighter, this.rounds.length - 1);
    if (passives.length > 0) {
      const command = { t: [report.numberOf(unit)], p: passives.map(({ id }) => id) };
      report.command(unit, command, passives, () =>
        SkillProcceser.releasePassiveSkill(fighter.skillState, passives, fighter, unit, undefined, units),
      );
    }
    if (!canFight(unit)) return;

    const skill = chooseSkill(unit, living, world);
    const flash = this.move(unit, skill, living);
    if (isReadyToRelease(unit, world)) this.release(unit, flash);
    else if (flash && skill) report.command(unit, { ...flash, k: skill.id });
  }

  /** Writes a walk to the report. A flash is returned instead, since it belongs to its skill's command. */
  private move(unit: Entity, skill: SkillItem | undefined, living: readonly Entity[]): Partial<Pt_c> | undefined {
    const ctrl = unit[EAFCompType.MotionCtrl]!;
    const transform = unit[EAFCompType.Transform]!;
    const { targetEId } = ctrl;
    const { x, y } = transform;
    MoveAI.gotoSkillTarFighter(skill, unit, living, this.world);
    if (transform.x !== x || transform.y !== y) {
      this.goals.delete(unit);
      return { ...written(transform), f: true };
    }
    if (ctrl.lastTargetId === 0) {
      // After a stop, a walk must be reported again, even to the goal it had before.
      this.goals.delete(unit);
      return undefined;
    }
    const goal = this.goals.get(unit);
    if (!goal || distance(goal, ctrl.targetPos) > SAME_PLACE) {
      this.goals.set(unit, ctrl.targetPos);
      const target = this.world.getEntityById(targetEId);
      this.report.command(unit, { t: target ? [this.report.numberOf(target)] : [], ...written(ctrl.targetPos) });
    }
    return undefined;
  }

  private release(unit: Entity, flash: Partial<Pt_c> | undefined): void {
    const { skillState } = unit[EAFCompType.Fighter]!;
    const { nowSkillId, targetEId, delayHitSkillInfos } = skillState;
    const skill = SkillProcceser.getSkillById(skillState, nowSkillId);
    const pending = delayHitSkillInfos.length;
    const command = this.report.command(unit, { ...flash, k: nowSkillId }, skill && [skill], () =>
      releaseSkill(unit, this.units, this.world),
    );
    // An area skill only gets its targets now.
    const hit = delayHitSkillInfos[pending]?.tarIds ?? [];
    command.t.push(...this.numbersOf(hit.length > 0 ? hit : [targetEId]));
  }

  private dealHits(unit: Entity): void {
    for (const { skill, targetIds } of takeDueHits(unit)) {
      const standing = targetIds.filter((id) => isStanding(this.world.getEntityById(id)));
      // A summon comes even if all targets have fallen meanwhile.
      const struck = standing.length === 0 && skill.pet_id ? targetIds.slice(0, 1) : standing;
      // Each target gets its own command, whose seed keeps the replay's random numbers in sync with these.
      for (const id of struck) {
        const command = this.report.command(unit, { t: this.numbersOf([id]), k: skill.id, h: true }, [skill], () =>
          SkillProcceser.onHitCalculate(unit, skill, [id], this.world, this.units),
        );
        if (id === struck.at(-1)) this.summon(unit, skill, command);
      }
    }
  }

  /** Creates the skill's summon, if it has one. */
  private summon(master: Entity, skill: SkillItem, command: Pt_c): void {
    const config = getCallerConfig(master, skill);
    if (!config) return;
    waitForSummon(skill);
    const { units } = this;
    const { x: px, y: py } = besideMaster(master, units, config.clasId) ?? master[EAFCompType.MotionCtrl]!.targetPos;
    const skills = (entries: readonly SkillEntry[]) => entries.map((entry) => ({ ...entry, lvl: entry.lvl ?? 0 }));
    command.pet = skarnvel_pt.Pt_pet.create({
      wid: units.length + 1,
      pet_id: config.clasId,
      camp_type: config.campType,
      px,
      py,
      fightPower: 0,
      duration_time: (skill.pet_duration ?? 0) * 1000,
      att_list: attributeList(config.attObj ?? {}),
      pet_skill: skills(config.skill_items),
      pet_pskill: skills(config.p_skill_items),
    });
    const summon = this.world.addSummon(command.pet, master);
    units.push(summon);
    this.report.welcome(summon);
  }

  private numbersOf(ids: readonly number[]): number[] {
    return ids.map((id) => this.units.findIndex((unit) => unit.id === id) + 1);
  }
}

const isStanding = (entity: Entity | undefined): entity is Entity => entity?.[EAFCompType.Fighter]?.isDead === false;

function placeOf(entity: Entity): Point {
  const { x, y } = entity[EAFCompType.Transform]!;
  return { x, y };
}

const distance = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y);

/** Converts a point for a command, where (0, 0) would mean no move. */
const written = ({ x, y }: Point): Point => (x === 0 && y === 0 ? { x: 0.001, y } : { x, y });
