import type { Id } from '#src/proto/int64';
import type { Entity } from './Entity';
import type { RoleInfoComp } from './RoleInfoComp';

type LogLine = (text: string, ...values: unknown[]) => void;

/**
 * The services that the entity world needs from its host. With the defaults nothing is logged, shown or played, and
 * only joystick moves are blocked.
 */
export interface WorldPort {
  log: { e: LogLine; w: LogLine; i: LogLine; d: LogLine };
  /** Returns a monotonic time in milliseconds. */
  now(): number;
  /** Calls the handler once in the next frame, however often it is requested. */
  requestFrame(handler: () => void): void;
  cancelFrame(handler: () => void): void;

  checkCanMove(x: number, y: number, mapId: number): boolean | undefined;
  getMonsterType(monsterId: Id): number | undefined;

  playFootEffect(entity: Entity): void;
  playDeadEffect(entity: Entity): void;
  playSkillSound(roleInfo: RoleInfoComp, animName: string, stopAnimName?: string, loop?: boolean): void;

  /** Records a change that one fighter made to another's HP. Damage is negative. */
  updateState(actorId: number, targetId: number, change: number): void;
}

const nothing = () => {};

export const unseenWorld: WorldPort = {
  log: { e: nothing, w: nothing, i: nothing, d: nothing },
  now: Date.now,
  requestFrame: nothing,
  cancelFrame: nothing,
  checkCanMove: () => false,
  getMonsterType: () => undefined,
  playFootEffect: nothing,
  playDeadEffect: nothing,
  playSkillSound: nothing,
  updateState: nothing,
};

export const port: WorldPort = { ...unseenWorld };
