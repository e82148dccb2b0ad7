import 'pixi.js/filters';
import 'pixi.js/graphics';
import 'pixi.js/mesh';
import 'pixi.js/sprite-nine-slice';
import 'pixi.js/sprite-tiling';
import { type Container, WebGLRenderer as Renderer2D } from 'pixi.js';
import { ColorManagement, LinearSRGBColorSpace, WebGLRenderer as Renderer3D } from 'three';
import { forgetTextures } from './forgetTextures';

/** One WebGL canvas that pixi (2D) and three (3D) draw on in turn. */
export class SharedCanvas {
  /** Canvas pixels per stage point. */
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
    // Set up three first: pixi leaves state in the context that breaks three's initialization.
    const solid = new Renderer3D({ canvas, context });
    solid.outputColorSpace = LinearSRGBColorSpace;
    solid.autoClear = false;

    forgetTextures();
    const flat = new Renderer2D();
    // Skips pixi's own pointer events and accessibility layer.
    await flat.init({ canvas, context, antialias, clearBeforeRender: false, skipExtensionImports: true });
    if (drawsInSoftware(context)) flat.limits.maxBatchableTextures = 4;
    const shared = new SharedCanvas(canvas, flat, solid);
    // three has just changed the context again that pixi takes for new.
    shared.onRestored(() => shared.draw3D(() => {}));
    return shared;
  }

  /**
   * Phones take the context away from hidden pages, and give it back some time after they are seen again. Until then
   * nothing can be drawn, and no texture or shader can be made.
   */
  get isLost(): boolean {
    return this.flat.context.isLost;
  }

  /** Calls `listener` whenever a lost context is back. All that was on the graphics card is gone. */
  onRestored(listener: () => void): void {
    this.element.addEventListener('webglcontextrestored', listener);
  }

  /** `width` and `height` are in stage points; `resolution` is pixels per point. */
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

  /** Draws 3D before or after the 2D rendering. */
  draw3D(draw: (renderer: Renderer3D) => void): void {
    this.solid.resetState();
    draw(this.solid);
    this.solid.setRenderTarget(null);
    this.flat.resetState();
    // pixi assumes this clear colour after its reset. Any other would give filters a coloured background.
    this.solid.getContext().clearColor(0, 0, 0, 0);
  }

  /** Draws 3D in the middle of the 2D rendering. */
  interleave3D(draw: (renderer: Renderer3D) => void): void {
    const { renderTarget, stencil } = this.flat;
    const bound = renderTarget.getBindState();
    this.draw3D(draw);
    renderTarget.bind(bound);
    // Restore the stencil, so that the enclosing masks still apply to what is drawn next.
    const { stencilMode, stencilReference } = renderTarget.getGpuRenderTarget(renderTarget.renderTarget);
    stencil.setStencilMode(stencilMode, stencilReference);
  }
}

/** In software rendering, every texture that a sprite might use costs time. */
function drawsInSoftware(context: WebGL2RenderingContext): boolean {
  const info = context.getExtension('WEBGL_debug_renderer_info');
  return !!info && /SwiftShader|llvmpipe|Basic Render/i.test(context.getParameter(info.UNMASKED_RENDERER_WEBGL));
}
