/*
 * Gives the HUD and render systems their methods without any effect: calls are accepted, nothing
 * is drawn or stored, and both queries answer false. The shared base class supplies the lifecycle
 * methods and keeps the world it was constructed with.
 */
import type { DisplayNode } from '#engine';
import type { BaseShowScene } from '../../d3/scene/BaseShowScene';
import type { ECSWorld, ROLE_TYPE, System } from '../core';

// Stand-ins until src/ecs/hud/HUDSystem and src/ecs/render/RenderSystem are there: this file goes then.

class Pending implements System {
  /**
   * Neither onEnable nor onDisable changes this flag.
   */
  enable = false;
  constructor(readonly world: ECSWorld) {}
  onRegister(): void {}
  onEnable(): void {}
  onDisable(): void {}
  onDes(): void {}
  setScene(_scene: BaseShowScene | null): void {}
}

export class HUDSystem extends Pending {
  static readonly _name = 'HUDSystem';
  setHUDRoot(_root: DisplayNode): void {}
  hideHuds(): void {}
  showHuds(): void {}
  checkClickEntity(): boolean {
    return false;
  }
}

export class RenderSystem extends Pending {
  static readonly _name = 'RenderSystem';
  enableCollider(_bits: number): void {}
  isColliderByRoleType(_roleType: ROLE_TYPE): boolean {
    return false;
  }
  startUpdateCam(): void {}
  update(_seconds: number): void {}
}
