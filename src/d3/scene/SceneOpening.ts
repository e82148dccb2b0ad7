import { Component3D, type Scene3D } from '#d3';
import { ShaderCompile, type ShaderRequest } from '../ShaderCompile';
import type { BaseShowScene } from './BaseShowScene';

/** How the request for a scene ended. */
export type SceneLoad = 'shown' | 'dropped' | 'failed';

class AfterDrawing extends Component3D {
  callback = (): void => {};

  override onPostRender(): void {
    this.callback();
  }
}

/**
 * The first moments of a scene. One frame draws everything, seen or not, which compiles the scene's own shaders;
 * then come those of the models and effects that were loaded with it.
 */
export class SceneOpening {
  readonly finished: Promise<SceneLoad>;
  private resolve!: (outcome: SceneLoad) => void;
  private shaders: ShaderRequest | undefined;
  private readonly drawing: AfterDrawing;

  constructor(
    private readonly scene: BaseShowScene,
    private readonly d3Scene: Scene3D,
    /** What was loaded for it, and the view that covers the wait. */
    private readonly wish: Pick<ShaderRequest, 'urls' | 'loadingView'>,
  ) {
    this.finished = new Promise((resolve) => {
      this.resolve = resolve;
    });
    this.setCulling(false);
    this.drawing = d3Scene.addComponent(AfterDrawing);
    this.drawing.callback = () => this.onDrawn();
  }

  /** The scene goes before it was ready. */
  drop(): void {
    this.endDrawing();
    if (this.shaders) ShaderCompile.remove(this.shaders);
    this.resolve('dropped');
  }

  private onDrawn(): void {
    this.endDrawing();
    this.shaders = { ...this.wish, done: () => this.resolve('shown') };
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
