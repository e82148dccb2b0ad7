import type { Container } from 'pixi.js';
import type { Renderer3D } from '#d3';
import type { Content } from '#engine';
import type { PictureTextures } from '../PictureTextures';
import type { SharedCanvas } from '../SharedCanvas';

export type ContentOf<Kind extends Content['kind']> = Extract<Content, { kind: Kind }>;

/** Rendering resources shared by all drawings. */
export interface Tools {
  readonly canvas: SharedCanvas;
  readonly textures: PictureTextures;
  readonly solid: Renderer3D;
}

/** Draws a node's content. There is one class for each kind of content. */
export interface Drawing {
  readonly display: Container;
  show(content: Content): void;
  /** Frees what the garbage collector can't. */
  destroy(): void;
}
