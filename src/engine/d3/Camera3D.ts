import { MathUtils, Matrix4, OrthographicCamera, PerspectiveCamera, Vector4 } from 'three';
import { stage } from '#engine';
import { type Color, Ray, Vector3 } from './math';
import { Sprite3D } from './Sprite3D';
import type { RenderTexture } from './Texture3D';

const allLayers = -1;
const clip = new Vector4();
const unproject = new Matrix4();

export class Camera3D extends Sprite3D {
  /** Vertical, in degrees. On a stage taller than its design it spans the design height; see `shownFieldOfView`. */
  fieldOfView = 60;
  nearPlane = 0.3;
  farPlane = 1000;
  orthographic = false;
  /** Height of an orthographic camera's view. */
  orthographicVerticalSize = 10;
  /** If null, only the depth is cleared, so that earlier drawing stays visible behind the scene. */
  clearColor: Color | null = null;
  clearAlpha = 1;
  /** Bit mask of the layers that the camera draws. */
  cullingMask = allLayers;
  /** If false, objects outside the view are drawn too, so that one frame warms up a whole new scene. */
  useCulling = true;
  /** Cameras with lower values draw first. */
  renderingOrder = 0;
  enableRender = true;
  override cameraCount = 1;
  private target: RenderTexture | null = null;
  private shownAspectRatio = 0;
  private readonly perspective = new PerspectiveCamera();
  private readonly parallel = new OrthographicCamera();

  constructor(name = 'Camera') {
    super(name);
    this.object.add(this.perspective, this.parallel);
  }

  /** The texture to draw into, or null for the screen. */
  get renderTarget(): RenderTexture | null {
    return this.target;
  }
  set renderTarget(value: RenderTexture | null) {
    value?.addReference();
    this.target?.removeReference();
    this.target = value;
  }

  addLayer(layer: number): void {
    this.cullingMask |= 1 << layer;
  }

  removeLayer(layer: number): void {
    this.cullingMask &= ~(1 << layer);
  }

  removeAllLayers(): void {
    this.cullingMask = 0;
  }

  /** Width / height of the picture on screen. Set it if a render target is shown in another shape than its own. */
  get aspectRatio(): number {
    const { width, height } = this.viewport;
    return this.shownAspectRatio || width / height;
  }
  set aspectRatio(value: number) {
    this.shownAspectRatio = value;
  }

  /** The vertical angle that is drawn. A camera that fills a tall stage sees more above and below, and the same width. */
  get shownFieldOfView(): number {
    const { width, height } = this.viewport;
    if (width !== stage.width || height !== stage.height || height <= stage.designHeight) return this.fieldOfView;
    const halfHeight = Math.tan(MathUtils.degToRad(this.fieldOfView / 2)) * (height / stage.designHeight);
    return 2 * MathUtils.radToDeg(Math.atan(halfHeight));
  }

  /** Projects a world point to stage points. `z` is below 1 if the point is in front of the camera. */
  worldToStage(point: Vector3, out = new Vector3()): Vector3 {
    const camera = this.toThree();
    clip.set(point.x, point.y, point.z, 1);
    clip.applyMatrix4(camera.matrixWorldInverse).applyMatrix4(camera.projectionMatrix);
    const { width, height } = this.viewport;
    const w = Math.abs(clip.w) || 1e-6;
    const depth = clip.w > 0 ? clip.z / w : 2;
    return out.set((clip.x / w / 2 + 0.5) * width, (0.5 - clip.y / w / 2) * height, depth);
  }

  /** Returns the ray from the camera through a point of the stage. */
  stageToRay(x: number, y: number, out = new Ray()): Ray {
    const camera = this.toThree();
    const { width, height } = this.viewport;
    const [atX, atY] = [(x / width) * 2 - 1, 1 - (y / height) * 2];
    unproject.multiplyMatrices(camera.matrixWorld, camera.projectionMatrixInverse);
    out.direction.set(atX, atY, 0.5).applyMatrix4(unproject);
    if (this.orthographic) out.origin.set(atX, atY, -1).applyMatrix4(unproject);
    else out.origin.setFromMatrixPosition(camera.matrixWorld);
    out.direction.sub(out.origin).normalize();
    return out;
  }

  /** Internal to this package: updates and returns the underlying three camera. */
  toThree(): PerspectiveCamera | OrthographicCamera {
    const { aspectRatio, nearPlane, farPlane } = this;
    const camera = this.orthographic ? this.parallel : this.perspective;
    if (camera instanceof PerspectiveCamera) {
      camera.fov = this.shownFieldOfView;
      camera.aspect = aspectRatio;
    } else {
      camera.top = this.orthographicVerticalSize / 2;
      camera.bottom = -camera.top;
      camera.right = camera.top * aspectRatio;
      camera.left = -camera.right;
    }
    camera.near = nearPlane;
    camera.far = farPlane;
    camera.layers.mask = this.cullingMask;
    camera.updateProjectionMatrix();
    camera.updateWorldMatrix(true, false);
    return camera;
  }

  override destroy(): void {
    this.renderTarget = null;
    super.destroy();
  }

  private get viewport(): { width: number; height: number } {
    return this.target ?? stage;
  }
}
