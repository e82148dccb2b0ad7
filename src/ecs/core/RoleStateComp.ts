/*
 * Tracks the states of an entity and turns each change into flags for fighting, moving, using
 * skills, being attacked and being shown. The entity helpers call `setStateType` or
 * `removeStateType`, which edit the list and copy flags from `transitions`, and they end the
 * stunned pose when movement becomes possible again. Death, revival and the HP check build on
 * these helpers and keep the fighter data, animation and HUD in step. Revival, the HP check and
 * the vanishing of normal monsters act on `ECSWorld.current`, while the functions that show or
 * hide entities take the world as an argument.
 */
import type { AttributeRecord } from '#src/battle/rules/RoleAttrMap';
import { AnimComp } from './AnimComp';
import { BaseComp, EAFCompType, NODE } from './Component';
import { ECSWorld } from './ECSWorld';
import type { Entity } from './Entity';
import type { FighterUIType } from './fighterEnums';
import { MODEL_SHOW_STATE } from './ModelShow';
import { MOTION_STATE, setMotionState } from './MotionComp';
import { port } from './port';
import { type HudValues, RoleInfoComp } from './RoleInfoComp';
import { setRun, setStand } from './runAndStand';
import { dropSpecialMove } from './SpecialMotionComp';

/** States of an entity. The values are also attribute ids: a buff on such an attribute sets the state. */
export enum ROLE_STATE {
  /**
   * NONE excludes the others: setting it clears the list, and setting another state removes it.
   */
  NONE = 0,
  /**
   * The members below count on from here, so RIDE is 14002 and IMMUNE_DEAD is 14012. A member
   * inserted in between would shift the attribute ids of all later ones.
   */
  FIGHT = 14001,
  RIDE,
  DEAD,
  SILENCE,
  POISON,
  LIGHT,
  FROZEN,
  CONK,
  SAFE,
  CLOAKING,
  BE_SNEER,
  IMMUNE_DEAD,
}

/**
 * A flag left out of an entry keeps its value. Removing FIGHT, for example, writes `unableFight`
 * and nothing else.
 */
type Flags = Partial<
  Record<'unableFight' | 'unableMove' | 'unableSkill' | 'unableBeAtk' | 'mustAtk' | 'unableShow', boolean>
>;

/**
 * Shared by DEAD, FROZEN and CONK. This works because the flags are copied into the component and
 * the object itself is not changed.
 */
const held: { set: Flags; removed: Flags } = {
  set: { unableFight: true, unableMove: true },
  removed: { unableFight: false, unableMove: false },
};

/** The flags that each state change writes. They are not derived from the list of states, so the last change wins. */
const transitions: Partial<Record<ROLE_STATE, { set: Flags; removed: Flags }>> = {
  [ROLE_STATE.NONE]: {
    set: { unableFight: true, unableMove: false, unableShow: false },
    removed: { unableFight: false, unableMove: false, unableShow: false },
  },
  [ROLE_STATE.FIGHT]: {
    set: {
      unableFight: false,
      unableMove: false,
      unableSkill: false,
      unableBeAtk: false,
      mustAtk: false,
      unableShow: false,
    },
    removed: { unableFight: true },
  },
  [ROLE_STATE.DEAD]: held,
  [ROLE_STATE.FROZEN]: held,
  [ROLE_STATE.CONK]: held,
  [ROLE_STATE.SILENCE]: { set: { unableSkill: true }, removed: { unableSkill: false } },
  [ROLE_STATE.CLOAKING]: {
    set: { unableShow: true, unableBeAtk: true },
    removed: { unableShow: false, unableBeAtk: false },
  },
  [ROLE_STATE.BE_SNEER]: { set: { mustAtk: true }, removed: { mustAtk: false } },
};

/** An entity's states and what they allow, with helpers for dying, reviving, showing and hiding. */
export class RoleStateComp extends BaseComp {
  /** The active states, without duplicates, in the order they were set. */
  readonly stateTypes: ROLE_STATE[] = [];
  unableFight = false;
  unableMove = false;
  unableSkill = false;
  unableBeAtk = false;
  mustAtk = false;
  unableShow = false;
  /** Entity id of the fighter that must be attacked, 0 for none. */
  atk_tar_id = 0;

  constructor(state: ROLE_STATE) {
    super(EAFCompType.RoleState);
    // Runs after the field initializers, which would otherwise overwrite the flags of the first
    // state.
    RoleStateComp.setStateType(this, state);
  }

