import 'pixi.js/filters';
import 'pixi.js/graphics';
import 'pixi.js/mesh';
import 'pixi.js/sprite-nine-slice';
import 'pixi.js/sprite-tiling';
import { type Container, WebGLRenderer as Renderer2D } from 'pixi.js';
import { ColorManagement, LinearSRGBColorSpace, WebGLRenderer as Renderer3D } from 'three';

/** One WebGL canvas on which the 2D and the 3D library take turns. */
export class SharedCanvas {
  /** Canvas pixels for one stage point. */
  resolution = 1;
  width = 0;
  height = 0;

  private constructor(
    readonly element: HTMLCanvasElement,
    readonly flat: Renderer2D,
    readonly solid: Renderer3D,
  ) {}

  static async create(antialias: boolean): Promise<SharedCanvas> {
    const canvas = document.createElement('canvas');
    const context = canvas.getContext('webgl2', {
      alpha: false,
      depth: true,
      stencil: true,
      antialias,
      powerPreference: 'high-performance',
    });
    if (!context) throw new Error('this browser offers no WebGL 2');

    // Colours are used as they are stored, so that 3D looks the same on the screen and in a texture.
    ColorManagement.enabled = false;
    // 3D first: the 2D library leaves settings in the context that the other's start trips over.
    const solid = new Renderer3D({ canvas, context });
    solid.outputColorSpace = LinearSRGBColorSpace;
    solid.autoClear = false;

    const flat = new Renderer2D();
    // Its own pointer events and accessibility layer stay out.
    await flat.init({ canvas, context, antialias, clearBeforeRender: false, skipExtensionImports: true });
    if (drawsInSoftware(context)) flat.limits.maxBatchableTextures = 4;
    return new SharedCanvas(canvas, flat, solid);
  }

  /** `width` × `height` stage points, each `resolution` pixels wide. */
  resize(width: number, height: number, resolution: number): void {
    this.width = width;
    this.height = height;
    this.resolution = resolution;
    this.solid.setSize(Math.round(width * resolution), Math.round(height * resolution), false);
    this.flat.resize(width, height, resolution);
  }

  draw(root: Container): void {
    this.flat.render({ container: root, clear: true });
  }

  /** 3D steps before or after the 2D ones. */
  draw3D(draw: (renderer: Renderer3D) => void): void {
    this.solid.resetState();
    draw(this.solid);
    this.solid.setRenderTarget(null);
    this.flat.resetState();
    // The 2D library takes this for granted after its reset; else filters would lie on a coloured ground.
    this.solid.getContext().clearColor(0, 0, 0, 0);
  }

  /** A 3D step in the middle of the 2D ones. */
  interleave3D(draw: (renderer: Renderer3D) => void): void {
    const { renderTarget, stencil } = this.flat;
    const bound = renderTarget.getBindState();
    this.draw3D(draw);
    renderTarget.bind(bound);
    // The masks around this step hold for what comes after it.
    const { stencilMode, stencilReference } = renderTarget.getGpuRenderTarget(renderTarget.renderTarget);
    stencil.setStencilMode(stencilMode, stencilReference);
  }
}

/** Without a graphics card, each texture that a sprite might use costs time. */
function drawsInSoftware(context: WebGL2RenderingContext): boolean {
  const info = context.getExtension('WEBGL_debug_renderer_info');
  return !!info && /SwiftShader|llvmpipe|Basic Render/i.test(context.getParameter(info.UNMASKED_RENDERER_WEBGL));
}
