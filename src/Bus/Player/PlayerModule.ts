/*
 * Turns a tap on a player into an action menu placed beside that player's name. After login the
 * module subscribes to player taps; onPlayerClick filters them, finds the name's position through
 * the entity's HUD component and passes the menu's left edge to the pop-up module.
 */
import { stage } from '#engine';
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { EAFCompType, type RoleInfo } from '#src/ecs/core';
import { EEntityClickPos, onClickPlayer } from '#src/ecs/hud/taps';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { MAIN_CITY_MAP } from '#src/map/mapIds';

declare global {
  interface Modules {
    player_m: PlayerModule;
  }
}

/** Menu width, and the gap between the player's name and the menu. */
const MENU_WIDTH = 174;
const GAP = 50;

/** Opens the action menu when another player's name is tapped in the main city. */
@Injectable(moduleInjector)
export class PlayerModule extends Module {
  static override readonly _name = 'player_m';

  override afterLogin(): void {
    onClickPlayer.add(([entityId, info, position]) => this.onPlayerClick(entityId, info, position));
  }

  onPlayerClick(entityId: number, { uid }: RoleInfo, position: EEntityClickPos): void {
    const { curMapId, world } = m.ecsCtrl;
    if (curMapId !== MAIN_CITY_MAP || position !== EEntityClickPos.title || !uid) return;
    const name = world.getEntityById(entityId)?.[EAFCompType.RoleHUDComp]?.pos;
    // The entity may be gone, or have no HUD component, by the time of the tap.
    if (!name) return;
    const right = name.x + GAP;
    // For a name at x = 650 the right side would start at 700. If the menu doesn't fit there, it
    // starts at 650 - 50 - 174 = 426.
    const x = right > stage.width - MENU_WIDTH ? name.x - GAP - MENU_WIDTH : right;
    void m.common_popUp_m.showPlayerOpt(uid, PlayerOpt.list_mainCity, false, { x, y: name.y });
  }
}
