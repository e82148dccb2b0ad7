import { Scene } from 'three';
import { DisplayNode, guarded } from '#engine';
import { Camera3D } from './Camera3D';
import type { Component3D } from './Component3D';
import { Color, Vector3 } from './math';
import type { SimpleCollider } from './SimpleCollider';
import { Sprite3D } from './Sprite3D';
import type { Texture3D } from './Texture3D';
import { View3D } from './View3D';

/** Distance fog: none at `start`, opaque at `start` + `range`. */
export interface Fog {
  enable: boolean;
  start: number;
  range: number;
  color: Color;
}

/** The scene's single directional light. */
export interface DirectionLight {
  color: Color;
  intensity: number;
  /** The direction in which the light shines. */
  direction: Vector3;
}

/** The root sprite of a 3D world, with its light, cameras and colliders. It runs while its `node` is on the stage. */
export class Scene3D extends Sprite3D {
  readonly fog: Fog = { enable: false, start: 0, range: 1000, color: new Color(0.7, 0.7, 0.7) };
  ambientColor = new Color(0.55, 0.57, 0.62);
  readonly light: DirectionLight = {
    color: new Color(1, 0.97, 0.9),
    intensity: 0.75,
    direction: new Vector3(-0.45, -1, -0.6),
  };
  /** Seconds that the scene has been running. */
  time = 0;
  /** Baked light maps. Each mesh refers to one of them. */
  lightMaps: Texture3D[] = [];
  /** Colliders by layer, in the order in which they were enabled. */
  readonly colliderMap: SimpleCollider[][] = [];
  /** The components that are currently running. */
  readonly running = new Set<Component3D>();
  readonly view = new View3D(this);
  private ownNode: DisplayNode | null = null;

  constructor(
    name = '',
    /** Internal to this package. */
    readonly world = new Scene(),
  ) {
    super(name, world);
    this.visibleInScene = true;
  }

  /** The 2D node that draws the scene. Its ancestors must have no mask, filter or bitmap cache. */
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

  /** The scene's cameras in tree order. */
  get cameras(): readonly Camera3D[] {
    return camerasIn(this);
  }

  /** Returns the camera of that name, or the first camera if there is none. */
  getCamera(name = 'MainCamera'): Camera3D | null {
    const { cameras } = this;
    return cameras.find((camera) => camera.name === name) ?? cameras[0] ?? null;
  }

  /** Advances the scene's scripts, animations and particles by one frame. */
  update(milliseconds: number): void {
    if (!this.active) return;
    this.time += milliseconds / 1000;
    for (const component of this.running) guarded(() => component.advance(milliseconds));
    for (const component of this.running) guarded(() => component.onLateUpdate(milliseconds));
  }

  /** Called after the scene has been drawn. */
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
