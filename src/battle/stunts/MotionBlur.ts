import { Camera3D, createPlane, RenderTexture, type Scene3D, type Sprite3D } from '#d3';
import { stage } from '#engine';
import { Material_MotionBlur } from '#src/d3/materials/MotionBlur';
import type { Entity } from '#src/ecs/core';
import { nodeOf } from '#src/ecs/LECSNode';
import { EGFEventType } from '#src/framework/events/GEventMgr';

/** A layer used only for the blurred image. */
const LAYER = 5;
const PLANE_SIZE = 10;
const DISTANCE = 5;
/** The texture is as large as the stage, so it is kept only while the next blur may come soon. */
const KEPT_MS = 10_000;

/** The scene is rendered into a texture, which a second camera shows blurred. */
interface Screen {
  readonly texture: RenderTexture;
  readonly camera: Camera3D;
  readonly plane: Sprite3D;
  readonly material: Material_MotionBlur;
}

/** Applies a radial blur centred on a fighter. */
export class MotionBlur {
  private screen: Screen | undefined;
  private filming: Camera3D | undefined;
  private timeout: ReturnType<typeof setTimeout> | undefined;

  readonly show = (duration: number, entity: Entity, level = 10, radius = 0.5): void => {
    const node = nodeOf(entity);
    if (!node || duration <= 0) return;
    const { scene } = node;
    const camera = scene?.getCamera('MainCamera');
    if (!scene || !camera) {
      ELog.e('motionBlur of BattleStunt scene is null');
      return;
    }
    this.end();
    const { x, y } = camera.worldToStage(node.Pos);
    // A scene that closes during a blur takes the plane with it.
    if (this.screen?.plane.destroyed) this.forget();
    if (!this.screen) {
      this.screen = makeScreen();
      m.gEventMgr.on(EGFEventType.RESIZE_STAGE, this.forget, this);
    }
    const { texture, plane, material } = this.screen;
    material._CenterX = 1 - x / stage.width;
    material._CenterY = 1 - y / stage.height;
    material._BufferRadius = radius;
    material._Level = level;
    // The blurred image must not be rendered into itself.
    camera.removeLayer(LAYER);
    this.place(scene, camera);
    plane.active = true;
    camera.renderTarget = texture;
    this.filming = camera;
    this.after(duration, () => this.end());
  };

  private place(scene: Scene3D, { fieldOfView }: Camera3D): void {
    const { camera, plane } = this.screen!;
    camera.fieldOfView = fieldOfView;
    const high = Math.tan((camera.shownFieldOfView * Math.PI) / 360);
    plane.transform.localScale = plane.transform.localScale.set((high * stage.width) / stage.height, 1, high);
    scene.addChild(camera);
    scene.addChild(plane);
  }

  private after(ms: number, run: () => void): void {
    clearTimeout(this.timeout);
    this.timeout = setTimeout(run, ms);
  }

  private end(): void {
    const { filming, screen } = this;
    this.filming = undefined;
    if (filming && !filming.destroyed) filming.renderTarget = null;
    screen?.camera.removeSelf();
    screen?.plane.removeSelf();
    if (screen) this.after(KEPT_MS, () => this.forget());
  }

  /** Discards the screen when the stage is resized, because the texture has the stage's size. */
  private forget(): void {
    const { screen } = this;
    if (!screen) return;
    this.end();
    clearTimeout(this.timeout);
    this.screen = undefined;
    m.gEventMgr.off(EGFEventType.RESIZE_STAGE, this.forget, this);
    for (const part of [screen.plane, screen.camera, screen.material, screen.texture]) part.destroy();
  }
}

function makeScreen(): Screen {
  const texture = new RenderTexture(stage.width, stage.height);
  texture.locked = true;
  const camera = new Camera3D('BlurCamera');
  camera.removeAllLayers();
  camera.addLayer(LAYER);
  const material = new Material_MotionBlur();
  material._MainTex = texture;
  const plane = createPlane(PLANE_SIZE, PLANE_SIZE);
  plane.layer = LAYER;
  plane.renderer!.material = material;
  plane.transform.setPosition(0, 0, -DISTANCE);
  // Stand the plane upright, facing the camera.
  plane.transform.setLocalEuler(-90, -180, 0);
  return { texture, camera, plane, material };
}
