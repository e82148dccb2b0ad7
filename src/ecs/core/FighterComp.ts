import { Signal } from '#engine';
import { getHeroFighterDataV3 } from '#src/battle/rules/attributes';
import { type BuffState, createBuffState } from '#src/battle/rules/Buff';
import type { FighterConfig, FighterData, SkillEntry, SuppressData } from '#src/battle/rules/FighterConfig';
import type { Point } from '#src/battle/rules/facing';
import { rowOf } from '#src/battle/rules/fightTables';
import type { AttributeName } from '#src/battle/rules/RoleAttrMap';
import type { SkillItem } from '#src/battle/rules/SkillItem';
import { createSkillState, type SkillState } from '#src/battle/rules/SkillState';
import { getSkillItem, getSkillRessById } from '#src/battle/rules/skillData';
import { PassiveTriggerType } from '#src/battle/rules/skillEnums';
import { WHOLE } from '#src/config/units';
import type { DrawAward } from '#src/proto/messages';
import { AnimComp } from './AnimComp';
import { BaseComp, EAFCompType } from './Component';
import { combat } from './combat';
import type { Entity } from './Entity';
import type { FighterType } from './fighterEnums';
import { port } from './port';
import { RoleInfoComp } from './RoleInfoComp';
import { RoleStateComp } from './RoleStateComp';

const SUMMONER = '2';

/** The source of a power change. */
export enum PowerChange {
  /** Time that has passed, in seconds. */
  Time = 1,
  /** A hit taken. */
  Hit,
  /** Power that a skill gives. */
  Gain,
}

/** Options for what an update keeps or resets in a fighter. */
export interface UpdateOptions {
  /** Dead fighters stay dead, and HP and power are kept unless reset. */
  isUnReLife?: boolean;
  /** Take the current HP and power from the config. */
  isUseSvrNowAtt?: boolean;
  isResetNowPower?: boolean;
  isResetNowHp?: boolean;
  unUpdateSkill?: boolean;
  isResetCd?: boolean;
}

/** The combat state of an entity, used by the combat rules. Times are in milliseconds. */
export class FighterComp extends BaseComp {
  /** Fired when the HUD shows a fighter's HP reaching 0. */
  static readonly onFighterShowDead = new Signal<[entityId: number]>();
  /** Fired when the HUD shows HP above 0 again. */
  static readonly onFighterShowLife = new Signal<[entityId: number]>();

  readonly buffState: BuffState = createBuffState();
  isDead = false;
  /** True once its death has been announced. */
  isNotifyedDead = false;
  isInDeadCD = false;
  now_deadCD = 0;
  /** Effect of the skill that killed this fighter. */
  deadEffect?: string;
  /** The summoner's entity id: 0 if this is not a summon, −1 if the summoner is gone. */
  masterEntityId = 0;
  private lifeTime = 0;

  constructor(
    readonly fighterType: FighterType,
    /** 1 the player's side, 2 the enemy's. */
    public campType: number,
    /** Time until a dead fighter revives, or −1 for never. */
    readonly deadCD: number,
    public baseData: FighterData,
    /** The `type` of its row in the hero table. */
    readonly classType: string,
    public skillState: SkillState = createSkillState(),
    readonly fightPower = 0,
    public standPos?: Point,
    readonly suppressData?: SuppressData,
    readonly dropInfo?: DrawAward,
  ) {
    super(EAFCompType.Fighter);
  }

  get isSummoner(): boolean {
    return this.classType === SUMMONER;
  }

  get isSummonMonster(): boolean {
    return this.lifeTime > 0 || this.masterEntityId > 0;
  }

  summonInfo(masterEntityId: number, lifeTime: number): void {
    this.masterEntityId = masterEntityId;
    this.lifeTime = lifeTime;
  }

  summonClean(): void {
    this.masterEntityId = -1;
  }

  /** Counts down the life of a summon, which dies at its end without a killer. */
  updateLiveTime(fighters: readonly Entity[], step = 100): void {
    if (this.lifeTime <= 0 || this.isDead) return;
    this.lifeTime = Math.max(0, this.lifeTime - step);
    if (this.lifeTime > 0) return;
    this.onDead(undefined, fighters);
    const entity = fighters.find(({ id }) => id === this.entityId);
    if (entity) RoleStateComp.setFighterDeadAndShowDead(entity);
  }

