import type { Point } from '#src/battle/rules/facing';
import { BaseComp, EAFCompType } from './Component';
import type { Entity } from './Entity';

/** An entity's position and facing. */
export class TransformComp extends BaseComp {
  x: number;
  y: number;
  /** If set, the model is placed at `height` instead of on the ground. */
  isJump = false;
  /** If set, the model stays where it is while the entity moves. */
  stopUpdate = false;
  /** Rotation of the camera that follows this entity. Joystick directions are rotated by it. */
  camFocusRotation?: number;

  constructor(
    position: Point,
    public height: number,
    /** Degrees about the vertical axis. */
    public rotation: number,
  ) {
    super(EAFCompType.Transform);
    this.x = position.x;
    this.y = position.y;
  }

  static setTransPos(entity: Entity, position: Point & { h?: number }): void {
    const transform = entity[EAFCompType.Transform];
    if (!transform) return;
    transform.x = position.x;
    transform.y = position.y;
    transform.height = position.h ?? transform.height;
  }

  static setCustomHeight(entity: Entity, height: number): void {
    const transform = entity[EAFCompType.Transform];
    if (!transform) return;
    transform.isJump = true;
    transform.height = height;
  }

  static uneableCustomHeight(entity: Entity): void {
    const transform = entity[EAFCompType.Transform];
    if (transform) transform.isJump = false;
  }

  static setTransRot(entity: Entity, degrees: number | undefined): void {
    const transform = entity[EAFCompType.Transform];
    if (transform) transform.rotation = degrees ?? transform.rotation;
  }
}
