import { Signal } from '#engine';
import { EAFCompType, type Entity, ROLE_TYPE, type RoleInfo } from '../core';

/** The part of a character that was tapped. */
export enum EEntityClickPos {
  body = 1,
  /** The rows with its name and title. */
  title = 2,
}

export const onClickPlayer = new Signal<[[entityId: number, info: RoleInfo, position: EEntityClickPos]]>();
export const onClickNPC = new Signal<[[entityId: number, info: RoleInfo]]>();

/** Returns whether a tap on the character does anything. The player's own does nothing, and must not keep him from walking. */
export function answersTaps(entity: Entity): boolean {
  const role = entity[EAFCompType.RoleInfoComp];
  return role?.roleType !== ROLE_TYPE.PLAYER || role.info.uid !== m.YMain.plyId;
}
