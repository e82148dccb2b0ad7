import type { AnimComp } from './AnimComp';
import type { Comp, EAFCompType, NODE } from './Component';
import type { FighterComp } from './FighterComp';
import type { ExternalD3Show, FootShow, ModelShow, MountShow, PetShow } from './ModelShow';
import type { MotionComp } from './MotionComp';
import type { MotionCtrlComp } from './MotionCtrlComp';
import type { RoleHudComp } from './RoleHudComp';
import type { RoleInfoComp } from './RoleInfoComp';
import type { RoleStateComp } from './RoleStateComp';
import type { SpecialMotionComp } from './SpecialMotionComp';
import type { TransformComp } from './TransformComp';

/** The node that displays an entity: a model, or a stub when running headless. */
export interface NodeComp extends Comp {
  removeExtD3?(key: string): void;
  hasAnim?(name: string): boolean;
  /** Returns the duration in milliseconds. */
  getAnimDuration?(name: string): number;
  /** Returns the key for removing the effect. */
  addEfToHelpNode?(name: string, url: string, spriteName?: string): string;
}

/** Maps component type ids to their TypeScript types. */
export interface EntityComps {
  [EAFCompType.Fighter]: FighterComp;
  [EAFCompType.Transform]: TransformComp;
  [EAFCompType.Motion]: MotionComp;
  [EAFCompType.MotionCtrl]: MotionCtrlComp;
  [EAFCompType.Animation]: AnimComp;
  [EAFCompType.SpecialMotion]: SpecialMotionComp;
  [EAFCompType.RoleInfoComp]: RoleInfoComp;
  [EAFCompType.RoleHUDComp]: RoleHudComp;
  [EAFCompType.ModelShowComp]: ModelShow;
  [EAFCompType.RoleState]: RoleStateComp;
  [EAFCompType.ExternalD3ShowComp]: ExternalD3Show;
  [EAFCompType.MountShowComp]: MountShow;
  [EAFCompType.PetShowComp]: PetShow;
  [EAFCompType.FootShowComp]: FootShow;
  [NODE]: NodeComp;
}

/** An entity of the battle world: a record that stores each component under its type id. */
export interface Entity extends Partial<EntityComps> {
  /** Ids start at 1 and are never reused. */
  readonly id: number;
  /** Type ids of the enabled components as strings, in the order they were added or enabled. */
  readonly type: string[];
  /** If set, HP, power and damage numbers are set from outside, and local damage is ignored. */
  lock?: boolean;
  /** If set, the fighter revives immediately instead of dying. */
  unDead?: boolean;
}
