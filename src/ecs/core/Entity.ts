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

/** What shows a figure: a model, or a stub where nothing is shown. */
export interface NodeComp extends Comp {
  removeExtD3?(key: string): void;
  hasAnim?(name: string): boolean;
  /** Milliseconds. */
  getAnimDuration?(name: string): number;
  /** Answers the key by which it can be removed. */
  addEfToHelpNode?(name: string, url: string, spriteName?: string): string;
}

/** The type of each component by its number. */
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

/** A figure of the battle world: a record that carries each component in the field of its number. */
export interface Entity extends Partial<EntityComps> {
  /** From 1, never used again. */
  readonly id: number;
  /** The enabled components as texts, in the order in which they were added or enabled. */
  readonly type: string[];
  /** HP, power and hurt display come from outside: local hurt is ignored. */
  lock?: boolean;
  /** A fighter that revives at once instead of dying. */
  unDead?: boolean;
}
