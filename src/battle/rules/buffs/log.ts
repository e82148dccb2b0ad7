/*
 * Writes buff messages to the log, but only while fightPort has buff logging switched on.
 */
import { port } from '#src/ecs/core';
import { fightPort } from '../fightPort';

export function logBuff(text: string, ...values: unknown[]): void {
  if (fightPort.isBuffLogOn()) port.log.i(text, ...values);
}

export function warnOfBuff(text: string): void {
  if (fightPort.isBuffLogOn()) port.log.w(text);
}
