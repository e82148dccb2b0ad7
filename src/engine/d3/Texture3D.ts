import {
  ClampToEdgeWrapping,
  DataTexture,
  LinearFilter,
  LinearMipmapLinearFilter,
  NearestFilter,
  RepeatWrapping,
  Texture,
  WebGLRenderTarget,
} from 'three';
import { Resource3D } from './Resource3D';

export interface TextureOptions {
  /** Whether coordinates outside 0..1 repeat the texture instead of being clamped to its edge. */
  readonly repeat?: boolean;
  /** Uses nearest-neighbour filtering. */
  readonly nearest?: boolean;
}

/** Decoded pixels, bottom row first. */
export interface FirstPixels {
  close(): void;
}

/** Texture coordinates start at the lower left corner. */
export class Texture3D extends Resource3D {
  onDestroyed: (() => void) | null = null;

  constructor(readonly texture: Texture) {
    super();
  }

  /** `texels` are RGBA bytes, bottom row first. */
  static fromTexels(width: number, height: number, texels: Uint8Array, { repeat, nearest }: TextureOptions = {}) {
    const texture = new DataTexture(texels, width, height);
    texture.wrapS = texture.wrapT = repeat ? RepeatWrapping : ClampToEdgeWrapping;
    texture.magFilter = texture.minFilter = nearest ? NearestFilter : LinearFilter;
    texture.needsUpdate = true;
    return new Texture3D(texture);
  }

  /** Creates a texture from a decoded image element or a canvas. */
  static fromImage(image: unknown, { repeat = true, nearest }: TextureOptions = {}) {
    const texture = new Texture(image);
    texture.wrapS = texture.wrapT = repeat ? RepeatWrapping : ClampToEdgeWrapping;
    texture.magFilter = nearest ? NearestFilter : LinearFilter;
    texture.minFilter = nearest ? NearestFilter : LinearMipmapLinearFilter;
    texture.needsUpdate = true;
    return new Texture3D(texture);
  }

  /**
   * Uploads these pixels in place of the image, whose decoding would hold up a frame. The image is kept in case the
   * graphics card loses the texture.
   */
  sendFirst(pixels: FirstPixels): void {
    const { texture } = this;
    const { image } = texture;
    texture.image = pixels;
    texture.flipY = false;
    texture.onUpdate = () => {
      texture.image = image;
      texture.flipY = true;
      texture.onUpdate = null;
      pixels.close();
    };
  }

  protected release(): void {
    this.texture.dispose();
    this.onDestroyed?.();
  }
}

/** Fallback for a texture that a material was not given. */
export const white = Texture3D.fromTexels(1, 1, new Uint8Array([255, 255, 255, 255]));
white.locked = true;

/** A texture that a camera draws into. 2D images and materials can show it. */
export class RenderTexture extends Texture3D {
  /** Multisampling count; use 0 for slow devices. Applies to textures created afterwards. */
  static samples = 4;
  readonly target: WebGLRenderTarget;

  constructor(
    readonly width: number,
    readonly height: number,
    samples = RenderTexture.samples,
  ) {
    const target = new WebGLRenderTarget(width, height, { samples, stencilBuffer: false });
    super(target.texture);
    this.target = target;
  }

  /** Frees the memory until a camera draws into the texture again. */
  unload(): void {
    this.target.dispose();
  }

  protected override release(): void {
    this.unload();
  }
}