  /** Handles this fighter's death. Each passive check draws a random number, so the order must not change. */
  onDead(killerId: number | undefined, fighters: readonly Entity[]): void {
    // Set this before the passives run, so that they neither heal this fighter nor kill it again.
    this.isDead = true;
    for (const entity of [...fighters]) {
      const fighter = entity[EAFCompType.Fighter];
      if (!fighter?.skillState.skillStateItems_passive.length) continue;
      const triggers = [
        fighter.campType === this.campType ? PassiveTriggerType.PartnerDead : PassiveTriggerType.EmenyDead,
        PassiveTriggerType.AnyDead,
      ];
      if (killerId && entity.id === this.entityId) triggers.push(PassiveTriggerType.BeKill);
      if (killerId && entity.id === killerId) triggers.push(PassiveTriggerType.Kill);
      releaseTriggered(entity, fighter, triggers, fighters);
    }
    if (this.isSummoner) clearSummonMonster(fighters, this.entityId);
    if (this.isSummonMonster) this.leaveMaster(fighters);
  }

  /** Restarts the summoning skill's full cooldown. */
  summonSkillReset(): void {
    const skill = this.skillState.skillStateItems.find(({ pet_id }) => pet_id);
    if (skill) skill.now_cd = skill.cd;
  }

  private leaveMaster(fighters: readonly Entity[]): void {
    const master = fighters.find(({ id }) => id === this.masterEntityId);
    const fighter = master?.[EAFCompType.Fighter];
    if (master && fighter && !fighter.isDead) {
      releaseTriggered(master, fighter, [PassiveTriggerType.CallerDead], fighters);
      fighter.summonSkillReset();
    }
    this.summonClean();
  }

  static getSkillState(active: readonly SkillEntry[] = [], passive: readonly SkillEntry[] = []): SkillState {
    const toItem = ({ cfg_skill_id, lvl, extra_hurt }: SkillEntry) => getSkillItem(cfg_skill_id, lvl, extra_hurt);
    const withServerValues = (entry: SkillEntry): SkillItem | undefined => {
      const item = toItem(entry);
      if (!item) return undefined;
      if (entry.trigger_pro) item.trigger_pro = entry.trigger_pro;
      if (entry.extra_state) {
        item.extra_state = entry.extra_state.map(({ state_id, state2_aims }) => [state_id, state2_aims]);
      }
      item.trigger_param = entry.trigger_param;
      return item;
    };
    return createSkillState(
      active.map(withServerValues).filter((item) => item !== undefined),
      passive.map(toItem).filter((item) => item !== undefined),
    );
  }

  static setSkillState(fighter: FighterComp, skillState: SkillState): void {
    fighter.skillState = skillState;
  }

  /** Changes the power by `amount`, or by the gain that `amount` yields for the given `mode`. */
  static changeNowPower(entity: Entity, amount = 0, mode?: PowerChange, fighters: readonly Entity[] = []): void {
    const fighter = entity[EAFCompType.Fighter];
    if (!fighter || !Number.isFinite(amount)) return;
    const { baseData } = fighter;
    const { power = 0, now_power = 0, sec_add_power = 0, hit_power_restore = 0, power_restore_add_rate = 0 } = baseData;
    if (power === 0) return;
    const restore = Math.max(0, 1 + power_restore_add_rate / WHOLE);
    let change = amount;
    if (mode === PowerChange.Time) change = amount * sec_add_power * restore;
    if (mode === PowerChange.Hit) change = hit_power_restore * restore;
    if (mode === PowerChange.Gain) change = amount * restore;
    baseData.now_power = Math.min(power, Math.max(0, now_power + change));
    RoleInfoComp.updateMp(entity, baseData.now_power);
    if (baseData.now_power >= power) releaseTriggered(entity, fighter, [PassiveTriggerType.PowerMax], fighters);
  }

