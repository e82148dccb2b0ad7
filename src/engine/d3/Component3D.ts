import type { Camera3D } from './Camera3D';
import type { Scene3D } from './Scene3D';
import type { Sprite3D } from './Sprite3D';

/** A script on a sprite. It runs while its sprite and all parents are active in a scene. */
export abstract class Component3D {
  /** Set before the first hook runs. */
  owner!: Sprite3D;
  private on = true;
  private awake = false;
  private started = false;
  private runningIn: Scene3D | null = null;

  get enabled(): boolean {
    return this.on;
  }
  set enabled(value: boolean) {
    this.on = value;
    this.refresh();
  }

  /** Receives the component's values from the 3D file. */
  onParse(_data: object): void {}
  onAwake(): void {}
  onEnable(): void {}
  onStart(): void {}
  onUpdate(_milliseconds: number): void {}
  onLateUpdate(_milliseconds: number): void {}
  /** Called before a camera draws the scene. */
  onPreRender(_camera: Camera3D): void {}
  /** Called after the scene has been drawn. */
  onPostRender(): void {}
  onDisable(): void {}
  onDestroy(): void {}

  /**
   * Called by the sprite. Starts or stops the component, depending on whether it is enabled and its sprite is active.
   */
  refresh(): void {
    const { scene, activeInScene } = this.owner;
    if (activeInScene && !this.awake) {
      this.awake = true;
      this.onAwake();
    }
    const host = activeInScene && this.on ? scene : null;
    if (host === this.runningIn) return;
    if (this.runningIn) {
      this.runningIn.running.delete(this);
      this.runningIn = null;
      this.onDisable();
    }
    if (!host) return;
    this.runningIn = host;
    host.running.add(this);
    this.onEnable();
  }

  /** Called by the scene once per frame. */
  advance(milliseconds: number): void {
    if (!this.started) {
      this.started = true;
      this.onStart();
    }
    this.onUpdate(milliseconds);
  }
}

export type ComponentType<T extends Component3D = Component3D> = new () => T;

/** Component classes by the name that 3D files use. */
class ComponentRegistry {
  private readonly types = new Map<string, ComponentType>();

  register(name: string, type: ComponentType): void {
    this.types.set(name, type);
  }

  get(name: string): ComponentType | undefined {
    return this.types.get(name);
  }
}

export const components3D = new ComponentRegistry();
