/*
 * Wraps the GL texture that three renders into as a pixi `ExternalSource`, so the picture gets
 * from one renderer to the other without copying pixels. `show` makes a new wrapper when the
 * render target changes, and `follow` checks on each render that the wrapper still points to the
 * target's current GL texture.
 */
import { ExternalSource, Sprite, Texture } from 'pixi.js';
import type { WebGLRenderTarget } from 'three';
import { View3D } from '#d3';
import type { ContentOf, Drawing, Tools } from './Drawing';

/** WebGL render textures are upside down. */
const UPSIDE_DOWN = 8;

/** Shows a 3D camera's render texture like any other picture. */
export class Texture3DDrawing implements Drawing {
  readonly display = new Sprite();
  private target: WebGLRenderTarget | null = null;
  private source: ExternalSource | null = null;

  constructor(private readonly tools: Tools) {
    this.display.onRender = () => this.follow();
  }

  show({ draw, width, height }: ContentOf<'texture3d'>): void {
    const target = draw instanceof View3D ? (draw.texture?.target ?? null) : null;
    if (target !== this.target) this.setTarget(target);
    this.display.visible = target !== null;
    this.display.setSize(width, height);
  }

  destroy(): void {
    this.setTarget(null);
    this.display.destroy();
  }

  private setTarget(target: WebGLRenderTarget | null): void {
    // Without a source the sprite holds `Texture.EMPTY`, which all of pixi shares and which must
    // not be destroyed.
    if (this.source) this.display.texture.destroy(true);
    this.display.texture = Texture.EMPTY;
    this.source = null;
    this.target = target;
    if (!target) return;
    const { flat } = this.tools.canvas;
    const { width, height } = target;
    this.source = new ExternalSource({ renderer: flat, resource: this.handle(target), width, height });
    // Tells pixi that the colours are already multiplied by their alpha, so that it does not
    // multiply them again.
    this.source.alphaMode = 'premultiplied-alpha';
    this.display.texture = new Texture({ source: this.source, rotate: UPSIDE_DOWN });
  }

  /** The GL texture is replaced after a resize or a lost context. */
  private follow(): void {
    const { target, source } = this;
    if (!target || !source) return;
    const handle = this.handle(target);
    if (handle !== source.resource) source.updateGPUTexture(handle, target.width, target.height);
  }

  private handle(target: WebGLRenderTarget): WebGLTexture {
    const { canvas } = this.tools;
    // Reads three's own record of the texture, which has no GL handle until the target is set up.
    // It is a function because it is asked again after `initRenderTarget`.
    const known = () =>
      (canvas.solid.properties.get(target.texture) as { __webglTexture?: WebGLTexture }).__webglTexture;
    if (!known()) canvas.draw3D((renderer) => renderer.initRenderTarget(target));
    return known()!;
  }
}