  /** Gives a fighter the attributes and skills of a new configuration. */
  static updateFighter(entity: Entity, config: FighterConfig, options: UpdateOptions = {}): Entity {
    const fighter = entity[EAFCompType.Fighter];
    if (!fighter) return entity;
    if (!config.attObj) {
      port.log.e('没有属性数据');
      return entity;
    }
    for (const buffId of [...fighter.buffState.buffMap.keys()]) combat.removeBuff(buffId, entity);

    // Read these before applying the config, whose record may be the same object.
    const { now_hp, now_power } = fighter.baseData;
    const oldSkills = fighter.skillState;
    const { isUnReLife, isUseSvrNowAtt, isResetNowPower, isResetNowHp } = options;
    const fresh = getHeroFighterDataV3(`${config.clasId}`, config.lvl, config.attObj, isUseSvrNowAtt);
    if (isUnReLife && !isUseSvrNowAtt) {
      if (!isResetNowPower) fresh.now_power = now_power;
      if (!isResetNowHp) fresh.now_hp = now_hp;
    }
    fighter.baseData = fresh;
    if (isUnReLife) AnimComp.setEntityAnimType(entity, '');
    else RoleStateComp.resurgenceFighter(entity);

    if (options.unUpdateSkill) return entity;
    fighter.skillState = FighterComp.getSkillState(config.skill_items, config.p_skill_items);
    if (!options.isResetCd) keepCoolDowns(oldSkills, fighter.skillState);
    return entity;
  }

  static setInDeadCd(entity: Entity): void {
    const fighter = entity[EAFCompType.Fighter];
    if (!fighter) return;
    fighter.isInDeadCD = true;
    fighter.now_deadCD = fighter.deadCD;
  }

  static setStandPos(entity: Entity, point: Point): void {
    const fighter = entity[EAFCompType.Fighter];
    if (fighter) fighter.standPos = point;
  }

  /** Returns the resources of all skills, with duplicates where fighters share them. */
  static getUnLoadSkillRes(entities: readonly Entity[]): string[] {
    return entities
      .map((entity) => entity[EAFCompType.Fighter]?.skillState)
      .flatMap((skills) => (skills ? [...skills.skillStateItems, ...skills.skillStateItems_passive] : []))
      .flatMap(({ id }) => getSkillRessById(id));
  }

  static updateUIHpByAttKey(entity: Entity, attributes: FighterData, name: AttributeName): void {
    if (!FighterComp.attIdIsAbortMaxHp(name)) return;
    RoleInfoComp.setUIHp(entity, attributes.now_hp ?? 0, attributes.hp ?? 0);
  }

  static attIdIsAbortMaxHp(name: AttributeName): boolean {
    return name === 'hp' || name === 'hp_add_rate';
  }

  static isMeleeFighter(entity: Entity): boolean {
    return getClassList('97').includes(Number(entity[EAFCompType.Fighter]?.classType));
  }

  static isFrontRow(entity: Entity): boolean {
    return FighterComp.isFrontRowFighter(entity[EAFCompType.Fighter]);
  }

  static isFrontRowFighter(fighter: FighterComp | undefined): boolean {
    return !!fighter && FighterComp.isFrontStand(Number(fighter.classType));
  }

  static isFrontRowFighterCfg(config: FighterConfig): boolean {
    return FighterComp.isFrontStand(config.clasId);
  }

  static isFrontStand(clasId: number): boolean {
    return getClassList('94').includes(clasId);
  }
}

/** Kills a fighter's summons when it dies. */
export function clearSummonMonster(fighters: readonly Entity[], masterId: number): void {
  for (const entity of [...fighters]) {
    if (entity[EAFCompType.Fighter]?.masterEntityId === masterId) RoleStateComp.setFighterDeadAndShowDead(entity);
  }
}

function releaseTriggered(
  entity: Entity,
  fighter: FighterComp,
  triggers: readonly PassiveTriggerType[],
  fighters: readonly Entity[],
): void {
  const { skillState } = fighter;
  const passives = triggers.flatMap((trigger) => combat.onTriggerPassive(skillState, trigger));
  if (passives.length > 0) combat.releasePassiveSkill(skillState, passives, fighter, entity, undefined, fighters);
}

function keepCoolDowns(from: SkillState, to: SkillState): void {
  to.now_gcd = from.now_gcd;
  for (const skill of to.skillStateItems) {
    skill.now_cd = from.initSkillItemMap.get(skill.id)?.now_cd ?? skill.now_cd;
  }
}

/** Returns the class ids in a row of `cfg_general`: "94" lists front-row classes, "97" melee classes. */
function getClassList(generalId: '94' | '97'): readonly unknown[] {
  const [classes] = rowOf('cfg_general', generalId)?.value2 ?? [];
  return Array.isArray(classes) ? classes : [];
}
