import { Object3D } from 'three';
import { Signal } from '#engine';
import { Animator } from './Animator';
import type { Component3D, ComponentType } from './Component3D';
import type { Renderer } from './Renderer';
import type { Scene3D } from './Scene3D';
import { Transform3D } from './Transform3D';

let lastId = 0;

/** An object of a 3D scene, with a transform, an optional renderer, components and children. */
export class Sprite3D {
  readonly id = ++lastId;
  readonly transform: Transform3D;
  readonly onDestroyed = new Signal();
  /** The controller that wraps this sprite. */
  ctrl: object | null = null;
  /**
   * Internal to this package: the number of cameras in this subtree, so that searches can skip subtrees without any.
   */
  cameraCount = 0;
  protected visibleInScene = false;
  private readonly parts: Component3D[] = [];
  private readonly sprites: Sprite3D[] = [];
  private above: Sprite3D | null = null;
  private drawing: Renderer | null = null;
  private on = true;
  private onLayer = 0;
  private gone = false;

  constructor(
    public name = '',
    /** Internal to this package: the underlying three object. */
    readonly object: Object3D = new Object3D(),
  ) {
    this.transform = new Transform3D(object);
  }

  get parent(): Sprite3D | null {
    return this.above;
  }

  get children(): readonly Sprite3D[] {
    return this.sprites;
  }

  get components(): readonly Component3D[] {
    return this.parts;
  }

  get scene(): Scene3D | null {
    return this.above?.scene ?? null;
  }

  get destroyed(): boolean {
    return this.gone;
  }

  get active(): boolean {
    return this.on;
  }
  set active(value: boolean) {
    this.on = value;
    this.object.visible = value;
    this.refreshActive();
  }

  /** Whether the sprite and all its ancestors are active and the root is a scene. */
  get activeInScene(): boolean {
    return this.visibleInScene;
  }

  /** Layer from 0 to 31, matched against a camera's culling mask. Children do not inherit it. */
  get layer(): number {
    return this.onLayer;
  }
  set layer(value: number) {
    this.onLayer = value;
    this.drawing?.setLayer(value);
  }

  get renderer(): Renderer | null {
    return this.drawing;
  }
  set renderer(value: Renderer | null) {
    this.drawing?.destroy();
    this.drawing = value;
    if (!value) return;
    value.setLayer(this.onLayer);
    this.object.add(value.object);
  }

  get animator(): Animator | null {
    return this.getComponent(Animator) ?? null;
  }

  addChild<T extends Sprite3D>(child: T, keepWorld = false): T {
    if (child.above !== this) {
      if (keepWorld) this.object.attach(child.object);
      child.removeSelf();
      child.above = this;
      this.sprites.push(child);
      this.countCameras(child.cameraCount);
    }
    this.object.add(child.object);
    child.refreshActive();
    return child;
  }

  removeChild(child: Sprite3D): void {
    const index = this.sprites.indexOf(child);
    if (index < 0) return;
    this.sprites.splice(index, 1);
    this.countCameras(-child.cameraCount);
    child.above = null;
    child.object.removeFromParent();
    child.refreshActive();
  }

  removeChildren(): void {
    for (const child of [...this.sprites]) this.removeChild(child);
  }

  /** Detaches the sprite from its parent without destroying it. */
  removeSelf(): this {
    this.above?.removeChild(this);
    return this;
  }

  getChildAt(index: number): Sprite3D | null {
    return this.sprites[index] ?? null;
  }

  getChildByName(name: string): Sprite3D | null {
    return this.sprites.find((child) => child.name === name) ?? null;
  }

  /** Finds a sprite by a path of child names separated by "/". */
  find(path: string): Sprite3D | null {
    let found: Sprite3D | null = this;
    for (const name of path.split('/')) found = found?.getChildByName(name) ?? null;
    return found;
  }

  /** Finds the first descendant of that name, depth first. */
  findDeep(name: string): Sprite3D | null {
    for (const child of this.sprites) {
      const found = child.name === name ? child : child.findDeep(name);
      if (found) return found;
    }
    return null;
  }

  /** Visits the sprite and all its descendants, depth first. */
  walk(visit: (sprite: Sprite3D) => void): void {
    visit(this);
    for (const child of [...this.sprites]) child.walk(visit);
  }

  addComponent<T extends Component3D>(type: ComponentType<T>, data?: object): T {
    const component = new type();
    component.owner = this;
    if (data) component.onParse(data);
    this.parts.push(component);
    component.refresh();
    return component;
  }

  getComponent<T extends Component3D>(type: abstract new () => T): T | undefined {
    return this.parts.find((component): component is T => component instanceof type);
  }

  /** Returns the component of this sprite or of the nearest ancestor that has one. */
  getComponentInParent<T extends Component3D>(type: abstract new () => T): T | undefined {
    return this.getComponent(type) ?? this.above?.getComponentInParent(type);
  }

  removeComponent(component: Component3D): void {
    const index = this.parts.indexOf(component);
    if (index < 0) return;
    this.parts.splice(index, 1);
    component.enabled = false;
    component.onDestroy();
  }

  /** Destroys the sprite and its children. */
  destroy(): void {
    if (this.gone) return;
    this.gone = true;
    this.removeSelf();
    for (const child of [...this.sprites]) child.destroy();
    for (const component of [...this.parts]) this.removeComponent(component);
    this.renderer = null;
    this.onDestroyed.dispatch();
  }

  protected isActiveInScene(): boolean {
    return this.on && !!this.above?.visibleInScene;
  }

  private countCameras(more: number): void {
    if (more === 0) return;
    this.cameraCount += more;
    this.above?.countCameras(more);
  }

  protected refreshActive(): void {
    const now = this.isActiveInScene();
    if (now === this.visibleInScene) return;
    this.visibleInScene = now;
    for (const component of [...this.parts]) component.refresh();
    for (const child of [...this.sprites]) child.refreshActive();
  }
}
