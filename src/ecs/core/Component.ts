/** Component type ids. An entity has at most one component of each type. */
export enum EAFCompType {
  NONE,
  HeroInfo,
  Fighter,
  SkillStatus,
  BuffComp,
  Transform,
  Motion,
  MotionCtrl,
  Animation,
  StatusUIComp,
  StateComp,
  SpecialMotion,
  NPCComp,
  RoleInfoComp,
  RoleHUDComp,
  ModelShowComp,
  RoleState,
  ExternalD3ShowComp,
  MountShowComp,
  PetShowComp,
  FootShowComp,
}

/** The component that holds the model of an entity while it is shown. */
export const NODE = 'node';

export type CompType = EAFCompType | typeof NODE;

/** The fields shared by all components. */
export interface Comp {
  type: CompType;
  cname?: string;
  enabled: boolean;
  isDesed: boolean;
  /** −1 until the component is added to an entity. */
  entityId: number;
}

/** Turns an existing object into a component. */
export function initBaseComp<Target extends object, Type extends CompType>(
  target: Target,
  type: Type,
  cname?: string,
  enabled = true,
): Target & Comp & { type: Type } {
  return Object.assign(target, { type, cname, enabled, isDesed: false, entityId: -1 });
}

export function getBaseComp<Type extends CompType>(type: Type, cname?: string, enabled = true): Comp & { type: Type } {
  return initBaseComp({}, type, cname, enabled);
}

/** Base of the components that are classes. */
export abstract class BaseComp implements Comp {
  enabled = true;
  isDesed = false;
  entityId = -1;

  constructor(readonly type: CompType) {}
}