  static setStateType(comp: RoleStateComp, state: ROLE_STATE): void {
    const { stateTypes } = comp;
    if (state === ROLE_STATE.NONE) {
      // Each pass removes the last entry, so the loop ends with an empty list. [FIGHT, CONK] loses
      // CONK first, then FIGHT, and each writes its removal flags before NONE writes its own.
      while (stateTypes.length > 0) RoleStateComp.removeStateType(comp, stateTypes.at(-1)!);
    } else {
      RoleStateComp.removeStateType(comp, ROLE_STATE.NONE);
    }
    if (!stateTypes.includes(state)) stateTypes.push(state);
    // Has to come last, because the removals above write flags too. For FROZEN, removing NONE sets
    // `unableMove` to false and this line sets it to true. A state without an entry, such as
    // POISON, is listed but adds no flags of its own.
    Object.assign(comp, transitions[state]?.set);
  }

  /**
   * The flags are written even if the state was not in the list. Removing the last state leaves
   * the list empty; NONE is not put back.
   */
  static removeStateType(comp: RoleStateComp, state: ROLE_STATE): void {
    const index = comp.stateTypes.indexOf(state);
    if (index >= 0) comp.stateTypes.splice(index, 1);
    Object.assign(comp, transitions[state]?.removed);
  }

  static setEntityStateType(entity: Entity, state: ROLE_STATE, casterId = 0): void {
    const comp = entity[EAFCompType.RoleState];
    if (!comp) {
      port.log.w(`设置状态:单位enityId:${entity.id} 状态对象为空`);
      return;
    }
    if (state === ROLE_STATE.BE_SNEER) comp.atk_tar_id = casterId;
    // Read before the change, because `setStateType` modifies the component in place. Only a
    // switch from true to false ends the stun.
    const { unableMove } = comp;
    RoleStateComp.setStateType(comp, state);
    if (unableMove && !comp.unableMove) endStun(entity);
  }

  /**
   * Unlike `setEntityStateType`, this ignores an entity without states and logs nothing.
   */
  static removeEntityState(entity: Entity, state: ROLE_STATE): void {
    const comp = entity[EAFCompType.RoleState];
    if (!comp) return;
    if (state === ROLE_STATE.BE_SNEER) comp.atk_tar_id = 0;
    const { unableMove } = comp;
    RoleStateComp.removeStateType(comp, state);
    if (unableMove && !comp.unableMove) endStun(entity);
  }

  static setFighterDead(entity: Entity): void {
    const fighter = entity[EAFCompType.Fighter];
    if (fighter) fighter.isDead = true;
    RoleStateComp.setEntityStateType(entity, ROLE_STATE.DEAD);
  }

  /**
   * Shows a death once. Normal monsters vanish in their death effect, others fall down. Hidden entities show nothing.
   */
  static setFighterShowDead(entity: Entity): void {
    const anim = entity[EAFCompType.Animation];
    if (!anim || AnimComp.isDead(anim)) return;
    // Without this, a fighter killed in mid-jump would fly on to its target and run its end
    // callback.
    dropSpecialMove(entity);
    setMotionState(entity, MOTION_STATE.NONE);
    // An entity that has no `ModelShow` at all also gets the effect. The check must come before a
    // normal monster is hidden below, since that disables the component.
    if (entity[EAFCompType.ModelShowComp]?.enabled !== false) port.playDeadEffect(entity);
    if (entity[EAFCompType.RoleInfoComp]?.monsterType === 1) {
      RoleStateComp.unableShowEntity(ECSWorld.current, [entity]);
    } else {
      AnimComp.setAnimType(anim, 'dead');
    }
  }

  static setFighterDeadAndShowDead(entity: Entity): void {
    RoleStateComp.setFighterDead(entity);
    RoleStateComp.setFighterShowDead(entity);
  }

  /** Revives a fighter into a state. */
  static setFighterLife(entity: Entity, state: ROLE_STATE): void {
    if (!isFighterWithState(entity)) return;
    ECSWorld.current.enableComp(entity, EAFCompType.Fighter);
    // This sets NONE and so clears every state. The requested state can therefore be set only
    // afterwards.
    RoleStateComp.resurgenceFighter(entity, true);
    RoleStateComp.setEntityStateType(entity, state);
  }

