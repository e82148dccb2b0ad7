import { MathUtil } from '#src/battle/rules/MathUtil';
import type { SkillItem } from '#src/battle/rules/SkillItem';
import { HurtType, SkillType } from '#src/battle/rules/skillEnums';
import { combat, EAFCompType, type Entity, HurtEffectType, type HurtInfo } from '#src/ecs/core';
import { type Pt_b, type Pt_c, type Pt_skill_log, skarnvel_pt } from '#src/proto';

/** Passive skills triggered by a change of HP or power. A replay changes neither, so the report must list them. */
interface Reaction {
  owner: Entity;
  passives: readonly SkillItem[];
  seed: number;
}

type Command = Partial<Pt_c>;

/** Records a fight as it runs: each command with its seed, and its effect on HP and power. */
export class Report {
  readonly rounds: Pt_b[] = [];
  private round!: Pt_b;
  private reactions: Reaction[] = [];
  /** Each unit's HP as last written to the report. */
  private readonly reportedHp = new Map<Entity, number>();

  /** The units are numbered by their places in the list, from 1. Summons join at the end. */
  constructor(private readonly units: Entity[]) {
    for (const unit of units) this.reportedHp.set(unit, hpOf(unit));
    this.listen();
  }

  numberOf(entity: Entity): number {
    return this.units.indexOf(entity) + 1;
  }

  /** `passTime` advances buffs and cooldowns. */
  startRound(passTime: () => void): void {
    this.round = skarnvel_pt.Pt_b.create({ r: MathUtil.seed, pch: [], pcs: [], ds: [] });
    this.rounds.push(this.round);
    passTime();
    const [first, ...more] = this.takeLogs();
    if (first) this.add({ s: first.self_id, t: [first.tar_id], fight_log: { skill_logs: [first, ...more] } });
    this.addReactions();
  }

  /** Records an action with these skills. Returns the command, so that the caller can add what the action revealed. */
  command(actor: Entity, command: Command, skills: readonly SkillItem[] = [], act?: () => void): Pt_c {
    const written = this.add({ s: this.numberOf(actor), ...command });
    act?.();
    const skill_logs = this.takeLogs(actor, skills);
    if (skill_logs.length > 0) written.fight_log = { skill_logs };
    this.addReactions();
    return written;
  }

  endRound(dead: readonly Entity[]): void {
    this.round.ds.push(...dead.map((entity) => this.numberOf(entity)));
  }

  /** Starts tracking a unit that has joined the list. */
  welcome(unit: Entity): void {
    this.reportedHp.set(unit, hpOf(unit));
  }

  // ── Parts ──

  private add(command: Command): Pt_c {
    const written = skarnvel_pt.Pt_c.create({ t: [], k: 0, p: [], r: MathUtil.seed, ...command });
    this.round.pcs.push(written);
    return written;
  }

  /** Returns logs of the changes since the last command. */
  private takeLogs(actor?: Entity, skills: readonly SkillItem[] = []): Pt_skill_log[] {
    const logs: Pt_skill_log[] = [];
    // A replay shows healing buffs and life steal without a log.
    const isCure = skills.some(cures) || this.reactions.some(({ passives }) => passives.some(cures));
    for (const unit of this.units) {
      const hp = hpOf(unit);
      const { hurtQueue } = unit[EAFCompType.RoleInfoComp]!.fighterUIInfo!;
      if (hurtQueue.length === 0 && hp === this.reportedHp.get(unit)) continue;
      this.reportedHp.set(unit, hp);
      const shown = hurtQueue.splice(0).filter(({ hurt }) => hurt <= 0 || isCure);
      if (shown.length === 0) logs.push(this.logOf(unit, unit));
      for (const hit of shown) {
        const attacker = this.units.find(({ id }) => id === hit.attackerId) ?? actor ?? unit;
        logs.push(this.logOf(attacker, unit, attacker === actor ? idOf(skills[0]) : 0, hit));
      }
    }
    return logs;
  }

  private logOf(attacker: Entity, target: Entity, skill_id = 0, hit?: HurtInfo): Pt_skill_log {
    return {
      skill_id,
      self_id: this.numberOf(attacker),
      hurt: Math.trunc(hit?.hurt ?? 0),
      self_nhp: hpOf(attacker),
      self_np: powerOf(attacker),
      tar_id: this.numberOf(target),
      tar_nhp: hpOf(target),
      tar_np: powerOf(target),
      hurt_type: hit?.hurtEffectType ? HurtEffectType[hit.hurtEffectType] + 1 : 0,
    };
  }

  /** A replay releases a logged passive skill unless it has already done so itself. */
  private addReactions(): void {
    for (const { owner, passives, seed } of this.reactions.splice(0)) {
      const number = this.numberOf(owner);
      const skill_logs = passives.map(({ id }) => this.logOf(owner, owner, id));
      if (skill_logs.length > 0) this.add({ s: number, t: [number], r: seed, fight_log: { skill_logs } });
    }
  }

  private listen(): void {
    const { releasePassiveSkill } = combat;
    combat.releasePassiveSkill = (skills, passives, fighter, owner, targets, fighters) => {
      // Passives with targets are triggered by a release or a hit, which the replay computes itself.
      if (!targets) {
        const aimed = passives.filter(({ target_type }) => target_type);
        this.reactions.push({ owner, passives: aimed, seed: MathUtil.seed });
      }
      releasePassiveSkill(skills, passives, fighter, owner, targets, fighters);
    };
  }
}

/** The protocol only carries integers. Rounding up leaves a living unit at least 1 HP. */
const hpOf = (entity: Entity): number => Math.ceil(entity[EAFCompType.Fighter]?.baseData.now_hp ?? 0);
const powerOf = (entity: Entity): number => Math.floor(entity[EAFCompType.Fighter]?.baseData.now_power ?? 0);

const cures = ({ skill_hurt_type }: SkillItem): boolean => !!skill_hurt_type?.includes(HurtType.Cure);

/** A replay would release a passive skill without a cooldown again for each log that names it. */
const idOf = (skill: SkillItem | undefined): number =>
  skill && (skill.skill_type !== SkillType.PassiveSkill || skill.cd > 0) ? skill.id : 0;
