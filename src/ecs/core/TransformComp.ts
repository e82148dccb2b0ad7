import type { Point } from '#src/battle/rules/facing';
import { BaseComp, EAFCompType } from './Component';
import type { Entity } from './Entity';

/** Where a figure stands and where it looks. */
export class TransformComp extends BaseComp {
  x: number;
  y: number;
  /** The model is placed at `height`, not on the ground. */
  isJump = false;
  /** The model stays where it is while the figure moves. */
  stopUpdate = false;
  /** Turn of the camera that follows this figure, which turns the joystick's directions. */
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
