import { LinearSRGBColorSpace, type Object3D, Texture, type WebGLRenderer } from 'three';
import { services } from '#engine';
import type { Camera3D } from './Camera3D';
import { PassMaterial, transparentQueue } from './materials/Material3D';
import { sceneValues } from './materials/supplied';
import { frames, type Renderer } from './Renderer';
import type { Scene3D } from './Scene3D';
import { boneTexture } from './Skin';
import type { View3D } from './View3D';

interface Drawn {
  readonly id: number;
  readonly z: number;
  readonly material: object;
}

/**
 * Sorts by render queue. In an opaque queue the first passes of all meshes come first, so that the glow behind walls
 * never shows through its own body. Transparent meshes are sorted back to front.
 */
export function drawOrder(a: Drawn, b: Drawn): number {
  if (!(a.material instanceof PassMaterial) || !(b.material instanceof PassMaterial)) return a.id - b.id;
  const queue = a.material.owner.renderQueue;
  if (queue !== b.material.owner.renderQueue) return queue - b.material.owner.renderQueue;
  const pass = a.material.index - b.material.index;
  if (queue >= transparentQueue) return b.z - a.z || a.id - b.id || pass;
  return pass || a.z - b.z || a.id - b.id;
}

/** Precompiles one pass of a renderer's material. Returns the time taken in milliseconds. */
export const variants = {
  compile: (_renderer: Renderer, _pass: PassMaterial, _scene: Scene3D): number => 0,
  /** Sends the textures of a pass to the graphics card before its first use. */
  upload: (_pass: PassMaterial): void => {},
};

const farAway = 1e9;

/** Draws 3D views with the WebGL renderer that the browser package provides. */
export class Renderer3D {
  private scenes = new Set<Scene3D>();
  /** Those of `scenes` that no background covers. */
  private visible = new Set<Scene3D>();

  constructor(private readonly renderer: WebGLRenderer) {
    renderer.autoClear = false;
    renderer.outputColorSpace = LinearSRGBColorSpace;
    renderer.setOpaqueSort(drawOrder);
    variants.compile = (drawing, pass, scene) => this.compile(drawing, pass, scene);
  }

  /** Updates the scene of every displayed view once. Call it before the 2D tree is read. */
  update(views: Iterable<View3D>, milliseconds: number): void {
    const alive = [...views].filter(({ scene }) => !scene.destroyed);
    this.scenes = new Set(alive.map(({ scene }) => scene));
    this.visible = new Set(alive.filter(({ isCovered }) => !isCovered).map(({ scene }) => scene));
    for (const scene of this.scenes) scene.update(milliseconds);
  }

  get drawsTextures(): boolean {
    for (const scene of this.visible) if (activeCameras(scene).some(({ renderTarget }) => renderTarget)) return true;
    return false;
  }

  /** Draws the cameras that render to textures. Call it before those textures are shown. */
  drawTextures(): void {
    for (const scene of this.visible) {
      for (const camera of activeCameras(scene)) {
        if (!camera.renderTarget) continue;
        this.renderer.setRenderTarget(camera.renderTarget.target);
        this.drawCamera(scene, camera);
      }
    }
    this.renderer.setRenderTarget(null);
  }

  /** Draws a view's scene between the 2D nodes. */
  draw(view: View3D): void {
    const { scene } = view;
    if (view.isCovered || !this.scenes.has(scene) || scene.destroyed || !view.begin()) return;
    for (const camera of activeCameras(scene)) if (!camera.renderTarget) this.drawCamera(scene, camera);
  }

  /** Ends the frame. */
  end(): void {
    for (const scene of this.scenes) scene.rendered();
    frames.drawn++;
  }

  /** Call it where the shared canvas lets 3D draw. */
  upload({ uniforms }: PassMaterial): void {
    for (const { value } of Object.values(uniforms)) {
      if (value instanceof Texture && !value.isRenderTargetTexture) this.renderer.initTexture(value);
    }
  }

  private drawCamera(scene: Scene3D, camera: Camera3D): void {
    const { renderer } = this;
    const { clearColor, renderTarget } = camera;
    if (clearColor) renderer.setClearColor(clearColor, camera.clearAlpha);
    else renderer.setClearColor(0, 0);
    renderer.clear(!!clearColor || !!renderTarget, true, false);
    supply(scene);
    boneTexture.clear();
    for (const component of scene.running) component.onPreRender(camera);
    const draw = () => renderer.render(scene.world, camera.toThree());
    if (camera.useCulling) draw();
    else withoutCulling(scene, draw);
  }

  private compile(drawing: Renderer, pass: PassMaterial, scene: Scene3D): number {
    const camera = scene.getCamera();
    if (!camera || this.renderer.getContext().isContextLost()) return 0;
    const start = services.now();
    const { object } = drawing;
    const { material } = object;
    object.material = pass;
    this.renderer.compile(object, camera.toThree(), scene.world);
    object.material = material;
    // Reading the uniforms blocks until the shader is compiled. Otherwise the first draw would block.
    const { currentProgram } = this.renderer.properties.get(pass) as { currentProgram?: { getUniforms(): unknown } };
    currentProgram?.getUniforms();
    return services.now() - start;
  }
}

const activeCameras = ({ cameras }: Scene3D): Camera3D[] =>
  cameras
    .filter(({ activeInScene, enableRender }) => activeInScene && enableRender)
    .sort((a, b) => a.renderingOrder - b.renderingOrder);

/** Draws also what lies outside the view. */
export function withoutCulling(scene: Scene3D, draw: () => void): void {
  const culled: Object3D[] = [];
  scene.object.traverse((object) => {
    if (object.frustumCulled) culled.push(object);
    object.frustumCulled = false;
  });
  draw();
  for (const object of culled) object.frustumCulled = true;
}

/** Passes the scene's light and fog to all shaders. */
function supply({ time, fog, ambientColor, light }: Scene3D): void {
  sceneValues.u_Time.value = time;
  sceneValues.u_FogStart.value = fog.enable ? fog.start : farAway;
  sceneValues.u_FogRange.value = fog.range;
  sceneValues.u_FogColor.value.setFromColor(fog.color);
  sceneValues.u_AmbientColor.value.setFromColor(ambientColor);
  const { Color, Direction } = sceneValues.u_DirectionLight.value;
  Color.setFromColor(light.color).multiplyScalar(light.intensity);
  Direction.copy(light.direction).normalize();
}