  /** Revives a fighter with full HP. */
  static resurgenceFighter(entity: Entity, resetPower = false): void {
    const fighter = entity[EAFCompType.Fighter];
    if (!fighter) return;
    const { baseData } = fighter;
    fighter.isDead = false;
    baseData.now_hp = baseData.hp;
    if (resetPower) baseData.now_power = 0;
    // HP and power must be final here, because the HUD copies them. The reset also empties the hit
    // queue, so hits from before the death no longer show.
    RoleInfoComp.resetFighterUIInfo(entity, hudValues(baseData));
    RoleStateComp.setEntityStateType(entity, ROLE_STATE.NONE);
    // The empty name releases the dead animation, which would refuse any normal one.
    AnimComp.setEntityAnimType(entity, '');
  }

  /** Puts a fighter into the state that its HP calls for. */
  static checkHpSetState(entity: Entity, state: ROLE_STATE, showType: FighterUIType, animName?: string): void {
    if (!isFighterWithState(entity)) return;
    const fighter = entity[EAFCompType.Fighter];
    const anim = entity[EAFCompType.Animation];
    // Written as a negation so that NaN counts as dead too, as do missing, zero and negative HP.
    if (!((fighter.baseData.now_hp ?? 0) > 0)) {
      RoleStateComp.setFighterDeadAndShowDead(entity);
      return;
    }
    ECSWorld.current.enableComp(entity, EAFCompType.Fighter);
    RoleStateComp.setEntityStateType(entity, state);
    // An empty name also falls back to the idle animation.
    const name = animName || anim.idleType;
    if (!AnimComp.checkLastAnimType(anim, name)) AnimComp.setAnimType(anim, name);
    fighter.isDead = false;
    // Must precede the reset, which ends by showing or hiding the HUD according to this type.
    RoleInfoComp.setFighterUIShowType(entity, showType);
    RoleInfoComp.resetFighterUIInfo(entity, hudValues(fighter.baseData));
  }

  /** Returns true when a dead entity's death has been fully shown. */
  static checkIsDeadEnd(entity: Entity): boolean {
    const anim = entity[EAFCompType.Animation];
    // Two endings count, since a normal monster vanishes without getting the dead animation: the
    // entity has no node, or its animation is dead.
    return !entity[NODE] || (!!anim && AnimComp.isDead(anim));
  }

  /** Hides entities immediately and returns their models to the pool. */
  static unableShowEntity(world: ECSWorld, entities: readonly Entity[]): void {
    for (const entity of entities) {
      const model = entity[EAFCompType.ModelShowComp];
      if (!model) continue;
      model.state = MODEL_SHOW_STATE.UN_SHOW;
      model.canShow = false;
      world.disableComp(entity, EAFCompType.ModelShowComp);
    }
  }

  /** Shows entities as soon as their models are loaded. */
  static enableShowEntity(world: ECSWorld, entities: readonly Entity[]): void {
    for (const entity of entities) {
      const model = entity[EAFCompType.ModelShowComp];
      if (!model) continue;
      model.canShow = true;
      world.enableComp(entity, EAFCompType.ModelShowComp);
    }
  }

  static readonly setRun = setRun;
  static readonly setStand = setStand;
}

/** Ends the stunned pose. A walk goes on. */
function endStun(entity: Entity): void {
  const anim = entity[EAFCompType.Animation];
  // The stun can be the current or the last animation. Without an animation component both
  // comparisons are true, so the function returns here.
  if (anim?.animName !== 'stun' && anim?.lastAnimName !== 'stun') return;
  AnimComp.setAnimType(anim, anim.idleType);
  if (entity[EAFCompType.Motion]?.state === MOTION_STATE.MOVING) setRun(entity);
}

type FighterWithState = Entity &
  Required<Pick<Entity, EAFCompType.RoleState | EAFCompType.Animation | EAFCompType.Fighter>>;

/**
 * Checks at run time what `FighterWithState` promises, so both must name the same components.
 */
function isFighterWithState(entity: Entity): entity is FighterWithState {
  return !!entity[EAFCompType.RoleState] && !!entity[EAFCompType.Animation] && !!entity[EAFCompType.Fighter];
}

/**
 * Missing attributes count as 0, because the HUD needs numbers.
 */
function hudValues({ now_hp = 0, hp = 0, now_power = 0, power = 0 }: AttributeRecord): HudValues {
  return { now_ui_hp: now_hp, maxHp: hp, nowMp: now_power, maxMp: power };
}
