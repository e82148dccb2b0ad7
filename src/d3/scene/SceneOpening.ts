import { Component3D, type Scene3D } from '#d3';
import { ShaderCompile, type ShaderRequest } from '../ShaderCompile';
import type { BaseShowScene } from './BaseShowScene';

/** The outcome of a scene request. */
export type SceneLoad = 'shown' | 'dropped' | 'failed';

class AfterDrawing extends Component3D {
  callback = (): void => {};

  override onPostRender(): void {
    this.callback();
  }
}

/**
 * Warms up a new scene. One frame is drawn without culling to compile the scene's own shaders, then the shaders of the
 * models and effects loaded with it are compiled.
 */
export class SceneOpening {
  readonly finished: Promise<SceneLoad>;
  private resolve!: (outcome: SceneLoad) => void;
  private shaders: ShaderRequest | undefined;
  private readonly drawing: AfterDrawing;

  constructor(
    private readonly scene: BaseShowScene,
    private readonly d3Scene: Scene3D,
    /** The files loaded with the scene, and the loading view. */
    private readonly request: Pick<ShaderRequest, 'urls' | 'loadingView'>,
  ) {
    this.finished = new Promise((resolve) => {
      this.resolve = resolve;
    });
    this.setCulling(false);
    this.drawing = d3Scene.addComponent(AfterDrawing);
    this.drawing.callback = () => this.onDrawn();
  }

  /** Called when the scene is closed before it is ready. */
  drop(): void {
    this.endDrawing();
    if (this.shaders) ShaderCompile.remove(this.shaders);
    this.resolve('dropped');
  }

  private onDrawn(): void {
    this.endDrawing();
    this.shaders = { ...this.request, done: () => this.resolve('shown') };
    ShaderCompile.addShaderCompile(this.shaders);
  }

  private endDrawing(): void {
    this.d3Scene.removeComponent(this.drawing);
    this.setCulling(true);
  }

  private setCulling(on: boolean): void {
    const camera = this.scene.getCamera();
    if (camera) camera.useCulling = on;
  }
}
