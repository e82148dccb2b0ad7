import { Signal } from '#engine';
import type { RoleInfo } from '../core';

/** The part of a character that was tapped. */
export enum EEntityClickPos {
  body = 1,
  /** The rows with its name and title. */
  title = 2,
}

export const onClickPlayer = new Signal<[[entityId: number, info: RoleInfo, position: EEntityClickPos]]>();
export const onClickNPC = new Signal<[[entityId: number, info: RoleInfo]]>();
