/*
 * Moves entities that sprint or jump towards a target and calls back once they arrive. Each tick,
 * `update` passes every active move to `updateMove`, which either ends it or advances it, first on
 * the ground and then in the air. The first tick of a move works out its speeds from the distance,
 * and later ticks only apply them. All progress is kept in the `SpecialMotionComp` and the
 * transform, so clearing `active` stops a move at once.
 */
import { setRotation } from '#src/battle/rules/facing';
import { roundTo } from '#src/battle/rules/MathUtil';
import { AnimComp } from './AnimComp';
import { EAFCompType } from './Component';
import { ECSWorld } from './ECSWorld';
import type { Entity } from './Entity';
import type { SpecialMotionComp } from './SpecialMotionComp';
import type { System } from './System';
import type { TransformComp } from './TransformComp';

/**
 * Entities of this kind have both components, which is why `update` can read them without a check.
 */
const SPECIAL_KIND = [EAFCompType.SpecialMotion, EAFCompType.Transform].join();

/** Runs sprints and jumps, one tick at a time. */
export class SpecialMoveSystem implements System {
  static readonly _name = 'SpecialMoveSystem';

  /**
   * Nothing moves until this is set to true.
   */
  enable = false;
  private entities: readonly Entity[] = [];

  constructor(private readonly world: ECSWorld) {}

  onRegister(): void {
    this.entities = this.world.getKindByType(SPECIAL_KIND);
    ECSWorld.onTickUpdate.add(this.update, this);
  }

  update(seconds: number): void {
    if (!this.enable) return;
    // Loop by index, because a move's end callback may remove entities from the list.
    for (let i = 0; i < this.entities.length; i++) {
      const entity = this.entities[i]!;
      const move = entity[EAFCompType.SpecialMotion]!;
      if (move.active) updateMove(entity, move, entity[EAFCompType.Transform]!, seconds);
    }
  }
}

function updateMove(entity: Entity, move: SpecialMotionComp, transform: TransformComp, seconds: number): void {
  // Checked before moving, so a move ends one tick after its arrival, and one that starts on its
  // target ends without any animation.
  if (isOver(move, transform)) {
    finish(move, transform);
    return;
  }
  if (!move.isStarted) start(entity, move, transform);
  else if (move.isJump) move.vh += move.vGravity * seconds;
  moveOnGround(move, transform, seconds);
  // A jump that lands early skips this and slides on along the ground until it reaches its target.
  if (move.isJump && !move.isJumpEnd) moveInAir(entity, move, transform, seconds);
}

/** A jump is over when it has landed on its target, or when it starts there. */
function isOver(move: SpecialMotionComp, transform: TransformComp): boolean {
  // Exact comparison works because the movement functions assign the target's own values on
  // arrival.
  const { x, y, h = transform.height } = move.tarPos;
  if (transform.x !== x || transform.y !== y) return false;
  // A jump in flight may pass through the target height, so the height counts only after landing
  // or before the start.
  return !move.isJump || ((move.isJumpEnd || !move.isStarted) && transform.height === h);
}

function finish(move: SpecialMotionComp, transform: TransformComp): void {
  move.isStarted = false;
  move.active = false;
  if (move.isJump) transform.isJump = false;
  // The callback is taken out and the move closed before the call, so the callback can start
  // another move on the same component. `isJump` keeps its value, so the next move has to set it
  // if its kind differs.
  const { endCb } = move;
  move.endCb = undefined;
  endCb?.();
}

function start(entity: Entity, move: SpecialMotionComp, transform: TransformComp): void {
  const dx = move.tarPos.x - transform.x;
  const dy = move.tarPos.y - transform.y;
  const distance = Math.sqrt(dx * dx + dy * dy);
  // Splits the speed along the direction: a target 3 right and 4 up at speed 10 gives 6 and 8. The
  // check avoids 0 / 0 for a jump on the spot.
  move.vx = distance > 0 ? roundTo((dx / distance) * move.sprintSpeed, 4) : 0;
  move.vy = distance > 0 ? roundTo((dy / distance) * move.sprintSpeed, 4) : 0;
  move.vh = 0;
  requestAnim(entity, 'sprint');
  if (move.isJump) {
    // Copies the target, so that filling in the height does not change the caller's object.
    // `setArc` and `moveInAir` rely on `h` being set.
    move.tarPos = { ...move.tarPos, h: move.tarPos.h ?? transform.height };
    setArc(move, transform.height, distance / move.sprintSpeed);
    requestAnim(entity, 'jump');
    // Still true after an earlier jump, and would keep this one on the ground.
    move.isJumpEnd = false;
    transform.isJump = true;
  }
  setRotation(transform, move.tarPos);
  move.isStarted = true;
}

/**
 * Sets the vertical speeds of a jump that lasts `time` seconds. The climb is gentler than a ballistic throw to the
 * apex, so long jumps stay below it. A jump on the spot has zero time and infinite speeds, and finishes in two ticks.
 */
function setArc(move: SpecialMotionComp, height: number, time: number): void {
  const target = move.tarPos.h!;
  const isUpwards = target > height;
  const apex = Math.max(target, height) + move.jumpHeight;
  // A fraction of 0 falls back to two thirds, and values above 1 are cut to 1.
  const longLeg = time * Math.min(1, move.longJumpTimePer || 2 / 3);
  const riseTime = isUpwards ? longLeg : time - longLeg;
  const fallTime = time - riseTime;
  move.maxHeight = apex;
  // For 5 units at speed 10 between equal heights, the time is 0.5 and each leg lasts 0.25. With a
  // rise of 2 this gives (2 - 0.09375) / 0.25 = 7.625 up and the same down.
  move.vh = (apex - height + (move.vGravity * riseTime ** 2) / 2) / riseTime;
  move.vh2 = -(apex - target + (move.vGravity * fallTime ** 2) / 2) / fallTime;
}

function moveOnGround(move: SpecialMotionComp, transform: TransformComp, seconds: number): void {
  const { tarPos } = move;
  const x = roundTo(transform.x + move.vx * seconds, 10);
  const y = roundTo(transform.y + move.vy * seconds, 10);
  // Each axis stops on its own and snaps to the target, so a step cannot overshoot. An axis
  // without speed counts as reached.
  const hasReachedX = move.vx === 0 || (move.vx > 0 ? x >= tarPos.x : x <= tarPos.x);
  const hasReachedY = move.vy === 0 || (move.vy > 0 ? y >= tarPos.y : y <= tarPos.y);
  transform.x = hasReachedX ? tarPos.x : x;
  transform.y = hasReachedY ? tarPos.y : y;
  if (hasReachedX) move.vx = 0;
  if (hasReachedY) move.vy = 0;
}

function moveInAir(entity: Entity, move: SpecialMotionComp, transform: TransformComp, seconds: number): void {
  const target = move.tarPos.h!;
  const height = roundTo(transform.height + move.vh * seconds, 10);
  if (height >= move.maxHeight) {
    // From the apex on, the jump uses the falling speed, whatever speed is left from the climb.
    move.vh = move.vh2;
    transform.height = move.maxHeight;
    requestAnim(entity, 'down');
  } else if (move.vh < 0 && height <= target) {
    // Landing requires a downward speed; otherwise a jump to a higher place would land on its
    // first tick, while still below the target.
    move.isJumpEnd = true;
    move.vh = 0;
    transform.height = target;
  } else {
    transform.height = height;
  }
}

function requestAnim(entity: Entity, name: string): void {
  const anim = entity[EAFCompType.Animation];
  // Entities without an animation component still move.
  if (anim) AnimComp.setAnimType(anim, name);
}
