import type { Id } from '#src/proto/int64';
import type { Entity } from './Entity';
import type { RoleInfoComp } from './RoleInfoComp';

type LogLine = (text: string, ...values: unknown[]) => void;

/**
 * All that the entity world asks of the programs around it. It runs without any of them:
 * nothing is logged, shown or heard then, and only joystick moves find their way blocked.
 */
export interface WorldPort {
  log: { e: LogLine; w: LogLine; i: LogLine; d: LogLine };
  /** Milliseconds that never run backwards. */
  now(): number;
  /** Calls the handler once, in the next frame, however often it is asked for. */
  requestFrame(handler: () => void): void;
  cancelFrame(handler: () => void): void;

  checkCanMove(x: number, y: number, mapId: number): boolean | undefined;
  getMonsterType(monsterId: Id): number | undefined;

  playFootEffect(entity: Entity): void;
  playDeadEffect(entity: Entity): void;
  playSkillSound(roleInfo: RoleInfoComp, animName: string, stopAnimName?: string, loop?: boolean): void;

  /** Counts what one fighter did to another's HP. Damage is negative. */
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
