import { Scene } from 'three';
import { DisplayNode, guarded } from '#engine';
import { Camera3D } from './Camera3D';
import type { Component3D } from './Component3D';
import { Color, Vector3 } from './math';
import type { SimpleCollider } from './SimpleCollider';
import { Sprite3D } from './Sprite3D';
import type { Texture3D } from './Texture3D';
import { View3D } from './View3D';

/** Hides with the distance: nothing at `start`, all at `start` + `range`. */
export interface Fog {
  enable: boolean;
  start: number;
  range: number;
  color: Color;
}

/** The one light that comes from far away. */
export interface DirectionLight {
  color: Color;
  intensity: number;
  /** In which it shines. */
  direction: Vector3;
}

/** The topmost sprite: a world with its light, cameras and colliders. It lives while its `node` is on the stage. */
export class Scene3D extends Sprite3D {
  readonly fog: Fog = { enable: false, start: 0, range: 1000, color: new Color(0.7, 0.7, 0.7) };
  ambientColor = new Color(0.55, 0.57, 0.62);
  readonly light: DirectionLight = {
    color: new Color(1, 0.97, 0.9),
    intensity: 0.75,
    direction: new Vector3(-0.45, -1, -0.6),
  };
  /** Seconds that the scene has lived. */
  time = 0;
  /** Baked light; the meshes say which one lights them. */
  lightMaps: Texture3D[] = [];
  /** By layer, each in the order in which the colliders woke. */
  readonly colliderMap: SimpleCollider[][] = [];
  /** Components that run now. */
  readonly running = new Set<Component3D>();
  readonly view = new View3D(this);
  private ownNode: DisplayNode | null = null;

  constructor(
    name = '',
    /** For this room only. */
    readonly world = new Scene(),
  ) {
    super(name, world);
    this.visibleInScene = true;
  }

  /** Draws the scene where it lies among the 2D nodes. Its parents must be plain: no mask, filter or bitmap cache. */
  get node(): DisplayNode {
    if (!this.ownNode) {
      this.ownNode = new DisplayNode();
      this.ownNode.name = this.name;
      this.ownNode.content = { kind: 'scene3d', draw: this.view };
    }
    return this.ownNode;
  }

  override get scene(): Scene3D {
    return this;
  }

  /** In the order of the tree. */
  get cameras(): readonly Camera3D[] {
    return camerasIn(this);
  }

  /** The camera of that name, else the first. */
  getCamera(name = 'MainCamera'): Camera3D | null {
    const { cameras } = this;
    return cameras.find((camera) => camera.name === name) ?? cameras[0] ?? null;
  }

  /** One frame of its scripts, animations and particles. */
  update(milliseconds: number): void {
    if (!this.active) return;
    this.time += milliseconds / 1000;
    for (const component of this.running) guarded(() => component.advance(milliseconds));
    for (const component of this.running) guarded(() => component.onLateUpdate(milliseconds));
  }

  /** It was drawn. */
  rendered(): void {
    for (const component of this.running) guarded(() => component.onPostRender());
  }

  override destroy(): void {
    if (this.destroyed) return;
    this.ownNode?.destroy();
    super.destroy();
    for (const lightMap of this.lightMaps) lightMap.removeReference();
  }

  protected override isActiveInScene(): boolean {
    return this.active && !this.destroyed;
  }
}

function camerasIn(sprite: Sprite3D, found: Camera3D[] = []): Camera3D[] {
  if (sprite.cameraCount === 0) return found;
  if (sprite instanceof Camera3D) found.push(sprite);
  for (const child of sprite.children) camerasIn(child, found);
  return found;
}
